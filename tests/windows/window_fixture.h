// Fixtures with a screen on which all windows can be opened.
#pragma once

#include "core/service.h"
#include "platform/settings.h"
#include "shell/client_info.h"
#include "tests/support/ui_screen.h"
#include "windows/all_windows.h"

// Registers all windows on a 640 by 480 screen, so tests can open them by id. LoginWindows adds
// shortcuts for clicking and finding controls.
class WindowScreen : public UIScreen {
public:
    explicit WindowScreen(CModeMgr::Type mode = CModeMgr::kLogin) : UIScreen(640, 480, mode) {
        RegisterAllWindows();
    }
};

class LoginWindows : public testing::Test {
protected:
    // Removes saved settings before a test opens its first window, so earlier tests can't
    // influence it.
    LoginWindows() { platform::UserSettings().RemoveKey(g_clientInfo.registryKey); }
    ~LoginWindows() override { g_serviceType = kKoreanService; }

    static UIWindow* FindControl(int windowId, int id, int n = 0) {
        return UIScreen::FindControl(windowId, id, n);
    }
    void Click(WindowId windowId, int id, int n = 0) { screen.Click(windowId, id, n); }

    WindowScreen screen;
};

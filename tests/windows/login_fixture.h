// The login's windows on a screen, and a player who finds their controls.
#pragma once

#include "core/service.h"
#include "platform/settings.h"
#include "shell/client_info.h"
#include "tests/support/ui_screen.h"
#include "windows/login/login_windows.h"

class LoginScreen : public UIScreen {
public:
    explicit LoginScreen(CModeMgr::Type mode = CModeMgr::kLogin) : UIScreen(640, 480, mode) {
        RegisterLoginWindows();
    }
};

class LoginWindows : public testing::Test {
protected:
    LoginWindows() { platform::UserSettings().RemoveKey(g_clientInfo.registryKey); }
    ~LoginWindows() override { g_serviceType = 0; }

    // The n-th control of that id that the player sees; null: none.
    static UIWindow* Control(int windowId, int id, int n = 0) {
        const UIWindow* window = g_windowMgr.GetWindow(windowId);
        if (window == nullptr) return nullptr;
        for (const auto& child : window->Children()) {
            const bool isSeen = child->IsShown() && child->IsInsideParent();
            if (child->Id() == id && isSeen && n-- == 0) return child.get();
        }
        return nullptr;
    }
    void Click(int windowId, int id, int n = 0) {
        const UIWindow* control = Control(windowId, id, n);
        ASSERT_NE(control, nullptr) << "window " << windowId << " shows no control " << id;
        screen.Click(control);
    }

    LoginScreen screen;
};

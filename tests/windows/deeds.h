// Whoever plays presses what he reads. Each row is a deed: the window, the words and pictures that he presses
// one after the other, wherever they stand, and what comes of it.
#pragma once

#include <functional>
#include <string>
#include <typeinfo>
#include <vector>

#include "tests/windows/login_fixture.h"
#include "tests/windows/reading_player.h"
#include "windows/chat/players_chat.h"

struct Deed {
    WindowId window;
    std::vector<Step> steps;
    std::string asked = {};  // by the last step
    int opens = -1;
    std::string shows = {};                // there is something to read then
    std::function<bool()> isDone = {};     // or it is to be seen elsewhere
    std::function<void()> meanwhile = {};  // once the window is open
    std::string tells = {};                // what the chat says of it
};

class DeedTest : public testing::Test {
protected:
    virtual void Fill() = 0;  // a new session, with what the player has before each deed

    void Try(const std::vector<Deed>& deeds) {
        for (const Deed& deed : deeds) {
            Fill();
            g_playersChat = {};
            std::string trace = OpenAndGetName(deed.window) + ", pressing";
            for (const Step& step : deed.steps) trace += " \"" + TextToUtf8(step.text) + "\"";
            SCOPED_TRACE(trace);
            if (deed.meanwhile) deed.meanwhile();
            screen.Frame();
            for (const Step& step : deed.steps) {
                screen.TakePosts();
                player.Do(step);
                if (HasFatalFailure()) return;
            }
            screen.Frame();
            if (!deed.asked.empty()) {
                EXPECT_EQ(screen.TakePosts(), deed.asked);
            }
            if (deed.opens >= 0 && g_windowMgr.GetWindow(deed.opens) == nullptr)
                ADD_FAILURE() << OpenAndGetName(deed.opens) << " didn't open";
            if (!deed.shows.empty() && !player.Reads(deed.shows))
                ADD_FAILURE() << "the screen doesn't show \"" << TextToUtf8(deed.shows) << '"';
            if (deed.isDone && !deed.isDone()) ADD_FAILURE() << "the deed's `isDone` returns false";
            if (!deed.tells.empty()) {
                g_windowMgr.CloseWindow(deed.window);
                g_windowMgr.MakeWindow(kNewChatWnd);
                if (!player.Reads(deed.tells))
                    ADD_FAILURE() << "the chat doesn't show \"" << TextToUtf8(deed.tells) << '"';
            }
            g_serviceType = kKoreanService;
            g_windowMgr.RemoveAllWindows();
            screen.Frame();
        }
    }

    LoginScreen screen{CModeMgr::kGame};
    ReadingPlayer player{screen};

private:
    // Returns the name of the window's class, such as "UIMailListWnd".
    static std::string OpenAndGetName(int id) {
        const UIWindow* window = g_windowMgr.MakeWindow(id);
        if (window == nullptr) return "window " + std::to_string(id);
        const std::string name = typeid(*window).name();  // begins with its length
        return name.substr(name.find_first_not_of("0123456789"));
    }
};

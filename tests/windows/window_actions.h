// Whoever plays presses what he reads. Each row is an action: the window, the words and pictures that he
// presses one after the other, wherever they stand, and what comes of it.
#pragma once

#include <functional>
#include <string>
#include <typeinfo>
#include <vector>

#include "tests/windows/reading_player.h"
#include "tests/windows/window_fixture.h"
#include "windows/chat/players_chat.h"

struct WindowAction {
    WindowId window;
    std::vector<Step> steps;
    std::string requests = {};  // by the last step
    int opens = -1;
    std::string shows = {};                // there is something to read then
    std::function<bool()> isDone = {};     // or it is to be seen elsewhere
    std::function<void()> meanwhile = {};  // once the window is open
    std::string tells = {};                // what the chat says of it
};

class WindowActionTest : public testing::Test {
protected:
    virtual void PrepareSession() = 0;  // a new session, with what the player has before each action

    void CheckActions(const std::vector<WindowAction>& actions) {
        for (const WindowAction& action : actions) {
            PrepareSession();
            g_playersChat = {};
            std::string trace = OpenAndGetName(action.window) + ", pressing";
            for (const Step& step : action.steps) trace += " \"" + TextToUtf8(step.text) + "\"";
            SCOPED_TRACE(trace);
            if (action.meanwhile) action.meanwhile();
            screen.RunFrame();
            for (const Step& step : action.steps) {
                screen.TakeRequests();
                player.Do(step);
                if (HasFatalFailure()) return;
            }
            screen.RunFrame();
            if (!action.requests.empty()) {
                EXPECT_EQ(screen.TakeRequests(), action.requests);
            }
            if (action.opens >= 0 && g_windowMgr.GetWindow(action.opens) == nullptr)
                ADD_FAILURE() << OpenAndGetName(action.opens) << " didn't open";
            if (!action.shows.empty() && !player.CanRead(action.shows))
                ADD_FAILURE() << "the screen doesn't show \"" << TextToUtf8(action.shows) << '"';
            if (action.isDone && !action.isDone()) ADD_FAILURE() << "the action's `isDone` returns false";
            if (!action.tells.empty()) {
                g_windowMgr.CloseWindow(action.window);
                g_windowMgr.MakeWindow(kNewChatWnd);
                if (!player.CanRead(action.tells))
                    ADD_FAILURE() << "the chat doesn't show \"" << TextToUtf8(action.tells) << '"';
            }
            g_serviceType = kKoreanService;
            g_windowMgr.RemoveAllWindows();
            screen.RunFrame();
        }
    }

    WindowScreen screen{CModeMgr::kGame};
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

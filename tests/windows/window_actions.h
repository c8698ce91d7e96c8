// Tests windows with a table of actions. Each row names a window, the texts and images that the player clicks
// there, and the expected result.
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
    // The requests that the last step causes, as `DescribeRequest` returns them. If this is empty, the
    // requests aren't checked.
    std::string requests = {};
    int opens = -1;
    // A text that has to be visible at the end.
    std::string shows = {};
    // Checks a result that none of the other fields can describe. Returns whether it is as expected.
    std::function<bool()> isDone = {};
    // Called after the window has opened.
    std::function<void()> afterOpening = {};
    // A text that the chat has to contain at the end.
    std::string expectedChatLine = {};
};

class WindowActionTest : public testing::Test {
protected:
    // Resets the session and gives the player what the actions need. Called before each action.
    virtual void PrepareSession() = 0;

    void CheckActions(const std::vector<WindowAction>& actions) {
        for (const WindowAction& action : actions) {
            PrepareSession();
            g_playersChat = {};
            std::string trace = OpenAndGetName(action.window) + ", pressing";
            for (const Step& step : action.steps) trace += " \"" + TextToUtf8(step.text) + "\"";
            SCOPED_TRACE(trace);
            if (action.afterOpening) action.afterOpening();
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
            if (!action.expectedChatLine.empty()) {
                g_windowMgr.CloseWindow(action.window);
                g_windowMgr.MakeWindow(kNewChatWnd);
                if (!player.CanRead(action.expectedChatLine))
                    ADD_FAILURE() << "the chat doesn't show \"" << TextToUtf8(action.expectedChatLine) << '"';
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
        const std::string name = typeid(*window).name();  // The name begins with its length.
        return name.substr(name.find_first_not_of("0123456789"));
    }
};

// Whoever plays presses what he reads. Each row is a deed: the window, the words and pictures that he presses
// one after the other, wherever they stand, and what comes of it.
#pragma once

#include <functional>
#include <string>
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
            std::string trace = "window " + std::to_string(deed.window) + ":";
            for (const Step& step : deed.steps) trace += " " + TextToUtf8(step.text);
            SCOPED_TRACE(trace);
            Fill();
            g_playersChat = {};
            g_windowMgr.MakeWindow(deed.window);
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
            EXPECT_TRUE(deed.opens < 0 || g_windowMgr.GetWindow(deed.opens) != nullptr);
            EXPECT_TRUE(deed.shows.empty() || player.Reads(deed.shows)) << "there is no " << deed.shows;
            EXPECT_TRUE(!deed.isDone || deed.isDone());
            if (!deed.tells.empty()) {
                g_windowMgr.CloseWindow(deed.window);
                g_windowMgr.MakeWindow(kNewChatWnd);
                EXPECT_TRUE(player.Reads(deed.tells)) << "the chat doesn't tell it";
            }
            g_serviceType = kKoreanService;
            g_windowMgr.RemoveAllWindows();
            screen.Frame();
        }
    }

    LoginScreen screen{CModeMgr::kGame};
    ReadingPlayer player{screen};
};

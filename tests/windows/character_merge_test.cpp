// After servers were merged, an account may have more characters than it can keep. In this window, the player
// selects the characters to keep.
#include "render/texts/text_ids.h"
#include "tests/windows/character_fixture.h"
#include "windows/login/sel_char_for_userver_wnd.h"

using namespace std::string_literals;

namespace {

class MergedServers : public CharacterWindows {
protected:
    static const UICharInfoBalloonText* FindInfoBalloon() {
        for (const auto& window : g_windowMgr.Windows())
            if (const auto* balloon = dynamic_cast<UICharInfoBalloonText*>(window.get())) return balloon;
        return nullptr;
    }
    UIWindow* Open() {
        UIWindow* window = g_windowMgr.MakeWindow(kSelCharForUServerWnd);
        screen.RunFrame();
        return window;
    }
};

}  // namespace

TEST_F(MergedServers, KeepAtMostNineCharacters) {
    for (const int slot : {0, 1, 2, 3, 4, 5, 6, 7, 8, 20})
        // The slots needn't be consecutive.
        AddCharacter(slot, "Linden");
    Open();
    screen.answers = {kIdYes};
    Click(kSelCharForUServerWnd, kIdOk);
    EXPECT_EQ(screen.GetMessageBoxTexts().back(), MsgStr(kTextChooseACharacter));
    for (int i = 9; i >= 0; --i) Click(kSelCharForUServerWnd, kIdCheckBox, i);
    EXPECT_EQ(screen.GetMessageBoxTexts().back(), MsgStr(kTextAtMostNineCharacters));
    Click(kSelCharForUServerWnd, kIdCheckBox, 2);
    screen.SaveScreenshot("merged_servers");
    screen.answers = {kIdNo, kIdYes};
    screen.PressKey(platform::kKeyEnter);
    EXPECT_EQ(server.TakeReceived(), "");
    screen.PressKey(platform::kKeyEnter);
    std::string expected = "\x8c\x02\xfb\x84\x1e\x00\x08\x00\x00\x00"s;
    for (const int slot : {1, 3, 4, 5, 6, 7, 8, 20})
        expected += static_cast<char>(0xf0 + slot) + "\x49\x02\x00"s;
    EXPECT_EQ(server.TakeReceived(46).substr(0, 38), expected.substr(0, 38));
    EXPECT_EQ(g_windowMgr.GetWindow(kSelCharForUServerWnd), nullptr);
    Click(kWaitWnd, kIdCancel);  // The player can stop waiting, because the server may never answer.
    EXPECT_TRUE(screen.HasRequested(kLoginCancelWaiting));
}

// The window must show every character, because the player has to be able to select it.
TEST_F(MergedServers, ShowAllCharactersOnSmallScreen) {
    for (int slot = 0; slot < 31; ++slot) AddCharacter(slot, "Linden " + std::to_string(slot));
    const UIWindow* window = Open();
    EXPECT_EQ(window->Width(), 540) << "the window fits the screen";
    screen.MoveMouseTo(300, 200);
    for (int i = 0; i < 10; ++i) screen.TurnWheel(-1);
    screen.SaveScreenshot("merged_servers_many");
    Click(kSelCharForUServerWnd, kIdCheckBox, 6);
    screen.answers = {kIdYes};
    Click(kSelCharForUServerWnd, kIdOk);
    EXPECT_EQ(server.TakeReceived(46).substr(6, 5), "\x01\x00\x00\x00\x0e"s)
        << "the id of the 31st character";
}

TEST_F(MergedServers, DescribeCharacterUnderCursor) {
    for (int slot = 0; slot < 13; ++slot) AddCharacter(slot, "Linden " + std::to_string(slot));
    g_windowMgr.SetScreenSize(800, 480);
    const UIWindow* window = Open();
    EXPECT_EQ(window->Width(), 783);
    const auto balloonAt = [&](int x, int y) {
        window->GetGlobalCoor(x, y);
        screen.MoveMouseTo(x, y);
        return FindInfoBalloon();
    };
    ASSERT_NE(balloonAt(300, 300), nullptr);
    screen.RunFrame();
    screen.SaveScreenshot("merged_servers_wide");
    screen.Click(window, 300, 300);
    EXPECT_EQ(g_windowMgr.Windows().back().get(), FindInfoBalloon())
        << "the tool tip stays in front of the window";
    EXPECT_EQ(balloonAt(300, 230), nullptr) << "there is no tool tip between the rows";
    ASSERT_NE(balloonAt(700, 150), nullptr);
    EXPECT_EQ(FindInfoBalloon()->X() + FindInfoBalloon()->Width(), 803) << "the tool tip stays on the screen";
    EXPECT_EQ(balloonAt(700, 300), nullptr) << "there is no character at this position";
    ASSERT_NE(balloonAt(300, 300), nullptr);
    EXPECT_EQ(FindInfoBalloon()->GetLine(1), "Linden 12");
    ASSERT_NE(balloonAt(219, 300), nullptr);
    EXPECT_EQ(FindInfoBalloon()->GetLine(1), "Linden 11") << "the tool tip describes the next character";
    g_windowMgr.DeleteWindow(kSelCharForUServerWnd);
    EXPECT_EQ(FindInfoBalloon(), nullptr);
}

// Parts of the chat outside its window: lines that arrive before it opens, windows for private messages, chat
// lines for hot keys, and settings.
#include "render/texts/text_ids.h"
#include "session/chat/chat_commands.h"
#include "session/chat/chat_state.h"
#include "session/guild/guild.h"
#include "session/options.h"
#include "session/party/party.h"
#include "session/session.h"
#include "tests/support/test_replay.h"
#include "tests/windows/window_fixture.h"
#include "ui/chat.h"
#include "ui/controls/chat_list_box.h"
#include "ui/keys.h"
#include "ui/layouts.h"
#include "ui/mode_messages.h"
#include "windows/chat/chat_tabs.h"
#include "windows/chat/players_chat.h"
#include "windows/chat/sub_chat_his_wnd.h"
#include "windows/chat/whisper_wnd.h"

namespace {

// The tests call the chat through GetChat() and then look at what reached the windows: the lines
// in their history boxes, their places, and the requests passed on to the game mode. The fixture
// sets up a screen in game mode, names the player "Me" and lets the first tab show every kind of
// line, so that no filter hides a line under test. Session, guild and chat settings are globals,
// which the tests change directly between steps to switch from one case to the next.
class WhisperWindows : public testing::Test {
protected:
    WhisperWindows() : screen(CModeMgr::kGame) {
        g_session.SetCharName("Me");
        g_session.m_chat.tabsOn[0].shows.fill(true);
    }
    // Takes the first history box among the window's direct children, so the window must have one.
    // The result refers to the box's own list, so a caller that keeps it also sees lines added or
    // dropped later.
    static const std::deque<UIChatHisBox::Line>& GetLines(const UIWindow& window) {
        const auto history = std::ranges::find_if(window.Children(), [](const auto& child) {
            return dynamic_cast<const UIChatHisBox*>(child.get()) != nullptr;
        });
        return dynamic_cast<const UIChatHisBox&>(**history).GetLines();
    }
    // Relies on the newest window being last in the manager's list. At least one whisper window
    // must be open.
    static UIWhisperWnd& GetLastWindow() { return *g_windowMgr.GetWindows<UIWhisperWnd>().back(); }
    // The result tells whether the line found a window, either one already open or a new one. The
    // last argument, false, marks the line as the partner's and not the player's own.
    static bool ReceiveWhisper(const std::string& from) {
        return GetChat().AddToWhisperWindow(from, "Hi", false);
    }

    WindowScreen screen;
};

}  // namespace

TEST_F(WhisperWindows, LinesAreKeptUntilChatWindowOpens) {
    GetChat().AddLine("No Msg");
    GetChat().AddLine(std::string(100, 'x'), Rgb(255, 0, 0));
    // Only the last 240 lines are kept, so the first one left is number 300 - 240 = 60. The two
    // lines added before the loop drop out as well.
    for (int i = 0; i < 300; ++i) GetChat().AddLine("line " + std::to_string(i));
    // Set before the chat window is made, because the floating tab must be filled with the same
    // waiting lines.
    g_session.m_chat.tabsOff[0].shows.fill(true);
    const UIWindow* chat = g_windowMgr.MakeWindow(kNewChatWnd);
    const auto& lines = GetLines(*chat);
    ASSERT_EQ(lines.size(), 240u);
    EXPECT_EQ(GetLines(*FindFloatingTab(0)).size(), 240u);
    EXPECT_EQ(lines.front().text, "line 60");
    // The red of the earlier line applied to that line alone; a line without a colour is white.
    EXPECT_EQ(lines.back().color, kWhite);

    TestReplay replay;
    replay.PlayWithoutOption(kReplayChat);
    GetChat().AddLine("unseen");
    EXPECT_EQ(lines.back().text, "line 299");
}

TEST_F(WhisperWindows, HaveAWindowForEachPartner) {
    EXPECT_FALSE(ReceiveWhisper("Me")) << "no window opens for the player's own name";
    ASSERT_TRUE(ReceiveWhisper("Mira"));
    UIWhisperWnd& mira = GetLastWindow();
    EXPECT_EQ(mira.GetPartner(), "Mira");
    EXPECT_EQ(GetLines(mira).back().text, "Hi");
    GetChat().OpenWhisperWindow("Mira");
    EXPECT_EQ(&GetLastWindow(), &mira) << "the open window is used again";
    GetChat().OpenWhisperWindow("Oran");
    // A further window is placed 17 pixels right of and below the one before, so that it doesn't
    // cover it completely.
    EXPECT_EQ(std::pair(GetLastWindow().X(), GetLastWindow().Y()), std::pair(mira.X() + 17, mira.Y() + 17));

    g_windowMgr.PostDelete(&mira);
    // The option stops new windows only. Mira's window has just been closed, so her message finds
    // none, while Oran's is still open and takes his. As a friend, Mira gets a new window despite
    // the option.
    g_session.m_options.opensWhispers = false;
    EXPECT_FALSE(ReceiveWhisper("Mira")) << "new windows are switched off in the options";
    EXPECT_TRUE(ReceiveWhisper("Oran"));
    g_session.m_friends.AddOrReplace({.name = "Mira"});
    EXPECT_TRUE(ReceiveWhisper("Mira"));
    EXPECT_EQ(screen.ReadTexts(&GetLastWindow())[0],
              std::string("With  Mira  (") + MsgStr(kTextFriend) + ")  *^_^*");

    g_session.m_options.opensWhispers = true;
    // Oran's and Mira's windows are already open, so 18 of the 50 strangers get one and the rest
    // are refused.
    int opened = 2;
    for (int i = 0; i < 50; ++i) opened += ReceiveWhisper("Stranger " + std::to_string(i));
    EXPECT_EQ(opened, 20) << "only 20 windows open";
    // A friend's message still opens a window when the limit is reached.
    g_session.m_friends.AddOrReplace({.name = "Alder"});
    EXPECT_TRUE(ReceiveWhisper("Alder"));
}

// The private message is shown only in the whisper window. So a key press just after the window has opened
// mustn't close it.
TEST_F(WhisperWindows, IgnoreEscapeJustAfterOpening) {
    ASSERT_TRUE(ReceiveWhisper("Mira"));
    // Each call presses Escape, so it may itself close the window it asks about.
    const auto isThere = [&] {
        screen.PressKey(platform::kKeyEscape);
        // If the whisper window ignores the key, the key opens the game's menu.
        g_windowMgr.CloseWindow(kEscOptionWnd);
        return g_windowMgr.GetWindow(kWhisperWnd) != nullptr;
    };
    EXPECT_TRUE(isThere());
    screen.Wait(500);
    EXPECT_FALSE(isThere());
    // Mira's window is closed by now. This message is the player's own, so Escape works at once,
    // without a wait.
    GetChat().AddToWhisperWindow("Oran", "Hi", true);
    EXPECT_FALSE(isThere()) << "Escape closes a window that shows the player's own message";
}

TEST_F(WhisperWindows, HotKeysSendChatLines) {
    // Without the table, "/sit" couldn't be turned into its command number, 22.
    BuildChatCommandTable();
    std::string sent;
    screen.onRequest = [&](RequestCall& call) {
        call.Answer(kModePublicChat, [&](const std::string& line) { sent = "to all: " + line; });
        call.Answer(kModeGuildChat, [&](const std::string& line) { sent = "to the guild: " + line; });
        call.Answer(kModeCommand, [&](int number, const auto&) { sent = std::to_string(number); });
    };
    // Clears `sent` first, so an empty result means that the key sent nothing. Behavior 203 sends
    // the text in slot 3.
    const auto run = [&](const char* text) {
        sent.clear();
        g_session.m_chat.shortcutTexts[3] = text;
        UIKeys::RunHotKeyBehavior(203);
        return sent;
    };
    EXPECT_EQ(run("Hello"), "to all: Hello");
    EXPECT_EQ(run(""), "");
    EXPECT_EQ(run("/sit"), "22");
    // The target stays the guild from here on. Without a guild the line goes to all instead of
    // being lost.
    g_session.m_chat.target = kToGuild;
    EXPECT_EQ(run("Hello"), "to all: Hello") << "the player has no guild";
    g_guild.Edit().guildId = 7;
    EXPECT_EQ(run("Hello"), "to the guild: Hello");
}

TEST_F(WhisperWindows, FloatingTabsOpenOnScreen) {
    UISubChatHisWnd* second = OpenFloatingTab(2);
    EXPECT_EQ(std::pair(second->X(), second->Y()), std::pair(120, 140));
    EXPECT_EQ(std::pair(second->Width(), second->Height()), std::pair(300, 95));
    // Opening a tab that is already open returns its window and makes no second one.
    EXPECT_EQ(OpenFloatingTab(2), second);
    // A size of 5000 can't fit on the screen, so it must be cut before the place is worked out.
    const UIWindow* large = OpenFloatingTab(3, {700, 500, 5000, 5000});
    EXPECT_EQ(std::pair(large->X(), large->Y()), std::pair(340, 100));
    // The window keeps its size and is moved until it ends at the screen's edges: 640 - 300 = 340
    // and 480 - 95 = 385.
    const UIWindow* apart = OpenFloatingTab(4, {630, 470, 300, 95});
    EXPECT_EQ(std::pair(apart->X(), apart->Y()), std::pair(340, 385))
        << "a position from a larger screen is moved onto this one";
    // A tab's number is its position in the row, not a fixed name. Once this one is gone, tab 3
    // becomes tab 2, and `second` mustn't be used any more.
    CloseFloatingTab(2);
    EXPECT_EQ(FindFloatingTab(2), large) << "the later tabs move up by one";
}

TEST_F(WhisperWindows, ChatLayoutIsSaved) {
    g_playersChat.m_place = {.x = 5, .y = -1, .height = 200, .isShown = false, .level = 3};
    g_playersChat.m_showsSubChat2 = true;
    g_windowMgr.Layouts().Save();
    // Reset, so that the values checked below can only come from the saved layout.
    g_playersChat = {};
    g_windowMgr.Layouts().Load();
    EXPECT_EQ(g_playersChat.m_place.x, 5);
    EXPECT_EQ(g_playersChat.m_place.level, 3);
    EXPECT_FALSE(g_playersChat.m_place.isShown);
    EXPECT_TRUE(g_playersChat.m_showsSubChat2);
    const std::string key = g_clientInfo.registryKey + "\\UIRectInfo";
    EXPECT_EQ(platform::UserSettings().GetNumber(key, "M_CHATWNDSTATUS"), 3u);
    // The saved settings would outlast the test and could affect later ones.
    platform::UserSettings().RemoveKey(g_clientInfo.registryKey);
}

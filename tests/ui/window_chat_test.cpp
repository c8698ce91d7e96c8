// Lines on their way to the chat windows, whispers, and lines on their way to the server.
#include <gtest/gtest.h>

#include "session/guild_info.h"
#include "session/party.h"
#include "session/session.h"
#include "tests/support/ui_screen.h"
#include "tests/ui/support_windows.h"
#include "ui/mode_messages.h"

namespace {

// Keeps the lines that it gets.
class LinesWnd : public UIFrameWnd {
public:
    // Notes what the tests want to know and then passes the message on, so that the window still
    // behaves like any frame window. A partner without a note arrives with 0 in `b`, which must
    // not be read as a text.
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a, std::intptr_t b, std::intptr_t c,
                          std::intptr_t d) override {
        if (message == kUIAddChatLine) lines.emplace_back(ArgPtr(a));
        if (message == kUIAddChatLine) color = static_cast<std::uint32_t>(b);
        if (message == kUISaveLog) ++savedLogs;
        if (message == kUISetState) index = static_cast<int>(a);
        if (message == kUISetPartner) partner = ArgPtr(a), note = b == 0 ? "" : ArgPtr(b);
        return UIFrameWnd::SendMsg(sender, message, a, b, c, d);
    }
    // Keeps the index known at this moment. A test can then see whether the state was set before
    // the window was created or only afterwards.
    void OnCreate(int, int) override { createdAs = index; }
    std::vector<std::string> lines;
    int index = -1, createdAs = -1, savedLogs = 0;
    std::uint32_t color = 0;
    std::string partner, note;
};

// The rows put LinesWnd in place of the real chat windows under the same ids, so the window
// manager opens windows that record their lines.
constexpr UIWindowRow kRows[] = {
    {.id = kNewChatWnd, .make = MakeUI<LinesWnd>, .width = 300, .height = 96, .x = {}, .y = {}},
    {.id = kWhisperWnd, .make = MakeUI<LinesWnd>, .width = 280, .height = 120, .x = {}, .y = Scaled(120)},
    {.id = kSubChatHisWnd, .make = MakeUI<LinesWnd>, .width = 300, .height = 95, .x = {}, .y = {}},
};

class ChatLines : public testing::Test {
protected:
    // `screen` is a member, so it already exists when the rows are registered here.
    ChatLines() { g_windowMgr.RegisterWindows(kRows); }
    // The last window in the list is the topmost one. The result is null if that window doesn't
    // record lines.
    LinesWnd* Last() { return dynamic_cast<LinesWnd*>(g_windowMgr.Windows().back().get()); }
    UIScreen screen;
};

}  // namespace

TEST_F(ChatLines, WaitForTheChatWindow) {
    g_windowMgr.AddChatLine("No Msg");
    g_windowMgr.AddChatLine("Hello", 255);
    const std::string text(100, 'x');
    g_windowMgr.SendMsg(kMgrChatLine, PtrArg(text));
    for (int i = 0; i < 300; ++i) g_windowMgr.AddChatLine("line " + std::to_string(i));
    auto* chat = dynamic_cast<LinesWnd*>(g_windowMgr.MakeWindow(kNewChatWnd));
    ASSERT_EQ(chat->lines.size(), 240u);
    EXPECT_EQ(chat->lines.front(), "line 60");
    g_windowMgr.AddChatLine("NO MSG");
    // Colour 0 would be black text, and the window gets white instead.
    g_windowMgr.AddChatLine("now", 0);
    EXPECT_EQ(chat->lines.back(), "now");
    EXPECT_EQ(chat->color, 0xffffffu);
}

TEST_F(ChatLines, GoToTheWhisperWindowOfTheirSender) {
    g_session.SetCharName("Me");
    EXPECT_FALSE(g_windowMgr.OnWhisper("Me", "talking to myself", 0));
    ASSERT_TRUE(g_windowMgr.OnWhisper("Mira", "Hi", 0));
    LinesWnd* mira = Last();
    EXPECT_EQ(mira->partner, "Mira");
    EXPECT_EQ(mira->lines, std::vector<std::string>{"Hi"});
    // The answer is 1 if a window was opened and 0 if there already was one for this name.
    EXPECT_EQ(g_windowMgr.SendMsg(kMgrWhisperWindow, PtrArg("Mira")), 0) << "it is open";
    EXPECT_EQ(g_windowMgr.SendMsg(kMgrWhisperWindow, PtrArg("Oran")), 1);
    LinesWnd* oran = Last();
    EXPECT_EQ(oran->X(), mira->X() + 17);
    EXPECT_EQ(oran->Y(), mira->Y() + 17);
    // The open window comes to the front, and no second one is made.
    g_windowMgr.ShowWhisperWindow("Mira");
    EXPECT_EQ(Last(), mira);
    EXPECT_EQ(mira->savedLogs, 1);

    g_windowMgr.PostDelete(mira);
    // This setting only stops new windows for strangers. Oran's window is still open and gets his
    // line, and a friend gets a new window in any case.
    g_session.m_isShowWhisperWnd = false;
    EXPECT_FALSE(g_windowMgr.OnWhisper("Mira", "Still there?", 0)) << "the player wants no new windows";
    EXPECT_TRUE(g_windowMgr.OnWhisper("Oran", "Hi", 0));
    g_session.m_friends.Update({.name = "Mira"});
    EXPECT_TRUE(g_windowMgr.OnWhisper("Mira", "A friend", 0));
    EXPECT_EQ(Last()->note, MsgStr(102));

    g_session.m_isShowWhisperWnd = true;
    // The windows of Oran and Mira are already open. 18 of the 50 strangers get one as well, up to
    // 20, and the other calls return false. A friend still gets a window beyond this limit.
    int opened = 2;
    for (int i = 0; i < 50; ++i) opened += g_windowMgr.OnWhisper("Stranger " + std::to_string(i), "Buy!", 0);
    EXPECT_EQ(opened, 20) << "the others are heard in the chat";
    g_session.m_friends.Update({.name = "Alder"});
    EXPECT_TRUE(g_windowMgr.OnWhisper("Alder", "Among so many", 0));
}

TEST_F(ChatLines, LeaveAsTextsOrCommands) {
    g_session.BuildChatCommandTable();
    std::string sent;
    // Writes down the number of each request and the chat input at that moment. A command also has
    // its own number, which is added from the answer: "/sit" gives "42:;" with an empty input and
    // then "22;".
    screen.onPost = [&](RequestCall& call) {
        sent += std::to_string(call.Number()) + ":" + g_windowMgr.GetChatInput() + ";";
        call.Answer(kModeCommand, [&](int number, const auto&) { sent += std::to_string(number) + ";"; });
    };
    // Hot key 203 runs the chat shortcut with index 3. The input is cleared first, so that a text
    // from the run before can't appear in the result.
    const auto run = [&](const char* text) {
        sent.clear();
        g_windowMgr.ClearChatInput();
        g_session.m_chatShortcutTexts[3] = text;
        g_windowMgr.RunHotKeyBehavior(203);
        return sent;
    };
    EXPECT_EQ(run("Hello"), "6:Hello;");
    EXPECT_EQ(run(""), "");
    EXPECT_EQ(run("/sit"), "42:;22;");
    // The guild is now the target. Without a guild, the line goes out as normal chat with request
    // 6, and with one it is request 129.
    g_session.m_chatTarget = 2;
    EXPECT_EQ(run("Hello"), "6:Hello;") << "no guild";
    g_guildInfo.m_guildId = 7;
    EXPECT_EQ(run("Hello"), "129:Hello;");
    // These values are global and would change where the lines of later tests go.
    g_guildInfo.m_guildId = 0;
    g_session.m_chatTarget = 0;
}

TEST_F(ChatLines, HaveFloatingTabs) {
    UIWindow* second = g_windowMgr.MakeSubChatWindow(2);
    // The window must know its index when OnCreate runs, not just afterwards.
    EXPECT_EQ(dynamic_cast<LinesWnd*>(second)->createdAs, 2);
    EXPECT_EQ(std::pair(second->X(), second->Y()), std::pair(120, 140));
    EXPECT_EQ(std::pair(second->Width(), second->Height()), std::pair(300, 95));
    EXPECT_EQ(g_windowMgr.MakeSubChatWindow(2), second);
    // The position lies too far to the right and too low, so the window is moved from (700, 500)
    // to (340, 100).
    const UIWindow* large = g_windowMgr.MakeSubChatWindow(3, 700, 500, 5000, 5000);
    EXPECT_EQ(std::pair(large->X(), large->Y()), std::pair(340, 100));
    // The window is gone at once, not at the next frame, and its entry goes with it. Only the
    // window with index 3 is left in the list.
    g_windowMgr.DeleteSubChatWindow(2);
    EXPECT_FALSE(g_windowMgr.IsAlive(second));
    EXPECT_EQ(g_windowMgr.m_subChatWnds.size(), 1u);
    // The list has to be emptied together with the windows, or it would keep entries for windows
    // that no longer exist.
    g_windowMgr.RemoveAllWindows();
    EXPECT_TRUE(g_windowMgr.m_subChatWnds.empty());
}

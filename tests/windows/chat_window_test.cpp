// The chat window: which tabs show a line, how typed lines are sent, and how tabs are opened, moved and
// closed.
#include <filesystem>

#include "core/lua_state.h"
#include "session/chat/chat_commands.h"
#include "session/chat/chat_state.h"
#include "session/session.h"
#include "tests/windows/window_fixture.h"
#include "ui/chat.h"
#include "ui/controls/chat_list_box.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/keys.h"
#include "ui/mode_messages.h"
#include "windows/chat/chat_tabs.h"
#include "windows/chat/new_chat_wnd.h"
#include "windows/chat/players_chat.h"
#include "windows/chat/sub_chat_his_wnd.h"

namespace {

// Runs the chat window in a game screen with two tabs: "All" shows every kind of line, and "Few"
// has none switched on. The tests drive it by keys, mouse and commands, and read the result from
// the session's tabs or from the visible list of lines. A test that closes the window has to set
// the pointer chat again.
class ChatWindow : public testing::Test {
protected:
    ChatWindow() : screen(CModeMgr::kGame) {
        g_session.SetCharName("Ann");
        BuildChatCommandTable();
        g_session.m_chat.canMoveTabs = true;
        g_session.m_chat.tabsOn[0] = {.name = "All"};
        g_session.m_chat.tabsOn[0].shows.fill(true);
        g_session.m_chat.tabsOn[1] = {.name = "Few"};
        // The starting height. CyclesThroughHeights counts its steps from this level 4.
        g_playersChat.m_place = {.level = 4};
        chat = g_windowMgr.MakeWindow<UINewChatWnd>(kNewChatWnd);
        screen.RunFrame();
    }

    // Returns the lines of the visible tab.
    static const std::deque<UIChatHisBox::Line>& GetLines(const UIWindow& window) {
        // The list is returned by reference, so the empty one for a window without a visible tab
        // must outlive the call.
        static const std::deque<UIChatHisBox::Line> none;
        for (const auto& child : window.Children()) {
            const auto* box = dynamic_cast<const UIChatHisBox*>(child.get());
            if (box != nullptr && box->IsShown()) return box->GetLines();
        }
        return none;
    }
    // Lists the tabs in the chat window first, then the floating ones with their index in front.
    // "Few", "0All" means that Few is in the chat window and All is floating window 0.
    std::vector<std::string> TabNames() const {
        std::vector<std::string> names;
        for (const auto& [index, tab] : g_session.m_chat.tabsOn) names.push_back(tab.name);
        for (const auto& [index, tab] : g_session.m_chat.tabsOff)
            names.push_back(std::to_string(index) + tab.name);
        return names;
    }
    // Runs a command of the chat window directly, without looking for the button on the screen.
    void Press(int control) { chat->OnCommand({control}); }

    WindowScreen screen;
    UINewChatWnd* chat = nullptr;
};

using Names = std::vector<std::string>;

}  // namespace

TEST_F(ChatWindow, ShowsLinesInMatchingTabs) {
    constexpr TextColor kRed = Rgb(255, 0, 0);
    // The %s is plain text that a player could type; no argument belongs to it.
    GetChat().AddLine("Hazel : hello %s", kWhite, kPublicLine);
    GetChat().AddLine("Ann : good morning", kWhite, kPublicLine);
    GetChat().AddLine("to everybody", kRed);
    GetChat().AddLine("of a kind that nobody knows", kWhite, static_cast<ChatLineKind>(99));
    GetChat().AddLine(std::string(200, 'x'));
    const auto& all = GetLines(*chat);
    // Five calls give six lines. The line of unknown kind is dropped, even from the tab that shows
    // everything, and the 200 characters are broken into 94 + 94 + 12, at the indices 3 to 5.
    ASSERT_EQ(all.size(), 6u);
    EXPECT_EQ(all[0].name, "Hazel");
    EXPECT_EQ(all[1].name, "") << "the player's own lines have no name";
    EXPECT_EQ(all[3].text.size(), 94u);
    EXPECT_EQ(all[5].text.size(), 12u);
    chat->OnTab(1);
    // No kind is switched on in this tab, yet the red line without a kind appears. The long line,
    // which was added without a colour, does not.
    ASSERT_EQ(GetLines(*chat).size(), 1u);
    EXPECT_EQ(GetLines(*chat)[0].text, "to everybody");
}

TEST_F(ChatWindow, SendsWhatIsTyped) {
    std::string said;
    screen.onRequest = [&](RequestCall& call) {
        // Records the number of the command directly before the text, so a line said to everybody
        // appears as "0hello". Whispers arrive as another request and are recorded by name only.
        call.Answer(kModeCommand, [&](int number, const ChatArguments& texts) {
            said += std::to_string(number) + texts[0];
        });
        call.Answer(kModeWhisper, [&](const std::string& name, const auto&, bool) { said += "to " + name; });
    };
    const auto say = [&](const std::string& line) {
        said.clear();
        screen.Type(line);
        screen.PressKey(platform::kKeyEnter);
        return said;
    };
    EXPECT_EQ(say("unheard"), "") << "the text box is hidden, so nothing is sent";
    // Text from an input method arrives without key events. The text box must accept it nevertheless.
    platform::Event written;
    written.type = platform::Event::Type::Text;
    written.text = "with it";
    g_windowMgr.Keys().OnEvent(written);
    // The Enter of the first attempt has opened the text box, so the text event lands in it.
    // Typing nothing more and pressing Enter sends it.
    EXPECT_EQ(say(""), "0with it");
    g_windowMgr.MakeWindow(kGuildNoticeWnd);
    g_windowMgr.CloseWindow(kGuildNoticeWnd);  // The text box that had the focus before gets it back.
    EXPECT_EQ(say("hello"), "0hello");
    screen.Type("from the name beside it");
    screen.PressKey(platform::kKeyTab);
    // Tab moves the focus to the box for the name. Enter sends the line from there too, and to
    // everybody, as no name has been entered.
    EXPECT_EQ(say(""), "0from the name beside it");
    GetChat().SetWhisperTarget("Hazel");
    EXPECT_EQ(say("hello"), "to Hazel");
    EXPECT_EQ(say("/sit"), "22") << "a command isn't whispered";
    // Enter on an empty line hides the text boxes instead of sending anything.
    screen.PressKey(platform::kKeyEnter);
    EXPECT_FALSE(g_playersChat.m_isInputShown);

    // The number of the hot key that starts and sends a chat line.
    constexpr int kOwnKey = 131;
    UIKeys::RunHotKeyBehavior(kOwnKey);
    EXPECT_TRUE(g_playersChat.m_isInputShown);
    said.clear();
    screen.Type("by another key");
    // The same hot key first opens the line and then sends it. The whisper target is still Hazel,
    // although the text boxes were hidden in between.
    UIKeys::RunHotKeyBehavior(kOwnKey);
    EXPECT_EQ(said, "to Hazel");
}

TEST_F(ChatWindow, AcceptsInputMethodAfterMessageBox) {
    screen.onRequest = [](RequestCall& call) {
        // The message box opens while the line is still being sent, so it takes the focus in the
        // middle of the text box's own handling of Enter.
        call.Answer(kModeCommand, [](int, const ChatArguments&) { g_windowMgr.ErrorMsg("refused"); });
    };
    screen.PressKey(platform::kKeyEnter);
    screen.Type("hello");
    screen.PressKey(platform::kKeyEnter);
    EXPECT_EQ(screen.GetMessageBoxTexts().size(), 1u);
    // Text from an input method arrives without key events. The text box must accept it nevertheless.
    platform::Event written;
    written.type = platform::Event::Type::Text;
    written.text = "again";
    g_windowMgr.Keys().OnEvent(written);
    // The focus is back in the text box, and the line sent before is gone: the text is "again",
    // not "helloagain".
    EXPECT_EQ(dynamic_cast<const UIEditCtrl*>(g_windowMgr.Focus().GetHolder())->GetText(), "again");
}

// If the player has left the party, a line for the party isn't sent to everybody at once. It stays in the
// text box until the player presses Enter again.
TEST_F(ChatWindow, KeepsPartyLineIfThereIsNoParty) {
    std::string said;
    screen.onRequest = [&](RequestCall& call) {
        call.Answer(kModeCommand, [&](int, const ChatArguments& texts) { said += texts[0]; });
    };
    screen.PressKey(platform::kKeyEnter);
    // A line can be meant for the party in two ways: by the chosen target, or by a % in front
    // while the target is everybody. Both have to be held back once.
    for (const std::string mark : {"", "%"}) {
        g_session.m_chat.target = mark.empty() ? kToParty : kToAll;
        screen.Type(mark + "secret");
        screen.PressKey(platform::kKeyEnter);
        EXPECT_EQ(said, "") << "the player has no party";
        screen.PressKey(platform::kKeyEnter);
        // The second Enter sends the text without its % mark. Emptying the record here lets the
        // next round start with nothing said.
        EXPECT_EQ(std::exchange(said, {}), "secret");
    }
    // After renaming a tab, the player must be able to type into the chat line again.
    GetChat().SetWhisperTarget("Ann");
    // The point lies on the first tab's title. A double click there starts renaming, and the typed
    // text replaces the old name completely.
    screen.DoubleClick(chat, 10, 8);
    screen.Type("None");
    screen.PressKey(platform::kKeyEnter);
    EXPECT_EQ(TabNames(), (Names{"None", "Few"}));
    Press(kIdDetachTab);
    UIWindow* const floating = FindFloatingTab(0);
    screen.DoubleClick(floating, 10, 8);
    screen.Type("Some");
    screen.PressKey(platform::kKeyEnter);
    EXPECT_EQ(TabNames(), (Names{"Few", "0Some"}));
    // Typed without a click or Enter first, so it arrives only if finishing the new name gave the
    // focus back to the chat line. No whisper is recorded in this test, so a line to Ann would
    // leave the record empty.
    screen.Type("hello");
    screen.PressKey(platform::kKeyEnter);
    EXPECT_EQ(said, "hello") << "the line is sent to everybody, not to Ann";
}

TEST_F(ChatWindow, ClickBesideButtonsTogglesTextBoxes) {
    const UIWindow* const last = UIScreen::FindControl(kNewChatWnd, kIdTabOptions);
    // The spot is six pixels left of the options button, in the same row but on no button.
    const auto clickMark = [&] { screen.Click(chat, last->X() - 6, 8); };
    screen.PressKey(platform::kKeyEnter);
    clickMark();
    EXPECT_FALSE(g_playersChat.m_isInputShown);
    clickMark();
    EXPECT_TRUE(g_playersChat.m_isInputShown);
}

TEST_F(ChatWindow, InsertsEmotionsFromList) {
    // Supplies the list with three emotions. The functions return their index unchanged, so the
    // number in a text tells which cell was clicked.
    screen.RunLua(
        "function GetEmotionOrderListSize() return 3 end\n"
        "function GetEmotionActionByWndIdx(i) return i end\n"
        "function GetEmotionMsg(i) return '/e' .. i end\n"
        "function ReqEmotionByIndex(i) shown = i end\n");
    UIWindow* const list = g_windowMgr.MakeWindow(kEmotionListWnd);
    // The cells are 47 pixels wide and begin at x = 11. With 20 pixels to get inside, x = 78 is in
    // the second cell, which has index 1. A double click both shows the emotion and writes its
    // command into the chat line.
    screen.DoubleClick(list, 11 + 47 + 20, 28 + 20);
    EXPECT_EQ(g_session.m_lua->GetGlobalNumber("shown"), 1);
    const auto* const line = dynamic_cast<UIEditCtrl*>(g_windowMgr.Focus().GetHolder());
    ASSERT_NE(line, nullptr);
    EXPECT_EQ(line->GetText(), "/e1");

    UIWindow* const shortcuts = g_windowMgr.MakeWindow(kEmotionWnd);
    // With the shortcuts open, a single click is enough. x = 11 + 94 + 20 = 125 lies in the third
    // cell, index 2.
    screen.Click(list, 11 + 2 * 47 + 20, 28 + 20);
    const auto texts = screen.ReadTexts(shortcuts);
    EXPECT_NE(std::ranges::find(texts, "/e2"), texts.end())
        << "the emotion is written into the selected shortcut";
}

TEST_F(ChatWindow, CyclesThroughHeights) {
    const auto step = [&](bool grows) { return chat->CycleHeight(grows); };
    const int bottom = chat->Y() + chat->Height();
    // Growing starts at level 4 and goes on from 13 to 0. Shrinking takes another way round: after
    // 0 comes 15, a level that growing skips.
    for (const int level : {7, 10, 13, 0, 1, 4}) EXPECT_EQ(step(true), level);
    for (const int level : {1, 0, 15, 13}) EXPECT_EQ(step(false), level);
    // The height changes at the upper edge only; the lower edge must stay where it is.
    EXPECT_EQ(chat->Y() + chat->Height(), bottom);
    chat->Move(30, chat->Y());
    chat->StoreInfo();
    EXPECT_EQ(std::pair(g_playersChat.m_place.x, g_playersChat.m_place.y), std::pair(30, -1))
        << "the position is relative to the lower edge of the screen";
    g_windowMgr.CloseWindow(kNewChatWnd);
    // Closing the window ends the use of the old pointer. The new window has to find its place
    // from the stored position alone.
    chat = g_windowMgr.MakeWindow<UINewChatWnd>(kNewChatWnd);
    EXPECT_EQ(std::pair(chat->X(), chat->Y() + chat->Height()), std::pair(30, bottom));
}

TEST_F(ChatWindow, IsResizedByUpperEdgeAndHotKey) {
    constexpr int kSizeKey = 119;
    // The edge that can be dragged lies 18 pixels below the top of the window, under the row of
    // tabs.
    const int height = chat->Height(), bottom = chat->Y() + height, edge = chat->Y() + 18;
    screen.Drag(200, edge, 200, edge - 50);
    EXPECT_GT(chat->Height(), height + 30);
    EXPECT_EQ(chat->Y() + chat->Height(), bottom);
    // This would leave almost nothing of the window, so the smallest height has to stop it.
    screen.Drag(200, chat->Y() + 18, 200, bottom - 5);
    EXPECT_EQ(chat->Height(), 96) << "at least one line stays visible";
    const auto pressUntil = [&](bool isShown) {
        // Being hidden is one of the steps that the hot key goes through, so it is pressed until
        // the wanted state is reached. The limit of six keeps a key without effect from looping
        // forever. The stored state must agree with the window each time.
        for (int i = 0; i < 6 && chat->IsShown() != isShown; ++i) UIKeys::RunHotKeyBehavior(kSizeKey);
        EXPECT_EQ(std::pair(chat->IsShown(), g_playersChat.m_place.isShown), std::pair(isShown, isShown));
    };
    pressUntil(false);
    pressUntil(true);
}

TEST_F(ChatWindow, AttachesDroppedTab) {
    GetChat().AddLine("kept");
    Press(kIdDetachTab);
    UIWindow* const floating = FindFloatingTab(0);
    EXPECT_EQ(screen.ReadTexts(floating), (Names{"All", "kept"}));
    const int x = floating->X() + 10, y = floating->Y() + 8;
    screen.Drag(x, y, x + 30, y);
    EXPECT_EQ(TabNames(), (Names{"Few", "0All"})) << "the tab was only moved, so it stays detached";
    // Puts the lower edge of the floating window 30 pixels below the top of the chat window, so
    // that the two overlap.
    const int overChat = chat->Y() + 30 - floating->Height();
    floating->Move(chat->X() + 60, overChat);
    screen.Click(floating, 10, 8);
    EXPECT_EQ(TabNames(), (Names{"Few", "0All"})) << "a click doesn't drop the tab on the chat below it";
    // Starts at the same point of the floating window as the click before, 10 and 8 pixels inside
    // it. Only the movement makes this a drop, and the tab is added behind Few.
    screen.Drag(chat->X() + 70, overChat + 8, chat->X() + 60, chat->Y() + 30);
    EXPECT_EQ(TabNames(), (Names{"Few", "All"}));
    EXPECT_EQ(GetLines(*chat).front().text, "kept");
    // Eight pixels are enough to pull Few off. The mouse is still over the chat window when it is
    // released, so Few returns at once, but to the last place.
    screen.Drag(chat->X() + 10, chat->Y() + 8, chat->X() + 18, chat->Y() + 8);
    EXPECT_EQ(TabNames(), (Names{"All", "Few"})) << "the tab was dragged off and dropped at once";
}

TEST_F(ChatWindow, MovesWithSwitchesOfFloatingTabs) {
    const UIWindow* const marks = g_windowMgr.MakeWindow(kSubChatMiniWnd);
    for (const bool isOn : {true, false}) {
        screen.Click(marks, 10, 10);
        EXPECT_EQ(g_playersChat.m_showsSubChat1, isOn);
    }
    const int y = chat->Y();
    // The window is dragged by its inside, 20 pixels to the right and 100 up. The switches must
    // follow, staying at its right side with their lower edge level with its own.
    screen.Drag(300, y + 60, 320, y - 40);
    EXPECT_EQ(std::pair(chat->X(), chat->Y()), std::pair(20, y - 100));
    EXPECT_EQ(marks->X(), chat->X() + chat->Width());
    EXPECT_EQ(marks->Y() + marks->Height(), chat->Y() + chat->Height());
}

TEST_F(ChatWindow, KeepsTabsInOrder) {
    GetChat().AddLine("kept");
    Press(kIdDetachTab);
    EXPECT_EQ(TabNames(), (Names{"Few", "0All"}));
    Press(kIdDetachTab);
    EXPECT_EQ(TabNames(), (Names{"Few", "0All"})) << "the last tab can't be detached";
    Press(kIdNewTab);
    Press(kIdDetachTab);
    // A new tab becomes the visible one, so it is the one that is detached. It is the third tab in
    // all, counting the floating one, which gives the name NewTab_3.
    EXPECT_EQ(TabNames(), (Names{"Few", "0All", "1NewTab_3"}));
    UIWindow* first = FindFloatingTab(0);
    GetChat().AddLine("also in the window of its own");
    first->OnCommand({kIdReattachTab});
    // Floating tabs are numbered without gaps: when window 0 is attached again, NewTab_3 moves
    // from 1 to 0. An index kept from before would then mean another tab.
    EXPECT_EQ(TabNames(), (Names{"Few", "All", "0NewTab_3"}));
    // The tab comes back with its old line and the one added while it was floating.
    ASSERT_EQ(GetLines(*chat).size(), 2u);
    EXPECT_EQ(GetLines(*chat)[0].text, "kept");
    EXPECT_EQ(GetFloatingTabs().size(), 1u);
    Press(kIdCloseTab);
    FindFloatingTab(0)->OnCommand({kIdCloseTab});
    EXPECT_EQ(TabNames(), Names{"Few"});
    for (int i = 0; i < 12; ++i) Press(kIdNewTab);
    EXPECT_EQ(TabNames().size(), 10u);
    // Ten tabs are the limit. One exists, so nine of the twelve attempts succeed and three are
    // refused, each with a message. Refusing to detach the last tab above added none.
    EXPECT_EQ(screen.GetMessageBoxTexts().size(), 3u);
}

TEST_F(ChatWindow, ForgetsTheNameOfAClosedTab) {
    screen.DoubleClick(chat, 10, 8);
    screen.Type("None");
    // The tab is closed while its new name is still being typed. The unfinished text must not pass
    // to Few, which takes over the first place.
    Press(kIdCloseTab);
    screen.RunFrame();
    EXPECT_EQ(TabNames(), Names{"Few"});
    const auto texts = screen.ReadTexts(chat);
    EXPECT_NE(std::ranges::find(texts, "Few"), texts.end());
}

TEST_F(ChatWindow, OptionsStayWithTheirTab) {
    Press(kIdNewTab);
    Press(kIdDetachTab);
    Press(kIdDetachTab);
    // Two tabs are floating here: NewTab_3 as 0 and Few as 1. The options are opened for Few.
    FindFloatingTab(1)->OnCommand({kIdTabOptions});
    FindFloatingTab(0)->OnCommand({kIdCloseTab});
    // Closing window 0 has moved Few from 1 to 0. The open options must follow it, so that the
    // check box changes Few and not whatever index 1 means now.
    g_windowMgr.GetWindow(kBattleMsgOptionWnd)->OnCommand({kIdCheckBox, 1});
    EXPECT_EQ(TabNames(), (Names{"All", "0Few"}));
    EXPECT_TRUE(g_session.m_chat.tabsOff[0].shows[3]);
}

TEST_F(ChatWindow, EscapesTabNamesInSavedLuaFile) {
    // The names contain what could end or open a Lua string: double brackets, a quote, a backslash
    // and a line break. Written without escaping, the first could run as code when the file is
    // loaded.
    for (const std::string name : {"]] os.exit() --\"\\\n", "[[a"}) {
        g_session.m_chat.tabsOn[1].name = name;
        SaveChatTabs();
        const auto bytes = platform::ReadWholeFile("data\\ChatWndInfo_U.lua");
        ASSERT_TRUE(bytes);
        // Runs the saved file and then asks for the length of the name. The tab with index 1 is
        // number 2 in the file. An equal number of bytes shows that the name came through as a
        // single string.
        screen.RunLua(std::string(bytes->begin(), bytes->end()) + "\nlength = #ChatSubWnd_2.TabName");
        EXPECT_EQ(g_session.m_lua->GetGlobalNumber("length"), static_cast<int>(name.size())) << name;
    }
}

// Saving can fail, for example because the disk is full. Then the player has to know that there is no log.
TEST_F(ChatWindow, TellsWhetherLogsWereSaved) {
    const auto save = [&] {
        GetChat().SaveLogs();
        const std::string& told = GetLines(*chat).back().text;
        // Cuts off the folder, which differs between machines. Few is the last tab, so its message
        // is the last line. Without the name in it, substr would throw and the test would fail.
        return told.substr(told.find("Few.txt"));
    };
    GetChat().AddLine("kept");
    EXPECT_EQ(save(), "Few.txt is Saved.");
    const std::string folder = platform::ClientFolder() + "/Chat";
    EXPECT_TRUE(std::filesystem::exists(folder + "/Chat_All.txt"));
    // The folder has to go first, since a link can't be created where something already exists.
    std::filesystem::remove_all(folder);
    std::filesystem::create_symlink("/proc", folder);  // No files can be created there.
    EXPECT_EQ(save(), "Few.txt could not be saved.");
}

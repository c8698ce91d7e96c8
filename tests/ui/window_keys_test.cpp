// The keyboard: which text box has the focus, which window reacts to a key, and what hot keys do.
#include <gtest/gtest.h>

#include "replay/replay_mgr.h"
#include "tests/support/ui_screen.h"
#include "tests/ui/test_windows.h"
#include "ui/chat.h"
#include "ui/controls/button.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/hot_key_editor.h"
#include "ui/window_requests.h"
#include "ui/window_types.h"

using namespace platform;

namespace {

// The id is set after the window has opened, so no row of kRows applies to it. Without an okId the
// window has no command for Enter, which several tests use to put a window in the way that can't
// answer.
FrameWnd* OpenWithId(int id, int okId = kIdNone) {
    auto* window = Open<FrameWnd>(0, 0, 50, 50, kWhite, okId);
    window->SetId(id);
    return window;
}

// kFirst and kSecond both take Enter, so their keyOrder decides: 1 comes before 2. Of the rows
// below, only kFirst takes arrows. kOnScreen and kLoadingWnd share the trait kIgnoresEscape, but
// only the loading window keeps the Escape menu shut.
constexpr int kFirst = 411, kSecond = 412, kOnScreen = 413, kTalk = 414;
// clang-format off
constexpr UIWindowRow kRows[] = {
    {.id = kFirst,        .make = MakeUI<FrameWnd>,   .width = 50, .height = 50, .x = {}, .y = {}, .traits = kTakesEnter | kTakesArrows, .keyOrder = 1},
    {.id = kSecond,       .make = MakeUI<FrameWnd>,   .width = 50, .height = 50, .x = {}, .y = {}, .traits = kTakesEnter, .keyOrder = 2},
    {.id = kOnScreen,     .make = MakeUI<FrameWnd>,   .width = 50, .height = 50, .x = {}, .y = {}, .traits = kIgnoresEscape},
    {.id = kTalk,         .make = MakeUI<FrameWnd>,   .width = 50, .height = 50, .x = {}, .y = {}, .traits = kAwaitsAnswer | kIsRecorded},
    {.id = kEscOptionWnd, .make = MakeUI<UIFrameWnd>, .width = 10, .height = 10, .x = {}, .y = {}},
    {.id = kLoadingWnd,   .make = MakeUI<FrameWnd>,   .width = 10, .height = 10, .x = {}, .y = {}, .traits = kIgnoresEscape},
};
// clang-format on

FrameWnd* OpenRow(int id) {
    // The whole table is registered on each call, so a test can open a row without any set-up. The
    // cast needs a row that makes a FrameWnd. kEscOptionWnd makes a UIFrameWnd, so the tests look
    // that one up with GetWindow instead.
    g_windowMgr.RegisterWindows(kRows);
    return static_cast<FrameWnd*>(g_windowMgr.MakeWindow(id));
}

// A window whose text box gets the focus when it opens.
class Form : public FrameWnd {
public:
    // The focus is requested while MakeWindow is still running. An enclosing ServerActionScope
    // therefore covers the request, and the tests rely on this to tell the server's windows from
    // the player's.
    void OnCreate(int, int) override {
        line = NewChild<UIEditCtrl>(10, 10, 100, 18);
        g_windowMgr.Focus().Set(line);
    }
    UIEditCtrl* line = nullptr;
};

// Records what keys do in the chat.
class ChatCallLog : public Chat {
public:
    // The object is the chat for as long as it lives. Declare it after the UIScreen, so that it is
    // taken out again before the screen goes away, and don't let two of them overlap: the first
    // one destroyed would leave no chat.
    ChatCallLog() { SetChat(this); }
    ~ChatCallLog() override { SetChat(nullptr); }
    void ToggleInput() override { m_done += "toggle "; }
    // Returns true once and clears the flag. The first Escape is then used up by hiding the input,
    // and the next one finds false and goes on to the windows.
    bool HideFocusedInput() override { return std::exchange(isInputShown, false); }
    void SubmitShortcutText(int number) override { m_done += "shortcut " + std::to_string(number) + ' '; }
    void CycleSize() override { m_done += "step "; }
    // Taking the events also empties the log, so each check sees only what happened since the
    // check before it.
    std::string TakeEvents() { return std::exchange(m_done, {}); }
    bool isInputShown = false;

private:
    std::string m_done;
};

}  // namespace

TEST(Keyboard, TypesIntoFocusedTextBox) {
    UIScreen screen;
    auto* window = Open<FrameWnd>(100, 100, 300, 100, kWhite, kIdOk);
    auto* name = window->NewChild<UIEditCtrl>(10, 10, 100, 18);
    // This box lies outside its window. It stands between the other two in the order of creation,
    // so Tab has to step over it in both directions.
    auto* hidden = window->NewChild<UIEditCtrl>(-200, -200, 100, 18);
    auto* place = window->NewChild<UIEditCtrl>(10, 40, 100, 18);
    // No text box has the focus yet. The exact comparison with "Mira" below shows that these
    // letters are dropped and not kept for the box that is clicked next.
    screen.Type("lost");
    screen.Click(name);
    screen.Type("Mira");
    screen.PressKey(kKeyTab);
    screen.Type("Vexholme");
    EXPECT_EQ(name->GetText(), "Mira");
    EXPECT_EQ(place->GetText(), "Vexholme");
    EXPECT_EQ(hidden->GetText(), "");
    screen.PressKeyWith(kKeyShift, kKeyTab);
    EXPECT_EQ(g_windowMgr.Focus().GetHolder(), name);
    screen.PressKey(kKeyEnter);
    EXPECT_TRUE(window->GotCommand(kIdOk));
    // The box that is deleted holds the focus at this moment. The focus goes back to the earlier
    // holder, so " Gate" is added to "Vexholme". From here on, name must not be used.
    window->DeleteChild(name);
    screen.Type(" Gate");
    EXPECT_EQ(place->GetText(), "Vexholme Gate") << "the text box that had the focus before gets it back";
}

// A window that the server opens doesn't take the focus from the player's text box. A window that the player
// opens does.
TEST(Keyboard, KeepsFocusWhenServerOpensWindow) {
    static constexpr UIWindowRow kForms[] = {
        {.id = kStatusWnd, .make = MakeUI<Form>, .width = 200, .height = 60, .x = Fixed(50), .y = Fixed(50)},
        {.id = kEquipWnd, .make = MakeUI<Form>, .width = 300, .height = 200, .x = Fixed(0), .y = Fixed(0)}};
    UIScreen screen;
    g_windowMgr.RegisterWindows(kForms);
    // Opened outside any ServerActionScope, this counts as the player's own action, so the form's
    // request for the focus is granted and "5" arrives in its line.
    auto* const own = static_cast<Form*>(g_windowMgr.MakeWindow(kStatusWnd));
    screen.Type("5");
    {
        // The scope ends with the braces. If it lasted longer, the MakeWindow call for the same
        // window further down would count as the server's too.
        const UIFocus::ServerActionScope byServer;
        // The new window is large enough to hide the window in which the player is typing. So it has to open
        // behind that window.
        g_windowMgr.MakeWindow(kEquipWnd);
    }
    screen.Type("0");
    EXPECT_EQ(own->line->GetText(), "50");
    auto* const other = static_cast<Form*>(g_windowMgr.MakeWindow(kEquipWnd));
    screen.Click(other->line);
    screen.Type("word");
    EXPECT_EQ(other->line->GetText(), "word");
    // Hiding the window takes its line out of use, and the focus returns to the player's first
    // line. That line still holds "50", so one more "0" makes "500".
    other->SetShow(false);
    screen.Type("0");
    EXPECT_EQ(own->line->GetText(), "500");
}

// Enter sends the line that the player is typing. After that, the text box for the NPC gets the focus.
TEST(Keyboard, SendsTypedLineBeforeNpcAnswer) {
    struct Talk : Form {
        // The full stop marks the end of each sent line. If one Enter were handled twice, the
        // second call would find the line already cleared and said would become "hello.." instead
        // of "hello.".
        void OnKeyCommand(UIKey key) override {
            if (key == UIKey::Enter) said += line->GetText() + ".";
            line->SetText({});
        }
        std::string said;
    };
    // Only the NPC's row has kTakesEnter. The first Enter must still go to the other window,
    // because the player is typing there, so the focus counts for more than the trait.
    static constexpr UIWindowRow kTalks[] = {
        {.id = kStatusWnd, .make = MakeUI<Talk>, .width = 200, .height = 60, .x = Fixed(0), .y = Fixed(0)},
        {.id = kNpcEditDialogWnd,
         .make = MakeUI<Talk>,
         .width = 200,
         .height = 60,
         .x = Fixed(0),
         .y = Fixed(80),
         .traits = kTakesEnter | kRecordsTexts}};
    UIScreen screen;
    g_windowMgr.RegisterWindows(kTalks);
    auto* const own = static_cast<Talk*>(g_windowMgr.MakeWindow(kStatusWnd));
    screen.Type("hello");
    {
        const UIFocus::ServerActionScope byServer;
        g_windowMgr.MakeWindow(kNpcEditDialogWnd);
    }
    auto* const npc = g_windowMgr.GetWindow<Talk>(kNpcEditDialogWnd);
    // The first Enter sends "hello" and also hands over the focus. "12" is therefore typed into
    // the NPC's line without a click, and the second Enter sends it from there.
    screen.PressKey(kKeyEnter);
    screen.Type("12");
    screen.PressKey(kKeyEnter);
    EXPECT_EQ(own->said, "hello.");
    EXPECT_EQ(npc->said, "12.");
}

// The numbers behind the expected positions: the question covers y from 5 to 65. The text box of a
// Form at 0, 0 covers y from 10 to 28, so a question that makes room starts at 28. A second
// question below the first starts at 5 + 60 = 65.
constexpr WndInfoRow kQuestionLayout{
    .name = "QUESTIONWNDINFO", .x = Fixed(5), .y = Fixed(5), .w = 150, .h = 60};

// A question moves aside if it would cover another question or the text box in which the player types. When
// it is opened again later, it has its usual position.
TEST(Keyboard, QuestionMovesAwayFromTextBox) {
    static constexpr UIWindowRow kWindows[] = {
        {.id = kStatusWnd, .make = MakeUI<FrameWnd>, .layout = &kQuestionLayout, .layer = UILayer::Questions},
        {.id = kGuildWnd, .make = MakeUI<FrameWnd>, .layout = &kQuestionLayout, .layer = UILayer::Questions},
        {.id = kEquipWnd, .make = MakeUI<Form>, .width = 300, .height = 80, .x = Fixed(0), .y = Fixed(0)}};
    // Both orders matter. In the second one the question is already open at its usual place when
    // the text box appears under it, so placing it correctly on opening isn't enough.
    for (const auto& order : {std::array{kEquipWnd, kStatusWnd}, std::array{kStatusWnd, kEquipWnd}}) {
        UIScreen screen;
        g_windowMgr.RegisterWindows(kWindows);
        for (const int id : order) {
            const UIFocus::ServerActionScope byServer;
            g_windowMgr.MakeWindow(id);
        }
        // The position is checked after a frame, because a question that opened first can only
        // make room once the text box exists.
        screen.RunFrame();
        const UIWindow* const question = g_windowMgr.GetWindow(kStatusWnd);
        EXPECT_EQ(question->Y(), 28);
        EXPECT_EQ(g_windowMgr.Windows().back()->Id(), order.back()) << "the windows stay in their order";
        screen.Type("5");
        EXPECT_EQ(g_windowMgr.GetWindow<Form>(kEquipWnd)->line->GetText(), "5");
        // Both windows are closed before the question is opened again. With no text box left to
        // avoid, y is 5 again, which shows that the move to 28 wasn't remembered as its position.
        for (const int id : order) g_windowMgr.CloseWindow(id);
        EXPECT_EQ(g_windowMgr.MakeWindow(kStatusWnd)->Y(), 5);
        EXPECT_EQ(g_windowMgr.MakeWindow(kGuildWnd)->Y(), 65) << "the second question is below the first one";
    }
    UIScreen screen;
    g_windowMgr.RegisterWindows(kWindows);
    g_windowMgr.MakeWindow(kEquipWnd);
    screen.Type("5");
    // This window has the same place and size as the one with the text box, so it hides the box
    // completely until it is deleted. The frame after PostDelete gives the question a chance to
    // react to the change.
    UIWindow* const cover = Open<FrameWnd>(0, 0, 300, 80);
    const UIWindow* const question = g_windowMgr.MakeWindow(kStatusWnd);
    screen.RunFrame();
    g_windowMgr.PostDelete(cover);
    screen.RunFrame();
    EXPECT_EQ(question->Y(), 28) << "the question moves away, because the text box is visible again";
}

// The player must have time to read another player's question before a key or a click can answer it. A
// minimised question can't be answered.
TEST(Keyboard, IgnoresKeysForNewQuestion) {
    static constexpr UIWindowRow kQuestion[] = {{.id = kStatusWnd,
                                                 .make = MakeUI<FrameWnd, kWhite, int{kIdOk}>,
                                                 .width = 100,
                                                 .height = 60,
                                                 .x = Fixed(50),
                                                 .y = Fixed(50),
                                                 .layer = UILayer::Questions}};
    UIScreen screen;
    g_windowMgr.RegisterWindows(kQuestion);
    // The mouse already waits at 60, 60, inside the area where the question opens. The press that
    // follows lands on the new window, like a click that was meant for something else.
    screen.MoveMouseTo(60, 60);
    auto* const question = static_cast<FrameWnd*>(g_windowMgr.MakeWindow(kStatusWnd));
    screen.PressKey(kKeyEnter);
    screen.PressMouseButton();
    screen.ReleaseMouseButton();
    EXPECT_TRUE(question->HasNoEvents() && question->TakeEvents().empty());
    // By now the question has been open long enough to be answered. The next Enter is ignored only
    // because the window is minimised. After it is restored, Enter works at once, without a second
    // wait.
    screen.Wait(500);
    question->ToggleMinimized();
    screen.PressKey(kKeyEnter);
    EXPECT_TRUE(question->HasNoEvents());
    question->ToggleMinimized();
    screen.PressKey(kKeyEnter);
    EXPECT_TRUE(question->GotCommand(kIdOk));
}

TEST(Keyboard, SendsEnterAndArrowsToFirstWindowThatHandlesThem) {
    UIScreen screen;
    // This window has no row with kTakesEnter, only a command for Enter. It gets the key last,
    // when neither of the two windows from kRows is there to take it.
    auto* other = OpenWithId(kEquipWnd, kIdOk);
    auto* menu = OpenRow(kFirst);
    auto* warp = OpenRow(kSecond);
    // The menu is at 0, 0 and both windows are 50 wide and high, so this leaves only a strip of 5
    // pixels of the menu visible at the left and at the top. That counts as covered.
    warp->Move(5, 5);
    screen.PressKey(kKeyEnter);
    EXPECT_TRUE(menu->HasNoEvents()) << "the menu was covered, so the key only moves it to the front";
    screen.PressKey(kKeyEnter);
    screen.PressKey(kKeyDown);
    screen.PressKey(kKeyRight);
    EXPECT_TRUE(menu->GotKey(UIKey::Enter) && menu->GotKey(UIKey::Down) && menu->GotKey(UIKey::Right));
    // A hidden window is passed over, although its keyOrder is lower. Enter then goes to kSecond,
    // the next one in order.
    menu->SetShow(false);
    screen.PressKey(kKeyEnter);
    EXPECT_TRUE(warp->GotKey(UIKey::Enter));
    EXPECT_TRUE(other->HasNoEvents());
    g_windowMgr.PostDelete(warp);
    screen.PressKey(kKeyEnter);
    EXPECT_TRUE(other->GotCommand(kIdOk));
}

TEST(Keyboard, EscapeClosesLastOpenedWindow) {
    UIScreen screen;
    const auto addButton = [](FrameWnd* window, int id) {
        window->NewChild<UIButton>(0, 0, 10, 10)->SetId(id);
        return window;
    };
    OpenRow(kOnScreen);
    auto* items = OpenWithId(kItemWnd);
    auto* talk = OpenRow(kTalk);
    bool isTold = false;
    // After Escape, this pointer may refer to a window that is gone. It may be passed to IsAlive
    // but not used otherwise, so the command has to be recorded in onNote, while the window still
    // exists.
    auto* storage = addButton(OpenWithId(kItemStoreWnd), kIdClose);
    // Called when the window closes.
    storage->onNote = [&](const std::string&) { isTold = storage->GotCommand(kIdClose); };
    // The items are now in front, but the storage was opened later. Escape goes by the order of
    // opening and closes the storage first.
    g_windowMgr.MoveToTop(items);
    screen.PressKey(kKeyEscape);
    EXPECT_FALSE(g_windowMgr.IsAlive(storage));
    EXPECT_TRUE(isTold) << "Escape sends the command of the close button";
    // The dialogue was opened after the items, but it awaits an answer and has no cancel button
    // yet, so this Escape skips it and closes the items. The next one finds nothing to close and
    // opens the menu, and the one after that closes the menu.
    screen.PressKey(kKeyEscape);
    EXPECT_TRUE(g_windowMgr.IsAlive(talk))
        << "the dialogue stays open, because the server waits for an answer";
    EXPECT_FALSE(g_windowMgr.IsAlive(items));
    screen.PressKey(kKeyEscape);
    EXPECT_NE(g_windowMgr.GetWindow(kEscOptionWnd), nullptr);
    screen.PressKey(kKeyEscape);
    EXPECT_EQ(g_windowMgr.GetWindow(kEscOptionWnd), nullptr);
    EXPECT_NE(g_windowMgr.GetWindow(kOnScreen), nullptr);
    // With a cancel button in place, Escape has something to send, and the same dialogue that it
    // skipped before now gets the command.
    addButton(talk, kIdCancel);
    screen.PressKey(kKeyEscape);
    EXPECT_TRUE(talk->GotCommand(kIdCancel));
}

TEST(Keyboard, EscapeClosesOtherWindowsBeforeDialogue) {
    UIScreen screen;
    auto* const items = OpenWithId(kItemWnd);
    auto* const talk = OpenRow(kTalk);
    // The windows are 50 wide and stand at x 0, 60 and 120, so none covers another. Only the order
    // of opening and the kind of window decide what Escape does.
    talk->Move(60, 0);
    talk->NewChild<UIButton>(0, 0, 10, 10)->SetId(kIdCancel);
    auto* const last = OpenWithId(kStatusWnd);
    last->Move(120, 0);
    // The click makes the items the window used last. It doesn't change the result: the window
    // opened last still closes first, then the items, and the dialogue gets its cancel command
    // only when both are gone.
    screen.Click(items);
    for (UIWindow* const closed : {last, items}) {
        screen.PressKey(kKeyEscape);
        EXPECT_FALSE(g_windowMgr.IsAlive(closed));
        EXPECT_TRUE(talk->HasNoEvents());
    }
    screen.PressKey(kKeyEscape);
    EXPECT_TRUE(talk->GotCommand(kIdCancel));
}

TEST(Keyboard, EscapeOpensNoMenuWhileMapLoads) {
    UIScreen screen;
    OpenRow(kLoadingWnd);
    screen.PressKey(kKeyEscape);
    EXPECT_EQ(g_windowMgr.GetWindow(kEscOptionWnd), nullptr);
    g_windowMgr.CloseWindow(kLoadingWnd);
    screen.PressKey(kKeyEscape);
    EXPECT_NE(g_windowMgr.GetWindow(kEscOptionWnd), nullptr);
}

TEST(Keyboard, EscapeAnswersNoDialogueInRecording) {
    UIScreen screen;
    auto* const talk = OpenRow(kTalk);
    talk->NewChild<UIButton>(0, 0, 10, 10)->SetId(kIdCancel);
    // The mode belongs to the shared replay manager. It is set back before the checks, so that
    // later tests don't run as if a recording were playing.
    GetReplayMgr().SetMode(ReplayMode::kPlaying);
    screen.PressKey(kKeyEscape);
    GetReplayMgr().SetMode(ReplayMode::kNormal);
    EXPECT_FALSE(talk->GotCommand(kIdCancel));
    EXPECT_NE(g_windowMgr.GetWindow(kEscOptionWnd), nullptr)
        << "Escape opens the menu, so that the viewer can leave";
}

// A text box that another window covers gets no typed text.
TEST(Keyboard, CoveredTextBoxGetsNoInput) {
    UIScreen screen;
    auto* below = Open<FrameWnd>(100, 100, 200, 100);
    auto* line = below->NewChild<UIEditCtrl>(10, 10, 100, 18);
    screen.Click(line);
    // The text box covers x from 110 to 210 and y from 110 to 128, all of it under this window.
    // After the move to x 150, the part from 110 to 150 is visible again, and that is enough to
    // type into it without a new click.
    auto* above = Open<FrameWnd>(50, 50, 300, 200, kWhite, kIdOk);
    screen.Type("lost");
    screen.PressKey(kKeyEnter);
    EXPECT_TRUE(above->GotCommand(kIdOk));
    // After this move, the upper window covers only a part of the text box.
    above->Move(150, 50);
    screen.Type("seen");
    EXPECT_EQ(line->GetText(), "seen");
}

TEST(Keyboard, PressesTheButtonsOfTheWorldMap) {
    UIScreen screen;
    auto* map = OpenWithId(kVoMapWnd);
    // No text box has the focus here, so Tab doesn't move the focus but acts as a button of the
    // map. Alt does the same when it is pressed alone.
    screen.PressKey(kKeyTab);
    EXPECT_TRUE(map->GotCommand(kIdMapMonsters));
    screen.PressKey(kKeyAlt);
    EXPECT_TRUE(map->GotCommand(kIdMapNames));
}

// The chat's text box gets typed text only while it is visible. If it isn't, Enter shows it.
TEST(Keyboard, TypesIntoChatOnlyWhileVisible) {
    UIScreen screen;
    ChatCallLog typed;
    auto* below = OpenWithId(kHomunInfoWnd, kIdClose);
    // The row is used for its trait kIgnoresEscape, and the id is changed afterwards. Without the
    // trait, the Escape presses at the end could close the chat.
    auto* chat = OpenRow(kOnScreen);
    chat->SetId(kNewChatWnd);
    auto* line = chat->NewChild<UIEditCtrl>(0, 0, 50, 18);
    g_windowMgr.Focus().Set(line);
    // The box keeps the focus but now lies outside its window, so the letter is lost and Enter
    // goes to the chat.
    line->Move(-100, -100);
    screen.Type("a");
    EXPECT_EQ(line->GetText(), "");
    screen.PressKey(kKeyEnter);
    EXPECT_EQ(typed.TakeEvents(), "toggle ");
    below->Move(60, 0);
    g_windowMgr.MoveToTop(below);
    // The bag has no command for Enter and covers the other window exactly. It has to be deleted
    // before the Escape checks, since it was opened later and would be closed first.
    auto* const bag = OpenWithId(kItemWnd);
    bag->Move(60, 0);
    screen.PressKey(kKeyEnter);
    EXPECT_EQ(typed.TakeEvents(), "toggle ") << "Enter doesn't answer a covered window";
    EXPECT_TRUE(below->HasNoEvents());
    g_windowMgr.PostDelete(bag);

    line->Move(0, 0);
    g_windowMgr.Focus().Set(line);
    typed.isInputShown = true;
    screen.Type("a");
    EXPECT_EQ(line->GetText(), "a");
    screen.PressKey(kKeyEscape);
    EXPECT_FALSE(typed.isInputShown);
    EXPECT_TRUE(g_windowMgr.IsAlive(below));
    screen.PressKey(kKeyEscape);
    EXPECT_FALSE(g_windowMgr.IsAlive(below));
}

TEST(Keyboard, ClassifiesKeysForHotKeyEditor) {
    struct Case {
        int held, key;
        KeyCombo told;
    };
    // Held Control with Alt pressed is reported the other way round: Control is the key and Alt
    // the modifier. Tab alone counts as a modifier, Alt+Tab can't be bound, and Control+Tab can.
    constexpr Case kCases[] = {
        {0, 'E', {KeyCombo::kBindable, 'E', 0}},
        {kKeyAlt, 'E', {KeyCombo::kBindable, 'E', kKeyAlt}},
        {kKeyShift, kKeyF1, {KeyCombo::kBindable, kKeyF1, kKeyShift}},
        {0, kKeyEscape, {KeyCombo::kEscape, kKeyEscape, 0}},
        {0, 0, {KeyCombo::kIgnored, 0, 0}},
        {0, kKeyControl, {KeyCombo::kModifierAlone, kKeyControl, 0}},
        {0, kKeyTab, {KeyCombo::kModifierAlone, kKeyTab, 0}},
        {kKeyAlt, kKeyTab, {KeyCombo::kNotBindable, kKeyTab, kKeyAlt}},
        {kKeyControl, kKeyTab, {KeyCombo::kBindable, kKeyTab, kKeyControl}},
        {kKeyControl, kKeyAlt, {KeyCombo::kBindable, kKeyControl, kKeyAlt}},
    };
    class Editor : public UIHotKeyEditor {
    public:
        void OnHotKeyInput(const KeyCombo& combo) override { last = combo; }
        KeyCombo last{};
    };
    UIScreen screen;
    auto* editor = Open<Editor>(0, 0, 50, 50);
    g_windowMgr.Focus().Set(editor);
    for (const Case& c : kCases) {
        // No case expects key -1. If a key press doesn't reach OnHotKeyInput, the comparison fails
        // instead of passing with the result of the case before.
        editor->last = {.key = -1};
        if (c.held != 0)
            screen.PressKeyWith(c.held, c.key);
        else
            screen.PressKey(c.key);
        EXPECT_EQ(editor->last, c.told) << c.held << " " << c.key;
    }
}

class HotKeys : public testing::Test {
protected:
    // The Lua table is read as keys[page][n], with pages from 1 to 3, and gives a key and its
    // modifier. On page 2, {65, 18} is Alt+A. An entry that isn't listed gives {0, 0}, which means
    // no key. Asking for any other page would be a Lua error.
    HotKeys() {
        screen.RunLua(
            "local keys = {{[4] = {112, 0}, [5] = {66, 18}, [6] = {33, 0}}, {[0] = {86, 18}, [7] = {65, "
            "18}}, {[0] = {49, "
            "18}}}\n"
            "function GetOriginalHotKeyListSize(page) return 10 end\n"
            "function GetHotKey(page, n)\n"
            "  local key = keys[page][n] or {0, 0}\n"
            "  return key[1], key[2], '', ''\n"
            "end\n");
    }
    UIScreen screen;
};

TEST_F(HotKeys, DoWhatTheyAreBoundTo) {
    auto* bars = OpenWithId(kShortCutWnd);
    auto* status = OpenWithId(kStatusWnd);
    screen.PressKey(kKeyF1);
    screen.PressKey(kKeyPageUp);
    EXPECT_TRUE(bars->HasRequest(kUseSlot, 4) && bars->HasRequest(kUseSlot, 6));
    screen.PressKey('A');
    EXPECT_TRUE(g_windowMgr.IsAlive(status));
    screen.PressKeyWith(kKeyAlt, 'A');
    EXPECT_FALSE(g_windowMgr.IsAlive(status));

    ChatCallLog chat;
    screen.PressKeyWith(kKeyAlt, '1');
    EXPECT_EQ(chat.TakeEvents(), "shortcut 0 ");

    // While Alt+B is held, it uses the item or skill in its slot again and again. Alt+V shows or hides a
    // window, and does this only once.
    auto* basic = OpenWithId(kBasicInfoWnd);
    // The requests from F1 and Page Up are still in the list. They are removed so that the 3
    // counted below come from Alt+B alone.
    bars->requests.clear();
    screen.PressKeyWith(kKeyAlt, 'B', 3);
    screen.PressKeyWith(kKeyAlt, 'V', 3);
    EXPECT_EQ(bars->requests.size(), 3u);
    EXPECT_EQ(basic->commands.size(), 1u);
    g_windowMgr.PostDelete(basic);

    // Typing a letter doesn't run a hot key, and a hot key doesn't type a letter.
    auto* edit = bars->NewChild<UIEditCtrl>(0, 0, 50, 18);
    status = OpenWithId(kStatusWnd);
    // At its first position the status window would lie over the text box, and the click would
    // miss the box.
    status->Move(200, 200);
    screen.Click(edit);
    screen.Type("a");
    EXPECT_TRUE(g_windowMgr.IsAlive(status));
    EXPECT_EQ(edit->GetText(), "a");
}

TEST_F(HotKeys, RunEachBehaviour) {
    auto* basic = OpenWithId(kBasicInfoWnd);
    ChatCallLog chat;
    auto* bars = OpenWithId(kShortCutWnd);
    struct Case {
        int behavior, button;
    };
    // The numbers are run directly, without a key. These three arrive at the basic window as the
    // commands of its buttons.
    for (const Case& c : {Case{100, kIdMinimize}, Case{106, kIdToggleCart}, Case{116, kIdCloseAll}}) {
        EXPECT_TRUE(UIKeys::RunHotKeyBehavior(c.behavior)) << c.behavior;
        EXPECT_TRUE(basic->GotCommand(c.button)) << c.behavior;
    }
    for (const int behavior : {35, 117, 132}) EXPECT_TRUE(UIKeys::RunHotKeyBehavior(behavior)) << behavior;
    EXPECT_TRUE(bars->HasRequest(kUseSlot, 35) && bars->HasRequest(kCycleShortcutBars) &&
                basic->HasRequest(kToggleButtonBar));
    // A number from 200 on carries the number of the shortcut text: 203 gives "shortcut 3". The
    // log also proves the order of the three calls.
    for (const int ofTheChat : {119, 131, 203}) EXPECT_TRUE(UIKeys::RunHotKeyBehavior(ofTheChat));
    EXPECT_EQ(chat.TakeEvents(), "step toggle shortcut 3 ");
    // These lie next to numbers that work or in the gaps between them: 36 follows slot 35, and 133
    // follows 132. The result false tells the caller that nothing was run.
    for (const int unknown : {-1, 36, 99, 133, 210}) EXPECT_FALSE(UIKeys::RunHotKeyBehavior(unknown));
}

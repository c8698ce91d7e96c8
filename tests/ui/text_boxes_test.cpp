// Text boxes: typing, selecting, pasting and input methods, and which part of the text is visible.
#include "core/service.h"
#include "platform/encoding.h"
#include "platform/window.h"
#include "tests/ui/control_host.h"
#include "ui/controls/balloon_text.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/keys.h"
#include "ui/window_types.h"

namespace {

// The box is 16 pixels high and starts at x = 10 of the host, so a test with two boxes must give
// them different rows, such as 10 and 40.
UIEditCtrl* AddEdit(ControlHost* host, int y = 10, int width = 100) {
    return host->NewChild<UIEditCtrl>(10, y, width, 16);
}

// Returns the number of black pixels in some columns of the control, without its borders.
int CountTextPixels(const UIWindow* window, int from, int to) {
    // The columns count from the left edge of the control, and `to` itself isn't counted. Both
    // have to lie on the screen, because the index into the picture isn't checked and would run on
    // into the next row.
    std::vector<std::uint32_t> picture;
    g_3dDevice.GetGraphics()->ReadPixels(picture);
    int left = 0, top = 0, count = 0;
    window->GetGlobalCoor(left, top);
    for (int y = top + 2; y < top + window->Height() - 2; ++y) {
        for (int x = left + from; x < left + to; ++x)
            count += (picture[y * g_3dDevice.GetWidth() + x] & 0xffffff) == 0;
    }
    return count;
}

}  // namespace

TEST(TextBoxes, KeepTextWhenFocusMoves) {
    UIScreen screen;
    ControlHost* host = ControlHost::Open(screen, 300, 100);
    UIEditCtrl* name = AddEdit(host);
    UIEditCtrl* password = AddEdit(host, 40);
    // The mask changes what is shown and copied. GetText still returns the real letters, which the
    // checks below depend on.
    password->SetMaskChar('*');
    screen.Click(name);
    screen.Type("홍길동 Kim");
    screen.PressKey(platform::kKeyTab);
    screen.Type("비밀word");
    EXPECT_EQ(name->GetText(), "홍길동 Kim");
    EXPECT_EQ(password->GetText(), "비밀word");
    screen.SaveScreenshot("ctl_edits");

    // Home and then Shift+End select the whole password, so Ctrl+C has something that it could
    // copy.
    screen.PressKey(platform::kKeyHome);
    screen.PressKeyWith(platform::kKeyShift, platform::kKeyEnd);
    screen.PressKeyWith(platform::kKeyControl, 'C');
    EXPECT_EQ(platform::ClipboardText().find("word"), std::string::npos) << "a password can't be copied";
    // A click near the left edge puts the caret before the first letter, and the focus goes back
    // to the first box.
    screen.Click(name, 2, 8);
    EXPECT_EQ(password->GetText(), "비밀word");
    screen.Type("A");
    EXPECT_EQ(name->GetText(), "A홍길동 Kim") << "the letter is inserted at the clicked position";
    // SetText leaves the caret at the end of the new text, so the "!" follows "other".
    name->SetText("other");
    screen.Type("!");
    EXPECT_EQ(name->GetText(), "other!");
}

TEST(TextBoxes, AcceptDigitsOfInputMethodsInAmounts) {
    // The rows hold the same amount, 1,000, as an input method may write it: with full-width
    // digits and a full-width comma, or with Thai digits and a plain comma. The box has to turn
    // them into ASCII digits.
    const std::pair<int, std::u8string> kRows[] = {
        {932, u8"１，０００"}, {936, u8"１，０００"}, {949, u8"１，０００"}, {874, u8"๑,๐๐๐"}};
    for (const auto& [codePage, typed] : kRows) {
        UIScreen screen;
        g_codePage = codePage;
        UIEditCtrl* amount = AddEdit(ControlHost::Open(screen, 300, 100));
        amount->EnableAmountMode();
        amount->SetText("10,000,000");
        // The box doesn't have the focus yet, so this click selects "10,000,000" and the typed
        // amount replaces it. The second click, in the box that already has the focus, only places
        // the caret. The "3" therefore goes before "1,000" and gives "31,000".
        screen.Click(amount, 30, 8);
        screen.Type(platform::FromUtf8(std::string(typed.begin(), typed.end()), codePage));
        EXPECT_EQ(amount->GetText(), "1,000") << codePage << ": the click selects the old number";
        screen.Click(amount, 2, 8);
        screen.Type("3");
        EXPECT_EQ(amount->GetText(), "31,000");
    }
}

TEST(TextBoxes, LimitLengthToWholeCharacters) {
    UIScreen screen;
    ControlHost* host = ControlHost::Open(screen, 300, 100);
    UIEditCtrl* edit = AddEdit(host);
    // The limit counts bytes, and a Korean letter takes two. "가나다" needs 6 bytes, so the third
    // letter is dropped as a whole and 4 bytes remain. The "x" then makes the text exactly 5 bytes
    // long, and there is no room for another letter.
    edit->SetMaxLength(5);
    edit->SetText("가나다");
    EXPECT_EQ(edit->GetText(), "가나");
    screen.Click(edit, 2, 8);
    screen.Type("x");
    EXPECT_EQ(edit->GetText(), "x가나");
    screen.Type("다");
    EXPECT_EQ(edit->GetText(), "x가나") << "a text that is too long is refused";
    screen.PressKey(platform::kKeyEnd);
    screen.PressKey(platform::kKeyBackspace);
    // The clipboard holds UTF-8, so the text is converted from the code page first. After
    // Backspace, "x가" takes 3 bytes and leaves room for 2: the "a" and one space for the whole
    // "\r\n".
    platform::SetClipboardText(platform::ToUtf8("a\r\n라마", g_codePage));
    screen.PressKeyWith(platform::kKeyControl, 'V');
    EXPECT_EQ(edit->GetText(), "x가a ") << "only the part that fits is pasted, and line breaks become spaces";
    edit->SetText({});
    edit->SetMaxLength(50);
    // Line breaks at both ends disappear, the tab becomes a space, and the line break together
    // with the space after it becomes a single space. The last character doesn't exist in the code
    // page and becomes "?".
    platform::SetClipboardText("\r\nTo\tbe\r\n or\xf0\x9f\x98\x80\n");
    screen.PressKeyWith(platform::kKeyControl, 'V');
    EXPECT_EQ(edit->GetText(), "To be or?");
    // The letter arrives while Ctrl is still held, as it can with a Korean keyboard layout.
    // Nothing is selected, so the clipboard keeps its text, which is pasted once more below.
    screen.KeyDown(platform::kKeyControl);
    screen.KeyDown('C');
    screen.Type("가");
    screen.KeyUp('C');
    screen.KeyUp(platform::kKeyControl);
    EXPECT_EQ(edit->GetText(), "To be or?") << "Ctrl+C doesn't type a letter";
    // The same clipboard text was accepted with a "?" before. In a password the player couldn't
    // see this change, so the whole text is refused and a balloon gives the reason.
    edit->SetMaskChar('*');
    screen.PressKeyWith(platform::kKeyControl, 'V');
    EXPECT_EQ(edit->GetText(), "To be or?") << "a password refuses a text with unknown characters";
    const auto* hint = g_windowMgr.GetWindow<UIBalloonText>(kBalloonTextWnd);
    ASSERT_NE(hint, nullptr);
    EXPECT_EQ(hint->GetLine(0), MsgStr(kTextPasswordCannotBeUsed));
}

TEST(TextBoxes, SelectTextWithMouse) {
    UIScreen screen;
    ControlHost* host = ControlHost::Open(screen, 300, 100);
    UIEditCtrl* edit = AddEdit(host, 10, 200);
    edit->SetText("first second third");
    // The upper left corner of the text on the screen.
    const int x = 30, y = 38;
    // The widths are measured with the font of the box, so that the drag begins and ends exactly
    // at the edges of "second".
    const int before = edit->GetTextWidth("first "), after = edit->GetTextWidth("first second");
    screen.Click(edit);
    screen.Drag(x + 3 + before, y, x + 3 + after, y);
    screen.SaveScreenshot("ctl_selection");
    // Cutting takes the word but not the spaces around it, so two spaces remain.
    screen.PressKeyWith(platform::kKeyControl, 'X');
    EXPECT_EQ(edit->GetText(), "first  third");
    EXPECT_EQ(platform::ClipboardText(), "second");
    // A double click selects the word under the mouse without the spaces after it. The "A"
    // replaces "first" and both spaces stay.
    screen.DoubleClick(edit, 10, 8);
    screen.Type("A");
    EXPECT_EQ(edit->GetText(), "A  third");
    edit->SelectAll();
    screen.Type("B");
    EXPECT_EQ(edit->GetText(), "B");

    UIEditCtrl* number = AddEdit(host, 40);
    number->SetText("100");
    // The text is selected before the box gets the focus. Setting the focus in code must keep this
    // selection, or the "7" would be added to "100".
    number->SelectAll();
    g_windowMgr.Focus().Set(number);
    screen.Type("7");
    EXPECT_EQ(number->GetText(), "7") << "the selected number is replaced";
}

TEST(TextBoxes, DeleteSelectionWhileMouseIsDragged) {
    UIScreen screen;
    ControlHost* host = ControlHost::Open(screen, 300, 100);
    UIEditCtrl* edit = AddEdit(host, 10, 60);
    screen.Click(edit);
    screen.Type("넓은 글은 상자보다 넓다");
    // The text is wider than the box, which is scrolled to the end of the text. The mouse is held
    // beyond the left edge, and during the wait the selection grows backwards from the end.
    screen.MoveMouseTo(85, 38);
    screen.PressMouseButton();
    screen.MoveMouseTo(25, 38);
    screen.Wait(2000);
    // The button is still down when the text becomes shorter, so the drag goes on although the
    // place where it began no longer exists. The next mouse movement must not select or change
    // anything beyond the new end.
    screen.PressKey(platform::kKeyDelete);
    screen.MoveMouseTo(60, 38);
    screen.ReleaseMouseButton();
    EXPECT_EQ(edit->GetText(), "넓은 글은 ");
}

TEST(TextBoxes, ShowCaretAndComposition) {
    UIScreen screen;
    ControlHost* host = ControlHost::Open(screen, 300, 100);
    UIEditCtrl* edit = AddEdit(host, 10, 60);
    edit->SetHelpText("이름");
    edit->SetBackColor(Rgb(242, 242, 242));
    screen.Click(edit);
    // In an empty box, the caret is the black line at x = 3. It is visible for 500 ms and then
    // hidden for 500 ms.
    const auto hasCaret = [&] { return screen.Pixel(edit, 3, 8) == 0; };
    EXPECT_TRUE(hasCaret());
    screen.Wait(500);
    EXPECT_FALSE(hasCaret());
    screen.Wait(500);
    EXPECT_TRUE(hasCaret());

    screen.Compose("하", 1);
    // Counting begins at column 5, to the right of where the caret was, so the pixels belong to
    // the letter that is being composed.
    EXPECT_GT(CountTextPixels(edit, 5, 20), 0);
    EXPECT_EQ(edit->GetText(), "") << "the text changes only when the letter is complete";
    screen.SaveScreenshot("ctl_composition");
    // The finished letter takes the place of the composed one. It isn't added after it.
    screen.Type("한");
    EXPECT_EQ(edit->GetText(), "한");
    screen.Compose("글", 1);
    screen.Click(edit, 2, 8);
    EXPECT_EQ(edit->GetText(), "한글") << "a click completes the letter";
    edit->SetText("한");
    screen.Compose("글", 1);
    g_windowMgr.ErrorMsg("Somebody has come.");
    EXPECT_EQ(edit->GetText(), "한글") << "a message box completes the letter";
    edit->SetText("한");
    screen.Compose("글", 1);
    platform::Event leave;
    leave.type = platform::Event::Type::Deactivate;
    g_windowMgr.Keys().OnEvent(leave);
    EXPECT_EQ(edit->GetText(), "한글") << "switching to another program completes the letter";

    // A long text scrolls so that the caret stays visible.
    edit->SetText("WWWWWWWWWWWWWWWWWWWWi");
    // The picture has to be drawn again before its pixels are counted.
    screen.RunFrame();
    EXPECT_GT(CountTextPixels(edit, 50, 58), 10) << "the text is scrolled to its end";
    screen.PressKey(platform::kKeyHome);
    EXPECT_TRUE(hasCaret());
    screen.Drag(40, 38, 200, 38);
    screen.Wait(60);
    // The drag to the right of the box selects letters, and "x" replaces them. The text had 21
    // letters, so a length below 21 means that at least two were selected.
    screen.Type("x");
    EXPECT_LT(edit->GetTextLength(), 21);
}

TEST(TextBoxes, WrapAndScrollSeveralLines) {
    UIScreen screen;
    ControlHost* host = ControlHost::Open(screen, 300, 150);
    auto* edit = host->NewChild<UIEditCtrl3>(10, 10, 160, 64);
    edit->SetMaxLength(198);
    screen.Click(edit);
    screen.Type("안녕하세요. 이것은 여러 줄로 된 편지입니다.");
    screen.PressKey(platform::kKeyEnter);
    screen.Type("second");
    EXPECT_EQ(edit->GetText(), "안녕하세요. 이것은 여러 줄로 된 편지입니다.\nsecond");
    EXPECT_EQ(host->TakeEvents(), "") << "Enter only begins a new line";
    screen.SaveScreenshot("ctl_lines");
    screen.PressKey(platform::kKeyHome);
    screen.Type("A");
    // Up goes to the row that is shown directly above. This is the last row of the first
    // paragraph, so End and "B" reach the end of that paragraph.
    screen.PressKey(platform::kKeyUp);
    screen.PressKey(platform::kKeyEnd);
    screen.Type("B");
    EXPECT_EQ(edit->GetText(), "안녕하세요. 이것은 여러 줄로 된 편지입니다.B\nAsecond");
    for (int i = 0; i < 5; ++i) screen.PressKey(platform::kKeyEnter);
    // Five empty lines have pushed the first paragraph out of view, so this pixel shows plain
    // background. The wheel then scrolls back to the top, where the click and the "C" reach the
    // very first letter.
    const std::uint32_t ground = screen.Pixel(edit, 4, 6);
    screen.TurnWheel(5);
    EXPECT_GT(CountTextPixels(edit, 2, 100), 0);
    screen.Click(edit, 3, 4);
    screen.Type("C");
    EXPECT_EQ(edit->GetText()[0], 'C');
    EXPECT_EQ(ground, 0xffffffu);
}

TEST(TextBoxes, RecallEarlierLinesAndNames) {
    UIScreen screen;
    ControlHost* host = ControlHost::Open(screen, 300, 100);
    auto* chat = host->NewChild<UIChatEditCtrl>(10, 10, 200, 16);
    screen.Click(chat);
    for (const char* line : {"one", "two"}) {
        screen.Type(line);
        // AddHistory stores the line and also empties the box, so the next line is typed into an
        // empty one.
        chat->AddHistory();
    }
    EXPECT_EQ(chat->GetText(), "");
    const auto press = [&](int key, UIEditCtrl* edit) {
        screen.PressKey(key);
        return edit->GetText();
    };
    // Up stops at the oldest line. Down goes past the newest one to an empty text.
    EXPECT_EQ(press(platform::kKeyUp, chat), "two");
    EXPECT_EQ(press(platform::kKeyUp, chat), "one");
    EXPECT_EQ(press(platform::kKeyUp, chat), "one");
    EXPECT_EQ(press(platform::kKeyDown, chat), "two");
    EXPECT_EQ(press(platform::kKeyDown, chat), "");
    // This window takes the arrow keys while it is open, even though the chat box keeps the focus.
    static constexpr UIWindowRow kMenu[] = {{.id = kChooseWnd,
                                             .make = MakeUI<ControlHost>,
                                             .width = 9,
                                             .height = 9,
                                             .x = {},
                                             .y = {},
                                             .traits = kTakesArrows}};
    g_windowMgr.RegisterWindows(kMenu);
    auto* menu = dynamic_cast<ControlHost*>(g_windowMgr.MakeWindow(kChooseWnd));
    EXPECT_EQ(press(platform::kKeyUp, chat), "") << "the open menu gets the arrow keys";
    EXPECT_EQ(menu->TakeEvents(), "key 3");
    g_windowMgr.DeleteWindow(kChooseWnd);

    auto* whisper = host->NewChild<UIWhisperEditCtrl>(10, 40, 90, 16);
    // The second "Kim" isn't stored again, so the list is Kim, Lee. Index 2 is one past its end
    // and stands for an empty box. Up goes from 2 to 1, "Lee". Down goes back to 2, and once more
    // to 0, "Kim".
    for (const char* name : {"Kim", "Lee", "Kim"}) whisper->AddName(name);
    EXPECT_EQ(whisper->GetNameIndex(), 2) << "no name from the list is selected";
    screen.Click(whisper);
    EXPECT_EQ(press(platform::kKeyUp, whisper), "Lee");
    EXPECT_EQ(press(platform::kKeyDown, whisper), "");
    EXPECT_EQ(press(platform::kKeyDown, whisper), "Kim");

    auto* field = host->NewChild<UIEditCtrlVarId>(120, 40, 90, 16);
    field->SetId(219);
    screen.Click(field);
    // The events so far are thrown away. After this, Enter sends the command once, and losing the
    // focus to the chat box sends it again.
    host->TakeEvents();
    screen.PressKey(platform::kKeyEnter);
    screen.Click(chat);
    EXPECT_EQ(host->TakeEvents(), "command 219 0 command 219 0");
}

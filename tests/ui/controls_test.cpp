// Tests buttons, check boxes, lists and scroll bars by using them with the mouse and keys, as a player does.
#include "sample/writers/sprite_writer.h"
#include "tests/ui/control_host.h"
#include "ui/controls/balloon_text.h"
#include "ui/controls/button.h"
#include "ui/controls/check_box.h"
#include "ui/controls/list_box.h"
#include "ui/controls/scroll_bar.h"
#include "ui/controls/static_ctrl.h"

namespace {

const std::string kFolder = "유저인터페이스\\";

}  // namespace

// The host stands at 20, 20 and the button at 10, 10 in it, so the cursor at 35, 35 is at 5, 5 in
// the button. The point 200, 200 is below the window, which ends at 120.
TEST(Controls, ButtonsReactToReleaseInside) {
    UIScreen screen;
    ControlHost* host = ControlHost::Open(screen, 200, 100);
    UIBitmapButton* button = AddBitmapButton(host, 130, 10, 10, kFolder + "btn_ok");
    EXPECT_EQ(button->Width(), 42) << "the button is as large as its images";

    screen.MoveMouseTo(200, 200);
    const std::uint32_t normal = screen.Pixel(button, 5, 5);
    screen.MoveMouseTo(35, 35);
    const std::uint32_t hover = screen.Pixel(button, 5, 5);
    screen.PressMouseButton();
    const std::uint32_t pressed = screen.Pixel(button, 5, 5);
    EXPECT_NE(normal, hover);
    EXPECT_NE(hover, pressed);
    // Pressing alone sends nothing. The command comes with the release.
    EXPECT_EQ(host->TakeEvents(), "");

    // The mouse button is still held down while the cursor leaves.
    screen.MoveMouseTo(200, 200);
    EXPECT_EQ(screen.Pixel(button, 5, 5), normal)
        << "the pressed button looks normal while the cursor is outside";
    screen.ReleaseMouseButton();
    EXPECT_EQ(host->TakeEvents(), "") << "the button was released outside, so it sends no command";
    screen.MoveMouseTo(35, 35);
    EXPECT_EQ(screen.Pixel(button, 5, 5), hover);
    screen.PressMouseButton();
    screen.ReleaseMouseButton();
    EXPECT_EQ(host->from, button);
    EXPECT_EQ(host->TakeEvents(), "command 130 0");

    screen.PressMouseButton();
    // Opens a box between the press and the release, so the release must no longer count as a
    // click.
    g_windowMgr.ErrorMsg("One moment");
    screen.ReleaseMouseButton();
    screen.RunFrame();
    EXPECT_EQ(screen.Pixel(button, 5, 5), hover) << "the message box releases the button";
    EXPECT_EQ(host->TakeEvents(), "");

    screen.PressMouseButton();
    // The window is shown again before the release, so the cursor is over a visible button by
    // then. Still no command may come, because hiding has ended the press.
    host->SetShow(false);
    screen.RunFrame();
    host->SetShow(true);
    screen.ReleaseMouseButton();
    screen.RunFrame();
    EXPECT_EQ(screen.Pixel(button, 5, 5), hover) << "hiding the window releases the button";
    EXPECT_EQ(host->TakeEvents(), "");

    button->SetDisabled(true);
    screen.Click(button);
    EXPECT_EQ(host->TakeEvents(), "");
    button->SetDisabled(false);
    button->SetShow(false);
    // Clicks by screen position where the hidden button was. The window's ground must be seen
    // there and no command sent.
    screen.Click(35, 35);
    EXPECT_EQ(screen.Pixel(35, 35), ControlHost::kGround);
    EXPECT_EQ(host->TakeEvents(), "");
}

TEST(Controls, TextButtonsAndInvisibleButtons) {
    UIScreen screen;
    ControlHost* host = ControlHost::Open(screen, 300, 100);
    auto* word = host->NewChild<UITextButton>(60, 10, 8, 8);
    word->SetId(6);
    word->SetTextAndFont("다음 페이지", kBlack, kRed, kBlue);
    // The button was made 8 wide but takes its width from the text, so this is the width of the
    // full text. It has to be more than 40 for the shortening below to happen.
    const int whole = word->Width();
    word->FitToWidth(40);
    EXPECT_LE(word->Width(), 40);
    EXPECT_LT(word->Width(), whole);
    EXPECT_TRUE(word->GetText().ends_with("...")) << word->GetText();
    screen.Click(word);
    EXPECT_EQ(host->TakeEvents(), "command 6 0");

    auto* hidden = host->NewChild<UINoneVisibleButton>(120, 10, 50, 20);
    hidden->SetId(8);
    // With this the button also reports the cursor: 215 with 1 when it enters and 215 with 0 when
    // it leaves. The click's own command, 8, comes between them.
    hidden->SetReportsHover(true);
    screen.Click(hidden);
    screen.MoveMouseTo(5, 5);
    EXPECT_EQ(screen.Pixel(hidden, 10, 10), ControlHost::kGround);
    EXPECT_EQ(host->TakeEvents(), "command 215 1 command 8 0 command 215 0");
    screen.SaveScreenshot("ctl_buttons");
}

// One action holds two motions, a red picture and a blue one, so the colour in the middle of the
// button tells which motion is drawn.
TEST(Controls, ASpriteButtonShowsItsMotions) {
    UIScreen screen;
    SpriteSheet sheet;
    sheet.colors[1] = 0xff0000;
    sheet.colors[2] = 0x0000ff;
    for (const std::uint8_t color : {1, 2})
        sheet.images.push_back({6, 4, std::vector<std::uint8_t>(24, color)});
    ActionFile actions;
    actions.actions = {{{.clips = {{.image = 0, .width = 6, .height = 4}}},
                        {.clips = {{.image = 1, .width = 6, .height = 4}}}}};
    screen.Folder().Write("sprite\\mark.spr", WriteSpriteSheet(sheet));
    screen.Folder().Write("sprite\\mark.act", WriteActions(actions));

    ControlHost* host = ControlHost::Open(screen, 100, 60);
    auto* button = host->NewChild<UISpriteButton>(10, 10, 20, 20);
    button->SetId(227);
    // A sprite that can't be found leaves the width at 0, and a later name still works.
    button->SetSpriteName("missing.spr");
    EXPECT_EQ(button->GetSpriteWidth(), 0);
    button->SetSpriteName("mark.spr");
    button->SetActName("mark.act");
    EXPECT_EQ(button->GetSpriteWidth(), 6);
    EXPECT_EQ(button->GetSpriteHeight(), 4);
    screen.RunFrame();
    // Textures may not keep these colours exactly, so a small difference is allowed.
    EXPECT_TRUE(AreColorsSimilar(screen.Pixel(button, 10, 10), 0xff0000, 7));
    button->SetAnimated(true);
    screen.RunFrame();
    EXPECT_TRUE(AreColorsSimilar(screen.Pixel(button, 10, 10), 0x0000ff, 7));
    // Asks for another drawing, which moves on by one motion. After the second of two motions
    // comes the first again, so red returns.
    button->Invalidate();
    screen.RunFrame();
    EXPECT_TRUE(AreColorsSimilar(screen.Pixel(button, 10, 10), 0xff0000, 7));
    screen.Click(button, 10, 10);
    EXPECT_EQ(host->TakeEvents(), "command 227 0");
}

// The three controls are 90 wide, too narrow for the text, and must offer the whole of it as a
// hint. A label whose text fits must not.
TEST(Controls, ShowTruncatedTextAsToolTip) {
    UIScreen screen;
    ControlHost* host = ControlHost::Open(screen, 300, 120);
    const std::string text = "Take whispers from friends only";
    auto* const check = host->NewChild<UICheckBox>(10, 10, 90, 12);
    check->SetName(text);
    auto* const radio = host->NewChild<UIRadioBtn>(10, 40, 90, 12);
    radio->SetText(text);
    auto* const label = host->NewChild<UIStaticText>(10, 70, 90, 12);
    label->SetText(text);
    screen.RunFrame();
    // The casts give the list one element type, which it needs to be deduced.
    for (const UIWindow* control :
         {static_cast<UIWindow*>(check), static_cast<UIWindow*>(radio), static_cast<UIWindow*>(label)}) {
        int x = 50, y = 6;
        control->GetGlobalCoor(x, y);
        screen.MoveMouseTo(x, y);
        auto* const hint = g_windowMgr.GetWindow<UIBalloonText>(kBalloonTextWnd);
        ASSERT_NE(hint, nullptr);
        EXPECT_EQ(hint->GetLine(0), text);
        // The controls share one text, so a hint left open would hide that the next control shows
        // none.
        g_windowMgr.DeleteWindow(kBalloonTextWnd);
    }
    // The cursor still rests on the label, the last control of the loop. Any hint is deleted after
    // the new text is in place, and the next frame must not bring it back.
    label->SetText("Whispers");
    screen.RunFrame();
    g_windowMgr.DeleteWindow(kBalloonTextWnd);
    screen.RunFrame();
    EXPECT_EQ(g_windowMgr.GetWindow(kBalloonTextWnd), nullptr)
        << "the label has no tool tip, because its text isn't truncated";
    screen.SaveScreenshot("ctl_shortened");
}

TEST(Controls, CheckBoxesAndRadioButtonsReportClicks) {
    UIScreen screen;
    ControlHost* host = ControlHost::Open(screen, 300, 120);
    auto* check = host->NewChild<UICheckBox>(10, 10, 90, 12);
    check->SetBitmapsAndName(kFolder + "checkbox_1.bmp", kFolder + "checkbox_0.bmp", "Trilinear");
    screen.Click(check, 40, 5);
    EXPECT_TRUE(check->IsChecked());
    // SetCheckState changes the box silently, while SetCheck reports as a click does. That is why
    // two commands are expected and not three.
    check->SetCheckState(false);
    check->SetCheck(true);
    EXPECT_EQ(host->TakeEvents(), "command 157 1 command 157 1");

    UIRadioBtn* radios[2];
    for (int i = 0; i < 2; ++i) {
        radios[i] = host->NewChild<UIRadioBtn>(10 + 70 * i, 40, 60, 12);
        radios[i]->SetText(i == 0 ? "공개" : "비공개");
    }
    screen.Click(radios[1], 30, 5);
    EXPECT_EQ(host->from, radios[1]);
    EXPECT_EQ(host->TakeEvents(), "command 159 0");
    EXPECT_FALSE(radios[1]->IsChosen()) << "the button doesn't choose itself, its window does";
    radios[1]->SetChosen(true);
    EXPECT_TRUE(radios[1]->IsChosen());

    auto* slot = host->NewChild<UISlotBitmap>(200, 10, 8, 8);
    slot->SetId(148);
    slot->SetBitmap(kFolder + "slot.bmp");
    // Both clicks are reported under the slot's own number, 148, and then the double click follows
    // as 128.
    screen.DoubleClick(slot, 3, 3);
    EXPECT_EQ(host->TakeEvents(), "command 148 0 command 148 0 command 128 0");
    // A slot that isn't chosen draws nothing, so the ground shows through.
    slot->SetChosen(false);
    screen.RunFrame();
    EXPECT_EQ(screen.Pixel(slot, 10, 10), ControlHost::kGround);
    screen.SaveScreenshot("ctl_boxes");
}

TEST(Controls, ListsScrollAndSelect) {
    UIScreen screen;
    ControlHost* host = ControlHost::Open(screen, 300, 200);
    auto* list = host->NewChild<UIListBox>(10, 10, 150, 64);
    list->SetId(128);
    // Rows are 16 high, so 64 pixels hold four. Four entries need no scroll bar, and more do.
    for (int i = 0; i < 4; ++i) list->AddItem("Server " + std::to_string(i));
    EXPECT_FALSE(list->HasScrollBar());
    for (int i = 4; i < 20; ++i) list->AddItem("Server " + std::to_string(i));
    EXPECT_TRUE(list->HasScrollBar());

    // 20 pixels down is in row 1, since 20 / 16 = 1.
    screen.DoubleClick(list, 20, 20);
    EXPECT_EQ(host->TakeEvents(), "command 128 1");
    // One notch of the wheel moves three rows.
    screen.TurnWheel(-1);
    EXPECT_EQ(list->GetFirstRow(), 3);
    screen.Click(list, 145, 60);  // Clicks the arrow at the bottom.
    EXPECT_EQ(list->GetFirstRow(), 4);
    screen.Click(list, 145, 45);  // Clicks below the thumb, which scrolls by a page.
    EXPECT_EQ(list->GetFirstRow(), 8);
    // The top row in view is clicked, which is now row 8.
    screen.Click(list, 20, 5);
    EXPECT_EQ(list->GetCurSel(), 8);
    screen.SaveScreenshot("ctl_list");
    // In screen coordinates: 20 for the host and 10 for the list, then 145, 32 in the list. Row 8
    // is half of the last first row, 16, so the thumb is halfway down the 64 pixels. The drag ends
    // far below the list, and the position stops at 20 - 4 = 16.
    screen.Drag(20 + 155, 20 + 10 + 32, 20 + 155, 300);  // Drags the thumb to the end.
    EXPECT_EQ(list->GetFirstRow(), 16);

    // A selected row is scrolled into view.
    for (const int wanted : {19, 0, 7}) {
        // Starting from rows 16 to 19, row 19 is already in view, row 0 needs scrolling up and row
        // 7 needs scrolling down.
        list->SelectNearestRow(wanted);
        EXPECT_EQ(list->GetCurSel(), wanted);
        EXPECT_TRUE(wanted >= list->GetFirstRow() && wanted < list->GetFirstRow() + 4) << wanted;
    }
    // SelectNearestRow takes a row past the end as the last one, while SetCurSel below clears the
    // choice for the same number.
    list->SelectNearestRow(500);
    EXPECT_EQ(list->GetCurSel(), 19);
    list->OnKeyCommand(UIKey::Down);
    EXPECT_EQ(list->GetCurSel(), 19);
    list->OnKeyCommand(UIKey::Up);
    EXPECT_EQ(list->GetCurSel(), 18);
    list->SetCurSel(500);
    EXPECT_EQ(list->GetCurSel(), -1);
    // Without rows there is no nearest one, so the choice has to stay at -1 through the click, the
    // key and the selection.
    list->ClearItems();
    screen.DoubleClick(list, 20, 20);
    list->OnKeyCommand(UIKey::Up);
    list->SelectNearestRow(0);
    EXPECT_EQ(list->GetCurSel(), -1);
    // Events were last taken after the first double click, so this also shows that the wheel,
    // single clicks, keys and selections in between sent nothing.
    EXPECT_EQ(host->TakeEvents(), "") << "an empty list sends no command";
}

TEST(Controls, ScrollBarsRequestScrolling) {
    UIScreen screen;
    ControlHost* host = ControlHost::Open(screen, 300, 200);
    host->NewChild<UIScrollBar>(10, 10, UIScrollBar::kThickness, 100)->SetRange(50, 10, 60);
    // This is 5, 95 in a bar 100 high, on the arrow at its lower end.
    screen.MoveMouseTo(35, 125);
    screen.PressMouseButton();
    EXPECT_EQ(host->TakeEvents(), "scroll 1 0");
    // A held arrow steps once at once, then pauses before it repeats. Nothing comes within 200,
    // and two more steps come by 600.
    screen.Wait(200);
    EXPECT_EQ(host->TakeEvents(), "");
    screen.Wait(300);
    screen.Wait(100);
    EXPECT_EQ(host->TakeEvents(), "scroll 1 0 scroll 1 0");
    screen.ReleaseMouseButton();
    // Longer than the pause before the first repeat, so an arrow that was still held would show up
    // here.
    screen.Wait(500);
    EXPECT_EQ(host->TakeEvents(), "");

    auto* const volume =
        host->NewChild<UIScrollBar>(40, 10, 149, UIScrollBar::kThickness, UIScrollBar::kHorizontal);
    volume->SetRange(127, 1, 128);
    // Puts the thumb near the middle, with free track on both sides for the two clicks.
    volume->SetPos(64);
    screen.Click(volume, 3, 5);
    screen.Click(volume, 146, 5);
    // Clicks near the two ends ask for a page back and a page forward. They aren't single steps,
    // as on the arrow of the bar above.
    EXPECT_EQ(host->TakeEvents(), "sideways -1 1 sideways 1 1");
    // The host only records requests and doesn't move the bar, so the thumb is still in the
    // middle, at 75 of 149, where the drag takes hold of it.
    screen.Drag(60 + 75, 35, 60 + 75 + 30, 35);
    EXPECT_TRUE(host->scrolled.isSideways && !host->scrolled.byPages);
    // A drag is reported in positions, not pixels: 30 pixels are about 33 of the 127 positions.
    // The thumb's way is thus about 115 pixels, less than the bar's 149.
    EXPECT_NEAR(host->scrolled.steps, 33, 2);
    screen.SaveScreenshot("ctl_bars");
}

TEST(Controls, TextViewerWrapsText) {
    struct Case {
        std::string text;
        // In columns. A Korean letter takes two, so 5 columns hold two letters and the odd column
        // stays empty. A color code takes none: "red blue " fills 9 exactly.
        int width;
        // If true, "\r\n" or a lone "\r" ends a line, so "\r\r\n" leaves an empty line between. If
        // false, each of the two characters becomes a space.
        bool honoursLineEnds;
        std::vector<std::string> lines;
    };
    // The space at a break stays on the upper line, as in "one two ". A line that continues in a
    // color begins with that color's code again, because it would otherwise lose it.
    const Case cases[] = {
        {"one two three", 8, false, {"one two ", "three"}},
        {"one\r\ntwo\r\r\nthree", 20, true, {"one", "two", "", "three"}},
        {"one\r\ntwo", 20, false, {"one  two"}},
        {"^ff0000red ^0000ffblue text", 9, false, {"^ff0000red ^0000ffblue ", "^0000fftext"}},
        {"^ff0000red\rstill", 20, true, {"^ff0000red", "^ff0000still"}},
        {"가나다라마", 5, false, {"가나", "다라", "마"}},
    };
    UIScreen screen;
    for (const Case& c : cases)
        EXPECT_EQ(WrapViewerText(c.text, c.width, c.honoursLineEnds), c.lines) << c.text;

    ControlHost* host = ControlHost::Open(screen, 300, 200);
    auto* viewer = host->NewChild<UITextViewer>(10, 10, 250, 100);
    viewer->AddText("^ff0000붉은 ^000000글자와 검은 글자가 있는 긴 문장입니다. 여러 줄로 나뉩니다.");
    EXPECT_EQ(viewer->GetItemCount(), 2);
    // As many letters as kUsualWidth still take two lines, so a viewer 250 wide breaks its text
    // sooner than that.
    viewer->AddText(std::string(UITextViewer::kUsualWidth, 'W'));
    EXPECT_EQ(viewer->GetItemCount(), 4) << "the long text is wrapped";
    // With these there are 14 lines, more than the viewer can show at once, so Down has somewhere
    // to go.
    for (int i = 0; i < 10; ++i) viewer->AddText("A further line");
    // In a viewer the keys move the first row shown. In a list box they move the choice.
    viewer->OnKeyCommand(UIKey::Down);
    EXPECT_EQ(viewer->GetFirstRow(), 1);
    viewer->OnKeyCommand(UIKey::Up);
    screen.RunFrame();
    screen.SaveScreenshot("ctl_viewer");
}

TEST(Controls, ToolTipsFloatAboveTheirControl) {
    UIScreen screen;
    ControlHost* host = ControlHost::Open(screen, 300, 200);
    // Makes room above the button, whose top is now at 70 on the screen.
    host->Move(20, 60);
    UIBitmapButton* button = AddBitmapButton(host, 130, 10, 10, kFolder + "btn_ok", "Alt+Q");
    screen.MoveMouseTo(40, 80);
    screen.RunFrame();
    // Eight pixels above the button is 62 on the screen, still inside the window, which starts at
    // 60. Without a hint the ground would be seen there.
    EXPECT_NE(screen.Pixel(button, 3, -8), ControlHost::kGround);
    screen.SaveScreenshot("ctl_tooltip");
}

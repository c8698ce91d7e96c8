// Each control redraws itself when its values change or the cursor moves over it.
#include "render/mouse.h"
#include "sample/writers/sprite_writer.h"
#include "tests/ui/control_host.h"
#include "ui/actor_windows.h"
#include "ui/controls/balloon_text.h"
#include "ui/controls/bar_graph.h"
#include "ui/controls/button.h"
#include "ui/controls/chat_list_box.h"
#include "ui/controls/check_box.h"
#include "ui/controls/combo_box.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/controls/resizer.h"
#include "ui/controls/scroll_bar.h"
#include "ui/controls/static_ctrl.h"
#include "ui/controls/tab.h"

namespace {

const std::string kFolder = "유저인터페이스\\";
// The screen of the running test. Each test sets it first, because `PointAt` gets nothing but the
// control.
UIScreen* g_screen = nullptr;
// The player's points and their maximum.
int g_points = 0, g_most = 100;

// Gives a control some content, so that it has something to draw. Each step is compiled only if
// the control has a method that takes these arguments. The overloads below win for exactly their
// own type; for a class derived from one of them, this template is the better match.
template <typename T>
void FillControl(T& control) {
    if constexpr (requires { control.SetText("Ann"); }) control.SetText("Ann");
    if constexpr (requires { control.SetName("Ann"); }) control.SetName("Ann");
    // Two entries with the first one chosen, so that choosing entry 1 later is a real change.
    if constexpr (requires { control.AddItem("Ann"); }) {
        for (const char* item : {"Ann", "Bea"}) control.AddItem(item);
        control.SetCurSel(0);
    }
    // A control whose `SetValue` needs two arguments, such as `UIRechargeGage`, doesn't pass this
    // check and keeps its initial value.
    if constexpr (requires { control.SetValue(80.0f); }) control.SetValue(80);
    // The control reads the two globals from now on, so a test can change its value without
    // calling it.
    if constexpr (requires { control.SetValuePointers(&g_points, &g_most); })
        control.SetValuePointers(&g_points, &g_most);
    if constexpr (requires { control.SetNameLines({}, false); })
        control.SetNameLines({"Ann", "Bakers", "", ""}, false);
}
void FillControl(UITextButton& word) { word.SetTextAndFont("Next", kBlack, kRed, kBlue); }
void FillControl(UIImgMenu& menu) { menu.SetEntries(UIImgMenu::kOneBelowOther, 2, kFolder + "auction_menu"); }
void FillControl(UIResizer& handle) { handle.SetColors(kRed, kBlack); }
void FillControl(UIScrollBar& bar) { bar.SetRange(9, 1, 10); }
void FillControl(UIChatHisBox& lines) { lines.AddLine("Ann", kRed); }
void FillControl(UITabControl& strip) {
    strip.Setup({});
    strip.Move(20, 40);
    for (const char* tab : {"Ann", "Bea"}) strip.AddTab(tab);
}
void FillControl(UIPlayerGage& bars) {
    // Both pointers lead to the maximum, so the HP bar stays full at 100 of 100. Only the SP bar
    // reacts to `g_points`.
    bars.SetHp(&g_most, &g_most);
    bars.SetSp(&g_points, &g_most);
}

// One row of a table: `make` adds a filled control to the host, and `change` does the one thing
// whose effect is tested. `what` names the row in failure messages.
struct ControlCase {
    const char* what;
    std::function<UIWindow*(ControlHost&)> make;
    std::function<void(UIWindow&)> change;
};
// Builds a row for one type of control. `T` is given by the caller, so a generic lambda or a
// template such as `PointAt` can be converted to the plain function pointer.
template <typename T>
ControlCase MakeCase(const char* what, void (*change)(T&)) {
    const auto make = [](ControlHost& host) {
        T* const control = host.NewChild<T>(20, 40, 120, 32);
        FillControl(*control);
        return control;
    };
    // The cast is right because `make` of the same row has created the control as a `T`.
    return {what, make, [change](UIWindow& control) { change(static_cast<T&>(control)); }};
}

// Moves the cursor to the lower part of the control.
template <typename T>
void PointAt(T& control) {
    // 5 pixels above the lower edge, which is y = 27 in a control of 32 pixels. In a list with two
    // rows, this is the second row, where the tool tip cases put their long text.
    int x = 5, y = control.Height() - 5;
    control.GetGlobalCoor(x, y);
    g_screen->MoveMouseTo(x, y);
}
template <typename T>
void SpendPoints(T&) {
    // The controls see the new value through their pointers. No method of theirs is called, so
    // they have to compare it with what they have drawn.
    g_points = 20;
}

// Each change must differ from what `FillControl` has set, or the picture would rightly stay the
// same. For instance, a bar goes from 80 to 20, and a list from row 0 to row 1.
const ControlCase kRedrawCases[] = {
    MakeCase<UIBarGraph>("the value of a bar", [](auto& bar) { bar.SetValue(20); }),
    MakeCase<UIBarGraph>("the colour of a bar", [](auto& bar) { bar.SetColor(kRed); }),
    MakeCase<UIBarGraph2>("the value of a bar with a percentage", [](auto& bar) { bar.SetValue(81); }),
    MakeCase<UIBarGraph3>("the value of a bar that reads it through a pointer", SpendPoints),
    MakeCase<UIBarGraphPlayerSp>("the player's SP bar", SpendPoints),
    MakeCase<UIPlayerGage>("the SP below the player's character", SpendPoints),
    MakeCase<UIPcGage>("the SP below another character", [](auto& bars) { bars.SetSp(10, 20); }),
    MakeCase<UIRechargeGage>("the progress of a cast", [](auto& bar) { bar.SetValue(5, 10); }),
    MakeCase<UITextButton>("a text button under the cursor", PointAt),
    MakeCase<UICheckBox>("the tick in a check box", [](auto& box) { box.SetCheckState(true); }),
    MakeCase<UICheckBox>("the images of a check box",
                         [](auto& box) { box.SetBitmaps(kFolder + "on.bmp", kFolder + "off.bmp"); }),
    MakeCase<UIRadioBtn>("a chosen radio button", [](auto& button) { button.SetChosen(true); }),
    MakeCase<UIRadioBtn>("a disabled radio button", [](auto& button) { button.SetDisabled(true); }),
    MakeCase<UIComboBoxDefWnd>("the chosen row of a drop-down list", [](auto& list) { list.SetCurSel(1); }),
    MakeCase<UIComboBoxDefWnd>("the colours of a drop-down list",
                               [](auto& list) { list.SetColors(kRed, kWhite); }),
    MakeCase<UIComboBoxDefWnd>("an emptied drop-down list", [](auto& list) { list.ClearItems(); }),
    MakeCase<UIComboBoxDefWnd>("the button of a drop-down list under the cursor", PointAt),
    MakeCase<UIImgMenu>("a menu entry under the cursor", PointAt),
    MakeCase<UIStaticText>("the text colour of a label", [](auto& label) { label.SetTextColor(kRed); }),
    MakeCase<UIStaticText>("the background of a label", [](auto& label) { label.SetBackColor(kRed); }),
    MakeCase<UIStaticText>("the font of a label", [](auto& label) { label.SetFont(0, 20); }),
    MakeCase<UIEditCtrl>("the text colour of a text box", [](auto& entry) { entry.SetTextColor(kRed); }),
    MakeCase<UIEditCtrl>("the background of a text box", [](auto& entry) { entry.SetBackColor(kRed); }),
    MakeCase<UIEditCtrl>("the frame colour of a text box", [](auto& entry) { entry.SetFrameColor(kRed); }),
    MakeCase<UIEditCtrl>("the masked text of a text box", [](auto& entry) { entry.SetMaskChar('*'); }),
    MakeCase<UIBitmapEditCtrl>("the image of a text box",
                               [](auto& entry) { entry.SetBitmap(kFolder + "entry.bmp"); }),
    MakeCase<UIResizer>("the colours of a resize handle", [](auto& handle) { handle.SetColors(kRed, kRed); }),
    MakeCase<UIListBox>("the background of a list", [](auto& list) { list.SetBackColor(kRed); }),
    MakeCase<UIListBox>("the chosen row of a list", [](auto& list) { list.SetCurSel(1); }),
    MakeCase<UIChatHisBox>("an emptied chat history", [](auto& lines) { lines.ClearItems(); }),
    MakeCase<UITab>("the chosen tab in a column", [](auto& tabs) { tabs.Choose(1); }),
    MakeCase<UITabControl>("the chosen tab in a row", [](auto& strip) { strip.SetCurTab(1); }),
    MakeCase<UITabControl>("a highlighted tab", [](auto& strip) { strip.SetHighlight(1, kRed); }),
    MakeCase<UIScrollBar>("the position of a scroll bar", [](auto& bar) { bar.SetPos(9); }),
    MakeCase<UIBalloonText>("the text colour of a balloon", [](auto& words) { words.SetTextColor(kRed); }),
    MakeCase<UIBalloonText>("the shadow colour of a balloon",
                            [](auto& words) { words.SetShadowColor(kRed); }),
    MakeCase<UIBalloonText>("a new text in a balloon",
                            [](auto& words) { words.SetColoredText("Bea", kWhite); }),
    MakeCase<UIBalloonText>("another line in a balloon",
                            [](auto& words) { words.AddColoredText("Bea", kWhite); }),
    MakeCase<UINameBalloonText>("the colours of a name", [](auto& name) { name.SetColors(kRed, kBlack); }),
    MakeCase<UIVerticalNameBalloonText>("the colours of a vertical name",
                                        [](auto& name) { name.SetColors(kRed, kBlack); }),
};

// These 51 characters don't fit into a control of 120 pixels, so a list or a title has to cut
// them.
const std::string kHint = "More than there is room for where the cursor points";

// The buttons, the check box and the tabs are given their tool tip directly. The lists and the
// title get only a long text and must offer it as a tool tip themselves.
const ControlCase kToolTipCases[] = {
    MakeCase<UINoneVisibleButton>("a button", [](auto& button) { button.SetToolTip(kHint); }),
    MakeCase<UICheckBox>("a check box", [](auto& box) { box.SetToolTip(kHint); }),
    MakeCase<UIListBox>("a row of a list", [](auto& list) { list.SetItem(1, kHint); }),
    MakeCase<UIServerListBox>("a row of the server list",
                              [](auto& list) {
                                  // Removes what `FillControl` may have added, so that the long
                                  // text is in the second row.
                                  list.ClearItems();
                                  for (const std::string& text : {std::string(), kHint})
                                      list.AddItem("Ann", text);
                              }),
    MakeCase<UIMemberListBox>("a member of a chat room",
                              [](auto& list) {
                                  for (const std::string& name : {std::string("Ann"), kHint})
                                      list.AddLine(name, kBlack);
                              }),
    MakeCase<UITab>("a tab",
                    [](auto& tabs) {
                        // All three tabs get the tool tip, so it doesn't matter which of them is
                        // under the cursor.
                        for (int tab = 0; tab < 3; ++tab) tabs.SetToolTip(tab, kHint);
                    }),
    MakeCase<UIChatRoomTitle>(
        "the title of a chat room",
        [](auto& sign) { sign.SetRoom({.title = kHint, .type = ChatRoomInfo::kTitleOnly}, 0); }),
};

// Writes cursors that are squares. Each kind of cursor has another colour.
void WritePointers(UIScreen& screen) {
    SpriteSheet sheet;
    ActionFile actions;
    for (int action = 0; action < 12; ++action) {
        // Image number `action` uses colour `action + 1`, so colour 0 stays unused. The red part
        // grows from 0x10 for action 0 to 0xc0 for action 11, which makes every action
        // recognizable by one pixel.
        sheet.colors[action + 1] = 0x100000 * (action + 1);
        sheet.images.push_back({4, 4, std::vector<std::uint8_t>(16, static_cast<std::uint8_t>(action + 1))});
        actions.actions.push_back({{{{.image = action, .width = 4, .height = 4}}}});
    }
    screen.Folder().Write("sprite\\cursors.spr", WriteSpriteSheet(sheet));
    screen.Folder().Write("sprite\\cursors.act", WriteActions(actions));
}

}  // namespace

TEST(ControlDrawing, RedrawsAfterChangeOrHover) {
    UIScreen screen;
    g_screen = &screen;
    ControlHost* const host = ControlHost::Open(screen, 300, 120);
    for (const ControlCase& look : kRedrawCases) {
        SCOPED_TRACE(look.what);
        // `SpendPoints` leaves 20 behind. Without this reset, the next control that reads the
        // points would start at 20 and not change.
        g_points = 80;
        // Moves the cursor away from the control, where a case with `PointAt` has left it. The
        // frame that this runs also draws the host without the previous control.
        screen.MoveMouseTo(500, 400);
        const auto bare = screen.ReadPixels();
        UIWindow* const control = look.make(*host);
        screen.RunFrame();
        const auto before = screen.ReadPixels();
        // Tells a control that draws nothing at all from one that only misses its change.
        EXPECT_NE(before, bare) << "the control isn't drawn";
        look.change(*control);
        // The test doesn't invalidate anything, so a new picture appears only if the control has
        // asked for its redrawing itself.
        screen.RunFrame();
        EXPECT_NE(screen.ReadPixels(), before);
        // All controls are made at the same place, so the old one has to go before the next.
        host->DeleteChild(control);
    }
}

TEST(ControlDrawing, ToolTipShowsTruncatedText) {
    UIScreen screen;
    g_screen = &screen;
    ControlHost* const host = ControlHost::Open(screen, 300, 120);
    for (const ControlCase& hint : kToolTipCases) {
        SCOPED_TRACE(hint.what);
        UIWindow* const control = hint.make(*host);
        hint.change(*control);
        // The mouse move runs a frame, in which the window manager finds the control under the
        // cursor and opens the tool tip.
        PointAt(*control);
        const auto* const shown = g_windowMgr.GetWindow<UIBalloonText>(kBalloonTextWnd);
        ASSERT_NE(shown, nullptr);
        EXPECT_EQ(shown->GetLine(0), kHint);
        // Otherwise the next case could find this tool tip and pass without one of its own.
        g_windowMgr.DeleteWindow(kBalloonTextWnd);
        host->DeleteChild(control);
    }
    // Static, because the bar keeps pointers to them and is deleted only with the screen, after
    // the local variables of the test are gone.
    static const int points = 80, most = 100;
    auto* const bar = host->NewChild<UIBarGraph4>(20, 40, 100, 10);
    bar->SetValuePointers(&points, &most);
    PointAt(*bar);
    EXPECT_EQ(g_windowMgr.GetWindow<UIBalloonText>(kBalloonTextWnd)->GetLine(0), "80.0 %");
}

TEST(ControlDrawing, CursorShowsWhatCanBeClicked) {
    UIScreen screen;
    g_screen = &screen;
    WritePointers(screen);
    ControlHost* const host = ControlHost::Open(screen, 300, 120);
    // Returns the colour of the cursor over a control. The frames of `UIScreen` draw no cursor, so
    // it is chosen and drawn here, after the mouse has moved. The pixel at the mouse position then
    // tells its kind.
    const auto pointAt = [&](UIWindow& control) {
        PointAt(control);
        g_windowMgr.UpdateMouseCursor();
        g_modeMgr.GetCurrent()->DrawCursor();
        g_renderer->DrawScene();
        return screen.Pixel(g_mouse.X(), g_mouse.Y());
    };
    // The empty host gives the colour of the normal cursor. Any other colour counts as a sign that
    // something can be clicked.
    const std::uint32_t usual = pointAt(*host);
    const auto isClickable = [&](UIWindow* control) { return pointAt(*control) != usual; };
    // The four controls are stacked in steps of 20 pixels. `PointAt` hits them at y = 15, 35, 55
    // and 75 of the host, so each point belongs to just one of them.
    auto* const button = host->NewChild<UINoneVisibleButton>(0, 0, 20, 20);
    auto* const choice = host->NewChild<UIRadioBtn>(0, 20, 20, 20);
    for (const bool isDisabled : {false, true}) {
        button->SetDisabled(isDisabled);
        choice->SetDisabled(isDisabled);
        // Exactly one of the two must be true: an enabled control is clickable, and a disabled one
        // isn't.
        EXPECT_NE(isClickable(button), isDisabled);
        EXPECT_NE(isClickable(choice), isDisabled);
    }
    EXPECT_TRUE(isClickable(host->NewChild<UICheckBox>(0, 40, 20, 20)));
    EXPECT_TRUE(isClickable(host->NewChild<UIChatRoomTitle>(0, 60, 20, 20)));
}

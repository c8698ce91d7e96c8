// What is set on a control, and the cursor on it, are seen.
#include "render/mouse.h"
#include "sample/writers/sprite_writer.h"
#include "tests/ui/controls_support.h"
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
// The changes in the tables are plain function pointers and can't carry a screen with them, so
// PointAt finds it here. Each test sets it to its own local UIScreen before it points at anything,
// and it must not be used after that test ends.
UIScreen* g_screen = nullptr;
// Controls are given the addresses of these two, so a new number here reaches a control without a
// call to it. They must therefore outlive the controls.
int g_points = 0, g_most = 100;  // of the player

// What it has to show before anything changes.
template <typename T>
void Fill(T& control) {
    // Each setter is called only if T has it, so one template serves unlike controls. The
    // overloads below win for their own types, but a class derived from one of those types comes
    // here, because the template matches it exactly.
    if constexpr (requires { control.SetText("Ann"); }) control.SetText("Ann");
    if constexpr (requires { control.SetName("Ann"); }) control.SetName("Ann");
    // Two entries with the first one chosen leave room for a change: the table later chooses entry
    // 1.
    if constexpr (requires { control.AddItem("Ann"); }) {
        for (const char* item : {"Ann", "Bea"}) control.AddItem(item);
        control.SetCurSel(0);
    }
    // A control whose SetValue can't be called with one number is left as it was made.
    if constexpr (requires { control.SetValue(80.0f); }) control.SetValue(80);
    if constexpr (requires { control.SetValuePointers(&g_points, &g_most); })
        control.SetValuePointers(&g_points, &g_most);
    if constexpr (requires { control.SetNameLines({}, false); })
        control.SetNameLines({"Ann", "Bakers", "", ""}, false);
}
// The colours differ, so that a change of the word's state can be seen.
void Fill(UITextButton& word) { word.SetTextAndFont("Next", kBlack, kRed, kBlue); }
void Fill(UIImgMenu& menu) { menu.SetEntries(UIImgMenu::kOneBelowOther, 2, kFolder + "auction_menu"); }
// Only the second colour differs from the kRed, kRed that the table sets later, so that row tests
// the second colour alone.
void Fill(UIResizer& handle) { handle.SetColors(kRed, kBlack); }
// Ten lines with one in view have 9 as their last position (10 - 1), which is the position that
// the table moves to.
void Fill(UIScrollBar& bar) { bar.SetRange(9, 1, 10); }
void Fill(UIChatHisBox& lines) { lines.AddLine("Ann", kRed); }
void Fill(UITabControl& strip) {
    strip.Setup({});
    // Moved after Setup, so that the strip stands where the other controls do, whatever place
    // Setup gives it.
    strip.Move(20, 40);
    for (const char* tab : {"Ann", "Bea"}) strip.AddTab(tab);
}
void Fill(UIPlayerGage& bars) {
    // The HP points at the same number twice and so stays full. Only the SP can change the picture
    // when g_points falls.
    bars.SetHp(&g_most, &g_most);
    bars.SetSp(&g_points, &g_most);
}

// One row of a table. The host owns what make returns, and the test removes it with DeleteChild.
// The change must get a control that the make of the same row has built.
struct Look {
    const char* what;
    std::function<UIWindow*(ControlHost&)> make;
    std::function<void(UIWindow&)> change;
};
// T is named by the caller, so a lambda with an auto& parameter, or a template such as PointAt,
// turns into the right void (*)(T&) by itself. Lambdas in the tables can't capture anything, or
// that conversion would fail.
template <typename T>
Look Of(const char* what, void (*change)(T&)) {
    const auto make = [](ControlHost& host) {
        T* const control = host.NewChild<T>(20, 40, 120, 32);
        Fill(*control);
        return control;
    };
    // The cast isn't checked. It holds because make in the same Look created a T.
    return {what, make, [change](UIWindow& control) { change(static_cast<T&>(control)); }};
}

// In its lower part.
template <typename T>
void PointAt(T& control) {
    // For a control that is still 32 high this is the point 5, 27. In a list that lies below the
    // first row, which is why the hints are put in the second one.
    int x = 5, y = control.Height() - 5;
    // Turns the control's own coordinates into those of the screen, in place.
    control.GetGlobalCoor(x, y);
    g_screen->MoveTo(x, y);
}
template <typename T>
void SpendPoints(T&) {
    // The control itself isn't touched: it has to notice through its pointers that 80 of 100
    // became 20 of 100.
    g_points = 20;
}

// A row passes only if its change alters the picture, so its value must differ from what Fill has
// set, as with 80 and 20, or 80 and 81. A label that begins with "its" goes on about the control
// of the rows above it. To cover a new control, add a row, and a Fill overload if the template has
// no setter for it.
const Look kLooks[] = {
    Of<UIBarGraph>("a bar's value", [](auto& bar) { bar.SetValue(20); }),
    Of<UIBarGraph>("a bar's colour", [](auto& bar) { bar.SetColor(kRed); }),
    Of<UIBarGraph2>("how much is loaded", [](auto& bar) { bar.SetValue(81); }),
    Of<UIBarGraph3>("kept points", SpendPoints),
    Of<UIBarGraphPlayerSp>("the player's SP", SpendPoints),
    Of<UIPlayerGage>("the SP below the player", SpendPoints),
    Of<UIPcGage>("others' SP", [](auto& bars) { bars.SetSp(10, 20); }),
    Of<UIRechargeGage>("a cast", [](auto& bar) { bar.SetValue(5, 10); }),
    Of<UITextButton>("a word to click", PointAt),
    Of<UICheckBox>("a check", [](auto& box) { box.SetCheckState(true); }),
    Of<UICheckBox>("its pictures",
                   [](auto& box) { box.SetBitmaps(kFolder + "on.bmp", kFolder + "off.bmp"); }),
    Of<UIRadioBtn>("a choice", [](auto& button) { button.SetChosen(true); }),
    Of<UIRadioBtn>("one that he hasn't", [](auto& button) { button.SetDisabled(true); }),
    Of<UIComboBoxDefWnd>("a drop-down's choice", [](auto& list) { list.SetCurSel(1); }),
    Of<UIComboBoxDefWnd>("its colours", [](auto& list) { list.SetColors(kRed, kWhite); }),
    Of<UIComboBoxDefWnd>("its end", [](auto& list) { list.ClearItems(); }),
    Of<UIComboBoxDefWnd>("its button", PointAt),
    Of<UIImgMenu>("a menu's entry", PointAt),
    Of<UIStaticText>("a label's colour", [](auto& label) { label.SetTextColor(kRed); }),
    Of<UIStaticText>("its ground", [](auto& label) { label.SetBackColor(kRed); }),
    Of<UIStaticText>("its font", [](auto& label) { label.SetFont(0, 20); }),
    Of<UIEditCtrl>("an entry's colour", [](auto& entry) { entry.SetTextColor(kRed); }),
    Of<UIEditCtrl>("its ground", [](auto& entry) { entry.SetBackColor(kRed); }),
    Of<UIEditCtrl>("its frame", [](auto& entry) { entry.SetFrameColor(kRed); }),
    Of<UIEditCtrl>("a password", [](auto& entry) { entry.SetMaskChar('*'); }),
    Of<UIBitmapEditCtrl>("its picture", [](auto& entry) { entry.SetBitmap(kFolder + "entry.bmp"); }),
    Of<UIResizer>("a handle's colours", [](auto& handle) { handle.SetColors(kRed, kRed); }),
    Of<UIListBox>("a list's ground", [](auto& list) { list.SetBackColor(kRed); }),
    Of<UIListBox>("its choice", [](auto& list) { list.SetCurSel(1); }),
    Of<UIChatHisBox>("what was said", [](auto& lines) { lines.ClearItems(); }),
    Of<UITab>("a tab", [](auto& tabs) { tabs.Choose(1); }),
    Of<UITabControl>("a named tab", [](auto& strip) { strip.SetCurTab(1); }),
    Of<UITabControl>("news in it", [](auto& strip) { strip.SetHighlight(1, kRed); }),
    Of<UIScrollBar>("how far a list is scrolled", [](auto& bar) { bar.SetPos(9); }),
    Of<UIBalloonText>("a balloon's colour", [](auto& words) { words.SetTextColor(kRed); }),
    Of<UIBalloonText>("its shadow", [](auto& words) { words.SetShadowColor(kRed); }),
    Of<UIBalloonText>("its new text", [](auto& words) { words.SetColoredText("Bea", kWhite); }),
    Of<UIBalloonText>("its next line", [](auto& words) { words.AddColoredText("Bea", kWhite); }),
    Of<UINameBalloonText>("a name's colour", [](auto& name) { name.SetColors(kRed, kBlack); }),
    Of<UIVerticalNameBalloonText>("an upright one's", [](auto& name) { name.SetColors(kRed, kBlack); }),
};

const std::string kHint = "More than there is room for where the cursor points";

// These changes give a control the long text, and the test itself moves the cursor afterwards.
const Look kHints[] = {
    Of<UINoneVisibleButton>("a button", [](auto& button) { button.SetToolTip(kHint); }),
    Of<UICheckBox>("a check", [](auto& box) { box.SetToolTip(kHint); }),
    Of<UIListBox>("a list", [](auto& list) { list.SetItem(1, kHint); }),
    Of<UIServerListBox>("a server",
                        [](auto& list) {
                            // Starts again with an empty text first, so that the long one belongs
                            // to the second server, where PointAt points.
                            list.ClearItems();
                            for (const std::string& text : {std::string(), kHint}) list.AddItem("Ann", text);
                        }),
    Of<UIMemberListBox>("a member of a room",
                        [](auto& list) {
                            // The short name takes the first row and the long one the second,
                            // under the cursor.
                            for (const std::string& name : {std::string("Ann"), kHint})
                                list.AddLine(name, kBlack);
                        }),
    Of<UITab>("a tab",
              [](auto& tabs) {
                  // The tabs get the same hint, so it doesn't matter which of these three the
                  // cursor meets.
                  for (int tab = 0; tab < 3; ++tab) tabs.SetToolTip(tab, kHint);
              }),
    Of<UIChatRoomTitle>(
        "a sign", [](auto& sign) { sign.SetRoom({.title = kHint, .type = ChatRoomInfo::kTitleOnly}, 0); }),
};

// The pointer is a square in a colour for each thing that it tells.
void WritePointers(UIScreen& screen) {
    SpriteSheet sheet;
    ActionFile actions;
    for (int action = 0; action < 12; ++action) {
        // Steps of 0x100000 keep the colours apart: action 0 gets 0x100000 and action 11 gets
        // 0xc00000. Palette entry 0 is left out.
        sheet.colors[action + 1] = 0x100000 * (action + 1);
        // A picture of 4 by 4 needs 16 palette indexes, here all the same.
        sheet.images.push_back({4, 4, std::vector<std::uint8_t>(16, static_cast<std::uint8_t>(action + 1))});
        // Each action has a single motion that shows the picture with the action's own number, so
        // the colour on the screen tells which action is drawn.
        actions.actions.push_back({{{{.image = action, .width = 4, .height = 4}}}});
    }
    screen.Folder().Write("sprite\\cursors.spr", WriteSpriteSheet(sheet));
    screen.Folder().Write("sprite\\cursors.act", WriteActions(actions));
}

}  // namespace

// Takes each row through the same steps: picture the empty window, make the control, picture it,
// change it and picture it again. Whole pictures are compared, so nothing else may change between
// the last two.
TEST(ControlLooks, FollowWhatIsSetAndTheCursor) {
    UIScreen screen;
    g_screen = &screen;
    ControlHost* const host = ControlHost::Open(screen, 300, 120);
    for (const Look& look : kLooks) {
        SCOPED_TRACE(look.what);
        // An earlier row may have spent the points, and the new control must start from 80.
        g_points = 80;
        // The host covers 20 to 320 across and 20 to 140 down, so this takes the cursor off it.
        // Otherwise a row that uses PointAt could start with its control already under the cursor.
        screen.MoveTo(500, 400);
        const auto bare = screen.Picture();
        UIWindow* const control = look.make(*host);
        screen.Frame();
        const auto before = screen.Picture();
        EXPECT_NE(before, bare) << "it shows nothing";
        look.change(*control);
        screen.Frame();
        EXPECT_NE(screen.Picture(), before);
        // The next control goes to the same place, and its first picture must show the window
        // without this one.
        host->DeleteChild(control);
    }
}

TEST(ControlLooks, AHintTellsWhatHasNoRoom) {
    UIScreen screen;
    g_screen = &screen;
    ControlHost* const host = ControlHost::Open(screen, 300, 120);
    for (const Look& hint : kHints) {
        SCOPED_TRACE(hint.what);
        UIWindow* const control = hint.make(*host);
        hint.change(*control);
        PointAt(*control);
        const auto* const shown = g_windowMgr.GetWindow<UIBalloonText>(kBalloonTextWnd);
        // An ASSERT, because the next line uses the pointer.
        ASSERT_NE(shown, nullptr);
        EXPECT_EQ(shown->GetLine(0), kHint);
        // The rows share one text, so a balloon left open would let the next row pass without a
        // hint of its own.
        g_windowMgr.DeleteWindow(kBalloonTextWnd);
        host->DeleteChild(control);
    }
    // Static, because the bar keeps their addresses and isn't deleted before the test returns.
    static const int points = 80, most = 100;
    auto* const bar = host->NewChild<UIBarGraph4>(20, 40, 100, 10);
    bar->SetValuePointers(&points, &most);
    PointAt(*bar);
    // 80 of 100 is shown as a percentage with one decimal.
    EXPECT_EQ(g_windowMgr.GetWindow<UIBalloonText>(kBalloonTextWnd)->GetLine(0), "80.0 %");
}

TEST(ControlLooks, ThePointerTellsWhatCanBeClicked) {
    UIScreen screen;
    g_screen = &screen;
    WritePointers(screen);
    ControlHost* const host = ControlHost::Open(screen, 300, 120);
    // Reads the pixel at the cursor after the pointer has been drawn there, so the result is the
    // pointer's colour and not the control's. The cursor has to be updated before it is drawn, and
    // drawn before the scene is.
    const auto pointAt = [&](UIWindow& control) {
        PointAt(control);
        g_windowMgr.UpdateMouseCursor();
        g_modeMgr.GetCurrent()->DrawCursor();
        g_renderer->DrawScene();
        return screen.Pixel(g_mouse.X(), g_mouse.Y());
    };
    // Taken at 5, 115 in the window. The controls added later end at 80, so that place has only
    // the window under it.
    const std::uint32_t usual = pointAt(*host);
    const auto isClickable = [&](UIWindow* control) { return pointAt(*control) != usual; };
    auto* const button = host->NewChild<UINoneVisibleButton>(0, 0, 20, 20);
    auto* const choice = host->NewChild<UIRadioBtn>(0, 20, 20, 20);
    for (const bool isDisabled : {false, true}) {
        button->SetDisabled(isDisabled);
        choice->SetDisabled(isDisabled);
        // The two must be opposites: an enabled button (false) has to be clickable (true), and a
        // disabled one not.
        EXPECT_NE(isClickable(button), isDisabled);
        EXPECT_NE(isClickable(choice), isDisabled);
    }
    EXPECT_TRUE(isClickable(host->NewChild<UICheckBox>(0, 40, 20, 20)));
    EXPECT_TRUE(isClickable(host->NewChild<UIChatRoomTitle>(0, 60, 20, 20)));
}

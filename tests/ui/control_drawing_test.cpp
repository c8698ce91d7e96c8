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
UIScreen* g_screen = nullptr;
// The player's points and their maximum.
int g_points = 0, g_most = 100;

template <typename T>
void FillControl(T& control) {
    if constexpr (requires { control.SetText("Ann"); }) control.SetText("Ann");
    if constexpr (requires { control.SetName("Ann"); }) control.SetName("Ann");
    if constexpr (requires { control.AddItem("Ann"); }) {
        for (const char* item : {"Ann", "Bea"}) control.AddItem(item);
        control.SetCurSel(0);
    }
    if constexpr (requires { control.SetValue(80.0f); }) control.SetValue(80);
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
    bars.SetHp(&g_most, &g_most);
    bars.SetSp(&g_points, &g_most);
}

struct ControlCase {
    const char* what;
    std::function<UIWindow*(ControlHost&)> make;
    std::function<void(UIWindow&)> change;
};
template <typename T>
ControlCase MakeCase(const char* what, void (*change)(T&)) {
    const auto make = [](ControlHost& host) {
        T* const control = host.NewChild<T>(20, 40, 120, 32);
        FillControl(*control);
        return control;
    };
    return {what, make, [change](UIWindow& control) { change(static_cast<T&>(control)); }};
}

// Moves the cursor to the lower part of the control.
template <typename T>
void PointAt(T& control) {
    int x = 5, y = control.Height() - 5;
    control.GetGlobalCoor(x, y);
    g_screen->MoveMouseTo(x, y);
}
template <typename T>
void SpendPoints(T&) {
    g_points = 20;
}

const ControlCase kRedrawCases[] = {
    MakeCase<UIBarGraph>("a bar's value", [](auto& bar) { bar.SetValue(20); }),
    MakeCase<UIBarGraph>("a bar's colour", [](auto& bar) { bar.SetColor(kRed); }),
    MakeCase<UIBarGraph2>("how much is loaded", [](auto& bar) { bar.SetValue(81); }),
    MakeCase<UIBarGraph3>("kept points", SpendPoints),
    MakeCase<UIBarGraphPlayerSp>("the player's SP", SpendPoints),
    MakeCase<UIPlayerGage>("the SP below the player", SpendPoints),
    MakeCase<UIPcGage>("others' SP", [](auto& bars) { bars.SetSp(10, 20); }),
    MakeCase<UIRechargeGage>("a cast", [](auto& bar) { bar.SetValue(5, 10); }),
    MakeCase<UITextButton>("a word to click", PointAt),
    MakeCase<UICheckBox>("a check", [](auto& box) { box.SetCheckState(true); }),
    MakeCase<UICheckBox>("its pictures",
                         [](auto& box) { box.SetBitmaps(kFolder + "on.bmp", kFolder + "off.bmp"); }),
    MakeCase<UIRadioBtn>("a choice", [](auto& button) { button.SetChosen(true); }),
    MakeCase<UIRadioBtn>("one that he hasn't", [](auto& button) { button.SetDisabled(true); }),
    MakeCase<UIComboBoxDefWnd>("a drop-down's choice", [](auto& list) { list.SetCurSel(1); }),
    MakeCase<UIComboBoxDefWnd>("its colours", [](auto& list) { list.SetColors(kRed, kWhite); }),
    MakeCase<UIComboBoxDefWnd>("its end", [](auto& list) { list.ClearItems(); }),
    MakeCase<UIComboBoxDefWnd>("its button", PointAt),
    MakeCase<UIImgMenu>("a menu's entry", PointAt),
    MakeCase<UIStaticText>("a label's colour", [](auto& label) { label.SetTextColor(kRed); }),
    MakeCase<UIStaticText>("its ground", [](auto& label) { label.SetBackColor(kRed); }),
    MakeCase<UIStaticText>("its font", [](auto& label) { label.SetFont(0, 20); }),
    MakeCase<UIEditCtrl>("an entry's colour", [](auto& entry) { entry.SetTextColor(kRed); }),
    MakeCase<UIEditCtrl>("its ground", [](auto& entry) { entry.SetBackColor(kRed); }),
    MakeCase<UIEditCtrl>("its frame", [](auto& entry) { entry.SetFrameColor(kRed); }),
    MakeCase<UIEditCtrl>("a password", [](auto& entry) { entry.SetMaskChar('*'); }),
    MakeCase<UIBitmapEditCtrl>("its picture", [](auto& entry) { entry.SetBitmap(kFolder + "entry.bmp"); }),
    MakeCase<UIResizer>("a handle's colours", [](auto& handle) { handle.SetColors(kRed, kRed); }),
    MakeCase<UIListBox>("a list's ground", [](auto& list) { list.SetBackColor(kRed); }),
    MakeCase<UIListBox>("its choice", [](auto& list) { list.SetCurSel(1); }),
    MakeCase<UIChatHisBox>("what was said", [](auto& lines) { lines.ClearItems(); }),
    MakeCase<UITab>("a tab", [](auto& tabs) { tabs.Choose(1); }),
    MakeCase<UITabControl>("a named tab", [](auto& strip) { strip.SetCurTab(1); }),
    MakeCase<UITabControl>("news in it", [](auto& strip) { strip.SetHighlight(1, kRed); }),
    MakeCase<UIScrollBar>("how far a list is scrolled", [](auto& bar) { bar.SetPos(9); }),
    MakeCase<UIBalloonText>("a balloon's colour", [](auto& words) { words.SetTextColor(kRed); }),
    MakeCase<UIBalloonText>("its shadow", [](auto& words) { words.SetShadowColor(kRed); }),
    MakeCase<UIBalloonText>("its new text", [](auto& words) { words.SetColoredText("Bea", kWhite); }),
    MakeCase<UIBalloonText>("its next line", [](auto& words) { words.AddColoredText("Bea", kWhite); }),
    MakeCase<UINameBalloonText>("a name's colour", [](auto& name) { name.SetColors(kRed, kBlack); }),
    MakeCase<UIVerticalNameBalloonText>("an upright one's", [](auto& name) { name.SetColors(kRed, kBlack); }),
};

const std::string kHint = "More than there is room for where the cursor points";

const ControlCase kToolTipCases[] = {
    MakeCase<UINoneVisibleButton>("a button", [](auto& button) { button.SetToolTip(kHint); }),
    MakeCase<UICheckBox>("a check", [](auto& box) { box.SetToolTip(kHint); }),
    MakeCase<UIListBox>("a list", [](auto& list) { list.SetItem(1, kHint); }),
    MakeCase<UIServerListBox>("a server",
                              [](auto& list) {
                                  list.ClearItems();
                                  for (const std::string& text : {std::string(), kHint})
                                      list.AddItem("Ann", text);
                              }),
    MakeCase<UIMemberListBox>("a member of a room",
                              [](auto& list) {
                                  for (const std::string& name : {std::string("Ann"), kHint})
                                      list.AddLine(name, kBlack);
                              }),
    MakeCase<UITab>("a tab",
                    [](auto& tabs) {
                        for (int tab = 0; tab < 3; ++tab) tabs.SetToolTip(tab, kHint);
                    }),
    MakeCase<UIChatRoomTitle>(
        "a sign", [](auto& sign) { sign.SetRoom({.title = kHint, .type = ChatRoomInfo::kTitleOnly}, 0); }),
};

// Writes cursors that are squares. Each kind of cursor has another colour.
void WritePointers(UIScreen& screen) {
    SpriteSheet sheet;
    ActionFile actions;
    for (int action = 0; action < 12; ++action) {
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
        g_points = 80;
        screen.MoveMouseTo(500, 400);
        const auto bare = screen.ReadPixels();
        UIWindow* const control = look.make(*host);
        screen.RunFrame();
        const auto before = screen.ReadPixels();
        EXPECT_NE(before, bare) << "the control isn't drawn";
        look.change(*control);
        screen.RunFrame();
        EXPECT_NE(screen.ReadPixels(), before);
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
        PointAt(*control);
        const auto* const shown = g_windowMgr.GetWindow<UIBalloonText>(kBalloonTextWnd);
        ASSERT_NE(shown, nullptr);
        EXPECT_EQ(shown->GetLine(0), kHint);
        g_windowMgr.DeleteWindow(kBalloonTextWnd);
        host->DeleteChild(control);
    }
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
    const auto pointAt = [&](UIWindow& control) {
        PointAt(control);
        g_windowMgr.UpdateMouseCursor();
        g_modeMgr.GetCurrent()->DrawCursor();
        g_renderer->DrawScene();
        return screen.Pixel(g_mouse.X(), g_mouse.Y());
    };
    const std::uint32_t usual = pointAt(*host);
    const auto isClickable = [&](UIWindow* control) { return pointAt(*control) != usual; };
    auto* const button = host->NewChild<UINoneVisibleButton>(0, 0, 20, 20);
    auto* const choice = host->NewChild<UIRadioBtn>(0, 20, 20, 20);
    for (const bool isDisabled : {false, true}) {
        button->SetDisabled(isDisabled);
        choice->SetDisabled(isDisabled);
        EXPECT_NE(isClickable(button), isDisabled);
        EXPECT_NE(isClickable(choice), isDisabled);
    }
    EXPECT_TRUE(isClickable(host->NewChild<UICheckBox>(0, 40, 20, 20)));
    EXPECT_TRUE(isClickable(host->NewChild<UIChatRoomTitle>(0, 60, 20, 20)));
}

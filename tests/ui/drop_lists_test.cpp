// Drop-down lists and menus of images.
#include "tests/ui/control_host.h"
#include "ui/controls/combo_box.h"
#include "ui/window_types.h"

namespace {

// Drives a combo box and an image menu with simulated clicks and keys, and looks up their popups
// by window id to see whether they are open. The host window records what the combo box reports,
// while the image menu calls a handler. Each test first registers the row below, which gives the
// image menu its place and its size of 55 by 40.
constexpr UIWindowRow kRows[] = {
    {.id = kImgMenuWnd,
     .make = MakeUI<UIImgMenu>,
     .width = 55,
     .height = 40,
     .x = Fixed(300),
     .y = Fixed(50)},
};

}  // namespace

TEST(DropLists, OpenCloseAndChoose) {
    UIScreen screen;
    g_windowMgr.RegisterWindows(kRows);
    ControlHost* host = ControlHost::Open(screen, 300, 100);
    auto* combo = host->NewChild<UIComboBoxDefWnd>(10, 10, 150, 18);
    combo->SetDropHeight(48);
    screen.Click(combo);
    EXPECT_EQ(g_windowMgr.GetWindow(kComboBoxWnd), nullptr) << "the list doesn't open without rows";
    for (const char* item : {"전체", "파티", "길드", "친구"}) combo->AddItem(item);
    combo->AddItem("이웃", Rgb(255, 0, 0));

    for (const int x : {20, 145}) {  // Clicks the label and the button.
        screen.Click(combo, x, 9);
        ASSERT_NE(g_windowMgr.GetWindow(kComboBoxWnd), nullptr) << x;
        screen.Click(combo, 145, 9);
        EXPECT_EQ(g_windowMgr.GetWindow(kComboBoxWnd), nullptr) << "a second click closes the list";
    }
    screen.Click(combo, 145, 9);
    const UIWindow* list = g_windowMgr.GetWindow(kComboBoxWnd);
    EXPECT_EQ(list->Height(), 48);
    // The host is at (20, 20) and the combo box ends 28 pixels below its top, so the list starts
    // at y = 48 and the pointer is 20 pixels into it.
    screen.MoveMouseTo(60, 20 + 28 + 20);
    screen.SaveScreenshot("ctl_drop");
    screen.Click(list, 30, 20);
    EXPECT_EQ(host->from, combo);
    EXPECT_EQ(host->TakeEvents(), "choice 1");
    EXPECT_EQ(combo->GetCurSel(), 1);
    EXPECT_EQ(g_windowMgr.GetWindow(kComboBoxWnd), nullptr);

    // The list opens on the current choice, 1, so one step down and Enter give 2.
    screen.Click(combo, 20, 9);
    screen.PressKey(platform::kKeyDown);
    screen.PressKey(platform::kKeyEnter);
    EXPECT_EQ(combo->GetCurSel(), 2);
    screen.Click(combo, 20, 9);
    screen.Click(400, 400);
    EXPECT_EQ(g_windowMgr.GetWindow(kComboBoxWnd), nullptr) << "a click outside closes the list";
    EXPECT_EQ(host->TakeEvents(), "choice 2");

    // The list closes with its window. Near the lower edge of the screen, it opens upwards.
    host->Move(20, 440);
    // Below the combo box the list would span 468 to 516, so it goes above, from 402 to 450.
    screen.Click(combo, 20, 9);
    EXPECT_EQ(g_windowMgr.GetWindow(kComboBoxWnd)->Y(), 450 - 48);
    g_windowMgr.PostDelete(host);
    screen.RunFrame();
    screen.RunFrame();
    EXPECT_EQ(g_windowMgr.GetWindow(kComboBoxWnd), nullptr);
}

TEST(DropLists, ImageMenuReportsChoice) {
    UIScreen screen;
    g_windowMgr.RegisterWindows(kRows);
    auto* menu = g_windowMgr.MakeWindow<UIImgMenu>(kImgMenuWnd);
    int chosen = -1;
    menu->SetEntries(UIImgMenu::kOneBelowOther, 2, "유저인터페이스\\auction_menu");
    menu->SetChoiceHandler([&](int entry) { chosen = entry; });
    // The two entries share a height of 40, so y = 30 falls in the lower one, number 1.
    screen.Click(menu, 20, 30);
    EXPECT_EQ(chosen, 1);
    EXPECT_EQ(g_windowMgr.GetWindow(kImgMenuWnd), nullptr);
}

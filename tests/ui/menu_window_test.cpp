// The popup menu and the drop-down list.
#include <gtest/gtest.h>

#include "tests/support/ui_screen.h"
#include "ui/combo_box_window.h"
#include "ui/window_types.h"

namespace {

// A window that opens menus and drop-down lists, and records what the player chooses. `about` is the text
// that was passed when the menu opened.
class Opener : public UIFrameWnd {
public:
    void OnMenu(int command, const std::string& about) { choices += std::to_string(command) + about + " "; }
    void OnDropDownChosen(int command, const std::string& about) { OnMenu(command, about); }
    std::string choices;
};

// The commands 7 and 5 differ from the positions 0 and 2, so a menu that reported positions would
// fail.
const std::vector<MenuItem> kItems = {{"a", 7}, {kMenuSeparator}, {"b", 5}};

constexpr UIWindowRow kOpenerRow[] = {
    {.id = kStatusWnd, .make = MakeUI<Opener>, .width = 50, .height = 20, .x = Fixed(0), .y = Fixed(460)}};

}  // namespace

TEST(PopupMenu, ReportsClickedEntryToOpener) {
    UIScreen screen;
    g_windowMgr.RegisterWindows(kOpenerRow);
    auto* opener = static_cast<Opener*>(g_windowMgr.MakeWindow(kStatusWnd));
    // Entries are 14 high and the separator 7, which makes 35: y from 0 to 13 gives command 7, 14
    // to 20 hits the separator, and 21 to 34 gives command 5. The cases are the first and last
    // pixel of each part.
    constexpr struct {
        int y;
        // If this is empty, the menu stays open.
        const char* choice;
    } kReleases[] = {{0, "7Mira "}, {13, "7Mira "}, {14, ""}, {20, ""}, {21, "5Mira "}, {34, "5Mira "}};
    for (const auto& release : kReleases) {
        opener->choices.clear();
        // After a release on the separator the old menu is still open, so the rounds for 20 and 21
        // also open a menu while another exists.
        ShowMenu(*opener, kItems, std::string("Mira"));
        UIWindow* menu = g_windowMgr.GetWindow(kMenuWnd);
        menu->Move(100, 100);
        EXPECT_EQ(menu->Width(), 26);
        EXPECT_EQ(menu->Height(), 35);
        screen.Click(menu, 5, release.y);
        EXPECT_EQ(g_windowMgr.GetWindow(kMenuWnd) == nullptr, *release.choice != '\0') << release.y;
        EXPECT_EQ(opener->choices, release.choice) << release.y;
    }

    ShowMenu(*opener, kItems, std::string("Mira"));
    g_windowMgr.DeleteWindow(kStatusWnd);
    EXPECT_EQ(g_windowMgr.GetWindow(kMenuWnd), nullptr) << "the menu closes with the window that opened it";
}

TEST(PopupMenu, StaysOnScreenAndHighlightsWholeEntry) {
    UIScreen screen;
    ShowMenu({{"Talk to the character"}, {kMenuSeparator}, {"Open the shop"}}, [](int) {});
    UIWindow* menu = g_windowMgr.GetWindow(kMenuWnd);
    // The menu doesn't start at this point but ends 2 pixels to the left of it and 2 above it.
    menu->Move(638, 478);
    EXPECT_EQ(menu->X(), 638 - menu->Width() - 2);
    EXPECT_EQ(menu->Y(), 478 - menu->Height() - 2);
    screen.RunFrame();
    // This pixel is near the right edge, far from the pointer at x = 5, so its change shows that
    // the highlight covers the full width of the entry.
    const std::uint32_t unlit = screen.Pixel(menu, menu->Width() - 4, 2);
    int x = 5, y = 10;
    // Converts x and y in place from menu to screen coordinates.
    menu->GetGlobalCoor(x, y);
    screen.MoveMouseTo(x, y);
    screen.RunFrame();
    EXPECT_NE(screen.Pixel(menu, menu->Width() - 4, 2), unlit);
    screen.SaveScreenshot("menu");
}

TEST(DropDownList, ReportsChoiceAndClosesOnClickOutside) {
    UIScreen screen;
    g_windowMgr.RegisterWindows(kOpenerRow);
    auto* opener = static_cast<Opener*>(g_windowMgr.MakeWindow(kStatusWnd));
    const auto open = [&] {
        // `lit` is a command, not a position: with three rows, 6 can only mean "two", which Enter
        // then chooses.
        UIWindow* list = ShowDropDown(
            *opener,
            {.items = {{"one", 3}, {"two", 6}, {"three", 9}}, .lit = 6, .width = 100, .maxHeight = 48},
            std::string("Mira"));
        list->Move(200, 100);
        screen.RunFrame();
        return list;
    };
    UIWindow* list = open();
    screen.SaveScreenshot("drop_down");
    // y = 40 is in the third row, whose command is 9.
    screen.Click(list, 10, 40);
    open();
    screen.PressKey(platform::kKeyEnter);
    EXPECT_EQ(opener->choices, "9Mira 6Mira ");
    EXPECT_EQ(g_windowMgr.GetWindow(kComboBoxWnd), nullptr);

    open();
    screen.Click(400, 300);
    EXPECT_EQ(g_windowMgr.GetWindow(kComboBoxWnd), nullptr);
    EXPECT_EQ(opener->choices, "9Mira 6Mira ");
}

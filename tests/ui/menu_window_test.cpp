// The popup menu and the drop-down list.
#include "ui/menu_window.h"

#include <gtest/gtest.h>

#include "tests/support/ui_screen.h"
#include "ui/combo_box_window.h"
#include "ui/mode_messages.h"

namespace {

// Stands for a window that opens menus and lists.
class Opener : public UIFrameWnd {
public:
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a, std::intptr_t b, std::intptr_t c,
                          std::intptr_t d) override {
        if (message == kUIMenuChosen || message == kUIComboBoxSelected)
            choices.push_back(static_cast<int>(a));
        return UIFrameWnd::SendMsg(sender, message, a, b, c, d);
    }
    std::vector<int> choices;
};

UIWindow* OpenMenu(std::initializer_list<const char*> labels, int ownerId = -1) {
    g_windowMgr.DeleteWindow(kMenuWnd);
    UIWindow* menu = g_windowMgr.MakeWindow(kMenuWnd);
    if (ownerId >= 0) menu->SendMsg(nullptr, kUISetOwner, ownerId);
    for (const char* label : labels) {
        if (*label == '\0') menu->SendMsg(nullptr, kUIAddSeparator);
        if (*label != '\0') menu->SendMsg(nullptr, kUIAddEntry, PtrArg(label));
    }
    menu->SendMsg(nullptr, kUIFitMenu);
    return menu;
}

constexpr UIWindowRow kOpenerRow[] = {
    {.id = kStatusWnd, .make = MakeUI<Opener>, .width = 50, .height = 20, .x = Fixed(0), .y = Fixed(460)}};

}  // namespace

TEST(PopupMenu, GivesTheOrdinalOfTheEntryUnderTheCursor) {
    UIScreen screen;
    constexpr struct {
        int y, ordinal;  // -1: nothing is chosen
    } kReleases[] = {{0, 0}, {13, 0}, {14, -1}, {20, -1}, {21, 1}, {34, 1}};
    for (const auto& release : kReleases) {
        screen.posts.clear();
        UIWindow* menu = OpenMenu({"a", "", "b"});
        menu->Move(100, 100);
        EXPECT_EQ(menu->Width(), 26);
        EXPECT_EQ(menu->Height(), 35);
        screen.Click(menu, 5, release.y);
        EXPECT_EQ(g_windowMgr.GetWindow(kMenuWnd) == nullptr, release.ordinal >= 0) << release.y;
        ASSERT_EQ(screen.Posted(kModeMenuChosen), release.ordinal >= 0) << release.y;
        if (release.ordinal >= 0) {
            EXPECT_EQ(screen.posts.back().p1, release.ordinal);
        }
    }
}

TEST(PopupMenu, TellsItsOwnerAndNobodyWhenThatIsGone) {
    UIScreen screen;
    g_windowMgr.RegisterWindows(kOpenerRow);
    auto* opener = static_cast<Opener*>(g_windowMgr.MakeWindow(kStatusWnd));
    UIWindow* menu = OpenMenu({"a", "b", "c"}, kStatusWnd);
    menu->Move(100, 100);
    screen.Click(menu, 5, 30);
    EXPECT_EQ(opener->choices, std::vector<int>{2});

    menu = OpenMenu({"a"}, kStatusWnd);
    menu->Move(100, 100);
    g_windowMgr.DeleteWindow(kStatusWnd);
    screen.Click(menu, 5, 5);
    EXPECT_EQ(g_windowMgr.GetWindow(kMenuWnd), nullptr);
    EXPECT_FALSE(screen.Posted(kModeMenuChosen));
}

TEST(PopupMenu, StaysOnTheScreenAndLightsTheWholeEntry) {
    UIScreen screen;
    UIWindow* menu = OpenMenu({"Talk to the character", "", "Open the shop"});
    menu->Move(638, 478);
    EXPECT_EQ(menu->X(), 638 - menu->Width() - 2);
    EXPECT_EQ(menu->Y(), 478 - menu->Height() - 2);
    screen.Frame();
    const std::uint32_t unlit = screen.Pixel(menu, menu->Width() - 4, 2);
    int x = 5, y = 10;
    menu->GetGlobalCoor(x, y);
    screen.MoveTo(x, y);
    screen.Frame();
    EXPECT_NE(screen.Pixel(menu, menu->Width() - 4, 2), unlit);
    screen.Save("menu");
}

TEST(DropDownList, ReportsTheLineToItsOpenerAndClosesOnAPressBeside) {
    UIScreen screen;
    g_windowMgr.RegisterWindows(kOpenerRow);
    auto* opener = static_cast<Opener*>(g_windowMgr.MakeWindow(kStatusWnd));
    const auto open = [&] {
        auto* list = static_cast<UIComboBoxWnd*>(g_windowMgr.MakeWindow(kComboBoxWnd));
        for (const char* line : {"one", "two", "three"}) list->SendMsg(nullptr, kUIAddEntry, PtrArg(line));
        list->SendMsg(nullptr, kUISelect, 1);
        list->Resize(100, 48);
        list->Move(200, 100);
        screen.Frame();
        return list;
    };

    UIComboBoxWnd* list = open();
    list->SetOwner(opener);
    screen.Save("drop_down");
    screen.Click(list, 10, 40);
    list = open();
    list->SendMsg(nullptr, kUISetOwner, kStatusWnd);
    screen.Key(platform::kKeyEnter);
    EXPECT_EQ(opener->choices, (std::vector<int>{2, 1}));
    EXPECT_EQ(g_windowMgr.GetWindow(kComboBoxWnd), nullptr);

    open();
    screen.Click(400, 300);
    EXPECT_EQ(g_windowMgr.GetWindow(kComboBoxWnd), nullptr);
    EXPECT_EQ(opener->choices.size(), 2u);
}

// Windows with more content than they can show at once. The player can scroll, switch between tabs and
// enlarge the window to see all of it.
#include <set>

#include "session/character/jobs.h"
#include "session/chat/chat_state.h"
#include "session/companions/companions.h"
#include "session/guild/guild.h"
#include "session/items/cart.h"
#include "session/items/equipment.h"
#include "session/items/item_rules.h"
#include "session/items/storage.h"
#include "session/npc/quests.h"
#include "session/party/party.h"
#include "session/post/mail.h"
#include "session/session_tables.h"
#include "session/skills/skill_book.h"
#include "session/trade/shops.h"
#include "tests/windows/item_fixture.h"
#include "ui/controls/resizer.h"
#include "ui/controls/scroll_bar.h"
#include "ui/controls/tab.h"

namespace {

// Puts one and the same item into nine lists, so bags and shops all have rows to show. The type is
// kTypes[n % 7]: item 1 is a kPlainItem and item 7 a kHealingItem. Over the 60 calls from
// GivePlenty each type gets at least eight items.
void GiveItems(int n) {
    constexpr int kTypes[] = {kHealingItem, kPlainItem, kArmourItem,    kWeaponItem,
                              kCardItem,    kCashItem,  kAmmunitionItem};
    const ItemInfo item = MakeItem(n, 500 + n, 100 + n, kTypes[n % std::size(kTypes)]);
    for (ItemList* const bag :
         {&g_session.m_inventory, &g_session.m_cart.items, &g_session.m_storage.items,
          &g_session.m_npcShop.offered, &g_session.m_npcShop.bought, &g_session.m_npcShop.sold,
          &g_session.m_visitedShop.offered, &g_session.m_ownShop.offered, &g_session.m_ownShop.goods})
        bag->Add(item);
}

// The id also serves as the position in the tree, so no two skills share a place. Levels run from
// 1 to 10. The three trees divide the skills by n % 3 and get 20 each, while the other lists get
// all 60.
void GiveSkill(int n) {
    SkillInfo skill;
    skill.id = skill.treePos = n;
    skill.level = n % 10 + 1;
    SkillBook& book = g_session.m_skillBook;
    for (SkillList* const list : {&book.trees[n % 3], &book.others, &book.homunculus, &book.mercenary})
        list->Add(skill);
}

void GivePlenty() {
    for (int n = 1; n <= 60; ++n) {
        const std::string number = std::to_string(n);
        GiveItems(n);
        GiveSkill(n);
        // Thirty quests are active and thirty aren't, so a list of just one kind is still long.
        g_session.m_quests.Edit(n).isActive = n % 2 == 0;
        g_session.m_friends.AddOrReplace({.accountId = n, .charId = n, .name = "Friend " + number});
        g_guild.Edit().relations.push_back({n, kAlliance, "Guild " + number});
        g_session.m_tables.switchCommands.push_back({"/word" + number, n});
    }
    ItemInfo hat = MakeItem(1, 501);
    hat.wearState = kUpperHeadLocation;
    g_session.m_equipment.worn.Wear(hat);
    g_session.m_equipment.viewed.Wear(hat);
    g_session.m_homun.job = kFirstHomunculus;
    g_session.m_mer.job = kFirstArcherMercenary;
    g_session.m_chat.canMoveTabs = true;
}

// Finds all visible controls of a type.
template <typename Control>
void Find(UIWindow* window, std::vector<Control*>& found) {
    // A hidden window ends the search below it, so a control that is marked as shown inside a
    // hidden parent isn't found and never clicked.
    if (!window->IsShown()) return;
    if (auto* const control = dynamic_cast<Control*>(window)) found.push_back(control);
    for (const auto& child : window->Children()) Find(child.get(), found);
}
// Collects the controls before the caller clicks anything. The pointers still belong to the
// window, so it must stay open while the caller goes through them.
template <typename Control>
std::vector<Control*> Find(UIWindow* window) {
    std::vector<Control*> found;
    Find(window, found);
    return found;
}

// Returns the distance between the lower right corners of the window and the control.
platform::Point GetDistance(const UIWindow* window, const UIWindow* control) {
    // GetGlobalCoor replaces a point inside the control by its place on the screen. For a window
    // at x 100 with width 280 and a control that ends at x 370, the distance is 380 - 370 = 10.
    int x = control->Width(), y = control->Height();
    control->GetGlobalCoor(x, y);
    return {window->X() + window->Width() - x, window->Y() + window->Height() - y};
}

void ExpectToScroll(UIScreen& screen, UIScrollBar* bar) {
    // Position 1000 is far down. If the bar still reports 0 afterwards, there is nothing to
    // scroll, and the bar is skipped instead of failing.
    bar->SetPos(1000);
    const bool hasMore = bar->GetPos() > 0;
    bar->SetPos(0);
    // Bars that are wider than high are skipped too, because the click below aims at an arrow at
    // the lower end.
    if (!hasMore || bar->Width() > bar->Height()) return;
    screen.Click(bar, bar->Width() / 2, bar->Height() - 5);
    const int clicked = bar->GetPos();
    EXPECT_GT(clicked, 0) << "the arrow button scrolls";
    // The point lies 20 pixels to the left of the bar, so the wheel is turned over the content and
    // not over the bar itself.
    int x = -20, y = bar->Height() / 2;
    bar->GetGlobalCoor(x, y);
    screen.MoveMouseTo(x, y);
    screen.TurnWheel(-1);
    EXPECT_GT(bar->GetPos(), clicked) << "the mouse wheel scrolls";
    EXPECT_TRUE(screen.IsUpToDate());
}

// Checks that each tab shows different texts.
void ExpectTabsToDiffer(UIScreen& screen, UIWindow* window) {
    // The key is the tab that the control reports after the click. Several clicks on the same tab
    // overwrite one entry and don't count as further tabs.
    std::map<int, std::vector<std::string>> tabs;
    for (UITab* const tab : Find<UITab>(window)) {
        // Clicking every 15 pixels works without knowing how many tabs there are or how high each
        // one is.
        for (int y = 5; y < tab->Height(); y += 15) {
            screen.Click(tab, 5, y);
            tabs[tab->GetCurTab()] = screen.ReadTexts(window);
        }
    }
    for (UITabControl* const strip : Find<UITabControl>(window)) {
        for (int tab = 0; tab < strip->GetTabCount(); ++tab) {
            screen.Click(strip, strip->GetTabX(tab) + 5, 5);
            tabs[strip->GetCurTab()] = screen.ReadTexts(window);
        }
    }
    // The set drops repeated texts. If two of four tabs show the same, it holds 3 entries against
    // 4 in the map, and the check fails. A window without tabs passes with 0 and 0.
    std::set<std::vector<std::string>> different;
    for (const auto& [tab, texts] : tabs) different.insert(texts);
    EXPECT_EQ(different.size(), tabs.size());
}

// Checks that the lists grow with the window.
void ExpectToGrow(UIScreen& screen, UIWindow* window, UIResizer* corner) {
    const auto bars = Find<UIScrollBar>(window);
    std::vector<platform::Point> distances;
    for (const UIScrollBar* bar : bars) distances.push_back(GetDistance(window, bar));
    const std::pair size(window->Width(), window->Height());
    const auto isSized = [&] { return size != std::pair(window->Width(), window->Height()); };
    // If the window already has its maximum size, it is made smaller instead.
    for (const int by : {90, -90}) {
        int x = corner->Width() / 2, y = corner->Height() / 2;
        corner->GetGlobalCoor(x, y);
        // Once the first drag has changed the size, the second is left out, as it would drag the
        // window back.
        if (!isSized()) screen.Drag(x, y, x + by, y + by);
    }
    EXPECT_TRUE(isSized());
    for (std::size_t i = 0; i < bars.size(); ++i) {
        // The window's corner has moved by now, so an unchanged distance means that the bar's
        // corner has moved just as far.
        const auto [x, y] = GetDistance(window, bars[i]);
        EXPECT_TRUE(x == distances[i].x && y == distances[i].y);
    }
}

}  // namespace

TEST(FullWindows, ScrollSwitchTabsAndResize) {
    WindowScreen screen(CModeMgr::kGame);
    for (const int id : g_windowMgr.WindowIds()) {
        SCOPED_TRACE("window " + std::to_string(id));
        // GivePlenty appends to some lists, so each window starts from a reset session. The data
        // must be there before MakeWindow, since some windows don't open without it.
        ResetSession();
        GivePlenty();
        UIWindow* const window = g_windowMgr.MakeWindow(id);
        // Some windows need more than this test provides, and don't open. The window for hot keys opens, but
        // its tabs are empty without data files.
        if (window == nullptr || id == kHotKeyWnd) continue;
        screen.RunFrame();
        for (UIScrollBar* const bar : Find<UIScrollBar>(window)) ExpectToScroll(screen, bar);
        ExpectTabsToDiffer(screen, window);
        for (UIResizer* const corner : Find<UIResizer>(window)) ExpectToGrow(screen, window, corner);
        g_windowMgr.RemoveAllWindows();
    }
}

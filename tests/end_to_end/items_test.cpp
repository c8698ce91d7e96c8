// A new player uses items on the meadow: drinks a tonic, changes clothes, reads a book, and drops apples and
// picks them up again.
#include <gtest/gtest.h>

#include <algorithm>

#include "platform/clock.h"
#include "sample/content_ids.h"
#include "session/character/player_state.h"
#include "session/items/equipment.h"
#include "session/items/inventory.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "tests/end_to_end/player.h"
#include "tests/support/inventory_item.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/items/item_base_wnd.h"
#include "world/map/world.h"
#include "world/objects/item.h"

namespace {

int Count(int itemId) { return GetInventoryItem(itemId).count; }

// Returns the centre of the cell with this item, in pixels of the window.
std::pair<int, int> CellOf(int itemId) {
    const auto* bag = g_windowMgr.GetWindow<UIItemBaseWnd>(kItemWnd);
    const auto& items = bag->GetItems();
    const auto place = std::ranges::find(items, std::to_string(itemId), &ItemInfo::itemName) - items.begin();
    constexpr int kColumns = 7, kCell = UIItemBaseWnd::kCell;
    return {UIItemBaseWnd::kGridLeft + static_cast<int>(place) % kColumns * kCell + kCell / 2,
            UIItemBaseWnd::kGridTop + static_cast<int>(place) / kColumns * kCell + kCell / 2};
}

void DoubleClick(Player& player, int itemId) {
    const auto [x, y] = CellOf(itemId);
    player.DoubleClick(kItemWnd, x, y);
}

void OpenItemTab(Player& player, int tab) { player.Click(kItemWnd, 10, 30 + 27 * tab); }

bool IsWearing(int itemId, int look) {
    return GetWornItem(kUpperHeadSlot).GetItemId() == itemId && g_session.m_appearance.accessories[1] == look;
}

PlayTask UseItems(Player& player) {
    co_await LogIn(player, "newcomer");
    co_await player.WaitUntil([] { return Count(kRibbon) == 1; });

    g_windowMgr.MakeWindow(kItemWnd);
    DoubleClick(player, kTonic);
    co_await player.WaitUntil([] { return Count(kTonic) == 4; });

    OpenItemTab(player, 1);
    co_await player.WaitForActions();
    DoubleClick(player, kRibbon);
    co_await player.WaitUntil([] { return IsWearing(kRibbon, 1); });
    // The hat has moved to the cell where the ribbon was. Within half a second, a click there would still
    // count as a click on the ribbon.
    const std::uint32_t worn = timeGetTime();
    co_await player.WaitUntil([=] { return timeGetTime() - worn > 500; });
    DoubleClick(player, kStrawHat);
    co_await player.WaitUntil([] { return IsWearing(kStrawHat, 2); });
    EXPECT_EQ(Count(kRibbon), 1) << "the ribbon returns to the inventory";
    g_windowMgr.MakeWindow(kEquipWnd);
    player.TakeScreenshot("30-dressed");
    co_await player.WaitForActions();
    g_windowMgr.DeleteWindow(kEquipWnd);

    OpenItemTab(player, 0);
    co_await player.WaitForActions();
    const auto [x, y] = CellOf(kApple);
    player.Drag(kItemWnd, x, y, 700, 600);
    co_await player.WaitForWindow(kItemDropCntWnd);
    player.Type("5");
    player.TakeScreenshot("31-how-many");
    player.PressKey(platform::kKeyEnter);
    co_await player.WaitUntil([] { return Count(kApple) == 7 && !GetWorld()->GetItems().empty(); });
    player.TakeScreenshot("32-dropped");
    co_await player.WaitForActions();
    Ask(kModePickUp, GetWorld()->GetItems().front()->m_objectId);
    co_await player.WaitUntil([] { return Count(kApple) == 12; });
    player.TakeScreenshot("33-picked-up");
    co_await player.WaitForActions();
}

}  // namespace

TEST(Items, AreUsedWornAndDropped) { Player().Play(UseItems); }

/*
 * Contains the steps that trading windows share when an item is dropped on them: asking for the
 * number of pieces, looking the item up again, and moving it. The dragged item is in the global
 * `g_drag`, so a number entered here reaches the later steps through it. The other functions
 * format prices and report refusals.
 */
#include "windows/trade/deals.h"

#include <algorithm>
#include <limits>

#include "core/text_utils.h"
#include "gamemode/game_mode.h"
#include "gamemode/items/dragged_item.h"
#include "session/items/item_list.h"
#include "shell/mode_mgr.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/items/item_drop_cnt_wnd.h"

void EndDrag() { Ask(kModeEndDrag); }

bool IsExchangeOpen() { return g_windowMgr.GetWindow(kExchangeWnd) != nullptr; }

void AskCountIfNeeded(UIWindow& window, bool isAskedFor, CountQuestion question,
                      const std::function<void()>& take) {
    if (!isAskedFor) return take();
    // The answer may come after this function has returned. The lambda therefore has its own copy
    // of `take`, and a `UIRef` that shows whether the window still exists.
    UIItemDropCntWnd::AskForCount(question.recordedAs, [=, asker = UIRef<>(&window)](int count) {
        g_drag.item.count = question.isOneAtLeast ? std::max(count, 1) : count;
        if (asker != nullptr && g_drag.item.count > 0) take();
    });
}

ItemInfo FindDraggedItem(const ItemList& bag) {
    const DraggedItem& dragged = g_drag.item;
    const ItemInfo* const held = bag.Find(dragged.index, dragged.itemName);
    if (held == nullptr || dragged.count <= 0) return {};
    ItemInfo item = *held;
    // The list may have shrunk during the drag. With 5 pieces left and 8 dragged, the result has
    // 5.
    item.count = std::min(item.count, dragged.count);
    return item;
}

void MoveDraggedItem(const ItemList& from, Request<void, int, int> request) {
    const ItemInfo item = FindDraggedItem(from);
    if (!item.IsEmpty()) Ask(request, item.itemIndex, item.count);
}

bool RefuseWornAmmunition() {
    CGameMode* const mode = GetGameMode();
    return mode != nullptr && CheckDragItemLocked(*mode);
}

void ReportRefusal(const std::string& text) { Report(text, kRefusalColor); }

std::string GetPriceText(const ItemInfo& item, const std::string& currency) {
    const std::string price = FormatThousands(item.price2) + " " + currency;
    return item.price == item.price2 ? price : std::to_string(item.price) + " -> " + price;
}

std::string FormatMoney(std::int64_t amount) {
    // The limits are symmetric, and 3,000,000,000 becomes 2,147,483,647.
    constexpr std::int64_t kMost = std::numeric_limits<int>::max();
    return FormatThousands(static_cast<int>(std::clamp(amount, -kMost, kMost)));
}

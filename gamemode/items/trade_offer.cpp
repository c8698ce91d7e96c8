/*
 * Looks up items on the player's own side of a trade, counts them and gives them back. An entry
 * whose count is 0 is free, even if it still holds an old index, so the search skips it.
 */
#include "gamemode/items/trade_offer.h"

#include <algorithm>
#include <utility>

#include "session/item_bag.h"
#include "session/session.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

ItemInfo* FindOffer(int itemIndex) {
    const auto offer = std::ranges::find_if(g_session.m_myExchangeItems, [itemIndex](const ItemInfo& item) {
        return item.m_count != 0 && item.m_itemIndex == itemIndex;
    });
    return offer == g_session.m_myExchangeItems.end() ? nullptr : &*offer;
}

}  // namespace

int CountOffered(int itemIndex) {
    const ItemInfo* offer = FindOffer(itemIndex);
    return offer == nullptr ? 0 : offer->m_count;
}

void TakeBackOffer(int itemIndex) {
    ItemInfo* offer = FindOffer(itemIndex);
    if (offer == nullptr) return;
    g_session.m_inventory.Add(*offer);
    // Frees the entry only after `Add` has received it with its full count.
    offer->m_count = 0;
    g_windowMgr.SendToWindow(kExchangeWnd, kUIRefreshItem);
}

void TakeBackOffers() {
    // Does nothing unless the trade window is open.
    if (g_windowMgr.GetWindow(kExchangeWnd) != nullptr) g_session.RestoreExchangeItems();
}

void TakeBackMaterials(int itemIndex) {
    g_windowMgr.Ask(kMakeTargetProcessWnd, kGiveItemBack, itemIndex);
}

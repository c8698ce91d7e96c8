/*
 * Moves items and zeny from the player's side of the trade back to the inventory, and uses the
 * exchange window as the sign that a trade is still open.
 */
#include "gamemode/trade/trade_offer.h"

#include "session/items/item_list.h"
#include "session/session.h"
#include "session/trade/exchange.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

int CountOffered(int itemIndex) { return g_session.m_exchange.mine.CountOf(itemIndex); }

void ForgetPastOffers() {
    if (g_windowMgr.GetWindow(kExchangeWnd) == nullptr) g_session.m_exchange.mine.Clear();
}

void TakeBackOffer(int itemIndex) {
    ItemList& offers = g_session.m_exchange.mine;
    const ItemInfo* const offer = offers.Find(itemIndex);
    if (offer == nullptr) return;
    // The inventory gets the item first, because `offer` points into the list that `Remove`
    // changes.
    g_session.m_inventory.Add(*offer);
    offers.Remove(itemIndex);
}

void TakeBackOffers() {
    if (g_windowMgr.GetWindow(kExchangeWnd) == nullptr) return;
    ExchangeState& exchange = g_session.m_exchange;
    for (const ItemInfo& offer : exchange.mine) g_session.m_inventory.Add(offer);
    AddSaturated(g_session.m_zeny, exchange.myZeny);
    // With the list and the zeny cleared, a second call gives nothing back twice.
    exchange.mine.Clear();
    exchange.myZeny = 0;
}

void ReturnChosenMaterials(int itemIndex) {
    g_windowMgr.Ask(kMakeTargetProcessWnd, kGiveItemBack, itemIndex);
}

// What the player and another one offer each other. A record is in use while its count is not 0.
#include <algorithm>

#include "session/inventory.h"
#include "session/item_list.h"
#include "session/neighbours.h"
#include "session/session.h"

namespace {

void RefreshExchangeWindow() { GetSessionWindows().Refresh(SessionWindow::Exchange); }

// Null when it isn't offered.
auto* FindOffer(auto& offer, int index) {
    // The count must be tested too, since ClearOffer leaves the old index in a cleared record.
    const auto item = std::ranges::find_if(
        offer, [index](const ItemInfo& i) { return i.m_count != 0 && i.m_itemIndex == index; });
    return item == offer.end() ? nullptr : &*item;
}

// Drops what finds no free record.
void AddOffer(ItemSet& offer, const ItemInfo& item) {
    const auto free = std::ranges::find(offer, 0, &ItemInfo::m_count);
    if (free != offer.end()) *free = item;
}

// More of what is offered already joins it.
void AddOfferCount(ItemSet& offer, const ItemInfo& item) {
    // Here the count is an amount to add: with 3 offered, 2 more make 5. SetMyExchangeItem instead
    // takes it as the new total.
    if (ItemInfo* offered = FindOffer(offer, item.m_itemIndex))
        ChangeCount(offered->m_count, item.m_count);
    else
        AddOffer(offer, item);
    RefreshExchangeWindow();
}

// Zeroing the counts is enough to free the records, but the other fields stay, so a reader has to
// check the count first.
void ClearOffer(ItemSet& offer, int& zeny) {
    zeny = 0;
    for (ItemInfo& item : offer) item.m_count = 0;
}

int CountOffer(const ItemSet& offer) {
    return static_cast<int>(std::ranges::count_if(offer, [](const ItemInfo& i) { return i.m_count != 0; }));
}

}  // namespace

void CSession::ClearMyExchangeItems() { ClearOffer(m_myExchangeItems, m_myExchangeZeny); }

void CSession::ClearOtherExchangeItems() { ClearOffer(m_otherExchangeItems, m_otherExchangeZeny); }

ItemInfo CSession::GetMyExchangeItem(int i) const { return GetFromSet(m_myExchangeItems, i); }

ItemInfo CSession::GetOtherExchangeItem(int i) const { return GetFromSet(m_otherExchangeItems, i); }

bool CSession::AddMyExchangeItem(const ItemInfo& item) {
    // This must come before the item leaves the inventory: AddOffer silently drops an item without
    // a free record, and the item would be lost. A full offer also refuses more of an item that is
    // already in it.
    if (IsMyExchangeFull()) return false;
    TakeFromInventory(item.m_itemIndex, item.m_count);
    AddOfferCount(m_myExchangeItems, item);
    return true;
}

// Leaves the inventory alone, unlike AddMyExchangeItem. If 5 are offered and the item comes with
// 2, the offer holds 2 afterwards.
void CSession::SetMyExchangeItem(const ItemInfo& item) {
    if (ItemInfo* offered = FindOffer(m_myExchangeItems, item.m_itemIndex))
        offered->m_count = item.m_count;
    else
        AddOffer(m_myExchangeItems, item);
    RefreshExchangeWindow();
}

// Takes a new record even if the same index is offered already; AddOtherExchangeItemCount is the
// one that merges.
void CSession::AddOtherExchangeItem(const ItemInfo& item) {
    AddOffer(m_otherExchangeItems, item);
    RefreshExchangeWindow();
}

void CSession::AddOtherExchangeItemCount(const ItemInfo& item) { AddOfferCount(m_otherExchangeItems, item); }

int CSession::GetMyExchangeCount() const { return CountOffer(m_myExchangeItems); }

int CSession::GetOtherExchangeCount() const { return CountOffer(m_otherExchangeItems); }

// This works as a test for free records only while kEquipSlots equals the number of records in an
// ItemSet.
bool CSession::IsMyExchangeFull() const { return GetMyExchangeCount() == kEquipSlots; }

bool CSession::IsOtherExchangeFull() const { return GetOtherExchangeCount() == kEquipSlots; }

bool CSession::IsInMyExchange(int index) const { return FindOffer(m_myExchangeItems, index) != nullptr; }

// Replaces the offered amount rather than adding to it, and doesn't change m_zeny.
void CSession::SetMyExchangeZeny(int zeny) {
    m_myExchangeZeny = zeny;
    RefreshExchangeWindow();
}

void CSession::SetOtherExchangeZeny(int zeny) {
    m_otherExchangeZeny = zeny;
    RefreshExchangeWindow();
}

// Puts the player's own offer back and leaves the other player's untouched. The offer has to be
// read before it is cleared. Because clearing sets counts and zeny to 0, a second call gives
// nothing back twice.
void CSession::RestoreExchangeItems() {
    for (const ItemInfo& item : m_myExchangeItems)
        if (item.m_count != 0) m_inventory.Add(item);
    ChangeCount(m_zeny, m_myExchangeZeny);
    ClearMyExchangeItems();
    InvalidateAllWindows();
}

void CSession::RestoreExchangeItems2() { RestoreExchangeItems(); }

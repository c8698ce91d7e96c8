// Functions over the player's bags and his equipment that their last users still call.
#include <algorithm>

#include "render/msg_strings.h"
#include "session/cart.h"
#include "session/chat_line_kind.h"
#include "session/equipment.h"
#include "session/item_list.h"
#include "session/item_pictures.h"
#include "session/item_rules.h"
#include "session/neighbours.h"
#include "session/session.h"

namespace {

ItemInfo CopyOf(const ItemInfo* item) { return item ? *item : ItemInfo(); }
void RefreshItemWindows() { GetSessionWindows().RefreshItemWindows(); }
void Tell(const ItemInfo& item, int message, std::uint32_t color) {
    GetSessionWindows().AddChatLine(item.GetItemFullName() + MsgStr(message), color, kEquipmentLine);
}

}  // namespace

int CSession::GetItemCount() const { return m_inventory.Count(); }
ItemInfo CSession::GetItemAt(int n) const { return CopyOf(m_inventory.At(n)); }
ItemInfo CSession::GetItemInfoByIndex(int index) const { return CopyOf(m_inventory.Find(index)); }
bool CSession::HasItemIndex(int index) const { return m_inventory.Find(index); }
// With `identifiedOnly`, the search passes over unidentified items and can still find an
// identified one with the same id behind them. The result is an empty record if there is none.
ItemInfo CSession::GetItemInfoById(int itemId, bool identifiedOnly) const {
    const auto item = std::ranges::find_if(m_inventory, [&](const ItemInfo& i) {
        return i.GetItemId() == itemId && (i.m_identified || !identifiedOnly);
    });
    return item == m_inventory.end() ? ItemInfo() : *item;
}
bool CSession::AddItem(const ItemInfo& item) {
    const bool isNew = m_inventory.Add(item);
    RefreshItemWindows();
    return isNew;
}
// The incoming count is the new total, not a difference: if 5 are held and 3 come in, 3 remain. A
// count of 0 removes a held item. `UpdateFrom` keeps the held item's display text, kind and
// expiration time.
void CSession::UpdateItem(const ItemInfo& item) {
    if (!m_inventory.Find(item.m_itemIndex))
        m_inventory.Add(item);
    else if (item.m_count == 0)
        m_inventory.Remove(item.m_itemIndex);
    else
        m_inventory.Edit(item.m_itemIndex, [&](ItemInfo& held) { held.UpdateFrom(item); });
    ForgetLostAmmunition();
    RefreshItemWindows();
}
void CSession::RemoveItemCount(int index, int count) {
    m_inventory.Take(index, count);
    // The last piece may just have gone, so the ammunition index is checked before the windows are
    // refreshed.
    ForgetLostAmmunition();
    RefreshItemWindows();
}
// An index of 0 means that no ammunition is equipped. Resetting it here prevents a later item that
// gets the same index from appearing as equipped.
void CSession::ForgetLostAmmunition() {
    if (!HasItemIndex(m_equipment.ammoIndex)) m_equipment.ammoIndex = 0;
}
// Together with `RemoveEquipmentItems` this splits the inventory in two: each item is removed by
// exactly one of them, depending on its type.
void CSession::RemoveStackableItems() {
    m_inventory.RemoveIf([](const ItemInfo& item) { return !IsEquipItemType(item.m_type); });
    RefreshItemWindows();
}
void CSession::RemoveEquipmentItems() {
    m_inventory.RemoveIf([](const ItemInfo& item) { return IsEquipItemType(item.m_type); });
    RefreshItemWindows();
}
// `marked` only tells which bag is meant, by its address; its content isn't read. Any list other
// than `m_items` and `m_storeItems` stands for the cart.
void CSession::MarkMoving(const ItemList& marked, int index) {
    const ItemBag* const moving = &marked == &m_items        ? &m_inventory
                                  : &marked == &m_storeItems ? &m_storage
                                                             : &m_cart.items;
    // All three bags are visited so that earlier marks disappear, also those in the other bags. An
    // index that isn't in the chosen bag therefore just clears all marks.
    for (ItemBag* bag : {&m_inventory, &m_storage, &m_cart.items})
        bag->EditAll([&](ItemInfo& item) { item.m_isPending = bag == moving && item.m_itemIndex == index; });
    RefreshItemWindows();
}
void CSession::ClearInventory() {
    m_inventory.Clear();
    RefreshItemWindows();
}
void CSession::ClearInventoryAndEquipment() {
    ClearInventory();
    ClearEquipItems();
}
int CSession::GetStoreItemCount() const { return m_storage.Count(); }
ItemInfo CSession::GetStoreItemAt(int n) const { return CopyOf(m_storage.At(n)); }
ItemInfo CSession::GetStoreItemByIndex(int index) const { return CopyOf(m_storage.Find(index)); }
int CSession::GetStoreCountByIndex(int index) const { return m_storage.CountOf(index); }
bool CSession::AddStoreItem(const ItemInfo& item) {
    // While the storage is locked nothing is added, yet the result is true, as for a new entry.
    if (GetSessionGame().IsStorageLocked()) return true;
    const bool isNew = m_storage.Add(item);
    RefreshStorageWindow();
    return isNew;
}
// Replaces the stored record, including its count, where `AddStoreItem` would add the count to it.
void CSession::SetStoreItem(const ItemInfo& item) {
    if (GetSessionGame().IsStorageLocked()) return;
    m_storage.Set(item);
    RefreshStorageWindow();
}
void CSession::RemoveStoreItem(const ItemInfo& item) {
    m_storage.Take(item);
    RefreshStorageWindow();
}
void CSession::ClearStoreItems() { m_storage.Clear(); }
int CSession::GetCartItemCount() const { return m_cart.items.Count(); }
ItemInfo CSession::GetCartItemAt(int n) const { return CopyOf(m_cart.items.At(n)); }
ItemInfo CSession::GetCartItemByIndex(int index) const { return CopyOf(m_cart.items.Find(index)); }
int CSession::GetCartCountByIndex(int index) const { return m_cart.items.CountOf(index); }
bool CSession::AddCartItem(const ItemInfo& item) {
    const bool isNew = m_cart.items.Add(item);
    RefreshCartWindow();
    return isNew;
}
void CSession::SetCartItem(const ItemInfo& item) {
    m_cart.items.Set(item);
    RefreshCartWindow();
}
void CSession::RemoveCartItem(const ItemInfo& item) {
    m_cart.items.Take(item);
    RefreshCartWindow();
}
void CSession::ClearCartItems() { m_cart.items.Clear(); }
void CSession::RefreshCartWindow() { GetSessionWindows().Refresh(SessionWindow::Cart); }
void CSession::RefreshStorageWindow() { GetSessionWindows().Refresh(SessionWindow::Storage); }
void CSession::InvalidateAllWindows() { GetSessionWindows().InvalidateUpdatingWindows(); }

// Fills `slots` and returns how many are used, as -1 marks an unused one: {2, 3, -1} gives 3 - 1 =
// 2. For ammunition the result is -1, though `slots` is filled as well.
int CSession::GetEquipSlots(int locationMask, std::array<int, 3>& slots) {
    slots = ::GetEquipSlots(locationMask);
    return slots[0] == kAmmoSlot ? -1 : static_cast<int>(3 - std::ranges::count(slots, -1));
}
// Changes only the worn set. The inventory keeps its items, unlike in `EquipItemFromPacket`.
void CSession::EquipItem(const ItemInfo& item) {
    m_equipment.worn.Wear(item);
    InvalidateAllWindows();
}
void CSession::SetViewedEquipItem(const ItemInfo& item) { m_equipment.viewed.Wear(item); }
// Moves one piece from the inventory to the set that its wear state selects. The item is passed by
// value because its kind may change before it is worn.
void CSession::EquipItemFromPacket(ItemInfo item) {
    Tell(item, 170, 0xc8ff00);
    // This must come before `Wear`, so that the worn item has the new kind.
    if (item.m_kind == 1) item.m_kind = 2;
    m_equipment.SetAt(item.m_wearState).Wear(item);
    // Takes off a single piece, so the rest of a stack stays in the inventory. The call also
    // refreshes the item windows.
    RemoveItemCount(item.m_itemIndex, 1);
    InvalidateAllWindows();
    GetSessionWindows().Rebuild(SessionWindow::ItemParamChange);
}
void CSession::ClearEquipItems() {
    m_equipment.worn.Assign({});
    InvalidateAllWindows();
}
void CSession::ClearViewedEquipItems() { m_equipment.viewed.Assign({}); }
ItemInfo CSession::GetEquipItem(int slot) const {
    // Equipped ammunition stays in the inventory and only its index is kept, so this slot is
    // looked up there.
    return slot == kAmmoSlot ? GetItemInfoByIndex(m_equipment.ammoIndex) : m_equipment.worn.At(slot);
}
ItemInfo CSession::GetExtraEquipItem(int slot) const { return m_equipment.viewed.At(slot); }
bool CSession::IsEquippedIndex(int index) const {
    // Without the test for 0, index 0 would count as equipped whenever there is no ammunition.
    return (index != 0 && index == m_equipment.ammoIndex) || m_equipment.worn.Holds(index);
}
void CSession::SetAmmoIndex(int index) {
    m_equipment.ammoIndex = index;
    InvalidateAllWindows();
}
// The reverse of `EquipItemFromPacket`: the worn item goes back to the inventory. `set` is only
// compared by address, and anything other than `m_equipItems` means the costume.
void CSession::TakeOff(ItemSet& set, int locationMask) {
    WearSet& worn = &set == &m_equipItems ? m_equipment.worn : m_equipment.costume;
    // The first slot of the mask is enough to find the item, or to recognize ammunition.
    const int slot = ::GetEquipSlots(locationMask)[0];
    if (slot == kAmmoSlot) {
        // The ammunition never left the inventory, so there is nothing to put back.
        m_equipment.ammoIndex = 0;
    } else if (ItemInfo item = worn.At(slot); item.m_count != 0) {
        Tell(item, 171, 0xff);
        // Cleared before `AddItem`, so that the inventory doesn't receive an item that is marked
        // as worn.
        item.m_wearState = 0;
        AddItem(item);
        // `item` is a copy and isn't affected by this. The whole mask is passed, since it can
        // cover up to three slots.
        worn.TakeOff(locationMask);
    }
    InvalidateAllWindows();
    GetSessionWindows().Rebuild(SessionWindow::ItemParamChange);
}
void CSession::ClearSecondEquipItems() { m_equipment.costume.Assign({}); }
// Wears the item without taking it from the inventory. `EquipThirdSetFromPacket` does the same for
// the viewed costume, but doesn't invalidate the windows.
void CSession::EquipSecondSetFromPacket(const ItemInfo& item) {
    m_equipment.costume.Wear(item);
    InvalidateAllWindows();
}
ItemInfo CSession::GetSecondEquipItem(int slot) const { return m_equipment.costume.At(slot); }
void CSession::ClearThirdEquipItems() { m_equipment.viewedCostume.Assign({}); }
void CSession::EquipThirdSetFromPacket(const ItemInfo& item) { m_equipment.viewedCostume.Wear(item); }
ItemInfo CSession::GetThirdEquipItem(int slot) const { return m_equipment.viewedCostume.At(slot); }
// The leading `::` is needed here and in the functions below that share their name with a free
// function. Without it the name would mean the member itself, which would then call itself without
// end.
int CSession::GetWeaponClass(int id) { return ::GetWeaponClass(id); }
int CSession::GetDualWeaponClass(int a, int b) { return ::GetDualWeaponClass(a, b); }
bool CSession::IsSecondEquipLocation(int mask) { return IsCostumeLocation(mask); }
bool CSession::IsUsableItemType(int type) { return ::IsUsableItemType(type); }
bool CSession::IsEquipItemType(int type) { return ::IsEquipItemType(type); }
bool CSession::IsEtcItemType(int type) { return ::IsEtcItemType(type); }
bool CSession::IsPetEggItem(int id) { return ::IsPetEggItem(id); }
std::string CSession::GetItemBmpName(std::string_view res) { return ::GetItemBmpName(res); }
std::string CSession::GetItemBmpNameById(std::string_view n, bool i) { return ::GetItemBmpNameById(n, i); }
std::string CSession::GetItemResName(std::string_view n, bool i) { return ::GetItemResName(n, i); }
std::string CSession::GetItemSprName(std::string_view n, bool i) { return ::GetItemSprName(n, i); }
std::string CSession::GetItemSprNameByRes(std::string_view res) { return ::GetItemSprNameByRes(res); }
std::uint32_t CSession::GetItemNameColor(const ItemInfo& item) { return ::GetItemNameColor(item); }

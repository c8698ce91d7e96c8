// The server's lists of the items in the inventory, the storage and the cart, and single changes in the
// storage and the cart. A list contains complete counts, so it replaces what the client knew before.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/items/item_records.h"
#include "gamemode/trade/trade_offer.h"
#include "replay/replay_mgr.h"
#include "session/companions/companions.h"
#include "session/items/cart.h"
#include "session/items/equipment.h"
#include "session/items/inventory.h"
#include "session/items/item_list.h"
#include "session/items/item_rules.h"
#include "session/items/storage.h"
#include "session/session.h"
#include "ui/window_mgr.h"

namespace {

// Pet eggs are in the list of equipment, whatever their type is.
bool IsListedAsEquipment(const ItemInfo& item) {
    return IsEquipItemType(item.type) || IsPetEggItem(item.GetItemId());
}

void ClearInventoryList(const ItemFormat& form) {
    ForgetPastOffers();
    if (!form.isEquipment) {
        ReturnChosenMaterials();
    } else {
        g_session.m_equipment.worn.Clear();
        g_session.m_equipment.costume.Clear();
    }
    g_session.m_inventory.RemoveIf(
        [&](const ItemInfo& item) { return IsListedAsEquipment(item) == form.isEquipment; });
}

template <ItemFormat form>
void OnInventory(CGameMode& mode, ByteReader& in) {
    ClearInventoryList(form);
    if (!form.isEquipment) mode.m_itemActions.usedUp = {};
    for (ItemInfo& item : ReadItems(in, form)) {
        const bool isEgg = form.isEquipment && IsPetEggItem(item.GetItemId());
        if (isEgg && item.damaged) g_session.m_pet.eggIndex = item.itemIndex;
        item.count -= CountOffered(item.itemIndex);
        if (form.isEquipment && item.wearState != 0)
            g_session.m_equipment.GetSetFor(item.wearState).Wear(item);
        else if (item.count > 0)
            g_session.m_inventory.Set(item);
    }
    // Ammunition is in the list of stackable items, even while it is equipped. So only this list shows
    // whether the player still has the equipped ammunition.
    if (!form.isEquipment) ClearMissingAmmunition();
}

// A recording can hide what is in the storage.
bool IsStorageHidden() { return GetReplayMgr().IsInPlayback() && !GetReplayMgr().HasOption(kReplayItem); }

template <ItemFormat form>
void OnStorage(CGameMode&, ByteReader& in) {
    g_windowMgr.MakeWindow(kItemStoreWnd);
    if (IsStorageHidden()) return;
    for (const ItemInfo& item : ReadItems(in, form)) g_session.m_storage.items.Set(item);
}

template <ItemFormat form>
void OnCart(CGameMode&, ByteReader& in) {
    for (const ItemInfo& item : ReadItems(in, form)) g_session.m_cart.items.Set(item);
}

// --- Single items

ItemInfo ReadIndexAndCount(ByteReader& in) {
    ItemInfo item;
    item.itemIndex = in.U16();
    item.count = in.I32();
    return item;
}

template <bool hasType>
ItemInfo ReadAddedItem(ByteReader& in) {
    ItemInfo item = ReadIndexAndCount(in);
    item.SetItemId(in.U16());
    if (hasType) item.type = in.U8();
    ReadCondition(in, item);
    return item;
}

void OnStorageAdded(CGameMode&, ByteReader& in) {
    if (!IsStorageHidden()) g_session.m_storage.items.Add(ReadAddedItem<true>(in));
}
void OnStorageRemoved(CGameMode&, ByteReader& in) {
    g_session.m_storage.items.RemovePieces(ReadIndexAndCount(in));
}
template <bool hasType>
void OnCartAdded(CGameMode&, ByteReader& in) {
    g_session.m_cart.items.Add(ReadAddedItem<hasType>(in));
}
void OnCartRemoved(CGameMode&, ByteReader& in) { g_session.m_cart.items.RemovePieces(ReadIndexAndCount(in)); }

// clang-format off
constexpr GamePacket kItemListsPackets[] = {
    {kTellStacksV1,           OnInventory<kStackFormat>},
    {kTellStacksV2,           OnInventory<kStackFormatWithCards>},
    {kTellStacksV3,           OnInventory<kStackFormatWithTime>},
    {kTellEquipmentV1,        OnInventory<kEquipFormat>},
    {kTellEquipmentV2,        OnInventory<kEquipFormatWithTime>},
    {kTellEquipmentV3,        OnInventory<kFullEquipFormat>},
    {kTellStorageStacksV1,    OnStorage<kStackFormat>},
    {kTellStorageStacksV2,    OnStorage<kStackFormatWithCards>},
    {kTellStorageStacksV3,    OnStorage<kStackFormatWithTime>},
    {kTellStorageEquipmentV1, OnStorage<kEquipFormat>},
    {kTellStorageEquipmentV2, OnStorage<kEquipFormatWithTime>},
    {kTellStorageEquipmentV3, OnStorage<kFullEquipFormat>},
    {kTellCartStacksV1,       OnCart<kStackFormat>},
    {kTellCartStacksV2,       OnCart<kStackFormatWithCards>},
    {kTellCartStacksV3,       OnCart<kStackFormatWithTime>},
    {kTellCartEquipmentV1,    OnCart<kEquipFormat>},
    {kTellCartEquipmentV2,    OnCart<kEquipFormatWithTime>},
    {kTellCartEquipmentV3,    OnCart<kFullEquipFormat>},
    {kTellStorageAdded,       OnStorageAdded},
    {kTellStorageRemoved,     OnStorageRemoved},
    {kTellCartAddedV1,        OnCartAdded<false>},
    {kTellCartAddedV2,        OnCartAdded<true>},
    {kTellCartRemoved,        OnCartRemoved},
};
// clang-format on

}  // namespace

constinit const GameHandlers kItemListsHandlers{kItemListsPackets, {}, {}};

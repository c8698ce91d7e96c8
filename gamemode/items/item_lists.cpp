// The server's lists of what is in the inventory, the storage and the cart, and what changes in the last two.
// A list holds whole counts: it replaces what was known, however often it comes.
#include "gamemode/game_mode.h"
#include "gamemode/items/item_records.h"
#include "gamemode/subjects.h"
#include "gamemode/trade/trade_offer.h"
#include "replay/replay_mgr.h"
#include "session/companions/companions.h"
#include "session/items/cart.h"
#include "session/items/equipment.h"
#include "session/items/inventory.h"
#include "session/items/item_bag.h"
#include "session/items/item_rules.h"
#include "session/items/storage.h"
#include "session/session.h"
#include "ui/window_mgr.h"

namespace {

// Eggs stand among the gear, whatever their type.
bool IsListedAsGear(const ItemInfo& item) {
    return IsEquipItemType(item.type) || IsPetEggItem(item.GetItemId());
}

void ForgetInventory(const ItemForm& form) {
    ForgetPastOffers();
    if (!form.isEquipment) {
        TakeBackMaterials();
    } else {
        g_session.m_equipment.worn.Clear();
        g_session.m_equipment.costume.Clear();
    }
    g_session.m_inventory.RemoveIf(
        [&](const ItemInfo& item) { return IsListedAsGear(item) == form.isEquipment; });
}

template <ItemForm form>
void OnInventory(CGameMode& mode, ByteReader& in) {
    ForgetInventory(form);
    if (!form.isEquipment) mode.m_itemActs.usedUp = {};
    for (ItemInfo& item : ReadItems(in, form)) {
        const bool isEgg = form.isEquipment && IsPetEggItem(item.GetItemId());
        if (isEgg && item.damaged) g_session.m_pet.eggIndex = item.itemIndex;
        item.count -= CountOffered(item.itemIndex);
        if (form.isEquipment && item.wearState != 0)
            g_session.m_equipment.SetAt(item.wearState).Wear(item);
        else if (item.count > 0)
            g_session.m_inventory.Set(item);
    }
    // Ammunition is in the list of stacks, which may come second.
    if (!form.isEquipment) ForgetLostAmmunition();
}

// A recording may keep what is in the storage for itself.
bool IsStorageHidden() { return GetReplayMgr().IsPlaying() && !GetReplayMgr().HasOption(kReplayItem); }

template <ItemForm form>
void OnStorage(CGameMode&, ByteReader& in) {
    g_windowMgr.MakeWindow(kItemStoreWnd);
    if (IsStorageHidden()) return;
    for (const ItemInfo& item : ReadItems(in, form)) g_session.m_storage.items.Set(item);
}

template <ItemForm form>
void OnCart(CGameMode&, ByteReader& in) {
    for (const ItemInfo& item : ReadItems(in, form)) g_session.m_cart.items.Set(item);
}

// ---- Single items

ItemInfo ReadIndexAndCount(ByteReader& in) {
    ItemInfo item;
    item.itemIndex = in.U16();
    item.count = in.I32();
    return item;
}

template <bool hasType>
ItemInfo ReadAdded(ByteReader& in) {
    ItemInfo item = ReadIndexAndCount(in);
    item.SetItemId(in.U16());
    if (hasType) item.type = in.U8();
    ReadCondition(in, item);
    return item;
}

void OnStorageAdded(CGameMode&, ByteReader& in) {
    if (!IsStorageHidden()) g_session.m_storage.items.Add(ReadAdded<true>(in));
}
void OnStorageRemoved(CGameMode&, ByteReader& in) { g_session.m_storage.items.Take(ReadIndexAndCount(in)); }
template <bool hasType>
void OnCartAdded(CGameMode&, ByteReader& in) {
    g_session.m_cart.items.Add(ReadAdded<hasType>(in));
}
void OnCartRemoved(CGameMode&, ByteReader& in) { g_session.m_cart.items.Take(ReadIndexAndCount(in)); }

// clang-format off
constexpr GamePacket kItemListsPackets[] = {
    {kTellStacksV1,           OnInventory<kStackForm>},
    {kTellStacksV2,           OnInventory<kStackFormWithCards>},
    {kTellStacksV3,           OnInventory<kStackFormWithTime>},
    {kTellEquipmentV1,        OnInventory<kEquipForm>},
    {kTellEquipmentV2,        OnInventory<kEquipFormWithTime>},
    {kTellEquipmentV3,        OnInventory<kFullEquipForm>},
    {kTellStorageStacksV1,    OnStorage<kStackForm>},
    {kTellStorageStacksV2,    OnStorage<kStackFormWithCards>},
    {kTellStorageStacksV3,    OnStorage<kStackFormWithTime>},
    {kTellStorageEquipmentV1, OnStorage<kEquipForm>},
    {kTellStorageEquipmentV2, OnStorage<kEquipFormWithTime>},
    {kTellStorageEquipmentV3, OnStorage<kFullEquipForm>},
    {kTellCartStacksV1,       OnCart<kStackForm>},
    {kTellCartStacksV2,       OnCart<kStackFormWithCards>},
    {kTellCartStacksV3,       OnCart<kStackFormWithTime>},
    {kTellCartEquipmentV1,    OnCart<kEquipForm>},
    {kTellCartEquipmentV2,    OnCart<kEquipFormWithTime>},
    {kTellCartEquipmentV3,    OnCart<kFullEquipForm>},
    {kTellStorageAdded,       OnStorageAdded},
    {kTellStorageRemoved,     OnStorageRemoved},
    {kTellCartAddedV1,        OnCartAdded<false>},
    {kTellCartAddedV2,        OnCartAdded<true>},
    {kTellCartRemoved,        OnCartRemoved},
};
// clang-format on

}  // namespace

constinit const GameSubject kItemListsSubject{kItemListsPackets, {}, {}};

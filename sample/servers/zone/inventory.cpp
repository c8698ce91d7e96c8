// The items of players: using, wearing and dropping them, and showing the equipment to others.
#include "sample/servers/zone/inventory.h"

#include <algorithm>

#include "sample/content_ids.h"
#include "sample/servers/accounts.h"
#include "sample/servers/zone/zone.h"
#include "session/character/hands.h"
#include "session/items/equipment.h"
#include "session/items/item_rules.h"

namespace {

// Manages what players own and wear, and answers their requests to use, wear, drop or show items.
// A constant table describes each kind of item, while a `SampleItemList` holds a player's own
// items, which packets name by index. Handlers get the list from `GetInventory`, which fills it on
// first use, then look up the index, change the list and tell the client. Changes to worn
// equipment also pass through `OnEquipmentChanged`, which refreshes look and stats. Pointers to
// items must not be used after an item has been added or removed.
struct ItemKind {
    int itemId;
    ItemType type;
    int weight = 0;  // Ten times the weight that players see, as in packets.
    int location = 0;
    int look = 0;   // The id of the sprite that shows the headgear on a character, or 0 for other items.
    int heals = 0;  // In HP.
    EquipmentBonus strength{};
};
// The values follow the order of the fields, and those left out keep their defaults. A tonic
// weighs 70, which players see as 7, has no location and no look, and heals 25 HP.
constexpr ItemKind kKinds[] = {
    {kTonic, kHealingItem, 70, 0, 0, 25},
    {kApple, kHealingItem, 20, 0, 0, 8},
    {kClover, kPlainItem, 10},
    {kSword, kWeaponItem, 500, kRightHandLocation, 0, 0, {20, 0}},
    {kKnife, kWeaponItem, 400, kRightHandLocation, 0, 0, {12, 0}},
    {kRod, kWeaponItem, 300, kRightHandLocation, 0, 0, {9, 0}},
    {kWoodenArrow, kAmmunitionItem, 1, kAmmoLocation},
    {kBuckler, kArmourItem, 300, kLeftHandLocation, 0, 0, {0, 3}},
    {kRibbon, kArmourItem, 100, kUpperHeadLocation, 1, 0, {0, 1}},
    {kStrawHat, kArmourItem, 200, kUpperHeadLocation, 2, 0, {0, 2}},
    {kLinenShirt, kArmourItem, 100, kBodyLocation, 0, 0, {0, 1}},
    {kHareCard, kCardItem, 10},
    {kBook, kPlainItem, 50},
    {kIron, kPlainItem, 200},
    {kEgg, kPetEggItem, 0},
    {kEmber, kPlainItem, 30},
    {kMoonSplinter, kPlainItem, 30},
};

// The items of a new character.
struct StartItem {
    // An item that isn't identified, like the sword below, can be owned but not worn: `WearItem`
    // refuses it.
    int itemId, count;
    bool isIdentified = true;
};
constexpr StartItem kStartItems[] = {{kTonic, 5},        {kApple, 12},  {kKnife, 1},  {kSword, 1, false},
                                     {kWoodenArrow, 60}, {kBuckler, 1}, {kRibbon, 1}, {kStrawHat, 1},
                                     {kLinenShirt, 1},   {kHareCard, 1}};

// An id that isn't in the table, including the 0 that callers use for "no item", gives a plain
// item without weight, location or healing. Callers therefore need no check. The result refers to
// static data and stays valid.
const ItemKind& GetItemKind(int itemId) {
    static constexpr ItemKind kUnknown{0, kPlainItem};
    const auto kind = std::ranges::find(kKinds, itemId, &ItemKind::itemId);
    return kind == std::end(kKinds) ? kUnknown : *kind;
}
bool IsEquipment(const ItemKind& kind) { return kind.type == kArmourItem || kind.type == kWeaponItem; }
// These items get an entry of their own for each piece, because cards, refinement and damage are
// stored per entry. Pet eggs belong here although they can't be worn.
bool IsUnstackable(const ItemKind& kind) { return IsEquipment(kind) || kind.type == kPetEggItem; }

PacketWriter MakeAppearancePacket(const ZoneActor& player, AppearancePart part, int value) {
    PacketWriter packet(kTellAppearanceV2);
    packet.U32(player.id).U8(part).U32(value);
    return packet;
}

// ---- Lists

void WriteEquipment(PacketWriter& packet, const SampleItem& item) {
    const ItemKind& kind = GetItemKind(item.itemId);
    packet.U16(item.index).U16(item.itemId).U8(kind.type).U8(item.isIdentified);
    // `location` is where this kind can be worn, `worn` is where this piece is worn now, or 0.
    packet.U16(kind.location).U16(item.worn).U8(item.isDamaged).U8(item.refineLevel);
    for (const int card : item.cards) packet.U16(card);
    packet.Skip(6).U16(kind.look);
}

void OnMapLoaded(Zone&, ZoneActor& player) {
    const SampleItemList& inventory = GetInventory(player);
    PacketWriter stacks(kTellStacksV2), wearables(kTellEquipmentV3);
    WriteItemLists(inventory, stacks, wearables);
    Zone::Send(player, stacks);
    Zone::Send(player, wearables);
    // Ammunition is marked by its index in the list and not by `worn`, so the equipment packet
    // doesn't show which arrows are in use.
    if (inventory.ammunitionIndex != 0)
        Zone::Send(player, PacketWriter(kTellAmmunitionWorn).U16(inventory.ammunitionIndex));
    // Other clients receive the items in the hands together with the actor, but the player's own client needs
    // this packet.
    PacketWriter hands = MakeAppearancePacket(player, kAppearanceWeapon, player.look.hands);
    Zone::Send(player, hands);
}

// ---- Using items

void UseItem(Zone& zone, ZoneActor& player, ByteReader& in) {
    const int index = in.U16();
    const SampleItem* item = GetInventory(player).Find(index);
    // A missing item becomes id 0, which heals nothing, so it ends as a failed use without a check
    // of its own.
    const int itemId = item == nullptr ? 0 : item->itemId, heals = GetItemKind(itemId).heals;
    const bool isDone = heals != 0 && player.pose != Pose::IsDead;
    // `isDone` counts as 1 or 0: of 5 tonics, 4 are left after a use and 5 after a failure. This
    // must be computed before `Remove`, which can erase the entry `item` points to.
    const int left = item == nullptr ? 0 : item->count - isDone;
    if (isDone) {
        GetInventory(player).Remove(index, 1);
        // HP stops at the maximum: with 40 of 50 HP, a tonic gives 50 and not 65.
        player.fight.hp = std::min(player.fight.hp + heals, player.fight.maxHp);
        SendHp(player);
    }
    PacketWriter answer(kTellItemUsedV2);
    answer.U16(index).U16(itemId).U32(player.id).U16(left).U8(isDone);
    // Everybody on the map learns of a successful use, but a failure concerns only the player.
    if (isDone)
        zone.SendToMapOf(player, answer);
    else
        Zone::Send(player, answer);
}

// ---- Equipment

int GetWornItemId(const SampleItemList& inventory, int location) {
    // `worn` and `location` are sets of bits, and one shared bit is enough. The result is 0 if
    // nothing is worn there.
    const auto item = std::ranges::find_if(
        inventory.items, [location](const SampleItem& i) { return (i.worn & location) != 0; });
    return item == inventory.items.end() ? 0 : item->itemId;
}

// Shows the change to everybody on the map, and sends the player the new stats.
void OnEquipmentChanged(Zone& zone, ZoneActor& player) {
    // Call this after `worn` has changed, since the look is derived from it. The actor must have
    // an account, which is dereferenced below.
    const SampleItemList& inventory = GetInventory(player);
    player.look.hands = GetItemsInHands(player);
    player.look.headGear[1] = GetItemKind(GetWornItemId(inventory, kUpperHeadLocation)).look;
    // Also updates the character's record in the account. The character list shows this headgear,
    // and `GetInventory` reads it when it creates a list.
    if (CHARACTER_INFO* const character = player.account->FindCharacter(player.characterId))
        character->upperHeadGear = static_cast<std::int16_t>(player.look.headGear[1]);
    for (PacketWriter look : {MakeAppearancePacket(player, kAppearanceWeapon, player.look.hands),
                              MakeAppearancePacket(player, kAppearanceAccessory2, player.look.headGear[1])})
        zone.SendToMapOf(player, look);
    SendStats(player);
}

// The packet must go first, because it reports the location that the next line clears. Look and
// stats stay as they are until the caller runs `OnEquipmentChanged`.
void TakeOffWornItem(ZoneActor& player, SampleItem& item) {
    Zone::Send(player, PacketWriter(kTellTakenOffV1).U16(item.index).U16(item.worn).U8(1));
    item.worn = 0;
}

void WearItem(Zone& zone, ZoneActor& player, ByteReader& in) {
    SampleItemList& inventory = GetInventory(player);
    SampleItem* item = inventory.Find(in.U16());
    if (item == nullptr) return;
    const ItemKind& kind = GetItemKind(item->itemId);
    // Ammunition only changes the index in use. It takes no place on the body and doesn't alter
    // the look, so the rest is skipped.
    if (kind.type == kAmmunitionItem) {
        inventory.ammunitionIndex = item->index;
        Zone::Send(player, PacketWriter(kTellAmmunitionWorn).U16(item->index));
        return;
    }
    // Also the success flag of the answer: a refused item still gets a packet, with 0 at the end.
    const bool isWorn = IsEquipment(kind) && item->isIdentified && !item->isDamaged;
    if (isWorn) {
        // Clears every place the new item needs. The straw hat replaces the ribbon, as both use
        // `kUpperHeadLocation`. An item that is already worn is taken off first and then put on
        // again.
        for (SampleItem& other : inventory.items) {
            if ((other.worn & kind.location) != 0) TakeOffWornItem(player, other);
        }
        item->worn = kind.location;
    }
    PacketWriter answer(kTellWornV1);
    Zone::Send(player, answer.U16(item->index).U16(kind.location).U16(kind.look).U8(isWorn));
    OnEquipmentChanged(zone, player);
}

void TakeOffItem(Zone& zone, ZoneActor& player, ByteReader& in) {
    SampleItemList& inventory = GetInventory(player);
    SampleItem* item = inventory.Find(in.U16());
    // Ammunition needs its own branch, because its `worn` stays 0 and the second branch would
    // ignore it.
    if (item != nullptr && item->index == inventory.ammunitionIndex) {
        inventory.ammunitionIndex = 0;
        Zone::Send(player, PacketWriter(kTellTakenOffV1).U16(item->index).U16(kAmmoLocation).U8(1));
    } else if (item != nullptr && item->worn != 0) {
        TakeOffWornItem(player, *item);
        OnEquipmentChanged(zone, player);
    }
}

// ---- The equipment of other players. Others can see a player's equipment only if the player allows it. This
// permission ends when the player leaves the game.

void OnLeaveGame(Zone&, ZoneActor& player) { GetInventory(player).isEquipmentVisible = false; }

// The first four bytes aren't used. The answer repeats the new setting to the client.
void SetEquipmentVisibility(Zone&, ZoneActor& player, ByteReader& in) {
    in.Skip(4);
    GetInventory(player).isEquipmentVisible = in.U32() != 0;
    Zone::Send(player,
               PacketWriter(kTellEquipmentOption).U32(0).U32(GetInventory(player).isEquipmentVisible));
}

void SendEquipmentOfOther(Zone& zone, ZoneActor& player, ByteReader& in) {
    ZoneActor* other = zone.Find(in.I32());
    constexpr std::uint32_t kNotShown = 1947;  // A text id: the other player doesn't show the equipment.
    if (other == nullptr || other->kind != nullptr) return;
    if (!GetInventory(*other).isEquipmentVisible)
        return Zone::Send(player, PacketWriter(kTellMessage).U16(kNotShown));
    const Look& look = other->look;
    PacketWriter packet(kTellEquipmentOfOtherV2);
    packet.FixedText(other->name, kNameBytes).U16(look.job).U16(look.head);
    for (const int gear : look.headGear) packet.U16(gear);
    packet.U16(0).U16(look.headPalette).U16(look.bodyPalette).U8(look.sex);
    // Shows only what is worn. Ammunition in use doesn't appear, since its `worn` is 0.
    for (const SampleItem& item : GetInventory(*other).items) {
        if (item.worn != 0) WriteEquipment(packet, item);
    }
    Zone::Send(player, packet);
}

// ---- Dropping items

void DropItems(Zone& zone, ZoneActor& player, ByteReader& in) {
    const int index = in.U16(), count = in.U16();
    const SampleItem* item = GetInventory(player).Find(index);
    // Copied before `TakeItem`, which can erase the entry. If `TakeItem` refuses, nothing falls to
    // the ground.
    const int itemId = item == nullptr ? 0 : item->itemId;
    if (TakeItem(player, index, count)) DropItem(zone, player.position, itemId, count);
}

constexpr ZonePacket kPackets[] = {
    {kAskUseItem, UseItem},
    {kAskWear, WearItem},
    {kAskTakeOff, TakeOffItem},
    {kAskDrop, DropItems},
    {kAskShowEquipment, SetEquipmentVisibility},
    {kAskEquipmentOfOther, SendEquipmentOfOther},
};

}  // namespace

constinit const ZoneHandlers kZoneInventoryHandlers{
    .packets = kPackets, .onMapLoaded = OnMapLoaded, .onLeaveGame = OnLeaveGame};

// An empty hand counts as item 0.
int GetItemsInHands(ZoneActor& player) {
    const SampleItemList& inventory = GetInventory(player);
    return PackHands(
        {GetWornItemId(inventory, kRightHandLocation), GetWornItemId(inventory, kLeftHandLocation)});
}

// Counts only worn items: a buckler with {0, 3} and a linen shirt with {0, 1} add up to {0, 4}.
// Ammunition adds nothing, as its `worn` is 0.
EquipmentBonus GetEquipmentBonus(ZoneActor& player) {
    EquipmentBonus sum;
    for (const SampleItem& item : GetInventory(player).items) {
        if (item.worn == 0) continue;
        const EquipmentBonus& strength = GetItemKind(item.itemId).strength;
        sum.attack += strength.attack;
        sum.defence += strength.defence;
    }
    return sum;
}

// `TakeItem` and `TakeItemSilently` both ask this, so a worn item has to be taken off before it
// can leave the inventory.
bool SampleItem::CanBeGivenAway() const {
    return worn == 0 && !(isDamaged && GetItemType(itemId) == kPetEggItem);
}

SampleItem* SampleItemList::Find(int index) {
    const auto item = std::ranges::find(items, index, &SampleItem::index);
    return item == items.end() ? nullptr : &*item;
}

// Adds to an existing stack if the kind allows it, and otherwise makes a new entry with the next
// index. `lastIndex` only grows here, so a new item doesn't get the index of one that was removed.
// Pieces that can't be stacked should arrive one at a time, as `GiveItem` ensures.
SampleItem& SampleItemList::Add(int itemId, int count) {
    const auto stack = std::ranges::find(items, itemId, &SampleItem::itemId);
    if (stack == items.end() || IsUnstackable(GetItemKind(itemId)))
        return items.emplace_back(++lastIndex, itemId, count);
    stack->count += count;
    return *stack;
}

// The other `Add` finds the place, then the details are copied over it, while index and count are
// kept. Adding 2 apples with index 9 to a stack of 5 with index 3 gives 7 apples with index 3. The
// item arrives unworn, whatever it was before.
SampleItem& SampleItemList::Add(const SampleItem& item) {
    SampleItem& added = Add(item.itemId, item.count);
    const int index = added.index, count = added.count;
    added = item;
    added.index = index;
    added.count = count;
    added.worn = 0;
    return added;
}

void SampleItemList::Remove(int index, int count) {
    SampleItem* item = Find(index);
    if (item == nullptr) return;
    item->count -= count;
    // Removing as many as there are, or more, erases the entry. If it was the ammunition in use,
    // the index is cleared as well, so that it doesn't name an item that is gone.
    if (item->count > 0) return;
    if (ammunitionIndex == index) ammunitionIndex = 0;
    std::erase_if(items, [index](const SampleItem& i) { return i.index == index; });
}

SampleItemList& GetInventory(ZoneActor& player) {
    // Actors without an account carry their own list. For others the list lies in the account
    // under the character's id, so it doesn't depend on the actor.
    if (player.account == nullptr) return player.inventory;
    const auto [place, isNew] = player.account->inventories.try_emplace(player.characterId);
    // Runs once for each character, when the list is created. The items go straight into the list
    // without packets.
    if (isNew) {
        // The character wears the headgear that the character list shows.
        const CHARACTER_INFO* const character = player.account->FindCharacter(player.characterId);
        const int hat = character == nullptr ? 0 : character->upperHeadGear;
        for (const StartItem& item : kStartItems) {
            SampleItem& added = place->second.Add(item.itemId, item.count);
            added.isIdentified = item.isIdentified;
            const ItemKind& kind = GetItemKind(item.itemId);
            // `hat` is a look and not an item id: 2 finds the straw hat, which then starts out
            // worn. With 0, nothing is worn.
            if (hat != 0 && kind.location == kUpperHeadLocation && kind.look == hat)
                added.worn = kUpperHeadLocation;
        }
    }
    return place->second;
}

int GetItemType(int itemId) { return GetItemKind(itemId).type; }
bool IsWearable(const SampleItem& item) { return IsEquipment(GetItemKind(item.itemId)); }

// In tenths of the weight that players see: 5 tonics and 12 apples give 350 + 240 = 590, shown as
// 59.
int GetWeight(const SampleItemList& inventory) {
    int weight = 0;
    for (const SampleItem& item : inventory.items) weight += item.count * GetItemKind(item.itemId).weight;
    return weight;
}

void WriteItemLists(const SampleItemList& inventory, PacketWriter& stacks, PacketWriter& wearables) {
    for (const SampleItem& item : inventory.items) {
        const ItemKind& kind = GetItemKind(item.itemId);
        // The client gets two lists with different layouts. Entries in the second have no count,
        // which is why pet eggs are there too.
        if (IsUnstackable(kind)) {
            WriteEquipment(wearables, item);
            continue;
        }
        stacks.U16(item.index).U16(item.itemId).U8(kind.type).U8(item.isIdentified);
        stacks.U16(item.count).U16(0).Skip(8);
    }
}

void WriteItemDetails(PacketWriter& packet, const SampleItem& item) {
    packet.U8(item.isIdentified).U8(item.isDamaged).U8(item.refineLevel);
    for (const int card : item.cards) packet.U16(card);
}

void GiveItem(ZoneActor& player, int itemId, int count, bool isIdentified) {
    GiveItem(player, SampleItem{.index = 0, .itemId = itemId, .count = count, .isIdentified = isIdentified});
}

void GiveItem(ZoneActor& player, const SampleItem& item) {
    const ItemKind& kind = GetItemKind(item.itemId);
    // Three knives become three calls with one knife each, so each gets an index and a packet of
    // its own. The copies have count 1 and don't split again.
    if (IsUnstackable(kind) && item.count > 1) {
        SampleItem piece = item;
        piece.count = 1;
        for (int i = 0; i < item.count; ++i) GiveItem(player, piece);
        return;
    }
    const int index = GetInventory(player).Add(item).index;
    PacketWriter packet(kTellItemGainedV1);
    // Reports the number gained, not the new size of the stack.
    packet.U16(index).U16(item.count).U16(item.itemId);
    WriteItemDetails(packet, item);
    Zone::Send(player, packet.U16(kind.location).U8(kind.type).U8(0));
}

// Takes the whole count or nothing: asking for 13 of 12 apples returns false and changes nothing,
// as does a count below 1.
bool TakeItem(ZoneActor& player, int index, int count) {
    const SampleItem* item = GetInventory(player).Find(index);
    if (item == nullptr || count < 1 || item->count < count || !item->CanBeGivenAway()) return false;
    GetInventory(player).Remove(index, count);
    Zone::Send(player, PacketWriter(kTellItemRemovedV1).U16(index).U16(count));
    return true;
}

// Follows the same rules as `TakeItem`, but sends no packet, so telling the client is up to the
// caller. If it refuses, the result is a default item.
SampleItem TakeItemSilently(ZoneActor& player, int index, int count) {
    const SampleItem* item = GetInventory(player).Find(index);
    if (item == nullptr || count < 1 || item->count < count || !item->CanBeGivenAway()) return {};
    // Copied before `Remove` can erase the entry. Cards, refinement and the other details go along
    // with the piece, and only the count is adjusted.
    SampleItem taken = *item;
    taken.count = count;
    GetInventory(player).Remove(index, count);
    return taken;
}

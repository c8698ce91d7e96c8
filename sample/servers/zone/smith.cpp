// The smith, an NPC, identifies items, refines and repairs them, and lets players make a knife. This file
// also handles cards that players put into items.
#include <algorithm>
#include <utility>

#include "sample/content_ids.h"
#include "sample/servers/zone/inventory.h"
#include "sample/servers/zone/services.h"
#include "sample/servers/zone/zone.h"
#include "session/chat/chat_line_kind.h"
#include "session/items/item_rules.h"

namespace {

constexpr int kSafeLevel = 2;  // Weapons can be refined up to this level. The next attempt breaks the weapon.

// The number of iron lumps for a knife, which is the only thing that players can make here.
constexpr int kIronNeeded = 2;

// Items and their numbers of card slots.
constexpr std::pair<int, int> kSlots[] = {{kSword, 3}, {kKnife, 3}, {kLinenShirt, 1}};

auto FindFreeSlot(SampleItem& item) {
    const auto slots = std::ranges::find(kSlots, item.itemId, &std::pair<int, int>::first);
    const auto end =
        item.cards.begin() + (slots == std::end(kSlots) || !item.isIdentified ? 0 : slots->second);
    const auto slot = std::find(item.cards.begin(), end, 0);
    return slot == end ? nullptr : &*slot;
}

// ---- Which items are suitable for which work

bool IsUnidentified(const SampleItem& item) { return !item.isIdentified; }
bool IsUnwornEquipment(const SampleItem& item) {
    return item.worn == 0 && item.isIdentified && IsWearable(item);
}
bool IsBroken(const SampleItem& item) { return IsUnwornEquipment(item) && item.isDamaged; }
bool IsRefinable(const SampleItem& item) {
    return IsUnwornEquipment(item) && !item.isDamaged && GetItemType(item.itemId) == kWeaponItem;
}

// ---- Identifying items

void SendUnidentifiedItems(ZoneActor& player) {
    PacketWriter list(kTellUnidentified);
    for (const SampleItem& item : GetInventory(player).items) {
        if (IsUnidentified(item)) list.U16(item.index);
    }
    Zone::Send(player, list);
}

void IdentifyItem(Zone&, ZoneActor& player, ByteReader& in) {
    SampleItem* item = GetInventory(player).Find(in.U16());
    if (item == nullptr) return;
    item->isIdentified = true;
    Zone::Send(player, PacketWriter(kTellIdentified).U16(item->index).U8(kIsDone));
}

// ---- Cards

void ListCardTargets(Zone&, ZoneActor& player, ByteReader&) {
    PacketWriter list(kTellCardTargets);
    bool isForAny = false;
    for (SampleItem& item : GetInventory(player).items) {
        if (item.worn != 0 || FindFreeSlot(item) == nullptr) continue;
        list.U16(item.index);
        isForAny = true;
    }
    PacketWriter why(kTellColoredLine);
    why.U8(kItemLine).U32(0xffffff).Text(
        "The card fits nothing in your bag. Take off what you wear to put it in there.");
    Zone::Send(player, isForAny ? list : why);
}

void InsertCard(Zone&, ZoneActor& player, ByteReader& in) {
    const int cardIndex = in.U16(), itemIndex = in.U16();
    const SampleItem* card = GetInventory(player).Find(cardIndex);
    SampleItem* item = GetInventory(player).Find(itemIndex);
    if (card == nullptr || item == nullptr) return;
    int* slot = FindFreeSlot(*item);
    const bool fits = slot != nullptr && GetItemType(card->itemId) == kCardItem;
    PacketWriter answer(kTellCardInserted);
    answer.U16(itemIndex).U16(cardIndex).U8(fits ? kIsDone : kIsNotDone);
    if (fits) {
        *slot = card->itemId;
        GetInventory(player).Remove(cardIndex, 1);
    }
    Zone::Send(player, answer);
}

// ---- Refining and mending

void SendItemsFor(ZoneActor& player, PacketId packet, bool (*isFor)(const SampleItem&)) {
    PacketWriter list(packet);
    for (const SampleItem& item : GetInventory(player).items) {
        if (!isFor(item)) continue;
        list.U16(item.index).U16(item.itemId).U8(item.refineLevel);
        for (const int card : item.cards) list.U16(card);
    }
    Zone::Send(player, list);
}

void SendRefinableItems(ZoneActor& player) { SendItemsFor(player, kTellRefinable, IsRefinable); }
void SendBrokenItems(ZoneActor& player) { SendItemsFor(player, kTellRepairable, IsBroken); }

void RefineItem(Zone&, ZoneActor& player, ByteReader& in) {
    SampleItem* item = GetInventory(player).Find(in.I32());
    if (item == nullptr || GetItemType(item->itemId) != kWeaponItem || item->isDamaged) return;
    const bool isRefined = item->refineLevel < kSafeLevel;
    item->refineLevel += isRefined;
    item->isDamaged = !isRefined;
    PacketWriter answer(kTellRefined);
    answer.U16(isRefined ? kIsDone : kIsNotDone).U16(item->index).U16(item->refineLevel);
    Zone::Send(player, answer);
    if (isRefined) return;
    // Sends the item list, because only this list shows the client that the weapon is broken.
    PacketWriter stacks(kTellStacksV2), wearables(kTellEquipmentV3);
    WriteItemLists(GetInventory(player), stacks, wearables);
    Zone::Send(player, wearables);
}

void RepairItem(Zone&, ZoneActor& player, ByteReader& in) {
    const int index = in.U16();
    SampleItem* item = GetInventory(player).Find(index);
    if (item == nullptr || !IsWearable(*item)) return;
    const bool isMended = std::exchange(item->isDamaged, false);
    Zone::Send(player, PacketWriter(kTellRepaired).U16(index).U8(isMended ? kIsDone : kIsNotDone));
}

// ---- Crafting

int FindItemIndex(ZoneActor& player, int itemId) {
    const auto& items = GetInventory(player).items;
    const auto item = std::ranges::find(items, itemId, &SampleItem::itemId);
    return item == items.end() ? 0 : item->index;
}

// Offers the player to make a knife, the only product here. A player without iron first gets the materials
// for one knife.
void OfferCrafting(ZoneActor& player) {
    if (FindItemIndex(player, kIron) == 0) {
        for (const auto& [itemId, count] : {std::pair{kIron, kIronNeeded}, {kEmber, 1}, {kMoonSplinter, 2}})
            GiveItem(player, itemId, count);
    }
    Zone::Send(player, PacketWriter(kTellProducts).U16(kKnife).Skip(6));
}

// Makes the knife. The client has already removed the optional materials from its inventory. The knife's card
// fields store its element, its strength and its maker.
void CraftItem(Zone&, ZoneActor& player, ByteReader& in) {
    constexpr int kCrafted = 254, kFire = 3, kStrength = 5;
    const int product = in.U16();
    int element = 0, strength = 0;
    for (int i = 0; product != 0 && i < 3; ++i) {
        const int itemId = in.U16();
        if (itemId == 0 || TakeItemSilently(player, FindItemIndex(player, itemId), 1).count == 0) continue;
        if (itemId == kEmber) element = kFire;
        if (itemId == kMoonSplinter) strength += kStrength;
    }
    if (product != kKnife) return;
    const bool isMade = TakeItem(player, FindItemIndex(player, kIron), kIronNeeded);
    if (isMade) {
        const int maker = static_cast<int>(player.characterId);
        SampleItem knife{.index = 0, .itemId = kKnife, .count = 1};
        knife.cards = {kCrafted, strength << 8 | element, maker & 0xffff, maker >> 16};
        GiveItem(player, knife);
    }
    Zone::Send(player, PacketWriter(kTellMade).U16(isMade ? kIsDone : kIsNotDone).U16(kKnife));
}

constexpr ZonePacket kPackets[] = {
    {kAskIdentify, IdentifyItem}, {kAskCardTargets, ListCardTargets}, {kAskInsertCard, InsertCard},
    {kAskRefine, RefineItem},     {kAskRepair, RepairItem},           {kAskMake, CraftItem},
};

}  // namespace

void StartDialogueWithSmith(ZoneActor& player, int npcId) {
    SendAnswerMenu(
        player, npcId,
        "What have I found?:Please refine a weapon:Please mend this:Let me make a knife:Nothing, thanks");
}

void ChooseSmithAnswer(ZoneActor& player, int npcId, int choice) {
    struct Work {
        void (*offer)(ZoneActor&);
        bool (*isFor)(const SampleItem&) = nullptr;  // Null if the work needs no item.
        const char* lack = "";  // What the smith says if the player has no suitable item.
    };
    constexpr Work kWork[] = {
        {SendUnidentifiedItems, IsUnidentified, "You know all that you carry."},
        {SendRefinableItems, IsRefinable, "I refine weapons, and you hold none at hand."},
        {SendBrokenItems, IsBroken, "Nothing of yours is broken."},
        {OfferCrafting}};
    const bool isWork = choice >= 1 && choice <= static_cast<int>(std::size(kWork));
    const Work work = isWork ? kWork[choice - 1] : Work{nullptr};
    const bool isLacking =
        work.isFor != nullptr && std::ranges::none_of(GetInventory(player).items, work.isFor);
    if (isLacking) SendDialogueLine(player, npcId, work.lack);
    SendCloseButton(player, npcId);
    if (isWork && !isLacking) work.offer(player);
}

constinit const ZoneHandlers kZoneSmithHandlers{.packets = kPackets};

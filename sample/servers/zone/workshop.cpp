// The smith on the meadow tells what found things are worth, refines and mends, and lets players make a
// knife. Cards go into whatever has a slot left.
#include <algorithm>
#include <utility>

#include "sample/servers/zone/bag.h"
#include "sample/servers/zone/services.h"
#include "sample/servers/zone/zone.h"
#include "sample/things.h"
#include "session/chat/chat_line_kind.h"
#include "session/items/item_rules.h"

namespace {

constexpr int kSafeLevel = 2;  // refined once more, a weapon breaks

// What the smith helps to make: a knife of two lumps of iron.
constexpr int kIronNeeded = 2;

// An item that isn't listed here takes no cards.
constexpr std::pair<int, int> kSlots[] = {{kSword, 3}, {kKnife, 3}, {kLinenShirt, 1}};  // item, slots

// Returns a pointer into the item's own cards, or null if no slot is free. A 0 marks an empty
// slot. Only the first cards up to the item's number of slots are searched: for a shirt that's
// one, even if the later ones are 0. For unlisted and unidentified items the range is empty.
auto FindFreeSlot(BagItem& item) {
    const auto slots = std::ranges::find(kSlots, item.itemId, &std::pair<int, int>::first);
    const auto end =
        item.cards.begin() + (slots == std::end(kSlots) || !item.isIdentified ? 0 : slots->second);
    const auto slot = std::find(item.cards.begin(), end, 0);
    return slot == end ? nullptr : &*slot;
}

// ---- What is for which work

bool IsUnknown(const BagItem& item) { return !item.isIdentified; }
// These checks serve twice: AnswerSmith uses them to see whether there is any work, and the offers
// use them to fill their lists. Both have to agree, or the client would get an empty list.
bool IsAtHand(const BagItem& item) { return item.worn == 0 && item.isIdentified && IsWearable(item); }
bool IsBroken(const BagItem& item) { return IsAtHand(item) && item.isDamaged; }
// A broken weapon has to be mended first, so no item is in both lists.
bool IsRefinable(const BagItem& item) {
    return IsAtHand(item) && !item.isDamaged && TypeOf(item.itemId) == kWeaponItem;
}

// ---- Telling what it is

void OfferIdentifying(Being& player) {
    PacketWriter list(kTellUnidentified);
    for (const BagItem& item : BagOf(player).items) {
        if (IsUnknown(item)) list.U16(item.index);
    }
    Zone::Tell(player, list);
}

// The client picks from the list by the item's index in the bag. An index that isn't in the bag
// gets no answer.
void Identify(Zone&, Being& player, ByteReader& in) {
    BagItem* item = BagOf(player).Find(in.U16());
    if (item == nullptr) return;
    item->isIdentified = true;
    Zone::Tell(player, PacketWriter(kTellIdentified).U16(item->index).U8(kIsDone));
}

// ---- Cards

void ListCardTargets(Zone&, Being& player, ByteReader&) {
    // Lists every item with a free slot that isn't worn, whichever card was chosen. InsertCard
    // checks the card itself.
    PacketWriter list(kTellCardTargets);
    bool isForAny = false;
    for (BagItem& item : BagOf(player).items) {
        if (item.worn != 0 || FindFreeSlot(item) == nullptr) continue;
        list.U16(item.index);
        isForAny = true;
    }
    // Exactly one of the two packets is sent: the list, or this line when the list would be empty.
    PacketWriter why(kTellColoredLine);
    why.U8(kItemLine).U32(0xffffff).Text(
        "The card fits nothing in your bag. Take off what you wear to put it in there.");
    Zone::Tell(player, isForAny ? list : why);
}

// Refuses with an answer if the item has no free slot or the other thing is no card, but stays
// silent if either index isn't in the bag.
void InsertCard(Zone&, Being& player, ByteReader& in) {
    const int cardIndex = in.U16(), itemIndex = in.U16();
    const BagItem* card = BagOf(player).Find(cardIndex);
    BagItem* item = BagOf(player).Find(itemIndex);
    if (card == nullptr || item == nullptr) return;
    int* slot = FindFreeSlot(*item);
    const bool fits = slot != nullptr && TypeOf(card->itemId) == kCardItem;
    PacketWriter answer(kTellCardInserted);
    answer.U16(itemIndex).U16(cardIndex).U8(fits ? kIsDone : kIsNotDone);
    // `slot` and `card` both point into the bag, so the card's id is copied before Remove changes
    // the bag.
    if (fits) {
        *slot = card->itemId;
        BagOf(player).Remove(cardIndex, 1);
    }
    Zone::Tell(player, answer);
}

// ---- Refining and mending

void ListForWork(Being& player, PacketId packet, bool (*isFor)(const BagItem&)) {
    PacketWriter list(packet);
    for (const BagItem& item : BagOf(player).items) {
        if (!isFor(item)) continue;
        list.U16(item.index).U16(item.itemId).U8(item.refineLevel);
        // Empty slots are written as 0, so that all entries have the same length.
        for (const int card : item.cards) list.U16(card);
    }
    Zone::Tell(player, list);
}

void OfferRefining(Being& player) { ListForWork(player, kTellRefinable, IsRefinable); }
void OfferMending(Being& player) { ListForWork(player, kTellRepairable, IsBroken); }

// Levels 0 and 1 rise by one. At level 2 the weapon breaks instead and keeps its level, so it can
// be refined again only after Mend, and then breaks again.
void Refine(Zone&, Being& player, ByteReader& in) {
    BagItem* item = BagOf(player).Find(in.I32());
    if (item == nullptr || TypeOf(item->itemId) != kWeaponItem || item->isDamaged) return;
    const bool isRefined = item->refineLevel < kSafeLevel;
    // Adds 1 or 0, as the flag converts to a number.
    item->refineLevel += isRefined;
    item->isDamaged = !isRefined;
    PacketWriter answer(kTellRefined);
    answer.U16(isRefined ? kIsDone : kIsNotDone).U16(item->index).U16(item->refineLevel);
    Zone::Tell(player, answer);
    if (isRefined) return;
    // Only the list tells that it broke.
    PacketWriter stacks(kTellStacksV2), wearables(kTellEquipmentV3);
    // Fills both packets, but only the wearables are sent, because a weapon is among them.
    DescribeItems(BagOf(player), stacks, wearables);
    Zone::Tell(player, wearables);
}

void Mend(Zone&, Being& player, ByteReader& in) {
    const int index = in.U16();
    BagItem* item = BagOf(player).Find(index);
    if (item == nullptr || !IsWearable(*item)) return;
    // The old value tells whether there was anything to mend, so an intact item is answered with
    // `kIsNotDone`.
    const bool isMended = std::exchange(item->isDamaged, false);
    Zone::Tell(player, PacketWriter(kTellRepaired).U16(index).U8(isMended ? kIsDone : kIsNotDone));
}

// ---- Making

int FindIndex(Being& player, int itemId) {
    // Returns the index of the first stack of this item, or 0 if there is none. Callers rely on 0
    // never being the index of a real item.
    const auto& items = BagOf(player).items;
    const auto item = std::ranges::find(items, itemId, &BagItem::itemId);
    return item == items.end() ? 0 : item->index;
}

// Whoever has no iron gets what it takes to begin.
void OfferMaking(Being& player) {
    // Tests only whether there is any iron: with a single lump, the player gets nothing.
    if (FindIndex(player, kIron) == 0) {
        for (const auto& [itemId, count] : {std::pair{kIron, kIronNeeded}, {kEmber, 1}, {kMoonSplinter, 2}})
            Give(player, itemId, count);
    }
    Zone::Tell(player, PacketWriter(kTellProducts).U16(kKnife).Skip(6));
}

// What was added has left the client's bag already. The knife tells who made it, and of what.
void Make(Zone&, Being& player, ByteReader& in) {
    constexpr int kCrafted = 254, kFire = 3, kStrength = 5;
    const int product = in.U16();
    int element = 0, strength = 0;
    // Up to three additions follow the product, and one piece of each is taken. One that isn't in
    // the bag has no effect. Each splinter adds 5, so two give 10. For product 0 nothing is read
    // or taken.
    for (int i = 0; product != 0 && i < 3; ++i) {
        const int itemId = in.U16();
        if (itemId == 0 || TakeOut(player, FindIndex(player, itemId), 1).count == 0) continue;
        if (itemId == kEmber) element = kFire;
        if (itemId == kMoonSplinter) strength += kStrength;
    }
    if (product != kKnife) return;
    // The iron is taken after the additions, so these are spent even if there is too little iron.
    const bool isMade = Take(player, FindIndex(player, kIron), kIronNeeded);
    if (isMade) {
        const int maker = static_cast<int>(player.characterId);
        BagItem knife{.index = 0, .itemId = kKnife, .count = 1};
        // The cards hold the knife's making instead of card ids. With an ember and two splinters,
        // the second is 10 << 8 | 3 = 2563. The maker's id is split into two halves of 16 bits:
        // 70000 becomes 4464 and 1.
        knife.cards = {kCrafted, strength << 8 | element, maker & 0xffff, maker >> 16};
        Give(player, knife);
    }
    Zone::Tell(player, PacketWriter(kTellMade).U16(isMade ? kIsDone : kIsNotDone).U16(kKnife));
}

constexpr ZonePacket kSmithPackets[] = {
    {kAskIdentify, Identify},     {kAskCardTargets, ListCardTargets},
    {kAskInsertCard, InsertCard}, {kAskRefine, Refine},
    {kAskRepair, Mend},           {kAskMake, Make},
};

}  // namespace

// The answers are separated by colons. Their order has to match `kWork` in AnswerSmith, and the
// refusal has to stay last.
void MeetSmith(Being& player, int npcId) {
    OfferAnswers(
        player, npcId,
        "What have I found?:Please refine a weapon:Please mend this:Let me make a knife:Nothing, thanks");
}

// Choices count from 1, so 2 is `kWork[1]`, refining. Any number outside the table, such as 5 for
// the last answer, only ends the talk.
void AnswerSmith(Being& player, int npcId, int choice) {
    struct Work {
        void (*offer)(Being&);
        bool (*isFor)(const BagItem&) = nullptr;  // null: he needs no item for it
        const char* lack = "";                    // what the smith says when there is none
    };
    constexpr Work kWork[] = {{OfferIdentifying, IsUnknown, "You know all that you carry."},
                              {OfferRefining, IsRefinable, "I refine weapons, and you hold none at hand."},
                              {OfferMending, IsBroken, "Nothing of yours is broken."},
                              {OfferMaking}};
    const bool isWork = choice >= 1 && choice <= static_cast<int>(std::size(kWork));
    const Work work = isWork ? kWork[choice - 1] : Work{nullptr};
    // Making has no check, so it's never lacking. For the others, the smith says why there is
    // nothing to do, and no list is sent.
    const bool isLacking = work.isFor != nullptr && std::ranges::none_of(BagOf(player).items, work.isFor);
    if (isLacking) Say(player, npcId, work.lack);
    EndTalk(player, npcId);
    if (isWork && !isLacking) work.offer(player);
}

constinit const ZoneSubject kSmithSubject{.packets = kSmithPackets};

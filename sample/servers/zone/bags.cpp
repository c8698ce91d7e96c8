// The players' belongings: what they use, wear, drop, and show to others.
#include <algorithm>

#include "sample/servers/accounts.h"
#include "sample/servers/zone/bag.h"
#include "sample/servers/zone/zone.h"
#include "sample/things.h"
#include "session/character/hands.h"
#include "session/items/equipment.h"
#include "session/items/item_rules.h"

namespace {

// Keeps the players' belongings and does what their clients ask with them: use, wear, take off,
// drop, show. A fixed table says what each kind of item weighs and does, while a bag's entry holds
// what differs between pieces. A handler reads an index from the packet, looks it up in the bag
// that `BagOf` finds or first fills, changes the bag and tells the client. `Bag::Find` points into
// the bag's vector, so whatever is needed of an entry has to be read before `Remove` may erase it.
struct ItemKind {
    int itemId;
    ItemType type;
    int weight = 0;  // in tenths
    int place = 0;
    int look = 0;   // of head gear
    int heals = 0;  // points
    Strength strength{};
};
// What a row leaves out stays 0. The buckler weighs 30.0, goes in the left hand, has no look,
// heals nothing and adds 3 defence.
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

// What a newcomer brings along
struct StartItem {
    int itemId, count;
    bool isIdentified = true;
};
constexpr StartItem kStartItems[] = {{kTonic, 5},        {kApple, 12},  {kKnife, 1},  {kSword, 1, false},
                                     {kWoodenArrow, 60}, {kBuckler, 1}, {kRibbon, 1}, {kStrawHat, 1},
                                     {kLinenShirt, 1},   {kHareCard, 1}};

// An unknown id, or the 0 that stands for no item, gives a plain kind with all its numbers 0, so
// callers needn't check. The reference is to static data.
const ItemKind& KindOf(int itemId) {
    static constexpr ItemKind kUnknown{0, kPlainItem};
    const auto kind = std::ranges::find(kKinds, itemId, &ItemKind::itemId);
    return kind == std::end(kKinds) ? kUnknown : *kind;
}
bool IsGear(const ItemKind& kind) { return kind.type == kArmourItem || kind.type == kWeaponItem; }
bool IsSingle(const ItemKind& kind) { return IsGear(kind) || kind.type == kPetEggItem; }  // no stack

PacketWriter DescribeLook(const Being& player, LookPart part, int value) {
    PacketWriter packet(kTellLookV2);
    packet.U32(player.id).U8(part).U32(value);
    return packet;
}

// ---- Lists

void DescribeWearable(PacketWriter& packet, const BagItem& item) {
    const ItemKind& kind = KindOf(item.itemId);
    packet.U16(item.index).U16(item.itemId).U8(kind.type).U8(item.isIdentified);
    packet.U16(kind.place).U16(item.worn).U8(item.isDamaged).U8(item.refineLevel);
    for (const int card : item.cards) packet.U16(card);
    packet.Skip(6).U16(kind.look);
}

void Arrive(Zone&, Being& player) {
    const Bag& bag = BagOf(player);
    PacketWriter stacks(kTellStacksV2), wearables(kTellEquipmentV3);
    // The lists go first, so that the index of the loaded arrows below names something the client
    // has been told of.
    DescribeItems(bag, stacks, wearables);
    Zone::Tell(player, stacks);
    Zone::Tell(player, wearables);
    if (bag.arrows != 0) Zone::Tell(player, PacketWriter(kTellAmmunitionWorn).U16(bag.arrows));
    PacketWriter hands = DescribeLook(player, kLookWeapon, player.look.hands);  // the others see them anyway
    Zone::Tell(player, hands);
}

// ---- Use

void Use(Zone& zone, Being& player, ByteReader& in) {
    const int index = in.U16();
    const BagItem* item = BagOf(player).Find(index);
    // Without an item the id is 0, which heals nothing: the use fails like that of a sword, and he
    // still gets an answer.
    const int itemId = item == nullptr ? 0 : item->itemId, heals = KindOf(itemId).heals;
    const bool isDone = heals != 0 && player.pose != Pose::IsDead;
    // `isDone` counts as 1 here: of 5 tonics, a use that works leaves 4, one that fails leaves 5.
    const int left = item == nullptr ? 0 : item->count - isDone;
    if (isDone) {
        BagOf(player).Remove(index, 1);
        player.fight.hp = std::min(player.fight.hp + heals, player.fight.maxHp);
        TellPoints(player);
    }
    PacketWriter answer(kTellItemUsedV2);
    answer.U16(index).U16(itemId).U32(player.id).U16(left).U8(isDone);
    if (isDone)
        zone.TellAround(player, answer);
    else
        Zone::Tell(player, answer);
}

// ---- Gear

int GetWorn(const Bag& bag, int place) {
    const auto item =
        std::ranges::find_if(bag.items, [place](const BagItem& i) { return (i.worn & place) != 0; });
    return item == bag.items.end() ? 0 : item->itemId;
}

// Everybody sees it, and he feels it.
void ShowGear(Zone& zone, Being& player) {
    const Bag& bag = BagOf(player);
    player.look.hands = HandsOf(player);
    // On a bare head `GetWorn` returns 0, and that kind's look is 0, so taking a hat off clears
    // it.
    player.look.headGear[1] = KindOf(GetWorn(bag, kUpperHeadLocation)).look;
    if (CHARACTER_INFO* const character = player.account->FindCharacter(player.characterId))
        character->upperHeadGear = static_cast<std::int16_t>(player.look.headGear[1]);
    for (PacketWriter look : {DescribeLook(player, kLookWeapon, player.look.hands),
                              DescribeLook(player, kLookAccessory2, player.look.headGear[1])})
        zone.TellAround(player, look);
    TellStats(player);
}

// The packet carries the old `worn`, so it is written before that is cleared. Look and stats are
// left to the caller's `ShowGear`.
void PutOff(Being& player, BagItem& item) {
    Zone::Tell(player, PacketWriter(kTellTakenOffV1).U16(item.index).U16(item.worn).U8(1));
    item.worn = 0;
}

void Wear(Zone& zone, Being& player, ByteReader& in) {
    Bag& bag = BagOf(player);
    BagItem* item = bag.Find(in.U16());
    if (item == nullptr) return;
    const ItemKind& kind = KindOf(item->itemId);
    if (kind.type == kAmmunitionItem) {
        bag.arrows = item->index;
        Zone::Tell(player, PacketWriter(kTellAmmunitionWorn).U16(item->index));
        return;
    }
    const bool isWorn = IsGear(kind) && item->isIdentified && !item->isDamaged;
    if (isWorn) {
        // Whatever shares a place with the new item comes off first. If he wears this very item
        // already, it comes off here too, so `worn` may be set only after the loop.
        for (BagItem& other : bag.items) {
            if ((other.worn & kind.place) != 0) PutOff(player, other);
        }
        item->worn = kind.place;
    }
    PacketWriter answer(kTellWornV1);
    Zone::Tell(player, answer.U16(item->index).U16(kind.place).U16(kind.look).U8(isWorn));
    ShowGear(zone, player);
}

void TakeOff(Zone& zone, Being& player, ByteReader& in) {
    Bag& bag = BagOf(player);
    BagItem* item = bag.Find(in.U16());
    // With no arrows loaded this is 0, which matches no item, since the indexes that a bag hands
    // out begin at 2.
    if (item != nullptr && item->index == bag.arrows) {
        bag.arrows = 0;
        Zone::Tell(player, PacketWriter(kTellTakenOffV1).U16(item->index).U16(kAmmoLocation).U8(1));
    } else if (item != nullptr && item->worn != 0) {
        PutOff(player, *item);
        ShowGear(zone, player);
    }
}

// ---- What others wear. Each stay begins without showing it.

void Leave(Zone&, Being& player) { BagOf(player).isShown = false; }

void SetShown(Zone&, Being& player, ByteReader& in) {
    in.Skip(4);
    BagOf(player).isShown = in.U32() != 0;
    Zone::Tell(player, PacketWriter(kTellEquipmentShownV2).U32(0).U32(BagOf(player).isShown));
}

void ShowOther(Zone& zone, Being& player, ByteReader& in) {
    Being* other = zone.Find(in.I32());
    constexpr std::uint32_t kNotShown = 1947;  // a text
    // A wrong id or a being with a `kind` gets no answer at all, unlike a player who doesn't show
    // his gear.
    if (other == nullptr || other->kind != nullptr) return;
    if (!BagOf(*other).isShown) return Zone::Tell(player, PacketWriter(kTellMessage).U16(kNotShown));
    const Look& look = other->look;
    PacketWriter packet(kTellEquipmentOfOtherV2);
    packet.FixedText(other->name, kNameBytes).U16(look.job).U16(look.head);
    for (const int gear : look.headGear) packet.U16(gear);
    packet.U16(0).U16(look.headPalette).U16(look.bodyPalette).U8(look.sex);
    for (const BagItem& item : BagOf(*other).items) {
        if (item.worn != 0) DescribeWearable(packet, item);
    }
    Zone::Tell(player, packet);
}

// ---- The ground

void DropSome(Zone& zone, Being& player, ByteReader& in) {
    const int index = in.U16(), count = in.U16();
    const BagItem* item = BagOf(player).Find(index);
    const int itemId = item == nullptr ? 0 : item->itemId;
    if (Take(player, index, count)) Drop(zone, player.place, itemId, count);
}

constexpr ZonePacket kBagsPackets[] = {
    {kAskUseItem, Use},
    {kAskWear, Wear},
    {kAskTakeOff, TakeOff},
    {kAskDrop, DropSome},
    {kAskShowEquipment, SetShown},
    {kAskEquipmentOfOther, ShowOther},
};

}  // namespace

constinit const ZoneSubject kBagsSubject{.packets = kBagsPackets, .arrive = Arrive, .leave = Leave};

int HandsOf(Being& player) {
    const Bag& bag = BagOf(player);
    return PackHands({GetWorn(bag, kRightHandLocation), GetWorn(bag, kLeftHandLocation)});
}

Strength GearOf(Being& player) {
    Strength sum;
    // Summed anew at each call, so nothing can lag behind. Sword, buckler and linen shirt give 20
    // attack and 3 + 1 = 4 defence.
    for (const BagItem& item : BagOf(player).items) {
        if (item.worn == 0) continue;
        const Strength& strength = KindOf(item.itemId).strength;
        sum.attack += strength.attack;
        sum.defence += strength.defence;
    }
    return sum;
}

// On a pet's egg `isDamaged` means that the pet is out. Other damaged things can still be given
// away.
bool BagItem::IsLoose() const { return worn == 0 && !(isDamaged && TypeOf(itemId) == kPetEggItem); }

BagItem* Bag::Find(int index) {
    const auto item = std::ranges::find(items, index, &BagItem::index);
    return item == items.end() ? nullptr : &*item;
}

// 3 tonics added to 5 make 8 under the old index, while gear and eggs get a new entry each time.
// Indexes only count up, so that of a vanished item isn't used again. The reference holds until
// `items` changes.
BagItem& Bag::Add(int itemId, int count) {
    const auto stack = std::ranges::find(items, itemId, &BagItem::itemId);
    if (stack == items.end() || IsSingle(KindOf(itemId)))
        return items.emplace_back(++lastIndex, itemId, count);
    stack->count += count;
    return *stack;
}

// The other `Add` finds or makes the entry. Its index and total count are kept through the copy,
// which brings the condition and the cards. `item` mustn't be an entry of this same bag, since
// adding may move those in memory.
BagItem& Bag::Add(const BagItem& item) {
    BagItem& added = Add(item.itemId, item.count);
    const int index = added.index, count = added.count;
    added = item;
    added.index = index;
    added.count = count;
    added.worn = 0;
    return added;
}

void Bag::Remove(int index, int count) {
    BagItem* item = Find(index);
    if (item == nullptr) return;
    item->count -= count;
    if (item->count > 0) return;
    // Otherwise arrows that are used up would still count as loaded.
    if (arrows == index) arrows = 0;
    std::erase_if(items, [index](const BagItem& i) { return i.index == index; });
}

Bag& BagOf(Being& player) {
    if (player.account == nullptr) return player.bag;
    // The bag is kept in the account by character id and made at the first call. Only then do the
    // start items go in, so whoever has lost everything doesn't get them again. Without an
    // account, the being's own bag serves.
    const auto [place, isNew] = player.account->bags.try_emplace(player.characterId);
    if (isNew) {
        // What the list of characters shows on his head is worn.
        const CHARACTER_INFO* const character = player.account->FindCharacter(player.characterId);
        // If the record says 2, the straw hat, whose look is 2, starts out worn, and the ribbon
        // doesn't.
        const int hat = character == nullptr ? 0 : character->upperHeadGear;
        for (const StartItem& item : kStartItems) {
            BagItem& added = place->second.Add(item.itemId, item.count);
            added.isIdentified = item.isIdentified;
            const ItemKind& kind = KindOf(item.itemId);
            if (hat != 0 && kind.place == kUpperHeadLocation && kind.look == hat)
                added.worn = kUpperHeadLocation;
        }
    }
    return place->second;
}

int TypeOf(int itemId) { return KindOf(itemId).type; }
bool IsWearable(const BagItem& item) { return IsGear(KindOf(item.itemId)); }

// Worn things weigh as well. The start items make 2260, which is 226.0.
int WeightOf(const Bag& bag) {
    int weight = 0;
    for (const BagItem& item : bag.items) weight += item.count * KindOf(item.itemId).weight;
    return weight;
}

void DescribeItems(const Bag& bag, PacketWriter& stacks, PacketWriter& wearables) {
    for (const BagItem& item : bag.items) {
        const ItemKind& kind = KindOf(item.itemId);
        // An egg isn't gear, but it is listed with it, as it has no stack either.
        if (IsSingle(kind)) {
            DescribeWearable(wearables, item);
            continue;
        }
        stacks.U16(item.index).U16(item.itemId).U8(kind.type).U8(item.isIdentified);
        stacks.U16(item.count).U16(0).Skip(8);
    }
}

void DescribeCondition(PacketWriter& packet, const BagItem& item) {
    packet.U8(item.isIdentified).U8(item.isDamaged).U8(item.refineLevel);
    for (const int card : item.cards) packet.U16(card);
}

void Give(Being& player, int itemId, int count, bool isIdentified) {
    Give(player, BagItem{.index = 0, .itemId = itemId, .count = count, .isIdentified = isIdentified});
}

// What doesn't stack is given piece by piece: 3 knives become three entries and three packets. A
// piece has a count of 1, which ends the recursion.
void Give(Being& player, const BagItem& item) {
    const ItemKind& kind = KindOf(item.itemId);
    if (IsSingle(kind) && item.count > 1) {
        BagItem piece = item;
        piece.count = 1;
        for (int i = 0; i < item.count; ++i) Give(player, piece);
        return;
    }
    // The bag assigns the index; the one in `item` is ignored. The packet has the count gained,
    // not the stack's total.
    const int index = BagOf(player).Add(item).index;
    PacketWriter packet(kTellItemGainedV1);
    packet.U16(index).U16(item.count).U16(item.itemId);
    DescribeCondition(packet, item);
    Zone::Tell(player, packet.U16(kind.place).U8(kind.type).U8(0));
}

// Takes the whole count or nothing, and sends a packet only if it took. Worn things have to come
// off first.
bool Take(Being& player, int index, int count) {
    const BagItem* item = BagOf(player).Find(index);
    if (item == nullptr || count < 1 || item->count < count || !item->IsLoose()) return false;
    BagOf(player).Remove(index, count);
    Zone::Tell(player, PacketWriter(kTellItemRemovedV1).U16(index).U16(count));
    return true;
}

// Unlike `Take` it sends nothing and hands over condition and cards. The copy is made before
// `Remove` may erase the entry, and keeps its old index until `Bag::Add` assigns another.
BagItem TakeOut(Being& player, int index, int count) {
    const BagItem* item = BagOf(player).Find(index);
    if (item == nullptr || count < 1 || item->count < count || !item->IsLoose()) return {};
    BagItem taken = *item;
    taken.count = count;
    BagOf(player).Remove(index, count);
    return taken;
}

// Pets: hares are tamed, live in an egg, hatch, eat, and know tricks. One that is out when its owner leaves
// the game comes back with him.
#include <algorithm>
#include <cstdlib>

#include "platform/clock.h"
#include "sample/servers/zone/bag.h"
#include "sample/servers/zone/companions.h"
#include "sample/servers/zone/sheet.h"
#include "sample/servers/zone/zone.h"
#include "sample/things.h"

namespace {

PacketWriter DescribeValue(const Being& pet, CompanionValue type, int value) {
    PacketWriter packet(kTellPetValue);
    packet.U8(type).U32(pet.id).U32(value);
    return packet;
}

void TellRecord(const Being& owner, const Tamed& tamed) {
    PacketWriter packet(kTellPet);
    packet.FixedText(tamed.name, kNameBytes).U8(tamed.isRenamed).U16(5).U16(tamed.hunger);
    Zone::Tell(owner, packet.U16(tamed.intimacy).U16(0).U16(kHare));
}

// The hare comes back one day, as another one.
void Tame(Zone& zone, Being& player, ByteReader& in) {
    constexpr std::uint32_t kStaysAway = 20000;  // milliseconds
    Being* hare = zone.Find(in.I32());
    const bool isTamed = hare != nullptr && hare->kind != nullptr && hare->look.job == kHare &&
                         hare->pose != Pose::IsDead && hare->place.map == player.place.map;
    Zone::Tell(player, PacketWriter(kTellPetTamed).U8(isTamed));
    if (!isTamed) return;
    hare->pose = Pose::IsDead;
    hare->walk.path = {};
    hare->fight.targetId = 0;
    hare->nextIdea = timeGetTime() + kStaysAway;
    TellVanished(zone, *hare, kHasLeftSight);
    Give(player, kEgg, 1);
}

// Of the pet that is out; null: none is.
BagItem* FindEmptyEgg(Being& player) {
    auto& items = BagOf(player).items;
    const auto egg = std::ranges::find_if(
        items, [](const BagItem& item) { return item.itemId == kEgg && item.isDamaged; });
    return egg == items.end() ? nullptr : &*egg;
}

void Call(Zone& zone, const Being& player) {
    Tamed& tamed = SheetOf(player).pet;
    if (tamed.name.empty()) tamed.name = "Hare";
    CallCompanion(zone, player, CompanionType::Pet, kHare, tamed.name);
}

void Arrive(Zone& zone, Being& player) {
    const bool isOut = FindEmptyEgg(player) != nullptr;
    if (isOut && FindCompanion(zone, player, CompanionType::Pet) == nullptr) Call(zone, player);
}

void Hatch(Zone& zone, Being& player, ByteReader& in) {
    BagItem* egg = BagOf(player).Find(in.U16());
    if (egg == nullptr || egg->itemId != kEgg || FindCompanion(zone, player, CompanionType::Pet) != nullptr)
        return;
    egg->isDamaged = true;  // it is empty
    Call(zone, player);
}

void ReturnToEgg(Zone& zone, Being& player, Being& pet) {
    if (BagItem* egg = FindEmptyEgg(player)) egg->isDamaged = false;
    SendAway(zone, pet);
}

void Obey(Zone& zone, Being& player, ByteReader& in) {
    constexpr int kTricks = 4;
    Being* pet = FindCompanion(zone, player, CompanionType::Pet);
    if (pet == nullptr) return;
    Tamed& tamed = SheetOf(player).pet;
    switch (in.U8()) {
        case kPetState: TellRecord(player, tamed); break;
        case kPetFeed: {
            if (!FeedCompanion(player, tamed, kTellPetFed)) break;
            PacketWriter hunger = DescribeValue(*pet, kCompanionHunger, tamed.hunger),
                         intimacy = DescribeValue(*pet, kCompanionIntimacy, tamed.intimacy);
            Zone::Tell(player, hunger);
            Zone::Tell(player, intimacy);
            break;
        }
        case kPetPerform: {
            PacketWriter trick = DescribeValue(*pet, kCompanionPerformance, 1 + std::rand() % kTricks);
            zone.TellAround(player, trick);
            break;
        }
        case kPetIntoEgg: ReturnToEgg(zone, player, *pet); break;
        default: break;
    }
}

void Name(Zone& zone, Being& player, ByteReader& in) {
    Being* pet = FindCompanion(zone, player, CompanionType::Pet);
    Tamed& tamed = SheetOf(player).pet;
    if (pet == nullptr || tamed.isRenamed) return;
    tamed.name = pet->name = in.FixedText(kNameBytes);
    ShowNames(zone, *pet);
    tamed.isRenamed = true;
    TellRecord(player, tamed);
}

// What it has to say, the client has chosen. All around hear it.
void Speak(Zone& zone, Being& player, ByteReader& in) {
    if (const Being* pet = FindCompanion(zone, player, CompanionType::Pet))
        zone.TellAround(player, PacketWriter(kTellPetReaction).U32(pet->id).U32(in.U32()));
}

constexpr ZonePacket kAnimalsPackets[] = {{kAskTamePet, Tame},
                                          {kAskHatchPet, Hatch},
                                          {kAskPetMenu, Obey},
                                          {kAskNamePet, Name},
                                          {kAskPetReaction, Speak}};

}  // namespace

void TellPet(const Being& owner, const Being& pet) {
    PacketWriter packet = DescribeValue(pet, kCompanionAppears, 0);
    Zone::Tell(owner, packet);
    TellRecord(owner, SheetOf(owner).pet);
}

constinit const ZoneSubject kAnimalsSubject{.packets = kAnimalsPackets, .arrive = Arrive};

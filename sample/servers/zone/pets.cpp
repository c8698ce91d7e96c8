// Pets. Players can tame hares, hatch them from their eggs, feed them, and let them show tricks. A pet that
// is out when its owner leaves the game returns with the owner.
#include <algorithm>
#include <cstdlib>

#include "platform/clock.h"
#include "sample/content_ids.h"
#include "sample/servers/zone/character_sheet.h"
#include "sample/servers/zone/companions.h"
#include "sample/servers/zone/inventory.h"
#include "sample/servers/zone/zone.h"

namespace {

// Handles a pet as three things that must agree: an egg in the inventory, a record in the
// character sheet, and a companion on the map. An egg with `isDamaged` set is empty, which means
// that its pet is out. Hatching sets this mark and spawns the companion, and the return to the egg
// undoes both. When a map has loaded, the mark alone decides whether a missing pet is spawned
// again. Name, hunger and intimacy live in the record, so they outlast the companion.
PacketWriter MakePetValuePacket(const ZoneActor& pet, CompanionValue type, int value) {
    PacketWriter packet(kTellPetValue);
    packet.U8(type).U32(pet.id).U32(value);
    return packet;
}

void SendPetDetails(const ZoneActor& owner, const CompanionRecord& record) {
    PacketWriter packet(kTellPet);
    packet.FixedText(record.name, kNameBytes).U8(record.isRenamed).U16(5).U16(record.hunger);
    Zone::Send(owner, packet.U16(record.intimacy).U16(0).U16(kHare));
}

// Replaces the hare by an egg in the player's inventory. Some time later, a new hare appears on the map.
void TamePet(Zone& zone, ZoneActor& player, ByteReader& in) {
    constexpr std::uint32_t kStaysAway = 20000;  // In milliseconds.
    ZoneActor* hare = zone.Find(in.I32());
    // The null check must stay first, since the other conditions read the actor. A dead hare is
    // refused, which also keeps a hare from being tamed twice while it is away.
    const bool isTamed = hare != nullptr && hare->kind != nullptr && hare->look.job == kHare &&
                         hare->pose != Pose::IsDead && hare->position.map == player.position.map;
    // The client gets an answer in both cases, before anything changes.
    Zone::Send(player, PacketWriter(kTellPetTamed).U8(isTamed));
    if (!isTamed) return;
    hare->pose = Pose::IsDead;
    // Without a path and a target, the hare has no walk or fight left to carry on while it is
    // away.
    hare->walk.path = {};
    hare->fight.targetId = 0;
    hare->nextDecision = timeGetTime() + kStaysAway;
    SendVanished(zone, *hare, kHasLeftSight);
    GiveItem(player, kEgg, 1);
}

// Returns the egg of the pet that is out, or null if there is none.
SampleItem* FindEmptyEgg(ZoneActor& player) {
    // The pointer leads into the inventory's own list, so use it before items are added or
    // removed.
    auto& items = GetInventory(player).items;
    const auto egg = std::ranges::find_if(
        items, [](const SampleItem& item) { return item.itemId == kEgg && item.isDamaged; });
    return egg == items.end() ? nullptr : &*egg;
}

void SpawnPet(Zone& zone, const ZoneActor& player) {
    CompanionRecord& record = GetSheet(player).pet;
    // The default name is written to the record itself, so later spawns use it too. `isRenamed`
    // stays false, and the player can still choose a name.
    if (record.name.empty()) record.name = "Hare";
    SpawnCompanion(zone, player, CompanionType::Pet, kHare, record.name);
}

void OnMapLoaded(Zone& zone, ZoneActor& player) {
    const bool isOut = FindEmptyEgg(player) != nullptr;
    // Both checks are needed: without an empty egg no pet is out, and with a companion already
    // there a second one would appear.
    if (isOut && FindCompanion(zone, player, CompanionType::Pet) == nullptr) SpawnPet(zone, player);
}

void HatchPet(Zone& zone, ZoneActor& player, ByteReader& in) {
    SampleItem* egg = GetInventory(player).Find(in.U16());
    // Ignores the request without an answer if the item is missing or no egg, or if a pet is
    // already out.
    if (egg == nullptr || egg->itemId != kEgg || FindCompanion(zone, player, CompanionType::Pet) != nullptr)
        return;
    egg->isDamaged = true;  // Marks the egg as empty.
    SpawnPet(zone, player);
}

void ReturnToEgg(Zone& zone, ZoneActor& player, ZoneActor& pet) {
    // The mark must go, or `OnMapLoaded` would bring the pet back on the next map. If the player
    // no longer has the egg, the pet is dismissed all the same.
    if (SampleItem* egg = FindEmptyEgg(player)) egg->isDamaged = false;
    DismissCompanion(zone, pet);
}

void ChoosePetMenuEntry(Zone& zone, ZoneActor& player, ByteReader& in) {
    constexpr int kTricks = 4;
    ZoneActor* pet = FindCompanion(zone, player, CompanionType::Pet);
    // All menu entries need a pet that is out, even the one that only shows its state.
    if (pet == nullptr) return;
    CompanionRecord& record = GetSheet(player).pet;
    switch (in.U8()) {
        case kPetState: SendPetDetails(player, record); break;
        case kPetFeed: {
            if (!FeedCompanion(player, record, kTellPetFed)) break;
            // Made after `FeedCompanion`, so that the packets hold the values that the record has
            // after the meal. They go to the owner alone.
            PacketWriter hunger = MakePetValuePacket(*pet, kCompanionHunger, record.hunger),
                         intimacy = MakePetValuePacket(*pet, kCompanionIntimacy, record.intimacy);
            Zone::Send(player, hunger);
            Zone::Send(player, intimacy);
            break;
        }
        case kPetPerform: {
            // Picks a trick from 1 to 4. If `std::rand()` returns 7, 7 % 4 is 3, and the trick is
            // 4.
            PacketWriter trick = MakePetValuePacket(*pet, kCompanionPerformance, 1 + std::rand() % kTricks);
            zone.SendToMapOf(player, trick);
            break;
        }
        case kPetIntoEgg: ReturnToEgg(zone, player, *pet); break;
        default: break;
    }
}

void NamePet(Zone& zone, ZoneActor& player, ByteReader& in) {
    ZoneActor* pet = FindCompanion(zone, player, CompanionType::Pet);
    CompanionRecord& record = GetSheet(player).pet;
    // A pet can be named once. `isRenamed` is never reset here, so a return to the egg does not
    // allow another name.
    if (pet == nullptr || record.isRenamed) return;
    // The companion needs the name now, and the record keeps it for the next spawn.
    record.name = pet->name = in.FixedText(kNameBytes);
    SendNamesToMap(zone, *pet);
    // Set before the details are sent, because they tell the client whether the pet has been
    // renamed.
    record.isRenamed = true;
    SendPetDetails(player, record);
}

// Shows everybody on the map the reaction that the owner's client has chosen for the pet.
void ForwardPetReaction(Zone& zone, ZoneActor& player, ByteReader& in) {
    // The id comes from the player's own companion and not from the packet, so a client can only
    // make its own pet react. The reaction is passed on unchanged.
    if (const ZoneActor* pet = FindCompanion(zone, player, CompanionType::Pet))
        zone.SendToMapOf(player, PacketWriter(kTellPetReaction).U32(pet->id).U32(in.U32()));
}

constexpr ZonePacket kPackets[] = {{kAskTamePet, TamePet},
                                   {kAskHatchPet, HatchPet},
                                   {kAskPetMenu, ChoosePetMenuEntry},
                                   {kAskNamePet, NamePet},
                                   {kAskPetReaction, ForwardPetReaction}};

}  // namespace

void SendPet(const ZoneActor& owner, const ZoneActor& pet) {
    PacketWriter packet = MakePetValuePacket(pet, kCompanionAppears, 0);
    Zone::Send(owner, packet);
    SendPetDetails(owner, GetSheet(owner).pet);
}

constinit const ZoneHandlers kZonePetHandlers{.packets = kPackets, .onMapLoaded = OnMapLoaded};

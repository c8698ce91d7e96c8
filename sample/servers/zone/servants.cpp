// Homunculi and mercenaries: what their owners see of them, and their skills.
#include <algorithm>
#include <utility>

#include "platform/clock.h"
#include "sample/servers/zone/character_sheet.h"
#include "sample/servers/zone/companions.h"
#include "sample/servers/zone/zone.h"

namespace {

// Handles a player's homunculus and mercenary. `HireServant` spawns one, `SendServant` tells the
// owner its values and its skill, and `UseServantSkill` carries that skill out. What has to
// outlast the servant itself is in the owner's sheet: the homunculus's record, the end of the
// mercenary's contract and the list of servants to bring back. `Step` ends contracts that have run
// out, and `OnMapLoaded` requests the listed servants.
constexpr int kSprout = 6001, kArcherForHire = 6017;
constexpr int kCheer = 8001, kAimedShot = 8201;
constexpr int kLevel = 3, kMaxSp = 40, kAttackDelay = 1200;  // `kAttackDelay` is in milliseconds.
// Both kinds of servant share these values. `WriteStats` writes them in this order as 16 bits
// each, so a change of order changes both packets.
constexpr int kStats[] = {12, 8, 20, 5, 6, 4, 18, kAttackDelay};

void WriteStats(PacketWriter& packet) {
    for (const int stat : kStats) packet.U16(stat);
}

// `aim` is 1 for a skill at an enemy, and 4 for a skill at its user.
void SendSkill(const ZoneActor& owner, PacketId packet, int skillId, int aim, int cost, int range) {
    PacketWriter list(packet);
    list.U16(skillId).U32(aim).U16(kLevel).U16(cost).U16(range);
    Zone::Send(owner, list.Skip(kNameBytes).U8(0));
}

void SendHomunculus(const ZoneActor& owner, const ZoneActor& homunculus) {
    constexpr int kRange = 1;
    const CompanionRecord& record = GetSheet(owner).homunculus;
    // The packet with the values has no field for the id, so the id goes ahead in a packet of its
    // own.
    Zone::Send(owner,
               PacketWriter(kTellHomunculusValue).U8(0).U8(kCompanionAppears).U32(homunculus.id).U32(0));
    PacketWriter packet(kTellHomunculus);
    packet.FixedText(record.name, kNameBytes).U8(record.isRenamed).U16(kLevel);
    packet.U16(record.hunger).U16(record.intimacy).U16(0);
    WriteStats(packet);
    // SP is sent as full: the same number stands for the current and the highest value.
    packet.U16(homunculus.fight.hp).U16(homunculus.fight.maxHp).U16(kMaxSp).U16(kMaxSp);
    Zone::Send(owner, packet.U32(30).U32(100).U16(0).U16(kRange));
    SendSkill(owner, kTellHomunculusSkills, kCheer, 4, 6, 0);
}

void SendMercenary(const ZoneActor& owner, const ZoneActor& mercenary) {
    constexpr int kRange = 2;
    PacketWriter packet(kTellMercenary);
    packet.U32(mercenary.id);
    WriteStats(packet);
    packet.FixedText(mercenary.name, kNameBytes).U16(kLevel);
    packet.U32(mercenary.fight.hp).U32(mercenary.fight.maxHp).U32(kMaxSp).U32(kMaxSp);
    // The moment when the contract ends, in seconds since 1970, not the time that is left.
    packet.U32(GetSheet(owner).contractEnd);
    Zone::Send(owner, packet.U16(10).U32(1).U32(0).U16(kRange));
    SendSkill(owner, kTellMercenarySkills, kAimedShot, 1, 6, 9);
}

void ChooseHomunculusMenuEntry(Zone& zone, ZoneActor& player, ByteReader& in) {
    ZoneActor* homunculus = FindCompanion(zone, player, CompanionType::Homunculus);
    in.Skip(2);
    const int wish = in.U8();
    if (homunculus == nullptr) return;
    CompanionRecord& record = GetSheet(player).homunculus;
    if (wish == kHomunculusDelete) {
        // Clears the name, the hunger and the mark of a renaming together, so the next homunculus
        // starts with a new record.
        record = {};
        return DismissCompanion(zone, *homunculus);
    }
    // Feeding comes first, so that the values sent below include what it did to the record. Other
    // wishes only get the values.
    if (wish == kHomunculusFeed) FeedCompanion(player, record, kTellHomunculusFed);
    SendHomunculus(player, *homunculus);
}

void NameHomunculus(Zone& zone, ZoneActor& player, ByteReader& in) {
    ZoneActor* homunculus = FindCompanion(zone, player, CompanionType::Homunculus);
    CompanionRecord& record = GetSheet(player).homunculus;
    // A homunculus can be renamed once. `isRenamed` is set below, and deleting the homunculus
    // clears it with the rest of the record.
    if (homunculus == nullptr || record.isRenamed) return;
    // Both need the name: the actor for `SendNamesToMap`, and the record for the next time
    // `HireServant` spawns the homunculus.
    record.name = homunculus->name = in.FixedText(kNameBytes);
    SendNamesToMap(zone, *homunculus);
    record.isRenamed = true;
    SendHomunculus(player, *homunculus);
}

// ---- The mercenary's contract

bool HasContract(const ZoneActor& owner) {
    // An end of 0 is in the past, so it stands for no contract. In the very second of
    // `contractEnd`, the contract is already over.
    return GetSheet(owner).contractEnd > platform::SecondsSince1970();
}

void EndContract(Zone& zone, const ZoneActor& owner, ZoneActor& mercenary) {
    // Matters when the mercenary is dismissed early: otherwise `HasContract` would stay true, and
    // the next mercenary would be hired on the rest of the old contract.
    GetSheet(owner).contractEnd = 0;
    // The client forgets a mercenary only when the mercenary dies, so the end of the contract is sent as a
    // death.
    Zone::Send(owner, PacketWriter(kTellVanish).U32(mercenary.id).U8(kHasDied));
    DismissCompanion(zone, mercenary);
}

void Step(Zone& zone) {
    constexpr std::uint32_t kOver = 1266;  // A text id: the mercenary's contract is over.
    for (ZoneActor& mercenary : zone.GetActors()) {
        const CompanionState& companionState = mercenary.companionState;
        // A dismissed mercenary can still be among the actors. Its contract end is already 0, so
        // without the second test its owner would be told of the end again.
        if (companionState.type != CompanionType::Mercenary || companionState.isDismissed) continue;
        const ZoneActor* owner = zone.Find(companionState.ownerId);
        if (owner == nullptr || HasContract(*owner)) continue;
        Zone::Send(*owner, PacketWriter(kTellMessage).U16(kOver));
        EndContract(zone, *owner, mercenary);
    }
}

// Brings back the homunculus and the mercenary that the player had at the last logout.
void OnMapLoaded(Zone&, ZoneActor& player) {
    // `std::exchange` empties the list while handing it over, so loading another map doesn't
    // request the same servants again.
    for (const CompanionType type : std::exchange(GetSheet(player).servants, {})) {
        // The contract ends at a fixed time, so it also runs while the player is away. A mercenary
        // whose contract ended meanwhile isn't requested.
        if (type != CompanionType::Mercenary || HasContract(player))
            player.companionState.requested.push_back(type);
    }
}

void ChooseMercenaryMenuEntry(Zone& zone, ZoneActor& player, ByteReader& in) {
    ZoneActor* mercenary = FindCompanion(zone, player, CompanionType::Mercenary);
    if (mercenary == nullptr) return;
    if (in.U8() == kMercenaryDismiss)
        EndContract(zone, player, *mercenary);
    else
        SendMercenary(player, *mercenary);
}

void HealOwner(Zone& zone, ZoneActor& owner, const ZoneActor& homunculus, int level) {
    // Gives 10 HP for each level, so 30 at level 3. An owner with 90 of 100 HP ends at 100, while
    // the packet still carries 30.
    const int amount = 10 * level;
    owner.fight.hp = std::min(owner.fight.hp + amount, owner.fight.maxHp);
    SendHp(owner);
    PacketWriter packet(kTellSkillUse);
    packet.U16(kCheer).U16(amount).U32(owner.id).U32(homunculus.id);
    zone.SendToMapOf(owner, packet.U8(1));
}

constexpr ZonePacket kPackets[] = {{kAskHomunculusMenu, ChooseHomunculusMenuEntry},
                                   {kAskNameHomunculus, NameHomunculus},
                                   {kAskMercenaryMenu, ChooseMercenaryMenuEntry}};

}  // namespace

// Whatever isn't a homunculus is sent as a mercenary, so pass no other type of companion.
void SendServant(const ZoneActor& owner, const ZoneActor& servant) {
    if (servant.companionState.type == CompanionType::Homunculus)
        SendHomunculus(owner, servant);
    else
        SendMercenary(owner, servant);
}

void HireServant(Zone& zone, ZoneActor& owner, CompanionType type) {
    if (FindCompanion(zone, owner, type) != nullptr) return;
    CompanionRecord& record = GetSheet(owner).homunculus;
    // Fills in a name only if there is none, so a name that the player chose stays.
    if (record.name.empty()) record.name = "Sprout";
    if (type == CompanionType::Homunculus) {
        SpawnCompanion(zone, owner, type, kSprout, record.name);
        return;
    }
    constexpr int kContract = 1800;  // In seconds.
    // A contract that is still running isn't extended. Hired at second 1000, a mercenary stays
    // until 2800, and hiring again at 2000 doesn't change that.
    if (!HasContract(owner)) GetSheet(owner).contractEnd = platform::SecondsSince1970() + kContract;
    SpawnCompanion(zone, owner, type, kArcherForHire, "Wren");
}

// Returns false only for a skill that belongs to neither servant. True doesn't mean that the skill
// had an effect: it is also the answer if the servant is missing, the level is outside 1 to 3 or
// the target doesn't fit.
bool UseServantSkill(Zone& zone, ZoneActor& owner, const Spell& spell) {
    const bool isCheer = spell.skillId == kCheer;
    if (!isCheer && spell.skillId != kAimedShot) return false;
    ZoneActor* servant =
        FindCompanion(zone, owner, isCheer ? CompanionType::Homunculus : CompanionType::Mercenary);
    const ZoneActor* target = zone.Find(spell.targetId);
    if (servant == nullptr || spell.level < 1 || spell.level > kLevel) return true;
    // Cheering ignores the target, as it heals the owner. The aimed shot needs a target that has a
    // `kind` and isn't dead.
    if (isCheer)
        HealOwner(zone, owner, *servant, spell.level);
    else if (target != nullptr && target->kind != nullptr && target->pose != Pose::IsDead)
        AttackWithSkill(zone, *servant, spell);
    return true;
}

constinit const ZoneHandlers kZoneServantHandlers{
    .packets = kPackets, .step = Step, .onMapLoaded = OnMapLoaded};

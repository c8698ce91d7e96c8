// Homunculi and mercenaries: what their owners know of them, and what they can do.
#include <algorithm>
#include <utility>

#include "platform/clock.h"
#include "sample/servers/zone/companions.h"
#include "sample/servers/zone/sheet.h"
#include "sample/servers/zone/zone.h"

namespace {

constexpr int kSprout = 6001, kArcherForHire = 6017;
constexpr int kCheer = 8001, kAimedShot = 8201;
constexpr int kLevel = 3, kMaxSp = 40, kAttackDelay = 1200;  // milliseconds
constexpr int kStats[] = {12, 8, 20, 5, 6, 4, 18, kAttackDelay};

void TellStats(PacketWriter& packet) {
    for (const int stat : kStats) packet.U16(stat);
}

// How it is aimed: 1 at an enemy, 4 at its user.
void TellSkill(const Being& owner, PacketId packet, int skillId, int aim, int cost, int range) {
    PacketWriter list(packet);
    list.U16(skillId).U32(aim).U16(kLevel).U16(cost).U16(range);
    Zone::Tell(owner, list.Skip(kNameBytes).U8(0));
}

void TellHomunculus(const Being& owner, const Being& homunculus) {
    constexpr int kRange = 1;
    const Tamed& tamed = SheetOf(owner).homunculus;
    Zone::Tell(owner,
               PacketWriter(kTellHomunculusValue).U8(0).U8(kCompanionAppears).U32(homunculus.id).U32(0));
    PacketWriter packet(kTellHomunculus);
    packet.FixedText(tamed.name, kNameBytes).U8(tamed.isRenamed).U16(kLevel);
    packet.U16(tamed.hunger).U16(tamed.intimacy).U16(0);
    TellStats(packet);
    packet.U16(homunculus.fight.hp).U16(homunculus.fight.maxHp).U16(kMaxSp).U16(kMaxSp);
    Zone::Tell(owner, packet.U32(30).U32(100).U16(0).U16(kRange));
    TellSkill(owner, kTellHomunculusSkills, kCheer, 4, 6, 0);
}

void TellMercenary(const Being& owner, const Being& mercenary) {
    constexpr int kRange = 2;
    PacketWriter packet(kTellMercenary);
    packet.U32(mercenary.id);
    TellStats(packet);
    packet.FixedText(mercenary.name, kNameBytes).U16(kLevel);
    packet.U32(mercenary.fight.hp).U32(mercenary.fight.maxHp).U32(kMaxSp).U32(kMaxSp);
    packet.U32(SheetOf(owner).contractEnd);
    Zone::Tell(owner, packet.U16(10).U32(1).U32(0).U16(kRange));
    TellSkill(owner, kTellMercenarySkills, kAimedShot, 1, 6, 9);
}

void ObeyAsHomunculus(Zone& zone, Being& player, ByteReader& in) {
    Being* homunculus = FindCompanion(zone, player, CompanionType::Homunculus);
    in.Skip(2);
    const int wish = in.U8();
    if (homunculus == nullptr) return;
    Tamed& tamed = SheetOf(player).homunculus;
    if (wish == kHomunculusDelete) {
        tamed = {};
        return SendAway(zone, *homunculus);
    }
    if (wish == kHomunculusFeed) FeedCompanion(player, tamed, kTellHomunculusFed);
    TellHomunculus(player, *homunculus);
}

void NameHomunculus(Zone& zone, Being& player, ByteReader& in) {
    Being* homunculus = FindCompanion(zone, player, CompanionType::Homunculus);
    Tamed& tamed = SheetOf(player).homunculus;
    if (homunculus == nullptr || tamed.isRenamed) return;
    tamed.name = homunculus->name = in.FixedText(kNameBytes);
    ShowNames(zone, *homunculus);
    tamed.isRenamed = true;
    TellHomunculus(player, *homunculus);
}

// ---- The mercenary's contract

bool HasContract(const Being& owner) { return SheetOf(owner).contractEnd > platform::SecondsSince1970(); }

void EndContract(Zone& zone, const Being& owner, Being& mercenary) {
    SheetOf(owner).contractEnd = 0;
    Zone::Tell(owner, PacketWriter(kTellVanish).U32(mercenary.id).U8(kHasDied));  // he is his no more
    SendAway(zone, mercenary);
}

void Step(Zone& zone) {
    constexpr std::uint32_t kOver = 1266;  // a text
    for (Being& mercenary : zone.Beings()) {
        const Service& service = mercenary.service;
        if (service.type != CompanionType::Mercenary || service.isOver) continue;
        const Being* owner = zone.Find(service.ownerId);
        if (owner == nullptr || HasContract(*owner)) continue;
        Zone::Tell(*owner, PacketWriter(kTellMessage).U16(kOver));
        EndContract(zone, *owner, mercenary);
    }
}

// Who was with him when he left comes back with him.
void Arrive(Zone&, Being& player) {
    for (const CompanionType type : std::exchange(SheetOf(player).servants, {})) {
        if (type != CompanionType::Mercenary || HasContract(player)) player.service.wanted.push_back(type);
    }
}

void ObeyAsMercenary(Zone& zone, Being& player, ByteReader& in) {
    Being* mercenary = FindCompanion(zone, player, CompanionType::Mercenary);
    if (mercenary == nullptr) return;
    if (in.U8() == kMercenaryDismiss)
        EndContract(zone, player, *mercenary);
    else
        TellMercenary(player, *mercenary);
}

void CheerUp(Zone& zone, Being& owner, const Being& homunculus, int level) {
    const int amount = 10 * level;
    owner.fight.hp = std::min(owner.fight.hp + amount, owner.fight.maxHp);
    TellPoints(owner);
    PacketWriter packet(kTellSkillUse);
    packet.U16(kCheer).U16(amount).U32(owner.id).U32(homunculus.id);
    zone.TellAround(owner, packet.U8(1));
}

constexpr ZonePacket kServantsPackets[] = {{kAskHomunculusMenu, ObeyAsHomunculus},
                                           {kAskNameHomunculus, NameHomunculus},
                                           {kAskMercenaryMenu, ObeyAsMercenary}};

}  // namespace

void TellServant(const Being& owner, const Being& servant) {
    if (servant.service.type == CompanionType::Homunculus)
        TellHomunculus(owner, servant);
    else
        TellMercenary(owner, servant);
}

void HireServant(Zone& zone, Being& owner, CompanionType type) {
    if (FindCompanion(zone, owner, type) != nullptr) return;
    Tamed& tamed = SheetOf(owner).homunculus;
    if (tamed.name.empty()) tamed.name = "Sprout";
    if (type == CompanionType::Homunculus) {
        CallCompanion(zone, owner, type, kSprout, tamed.name);
        return;
    }
    constexpr int kContract = 1800;  // seconds
    if (!HasContract(owner)) SheetOf(owner).contractEnd = platform::SecondsSince1970() + kContract;
    CallCompanion(zone, owner, type, kArcherForHire, "Wren");
}

bool UseServantSkill(Zone& zone, Being& owner, const Spell& spell) {
    const bool isCheer = spell.skillId == kCheer;
    if (!isCheer && spell.skillId != kAimedShot) return false;
    Being* servant =
        FindCompanion(zone, owner, isCheer ? CompanionType::Homunculus : CompanionType::Mercenary);
    const Being* target = zone.Find(spell.targetId);
    if (servant == nullptr || spell.level < 1 || spell.level > kLevel) return true;
    if (isCheer)
        CheerUp(zone, owner, *servant, spell.level);
    else if (target != nullptr && target->kind != nullptr && target->pose != Pose::IsDead)
        StrikeBySkill(zone, *servant, spell);
    return true;
}

constinit const ZoneSubject kServantsSubject{.packets = kServantsPackets, .step = Step, .arrive = Arrive};

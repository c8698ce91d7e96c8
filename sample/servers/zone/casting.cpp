// Casts skills, and does what each of them does to its target or to the ground.
#include <algorithm>
#include <cstdlib>
#include <utility>

#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "sample/servers/zone/character_sheet.h"
#include "sample/servers/zone/zone.h"
#include "session/skills/effect_ids.h"
#include "world/actors/actor_records.h"

namespace {

// In milliseconds. `kMotion` is the length of the animation in which an actor uses a skill, and `kFlinch`
// that of the target's flinch.
constexpr std::uint32_t kMotion = 600, kFlinch = 300;

// ---- Skills

// Hits the target with a skill and shows the hit to everybody on the map. Clients stop both actors to show
// `user` using the skill and `target` flinching. So the server has to stop them, too.
void HitWithSkill(Zone& zone, ZoneActor& user, ZoneActor& target, const Spell& spell, int damage,
                  int hits = 1) {
    // With `kHitSkill`, clients show the hit without the skill's effects. It is for actors that are hit in
    // addition to the skill's main target.
    const HitType type = hits > 1 ? kHitMulti : spell.targetId == target.id ? kHitSkillMulti : kHitSkill;
    for (ZoneActor* actor : {&user, &target}) StopWalking(zone, *actor);
    TurnTo(user, target.position.cell);
    PacketWriter packet(kTellSkillHitV2);
    packet.U16(spell.skillId).U32(user.id).U32(target.id).U32(timeGetTime());
    packet.U32(kMotion).U32(kFlinch).U32(damage).U16(spell.level).U16(hits);
    zone.SendToMapOf(user, packet.U8(type));
    ApplyDamage(zone, user, target, damage);
}

void HitWithMagic(Zone& zone, ZoneActor& user, ZoneActor& target, const Spell& spell, int hits) {
    HitWithSkill(zone, user, target, spell, hits * (8 + std::rand() % 6), hits);
}

void UseStrongBlow(Zone& zone, ZoneActor& user, const Spell& spell) {
    ZoneActor* target = zone.Find(spell.targetId);
    if (target == nullptr) return;
    HitWithSkill(zone, user, *target, spell, (10 + std::rand() % 8) * (2 + spell.level) / 2);
}

void UseSpark(Zone& zone, ZoneActor& user, const Spell& spell) {
    if (ZoneActor* target = zone.Find(spell.targetId)) HitWithMagic(zone, user, *target, spell, spell.level);
}

void UseFallingStars(Zone& zone, ZoneActor& user, const Spell& spell) {
    constexpr int kRadius = 4;
    PacketWriter packet(kTellSkillOnCell);
    packet.U16(spell.skillId).U32(user.id).U16(spell.level);
    packet.U16(spell.cell.x).U16(spell.cell.y).U32(timeGetTime());
    zone.SendToMapOf(user, packet);
    for (ZoneActor& actor : zone.GetActors()) {
        const bool isHit = actor.kind != nullptr && actor.pose != Pose::IsDead &&
                           actor.position.map == user.position.map &&
                           DistanceBetween(actor.position.cell, spell.cell) <= kRadius;
        if (isHit) HitWithMagic(zone, user, actor, spell, 1 + spell.level);
    }
}

void UseMending(Zone& zone, ZoneActor& user, const Spell& spell) {
    const int amount = 12 + 6 * spell.level;
    user.fight.hp = std::min(user.fight.hp + amount, user.fight.maxHp);
    zone.SendToMapOf(user,
                     PacketWriter(kTellEffectWithNumber).U32(user.id).U32(kHpRecoveryEffect).U32(amount));
    SendHp(user);
}

void UseGoodWishes(Zone& zone, ZoneActor& user, const Spell& spell) {
    ZoneActor* target = zone.Find(spell.targetId);
    if (target == nullptr) return;
    PacketWriter packet(kTellSkillUse);
    packet.U16(spell.skillId).U16(spell.level).U32(target->id).U32(user.id);
    zone.SendToMapOf(user, packet.U8(1));
    BlessActor(zone, *target, spell.level);
}

constexpr struct {
    int skillId;
    std::uint32_t castTime, delay;  // In milliseconds. `delay` is the cooldown after the cast.
    void (*work)(Zone&, ZoneActor& user, const Spell&);
} kSpells[] = {
    {15, 0, 0, UseStrongBlow},    {20, 1500, 2000, UseSpark},        {21, 500, 3000, UseMending},
    {34, 0, 1000, UseGoodWishes}, {83, 2500, 6000, UseFallingStars},
};

// ---- Casting

void SendSkillFailure(const ZoneActor& player, int skillId, int reason) {
    Zone::Send(player, PacketWriter(kTellSkillFailed).U16(skillId).U32(0).U8(0).U8(reason));
}

void FinishCast(Zone& zone, ZoneActor& player) {
    const Spell spell = std::exchange(player.spell, {});
    const auto row =
        std::ranges::find(kSpells, spell.skillId, &std::remove_cvref_t<decltype(kSpells[0])>::skillId);
    if (row == std::end(kSpells)) return;
    row->work(zone, player, spell);
    if (row->delay == 0) return;
    player.skillCooldowns[spell.skillId] = timeGetTime() + row->delay;
    Zone::Send(player, PacketWriter(kTellSkillDelay).U16(spell.skillId).U32(row->delay));
}

// Returns whether the player can cast the skill now. The player has to stand. If the skill has a target, it
// has to be alive and on the same map.
bool CanCast(Zone& zone, const ZoneActor& player, const Spell& spell) {
    if (player.pose != Pose::Stands) return false;
    if (spell.targetId == 0) return true;
    const ZoneActor* target = zone.Find(spell.targetId);
    return target != nullptr && target->pose != Pose::IsDead && target->position.map == player.position.map;
}

bool MeetsRequirements(Zone& zone, const ZoneActor& player, const Spell& spell) {
    const SkillKind* kind = FindSkillKind(spell.skillId);
    const int level = GetSkillLevel(player, spell.skillId);
    if (kind == nullptr || spell.level < 1 || spell.level > level || !CanCast(zone, player, spell))
        return false;
    const ZoneActor* target = zone.Find(spell.targetId);
    if (kind->type == kSkillAtActor && (target == nullptr || target->kind == nullptr)) return false;
    constexpr int kRangeTolerance = 2;  // In cells. The player may already be nearer than the server knows.
    const Cell& cell = target != nullptr ? target->position.cell : spell.cell;
    return DistanceBetween(cell, player.position.cell) <= kind->range + kRangeTolerance;
}

void BeginCast(Zone& zone, ZoneActor& player, Spell spell) {
    const auto row =
        std::ranges::find(kSpells, spell.skillId, &std::remove_cvref_t<decltype(kSpells[0])>::skillId);
    const std::uint32_t now = timeGetTime();
    const auto cooldown = player.skillCooldowns.find(spell.skillId);
    const bool isCoolingDown =
        cooldown != player.skillCooldowns.end() && !IsTimeReached(cooldown->second, now);
    if (player.spell.skillId != 0 || isCoolingDown)
        return SendSkillFailure(player, spell.skillId, kSkillNotYet);
    if (row == std::end(kSpells) || !MeetsRequirements(zone, player, spell))
        return SendSkillFailure(player, spell.skillId, kSkillFails);
    if (!SpendSp(player, GetSkillCost(*FindSkillKind(spell.skillId), spell.level)))
        return SendSkillFailure(player, spell.skillId, kSkillNeedsSp);
    StopWalking(zone, player);
    const ZoneActor* target = zone.Find(spell.targetId);
    TurnTo(player, target != nullptr ? target->position.cell : spell.cell);
    const bool isForHimself = spell.targetId == player.id;
    if (!isForHimself) player.fight.targetId = 0;
    spell.due = now + row->castTime;
    player.spell = spell;
    if (row->castTime == 0) return FinishCast(zone, player);
    PacketWriter packet(kTellCastV2);
    packet.U32(player.id).U32(spell.targetId);
    packet.U16(spell.cell.x).U16(spell.cell.y).U16(spell.skillId).U32(0);
    zone.SendToMapOf(player, packet.U32(row->castTime));
}

void UseSkillOnActor(Zone& zone, ZoneActor& player, ByteReader& in) {
    Spell spell;
    spell.level = in.U16();
    spell.skillId = in.U16();
    spell.targetId = in.I32();
    if (!UseServantSkill(zone, player, spell)) BeginCast(zone, player, spell);
}

void UseSkillOnCell(Zone& zone, ZoneActor& player, ByteReader& in) {
    Spell spell;
    spell.level = in.U16();
    spell.skillId = in.U16();
    spell.cell.x = in.U16();
    spell.cell.y = in.U16();
    BeginCast(zone, player, spell);
}

void Step(Zone& zone) {
    const std::uint32_t now = timeGetTime();
    for (ZoneActor& player : zone.GetActors()) {
        if (player.spell.skillId == 0) continue;
        if (!player.walk.path.IsEmpty() || !CanCast(zone, player, player.spell)) {
            player.spell = {};
            zone.SendToMapOf(player, PacketWriter(kTellCastCancelled).U32(player.id));
        } else if (IsTimeReached(player.spell.due, now)) {
            FinishCast(zone, player);
        }
    }
}

constexpr ZonePacket kPackets[] = {
    {kAskSkillOnActor, UseSkillOnActor},
    {kAskSkillOnCell, UseSkillOnCell},
};

}  // namespace

void AttackWithSkill(Zone& zone, ZoneActor& user, const Spell& spell) { UseStrongBlow(zone, user, spell); }

constinit const ZoneHandlers kZoneCastingHandlers{.packets = kPackets, .step = Step};

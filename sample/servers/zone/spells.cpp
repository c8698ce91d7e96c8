// Skills at work: casting, and what each does to its target or to a piece of ground.
#include <algorithm>
#include <cstdlib>
#include <utility>

#include "core/moments.h"
#include "platform/clock.h"
#include "sample/servers/zone/sheet.h"
#include "sample/servers/zone/zone.h"
#include "session/skills/effect_ids.h"
#include "world/actors/actor_records.h"

namespace {

// Takes skill requests from clients, runs the cast and applies the effect. UseOnActor and
// UseOnCell read a Spell and hand it to Begin, which checks it, spends the SP and stores it in
// player.spell with the time when it is due. Step then cancels it or passes it to Finish, which
// runs the work from kSpells and notes the delay in player.tiredOfSkills. A skill without cast
// time goes from Begin straight to Finish. A player casts one spell at a time, and a skillId of 0
// in player.spell means none.
constexpr std::uint32_t kMotion = 600, kFlinch = 300;  // milliseconds

// ---- What they do

// He takes a pose for it, and whoever it hits flinches: both stand.
void HitOne(Zone& zone, Being& user, Being& target, const Spell& spell, int damage, int hits = 1) {
    // Who is hit beside the one that the skill is aimed at shows the blow only.
    const HitType type = hits > 1 ? kHitMulti : spell.targetId == target.id ? kHitSkillMulti : kHitSkill;
    for (Being* being : {&user, &target}) Halt(zone, *being);
    TurnTo(user, target.place.cell);
    PacketWriter packet(kTellSkillHitV2);
    packet.U16(spell.skillId).U32(user.id).U32(target.id).U32(timeGetTime());
    // The damage is the sum of all hits, not the share of one.
    packet.U32(kMotion).U32(kFlinch).U32(damage).U16(spell.level).U16(hits);
    zone.TellAround(user, packet.U8(type));
    // Comes last, so that whatever Hurt sends follows the packet that shows the blow.
    Hurt(zone, user, target, damage);
}

// Rolls once, 8 to 13, and multiplies by the hits: three hits deal 24 to 39 in total.
void HitByMagic(Zone& zone, Being& user, Being& target, const Spell& spell, int hits) {
    HitOne(zone, user, target, spell, hits * (8 + std::rand() % 6), hits);
}

void Blow(Zone& zone, Being& user, const Spell& spell) {  // harder than any other
    Being* target = zone.Find(spell.targetId);
    if (target == nullptr) return;
    // Multiplies before it halves, so odd levels count in full: level 5 gives 10 * 7 / 2 = 35 up
    // to 17 * 7 / 2 = 59.
    HitOne(zone, user, *target, spell, (10 + std::rand() % 8) * (2 + spell.level) / 2);
}

void Spark(Zone& zone, Being& user, const Spell& spell) {
    if (Being* target = zone.Find(spell.targetId)) HitByMagic(zone, user, *target, spell, spell.level);
}

void FallingStars(Zone& zone, Being& user, const Spell& spell) {
    constexpr int kRadius = 4;
    PacketWriter packet(kTellSkillOnCell);
    packet.U16(spell.skillId).U32(user.id).U16(spell.level);
    packet.U16(spell.cell.x).U16(spell.cell.y).U32(timeGetTime());
    zone.TellAround(user, packet);
    // Strikes living monsters within four cells of the chosen cell, on the map where the user is
    // now. Players have no kind and are spared.
    for (Being& being : zone.Beings()) {
        const bool isHit = being.kind != nullptr && being.pose != Pose::IsDead &&
                           being.place.map == user.place.map &&
                           DistanceBetween(being.place.cell, spell.cell) <= kRadius;
        // Level 1 already makes two hits, so HitOne marks these blows as kHitMulti.
        if (isHit) HitByMagic(zone, user, being, spell, 1 + spell.level);
    }
}

// Clients see the full amount even if the maximum cuts it: at level 1, a user with 95 of 100 HP
// ends at 100 and the number shown is 18.
void Mend(Zone& zone, Being& user, const Spell& spell) {
    const int amount = 12 + 6 * spell.level;
    user.fight.hp = std::min(user.fight.hp + amount, user.fight.maxHp);
    zone.TellAround(user,
                    PacketWriter(kTellEffectWithNumber).U32(user.id).U32(kHpRecoveryEffect).U32(amount));
    TellPoints(user);
}

void WishWell(Zone& zone, Being& user, const Spell& spell) {
    Being* target = zone.Find(spell.targetId);
    if (target == nullptr) return;
    PacketWriter packet(kTellSkillUse);
    packet.U16(spell.skillId).U16(spell.level).U32(target->id).U32(user.id);
    zone.TellAround(user, packet.U8(1));
    Bless(zone, *target, spell.level);
}

// Begin refuses skills that have no row here. Levels, ranges and SP costs are in the table in
// skills.cpp, so a new active skill needs an entry in both.
constexpr struct {
    int skillId;
    std::uint32_t castTime, delay;  // milliseconds
    void (*work)(Zone&, Being& user, const Spell&);
} kSpells[] = {
    {15, 0, 0, Blow},        {20, 1500, 2000, Spark},        {21, 500, 3000, Mend},
    {34, 0, 1000, WishWell}, {83, 2500, 6000, FallingStars},
};

// ---- Casting

void TellRefusal(const Being& player, int skillId, int reason) {
    Zone::Tell(player, PacketWriter(kTellSkillFailed).U16(skillId).U32(0).U8(0).U8(reason));
}

void Finish(Zone& zone, Being& player) {
    // Emptied before the work runs, so the player no longer counts as casting and Step can't
    // finish the same spell twice.
    const Spell spell = std::exchange(player.spell, {});
    const auto row =
        std::ranges::find(kSpells, spell.skillId, &std::remove_cvref_t<decltype(kSpells[0])>::skillId);
    if (row == std::end(kSpells)) return;
    row->work(zone, player, spell);
    if (row->delay == 0) return;
    // The delay starts when the spell is finished, not when it began: a Spark begun at 10000 is
    // due at 11500, and the next is refused until at least 13500.
    player.tiredOfSkills[spell.skillId] = timeGetTime() + row->delay;
    Zone::Tell(player, PacketWriter(kTellSkillDelay).U16(spell.skillId).U32(row->delay));
}

// He stands, and whom he aims at is there.
bool CanCast(Zone& zone, const Being& player, const Spell& spell) {
    if (player.pose != Pose::Stands) return false;
    // A target of 0 stands for a skill aimed at a cell, so there is nobody to look for.
    if (spell.targetId == 0) return true;
    const Being* target = zone.Find(spell.targetId);
    return target != nullptr && target->pose != Pose::IsDead && target->place.map == player.place.map;
}

// Checks what only matters at the start: the learned level, the kind of target and the range. Step
// repeats CanCast alone, so a target that walks out of range doesn't end the cast.
bool IsAllowed(Zone& zone, const Being& player, const Spell& spell) {
    const SkillKind* kind = FindSkillKind(spell.skillId);
    const int level = GetSkillLevel(player, spell.skillId);
    if (kind == nullptr || spell.level < 1 || spell.level > level || !CanCast(zone, player, spell))
        return false;
    const Being* target = zone.Find(spell.targetId);
    // Skills of this type work on monsters only, as players have no kind.
    if (kind->type == kSkillAtActor && (target == nullptr || target->kind == nullptr)) return false;
    constexpr int kPatience = 2;  // cells: he may have come nearer than the server knows
    const Cell& cell = target != nullptr ? target->place.cell : spell.cell;
    return DistanceBetween(cell, player.place.cell) <= kind->range + kPatience;
}

void Begin(Zone& zone, Being& player, Spell spell) {
    const auto row =
        std::ranges::find(kSpells, spell.skillId, &std::remove_cvref_t<decltype(kSpells[0])>::skillId);
    const std::uint32_t now = timeGetTime();
    const auto tired = player.tiredOfSkills.find(spell.skillId);
    const bool isTired = tired != player.tiredOfSkills.end() && !HasCome(tired->second, now);
    if (player.spell.skillId != 0 || isTired) return TellRefusal(player, spell.skillId, kSkillNotYet);
    if (row == std::end(kSpells) || !IsAllowed(zone, player, spell))
        return TellRefusal(player, spell.skillId, kSkillFails);
    // The last check, so a refused skill costs no SP. IsAllowed has already turned down unknown
    // skills, so FindSkillKind isn't null here. Spark at level 5 costs 3 + 4 / 2 = 5.
    if (!SpendSp(player, GetSkillCost(*FindSkillKind(spell.skillId), spell.level)))
        return TellRefusal(player, spell.skillId, kSkillNeedsSp);
    // Step cancels the cast of anyone who still has a path, so the walk has to end first.
    Halt(zone, player);
    const Being* target = zone.Find(spell.targetId);
    TurnTo(player, target != nullptr ? target->place.cell : spell.cell);
    const bool isForHimself = spell.targetId == player.id;
    // Using a skill on anyone else or on a cell ends the current attack, while one on himself lets
    // it go on.
    if (!isForHimself) player.fight.targetId = 0;
    spell.due = now + row->castTime;
    // Stored even if there is no cast time, because Finish takes the spell from here.
    player.spell = spell;
    if (row->castTime == 0) return Finish(zone, player);
    PacketWriter packet(kTellCastV2);
    packet.U32(player.id).U32(spell.targetId);
    packet.U16(spell.cell.x).U16(spell.cell.y).U16(spell.skillId).U32(0);
    zone.TellAround(player, packet.U32(row->castTime));
}

void UseOnActor(Zone& zone, Being& player, ByteReader& in) {
    Spell spell;
    spell.level = in.U16();
    spell.skillId = in.U16();
    spell.targetId = in.I32();
    // Servants' skills get the first try, and only what UseServantSkill doesn't handle becomes a
    // spell of the player.
    if (!UseServantSkill(zone, player, spell)) Begin(zone, player, spell);
}

void UseOnCell(Zone& zone, Being& player, ByteReader& in) {
    Spell spell;
    spell.level = in.U16();
    spell.skillId = in.U16();
    spell.cell.x = in.U16();
    spell.cell.y = in.U16();
    Begin(zone, player, spell);
}

void Step(Zone& zone) {
    const std::uint32_t now = timeGetTime();
    for (Being& player : zone.Beings()) {
        if (player.spell.skillId == 0) continue;
        // Walking, leaving the standing pose or losing the target cancels the cast. The SP stay
        // spent, but no delay is noted.
        if (!player.walk.path.IsEmpty() || !CanCast(zone, player, player.spell)) {
            player.spell = {};
            zone.TellAround(player, PacketWriter(kTellCastCancelled).U32(player.id));
        } else if (HasCome(player.spell.due, now)) {
            Finish(zone, player);
        }
    }
}

constexpr ZonePacket kSpellsPackets[] = {
    {kAskSkillOnActor, UseOnActor},
    {kAskSkillOnCell, UseOnCell},
};

}  // namespace

// Skips Begin and Finish, so there is no check of level or range, no SP cost and no delay. The
// caller has to decide whether the blow is allowed.
void StrikeBySkill(Zone& zone, Being& user, const Spell& spell) { Blow(zone, user, spell); }

constinit const ZoneSubject kSpellsSubject{.packets = kSpellsPackets, .step = Step};

// The numbers of a player's character: HP and SP, stats, levels, and the weight of the items.
#include <algorithm>
#include <utility>

#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "sample/servers/accounts.h"
#include "sample/servers/zone/zone.h"
#include "shell/packet_values.h"

namespace {

// Keeps the numbers of a character up to date and tells the client about each change. Stats, base
// level and SP are in the account's character, while job level and points to spend are in its
// `CharacterSheet`; HP in play is in the actor's `fight`. When a map has loaded, the client gets
// the full set, and later only what changes. `Step` reports the weight and restores HP and SP, and
// raised stats or new levels lead to a new `SendStats`.
enum Stat { kStrength, kAgility, kVitality, kIntelligence, kDexterity, kLuck, kStats };
constexpr int kHighestStat = 99, kHighestJobLevel = 10;
// The weight that each character can carry. Players see it as 2000, because packets hold ten times the
// visible weight.
constexpr int kMaxWeight = 20000;

void SendValue(const ZoneActor& player, PlayerValue type, int number) {
    Zone::Send(player, PacketWriter(kTellPlayerValue).U16(type).U32(number));
}
void SendLargeValue(const ZoneActor& player, PlayerValue type, int number) {
    Zone::Send(player, PacketWriter(kTellLongPlayerValue).U16(type).U32(number));
}

// Grows with the square of the level: 40 at level 1, 1000 at level 5. Job levels need half of it.
int GetNextExp(int level) { return 40 * level * level; }
// The cost rises by 1 every ten points: 2 for a stat of 1 to 10, 3 from 11, and 11 for raising 98.
int GetStatCost(int stat) { return 2 + (stat - 1) / 10; }

void SendExp(const ZoneActor& player, const CHARACTER_INFO& character) {
    const CharacterSheet& sheet = GetSheet(player);
    SendLargeValue(player, kValueNextBaseExp, GetNextExp(character.baseLevel));
    SendLargeValue(player, kValueNextJobExp, GetNextExp(sheet.jobLevel) / 2);
    SendLargeValue(player, kValueBaseExp, character.baseExp);
    SendLargeValue(player, kValueJobExp, sheet.jobExp);
}

// ---- Stats

void RaiseStat(Zone&, ZoneActor& player, ByteReader& in) {
    const int type = in.U16(), stat = type - kValueFirstStat;
    CHARACTER_INFO* const character = player.account->FindCharacter(player.characterId);
    if (character == nullptr) return;
    CharacterSheet& sheet = GetSheet(player);
    int raised = 0;
    // Raises the stat point by point, because the cost can change on the way. With 5 status
    // points, a stat of 10 rises to 11 for 2 and to 12 for 3. The check of `stat` guards the array
    // against types that are no stat.
    for (int left = in.U8(); left > 0 && stat >= 0 && stat < kStats; --left) {
        std::uint8_t& value = character->stats[stat];
        if (value >= kHighestStat || sheet.statusPoints < GetStatCost(value)) break;
        // Must come before the stat is raised, since the cost depends on the old value.
        sheet.statusPoints -= GetStatCost(value);
        ++value;
        ++raised;
    }
    const int value = stat >= 0 && stat < kStats ? character->stats[stat] : 0;
    // Also sent if nothing was raised, with the present value, or 0 for an unknown stat.
    Zone::Send(player, PacketWriter(kTellStatRaised).U16(type).U8(raised > 0).U8(value));
    if (raised > 0) SendStats(player);
}

// ---- Values sent on each map, and recovery

void OnMapLoaded(Zone&, ZoneActor& player) {
    const CHARACTER_INFO* character = player.account->FindCharacter(player.characterId);
    if (character == nullptr) return;
    SendValue(player, kValueSpeed, player.walk.speed);
    SendValue(player, kValueMaxWeight, kMaxWeight);
    // Remembered, so that `SendWeightIfChanged` stays silent until the weight differs from this
    // one.
    player.sentWeight = GetWeight(GetInventory(player));
    SendValue(player, kValueWeight, player.sentWeight);
    SendValue(player, kValueMaxSp, character->maxSp);
    SendValue(player, kValueSp, character->sp);
    SendHp(player);
    SendValue(player, kValueJobLevel, GetSheet(player).jobLevel);
    SendExp(player, *character);
    SendLargeValue(player, kValueZeny, GetInventory(player).zeny);
    SendStats(player);
    SendSkillPoints(player);
}

void SendWeightIfChanged(ZoneActor& player) {
    const int weight = GetWeight(GetInventory(player));
    // `isOnMap` must be checked first. Between maps the old weight is then kept, and the change is
    // sent once the player is on a map.
    if (player.isOnMap && std::exchange(player.sentWeight, weight) != weight)
        SendValue(player, kValueWeight, weight);
}

// Restores a few HP and 1 SP.
void RecoverPoints(ZoneActor& player, CHARACTER_INFO& character) {
    constexpr int kRecoveriesToFullHp = 40;
    Fight& fight = player.fight;
    if (fight.hp < fight.maxHp) {
        // Adds a fortieth of the maximum, but at least 1, and stops at the maximum: 10 of 400, and
        // 1 of 30, where the division gives 0.
        fight.hp = std::min(fight.hp + std::max(fight.maxHp / kRecoveriesToFullHp, 1), fight.maxHp);
        SendHp(player);
    }
    if (character.sp < character.maxSp) {
        ++character.sp;
        SendValue(player, kValueSp, character.sp);
    }
}

void Step(Zone& zone) {
    constexpr std::uint32_t kEvery = 2000;  // The time between two recoveries of HP and SP, in milliseconds.
    const std::uint32_t now = timeGetTime();
    for (ZoneActor& player : zone.GetActors()) {
        // Actors without an account have no character or sheet to read.
        if (player.account == nullptr) continue;
        // Checked in each step, while recovery waits for its time.
        SendWeightIfChanged(player);
        if (!IsTimeReached(player.condition.nextRecovery, now)) continue;
        // Counts from now and not from the time that was due, so a late step does not bring
        // several recoveries in a row. The time also moves on for dead players, who recover
        // nothing.
        player.condition.nextRecovery = now + kEvery;
        CHARACTER_INFO* const character = player.account->FindCharacter(player.characterId);
        if (character != nullptr && player.pose != Pose::IsDead) RecoverPoints(player, *character);
    }
}

constexpr ZonePacket kPackets[] = {{kAskRaiseStat, RaiseStat}};

}  // namespace

// The player must have an account. The result belongs to that account and can be changed through
// it, even though the actor is const.
CharacterSheet& GetSheet(const ZoneActor& player) { return player.account->sheets[player.characterId]; }

// Actors without an account or character count as level 1.
int GetLevel(const ZoneActor& actor) {
    const CHARACTER_INFO* const character =
        actor.account == nullptr ? nullptr : actor.account->FindCharacter(actor.characterId);
    return character == nullptr ? 1 : character->baseLevel;
}

void SendStats(ZoneActor& player) {
    const CHARACTER_INFO* const character = player.account->FindCharacter(player.characterId);
    if (character == nullptr) return;
    const auto& stats = character->stats;
    const EquipmentBonus gear = GetEquipmentBonus(player);
    // A fifth is added, rounded down: an intelligence of 27 gives 27 + 5 = 32.
    const int level = character->baseLevel, magic = stats[kIntelligence] + stats[kIntelligence] / 5;
    // The order is that of the packet, so values must not be moved. At the highest agility, 99,
    // the entry that starts from 600 is still 204.
    const int derived[] = {stats[kStrength] + level / 4,
                           gear.attack,
                           magic + 2,
                           magic,
                           gear.defence,
                           stats[kVitality],
                           0,
                           stats[kIntelligence],
                           level + stats[kDexterity],
                           level + stats[kAgility],
                           1 + stats[kLuck] / 10,
                           1 + stats[kLuck] / 3,
                           600 - 4 * stats[kAgility],
                           0};
    PacketWriter packet(kTellStats);
    packet.U16(GetSheet(player).statusPoints);
    for (const std::uint8_t stat : stats) packet.U8(stat).U8(GetStatCost(stat));
    for (const int value : derived) packet.U16(value);
    Zone::Send(player, packet);
}

bool SpendSp(const ZoneActor& player, int amount) {
    CHARACTER_INFO* const character = player.account->FindCharacter(player.characterId);
    // Nothing is taken if the SP do not suffice, so callers can spend first and act only on
    // success.
    if (character == nullptr || character->sp < amount) return false;
    character->sp = static_cast<decltype(character->sp)>(character->sp - amount);
    SendValue(player, kValueSp, character->sp);
    return true;
}

bool CarriesTooMuchToFight(ZoneActor& player) {
    // True from nine tenths of the maximum, which is 18000. Both sides are multiplied to stay with
    // whole numbers.
    return GetWeight(GetInventory(player)) * 10 >= kMaxWeight * 9;
}

void SendHp(const ZoneActor& player) {
    SendValue(player, kValueMaxHp, player.fight.maxHp);
    SendValue(player, kValueHp, player.fight.hp);
}

// A new base level restores all HP. New levels also bring points for stats or skills.
void AddExperience(Zone&, ZoneActor& player, int experience) {
    CHARACTER_INFO* const character = player.account->FindCharacter(player.characterId);
    if (character == nullptr) return;
    CharacterSheet& sheet = GetSheet(player);
    character->baseExp += experience;
    // A call brings at most one base level, and experience beyond it is dropped: at level 5, 990 +
    // 50 passes 1000 and leaves level 6 with 0.
    if (character->baseExp >= GetNextExp(character->baseLevel)) {
        character->baseExp = 0;
        SendValue(player, kValueBaseLevel, ++character->baseLevel);
        sheet.statusPoints += 3;
        player.fight.maxHp += 8;
        // HP are kept in both the fight and the character, so both must get the new maximum.
        player.fight.hp = character->hp = character->maxHp = player.fight.maxHp;
        SendHp(player);
        SendStats(player);
    }
    sheet.jobExp += experience;
    // The threshold must match the one in `SendExp`. At job level 10, experience still adds up but
    // brings no new level.
    if (sheet.jobExp >= GetNextExp(sheet.jobLevel) / 2 && sheet.jobLevel < kHighestJobLevel) {
        sheet.jobExp = 0;
        SendValue(player, kValueJobLevel, ++sheet.jobLevel);
        ++sheet.skillPoints;
        SendSkillPoints(player);
    }
    // Sent last, so that the next thresholds belong to the new levels.
    SendExp(player, *character);
}

constinit const ZoneHandlers kZonePlayerStatHandlers{
    .packets = kPackets, .step = Step, .onMapLoaded = OnMapLoaded};

// The numbers of a player's character: his strength, his level, what he can carry.
#include <algorithm>
#include <utility>

#include "core/moments.h"
#include "platform/clock.h"
#include "sample/servers/accounts.h"
#include "sample/servers/zone/zone.h"
#include "shell/packet_words.h"

namespace {

// Changes the numbers of a character and tells the player's client about them. Some are kept in
// the account's CHARACTER_INFO, some in the Sheet, and the current health in the being's Fight.
// Arrive sends the whole set once, and after that the code that changes a number sends it as well.
// RaiseStat, SpendSp and LearnFrom react to events, while Step watches the weight and lets health
// and SP come back over time. The order of the stats here is also their order in the character's
// array and in the packets.
enum Stat { kStrength, kAgility, kVitality, kIntelligence, kDexterity, kLuck, kStats };
constexpr int kHighestStat = 99, kHighestJobLevel = 10;
constexpr int kCarries = 20000;  // everybody, in tenths

void TellNumber(const Being& player, PlayerNumber type, int number) {
    Zone::Tell(player, PacketWriter(kTellNumber).U16(type).U32(number));
}
void TellLongNumber(const Being& player, PlayerNumber type, int number) {
    Zone::Tell(player, PacketWriter(kTellLongNumber).U16(type).U32(number));
}

// Level 1 needs 40, level 2 needs 160, and level 10 needs 4000. Job levels take half of this.
int GetNextExp(int level) { return 40 * level * level; }
// The price of the next point, which rises by one after every ten: 2 for a stat from 1 to 10, 3
// from 11, and 11 at 98.
int GetCost(int stat) { return 2 + (stat - 1) / 10; }

void TellExp(const Being& player, const CHARACTER_INFO& character) {
    const Sheet& sheet = SheetOf(player);
    TellLongNumber(player, kNumberNextBaseExp, GetNextExp(character.baseLevel));
    TellLongNumber(player, kNumberNextJobExp, GetNextExp(sheet.jobLevel) / 2);
    TellLongNumber(player, kNumberBaseExp, character.baseExp);
    TellLongNumber(player, kNumberJobExp, sheet.jobExp);
}

// ---- Stats

void RaiseStat(Zone&, Being& player, ByteReader& in) {
    // The client names a stat by its number in the packets, which count up from kNumberFirstStat.
    // Another type gives an index out of range, which the loop and the answer below both check
    // before touching the array.
    const int type = in.U16(), stat = type - kNumberFirstStat;
    CHARACTER_INFO* const character = player.account->FindCharacter(player.characterId);
    if (character == nullptr) return;
    Sheet& sheet = SheetOf(player);
    int raised = 0;
    // Points are bought one by one because the price can rise on the way. With 5 status points, a
    // stat of 10 costs 2 and then 3, and ends at 12, however many more were asked for.
    for (int left = in.U8(); left > 0 && stat >= 0 && stat < kStats; --left) {
        std::uint8_t& value = character->stats[stat];
        if (value >= kHighestStat || sheet.statusPoints < GetCost(value)) break;
        sheet.statusPoints -= GetCost(value);
        ++value;
        ++raised;
    }
    const int value = stat >= 0 && stat < kStats ? character->stats[stat] : 0;
    // Reaching only a part of the wish counts as a success too. The value tells the client how far
    // it went.
    Zone::Tell(player, PacketWriter(kTellStatRaised).U16(type).U8(raised > 0).U8(value));
    if (raised > 0) TellStats(player);
}

// ---- Arrival

void Arrive(Zone&, Being& player) {
    const CHARACTER_INFO* character = player.account->FindCharacter(player.characterId);
    if (character == nullptr) return;
    TellNumber(player, kNumberSpeed, player.walk.speed);
    TellNumber(player, kNumberMaxWeight, kCarries);
    // Remembered, so that FollowWeight stays silent until the weight changes.
    player.toldWeight = WeightOf(BagOf(player));
    TellNumber(player, kNumberWeight, player.toldWeight);
    TellNumber(player, kNumberMaxSp, character->maxSp);
    TellNumber(player, kNumberSp, character->sp);
    TellPoints(player);
    TellNumber(player, kNumberJobLevel, SheetOf(player).jobLevel);
    TellExp(player, *character);
    TellLongNumber(player, kNumberZeny, BagOf(player).zeny);
    TellStats(player);
    TellSkillPoints(player);
}

void FollowWeight(Being& player) {
    const int weight = WeightOf(BagOf(player));
    // The order of the conditions matters. While the player loads a map, the remembered weight is
    // left alone, so a change in that time is still sent afterwards.
    if (player.isOnMap && std::exchange(player.toldWeight, weight) != weight)
        TellNumber(player, kNumberWeight, weight);
}

// Some of his strength comes back by itself.
void Recover(Being& player, CHARACTER_INFO& character) {
    constexpr int kBreaths = 40;  // until all his health is back
    Fight& fight = player.fight;
    if (fight.hp < fight.maxHp) {
        // A maximum of 100 gives 100 / 40 = 2 per turn. Below 40 the division gives 0, so at least
        // 1 is added, and the sum stops at the maximum.
        fight.hp = std::min(fight.hp + std::max(fight.maxHp / kBreaths, 1), fight.maxHp);
        TellPoints(player);
    }
    if (character.sp < character.maxSp) {
        ++character.sp;
        TellNumber(player, kNumberSp, character.sp);
    }
}

void Step(Zone& zone) {
    constexpr std::uint32_t kEvery = 2000;  // milliseconds
    const std::uint32_t now = timeGetTime();
    for (Being& player : zone.Beings()) {
        // Beings without an account have no sheet and no client to tell.
        if (player.account == nullptr) continue;
        FollowWeight(player);
        // The weight is followed at each call, but recovery waits for its time.
        if (!HasCome(player.condition.nextBreath, now)) continue;
        // Set for the dead as well, who just don't recover when their turn comes.
        player.condition.nextBreath = now + kEvery;
        CHARACTER_INFO* const character = player.account->FindCharacter(player.characterId);
        if (character != nullptr && player.pose != Pose::IsDead) Recover(player, *character);
    }
}

constexpr ZonePacket kNumbersPackets[] = {{kAskRaiseStat, RaiseStat}};

}  // namespace

// The being must have an account. The reference leads into that account, so changes made through
// it last.
Sheet& SheetOf(const Being& player) { return player.account->sheets[player.characterId]; }

// Beings without an account or a known character count as level 1.
int LevelOf(const Being& being) {
    const CHARACTER_INFO* const character =
        being.account == nullptr ? nullptr : being.account->FindCharacter(being.characterId);
    return character == nullptr ? 1 : character->baseLevel;
}

void TellStats(Being& player) {
    const CHARACTER_INFO* const character = player.account->FindCharacter(player.characterId);
    if (character == nullptr) return;
    const auto& stats = character->stats;
    const Strength gear = GearOf(player);
    // A fifth is added on top, rounded down: an intelligence of 32 gives 38.
    const int level = character->baseLevel, magic = stats[kIntelligence] + stats[kIntelligence] / 5;
    // The packet takes these values in exactly this order, so none may be moved or dropped. An
    // agility of 50 gives 600 - 200 = 400 in the last entry but one, and a luck of 30 gives 4 and
    // 11.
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
    packet.U16(SheetOf(player).statusPoints);
    // Each stat is followed by the price of its next point.
    for (const std::uint8_t stat : stats) packet.U8(stat).U8(GetCost(stat));
    for (const int value : derived) packet.U16(value);
    Zone::Tell(player, packet);
}

// Takes the whole amount or nothing. Callers must act on the result, because false means that
// nothing was paid.
bool SpendSp(const Being& player, int amount) {
    CHARACTER_INFO* const character = player.account->FindCharacter(player.characterId);
    if (character == nullptr || character->sp < amount) return false;
    character->sp = static_cast<decltype(character->sp)>(character->sp - amount);
    TellNumber(player, kNumberSp, character->sp);
    return true;
}

// The limit is nine tenths of kCarries, and reaching it is enough: 18000 is too much, 17999 is
// not.
bool CarriesTooMuchToFight(Being& player) { return WeightOf(BagOf(player)) * 10 >= kCarries * 9; }

void TellPoints(const Being& player) {
    TellNumber(player, kNumberMaxHp, player.fight.maxHp);
    TellNumber(player, kNumberHp, player.fight.hp);
}

// A new level heals, and brings points to spend.
void LearnFrom(Zone&, Being& player, int experience) {
    CHARACTER_INFO* const character = player.account->FindCharacter(player.characterId);
    if (character == nullptr) return;
    Sheet& sheet = SheetOf(player);
    character->baseExp += experience;
    // One call brings one level at most, and what is left over is dropped: at level 1, 30 and a
    // gain of 50 make 80, which passes 40, and the count restarts at 0.
    if (character->baseExp >= GetNextExp(character->baseLevel)) {
        character->baseExp = 0;
        TellNumber(player, kNumberBaseLevel, ++character->baseLevel);
        sheet.statusPoints += 3;
        player.fight.maxHp += 8;
        // The character's record gets the new maximum along with the fight, so that both agree.
        player.fight.hp = character->hp = character->maxHp = player.fight.maxHp;
        TellPoints(player);
        TellStats(player);
    }
    sheet.jobExp += experience;
    // At the highest job level the experience still adds up but no longer raises anything.
    if (sheet.jobExp >= GetNextExp(sheet.jobLevel) / 2 && sheet.jobLevel < kHighestJobLevel) {
        sheet.jobExp = 0;
        TellNumber(player, kNumberJobLevel, ++sheet.jobLevel);
        ++sheet.skillPoints;
        TellSkillPoints(player);
    }
    // Sent last, when levels and counts are final, so that the client gets the thresholds of the
    // new levels.
    TellExp(player, *character);
}

constinit const ZoneSubject kNumbersSubject{.packets = kNumbersPackets, .step = Step, .arrive = Arrive};

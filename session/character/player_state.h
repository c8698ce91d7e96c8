// The values and the appearance of the player's character, as the server sends them.
#pragma once

#include <array>
#include <cstdint>
#include <string>

// In the order of the numbers that these values have in packets (13 to 18), and of the arrays of
// `PlayerStats`.
enum class PlayerStat { Strength, Agility, Vitality, Intelligence, Dexterity, Luck };

struct PlayerStats {
    std::array<int, 6> base{};
    std::array<int, 6> bonus{};
    std::array<int, 6> raiseCost{2, 2, 2, 2, 2, 2};

    bool operator==(const PlayerStats&) const = default;
};

// In the order of the numbers that these values have in packets (41 to 54), and of `PlayerStatus::derived`.
enum class DerivedStat {
    Attack,
    AttackBonus,
    MagicAttackBonus,
    MagicAttack,
    Defence,
    DefenceBonus,
    MagicDefence,
    MagicDefenceBonus,
    Hit,
    Flee,
    FleeBonus,
    Critical,
    AttackDelay,
    Last,  // Has the number 54 in packets. No window shows this value.
};

struct PlayerStatus {
    int speed = 0;  // In milliseconds per cell.
    int baseExp = 0;
    int nextBaseExp = 999999;
    int jobExp = 0;
    int nextJobExp = 999999;
    int status3 = 0;  // Has the number 3 in packets. No window shows this value.
    int manner = 0;   // The player's honour. It is negative while the player is punished.
    int statusPoints = 0;
    int baseLevel = 0;
    int skillPoints = 0;
    int guildSkillPoints = 0;
    int homunSkillPoints = 0;
    int jobLevel = 0;
    PlayerStats stats;
    std::array<int, 14> derived{};
    int attackRange = 0;  // In cells.
    int weight = 0;
    int maxWeight = 0;
    // Whether the server must be notified when the cast bar over the player disappears.
    bool reportsCastBar = false;

    bool operator==(const PlayerStatus&) const = default;
};

struct PlayerAppearance {
    int head = 0;
    int weapon = 0;
    int shield = 0;
    std::array<int, 3> accessories{};  // The lower, the upper and the middle headgear.
    int headPalette = 0;
    int bodyPalette = 0;
    int robe = 0;
    int bodyState = 0;
    std::uint32_t healthState = 0;
    int spriteJob = -1;  // The job whose sprite is drawn instead of the player's own, or -1.

    bool operator==(const PlayerAppearance&) const = default;
};

// The character whose equipment is shown in the window for other players' equipment. The items are in
// `Equipment`.
struct ViewedPlayer {
    std::string name;
    int job = 0;
    int sex = 0;
    int head = 0;
    std::array<int, 3> accessories{};
    int headPalette = 0;
    int bodyPalette = 0;
    int robe = 0;
};

// A status effect of the player, and when it ends.
struct TimedStatus {
    static constexpr std::uint32_t kNoEnd = 999999;

    int statusId = 0;
    std::uint32_t endTime = 0;
    int value = 0;

    bool HasEnd() const { return endTime != 0 && endTime != kNoEnd; }
};

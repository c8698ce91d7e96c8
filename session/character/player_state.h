// The numbers of the player's character sheet and his look, as the packets deliver them.
#pragma once

#include <array>
#include <cstdint>
#include <string>

// In the order of the server's status types, 13 to 18, and of the arrays of `PlayerStats`.
enum class PlayerStat { Strength, Agility, Vitality, Intelligence, Dexterity, Luck };

struct PlayerStats {
    std::array<int, 6> base{};
    std::array<int, 6> bonus{};
    std::array<int, 6> raiseCost{2, 2, 2, 2, 2, 2};

    bool operator==(const PlayerStats&) const = default;
};

// In the order of the server's status types, 41 to 54, and of `PlayerStatus::derived`.
enum class DerivedValue {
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
    Last,  // which no window shows
};

struct PlayerStatus {
    int speed = 0;  // milliseconds a cell
    int baseExp = 0;
    int nextBaseExp = 999999;
    int jobExp = 0;
    int nextJobExp = 999999;
    int status3 = 0;  // status type 3, which no window shows
    int manner = 0;   // status type 4, the player's honour: below 0 while he is punished
    int statusPoints = 0;
    int baseLevel = 0;
    int skillPoints = 0;
    int guildSkillPoints = 0;
    int homunSkillPoints = 0;
    int jobLevel = 0;
    PlayerStats stats;
    std::array<int, 14> derived{};
    int attackRange = 0;  // cells
    int weight = 0;
    int maxWeight = 0;
    bool reportsCastBar = false;  // the server waits to hear that the bar over the player is gone

    bool operator==(const PlayerStatus&) const = default;
};

struct PlayerLook {
    int head = 0;
    int weapon = 0;
    int shield = 0;
    std::array<int, 3> accessories{};  // lower, upper, middle
    int headPalette = 0;
    int bodyPalette = 0;
    int robe = 0;
    int bodyState = 0;
    std::uint32_t healthState = 0;
    int spriteJob = -1;  // whose sprite replaces the player's own; -1: none

    bool operator==(const PlayerLook&) const = default;
};

// Another player whose equipment the player looks at; what he wears is in `Equipment`.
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

// A status effect of the player that runs out.
struct TimedStatus {
    static constexpr std::uint32_t kNoEnd = 999999;

    int statusId = 0;
    std::uint32_t endTime = 0;
    int value = 0;

    bool HasEnd() const { return endTime != 0 && endTime != kNoEnd; }
};

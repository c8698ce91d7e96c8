// What the servers store of a character besides its record in the character list: skills, companions, cart,
// shortcuts.
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <optional>
#include <vector>

#include "sample/servers/zone/companions.h"
#include "sample/servers/zone/innkeeper.h"
#include "session/skills/skill_info.h"
#include "world/space/cells.h"

struct ZoneActor;
class Zone;

struct CharacterSheet {
    static constexpr std::size_t kShortcuts = 38, kShortcutBytes = 7;

    int statusPoints = 12, skillPoints = 3;
    int jobLevel = 1, jobExp = 0;
    std::map<int, int> skills;  // The level of each skill, by its id.
    // The cell on which the character appears at the next login. The map's name is in `CHARACTER_INFO`.
    std::optional<Cell> leftAt;
    CompanionRecord pet, homunculus;
    // The homunculus and the mercenary that were with the player at the last logout. They return with the
    // player.
    std::vector<CompanionType> servants;
    long long contractEnd = 0;  // When the mercenary's contract ends, in seconds since 1970.
    HareHunt hunt;
    bool hasCart = false;  // Carts are lent. The items stay in the cart when the player gives it back.
    std::array<std::array<std::uint8_t, kShortcutBytes>, kShortcuts> shortcuts{};
};
CharacterSheet& GetSheet(const ZoneActor& player);

// Defined in player_stats.cpp. Call this when the player has defeated a monster.
void AddExperience(Zone& zone, ZoneActor& player, int experience);
int GetLevel(const ZoneActor& actor);  // Returns 1 for actors without an account.
bool CarriesTooMuchToFight(ZoneActor& player);
void SendSkillPoints(const ZoneActor& player);
// Sends the stats and all values that depend on them and on the equipment.
void SendStats(ZoneActor& player);

// What players need before they can learn a skill: another skill, with at least this level.
struct SkillNeed {
    int skillId = 0, level = 0;
};
// A skill that players can learn.
struct SkillKind {
    int id;
    SkillType type;
    int maxLevel;
    int cost;   // In SP, at the first level.
    int range;  // In cells.
    int job;    // The job that teaches the skill. 0 if everybody can learn it.
    SkillNeed need{};
};
const SkillKind* FindSkillKind(int skillId);  // Defined in skills.cpp. Returns null for an unknown id.
int GetSkillLevel(const ZoneActor& player, int skillId);
int GetSkillCost(const SkillKind& kind, int level);

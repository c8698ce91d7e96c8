// What a character has learned, beside what the character list shows of him.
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
    std::map<int, int> skills;   // levels
    std::optional<Cell> leftAt;  // where he comes back, on the map that his record names
    CompanionRecord pet, homunculus;
    std::vector<CompanionType> servants;  // who went with him when he left: they come back with him
    long long contractEnd = 0;            // of his mercenary, in seconds since 1970
    HareHunt hunt;
    bool hasCart = false;  // a lent one: what is in it stays there when it goes back
    std::array<std::array<std::uint8_t, kShortcutBytes>, kShortcuts> shortcuts{};
};
CharacterSheet& GetSheet(const ZoneActor& player);

void AddExperience(Zone& zone, ZoneActor& player, int experience);  // player_stats.cpp: a victory
int GetLevel(const ZoneActor& actor);                               // 1 of whom nobody plays
bool CarriesTooMuchToFight(ZoneActor& player);
void SendSkillPoints(const ZoneActor& player);
void SendStats(ZoneActor& player);  // and what follows from them and his gear

// A skill that players can learn.
struct SkillNeed {
    int skillId = 0, level = 0;
};
struct SkillKind {
    int id;
    SkillType type;
    int maxLevel;
    int cost;   // at the first level
    int range;  // cells
    int job;    // that teaches it; 0: everybody learns it
    SkillNeed need{};
};
const SkillKind* FindSkillKind(int skillId);  // skills.cpp; null: there is none
int GetSkillLevel(const ZoneActor& player, int skillId);
int GetSkillCost(const SkillKind& kind, int level);

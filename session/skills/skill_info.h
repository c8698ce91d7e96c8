// A skill as the server sends it, and what the data files and tables contain about skills.
#pragma once

#include <string>
#include <vector>

struct NeededSkill {
    int skillId = 0;
    int level = 0;
};

// How a skill is aimed.
enum SkillType : int {
    kSkillPassive = 0,
    kSkillAtActor = 1,
    kSkillAtCell = 2,
    kSkillAtSelf = 4,
    // The player can choose the skill, but can't click an actor or a cell as its target.
    kSkillAtNothing = 8,
    kSkillAtActorOrSelf = 16,
    kSkillAtTrap = 32,
};

struct SkillInfo {
    int id = 0;
    SkillType type = kSkillPassive;
    int level = 0;
    int spCost = 0;
    int range = 0;
    bool isUpgradable = false;
    std::string name = "Unknown-Skill";  // The internal name, which is also the name of its icon.

    // --- The skill's entry in the skill tree. Only set in the lists `SkillBook::trees`.
    int treePos = 0;  // The skill's cell in the tree. Always -1 in the list `SkillBook::others`.
    int maxLevel = 0;
    bool isTreeUpgradable = false;
    std::vector<NeededSkill> needs;
};

std::string GetSkillIdName(int skillId);  // Returns the internal name.
std::string GetSkillName(int skillId);    // Returns the name that players read.
int GetSpCostAtLevel(int skillId, int level);
// Returns whether the player can choose the level at which the skill is used.
bool IsLevelUseSkill(int skillId);

bool IsSupportSkill(int skillId);  // Returns whether the skill can be aimed at another player.
// Returns whether the skill costs a percentage of the spell points, not a fixed number.
bool CostsPercentOfSp(int skillId);

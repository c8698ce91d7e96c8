// A skill as the server reports it, and what the data files and tables know of skills by their ids.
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
    kSkillAtNothing = 8,  // no click finds it a target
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
    std::string name = "Unknown-Skill";  // the internal name, which is also its icon's

    // What the trees know of it.
    int treePos = 0;  // its cell; -1 when no tree holds it
    int maxLevel = 0;
    bool isTreeUpgradable = false;
    std::vector<NeededSkill> needs;
};

std::string GetSkillIdName(int skillId);  // the internal name
std::string GetSkillName(int skillId);    // for the player to read
int GetSpCostAtLevel(int skillId, int level);
bool IsLevelUseSkill(int skillId);  // the player chooses the level at which it is used

bool IsSupportSkill(int skillId);  // may be aimed at another player
bool CostsShareOfSp(int skillId);  // a part of a hundred, not a number of points

// The skill levels that the player has planned in the skill window, but not yet requested from the server.
#pragma once

#include <vector>

#include "session/skills/skill_info.h"

// The skills that a skill needs, each with the level that is needed. The skill itself comes last. Its level
// is 0, because no particular level of it is needed.
using Prerequisites = std::vector<NeededSkill>;
Prerequisites BuildPrerequisiteList(const SkillInfo& skill);

class SkillPlan {
public:
    void Reset();                                    // Drops the plan. The player has all skill points again.
    int GetPoints() const { return m_skillPoints; }  // The skill points that the plan leaves.
    bool IsEmpty() const { return m_raises.empty(); }
    // Returns the planned level, or the current one if no other is planned.
    int GetLevel(const SkillInfo& skill) const;

    bool Raise(const SkillInfo& skill);  // Raises a skill by one level. Returns false if that isn't possible.
    // Raises everything that the skill needs, and then the skill itself, as far as the points suffice.
    bool RaiseWithPrerequisites(const Prerequisites& needs);
    // Requests each planned level from the server, in the order in which the player has planned them.
    void Send();

private:
    void RaiseBy(const SkillInfo& skill, int levels);

    int m_skillPoints = 0;
    std::vector<NeededSkill> m_raises;  // The planned levels.
};

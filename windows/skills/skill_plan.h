// The skill points that the player has spent in the skill window, but not yet asked the server for.
#pragma once

#include <span>
#include <vector>

#include "session/skills/skill_info.h"

// The skills that one needs, with their levels, and the skill itself (level 0) at the end.
using Prerequisites = std::vector<NeededSkill>;
Prerequisites BuildPrerequisiteList(const SkillInfo& skill);

class SkillPlan {
public:
    void Reset();                                    // as the session has it
    int GetPoints() const { return m_skillPoints; }  // that are left
    bool IsEmpty() const { return m_raises.empty(); }
    int GetLevel(const SkillInfo& skill) const;  // the planned one, or that of the session's record

    bool Raise(const SkillInfo& skill);                       // by one level; false: it can't be
    bool RaiseWithPrerequisites(const Prerequisites& needs);  // first what it needs, as far as the points go
    void Send();  // asks the server for each level, in the order of the player's wishes

private:
    void RaiseBy(const SkillInfo& skill, int levels);

    int m_skillPoints = 0;
    std::vector<NeededSkill> m_raises;  // the new levels
};

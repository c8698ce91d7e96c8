// Skill points that the player has spent, while the server hasn't answered yet. Until then, levels and points
// look unchanged, but the player can't spend the same points again, not even in a newly opened window.
#pragma once

#include <algorithm>

#include "session/pending_request.h"
#include "session/skills/skill_list.h"

class PendingSkillRaise {
public:
    void Begin(const SkillList& skills, int points) {
        m_skills = skills;
        m_points = points;
        m_request.Begin();
    }
    // Returns whether the request is still pending. It ends when the current skills or points differ from
    // those at its start, or after its timeout. Unchanged skills and points don't end it, because the server
    // may have sent them before it received the request.
    bool IsWaiting(const SkillList& skills, int points) const {
        const auto isSame = [](const SkillInfo& now, const SkillInfo& then) {
            return now.id == then.id && now.level == then.level;
        };
        return points == m_points && std::ranges::equal(skills, m_skills, isSame) && m_request.IsWaiting();
    }

private:
    SkillList m_skills;
    int m_points = 0;
    PendingRequest<Repeat::CostsPlayer> m_request;
};

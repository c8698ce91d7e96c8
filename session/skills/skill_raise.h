// Points that are on their way into skills. Until the server tells what has come of them, the player sees
// levels and points as they were, and must not spend these again: not even in a window that he opens anew.
#pragma once

#include <algorithm>

#include "session/awaited.h"
#include "session/skills/skill_list.h"

class SkillRaise {
public:
    void Begin(const SkillList& skills, int points) {
        m_skills = skills;
        m_points = points;
        m_request.Begin();
    }
    // With what is known now. A list that is merely told again may be older than the request.
    bool IsWaiting(const SkillList& skills, int points) const {
        const auto isSame = [](const SkillInfo& now, const SkillInfo& then) {
            return now.id == then.id && now.level == then.level;
        };
        return points == m_points && std::ranges::equal(skills, m_skills, isSame) && m_request.IsWaiting();
    }

private:
    SkillList m_skills;
    int m_points = 0;
    Awaited<Repeat::Costs> m_request;
};

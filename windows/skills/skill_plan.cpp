/*
 * Keeps planned levels apart from those in the session, and pays for them from its own count of
 * points. `Reset` has to run first, because it fetches the points. `Send` empties the plan but
 * leaves that count as it is, so another `Reset` has to follow.
 */
#include "windows/skills/skill_plan.h"

#include <algorithm>
#include <utility>

#include "session/character/player_state.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"

Prerequisites BuildPrerequisiteList(const SkillInfo& skill) {
    Prerequisites needs{{skill.id, 0}};
    for (NeededSkill needed : skill.needs) {
        // A skill that is needed twice moves to the front and keeps its highest level. For a skill
        // A with the needs B 3, C 1, B 5, the result is B 5, C 1, A 0.
        const auto before = std::ranges::find(needs, needed.skillId, &NeededSkill::skillId);
        if (before != needs.end()) {
            needed.level = std::max(needed.level, before->level);
            needs.erase(before);
        }
        needs.insert(needs.begin(), needed);
    }
    return needs;
}

void SkillPlan::Reset() {
    m_skillPoints = g_session.m_status.skillPoints;
    m_raises.clear();
}

int SkillPlan::GetLevel(const SkillInfo& skill) const {
    const auto raise = std::ranges::find(m_raises, skill.id, &NeededSkill::skillId);
    // If the session's level has passed the planned one, the higher level counts.
    return raise == m_raises.end() ? skill.level : std::max(skill.level, raise->level);
}

void SkillPlan::RaiseBy(const SkillInfo& skill, int levels) {
    // With 2 points left, 5 levels become 2. A negative number, for a skill that is already beyond
    // the needed level, changes nothing.
    levels = std::min(levels, m_skillPoints);
    if (levels <= 0) return;
    m_skillPoints -= levels;
    const int level = GetLevel(skill) + levels;
    const auto raise = std::ranges::find(m_raises, skill.id, &NeededSkill::skillId);
    if (raise == m_raises.end())
        m_raises.push_back({skill.id, level});
    else
        raise->level = level;
}

bool SkillPlan::Raise(const SkillInfo& skill) {
    if (m_skillPoints < 1 || GetLevel(skill) >= skill.maxLevel) return false;
    RaiseBy(skill, 1);
    return true;
}

bool SkillPlan::RaiseWithPrerequisites(const Prerequisites& needs) {
    const int before = m_skillPoints;
    for (const auto& [id, level] : needs) {
        const SkillInfo* const skill = g_session.m_skillBook.FindInTrees(id);
        if (skill == nullptr) continue;
        // The last entry is the skill itself and gains one level. The others rise only to the
        // needed level: from 3 to 5 takes 2 points.
        if (&needs.back().skillId == &id)
            Raise(*skill);
        else
            RaiseBy(*skill, std::max(level, 1) - GetLevel(*skill));
    }
    // Also true if the points ran out before the skill itself was raised.
    return m_skillPoints != before;
}

void SkillPlan::Send() {
    for (const auto& [id, level] : std::exchange(m_raises, {})) {
        const SkillInfo* const skill = g_session.m_skillBook.FindInTrees(id);
        if (skill == nullptr) continue;
        // Each request is for one level, so a plan from 3 to 5 sends two.
        for (int missing = level - skill->level; missing > 0; --missing) Ask(kModeRaiseSkill, id);
    }
}

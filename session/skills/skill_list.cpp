/*
 * Stores skills in a vector and finds them by a linear search for the id. Each change takes a new
 * revision, even if the values turn out the same.
 */
#include "session/skills/skill_list.h"

#include <algorithm>
#include <utility>

const SkillInfo* SkillList::Find(IdOf<SkillId> skillId) const {
    const int id = skillId;
    const auto skill = std::ranges::find(m_skills, id, &SkillInfo::id);
    return skill == m_skills.end() ? nullptr : &*skill;
}

int SkillList::LevelOf(IdOf<SkillId> skillId) const {
    const SkillInfo* skill = Find(skillId);
    return skill == nullptr ? 0 : skill->level;
}

void SkillList::Add(SkillInfo skill) {
    m_skills.push_back(std::move(skill));
    m_revision = NextRevision();
}

void SkillList::Update(const SkillInfo& skill, Keep kept) {
    // Only these fields are copied. The name and the tree fields of a known skill stay, which lets
    // `SkillBook` update its trees without losing their layout.
    const bool isKnown = Edit(skill.id, [&](SkillInfo& entry) {
        entry.level = skill.level;
        entry.spCost = skill.spCost;
        entry.isUpgradable = skill.isUpgradable;
        // `Keep::Type` still lets the range change; only `Keep::TypeAndRange` protects both.
        if (kept != Keep::TypeAndRange) entry.range = skill.range;
        if (kept == Keep::Nothing) entry.type = skill.type;
    });
    if (!isKnown) Add(skill);
}

bool SkillList::Edit(int skillId, const std::function<void(SkillInfo&)>& change) {
    const auto entry = std::ranges::find(m_skills, skillId, &SkillInfo::id);
    if (entry == m_skills.end()) return false;
    change(*entry);
    m_revision = NextRevision();
    return true;
}

bool SkillList::Remove(int skillId) {
    // Removes every entry with this id, because `Add` doesn't check whether the id is already
    // there.
    if (std::erase_if(m_skills, [skillId](const SkillInfo& skill) { return skill.id == skillId; }) == 0)
        return false;
    m_revision = NextRevision();
    return true;
}

void SkillList::Clear() {
    m_skills.clear();
    m_revision = NextRevision();
}

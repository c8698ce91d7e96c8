// A list of skills: those of the player, the guild or a companion. Each change gives the list a new revision,
// so that windows notice that they have to be redrawn.
#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "core/id_of.h"
#include "session/revision.h"
#include "session/skills/skill_info.h"

enum SkillId : int;  // session/skills/skill_ids.h

class SkillList {
public:
    // What `Update` doesn't change in a skill that the list already contains.
    enum class Keep { Nothing, Type, TypeAndRange };

    // In the order in which they were added.
    auto begin() const { return m_skills.begin(); }
    auto end() const { return m_skills.end(); }
    int Count() const { return static_cast<int>(m_skills.size()); }
    bool IsEmpty() const { return m_skills.empty(); }

    // Returns null if there is no such skill. The pointer is valid until the list changes.
    const SkillInfo* Find(IdOf<SkillId> skillId) const;
    int LevelOf(IdOf<SkillId> skillId) const;  // Returns 0 if there is no such skill.

    void Add(SkillInfo skill);
    // Updates the skill, or adds it.
    void Update(const SkillInfo& skill, Keep kept = Keep::Nothing);
    // Returns false if there is no such skill.
    bool Edit(int skillId, const std::function<void(SkillInfo&)>& change);
    bool Remove(int skillId);
    void Clear();

    std::uint32_t Revision() const { return m_revision; }

private:
    std::vector<SkillInfo> m_skills;
    // A new list begins with a new revision. Otherwise windows could take it for a list that they have
    // already shown.
    std::uint32_t m_revision = NextRevision();
};

// A list of skills that knows itself: the player's, his guild's, a companion's. Each change gives it a new
// revision, by which windows notice that they show an old state.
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
    // What a skill that is there already keeps of its record when it is told again.
    enum class Keep { Nothing, Type, TypeAndRange };

    // In the order in which they came.
    auto begin() const { return m_skills.begin(); }
    auto end() const { return m_skills.end(); }
    int Count() const { return static_cast<int>(m_skills.size()); }
    bool IsEmpty() const { return m_skills.empty(); }

    // Null when it isn't there. What it points to lasts until the list changes.
    const SkillInfo* Find(IdOf<SkillId> skillId) const;
    int LevelOf(IdOf<SkillId> skillId) const;  // 0 when it isn't there

    void Add(SkillInfo skill);
    // Takes over what the server tells, as a new entry or into its own.
    void Update(const SkillInfo& skill, Keep kept = Keep::Nothing);
    // Changes the entry where it stands. False when it isn't there.
    bool Edit(int skillId, const std::function<void(SkillInfo&)>& change);
    bool Remove(int skillId);
    void Clear();

    std::uint32_t Revision() const { return m_revision; }

private:
    std::vector<SkillInfo> m_skills;
    std::uint32_t m_revision = NextRevision();  // one that is made anew is no old state
};

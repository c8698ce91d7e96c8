// A range of skill ids, for tables that contain many of them: `{4, {66, 68}}` are four skills.
#pragma once

#include <algorithm>

struct SkillRange {
    constexpr SkillRange(int skillId) : first(skillId), last(skillId) {}
    constexpr SkillRange(int firstId, int lastId) : first(firstId), last(lastId) {}
    constexpr bool Contains(int skillId) const { return skillId >= first && skillId <= last; }

    int first, last;
};

constexpr bool ContainsSkill(const auto& ranges, int skillId) {
    return std::ranges::any_of(ranges,
                               [skillId](const SkillRange& range) { return range.Contains(skillId); });
}

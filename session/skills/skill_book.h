// The skills of the player, the guild and the companions, the levels at which the player uses them, and their
// cooldowns.
#pragma once

#include <array>
#include <cstdint>
#include <map>

#include "session/id_table.h"
#include "session/skills/pending_skill_raise.h"
#include "session/skills/skill_list.h"

struct SkillBook {
    static constexpr int kAllSkills = 577;

    SkillList player, guild, homunculus, mercenary;
    SkillList granted;  // Skills that an item or another player lets the player use once.
    // The skill trees of the player's job and of its earlier jobs, including skills that aren't learned.
    std::array<SkillList, 3> trees;
    SkillList others;  // The player's skills that no tree contains.
    PendingSkillRaise playerRaise, guildRaise, homunculusRaise;

    IdTable<int> useLevels{10016, 0};  // The level at which the player has chosen to use a skill, or 0.
    // When each skill's cooldown ends, by the time of `GetSessionGame().GetGameTime()`. The entry
    // `kAllSkills` applies to all skills.
    std::map<int, std::uint32_t> delays;

    // These return null if there is no such skill. The pointers are valid until the lists change. `Find`
    // searches the skills of the player, the guild or a companion, depending on the id.
    const SkillInfo* Find(int skillId) const;
    const SkillInfo* FindInTrees(int skillId) const;
    int GetRange(int skillId, int level) const;  // Returns 1 if the player doesn't have the skill.
    std::uint32_t GetPlayerRevision() const;     // Changes with the player's skills and with the trees.

    // Change the player's skills with these functions, because the trees contain them, too.
    void UpdatePlayerSkill(const SkillInfo& skill, SkillList::Keep kept = SkillList::Keep::Nothing);
    // If a tree contains the skill, it stays there as one that isn't learned.
    void RemovePlayerSkill(int skillId);
    // Loads the trees from the data files. Does nothing if they don't know the job.
    void BuildTrees(int job);

private:
    void UpdateTrees(const SkillInfo& skill);
};

// The skills of the player, his guild and his companions: what they can, at which level he uses it, and what
// has to wait.
#pragma once

#include <array>
#include <cstdint>
#include <map>

#include "session/id_table.h"
#include "session/skills/skill_list.h"
#include "session/skills/skill_raise.h"

struct SkillBook {
    static constexpr int kAllSkills = 577;

    SkillList player, guild, homunculus, mercenary;
    SkillList granted;               // the player may use them for once, by an item or by somebody else
    std::array<SkillList, 3> trees;  // of the player's job and those before it, learned or not
    SkillList others;                // those of the player that no tree holds
    SkillRaise playerRaise, guildRaise, homunculusRaise;

    IdTable<int> useLevels{10016, 0};  // as the player chose them; 0: he didn't
    // Until when a skill can't be used again, by the clock; the entry of `kAllSkills` holds for every skill.
    std::map<int, std::uint32_t> delays;

    // Null when there is none. What they point to lasts until the lists change.
    const SkillInfo* Find(int skillId) const;  // with the player or the companion whose it is by its id
    const SkillInfo* FindInTrees(int skillId) const;
    int GetRange(int skillId, int level) const;  // in cells; 1 for a skill that the player doesn't have
    std::uint32_t PlayerRevision() const;        // of his list and his trees together

    // The player's skills stand in the trees as well.
    void UpdatePlayer(const SkillInfo& skill, SkillList::Keep kept = SkillList::Keep::Nothing);
    void RemovePlayer(int skillId);  // a tree goes on showing it, as one that isn't learned
    void BuildTrees(int job);        // from the data files; a job that these don't know changes nothing

private:
    void UpdateTrees(const SkillInfo& skill);
};

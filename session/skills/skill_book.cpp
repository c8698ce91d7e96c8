/*
 * Looks up skills and keeps the player's list in step with the skill trees. `BuildTrees` lets the
 * Lua scripts set up the trees and then enters the learned skills, and later changes pass through
 * `UpdateTrees` as well. A skill goes to the first tree that contains it, or to `others` if none
 * does.
 */
#include "session/skills/skill_book.h"

#include <algorithm>

#include "core/lua_state.h"
#include "session/character/job_names.h"
#include "session/session.h"
#include "session/skills/skill_owner.h"

const SkillInfo* SkillBook::Find(int skillId) const {
    const SkillList& list = IsHomunculusSkill(skillId)  ? homunculus
                            : IsMercenarySkill(skillId) ? mercenary
                                                        : player;
    return list.Find(skillId);
}

const SkillInfo* SkillBook::FindInTrees(int skillId) const {
    for (const SkillList& tree : trees)
        if (const SkillInfo* skill = tree.Find(skillId)) return skill;
    return nullptr;
}

// `level` only counts for the player's own skills. If an item or another player lets the player use a skill
// once, it is used at the level in `granted`.
int SkillBook::GetRange(int skillId, int level) const {
    const SkillInfo* skill = player.Find(skillId);
    if (skill == nullptr) {
        skill = granted.Find(skillId);
        if (skill == nullptr) return 1;
        level = skill->level;
    }
    int range = 1;
    // How much of `range` is already contained in `skill->range`, which the server has sent.
    int included = 0;
    g_session.m_lua->CallLuaFunc("GetSkillAttackRange", "dd>dd", skillId, level, &range, &included);
    // With `range` 9, a sent range of 5 and `included` 2, the result is 12.
    return range + skill->range - included;
}

// The lists of the guild and the companions and `granted` are left out, so their changes don't
// show here.
std::uint32_t SkillBook::GetPlayerRevision() const {
    std::uint32_t newest = std::max(player.Revision(), others.Revision());
    for (const SkillList& tree : trees) newest = std::max(newest, tree.Revision());
    return newest;
}

void SkillBook::UpdatePlayerSkill(const SkillInfo& skill, SkillList::Keep kept) {
    UpdateTrees(skill);
    player.Update(skill, kept);
}

void SkillBook::UpdateTrees(const SkillInfo& skill) {
    const auto tree =
        std::ranges::find_if(trees, [&](const SkillList& list) { return list.Find(skill.id) != nullptr; });
    if (tree == trees.end()) {
        SkillInfo other = skill;
        // -1 means that the skill has no cell in a tree. `SkillList::Update` doesn't copy this
        // field, so it takes effect when the skill is first added.
        other.treePos = -1;
        other.isTreeUpgradable = false;
        return others.Update(other);
    }
    tree->Update(skill);
    if (skill.level == 0 || !IsLevelUseSkill(skill.id)) return;
    const int chosen = useLevels[skill.id];
    // Keeps a choice that is still possible. At level 5, a choice of 3 stays and 0 becomes 5; if
    // the level drops to 2, a choice of 3 becomes 2.
    if (chosen < 1 || chosen > skill.level) useLevels.Set(skill.id, skill.level);
}

void SkillBook::RemovePlayerSkill(int skillId) {
    player.Remove(skillId);
    others.Remove(skillId);
    SkillInfo unlearned;
    unlearned.id = skillId;
    // `unlearned` has level 0, and the update leaves the name, the cell and the needed skills in
    // the tree. Without the check, `UpdateTrees` would put the removed skill back into `others`.
    if (FindInTrees(skillId) != nullptr) UpdateTrees(unlearned);
}

void SkillBook::BuildTrees(int job) {
    int jobs = 0;
    // Returns before anything is cleared, so the old trees survive if the job is unknown.
    if (!g_session.m_lua->CallLuaFunc("GetInheritJob", "d>d", job, &jobs) || jobs == 0) return;
    for (SkillList& tree : trees) tree.Clear();
    others.Clear();
    // Counts down, so with three jobs the script is called for 3, 2 and 1.
    for (int i = jobs; i >= 1; --i) {
        const int former = GetJobInheritJob(i);
        const bool hasNext = former != 0 && GetJobInheritJob(i + 1) != 0;
        g_session.m_lua->CallLuaFunc("InitSkillTreeView", "dd", former, hasNext);
    }
    for (const SkillInfo& skill : player) UpdateTrees(skill);
}

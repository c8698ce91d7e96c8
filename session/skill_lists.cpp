// The skills that the server reported: the player's, the guild's and the companions'.
#include <algorithm>
#include <iterator>

#include "session/session.h"

namespace {

using SkillList = std::list<SkillInfo>;

// A template, so that a const list gives a const iterator and a mutable list one through which the
// entry can be changed.
template <typename List>
auto Find(List& list, int skillId) {
    return std::ranges::find(list, skillId, &SkillInfo::m_skillId);
}

// Gives a copy, so changing the result doesn't change the list. An unknown id gives an empty
// record, recognisable by `m_kind` 0.
SkillInfo CopyById(const SkillList& list, int skillId) {
    const auto found = Find(list, skillId);
    return found == list.end() ? SkillInfo{} : *found;
}

SkillInfo CopyByPos(const SkillList& list, int n) {
    // `std::next` must not run past the end, so a position outside the list gives an empty record
    // instead.
    if (n < 0 || static_cast<std::size_t>(n) >= list.size()) return {};
    return *std::next(list.begin(), n);
}

void CopyLevel(SkillInfo& to, const SkillInfo& from) {
    to.m_level = from.m_level;
    to.m_spCost = from.m_spCost;
    to.m_upgradable = from.m_upgradable;
}

// The name, tree position, maximum level and needed skills of `to` stay as they are.
void CopyPacketWords(SkillInfo& to, const SkillInfo& from) {
    CopyLevel(to, from);
    to.m_type = from.m_type;
    to.m_range = from.m_range;
}

// Says whether `Update` leaves the `m_type` of an entry that is already in the list or takes the
// new one.
enum class Type { Keep, Replace };

// Returns true if the skill was added. A new entry is a full copy, so it takes the type of `skill`
// in both modes.
bool Update(SkillList& list, const SkillInfo& skill, Type type) {
    const auto found = Find(list, skill.m_skillId);
    if (found == list.end()) {
        list.push_back(skill);
        return true;
    }
    // `CopyPacketWords` overwrites the type, so it has to be remembered before the call.
    const int oldType = found->m_type;
    CopyPacketWords(*found, skill);
    if (type == Type::Keep) found->m_type = oldType;
    return false;
}

}  // namespace

// Picks the list by the kind of id: companion skills have lists of their own, and every other id
// is looked up among the player's skills.
SkillInfo CSession::GetSkillInfo(int skillId) const {
    if (IsHomunculusSkill(skillId)) return GetHomunSkill(skillId);
    if (IsMercenarySkill(skillId)) return GetMerSkill(skillId);
    return GetSkillInfoById(skillId);
}

SkillInfo CSession::GetSkillInfoById(int skillId) const { return CopyById(m_skills, skillId); }
SkillInfo CSession::GetSkillByPos(int n) const { return CopyByPos(m_skills, n); }
SkillInfo CSession::GetGuildSkillByPos(int n) const { return CopyByPos(m_guildSkills, n); }
SkillInfo CSession::GetHomunSkill(int skillId) const { return CopyById(m_homunSkills, skillId); }
SkillInfo CSession::GetHomunSkillByPos(int n) const { return CopyByPos(m_homunSkills, n); }
SkillInfo CSession::GetMerSkill(int skillId) const { return CopyById(m_merSkills, skillId); }
SkillInfo CSession::GetMerSkillByPos(int n) const { return CopyByPos(m_merSkills, n); }
SkillInfo CSession::GetSkillFromList(int skillId) const { return CopyById(m_grantedSkills, skillId); }

// Brings both the tree and the list up to date before the windows refresh. `Type::Keep` protects
// the type in `m_skills` only; the entry in the tree takes the new type either way.
bool CSession::UpdateSkill(const SkillInfo& skill, bool refresh) {
    UpdateSkillTree(skill);
    const bool isNew = Update(m_skills, skill, Type::Keep);
    if (refresh) RefreshSkillWindows();
    return isNew;
}

bool CSession::UpdateSkillWithType(const SkillInfo& skill, bool refresh) {
    UpdateSkillTree(skill);
    const bool isNew = Update(m_skills, skill, Type::Replace);
    if (refresh) RefreshSkillWindows();
    return isNew;
}

bool CSession::UpdateHomunSkill(const SkillInfo& skill, bool refresh) {
    const bool isNew = Update(m_homunSkills, skill, Type::Replace);
    if (refresh) RefreshHomunSkillWindows();
    return isNew;
}

bool CSession::UpdateMerSkill(const SkillInfo& skill, bool refresh) {
    const bool isNew = Update(m_merSkills, skill, Type::Replace);
    if (refresh) RefreshMerSkillWindows();
    return isNew;
}

bool CSession::UpdateGuildSkill(const SkillInfo& skill) { return Update(m_guildSkills, skill, Type::Keep); }

bool CSession::UpdateGrantedSkill(const SkillInfo& skill) {
    const auto found = Find(m_grantedSkills, skill.m_skillId);
    if (found == m_grantedSkills.end()) {
        m_grantedSkills.push_back(skill);
        return true;
    }
    // Unlike the other lists, this one also keeps the range of a known skill.
    CopyLevel(*found, skill);
    return false;
}

// Searches the lists of the tree in order and returns the first match, or null. The pointer refers
// to the entry itself and is valid until that entry is erased.
SkillInfo* CSession::FindSkillTreeEntry(int skillId) {
    for (SkillList& list : m_skillTree) {
        const auto found = Find(list, skillId);
        if (found != list.end()) return &*found;
    }
    return nullptr;
}

void CSession::UpdateSkillTree(const SkillInfo& skill) {
    SkillInfo* entry = FindSkillTreeEntry(skill.m_skillId);
    if (!entry) {
        // A skill that no tree holds goes to the extra skills, unless its record is empty.
        if (skill.m_kind != 0) AddExtraSkill(skill);
        return;
    }
    CopyPacketWords(*entry, skill);
    if (skill.m_level != 0 && IsLevelUseSkill(skill.m_skillId)) {
        const int useLevel = GetSkillLevel(skill.m_skillId);
        // Keeps the chosen level between 1 and the learned one. With a learned level of 5, an
        // unset 0 becomes 5 and a chosen 3 stays; if the learned level then falls to 2, the 3
        // becomes 2.
        if (useLevel < 1 || useLevel > skill.m_level) SetSkillLevel(skill.m_skillId, skill.m_level);
    }
}

void CSession::AddExtraSkill(const SkillInfo& skill) {
    const auto found = Find(m_extraSkills, skill.m_skillId);
    if (found != m_extraSkills.end()) {
        CopyPacketWords(*found, skill);
    } else if (skill.m_kind != 0) {
        SkillInfo& added = m_extraSkills.emplace_back(skill);
        // The copy may carry a position from elsewhere; -1 marks that no tree holds the skill.
        added.m_treePos = -1;
        added.m_treeUpgradable = 0;
    }
}

void CSession::RemoveExtraSkill(int skillId) {
    const auto found = Find(m_extraSkills, skillId);
    if (found == m_extraSkills.end()) return;
    m_extraSkills.erase(found);
    RefreshSkillWindows();
}

// Removes the skill from the player's list, and then from the tree or, if no tree holds it, from
// the extra skills.
void CSession::RemoveSkill(int skillId) {
    std::erase_if(m_skills, [skillId](const SkillInfo& skill) { return skill.m_skillId == skillId; });
    for (SkillList& list : m_skillTree) {
        const auto found = Find(list, skillId);
        if (found == list.end()) continue;
        list.erase(found);
        RefreshSkillWindows();
        // Ends the search at the first match, so the windows refresh once and the extra skills
        // aren't touched.
        return;
    }
    RemoveExtraSkill(skillId);
}

// The levels at which the player uses skills, and the effects that skills show when they hit.
#include "session/session.h"
#include "session/session_tables.h"
#include "session/tables/skill_sets.h"

namespace {

// Each of these is subtracted from an id to get an index that starts at 0: skill 8201 has index 1
// in the table of `m_merSkillLevels`.
constexpr int kFirstHomunSkill = 8000;
constexpr int kFirstMerSkill = 8200;
constexpr int kFirstGuildSkill = 10000;

template <typename Rows>
void Fill(IdTable<int>& table, const Rows& rows) {
    for (const SkillHitEffect& row : rows) {
        // Both ends of a row's range are included. Where ranges overlap, the later row wins.
        for (int skillId = row.first; skillId <= row.last; ++skillId) table.Set(skillId, row.effect);
    }
}

}  // namespace

// Ids below 1 are ignored. Guild skills go to their own table, where id 10000 has index 0.
void CSession::SetSkillLevel(int skillId, int level) {
    if (skillId >= kFirstGuildSkill)
        m_guildSkillLevels.Set(skillId - kFirstGuildSkill, level);
    else if (skillId >= 1)
        m_skillLevels.Set(skillId, level);
}

void CSession::ClearSkillLevels() {
    for (IdTable<int>* levels :
         {&m_skillLevels, &m_guildSkillLevels, &m_homunSkillLevels, &m_merSkillLevels}) {
        // Passes the current size, so that the table keeps its length and only the values become
        // 0.
        levels->Reset(levels->Size(), 0);
    }
}

// Tries the player's range first, then homunculus skills, then guild skills; an id in none of them
// gives 0. Mercenary levels aren't looked up here: use `GetServantSkillLevel` when the id may
// belong to any companion.
int CSession::GetSkillLevel(int skillId) const {
    if (skillId >= 1 && skillId < kSkillIds) return m_skillLevels[skillId];
    if (IsHomunculusSkill(skillId)) return GetHomunSkillLevel(skillId);
    return skillId >= kFirstGuildSkill ? m_guildSkillLevels[skillId - kFirstGuildSkill] : 0;
}

void CSession::SetHomunSkillLevel(int skillId, int level) {
    m_homunSkillLevels.Set(skillId - kFirstHomunSkill, level);
}

int CSession::GetHomunSkillLevel(int skillId) const { return m_homunSkillLevels[skillId - kFirstHomunSkill]; }

void CSession::SetMerSkillLevel(int skillId, int level) {
    m_merSkillLevels.Set(skillId - kFirstMerSkill, level);
}

int CSession::GetMerSkillLevel(int skillId) const { return m_merSkillLevels[skillId - kFirstMerSkill]; }

int CSession::GetServantSkillLevel(int skillId) const {
    if (IsHomunculusSkill(skillId)) return GetHomunSkillLevel(skillId);
    if (IsMercenarySkill(skillId)) return GetMerSkillLevel(skillId);
    return GetSkillLevel(skillId);
}

void CSession::InitSkillEffectTables() {
    // `Reset` must come before `Fill`, or it would wipe the rows. Skills without a row keep the
    // start value, which is -1 in this table but 0 in the second one.
    m_tables.m_skillHitEffects.Reset(kSkillIds, -1);
    Fill(m_tables.m_skillHitEffects, kSkillHitEffects);
    m_tables.m_skillHitEffects2.Reset(kSkillIds, 0);
    Fill(m_tables.m_skillHitEffects2, kSkillHitEffects2);
}

int CSession::GetSkillHitEffect(int skillId) const { return m_tables.m_skillHitEffects[skillId]; }

int CSession::GetSkillHitEffect2(int skillId) const {
    // Here -1 means that the table doesn't hold the id, which differs from the 0 of a skill
    // without a row.
    return m_tables.m_skillHitEffects2.Holds(skillId) ? m_tables.m_skillHitEffects2[skillId] : -1;
}

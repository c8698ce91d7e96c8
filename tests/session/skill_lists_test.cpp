#include "session/job_names.h"
#include "tests/support/session_test.h"

namespace {

SkillInfo Skill(int id, int level, int type = 1) {
    SkillInfo skill;
    skill.m_kind = 1;
    skill.m_skillId = id;
    skill.m_level = level;
    skill.m_type = type;
    return skill;
}

class SkillLists : public SessionTest {};

}  // namespace

TEST_F(SkillLists, IdsNameTheirList) {
    CSession& s = g_session;
    RunLua("function IsLevelUseSkill() return false end");
    for (const int id : {5, 8044, 8045, 8241, 8400}) {
        s.UpdateSkill(Skill(id, 1), false);
        s.UpdateHomunSkill(Skill(id, 2), false);
        s.UpdateMerSkill(Skill(id, 3), false);
    }
    const std::pair<int, int> kLevels[] = {{5, 1}, {8044, 2}, {8045, 1}, {8241, 1}, {8400, 3}};
    for (const auto& [id, level] : kLevels) EXPECT_EQ(s.GetSkillInfo(id).m_level, level) << id;
    EXPECT_EQ(s.GetSkillInfo(6).m_kind, 0);
    EXPECT_EQ(s.GetSkillInfo(6).m_name, "Unknown-Skill");

    s.SetSkillLevel(3, 4);
    s.SetHomunSkillLevel(8001, 5);
    s.SetMerSkillLevel(8201, 6);
    s.SetSkillLevel(10001, 7);
    const std::pair<int, int> kUseLevels[] = {{3, 4},     {8001, 5},  {8045, 0}, {8201, 0},
                                              {10000, 0}, {10001, 7}, {-1, 0},   {99999, 0}};
    for (const auto& [id, level] : kUseLevels) EXPECT_EQ(s.GetSkillLevel(id), level) << id;
    EXPECT_EQ(s.GetServantSkillLevel(8201), 6);
    s.ClearSkillLevels();
    for (const auto& [id, level] : kUseLevels) EXPECT_EQ(s.GetSkillLevel(id), 0) << id;
}

TEST_F(SkillLists, UpdatesKeepWhatThePacketLacks) {
    CSession& s = g_session;
    RunLua("function IsLevelUseSkill() return false end");
    EXPECT_TRUE(s.UpdateSkill(Skill(5, 1, 1), false));
    EXPECT_FALSE(s.UpdateSkill(Skill(5, 2, 4), false));
    EXPECT_EQ(s.GetSkillInfo(5).m_type, 1);
    EXPECT_EQ(s.GetSkillInfo(5).m_level, 2);
    m_refreshed.clear();
    EXPECT_FALSE(s.UpdateSkillWithType(Skill(5, 2, 4), true));
    EXPECT_EQ(s.GetSkillInfo(5).m_type, 4);
    EXPECT_EQ(m_refreshed.back(), SessionWindow::QuickSlot);

    EXPECT_TRUE(s.UpdateGrantedSkill(Skill(28, 1)));
    EXPECT_FALSE(s.UpdateGrantedSkill(Skill(28, 3)));
    EXPECT_EQ(s.GetSkillFromList(28).m_level, 3);
    EXPECT_EQ(s.GetSkillFromList(29).m_kind, 0);
}

// The scripts know how the range grows with the level; a granted skill has a level of its own.
TEST_F(SkillLists, AttackRangeIsThatOfTheLevel) {
    RunLua(
        "function IsLevelUseSkill() return false end "
        "function GetSkillAttackRange(id, level) return level + 1, 2 end");
    SkillInfo skill = Skill(5, 9);
    skill.m_range = 4;
    g_session.UpdateSkill(skill, false);
    skill.m_skillId = 28;
    g_session.UpdateGrantedSkill(skill);
    EXPECT_EQ(g_session.GetSkillAttackRange(5, 3), 3 + 1 + 4 - 2);
    EXPECT_EQ(g_session.GetSkillAttackRange(28, 3), 9 + 1 + 4 - 2);
    EXPECT_EQ(g_session.GetSkillAttackRange(6, 3), 1);
}

TEST_F(SkillLists, TheTreeComesFromTheDataFiles) {
    CSession& s = g_session;
    RunLua(
        "JobInheritTable = {[1] = 0, [2] = 7, [3] = 4008}\n"
        "JOB_INHERIT_LIST2 = {[4008] = 4009}\n"
        "function GetInheritJob(job) return job == 9 and 2 or 0 end\n"
        "function InitSkillTreeView(job, next)\n"
        "  if job == 7 then c_AddSkillList(next, 5, 'STRONG_BLOW', 3, 10, 1) c_AddNeedSkillList(5, 4, 2) "
        "end\n"
        "end\n"
        "function IsLevelUseSkill(id) return id == 5 end\n");
    EXPECT_EQ(GetJobInheritJob(3), 4009);
    EXPECT_EQ(GetJobInheritJob(99), -1);
    s.m_playerJob = 9;
    s.InitSkillTreeView();
    ASSERT_NE(s.FindSkillTreeEntry(5), nullptr);
    EXPECT_EQ(s.FindSkillTreeEntry(5)->m_maxLevel, 10);
    EXPECT_EQ(s.m_skillTree[1].size(), 1u);
    ASSERT_EQ(s.FindSkillTreeEntry(5)->m_needSkills.size(), 1u);

    // The chosen level stays within the learned one.
    for (const auto& [chosen, kept] : {std::pair{5, 3}, {2, 2}, {0, 3}}) {
        s.SetSkillLevel(5, chosen);
        s.UpdateSkill(Skill(5, 3), false);
        EXPECT_EQ(s.GetSkillLevel(5), kept) << chosen;
    }
    EXPECT_EQ(s.FindSkillTreeEntry(5)->m_level, 3);
    s.InitSkillTreeView();  // as at a change of the job: what is learned stays learned
    EXPECT_EQ(s.FindSkillTreeEntry(5)->m_level, 3);

    // What no tree holds.
    s.UpdateSkill(Skill(142, 1), false);
    ASSERT_EQ(s.m_extraSkills.size(), 1u);
    EXPECT_EQ(s.m_extraSkills.front().m_treePos, -1);
    s.RemoveSkill(142);
    s.RemoveSkill(5);
    EXPECT_TRUE(s.m_extraSkills.empty() && s.m_skillTree[1].empty() && s.m_skills.empty());

    // A job without ancestors leaves the lists as they are.
    s.UpdateSkill(Skill(142, 1), false);
    s.m_playerJob = 1;
    s.InitSkillTreeView();
    EXPECT_EQ(s.m_extraSkills.size(), 1u);
}

TEST_F(SkillLists, NamesAndCostsHaveDefaults) {
    RunLua(
        "function GetSkillIdName(id) if id == 5 then return 'STRONG_BLOW' end error('unknown') end\n"
        "function GetSkillName(id) if id == 5 then return 'Blow' end error('unknown') end\n"
        "function GetLevelUseSpAmount(id, level) if id == 5 then return level * 8 end error('unknown') "
        "end\n");
    EXPECT_EQ(Skill(5, 1).GetIdName() + Skill(5, 1).GetName(), "STRONG_BLOWBlow");
    EXPECT_EQ(Skill(5, 1).GetLevelUseSpAmount(3), 24);
    EXPECT_EQ(GetSkillIdName(6) + GetSkillName(6), "Zero SkillUnknown-Skill");
    EXPECT_EQ(Skill(6, 1).GetLevelUseSpAmount(3), 3);
    EXPECT_FALSE(IsLevelUseSkill(6));
}

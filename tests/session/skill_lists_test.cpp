#include "session/character/job_names.h"
#include "session/skills/skill_book.h"
#include "tests/support/session_test.h"

namespace {

SkillInfo Skill(int id, int level, SkillType type = kSkillAtActor) {
    SkillInfo skill;
    skill.id = id;
    skill.level = level;
    skill.type = type;
    return skill;
}

class SkillLists : public SessionTest {};

}  // namespace

TEST_F(SkillLists, IdDecidesTheList) {
    SkillBook& book = g_session.m_skillBook;
    RunLua("function IsLevelUseSkill() return false end");
    for (const int id : {5, 8044, 8045, 8241, 8400}) {
        book.UpdatePlayerSkill(Skill(id, 1));
        book.homunculus.Update(Skill(id, 2));
        book.mercenary.Update(Skill(id, 3));
    }
    const std::pair<int, int> kLevels[] = {{5, 1}, {8044, 2}, {8045, 1}, {8241, 1}, {8400, 3}};
    for (const auto& [id, level] : kLevels) EXPECT_EQ(book.Find(id)->level, level) << id;
    EXPECT_EQ(book.Find(6), nullptr);
}

TEST_F(SkillLists, UpdatesKeepMissingFields) {
    SkillList list;
    SkillInfo learned = Skill(5, 1, kSkillAtActor);
    learned.maxLevel = 10;
    learned.range = 2;
    list.Add(learned);
    const std::uint32_t before = list.Revision();
    list.Update(Skill(5, 2, kSkillAtSelf), SkillList::Keep::TypeAndRange);
    EXPECT_NE(list.Revision(), before);
    EXPECT_EQ(list.Find(5)->range, 2);
    list.Update(Skill(5, 3, kSkillAtSelf), SkillList::Keep::Type);
    EXPECT_EQ(list.Find(5)->range, 0);
    EXPECT_EQ(list.Find(5)->type, kSkillAtActor);
    list.Update(Skill(5, 4, kSkillAtSelf));
    EXPECT_EQ(list.Find(5)->type, kSkillAtSelf);
    EXPECT_EQ(list.Find(5)->maxLevel, 10);
    EXPECT_EQ(list.LevelOf(5) + list.LevelOf(6), 4);
}

// The range of a skill that the player has learned depends on the level at which it will be used. A skill
// that an item lets the player use once always has the level that the item gives it.
TEST_F(SkillLists, AttackRangeDependsOnTheLevel) {
    RunLua(
        "function IsLevelUseSkill() return false end "
        "function GetSkillAttackRange(id, level) return level + 1, 2 end");
    SkillInfo skill = Skill(5, 9);
    skill.range = 4;
    g_session.m_skillBook.UpdatePlayerSkill(skill);
    skill.id = 28;
    g_session.m_skillBook.granted.Update(skill);
    EXPECT_EQ(g_session.m_skillBook.GetRange(5, 3), 3 + 1 + 4 - 2);
    EXPECT_EQ(g_session.m_skillBook.GetRange(28, 3), 9 + 1 + 4 - 2);
    EXPECT_EQ(g_session.m_skillBook.GetRange(6, 3), 1);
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
    SkillBook& book = s.m_skillBook;
    book.BuildTrees(9);
    ASSERT_NE(book.FindInTrees(5), nullptr);
    EXPECT_EQ(book.FindInTrees(5)->maxLevel, 10);
    EXPECT_EQ(book.trees[1].Count(), 1);
    ASSERT_EQ(book.FindInTrees(5)->needs.size(), 1u);

    // The selected level can't be higher than the learned one. 0 selects the learned one.
    for (const auto& [chosen, kept] : {std::pair{5, 3}, {2, 2}, {0, 3}}) {
        book.useLevels.Set(5, chosen);
        book.UpdatePlayerSkill(Skill(5, 3));
        EXPECT_EQ(book.useLevels[5], kept) << chosen;
    }
    EXPECT_EQ(book.FindInTrees(5)->level, 3);
    book.BuildTrees(9);  // As after a change of the job. Learned skills keep their levels.
    EXPECT_EQ(book.FindInTrees(5)->level, 3);

    // This skill isn't in any tree, so it goes to the list of other skills.
    book.UpdatePlayerSkill(Skill(142, 1));
    ASSERT_EQ(book.others.Count(), 1);
    EXPECT_EQ(book.others.begin()->treePos, -1);
    book.RemovePlayerSkill(142);
    book.RemovePlayerSkill(5);
    EXPECT_TRUE(book.others.IsEmpty() && book.player.IsEmpty());
    ASSERT_NE(book.FindInTrees(5), nullptr) << "the removed skill stays in the tree";
    EXPECT_EQ(book.FindInTrees(5)->level, 0);

    // The data files have no skill tree for this job. So all skill lists stay as they are.
    book.UpdatePlayerSkill(Skill(142, 1));
    book.BuildTrees(1);
    EXPECT_EQ(book.others.Count(), 1);
}

TEST_F(SkillLists, NamesAndCostsHaveDefaults) {
    RunLua(
        "function GetSkillIdName(id) if id == 5 then return 'STRONG_BLOW' end error('unknown') end\n"
        "function GetSkillName(id) if id == 5 then return 'Blow' end error('unknown') end\n"
        "function GetLevelUseSpAmount(id, level) if id == 5 then return level * 8 end error('unknown') "
        "end\n");
    EXPECT_EQ(GetSkillIdName(5) + GetSkillName(5), "STRONG_BLOWBlow");
    EXPECT_EQ(GetSpCostAtLevel(5, 3), 24);
    EXPECT_EQ(GetSkillIdName(6) + GetSkillName(6), "Zero SkillUnknown-Skill");
    EXPECT_EQ(GetSpCostAtLevel(6, 3), 3);
    EXPECT_FALSE(IsLevelUseSkill(6));
}

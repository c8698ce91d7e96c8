/*
 * Checks the tables and rules for monsters, pets and other companions: skill actions, talk lines,
 * pet moods, map rules and the ranges of ids. Tests write a table into the client folder, load it,
 * and then query it by job, event or skill. The service type decides how a table is decoded, so it
 * must match the way the file was written.
 */
#include "session/companions/monster_tables.h"

#include "platform/settings.h"
#include "render/texts/korean_service.h"
#include "session/character/job_kind.h"
#include "session/character/jobs.h"
#include "session/companions/companions.h"
#include "session/companions/pet_tables.h"
#include "session/map/map_rules.h"
#include "session/session_config.h"
#include "session/session_tables.h"
#include "tests/support/session_test.h"

namespace {

class MonsterTables : public SessionTest {
protected:
    // The English edition has tables in plain text. Those of the Korean edition are scrambled.
    MonsterTables() { g_serviceType = kEnglishService; }
};

}  // namespace

TEST_F(MonsterTables, SkillsHaveActions) {
    m_folder.Write("MonsterSkillInfo.xml",
                   "<Monster_Action_Table><poring><_28><action>3</action><loopType>1</loopType></_28>"
                   "<_29><action>3</action></_29></poring></Monster_Action_Table>");
    LoadTalkTables();
    // The value 9 shows which variables a query writes. For the unknown skill 30, the action
    // becomes -1 and the loop type keeps its 9.
    int action = 9, loopType = 9;
    GetMonsterSkillInfo("Poring", 30, action, loopType);
    EXPECT_EQ(std::pair(action, loopType), std::pair(-1, 9));
    // The case of the monster's name doesn't matter: "PORING" finds the element `poring`, where
    // `_28` holds skill 28.
    GetMonsterSkillInfo("PORING", 28, action, loopType);
    EXPECT_EQ(std::pair(action, loopType), std::pair(3, 1));

    // An incomplete record causes message boxes only for accounts with `kDeveloperRight`.
    GetMonsterSkillInfo("Poring", 29, action, loopType);
    EXPECT_EQ(std::pair(action, loopType), std::pair(0, 0));
    EXPECT_TRUE(m_boxes.empty());
    // Rights from the settings don't count in the English service. The switch to the Korean one
    // makes the right effective, but it also means that the table must now be scrambled.
    g_serviceType = kKoreanService;
    platform::UserSettings().SetText(g_sessionConfig.registryKey + "\\AccountRights", "2000001", "1");
    g_session.m_accountId = 2000001;
    m_folder.Write(
        "MonsterSkillInfo.xml",
        DescrambleText("<Monster_Action_Table><poring><_29>x</_29></poring></Monster_Action_Table>"));
    LoadTalkTables();
    // This record has neither an action nor a loop type, and two boxes are expected.
    GetMonsterSkillInfo("Poring", 29, action, loopType);
    EXPECT_EQ(m_boxes.size(), 2u);
}

TEST_F(MonsterTables, TalkDependsOnTheEvent) {
    // Both feeding lines have the same text, so the result is the same whichever of them is
    // picked.
    m_folder.Write("PetTalkTable.xml",
                   "<monster_talk_table><spore><hungry><feeding>yum</feeding><feeding>yum</feeding>"
                   "<normal>hm</normal></hungry></spore></monster_talk_table>");
    m_folder.Write("MonsterTalkTable.xml",
                   "<enemy_monster_talk_table><novice><attack>\tow\t</attack>"
                   "<useskill><28>heal</28></useskill></novice></enemy_monster_talk_table>");
    LoadTalkTables();
    // The talk table is searched by class name, so job 0 needs the name that belongs to the
    // element `novice`.
    g_session.m_tables.classNames.Reset(kClassIdCount, "Novice");
    EXPECT_EQ(GetPetTalk(1014, 0, 0), "yum");
    // The values 9 and 99 still lead to a line, the normal one of the hungry group.
    EXPECT_EQ(GetPetTalk(1014, 9, 99), "hm");
    EXPECT_EQ(GetPetTalk(1014, 1, 0), "");
    EXPECT_EQ(GetPetTalk(1, 0, 0), "");

    m_names[7] = "Bug";
    // The tabs around the text in the table are removed.
    EXPECT_EQ(GetMonsterTalk(0, 0, 0, 7), "Bug : ow");
    EXPECT_EQ(GetMonsterTalk(0, 2, 28, 7), "Bug : heal");
    EXPECT_EQ(GetMonsterTalk(0, 2, 29, 7), "");
    // Actor 8 has no known name, so nothing is said. Once 8 is the player's own account, the name
    // comes from the session.
    EXPECT_EQ(GetMonsterTalk(0, 0, 0, 8), "");
    g_session.m_accountId = 8;
    g_session.SetCharName("Mira");
    EXPECT_EQ(GetMonsterTalk(0, 0, 0, 8), "Mira : ow");
}

TEST_F(MonsterTables, PetTalkUsesTheFormsForWomen) {
    m_names[7] = "Pet";
    const auto say = [](const char* text, bool swap) { return FormatTalkLine(text, 7, swap); };
    EXPECT_EQ(say("도련님은 형님, 오빠!", false), "Pet : 도련님은 형님, 오빠!");
    // The particle has to change with the noun: 은 follows a final consonant and 는 a vowel, so 도련님은
    // becomes 아가씨는. The second 도련님 has no particle and is replaced as well.
    EXPECT_EQ(say("도련님은 형님, 오빠! 도련님", true), "Pet : 아가씨는 누님, 언니! 아가씨");
    // Talk text must never be used as a format string, so the percent signs come out unchanged.
    EXPECT_EQ(say("%s%n", true), "Pet : %s%n");
}

TEST_F(MonsterTables, HungerAndIntimacyGradesOfPets) {
    // Grade 0 ends at 10, and 11 starts grade 1. Values outside the range, such as -1 and 101,
    // also get grade 0.
    const std::pair<int, int> kHunger[] = {{-1, 0}, {0, 0}, {10, 0}, {11, 1}, {75, 2}, {91, 4}, {101, 0}};
    for (const auto& [hunger, grade] : kHunger) EXPECT_EQ(GetPetHungerGrade(hunger), grade) << hunger;
    EXPECT_EQ(GetPetIntimacyGrade(909), 3);
    EXPECT_EQ(GetPetIntimacyGrade(910), 4);
    EXPECT_EQ(GetPetHungerText(101), "몰라요.");
    EXPECT_EQ(GetPetIntimacyText(101), "어색함");
    EXPECT_EQ(GetPetEmotion(0, 0, kPetSeesLowHp), 292);
    // The result -1 means that the pet shows no emotion.
    EXPECT_EQ(GetPetEmotion(0, 2, kPetSeesLowHp), -1);
    EXPECT_EQ(GetPetEmotion(4, 0, kPetSeesLevelUp), 2);
    EXPECT_EQ(GetPetEmotion(5, 0, kPetIsFed), -1);
    g_session.SetPlayerSex(1);
    EXPECT_EQ(MakePetTalkKey(1014, kPetIsIdle, 2), 1014421);

    RunLua("function GetPetAccActName(id) if id == 1 then return 'hat.act' end error('unknown') end");
    EXPECT_EQ(GetPetAccActName(1), "hat.act");
    // The Lua function raises an error for id 2. The query must survive this and return the
    // default file.
    EXPECT_EQ(GetPetAccActName(2), "몬스터\\chocho_방독면.act");
    EXPECT_FALSE(IsPetAccessory(2));
}

TEST_F(MonsterTables, MapTypesHaveRules) {
    // Comments and line breaks don't count, so the file is a plain sequence of numbers: 0 to 25,
    // then 77. A row takes 25 of them, starting with the type itself. The first row therefore
    // holds 0 to 24, and the second begins with 25 and 77.
    std::string rules = "// type, then its rules\r\n0 /* a town */ 1\t2\r\n";
    for (int i = 3; i < 26; ++i) rules += std::to_string(i) + " ";
    m_folder.Write("MapInfoTable.scp", rules + "77");
    g_session.m_mapRules.Load();
    MapRules& known = g_session.m_mapRules;
    EXPECT_EQ(known.table[0][2], 2);
    EXPECT_EQ(known.table[1][0], 25);
    EXPECT_EQ(known.table[1][1], 77);
    EXPECT_TRUE(known.Has(MapRule::TeamsFight));
    // The row of type 1 has only two values from the file. The other two types have no row there,
    // and -1 can't even be an index.
    for (const int type : {1, -1, 30}) {
        known.type = type;
        EXPECT_FALSE(known.Has(MapRule::TeamsFight));
    }
}

TEST_F(MonsterTables, IdsIdentifyCompanionsAndMonsters) {
    CSession& s = g_session;
    // -1 is the id of a companion that the player doesn't have.
    EXPECT_FALSE(IsMyServant(-1) || IsMyPet(-1));
    s.m_homun.actorId = 110001;
    EXPECT_TRUE(IsMyHomunculus(110001) && IsMyServant(110001) && !IsMyMercenary(110001));
    EXPECT_TRUE(IsMonsterJob(1002));
    EXPECT_FALSE(IsMonsterJob(1000));
    // The two ranges of jobs touch, so the last homunculus comes directly before the first
    // mercenary.
    EXPECT_TRUE(GetJobKind(kFirstArcherMercenary - 1) == JobKind::Homunculus &&
                GetJobKind(kFirstArcherMercenary) == JobKind::Mercenary);
}

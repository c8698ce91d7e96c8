#include "platform/settings.h"
#include "render/korean_service.h"
#include "session/companions.h"
#include "session/session_config.h"
#include "session/session_tables.h"
#include "tests/support/session_test.h"

namespace {

class MonsterTables : public SessionTest {
protected:
    MonsterTables() { g_serviceType = 1; }  // whose tables are plain text
};

}  // namespace

TEST_F(MonsterTables, SkillsMoveMonsters) {
    m_folder.Write("MonsterSkillInfo.xml",
                   "<Monster_Action_Table><poring><_28><action>3</action><loopType>1</loopType></_28>"
                   "<_29><action>3</action></_29></poring></Monster_Action_Table>");
    g_session.LoadXmlTables();
    int action = 9, loopType = 9;
    g_session.GetMonsterSkillInfo("Poring", 30, action, loopType);
    EXPECT_EQ(std::pair(action, loopType), std::pair(-1, 9));
    g_session.GetMonsterSkillInfo("PORING", 28, action, loopType);
    EXPECT_EQ(std::pair(action, loopType), std::pair(3, 1));

    // Developers are told of a record that is cut short.
    g_session.GetMonsterSkillInfo("Poring", 29, action, loopType);
    EXPECT_EQ(std::pair(action, loopType), std::pair(0, 0));
    EXPECT_TRUE(m_boxes.empty());
    g_serviceType = 0;
    platform::UserSettings().SetText(g_sessionConfig.registryKey + "\\AccountRights", "2000001", "1");
    g_session.m_accountId = 2000001;
    m_folder.Write(
        "MonsterSkillInfo.xml",
        DescrambleText("<Monster_Action_Table><poring><_29>x</_29></poring></Monster_Action_Table>"));
    g_session.LoadXmlTables();
    g_session.GetMonsterSkillInfo("Poring", 29, action, loopType);
    EXPECT_EQ(m_boxes.size(), 2u);
}

TEST_F(MonsterTables, TalkIsChosenByWhatHappens) {
    m_folder.Write("PetTalkTable.xml",
                   "<monster_talk_table><spore><hungry><feeding>yum</feeding><feeding>yum</feeding>"
                   "<normal>hm</normal></hungry></spore></monster_talk_table>");
    m_folder.Write("MonsterTalkTable.xml",
                   "<enemy_monster_talk_table><novice><attack>\tow\t</attack>"
                   "<useskill><28>heal</28></useskill></novice></enemy_monster_talk_table>");
    g_session.LoadXmlTables();
    g_session.m_tables.m_classNames.Reset(kClassIds, "Novice");
    EXPECT_EQ(g_session.GetPetTalk(1014, 0, 0), "yum");
    EXPECT_EQ(g_session.GetPetTalk(1014, 9, 99), "hm");
    EXPECT_EQ(g_session.GetPetTalk(1014, 1, 0), "");
    EXPECT_EQ(g_session.GetPetTalk(1, 0, 0), "");

    m_names[7] = "Bug";
    EXPECT_EQ(g_session.GetMonsterTalk(0, 0, 0, 7), "Bug : ow");
    EXPECT_EQ(g_session.GetMonsterTalk(0, 2, 28, 7), "Bug : heal");
    EXPECT_EQ(g_session.GetMonsterTalk(0, 2, 29, 7), "");
    EXPECT_EQ(g_session.GetMonsterTalk(0, 0, 0, 8), "");
    g_session.m_accountId = 8;
    g_session.SetCharName("Mira");
    EXPECT_EQ(g_session.GetMonsterTalk(0, 0, 0, 8), "Mira : ow");
}

TEST_F(MonsterTables, PetsAddressWomenAsSuch) {
    m_names[7] = "Pet";
    const auto say = [](const char* text, bool swap) { return g_session.FormatTalkLine(text, 7, swap); };
    EXPECT_EQ(say("도련님은 형님, 오빠!", false), "Pet : 도련님은 형님, 오빠!");
    EXPECT_EQ(say("도련님은 형님, 오빠! 도련님", true), "Pet : 아가씨는 누님, 언니! 아가씨");
    EXPECT_EQ(say("%s%n", true), "Pet : %s%n");
}

TEST_F(MonsterTables, GradesOfPets) {
    const std::pair<int, int> kHunger[] = {{-1, 0}, {0, 0}, {10, 0}, {11, 1}, {75, 2}, {91, 4}, {101, 0}};
    for (const auto& [hunger, grade] : kHunger)
        EXPECT_EQ(CSession::GetPetHungerGrade(hunger), grade) << hunger;
    EXPECT_EQ(CSession::GetPetIntimacyGrade(909), 3);
    EXPECT_EQ(CSession::GetPetIntimacyGrade(910), 4);
    EXPECT_EQ(CSession::GetPetHungerText(101), "몰라요.");
    EXPECT_EQ(CSession::GetPetIntimacyText(101), "어색함");
    EXPECT_EQ(g_session.GetPetEmotion(0, 0, 2), 292);
    EXPECT_EQ(g_session.GetPetEmotion(0, 2, 2), -1);
    EXPECT_EQ(g_session.GetPetEmotion(4, 0, 6), 2);
    EXPECT_EQ(g_session.GetPetEmotion(5, 0, 0), -1);
    g_session.SetPlayerSex(1);
    EXPECT_EQ(g_session.MakePetTalkKey(1014, 4, 2), 1014421);

    RunLua("function GetPetAccActName(id) if id == 1 then return 'hat.act' end error('unknown') end");
    EXPECT_EQ(g_session.GetPetAccActName(1), "hat.act");
    EXPECT_EQ(g_session.GetPetAccActName(2), "몬스터\\chocho_방독면.act");
    EXPECT_FALSE(g_session.IsPetAccessory(2));
}

TEST_F(MonsterTables, MapTypesHaveRules) {
    std::string rules = "// type, then its rules\r\n0 /* a town */ 1\t2\r\n";
    for (int i = 3; i < 26; ++i) rules += std::to_string(i) + " ";
    m_folder.Write("MapInfoTable.scp", rules + "77");
    g_session.LoadMapInfoTable();
    EXPECT_EQ(g_session.GetMapRule(2), 2);
    EXPECT_EQ(g_session.GetMapRule19(), 19);
    g_session.m_mapType = 1;
    EXPECT_EQ(g_session.GetMapRule(0), 25);
    EXPECT_EQ(g_session.GetMapRule(1), 77);
    for (const int type : {-1, 30}) {
        g_session.m_mapType = type;
        EXPECT_EQ(g_session.GetMapRule(1), 0);
    }
}

TEST_F(MonsterTables, IdsTellWhoIsWho) {
    CSession& s = g_session;
    EXPECT_FALSE(s.IsMyServant(-1));  // which the ids of absent servants are
    s.m_homun.actorId = 110001;
    EXPECT_TRUE(s.IsMyHomunculus(110001) && s.IsMyServant(110001) && !s.IsMyMercenary(110001));
    TestActor monster, npc;
    monster.job = 1002;
    npc.job = 1000;
    EXPECT_TRUE(CSession::IsMonsterActor(&monster));
    EXPECT_FALSE(CSession::IsMonsterActor(&npc) || CSession::IsMonsterActor(nullptr));
    EXPECT_TRUE(CSession::IsHomunculusJobA(6016) && !CSession::IsHomunculusJobA(6017));
    EXPECT_FALSE(CSession::IsMyGuildId(0));
}

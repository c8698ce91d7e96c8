// The sample game is whole: the client starts from it without a word of complaint.
#include "sample/game/sample_game.h"

#include <gtest/gtest.h>

#include "core/resource_types.h"
#include "render/language.h"
#include "render/msg_strings.h"
#include "session/item_tables.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "tests/support/client_folder.h"

namespace {

// The folder is built once for all tests.
class SampleGame : public testing::Test {
protected:
    static void SetUpTestSuite() {
        s_folder = std::make_unique<ClientFolder>();
        ASSERT_TRUE(BuildSampleGame(platform::ClientFolder()));
        RegisterResourceTypes();
        ASSERT_TRUE(g_fileMgr.AddPak("data.kvf"));
        ASSERT_TRUE(g_fileMgr.AddPak("rdata.kvf"));
        ASSERT_TRUE(ReadClientInfo("clientinfo.xml"));
        ChooseLanguage();
        g_session.Init();
        g_session.Start();
    }
    static void TearDownTestSuite() { s_folder.reset(); }

    static inline std::unique_ptr<ClientFolder> s_folder;
};

}  // namespace

TEST_F(SampleGame, StartsTheSessionWithoutComplaint) {
    EXPECT_EQ(ClientFolder::Errors(), std::vector<std::string>());
    EXPECT_STREQ(MsgStr(0), "Do you agree?");
    EXPECT_EQ(GetItemTableEntry(501).identified.name, "Red Potion");
    EXPECT_EQ(GetItemTableEntry(1201).unidentified.description.size(), 2u);
    EXPECT_EQ(g_session.GetMapDisplayName("meadow.gat"), "Sunrise Meadow");
}

TEST_F(SampleGame, AnswersWhatTheSessionAsksItsScripts) {
    EXPECT_EQ(g_session.GetHotKeyListSize(0), 36);
    EXPECT_EQ(g_session.GetHotKey(1, 1).m_command, "Alt + Q");
    EXPECT_EQ(g_session.GetHotKey(1, 32).m_modifiers, 18) << "set anew at each start";
    EXPECT_EQ(GetSkillName(5), "Strong Blow");
    EXPECT_TRUE(IsLevelUseSkill(5));
    EXPECT_EQ(g_session.m_accessoryNames[1], "_리본");
    EXPECT_EQ(g_session.m_classNames[1063], "MEADOW_HARE");
    EXPECT_EQ(g_session.m_chatTabOn.size(), 2u);

    g_session.m_playerJob = 1;
    g_session.InitSkillTreeView();
    EXPECT_EQ(g_session.m_skillTree[0].size(), 4u) << "the novice's skills, then the swordsman's";

    g_session.m_musicVolume = 40;
    g_session.SaveOptionInfo();
    g_session.Start();
    EXPECT_EQ(g_session.m_musicVolume, 40) << "options outlive the game";
    EXPECT_EQ(ClientFolder::Errors(), std::vector<std::string>());
}

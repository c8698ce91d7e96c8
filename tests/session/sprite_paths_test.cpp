#include <gtest/gtest.h>

#include <memory>

#include "core/lua_state.h"
#include "core/service.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "tests/support/client_folder.h"

namespace {

class SpritePaths : public testing::Test {
protected:
    SpritePaths() {
        m_folder.Write("names.lua",
                       "function ReqAccName(id) if id == 7 then return '_hat' end end\n"
                       "function ReqJobName(id) if id == 1002 then return 'BAT' end error('no name') end\n"
                       "function GetEFSTImgFileName(id) if id == 1 then return 'lua.tga' end end\n"
                       "function GetNpcLocationRadius(id) if id == 1002 then return 2 end return 0 end\n");
        m_session->m_lua = std::make_unique<CLuaState>();
        m_session->m_lua->Open();
        m_session->m_lua->RunFile("names");
        Load();
    }
    ~SpritePaths() override { g_serviceType = 0; }
    void Load() {
        m_session->LoadJobNames();
        m_session->LoadEnglishNames();
        m_session->InitHitSounds();
        m_session->InitPlayerHitSounds();
        m_session->InitShadowScales();
    }
    ClientFolder m_folder;
    std::unique_ptr<CSession> m_session = std::make_unique<CSession>();
};

}  // namespace

TEST_F(SpritePaths, NameTheFilesOfACharacter) {
    const CSession& s = *m_session;
    EXPECT_EQ(s.GetBodyActName(7, 1), "인간족\\몸통\\남\\기사_남.act");
    EXPECT_EQ(s.GetBodySprName(4212, 0), "인간족\\몸통\\여\\닌자_여.spr");
    EXPECT_EQ(s.GetBodySprName(1 << 30, 0), "인간족\\몸통\\여\\초보자_여.spr");
    EXPECT_EQ(s.GetPriestDyeSprName(1), "인간족\\몸통\\남\\성직자_여_dye.spr");

    int head = 30;
    EXPECT_EQ(s.GetHeadActName(head, 1), "인간족\\머리통\\남\\13_남.act");
    EXPECT_EQ(head, 13);
    EXPECT_EQ(s.GetAccessorySprName(5, 0, 185), "악세사리\\여\\여_전장마당5.spr");
    EXPECT_EQ(s.GetAccessorySprName(30, 0, 185), "악세사리\\여\\여_병아리모자.spr");
    EXPECT_EQ(s.GetAccessoryActName(5, 1, 7), "악세사리\\남\\남_hat.act");
    EXPECT_EQ(s.GetAccessoryActName(5, 1, 0), "");
    EXPECT_EQ(s.GetShieldActName(7, 1, 2107), "방패\\기사\\기사_남_미러쉴드.act");
    EXPECT_EQ(s.GetShieldActName(24, 1, 2107), "");
    EXPECT_EQ(s.GetHeadPaletteName(0, 3, 1, 2), "머리\\머리5_남_2.pal");
    EXPECT_EQ(s.GetBodyPaletteName(4003, 0, 0), "몸\\마법사_여_1.pal");
    EXPECT_EQ(s.GetBodyPaletteName(7, 0, 0), "몸\\기사_여_0.pal");
    EXPECT_EQ(s.GetEmblemFileName(5, 0), "..\\data\\texture\\effect\\flagGraffiti5.ebm");
}

TEST_F(SpritePaths, TablesFollowServiceAndScripts) {
    CSession& s = *m_session;
    EXPECT_EQ(s.GetJobTableValue(1002), "BAT");
    EXPECT_EQ(s.GetJobTableValue(1003), "Poring");
    EXPECT_EQ(s.GetJobTableValue(-5), "Poring");
    EXPECT_EQ(s.GetJobTableValue(14), "Crusader");
    EXPECT_EQ(s.m_tables.m_jobPaletteNames[JobIndex(19)], "바드");
    EXPECT_FLOAT_EQ(s.GetNpcLocationRadius(1002), 5.0f);
    EXPECT_FLOAT_EQ(s.GetNpcLocationRadius(1078), 0.0f);
    EXPECT_FLOAT_EQ(s.GetNpcLocationRadius(16), 1.0f);
    EXPECT_EQ(s.GetWeaponHitSound(17), "_hit_권총.wav");
    EXPECT_EQ(s.GetJobHitSound(4007), "player_wooden_male.wav");
    EXPECT_EQ(s.GetJobHitSound(4010), "player_clothes.wav");
    EXPECT_TRUE(s.GetJobHitSound(1002).starts_with("_enemy_hit_normal"));

    g_serviceType = 6;
    Load();
    EXPECT_EQ(s.GetJobTableValue(14), "Defender");
    EXPECT_EQ(s.m_tables.m_jobPaletteNames[JobIndex(19)], "");
}

TEST_F(SpritePaths, StatusIcons) {
    CSession& s = *m_session;
    EXPECT_EQ(s.GetEFSTImgFileName(1, 0), "lua.tga");
    EXPECT_EQ(s.GetEFSTImgFileName(90, 0), "effect\\프레임런쳐.tga");
    EXPECT_EQ(s.GetEFSTImgFileName(90, 1), "");
    EXPECT_EQ(s.GetEFSTImgFileName(10, 3), "effect\\블레싱.tga");
    EXPECT_EQ(s.GetEFSTImgFileName(10, 4), "");
    s.m_playerJob = 4047;
    EXPECT_EQ(s.GetEFSTImgFileName(90, 0), "effect\\i_p_FIRE.tga");
}

/*
 * Checks the file names built for characters, emblems, status icons and hit sounds, along with
 * class names and shadow sizes. The fixture writes a small Lua script, runs it in a reset session
 * and then fills the name tables. Names that the script returns are used, and where it gives none,
 * built-in ones take their place. Some tables depend on the service type, so they must be loaded
 * again after it changes.
 */
#include "session/character/sprite_paths.h"

#include <gtest/gtest.h>

#include "core/lua_state.h"
#include "core/service.h"
#include "session/character/job_names.h"
#include "session/character/job_rules.h"
#include "session/character/jobs.h"
#include "session/guild/emblem_cache.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "session/skills/hit_sounds.h"
#include "session/skills/status_icons.h"
#include "tests/support/fresh_session.h"

namespace {

class SpritePaths : public testing::Test {
protected:
    SpritePaths() {
        m_folder.Write("names.lua",
                       "function ReqAccName(id) if id == 7 then return '_hat' end end\n"
                       "function ReqJobName(id) if id == 1002 then return 'BAT' end error('no name') end\n"
                       "function GetEFSTImgFileName(id) if id == 1 then return 'lua.tga' end end\n"
                       "function GetNpcLocationRadius(id) if id == 1002 then return 2 end return 0 end\n");
        ResetSession();
        g_session.m_lua->Open();
        g_session.m_lua->RunFile("names");
        Load();
    }
    // The service type is global, so a test that changes it must not pass it on to the next one.
    ~SpritePaths() override { g_serviceType = kKoreanService; }
    void Load() {
        LoadSpriteNames();
        LoadClassNames();
        InitHitSounds();
        InitShadowScales();
    }
    TempClientFolder m_folder;
};

}  // namespace

TEST_F(SpritePaths, NameTheFilesOfACharacter) {
    EXPECT_EQ(GetBodyActName(7, 1), "인간족\\몸통\\남\\기사_남.act");
    EXPECT_EQ(GetBodySprName(4212, 0), "인간족\\몸통\\여\\닌자_여.spr");
    EXPECT_EQ(GetBodySprName(1 << 30, 0), "인간족\\몸통\\여\\초보자_여.spr");
    EXPECT_EQ(GetPriestDyeSprName(1), "인간족\\몸통\\남\\성직자_여_dye.spr");

    int head = 30;
    // The head is passed by reference: 30 is replaced by 13, and the caller sees the new value.
    EXPECT_EQ(GetHeadActName(head, 1), "인간족\\머리통\\남\\13_남.act");
    EXPECT_EQ(head, 13);
    EXPECT_EQ(GetAccessorySprName(5, 0, 185), "악세사리\\여\\여_전장마당5.spr");
    EXPECT_EQ(GetAccessorySprName(30, 0, 185), "악세사리\\여\\여_병아리모자.spr");
    // The script gives "_hat" for accessory 7, and this is joined to the sex, 남. Accessory 0 has
    // no file at all.
    EXPECT_EQ(GetAccessoryActName(5, 1, 7), "악세사리\\남\\남_hat.act");
    EXPECT_EQ(GetAccessoryActName(5, 1, 0), "");
    EXPECT_EQ(GetShieldActName(7, 1, 2107), "방패\\기사\\기사_남_미러쉴드.act");
    EXPECT_EQ(GetShieldActName(24, 1, 2107), "");
    EXPECT_EQ(GetHeadPaletteName(0, 3, 1, 2), "머리\\머리5_남_2.pal");
    // Palette 0 becomes 1 for job 4003 but stays 0 for job 7.
    EXPECT_EQ(GetBodyPaletteName(4003, 0, 0), "몸\\마법사_여_1.pal");
    EXPECT_EQ(GetBodyPaletteName(7, 0, 0), "몸\\기사_여_0.pal");
    EXPECT_EQ(GetEmblemFileName(5, 0), "..\\data\\texture\\effect\\flagGraffiti5.ebm");
}

TEST_F(SpritePaths, TablesFollowServiceAndScripts) {
    EXPECT_EQ(GetClassName(1002), "BAT");
    // The script raises an error for 1003 and -5, which must end in a usable name and not in a
    // failed call.
    EXPECT_EQ(GetClassName(1003), "Poring");
    EXPECT_EQ(GetClassName(-5), "Poring");
    EXPECT_EQ(GetClassName(14), "Crusader");
    EXPECT_EQ(g_session.m_tables.jobPaletteNames[GetJobIndex(kBard)], "바드");
    EXPECT_FLOAT_EQ(GetShadowSize(1002), 5.0f);
    EXPECT_FLOAT_EQ(GetShadowSize(1078), 0.0f);
    EXPECT_FLOAT_EQ(GetShadowSize(16), 1.0f);
    EXPECT_EQ(GetWeaponHitSound(17), "_hit_권총.wav");
    EXPECT_EQ(GetJobHitSound(kHighThief), "player_wooden_male.wav");
    EXPECT_EQ(GetJobHitSound(kHighWizard), "player_clothes.wav");
    EXPECT_TRUE(GetJobHitSound(1002).starts_with("_enemy_hit_normal"));

    g_serviceType = kIndonesianService;
    Load();
    EXPECT_EQ(GetClassName(14), "Defender");
    // The name from the first Load must not survive the second, so loading has to replace old
    // entries, not only add new ones.
    EXPECT_EQ(g_session.m_tables.jobPaletteNames[GetJobIndex(kBard)], "");
}

TEST_F(SpritePaths, StatusIcons) {
    EXPECT_EQ(GetStatusIconFile(1, 0), "lua.tga");
    EXPECT_EQ(GetStatusIconFile(90, 0), "effect\\프레임런쳐.tga");
    // The second argument can rule an icon out: status 90 has one for 0 but not for 1, and status
    // 10 for 3 but not for 4.
    EXPECT_EQ(GetStatusIconFile(90, 1), "");
    EXPECT_EQ(GetStatusIconFile(10, 3), "effect\\블레싱.tga");
    EXPECT_EQ(GetStatusIconFile(10, 4), "");
    g_session.m_playerJob = kStarGladiator;
    // The job is looked up during the call, so the icon changes without another Load.
    EXPECT_EQ(GetStatusIconFile(90, 0), "effect\\i_p_FIRE.tga");
}

/*
 * Checks answers that the client builds from Lua functions: the visible hot keys of a page, and
 * the sprite paths of robes and monsters. Each test defines its functions with RunLua before it
 * asks.
 */
#include "core/resource_types.h"
#include "session/character/job_names.h"
#include "session/character/sprite_paths.h"
#include "session/hot_keys.h"
#include "tests/support/session_test.h"

namespace {

class LuaQueries : public SessionTest {};

}  // namespace

TEST_F(LuaQueries, HotKeyListSkipsHiddenOnes) {
    RunLua(
        "size = 40\n"
        "function GetOriginalHotKeyListSize(page) return size end\n"
        "function GetHotKey(page, slot) return page * 100 + slot, 18, 'Alt + C', 'Chat' end\n");
    EXPECT_EQ(CountHotKeys(0), 40);
    // Page 1 hides three of the 40 slots. Slot 30 is one of them, so position 30 is slot 31.
    EXPECT_EQ(CountHotKeys(1), 37);
    const std::pair<int, int> kIndexes[] = {{29, 29}, {30, 31}, {35, 38}, {36, 39}, {37, -1}};
    for (const auto& [position, index] : kIndexes) EXPECT_EQ(GetHotKeyIndex(1, position), index) << position;
    EXPECT_EQ(GetHotKeyIndex(0, 30), 30);
    // Lua counts pages from one: it gets page 2 and slot 7, which gives 207.
    const HotKeyInfo key = GetHotKey(1, 7);
    EXPECT_EQ(key.keyCode, 207);
    EXPECT_EQ(key.command + key.description, "Alt + CChat");

    RunLua("function GetOriginalHotKeyListSize() return 31 end");
    EXPECT_EQ(CountHotKeys(1), 30);
    RunLua("size = 40");
    // A function from an earlier RunLua call must not answer here.
    EXPECT_EQ(CountHotKeys(0), 0);
}

TEST_F(LuaQueries, SpriteNamesOfRobesAndMonsters) {
    RegisterResourceTypes();
    RunLua(
        "function ReqRobSprName(robe) return robe == 3 and 'wings' or '' end\n"
        "function ReqAccName() end function ReqJobName(id) return 'bat' end");
    LoadSpriteNames();
    LoadClassNames();
    EXPECT_EQ(GetRobeSprName(7, 1, 3, false), "sprite\\로브\\wings\\남\\기사_남.spr");
    EXPECT_EQ(GetRobeActName(7, 0, 3, true), "sprite\\로브\\wings\\여\\사자기사_여.act");
    EXPECT_EQ(GetRobeSprName(7, 1, 4, false), "");
    EXPECT_EQ(GetRobeSprName(7, 1, 0, false), "");
    EXPECT_EQ(GetMonsterSprName(1002), "");
    // The monster path stays empty until its file exists. No .act file is written, so that path
    // remains empty.
    m_folder.Write("sprite\\몬스터\\bat.spr", "x");
    EXPECT_EQ(GetMonsterSprName(1002), "몬스터\\bat.spr");
    EXPECT_EQ(GetMonsterActName(1002), "");
}

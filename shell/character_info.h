// A character of the account, as the character server sends it and the windows of the login show it.
#pragma once

#include <cstddef>
#include <cstdint>

#pragma pack(push, 1)
struct CHARACTER_INFO {
    std::uint32_t characterId = 0;
    std::int32_t baseExp = 0;
    std::uint8_t notRead8[34] = {};
    std::int32_t hp = 0;
    std::int32_t maxHp = 0;
    std::int16_t sp = 0;
    std::int16_t maxSp = 0;
    std::uint8_t notRead54[2] = {};
    std::int16_t job = 0;
    std::int16_t head = 0;  // hair style
    std::uint8_t notRead60[2] = {};
    std::int16_t baseLevel = 0;
    std::int16_t value64 = 0;  // 1 for a new character
    std::int16_t headGear3 = 0;
    std::uint8_t notRead68[2] = {};
    std::int16_t headGear2 = 0;
    std::int16_t headGear1 = 0;
    std::int16_t headPalette = 0;  // hair colour
    std::int16_t bodyPalette = 0;
    char name[24] = {};          // not ended by a zero when it fills the field
    std::uint8_t stats[6] = {};  // Str, Agi, Vit, Int, Dex, Luk
    std::uint8_t slot = 0;       // page * 3 + position on the page
    std::uint8_t notRead109 = 0;
    std::int16_t renameFlag = 0;  // 0: the character may be renamed
    char map[16] = {};
    std::int32_t deleteTime = 0;  // seconds since 1970; 0: not reserved for deletion
    std::int32_t robe = 0;
};
#pragma pack(pop)
static_assert(sizeof(CHARACTER_INFO) == 136);
static_assert(offsetof(CHARACTER_INFO, hp) == 42 && offsetof(CHARACTER_INFO, job) == 56);
static_assert(offsetof(CHARACTER_INFO, headGear3) == 66 && offsetof(CHARACTER_INFO, name) == 78);
static_assert(offsetof(CHARACTER_INFO, slot) == 108 && offsetof(CHARACTER_INFO, map) == 112);

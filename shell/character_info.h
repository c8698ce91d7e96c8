// A character of the account, as the windows of the login show it.
#pragma once

#include <cstddef>
#include <cstdint>

inline constexpr std::size_t kCharacterBytes = 136;  // The size of a character in a packet.

struct CHARACTER_INFO {
    std::uint32_t characterId = 0;
    std::int32_t baseExp = 0;
    std::int32_t hp = 0;
    std::int32_t maxHp = 0;
    std::int16_t sp = 0;
    std::int16_t maxSp = 0;
    std::int16_t job = 0;
    std::int16_t head = 0;  // The hair style.
    std::int16_t baseLevel = 0;
    std::int16_t lowerHeadGear = 0;
    std::int16_t upperHeadGear = 0;
    std::int16_t middleHeadGear = 0;
    std::int16_t headPalette = 0;  // The hair colour.
    std::int16_t bodyPalette = 0;
    char name[24] = {};           // Not zero-terminated if it fills the field.
    std::uint8_t stats[6] = {};   // Str, Agi, Vit, Int, Dex, Luk
    std::uint8_t slot = 0;        // The page number * 3 + the index on the page.
    std::int16_t renameFlag = 0;  // 0: the player may rename the character.
    char map[16] = {};
    // From when on the character can be deleted, in seconds since 1970. 0 if the player hasn't requested a
    // deletion.
    std::int32_t deleteTime = 0;
    std::int32_t robe = 0;
};

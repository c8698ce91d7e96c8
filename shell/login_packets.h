// What the client and the account and character servers say to each other before the zone server takes over.
// Most packets here are variable: id, length, fields. Names and texts are in the service's code page.
#pragma once

#include <cstddef>
#include <cstdint>

#include "shell/packet_ids.h"

inline constexpr std::size_t kAccountNameBytes = 51, kPasswordBytes = 24;

#pragma pack(push, 1)

struct LoginPacketHeader {
    std::uint16_t id = 0;
    std::uint16_t length = 0;
};

// As the account server lists them; the replay files keep the same record.
struct ServerEntry {
    std::uint32_t address = 0;  // first number in the lowest byte
    std::uint16_t port = 0;
    std::uint16_t type = 0;  // 3: not to be entered
    char name[24] = {};
};
static_assert(sizeof(ServerEntry) == 32);

struct AccountAcceptPacket {
    LoginPacketHeader header;
    std::uint32_t loginKey1 = 0;
    std::uint32_t accountId = 0;
    std::uint32_t loginKey2 = 0;
    std::uint8_t sex = 0;
};

struct RefusePacket {
    LoginPacketHeader header;
    std::uint16_t message = 0;  // number in the message table
};

// Also leads the list of merged servers (`kTellMergedCharacters`).
struct CharacterListHeader {
    LoginPacketHeader header;
    std::uint8_t totalSlots = 0;
    std::uint8_t firstPremiumSlot = 0;
    std::uint8_t lastUsableSlot = 0;
    std::uint8_t characterCount = 0;
    std::uint32_t billingKind = 0;
    std::uint32_t billingTime = 0;  // seconds
    std::uint8_t notUsed[8] = {};
};
static_assert(sizeof(CharacterListHeader) == 24);

struct BlockedCharacter {
    std::uint32_t characterId = 0;
    char text[20] = {};  // until when
};
static_assert(sizeof(BlockedCharacter) == 24);

struct DeletionPacket {
    LoginPacketHeader header;
    std::uint32_t characterId = 0;
    std::int32_t deleteTime = 0;  // seconds since 1970; 0: not reserved
    std::uint16_t message = 0;    // 0: done
};

// `kTellZoneServer`: where the chosen character plays.
struct ZoneServerPacket {
    std::uint16_t id = kTellZoneServer;
    std::uint32_t characterId = 0;
    char map[16] = {};  // file name with its extension
    std::int16_t x = 0, y = 0;
    std::uint32_t address = 0;
    std::uint16_t port = 0;
};
static_assert(sizeof(ZoneServerPacket) == 32);

#pragma pack(pop)

// Packets between the client and the account and character servers, before the zone server takes over. Names
// and texts are in the game's code page (`g_codePage`).
#pragma once

#include <cstddef>
#include <cstdint>
#include <string>

inline constexpr std::size_t kAccountNameBytes = 51, kPasswordBytes = 24;

// A character server in the list that the account server sends.
struct ServerEntry {
    std::uint32_t address = 0;  // An IPv4 address with its first number in the lowest byte.
    int port = 0;
    int type = 0;  // 3: closed for players.
    std::string name;
};

// Sends the first packet to a zone server. Call this after the login, and whenever the player moves to
// another server.
void SendEnterZone();

struct BlockedCharacter {
    std::uint32_t characterId = 0;
    char text[20] = {};  // Until when the character is blocked.
};

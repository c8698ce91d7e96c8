// What the client and the account and character servers say to each other before the zone server takes over.
// Names and texts are in the service's code page.
#pragma once

#include <cstddef>
#include <cstdint>
#include <string>

inline constexpr std::size_t kAccountNameBytes = 51, kPasswordBytes = 24;

// A character server, as the account server lists it.
struct ServerEntry {
    std::uint32_t address = 0;  // first number in the lowest byte
    int port = 0;
    int type = 0;  // 3: not to be entered
    std::string name;
};

// The client's first words to a zone server: at the login, and whenever the player moves to another server.
void SendEnterZone();

struct BlockedCharacter {
    std::uint32_t characterId = 0;
    char text[20] = {};  // until when
};

// The large picture of who talks to the player.
#pragma once

#include <string>

struct NpcPicture {
    enum Place { kNone = -1, kLeft = 0, kMiddle = 1, kRight = 2, kTitled = 3, kFramed = 4 };
    int place = kNone;
    std::string name;  // with extension

    friend bool operator==(const NpcPicture&, const NpcPicture&) = default;
};

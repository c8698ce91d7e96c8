// The large picture of who talks to the player.
#pragma once

#include <string>

enum class PictureLayout : int { None = -1, Left = 0, Middle = 1, Right = 2, Titled = 3, Framed = 4 };

struct NpcPicture {
    PictureLayout place = PictureLayout::None;
    std::string name;  // with extension

    friend bool operator==(const NpcPicture&, const NpcPicture&) = default;
};

// The large picture of the NPC who is talking to the player.
#pragma once

#include <string>

enum class PictureLayout : int { None = -1, Left = 0, Middle = 1, Right = 2, Titled = 3, Framed = 4 };

struct NpcPicture {
    PictureLayout place = PictureLayout::None;
    std::string name;  // The name of the image file, with extension.

    friend bool operator==(const NpcPicture&, const NpcPicture&) = default;
};

// The minimap in the upper right corner, and the marks on it.
#pragma once

#include <cstdint>
#include <string>

#include "world/space/cells.h"

class CGameMode;

struct MinimapIcon {
    enum Kind {
        kPicture = 0,
        kTriangle = 1,
        kSquare = 2,
        kCross = 3,
        kTurnedPicture = 4,  // as the player faces
        kEdgePicture = 5,    // stays itself at the edge
    };
    Cell cell;
    int halfSize = 0;  // pixels
    std::string picture;
    Kind kind = kPicture;
    std::uint32_t color = 0;   // 0xAARRGGBB
    bool staysAtEdge = false;  // where its cell is out of sight; a picture becomes an arrow
};

void DrawMinimap(CGameMode& mode);  // once a frame
void DrawMinimapIcon(const MinimapIcon& icon);

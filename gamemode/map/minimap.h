// The minimap in the upper right corner, and the icons on it.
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
        kTurnedPicture = 4,  // Turned in the direction that the player faces.
        kEdgePicture = 5,    // Keeps its image at the edge, where all other icons become arrows.
    };
    Cell cell;
    int halfSize = 0;  // In pixels.
    std::string picture;
    Kind kind = kPicture;
    std::uint32_t color = 0;  // 0xAARRGGBB.
    // Whether the icon stays at the edge of the minimap if its cell is outside. Otherwise the icon
    // disappears.
    bool staysAtEdge = false;
};

void DrawMinimap(CGameMode& mode);  // Call this once per frame.
void DrawMinimapIcon(const MinimapIcon& icon);

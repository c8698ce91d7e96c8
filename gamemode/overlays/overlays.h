// What lies over the world's picture beside the windows, in the order of drawing.
#pragma once

#include <cstdint>

class CGameMode;

struct ClockState {
    std::uint32_t lastFrame = 0;  // milliseconds
    std::uint32_t frameRest = 0;  // of a clock that counts frames
    std::uint32_t start = 0;      // of a clock that goes after a while
    bool isShown = false;
};

void PlacePlayerGauge(CGameMode& mode);  // once the world is drawn
void DrawNpcPicture(CGameMode& mode);    // under the windows
// Over them
void DrawRank(CGameMode& mode);
void DrawCountdown(CGameMode& mode);
void DrawDraggedIcon(CGameMode& mode);
void DrawTargetLevel(CGameMode& mode);  // beside the cursor, which is drawn before it

// The tool tip for the status icon under the cursor: what the status does, and how long it lasts.
#pragma once

#include <string>

#include "ui/controls/balloon_text.h"

class CGameMode;

struct StatusTooltip {
    UIRef<UITransBalloonText> window;
    int statusId = -1;
    // The number of the line with the remaining time, counted from 1. -1 if there is none.
    int timeLine = -1;
    std::string timeFormat;
};

void UpdateStatusTooltip(CGameMode& mode, int mouseX, int mouseY);  // Call this once per frame.
// Returns the remaining time, such as "1 h 2 min 5 s", or an empty string if the status has no end.
std::string GetStatusIconTimeText(int statusId);

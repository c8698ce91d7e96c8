// What the icon of a status under the cursor means, and how long the status lasts.
#pragma once

#include <string>

#include "ui/controls/balloon_text.h"

class CGameMode;

struct StatusTooltip {
    UIRef<UITransBalloonText> window;
    int statusId = -1;
    int timeLine = -1;  // that tells the time left; -1: none
    std::string timeFormat;
};

void UpdateStatusTooltip(CGameMode& mode, int mouseX, int mouseY);  // once a frame
std::string GetStatusIconTimeText(int statusId);                    // "1 h 2 min 5 s"; empty without an end

// What the player is told while he chooses a target: the skill, and what to do.
#pragma once

#include "ui/controls/balloon_text.h"

class CGameMode;

struct TargetingTexts {
    UIRef<UITransBalloonText> skill, hint;
    int shownSkill = -1;
};

void UpdateTargetingTexts(CGameMode& mode);  // once a frame

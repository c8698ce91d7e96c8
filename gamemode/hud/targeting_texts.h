// The texts that are shown while the player chooses the target of a skill: the name of the skill, and what to
// do.
#pragma once

#include "ui/controls/balloon_text.h"

class CGameMode;

struct TargetingTexts {
    UIRef<UITransBalloonText> skill, hint;
    int shownSkill = -1;
};

void UpdateTargetingTexts(CGameMode& mode);  // Call this once per frame.

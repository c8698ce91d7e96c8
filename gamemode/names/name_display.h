// The names that stand over actors and items: of the one under the cursor, and of the one whom the player
// fights or follows. A name stays while it is asked for in every frame.
#pragma once

#include <cstdint>

#include "render/text_color.h"
#include "ui/controls/balloon_text.h"

class CGameMode;

struct ShownName {
    UIRef<UINameBalloonText> balloon;
    int ownerId = 0;  // an actor, or an item on the ground
    bool isWanted = false;
};

struct NameDisplay {
    ShownName hovered, target;
    int pointedId = 0;          // the actor under whom the cursor lies on the ground
    bool copyNameMode = false;  // administrators: the name under the cursor is whispered to
};

void ShowHoverName(CGameMode& mode, int id);  // an actor, or an item on the ground
void MarkTarget(CGameMode& mode);             // its name, and the cursor on the ground below it
void MoveTargetMarker(CGameMode& mode);       // before the world is drawn
void UpdateNames(CGameMode& mode);            // once a frame, before the two
void PositionNames(CGameMode& mode);          // once the world is drawn
void HideNames(CGameMode& mode);

TextColor GetNameColor(const CGameMode& mode, int job, int actorId);

// Shows the name of the actor or item under the cursor, and the name of the actor that the player attacks or
// follows. Call `ShowHoverName` and `MarkTarget` in every frame in which the names should stay.
#pragma once

#include "render/text_color.h"
#include "ui/controls/balloon_text.h"

class CGameMode;

struct ShownName {
    UIRef<UINameBalloonText> balloon;
    int ownerId = 0;  // The id of an actor or of an item on the ground.
    bool isWanted = false;
};

struct NameDisplay {
    ShownName hovered, target;
    // The actor that is marked on the ground.
    int pointedId = 0;
    // For administrators: the player under the cursor becomes the whisper target.
    bool copyNameMode = false;
};

// `id` is an actor or an item on the ground.
void ShowHoverName(CGameMode& mode, int id);
// Shows the name of the player's target, and marks it on the ground.
void MarkTarget(CGameMode& mode);
// Call this before the world is drawn.
void MoveTargetMarker(CGameMode& mode);
// Call this once per frame, before the names are shown.
void UpdateNames(CGameMode& mode);
// Call this after the world was drawn.
void PositionNames(CGameMode& mode);
void HideNames(CGameMode& mode);

TextColor GetNameColor(const CGameMode& mode, int job, int actorId);

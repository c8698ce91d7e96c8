// The name over an actor under the cursor: where the player wants to see it, and how it is put there.
#pragma once

#include "ui/window.h"

class CRenderObject;
class UINameBalloonText;

enum NamePosition : int {
    kNameBelow = 0,
    kNameAbove = 1,
    kNameLeft = 2,  // these two run from top to bottom
    kNameRight = 3,
};

// The player's choice, kept for each server. After a restart, names left or right come back below.
NamePosition ReadNameBalloonPos();
void SaveNameBalloonPos(NamePosition place);

void MakeNameBalloon(UIRef<UINameBalloonText>& slot, NamePosition place);  // unless there is one
// Players' characters only: all others have theirs below.
void PlaceNameBalloon(UINameBalloonText& balloon, const CRenderObject& owner, NamePosition place);

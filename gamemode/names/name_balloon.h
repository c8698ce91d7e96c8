// The balloon with the name of the actor under the cursor, and the player's choice where it appears.
#pragma once

#include "ui/window.h"

class CRenderObject;
class UINameBalloonText;

enum NamePosition : int {
    kNameBelow = 0,
    kNameAbove = 1,
    // The text of these two is vertical.
    kNameLeft = 2,
    kNameRight = 3,
};

// The player's choice is saved for each server, but only if it is `kNameBelow` or `kNameAbove`. Names on the
// left or right are below the actor again on the next map.
NamePosition ReadNameBalloonPos();
void SaveNameBalloonPos(NamePosition place);

// Does nothing if there is a balloon already.
void MakeNameBalloon(UIRef<UINameBalloonText>& slot, NamePosition place);
// `place` only counts for players' characters. All other names are below.
void PlaceNameBalloon(UINameBalloonText& balloon, const CRenderObject& owner, NamePosition place);

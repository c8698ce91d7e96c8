// The mark on the ground under the actor that the player attacks or follows, not the mouse cursor. The game
// mode creates one on each map.
#pragma once

#include "world/objects/render_object.h"
#include "world/space/cells.h"

class CMousePointer : public CRenderObject {
public:
    CMousePointer();

    void Show(const GroundPoint& place, bool isRed);
    void HideAfter(int ticks);  // 0 hides the mark at once.

    bool OnProcess() override;

private:
    // In ticks. At 0, the mark doesn't hide by itself.
    int m_hideCountdown = 0;
};

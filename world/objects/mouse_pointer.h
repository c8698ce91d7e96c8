// The mark on the ground under whom the player attacks or follows. The game mode makes one on each map.
#pragma once

#include "world/objects/render_object.h"
#include "world/space/cells.h"

class CMousePointer : public CRenderObject {
public:
    CMousePointer();

    void Show(const GroundPoint& place, bool isRed);
    void HideAfter(int ticks);  // 0: at once

    bool OnProcess() override;

private:
    int m_hideCountdown = 0;  // ticks; 0: it doesn't hide by itself
};

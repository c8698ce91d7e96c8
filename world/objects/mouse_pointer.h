// The mark on the ground under whom the player attacks or follows. The game mode makes one on each map.
#pragma once

#include "world/objects/render_object.h"

class CMousePointer : public CRenderObject {
public:
    CMousePointer();

    bool OnProcess() override;
    // `kPointerShow` and `kPointerHide`
    void SendMsg(CGameObject* sender, int message, std::intptr_t p1 = 0, std::intptr_t p2 = 0,
                 std::intptr_t p3 = 0, std::intptr_t p4 = 0) override;

private:
    int m_hideCountdown = 0;  // ticks; 0: it doesn't hide by itself
};

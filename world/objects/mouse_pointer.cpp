#include "world/objects/mouse_pointer.h"

#include "core/act_res.h"
#include "core/attr_res.h"
#include "world/objects/actor_messages.h"
#include "world/space/cells.h"

CMousePointer::CMousePointer() {
    constexpr int kAction = 3;  // of the cursor's sprite
    LoadSprite("cursors");
    m_baseAction = m_curAction = kAction;
    if (const CActRes* act = GetActRes()) m_motionDelay = act->GetDelay(kAction);
    m_flatDepth = true;
    m_visible = false;
}

bool CMousePointer::OnProcess() {
    if (const CActRes* act = GetActRes()) {
        const int motion = static_cast<int>(GetMotionTime() / std::max(m_motionDelay, 1.0f));
        m_curMotion = motion % act->GetMotionCount(m_curAction);
    }
    if (m_hideCountdown > 0 && --m_hideCountdown == 0) m_visible = false;
    return true;
}

void CMousePointer::SendMsg(CGameObject*, int message, std::intptr_t p1, std::intptr_t p2, std::intptr_t,
                            std::intptr_t) {
    if (message == kPointerShow) {
        const float* place = ArgPtr<const float>(p1);
        m_pos = {place[0], MapGrid().GetHeight(place[0], place[1]), place[1]};
        m_visible = true;
        m_hideCountdown = 0;
        m_color = p2 != 0 ? 0xffff0000 : 0xffffffff;
    } else if (message == kPointerHide) {
        m_hideCountdown = static_cast<int>(p1);
        if (p1 == 0) m_visible = false;
    }
}

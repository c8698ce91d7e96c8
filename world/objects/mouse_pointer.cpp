/*
 * Shows an animated mark on the ground, white or red, and hides it at once or after a countdown
 * that OnProcess runs down by one at each call.
 */
#include "world/objects/mouse_pointer.h"

#include "core/act_res.h"
#include "core/attr_res.h"

CMousePointer::CMousePointer() {
    constexpr int kAction = 3;  // The animation in the sprite file "cursors" that is drawn on the ground.
    LoadSprite("cursors");
    m_baseAction = m_curAction = kAction;
    if (const CActRes* act = GetActRes()) m_motionDelay = act->GetDelay(kAction);
    m_flatDepth = true;
    m_visible = false;
}

bool CMousePointer::OnProcess() {
    if (const CActRes* act = GetActRes()) {
        // With a delay of 50, a time of 175 gives step 3. The lower bound of 1 keeps a delay of 0
        // from dividing by zero.
        const int motion = static_cast<int>(GetMotionTime() / std::max(m_motionDelay, 1.0f));
        m_curMotion = motion % act->GetMotionCount(m_curAction);
    }
    if (m_hideCountdown > 0 && --m_hideCountdown == 0) m_visible = false;
    return true;
}

void CMousePointer::Show(const GroundPoint& place, bool isRed) {
    m_pos = {place.x, GetMapGrid().GetHeight(place.x, place.z), place.z};
    m_visible = true;
    // Cancels a countdown left by HideAfter, which would otherwise hide the new mark.
    m_hideCountdown = 0;
    m_color = isRed ? 0xffff0000 : 0xffffffff;
}

void CMousePointer::HideAfter(int ticks) {
    m_hideCountdown = ticks;
    if (ticks == 0) m_visible = false;
}

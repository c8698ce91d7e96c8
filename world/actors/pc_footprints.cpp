// The footprints that some characters leave on their way, alternately left and right.
#include "session/skills/effect_ids.h"
#include "world/actors/pc.h"
#include "world/objects/spawn.h"

namespace {

struct Trail {
    int step;  // Ticks from one foot to the other.
    int left, right;
};
constexpr Trail kUsualTrail{12, kLeftFootprintEffect, kRightFootprintEffect};
constexpr Trail kEffectTrail{7, kLeftRunningFootprintEffect, kRightRunningFootprintEffect};

}  // namespace

void CPc::LeaveFootprints() {
    if ((m_option & kOptionFootprints) != 0) LeaveFootprint(false);
    if ((m_visualFlags & kVisualFootprints) != 0) LeaveFootprint(true);
}

void CPc::LeaveFootprint(bool isOfEffect) {
    constexpr int kLife = 333;  // In units of 24 ms.
    constexpr int kPictureTurn = 135, kBegins = 7;
    const Trail& trail = isOfEffect ? kEffectTrail : kUsualTrail;
    if (m_footStep == 0) m_footPos = m_pos;  // A character that has just appeared leaves no footprint yet.
    if (++m_footStep > 2 * trail.step) m_footStep = 1;
    const bool isRight = m_footStep == 2 * trail.step;
    if (m_footStep != trail.step && !isRight) return;
    const Vec3 from = std::exchange(m_footPos, m_pos);
    if (from.x == m_pos.x && from.z == m_pos.z) return;
    if (isOfEffect && m_effectPhase <= kBegins) return;
    const float heading = WrapAngle(GetAngle(from.x, from.z, m_pos.x, m_pos.z) - 90);
    LaunchDummyEffect(m_footPos, isRight ? trail.right : trail.left, kLife, heading + kPictureTurn);
}

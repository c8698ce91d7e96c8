// Signs that lie on the ground under their owner, or hang above him.
#include <algorithm>

#include "core/attr_res.h"
#include "effect/light_panel.h"
#include "effect/panels/panels.h"
#include "world/map/world.h"

namespace {

void FollowOnGround(CVexEffect& fx) {
    constexpr float kAboveGround = 2;
    FollowOwner(fx);
    if (const C3dAttr* ground = GetWorld()->GetAttr(); ground != nullptr)
        fx.m_pos.y = ground->GetHeight(fx.m_pos.x, fx.m_pos.z) - kAboveGround;
}

CEffectPrim& LaunchMarker(CVexEffect& fx, const char* texture, float size, float turn) {
    CEffectPrim& marker = Launch(fx, kLightPanel);
    marker.m_duration = fx.GetDuration();
    marker.m_yawSpeed = turn;
    marker.m_width = marker.m_height = size;
    marker.SetTexture(texture);
    return marker;
}

void LastingMarker(CVexEffect& fx, const char* texture, float turn, const RgbColor& color) {
    if (fx.GetFrame() == fx.GetDuration() - 1) fx.Rewind();
    FollowOnGround(fx);
    if (!IsAt(fx, 0)) return;
    CEffectPrim& marker = LaunchMarker(fx, texture, 4, turn);
    marker.m_spin = 90;
    marker.SetColor(color);
}

}  // namespace

void LockOn(CVexEffect& fx) {
    constexpr int kCloses = 20;
    constexpr float kFar = 30;
    FollowOnGround(fx);
    if (!IsAt(fx, 0)) return;
    for (const float yaw : {0, 45}) {
        CEffectPrim& marker = LaunchMarker(fx, "effect\\LockOn128.tga", kFar, 4.5f);
        marker.m_yaw = yaw;
        marker.m_spin = 90;
        marker.m_widthSpeed = marker.m_heightSpeed = -1;
        marker.m_altFrame = kCloses;
        marker.m_altWidthSpeed = marker.m_altHeightSpeed = 0;
        marker.m_flags = kPanelCyclesColors;
        marker.SetColor({250, 150, 150});
        marker.m_greenSpeed = marker.m_blueSpeed = -15;
        marker.m_colourEvery = 20;
    }
}

void LevelMarker(CVexEffect& fx) {
    constexpr int kGreenLevel = 11;
    const int pale = std::max(10 - fx.m_level, 0) * 25;
    const RgbColor color = fx.m_level == kGreenLevel ? RgbColor{0, 250, 0} : RgbColor{250, pale, pale};
    LastingMarker(fx, "effect\\LockOn128.tga", 4.5f, color);
}

void PartyMarker(CVexEffect& fx) { LastingMarker(fx, "effect\\party.tga", 0, {50, 50, 253}); }

void CurseMarker(CVexEffect& fx) {
    if (!IsAt(fx, 0)) return;
    CEffectPrim& sign = LaunchMarker(fx, "effect\\curse.bmp", 4, 4.5f);
    sign.m_offset.y = -30;
    sign.FadeOut(sign.m_duration);
}

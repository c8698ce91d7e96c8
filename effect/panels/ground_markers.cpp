// Signs that lie on the ground under their owner, or hang above the owner.
#include <algorithm>

#include "core/attr_res.h"
#include "effect/light_panel.h"
#include "effect/panels/panels.h"
#include "world/map/world.h"

namespace {

// FollowOwner comes first because the ground height is looked up at the new x and z. A smaller y
// is higher, so the subtraction lifts the marker off the ground. Without ground data, the height
// from FollowOwner stays.
void FollowOwnerOnGround(CVexEffect& fx) {
    constexpr float kAboveGround = 2;
    FollowOwner(fx);
    if (const C3dAttr* ground = GetWorld()->GetAttr(); ground != nullptr)
        fx.m_pos.y = ground->GetHeight(fx.m_pos.x, fx.m_pos.z) - kAboveGround;
}

CEffectPrim& LaunchMarker(CVexEffect& fx, const char* texture, const AnimatedValue& size, float turn,
                          const PrimType& type = kLightPanel) {
    CEffectPrim& marker = LaunchPrim(fx, type);
    // The marker lasts as long as its effect, so the effect's duration must be set before the
    // launch.
    marker.m_duration = fx.GetDuration();
    marker.m_yawSpeed = turn;
    marker.GetState<LightPanel>() = {.width = size, .height = size};
    marker.SetTexture(texture);
    return marker;
}

void ShowLastingMarker(CVexEffect& fx, const char* texture, float turn, const RgbColor& color) {
    // Rewinds in the last frame, for example 99 of 100, so that the effect doesn't run out.
    if (fx.GetFrame() == fx.GetDuration() - 1) fx.Rewind();
    FollowOwnerOnGround(fx);
    if (!IsAtFrame(fx, 0)) return;
    CEffectPrim& marker = LaunchMarker(fx, texture, {4}, turn);
    marker.m_spin = 90;
    marker.SetColor(color);
}

// First turns the marker red. Then repeats two steps: the marker is white for 20 ticks, and gradually turns
// red.
void UpdateLockOn(CEffectPrim& prim) {
    constexpr int kRed = 250, kFirst = 150, kPalest = 254, kStep = 15, kRests = 20;
    constexpr int kAgain = kFirst / kStep, kRound = kRests + kPalest / kStep;
    // A round has 20 + 254 / 15 = 36 ticks. `steps` stays 0 in frames 10 to 29, is 1 in frame 30
    // and 16 in frame 45, and frame 46 starts again.
    const int frame = prim.m_frame, steps = std::max((frame - kAgain) % kRound - kRests + 1, 0);
    // In the first ten frames, `pale` falls from 135 to 0. In each later round it falls from 254
    // to 14, so it never gets negative.
    const int pale = frame < kAgain ? kFirst - kStep * (frame + 1) : kPalest - kStep * steps;
    prim.SetColor({kRed, pale, pale});
    UpdatePanel(prim);
}
constexpr PrimType kLockOn{UpdateLockOn, DrawPanel};

}  // namespace

void ShowLockOnMarker(CVexEffect& fx) {
    constexpr int kCloses = 20;
    constexpr float kFar = 30;
    FollowOwnerOnGround(fx);
    if (!IsAtFrame(fx, 0)) return;
    // The two markers turn at the same speed and so stay 45 degrees apart.
    for (const float yaw : {0, 45}) {
        CEffectPrim& marker =
            LaunchMarker(fx, "effect\\LockOn128.tga", {kFar, -1, 0, {kCloses}}, 4.5f, kLockOn);
        marker.m_yaw = yaw;
        marker.m_spin = 90;
    }
}

void ShowLevelMarker(CVexEffect& fx) {
    constexpr int kGreenLevel = 11;
    // Level 1 gives 225, a pale red, and level 5 gives 125. From level 10 on it is 0, and the
    // marker is fully red except at level 11.
    const int pale = std::max(10 - fx.m_level, 0) * 25;
    const RgbColor color = fx.m_level == kGreenLevel ? RgbColor{0, 250, 0} : RgbColor{250, pale, pale};
    ShowLastingMarker(fx, "effect\\LockOn128.tga", 4.5f, color);
}

void ShowPartyMarker(CVexEffect& fx) { ShowLastingMarker(fx, "effect\\party.tga", 0, {50, 50, 253}); }

void ShowCurseMarker(CVexEffect& fx) {
    if (!IsAtFrame(fx, 0)) return;
    CEffectPrim& sign = LaunchMarker(fx, "effect\\curse.bmp", {4}, 4.5f);
    sign.m_offset.y = -30;
    // The fade is as long as the sign's whole life. It reads the duration that LaunchMarker has
    // set.
    sign.FadeOut(sign.m_duration);
}

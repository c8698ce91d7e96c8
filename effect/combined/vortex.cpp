// An animated vortex at the target of its effect. It always faces the camera.
#include <algorithm>

#include "effect/combined/combined.h"
#include "render/math3d.h"

namespace {

struct VortexState {
    VortexLook look;
    int age = 0, picture = 0;
    int alpha = 200;
    float radius = 0;
    Vec3 place;
};

// The picture changes in every third update. With eight pictures, the last one (7) is reached in
// update 21. From update 24 on, it stays and alpha falls from 200 by 15 each time, reaching 0 in
// update 63.
void UpdateVortex(CEffectPrim& prim) {
    constexpr int kPictureTicks = 3, kPaler = 15;
    auto& vortex = prim.GetState<VortexState>();
    if (++vortex.age % kPictureTicks != 0) return;
    if (++vortex.picture < prim.GetTextureCount()) return;
    vortex.picture = prim.GetTextureCount() - 1;
    vortex.alpha = std::max(vortex.alpha - kPaler, 0);
}

void DrawVortex(CEffectPrim& prim, const Matrix& view) {
    const auto& vortex = prim.GetState<VortexState>();
    if (vortex.alpha <= 0) return;
    // A vortex of light is drawn this much lower on the screen than its position.
    constexpr float kOff = 6;
    const auto& [isLight, color, paler] = vortex.look;
    // With a radius of 30, the image is 30 wide and about 52 high. The cosine of 120 degrees is
    // negative, so a vortex that isn't light is mirrored left to right.
    const float half = vortex.radius * CosDeg(isLight ? 60 : 120), high = vortex.radius * SinDeg(60);
    const float middle = isLight ? kOff : 0, first = middle + high, last = middle - high;
    PrimQuad quad{.corner = {{half, 0, first}, {-half, 0, first}, {-half, 0, last}, {half, 0, last}},
                  .alpha = vortex.alpha,
                  .color = color,
                  .blend = isLight ? kAddLight : kCover,
                  .texture = vortex.picture,
                  .isAbsolute = true};
    const CameraAngles camera = GetCameraAngles();
    RotateVectors(quad.corner, camera.yaw, camera.pitch);
    // Moved after the rotation: the other way round, the camera angles would swing the position
    // around the origin.
    for (Vec3& corner : quad.corner) corner += vortex.place;
    AddQuad(prim, quad, view);
    // A red of 0 stands for "no second colour", so a paler colour needs some red to be drawn.
    if (paler.red == 0) return;
    quad.color = paler;
    AddQuad(prim, quad, view);
}

constexpr PrimType kVortex{UpdateVortex, DrawVortex};

}  // namespace

void ShowVortex(CVexEffect& fx, const VortexLook& look) {
    constexpr int kEvery = 25, kLast = 75;
    constexpr float kRadius = 30, kHeight = 35;
    FollowOwner(fx);
    // Launches in frames 0, 25, 50 and 75. Each vortex takes longer than 25 ticks, so they
    // overlap.
    if (!IsFrameMultipleOf(fx, kEvery) || fx.GetFrame() > kLast) return;
    CEffectPrim& prim = LaunchGlowingPrim(fx, kVortex);
    prim.SetTextureSeries("effect\\tv-%d.bmp", 1, 8);
    // The position is fixed at launch, 35 above the target. A positive first parameter of the
    // effect replaces the usual radius.
    prim.GetState<VortexState>() = {.look = look,
                                    .radius = fx.m_params[0] > 0 ? fx.m_params[0] : kRadius,
                                    .place = fx.GetTarget() - Vec3{0, kHeight, 0}};
}

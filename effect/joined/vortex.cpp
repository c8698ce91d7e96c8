// A film of a vortex that stands at the target of its effect and faces the camera.
#include <algorithm>

#include "effect/joined/joined.h"
#include "render/math3d.h"

namespace {

// In the order of `VortexColor`. The first one covers; the others shine, and those in colours are drawn
// twice.
struct VortexLook {
    RgbColor color;
    // The tint of the second pass. A red of 0 means that there is no second pass, so a paler
    // colour needs some red to be drawn.
    RgbColor paler{0, 0, 0};
};
constexpr VortexLook kVortexLooks[] = {
    {{}},
    {{}},
    {{5, 5, 255}, {155, 155, 255}},
    {{5, 255, 5}, {155, 255, 155}},
    {{255, 5, 5}, {255, 155, 155}},
};

struct Film {
    VortexColor color = kPlainVortex;
    int age = 0, picture = 0;
    int alpha = 200;
    float radius = 0;
    Vec3 place;
};

// Shows a new picture every third tick, then holds the last one and takes 15 alpha off every third
// tick. With eight pictures the last one comes at age 21 and fading starts at 24. 200 alpha lasts
// 14 steps, so the film is gone at age 63.
void UpdateVortex(CEffectPrim& prim) {
    constexpr int kPictureTicks = 3, kPaler = 15;
    auto& vortex = prim.State<Film>();
    if (++vortex.age % kPictureTicks != 0) return;
    if (++vortex.picture < prim.TextureCount()) return;
    vortex.picture = prim.TextureCount() - 1;
    vortex.alpha = std::max(vortex.alpha - kPaler, 0);
}

void DrawVortex(CEffectPrim& prim, const Matrix& view) {
    const auto& vortex = prim.State<Film>();
    if (vortex.alpha <= 0) return;
    constexpr float kOff = 6;  // the middle of a light from its place, on the screen
    const VortexLook& look = kVortexLooks[vortex.color];
    const bool isLight = vortex.color != kPlainVortex;
    // With a radius of 30, a light has a `half` of 15 and a `high` of about 26. The cosine of 120
    // degrees is negative, so the covering film gets -15, which mirrors its picture.
    const float half = vortex.radius * CosDeg(isLight ? 60 : 120), high = vortex.radius * SinDeg(60);
    const float middle = isLight ? kOff : 0, first = middle + high, last = middle - high;
    PrimQuad quad{.corner = {{half, 0, first}, {-half, 0, first}, {-half, 0, last}, {half, 0, last}},
                  .alpha = vortex.alpha,
                  .color = look.color,
                  .blend = isLight ? kAddLight : kCover,
                  .texture = vortex.picture,
                  .isAbsolute = true};
    const CameraAngles camera = GetCameraAngles();
    // The turn has to come before the move, or it would swing the film around the world's origin.
    RotateVectors(quad.corner, camera.yaw, camera.pitch);
    for (Vec3& corner : quad.corner) corner += vortex.place;
    AddQuad(prim, quad, view);
    if (look.paler.red == 0) return;
    quad.color = look.paler;
    AddQuad(prim, quad, view);
}

constexpr PrimType kVortex{UpdateVortex, DrawVortex};

}  // namespace

void Vortex(CVexEffect& fx, VortexColor color) {
    constexpr int kEvery = 25, kLast = 75;
    constexpr float kRadius = 30, kHeight = 35;
    FollowOwner(fx);
    if (!IsEvery(fx, kEvery) || fx.GetFrame() > kLast) return;
    CEffectPrim* prim = LaunchGlow(fx, fx.GetFrame(), kVortex, {});
    prim->SetTextureSeries("effect\\tv-%d.bmp", 1, 8);
    // Age, picture and alpha start from their defaults. The place is worked out only here, so a
    // film stays where it began even if the target moves.
    prim->State<Film>() = {.color = color,
                           .radius = fx.m_params[0] > 0 ? fx.m_params[0] : kRadius,
                           .place = fx.GetTarget() - Vec3{0, kHeight, 0}};
}

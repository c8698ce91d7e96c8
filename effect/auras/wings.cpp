// Wings of light on the owner's back.
#include <algorithm>
#include <utility>

#include "effect/auras/auras.h"
#include "effect/facing_squares.h"
#include "render/math3d.h"

namespace {

constexpr int kWings = 2;

// `arc` is how far a wing is raised, `point[0]` where it grows from.
void UpdateWings(CEffectPrim& prim) {
    constexpr int kSide[kWings] = {225, 135};  // from where he looks
    // He always faces the camera: seen from above, what stands upright must grow to reach his shoulders.
    constexpr float kShoulders = 5;
    const float root = kShoulders / std::max(SinDeg(GetCameraAngles().pitch), 0.3f);
    for (int i = 0; i < kWings; ++i) {
        PrimShapeBlock& wing = prim.m_shape[i];
        Turn(wing.tilt, 1);
        wing.arc = static_cast<int>(20 * SinDeg(wing.tilt) + 20);
        wing.point[0] = -root;
        wing.startAngle = (GetOwnerHeading(prim) + kSide[i]) % 360;
    }
}

// Ten ribs, in two layers of five. The fifth of each is the wing's edge, the others shine ever paler.
void AddWing(const CEffectPrim& prim, int number, const Matrix& view) {
    constexpr int kRibs = 10, kLayer = 5, kRootAngle = 65;
    constexpr float kPaler = 0.7f, kRadius = 2, kLength = 10;
    const PrimShapeBlock& wing = std::as_const(prim.m_shape)[number];
    const auto root = [&](int angle) {
        const int way = wing.startAngle + angle;
        return Vec3{kRadius * CosDeg(way), wing.point[0], kRadius * SinDeg(way)};
    };
    const Vec3 lower = root(number == 1 ? -kRootAngle : kRootAngle);
    const Vec3 upper = root(number == 1 ? kRootAngle : -kRootAngle);
    for (int rib = 0; rib < kRibs; ++rib) {
        const bool isInner = rib < kLayer, isEdge = rib % kLayer == kLayer - 1;
        const float length = isInner ? kLength : kLength + 0.5f + 0.5f * SinDeg(wing.tilt);
        const int rise = 3 * rib + (isInner ? wing.arc : 30);
        const Vec3 way{CosDeg(wing.startAngle) * length * CosDeg(rise), -length * SinDeg(rise),
                       SinDeg(wing.startAngle) * length * CosDeg(rise)};
        auto alpha = static_cast<float>(wing.alpha);
        for (int i = rib % kLayer; i < kLayer - 1; ++i) alpha *= kPaler;
        AddQuad(prim,
                {.corner = {lower, lower + way, upper + way, upper},
                 .alpha = static_cast<int>(alpha),
                 .color = isEdge ? RgbColor{205, 205, 255} : RgbColor{105, 105, 255},
                 .blend = isEdge ? kCover : kAddLight},
                view);
    }
}

void DrawWings(CEffectPrim& prim, const Matrix& view) {
    for (int i = 0; i < kWings; ++i) AddWing(prim, i, view);
}
constexpr PrimType kWingPair{UpdateWings, DrawWings, true};

}  // namespace

void Wings(CVexEffect& fx, const char* texture) {
    CEffectPrim* prim = LaunchGlow(fx, 0, kWingPair, {texture});
    for (int i = 0; prim != nullptr && i < kWings; ++i) prim->m_shape[i].alpha = 200;
}

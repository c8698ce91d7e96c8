// Wings of light on the owner's back.
#include <algorithm>

#include "effect/auras/auras.h"
#include "effect/billboards.h"
#include "render/math3d.h"

namespace {

struct Shoulders {
    int heading = 0;  // The direction in which the owner looks.
    float y = 0;
};

void UpdateWings(CEffectPrim& prim) {
    // The owner's sprite always faces the camera. If the camera looks down from above, the wings must be
    // higher to reach the shoulders of the sprite.
    constexpr float kHeight = 5;
    const float height = kHeight / std::max(SinDeg(GetCameraAngles().pitch), 0.3f);
    prim.GetState<Shoulders>() = {GetOwnerHeading(prim), -height};
}

// Adds ten ribs in two layers of five. The fifth rib of each layer is the wing's edge. The farther another
// rib is from the edge, the paler it is.
void AddWing(const CEffectPrim& prim, int heading, float rootY, int rootAngle, const Matrix& view) {
    constexpr int kRibs = 10, kLayer = 5;
    constexpr float kPaler = 0.7f, kRadius = 2, kLength = 10;
    const float beat = SinDeg(prim.m_frame % 360);
    const auto root = [&](int angle) {
        const int way = heading + angle;
        return Vec3{kRadius * CosDeg(way), rootY, kRadius * SinDeg(way)};
    };
    const Vec3 lower = root(rootAngle), upper = root(-rootAngle);
    for (int rib = 0; rib < kRibs; ++rib) {
        const bool isInner = rib < kLayer, isEdge = rib % kLayer == kLayer - 1;
        const float length = isInner ? kLength : kLength + 0.5f + 0.5f * beat;
        const int rise = 3 * rib + (isInner ? static_cast<int>(20 * beat + 20) : 30);
        const Vec3 way{CosDeg(heading) * length * CosDeg(rise), -length * SinDeg(rise),
                       SinDeg(heading) * length * CosDeg(rise)};
        float alpha = 200;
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
    const auto [heading, y] = prim.GetState<Shoulders>();
    AddWing(prim, (heading + 225) % 360, y, 65, view);
    AddWing(prim, (heading + 135) % 360, y, -65, view);
}
constexpr PrimType kWingPair{UpdateWings, DrawWings, true};

}  // namespace

void ShowWings(CVexEffect& fx, const char* texture) { LaunchOnOwnerAtFrame(fx, 0, kWingPair, {texture}); }

// Needles of light that fly to the owner from all sides, then circle there.
#include <algorithm>

#include "effect/auras/auras.h"
#include "effect/billboards.h"
#include "render/math3d.h"

namespace {

constexpr float kMiddle = 5;  // Height of the owner's centre above the ground.

struct Needle {
    NeedleColors colors;
    enum { kApproaches, kSwirls, kCircles } flight = kApproaches;
    // In ticks. `age` starts at a random number from -100 to 0. The needle's alpha rises until `age` is 19,
    // so needles that start at a lower age become brighter than others. `swirled` counts the ticks in the
    // flight `kSwirls`.
    int age = 0, swirled = 0;
    // In degrees. The needle flies in a plane through the north-south axis. `plane` is the angle between this
    // plane and the ground, and `heading` is the direction of the needle within the plane.
    int plane = 0, heading = 0;
    Vec3 place;  // Relative to the owner.
    float halfLength = 4;
    int alpha = 0;

    Vec3 GetVectorInPlane(int angle, float distance) const {
        const float along = CosDeg(angle) * distance;
        return {along * CosDeg(plane), along * SinDeg(plane), SinDeg(angle) * distance};
    }
    void Shrink(int paler) {
        halfLength *= 0.99f;
        alpha = std::max(alpha - paler, 0);
    }
};

void StepFlight(Needle& needle) {
    constexpr float kNear = 12;
    constexpr int kSwirl = 10, kOld = 300;
    if (needle.flight == Needle::kApproaches && needle.place.Length() < kNear)
        needle.flight = Needle::kSwirls;
    if (needle.flight == Needle::kSwirls) {
        Turn(needle.heading, 9);
        needle.Shrink(2);
        if (++needle.swirled >= kSwirl) needle.flight = Needle::kCircles;
    }
    if (needle.flight == Needle::kCircles) {
        Turn(needle.heading, -3);
        Turn(needle.plane, 1);
        if (needle.age > kOld) needle.Shrink(1);
    }
}

void UpdateNeedles(CEffectPrim& prim) {
    constexpr float kSpeed = 0.5f;
    constexpr int kFadesIn = 19, kBright = 255;
    for (Needle& needle : prim.Parts<Needle>()) {
        if (++needle.age <= kFadesIn) needle.alpha = std::min(needle.alpha + 5, kBright);
        StepFlight(needle);
        needle.place = needle.place - needle.GetVectorInPlane(needle.heading, kSpeed);
    }
}

void DrawNeedles(CEffectPrim& prim, const Matrix& view) {
    struct Layer {
        int halfAngle;
        RgbColor color;
    };
    for (const Needle& needle : prim.Parts<Needle>()) {
        if (needle.alpha <= 0) continue;
        const Vec3 middle = needle.place - Vec3{0, kMiddle, 0};
        for (const auto& [halfAngle, color] :
             {Layer{2, needle.colors.inner}, Layer{8, needle.colors.outer}}) {
            const auto corner = [&](int angle) {
                return middle + needle.GetVectorInPlane(needle.heading + angle, needle.halfLength);
            };
            AddQuad(prim,
                    {.corner = {corner(-halfAngle), corner(halfAngle), corner(-180 - halfAngle),
                                corner(180 + halfAngle)},
                     .alpha = needle.alpha,
                     .color = color},
                    view);
        }
    }
}
constexpr PrimType kNeedles{UpdateNeedles, DrawNeedles, true};

void LaunchNeedles(CVexEffect& fx, const char* texture, const NeedleColors& colors) {
    constexpr float kFar = 70;
    constexpr int kLatest = 101;
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kNeedles, {texture});
    if (prim == nullptr) return;
    for (Needle& needle : prim->Parts<Needle>()) {
        needle.colors = colors;
        needle.age = -Random(kLatest);
        needle.heading = Random(360);
        needle.plane = Random(360);
        needle.place = needle.GetVectorInPlane(needle.heading, kFar) - Vec3{0, kMiddle, 0};
    }
}

}  // namespace

void ShowHomingNeedles(CVexEffect& fx, const char* texture, const NeedleColors& colors) {
    constexpr int kFours = 40;
    for (int i = 0; i < kFours; ++i) LaunchNeedles(fx, texture, colors);
}

// Shells of light before the owner, which turn as he does. What a block means here:
//   startAngle       where he looks
//   height, radius   of the shell's middle above the ground, and of the shell
#include <algorithm>
#include <utility>

#include "effect/auras/auras.h"
#include "effect/facing_squares.h"
#include "render/math3d.h"

int GetOwnerHeading(const CEffectPrim& prim) {
    constexpr int kFromFacing = 270;
    const CAbleToMakeEffect* owner = prim.m_master->m_owner;
    return owner != nullptr ? (static_cast<int>(owner->m_rotation) + kFromFacing) % 360 : 0;
}

namespace {

Vec3 AlongHeading(int heading) { return {CosDeg(heading), 0, SinDeg(heading)}; }

// ---- A guard of three by five tiles, in three layers. `point[0]` lifts the outer layer off.

void UpdateGuard(CEffectPrim& prim) {
    constexpr int kComes = 9, kGoes = 26, kBright = 100, kTurn = 10;
    PrimShapeBlock& shell = prim.m_shape[0];
    const int age = ++shell.counter;
    if (shell.mode == 0 || age <= 1)
        shell.startAngle = GetOwnerHeading(prim);
    else
        Turn(shell.startAngle, kTurn);
    if (age <= kComes) shell.alpha = std::min(shell.alpha + 20, kBright);
    if (age <= kGoes) return;
    shell.point[0] += 0.1f;
    shell.alpha = std::max(shell.alpha - 6, 0);
}

struct GuardLayer {
    float away, higher;
    RgbColor color;
    QuadBlend blend;
    int texture;
};

// A tile that touches a sphere of that radius at that longitude and latitude.
void AddTile(const CEffectPrim& prim, float radius, int longitude, int latitude, const GuardLayer& layer,
             const Matrix& view) {
    const PrimShapeBlock& shell = std::as_const(prim.m_shape)[0];
    const float halfSize = latitude == 0 ? 3 : 2;
    const Vec3 out = AlongHeading(longitude) * CosDeg(latitude) + Vec3{0, SinDeg(latitude), 0};
    const Vec3 side = Vec3{SinDeg(longitude), 0, -CosDeg(longitude)} * halfSize;
    const Vec3 up = (AlongHeading(longitude) * -SinDeg(latitude) + Vec3{0, CosDeg(latitude), 0}) * halfSize;
    const Vec3 middle = out * radius - Vec3{0, shell.height + layer.higher, 0};
    AddQuad(prim,
            {.corner = {middle + side + up, middle - side + up, middle - side - up, middle + side - up},
             .alpha = shell.alpha,
             .color = prim.m_green < 255 ? RgbColor{255, 155, 0} : layer.color,
             .blend = layer.blend,
             .texture = layer.texture},
            view);
}

void DrawGuard(CEffectPrim& prim, const Matrix& view) {
    const PrimShapeBlock& shell = std::as_const(prim.m_shape)[0];
    if (shell.alpha <= 0) return;
    const GuardLayer kLayers[] = {{0, 2, {205, 255, 205}, kAddLight, 0},
                                  {0.2f, 0, {155, 255, 155}, kAddLight, 0},
                                  {0.4f + shell.point[0], 0, {225, 255, 225}, kCover, 1}};
    for (int latitude = -45; latitude <= 45; latitude += 45)
        for (int way = -90; way <= 90; way += 45)
            for (const GuardLayer& layer : kLayers)
                AddTile(prim, shell.height + layer.away, shell.startAngle + way, latitude, layer, view);
}
constexpr PrimType kGuard{UpdateGuard, DrawGuard, true};

}  // namespace

void GuardShell(CVexEffect& fx, const GuardShellLook& look) {
    CEffectPrim* prim = LaunchGlow(fx, 0, kGuard, {look.texture, look.outerTexture});
    if (prim == nullptr) return;
    if (look.isOrange) prim->m_green = 155;
    prim->m_shape[0].height = look.radius;
    prim->m_shape[0].mode = look.turns ? 1 : 0;
}

// ---- Half a sphere

namespace {

constexpr float kRadius = 8, kAhead = 5;

void UpdateSphere(CEffectPrim& prim) {
    constexpr int kBright = 120;
    PrimShapeBlock& shell = prim.m_shape[0];
    shell.startAngle = GetOwnerHeading(prim);
    shell.alpha = std::min(shell.alpha + 5, kBright);
}

void DrawSphere(CEffectPrim& prim, const Matrix& view) {
    constexpr int kStep = 18;
    const PrimShapeBlock& shell = std::as_const(prim.m_shape)[0];
    const auto place = [&](int longitude, int latitude) {
        return AlongHeading(shell.startAngle) * kAhead +
               AlongHeading(longitude) * (kRadius * SinDeg(latitude)) +
               Vec3{0, kRadius * CosDeg(latitude) - kRadius, 0};
    };
    for (int latitude = 0; latitude < 180; latitude += kStep) {
        for (int longitude = shell.startAngle - 90; longitude < shell.startAngle + 90; longitude += kStep) {
            AddQuad(
                prim,
                {.corner = {place(longitude, latitude), place(longitude + kStep, latitude),
                            place(longitude + kStep, latitude + kStep), place(longitude, latitude + kStep)},
                 .alpha = shell.alpha,
                 .color = {250, 250, 255},
                 .blend = kCover},
                view);
        }
    }
}
constexpr PrimType kSphere{UpdateSphere, DrawSphere, true};

// ---- Bands between two circles that stand across his way

struct UprightCircle {
    float radius, ahead;
};

void AddUprightBand(const CEffectPrim& prim, const PrimShapeBlock& block, const UprightCircle& inner,
                    const UprightCircle& outer, const Matrix& view) {
    constexpr int kSteps = 20, kStep = 18;
    const Vec3 ahead = AlongHeading(block.startAngle), aside = AlongHeading(block.startAngle - 90);
    const auto place = [&](const UprightCircle& circle, int angle) {
        return ahead * circle.ahead + aside * (circle.radius * SinDeg(angle)) +
               Vec3{0, circle.radius * CosDeg(angle) - block.height, 0};
    };
    for (int i = 0; i < kSteps; ++i) {
        const int from = block.tilt + kStep * i, to = from + kStep;
        AddRingSegment(prim, i, block.alpha,
                       {place(inner, from), place(inner, to), place(outer, to), place(outer, from)}, view);
    }
}

void UpdateCone(CEffectPrim& prim) {
    constexpr int kPale = 40;
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        PrimShapeBlock& block = prim.m_shape[i];
        if (i < 2) Turn(block.tilt, 1);
        block.startAngle = GetOwnerHeading(prim);
        block.alpha = std::min(block.alpha + 5, kPale);
    }
}
void DrawCone(CEffectPrim& prim, const Matrix& view) {  // it opens behind him
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape))
        AddUprightBand(prim, block, {kRadius, kAhead}, {3 * kRadius, -20 * kAhead}, view);
}
constexpr PrimType kCone{UpdateCone, DrawCone, true};

// `arc`: how far a cloud has swept over the dome, 0 to 90 degrees.
void UpdateClouds(CEffectPrim& prim) {
    constexpr int kPale = 60, kSwept = 90, kGoes = 30, kGone = 45;
    for (PrimShapeBlock& block : prim.m_shape) {
        const int age = ++block.counter;
        const bool beginsAgain = block.arc >= kSwept;
        block.arc = beginsAgain ? 0 : block.arc + 1;
        block.alpha = beginsAgain ? 10 : std::min(block.alpha + 10, kPale);
        if (age > kGoes) block.alpha = std::min(block.alpha, std::max(4 * (kGone - age), 0));
        Turn(block.tilt, 1);
        block.startAngle = GetOwnerHeading(prim);
    }
}
void DrawClouds(CEffectPrim& prim, const Matrix& view) {
    constexpr int kWidth = 10;
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        const auto circle = [&](int latitude) {
            return UprightCircle{kRadius * SinDeg(latitude), 3 + block.height * CosDeg(latitude)};
        };
        for (int time = 0; time < 2 && block.alpha > 0; ++time)
            AddUprightBand(prim, block, circle(block.arc), circle(std::min(block.arc + kWidth, 90)), view);
    }
}
constexpr PrimType kClouds{UpdateClouds, DrawClouds, true};

CEffectPrim* LaunchShell(CVexEffect& fx, int frame, const PrimType& type, const char* texture, int color) {
    CEffectPrim* prim = LaunchGlow(fx, frame, type, {texture});
    if (prim == nullptr) return nullptr;
    prim->m_size = static_cast<float>(color);
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        prim->m_shape[i].height = kRadius;
        prim->m_shape[i].tilt = 45 * i;
    }
    return prim;
}

}  // namespace

void FrontSphere(CVexEffect& fx) {
    CEffectPrim* prim = LaunchShell(fx, 0, kSphere, "effect\\white02.bmp", kRingWhite);
    if (prim != nullptr) prim->m_renderFlags = kRenderBlended | kRenderOverlay;
}

void FrontCone(CVexEffect& fx, const char* texture) {
    constexpr int kPaleWhite = 100;
    CEffectPrim* prim = LaunchShell(fx, 0, kCone, texture, kPaleWhite);
    if (prim != nullptr) prim->m_renderFlags = kRenderBlended | kRenderOverlay;
}

void FrontClouds(CVexEffect& fx, const char* texture) {
    for (const int frame : {0, 4}) {
        CEffectPrim* prim = LaunchShell(fx, frame, kClouds, texture, kRingBlueLight);
        for (int i = 0; prim != nullptr && i < ShapeBlocks::kCount; ++i) prim->m_shape[i].arc = 22 * i;
    }
}

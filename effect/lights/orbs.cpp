// Spheres that circle somebody: the strength that he has gathered.
#include <algorithm>

#include "effect/lights/glints.h"
#include "effect/lights/lights.h"
#include "render/math3d.h"

namespace {

// All of an orb is in the first block: `mode` is its `OrbMode`, three pairs of `point` from 0 on let it sway.
enum OrbMode : int {
    kOrb = 0,
    kBrownOrb = 1,
    kFirstElement = 10,
    kLastElement = 13,
    kDoubleOrb = 20,  // stands for two
    kTripleOrb = 21,
};
constexpr int kOrbit = 6, kHeight = 7, kPulse = 8;  // of `point`

struct OrbLook {
    OrbMode mode;
    RgbColor body, core;
    float halo = 0, outerHalo = 0;  // times its size
};

// clang-format off
constexpr OrbLook kLooks[] = {
    {kOrb,             {0, 0, 255},     {255, 255, 0}},
    {kBrownOrb,        {68, 42, 30},    {255, 255, 255}},
    {kFirstElement,    {255, 50, 50},   {255, 50, 50}},
    {OrbMode{11},      {200, 200, 50},  {200, 200, 50}},
    {OrbMode{12},      {50, 50, 255},   {50, 50, 255}},
    {kLastElement,     {255, 255, 255}, {100, 150, 100}},
    {kDoubleOrb,       {40, 40, 255},   {150, 150, 255}, 1.3f},
    {kTripleOrb,       {40, 40, 255},   {250, 250, 255}, 1.7f, 3},
};
// clang-format on

bool IsElement(const PrimShapeBlock& orb) { return orb.mode >= kFirstElement && orb.mode <= kLastElement; }
bool IsCalled(const CEffectPrim& prim) { return prim.m_subCounter == 1; }

// ---- Movement

void CircleElement(const CEffectPrim& prim, PrimShapeBlock& orb) {
    constexpr float kHighest = -30, kLargest = 10;
    const bool isCalled = IsCalled(prim);
    if (orb.counter % (orb.mode - kFirstElement + 1) == 0) Turn(orb.point[kOrbit], isCalled ? 15.0f : 1.0f);
    orb.point[kHeight] = isCalled ? std::max(orb.point[kHeight] - 0.1f, kHighest) : -15;
    orb.radius = isCalled ? std::min(orb.radius + 0.02f, kLargest) : 6;
}

// `m_dist` is how far from the middle it circles.
void MoveOrb(CEffectPrim& prim) {
    constexpr int kComes = 200;
    PrimShapeBlock& orb = prim.m_shape[0];
    if (++orb.counter <= kComes) ++orb.alpha;
    for (int i : {0, 2, 4}) Wander(orb, i);
    if (IsElement(orb))
        CircleElement(prim, orb);
    else if (orb.mode != kBrownOrb || orb.counter % 2 == 0)
        Turn(orb.point[kOrbit], 1.0f);
    const auto sine = [&](int i) { return SinDeg(static_cast<int>(orb.point[i])); };
    const int angle = static_cast<int>(orb.point[kOrbit]);
    orb.vecA = Vec3{sine(0), sine(4), sine(2)} * prim.m_width +
               Vec3{SinDeg(angle) * prim.m_dist, orb.point[kHeight], CosDeg(angle) * prim.m_dist};
    Turn(orb.point[kPulse], static_cast<float>(5 + Random(5)));
}

// ---- Spheres

void DrawOrb(CEffectPrim& prim, const Matrix& view) {
    constexpr RgbColor kHalo{0, 0, 255};
    const PrimShapeBlock& orb = prim.m_shape[0];
    const OrbLook& look = *std::ranges::find(kLooks, orb.mode, [](const OrbLook& row) { return +row.mode; });
    const float pulse = 0.05f * SinDeg(static_cast<int>(orb.point[kPulse]));
    const auto add = [&](float size, const RgbColor& color, int alpha, QuadBlend blend = kAddLight) {
        AddGlint(prim,
                 {.place = orb.vecA,
                  .size = orb.radius * size,
                  .alpha = alpha,
                  .color = color,
                  .blend = blend,
                  .angle = 0},
                 view);
    };
    if (look.outerHalo != 0) add(look.outerHalo + pulse, kHalo, orb.alpha / 2);
    if (look.halo != 0) add(look.halo + pulse, kHalo, orb.alpha);
    add(1 + pulse, look.body, orb.alpha, IsElement(orb) && !IsCalled(prim) ? kSolid : kAddLight);
    add((1 + pulse) / 2, look.core, orb.alpha);
}

constexpr PrimType kSphere{MoveOrb, DrawOrb, true};

// Up to five are shown. Beyond that, the first ones stand for several.
constexpr int kMostOrbs = 5;

int CountOrbs(const CVexEffect& fx) {
    return static_cast<int>(std::clamp(fx.m_launchOffset.x, 0.0f, static_cast<float>(kMostOrbs)));
}

OrbMode ModeOf(float count, int number) {
    const float left = count - static_cast<float>(number);
    if (left > 2 * kMostOrbs) return kTripleOrb;
    return left > kMostOrbs || count > 2 * kMostOrbs ? kDoubleOrb : kOrb;
}

CEffectPrim& LaunchOrb(CVexEffect& fx, const PrimType& type, OrbMode mode, int angle, float size) {
    CEffectPrim& prim = LaunchLight(fx, type);
    prim.m_dist = 7;
    prim.m_width = mode >= kBrownOrb && mode <= kLastElement ? 0.5f : 1;
    PrimShapeBlock& orb = prim.m_shape[0];
    orb.mode = mode;
    orb.radius = size;
    for (int i : {0, 1, 2, 3, 4, 5, kPulse}) orb.point[i] = static_cast<float>(Random(360));
    orb.point[kOrbit] = static_cast<float>(angle % 360);
    orb.point[kHeight] = -15;
    return prim;
}

void LaunchElement(CVexEffect& fx, SphereKind kind, int angle) {
    constexpr const char* kPictures[] = {"effect\\fire-1.bmp", "effect\\lightning-1.bmp",
                                         "effect\\water-1.bmp", "effect\\stone-1.bmp"};
    LaunchOrb(fx, kSphere, static_cast<OrbMode>(kind), angle + Random(360), 6)
        .SetTexture(kPictures[kind - kFireSphere]);
}

void LaunchSphere(CVexEffect& fx, SphereKind kind, int number) {
    constexpr int kBetween = 360 / kMostOrbs;
    const float count = fx.m_launchOffset.x;
    const int angle = kBetween * number;
    if (kind >= kFireSphere) return LaunchElement(fx, kind, angle);
    CEffectPrim* sphere = nullptr;
    if (kind == kBrownSpheres) {
        const bool isDouble = count > kMostOrbs && count - static_cast<float>(number) > kMostOrbs;
        const int even =
            count > kMostOrbs ? angle : static_cast<int>(static_cast<float>(360 * number) / count);
        sphere = &LaunchOrb(fx, kSphere, kBrownOrb, even, isDouble ? 2 : 1);
    } else if (kind == kSmallSpheres) {
        sphere = &LaunchOrb(fx, kSphere, kOrb, angle, 1.3f);
        sphere->m_dist = 5.5f;
        sphere->m_width = 0.7f;
        sphere->m_shape[0].point[kHeight] = -14;
    } else {
        sphere = &LaunchOrb(fx, kSphere, ModeOf(count, number), angle, 2);
    }
    sphere->SetTexture("effect\\thunder_center.bmp");
}

}  // namespace

void Spheres(CVexEffect& fx, SphereKind kind) {
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    for (int i = 0; i < CountOrbs(fx); ++i) LaunchSphere(fx, kind, i);
}

// ---- Orbs that throw sparks. Of a spark, `height` is its size, `tilt` its alpha.

namespace {

constexpr float kFirstSize = 3;
constexpr int kSparkAlpha = 200;

void UpdateSparkingOrb(CEffectPrim& prim) {
    constexpr float kFullSize = 6, kGrows = 1.02f;
    MoveOrb(prim);
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        PrimShapeBlock& spark = prim.m_shape[i];
        if (i > 0) ++spark.counter;  // that of the first one is the orb's
        if (spark.counter <= 0) continue;
        Turn(spark.arc, 1);
        spark.height *= kGrows;
        if (spark.height <= kFullSize || (spark.tilt -= 3) > 0) continue;
        spark.height = kFirstSize;
        spark.startAngle = Random(360);
        spark.tilt = kSparkAlpha;
    }
}

void DrawSparkingOrb(CEffectPrim& prim, const Matrix& view) {
    constexpr int kShades[] = {105, 35, 75, 5};
    const PrimShapeBlock& orb = prim.m_shape[0];
    const float pulse = 0.05f * SinDeg(static_cast<int>(orb.point[kPulse]));
    Glint glint{.place = orb.vecA,
                .size = orb.radius * (1 + pulse),
                .alpha = orb.alpha,
                .color = {68, 42, 255},
                .angle = 0};
    AddGlint(prim, glint, view);
    glint.size = orb.radius * (0.5f + pulse);
    glint.color = {155, 155, 255};
    AddGlint(prim, glint, view);
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        const PrimShapeBlock& spark = prim.m_shape[i];
        if (spark.counter <= 0) continue;
        const float half = spark.height * (0.9f + 0.1f * SinDeg(spark.arc)) / 2;
        const Vec3 aside{half * CosDeg(spark.startAngle), 0, half * SinDeg(spark.startAngle)},
            up{0, -half, 0};
        const Vec3& middle = orb.vecA;
        AddQuad(
            prim,
            {.corner = {middle + aside - up, middle - aside - up, middle - aside + up, middle + aside + up},
             .alpha = spark.tilt,
             .color = {kShades[i], kShades[i], 255},
             .texture = 1},
            view);
    }
}

constexpr PrimType kSparkingOrb{UpdateSparkingOrb, DrawSparkingOrb, true};

}  // namespace

void SparkingOrbs(CVexEffect& fx) {
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    for (int i = 0; i < CountOrbs(fx); ++i) {
        const int angle = static_cast<int>(static_cast<float>(360 * i) / fx.m_launchOffset.x);
        CEffectPrim& orb = LaunchOrb(fx, kSparkingOrb, kBrownOrb, angle, 1);
        orb.SetTextures({"effect\\thunder_center.bmp", "effect\\freeze_a.bmp"});
        for (int number = 0; PrimShapeBlock & spark : orb.m_shape) {
            spark.counter = -20 * number++;
            spark.arc = Random(360);
            spark.height = kFirstSize;
            spark.startAngle = Random(360);
            spark.tilt = kSparkAlpha;
        }
    }
}

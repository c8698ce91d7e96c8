// Spheres that circle around the owner. They show how much strength the owner has gathered.
#include <algorithm>

#include "effect/lights/glints.h"
#include "effect/lights/lights.h"
#include "render/math3d.h"
#include "world/effects/spheres.h"

namespace {

// The four element modes take their values from SphereKind, so MakeSphere can cast a kind straight
// to a mode. Range tests depend on the order: kFireOrb to kStoneOrb must enclose the element modes
// and nothing else, and kDoubleOrb and kTripleOrb must stay outside the range from kBrownOrb to
// kStoneOrb.
enum OrbMode : int {
    kOrb = 0,
    kBrownOrb = 1,
    kFireOrb = kFireSphere,
    kLightningOrb = kLightningSphere,
    kWaterOrb = kWaterSphere,
    kStoneOrb = kStoneSphere,
    kDoubleOrb = 20,  // Stands for two spheres.
    kTripleOrb = 21,
};

// DrawOrb skips a halo whose size is 0, so a row that leaves both sizes out gets just a body and a
// core.
struct OrbLook {
    OrbMode mode;
    RgbColor body, core;
    float halo = 0, outerHalo = 0;  // Sizes of both halos, as multiples of the orb's size.
    const char* texture = "effect\\thunder_center.bmp";
};

// clang-format off
constexpr OrbLook kOrbLooks[] = {
    {kOrb,             {0, 0, 255},     {255, 255, 0}},
    {kBrownOrb,        {68, 42, 30},    {255, 255, 255}},
    {kFireOrb,         {255, 50, 50},   {255, 50, 50},   0, 0, "effect\\fire-1.bmp"},
    {kLightningOrb,    {200, 200, 50},  {200, 200, 50},  0, 0, "effect\\lightning-1.bmp"},
    {kWaterOrb,        {50, 50, 255},   {50, 50, 255},   0, 0, "effect\\water-1.bmp"},
    {kStoneOrb,        {255, 255, 255}, {100, 150, 100}, 0, 0, "effect\\stone-1.bmp"},
    {kDoubleOrb,       {40, 40, 255},   {150, 150, 255}, 1.3f},
    {kTripleOrb,       {40, 40, 255},   {250, 250, 255}, 1.7f, 3},
};
// clang-format on

struct Orb {
    OrbMode mode = kOrb;
    int age = 0, alpha = 0;
    float size = 1;
    int angle = 0;  // The position on the orbit, in degrees.
    // y grows downwards, so a negative height is above the owner's feet.
    float orbit = 7, height = -15;
    float sways = 1;  // How far the orb sways off its orbit.
    Swing swayX, swayZ, swayY;
    int pulse = 0;
    Vec3 place{};
};

// Searches by mode instead of indexing, because the mode values have gaps. The result is
// dereferenced directly, so each mode that an orb can have needs a row in kOrbLooks.
const OrbLook& GetOrbLook(const Orb& orb) {
    return *std::ranges::find(kOrbLooks, orb.mode, [](const OrbLook& row) { return +row.mode; });
}
bool IsElementOrb(const Orb& orb) { return orb.mode >= kFireOrb && orb.mode <= kStoneOrb; }
// The flag belongs to the master, not to the sphere, so spheres with the same master rise and drop
// together.
bool AreSpheresRaised(const CEffectPrim& prim) { return prim.m_master->GetState<SphereState>().isRaised; }

// ---- Movement

void MoveElementOrb(Orb& orb, bool isRaised) {
    constexpr float kHighest = -30, kLargest = 10;
    // The divisor gives each element its own pace: it is 1 for kFireOrb, which turns on each tick,
    // and 4 for a mode whose value is 3 higher, which turns on each fourth tick. MoveOrb has
    // already advanced the age.
    if (orb.age % (orb.mode - kFireOrb + 1) == 0) Turn(orb.angle, isRaised ? 15 : 1);
    // A raised orb climbs from -15 to -30 in about 150 ticks and grows from 6 to 10 in about 200.
    // When the flag drops, both values jump back at once.
    orb.height = isRaised ? std::max(orb.height - 0.1f, kHighest) : -15;
    orb.size = isRaised ? std::min(orb.size + 0.02f, kLargest) : 6;
}

void MoveOrb(Orb& orb, bool isRaised) {
    constexpr int kFadeInEnd = 200;
    // Alpha gains 1 per tick and stays at 200 afterwards, while the age keeps counting because the
    // turning below depends on it.
    if (++orb.age <= kFadeInEnd) ++orb.alpha;
    for (Swing* sway : {&orb.swayX, &orb.swayZ, &orb.swayY}) UpdateSwing(*sway);
    // Element orbs turn inside MoveElementOrb. Of the others, kBrownOrb turns on even ages, which
    // is half the usual speed.
    if (IsElementOrb(orb))
        MoveElementOrb(orb, isRaised);
    else if (orb.mode != kBrownOrb || orb.age % 2 == 0)
        Turn(orb.angle, 1);
    // The sway is added to the point on the orbit. With an orbit of 7, angle 0 gives z = 7 and
    // angle 90 gives x = 7.
    orb.place = Vec3{orb.swayX.GetSine(), orb.swayY.GetSine(), orb.swayZ.GetSine()} * orb.sways +
                Vec3{SinDeg(orb.angle) * orb.orbit, orb.height, CosDeg(orb.angle) * orb.orbit};
    // The random step of 5 to 9 degrees keeps the orbs from pulsing in step with each other.
    Turn(orb.pulse, 5 + Random(5));
}

// ---- Spheres

void UpdateOrb(CEffectPrim& prim) { MoveOrb(prim.GetState<Orb>(), AreSpheresRaised(prim)); }

void DrawOrb(CEffectPrim& prim, const Matrix& view) {
    constexpr RgbColor kHalo{0, 0, 255};
    const auto& orb = prim.GetState<Orb>();
    const OrbLook& look = GetOrbLook(orb);
    // The pulse changes the sizes below by at most 0.05 of the orb's size in either direction.
    const float pulse = 0.05f * SinDeg(orb.pulse);
    const auto add = [&](float size, const RgbColor& color, int alpha, QuadBlend blend = kAddLight) {
        AddGlint(prim,
                 {.place = orb.place,
                  .size = orb.size * size,
                  .alpha = alpha,
                  .color = color,
                  .blend = blend,
                  .angle = 0},
                 view);
    };
    // For a kTripleOrb of size 2 at pulse 0, the layers have the sizes 6, 3.4, 2 and 1, from the
    // outer halo to the core.
    if (look.outerHalo != 0) add(look.outerHalo + pulse, kHalo, orb.alpha / 2);
    if (look.halo != 0) add(look.halo + pulse, kHalo, orb.alpha);
    // An element orb is drawn solid while it rests and as added light once the spheres are raised.
    add(1 + pulse, look.body, orb.alpha, IsElementOrb(orb) && !AreSpheresRaised(prim) ? kSolid : kAddLight);
    add((1 + pulse) / 2, look.core, orb.alpha);
}

constexpr PrimType kSphere{UpdateOrb, DrawOrb, true};

// At most five spheres are shown. If there are more, the first ones stand for two or three each.
constexpr int kMaxOrbs = 5;

int GetOrbCount(const CVexEffect& fx) { return std::min(fx.m_level, kMaxOrbs); }

// `left` counts this sphere and those after it. For a count of 7, spheres 0 and 1 have 7 and 6
// left and become double, so 2 + 2 + 1 + 1 + 1 = 7. For 12, two are triple and three double, again
// 12 in total. From 15 upwards all five are triple.
OrbMode ChooseOrbMode(int count, int number) {
    const int left = count - number;
    if (left > 2 * kMaxOrbs) return kTripleOrb;
    return left > kMaxOrbs || count > 2 * kMaxOrbs ? kDoubleOrb : kOrb;
}

// Alpha starts at 0, so MoveOrb fades the orb in. Brown and element orbs sway half as far as the
// others.
Orb MakeOrb(OrbMode mode, int angle, float size) {
    return {.mode = mode,
            .size = size,
            .angle = angle % 360,
            .sways = mode >= kBrownOrb && mode <= kStoneOrb ? 0.5f : 1,
            .swayX = MakeRandomSwing(),
            .swayZ = MakeRandomSwing(),
            .swayY = MakeRandomSwing(),
            .pulse = Random(360)};
}

Orb MakeSphere(SphereKind kind, int count, int number) {
    constexpr int kBetween = 360 / kMaxOrbs;
    const int angle = kBetween * number;
    // This test comes first and catches each kind from kFireSphere upwards. Size 6 matches the
    // resting size in MoveElementOrb, so the orb doesn't jump on its first tick.
    if (kind >= kFireSphere) return MakeOrb(static_cast<OrbMode>(kind), angle + Random(360), 6);
    if (kind == kBrownSpheres) {
        // Up to five brown spheres are spread evenly, so three stand at 0, 120 and 240 degrees.
        // Above five they use fixed steps of 72 degrees, and the first ones double in size: with
        // 7, these are spheres 0 and 1. The division is reached only for counts from 1 to 5.
        const bool isDouble = count > kMaxOrbs && count - number > kMaxOrbs;
        const int even = count > kMaxOrbs ? angle : 360 * number / count;
        return MakeOrb(kBrownOrb, even, isDouble ? 2 : 1);
    }
    if (kind != kSmallSpheres) return MakeOrb(ChooseOrbMode(count, number), angle, 2);
    Orb small = MakeOrb(kOrb, angle, 1.3f);
    small.orbit = 5.5f, small.height = -14, small.sways = 0.7f;
    return small;
}

}  // namespace

// Following the owner must come before the frame test, or the spheres would stay where they were
// launched. The level is read at frame 0, so a later change adds no spheres here.
void ShowSpheres(CVexEffect& fx, SphereKind kind) {
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    for (int i = 0; i < GetOrbCount(fx); ++i) {
        CEffectPrim& sphere = LaunchGlowingPrim(fx, kSphere);
        const Orb& orb = sphere.GetState<Orb>() = MakeSphere(kind, fx.m_level, i);
        sphere.SetTexture(GetOrbLook(orb).texture);
    }
}

// ---- Orbs that throw sparks

namespace {

struct OrbSpark {
    int age = 0, alpha = 200;
    float size = 3;
    // The spark is an upright square around the orb. `breath` is the phase of its swelling, and `heading` is
    // the direction in which the square stands on the ground. Both are in degrees.
    int breath = 0, heading = 0;
};
struct SparkingOrb {
    Orb orb;
    std::array<OrbSpark, 4> sparks;
};

void UpdateSparkingOrb(CEffectPrim& prim) {
    constexpr float kFullSize = 6, kGrows = 1.02f;
    auto& [orb, sparks] = prim.GetState<SparkingOrb>();
    // The flag has no effect here, because MoveOrb passes it on for element orbs only and these
    // are brown ones.
    MoveOrb(orb, false);
    for (OrbSpark& spark : sparks) {
        if (!AdvanceAge(spark.age)) continue;
        Turn(spark.breath, 1);
        spark.size *= kGrows;
        // The order of the tests matters: alpha falls only after the size has passed kFullSize. A
        // spark grows from 3 to 6 in about 36 ticks, then fades from 200 in steps of 3 while it
        // keeps growing.
        if (spark.size <= kFullSize || (spark.alpha -= 3) > 0) continue;
        // The age is kept so that the new spark doesn't wait again. Size and alpha go back to
        // their defaults.
        spark = {.age = spark.age, .breath = spark.breath, .heading = Random(360)};
    }
}

void DrawSparkingOrb(CEffectPrim& prim, const Matrix& view) {
    constexpr int kShades[] = {105, 35, 75, 5};
    const auto& [orb, sparks] = prim.GetState<SparkingOrb>();
    const float pulse = 0.05f * SinDeg(orb.pulse);
    Glint glint{.place = orb.place,
                .size = orb.size * (1 + pulse),
                .alpha = orb.alpha,
                .color = {68, 42, 255},
                .angle = 0};
    AddGlint(prim, glint, view);
    glint.size = orb.size * (0.5f + pulse);
    glint.color = {155, 155, 255};
    AddGlint(prim, glint, view);
    for (int i = 0; const OrbSpark& spark : sparks) {
        const int shade = kShades[i++];
        if (spark.age <= 0) continue;
        // The swelling keeps the square between 0.8 and 1 times its size.
        const float half = spark.size * (0.9f + 0.1f * SinDeg(spark.breath)) / 2;
        const Vec3 aside{half * CosDeg(spark.heading), 0, half * SinDeg(spark.heading)}, up{0, -half, 0};
        const Vec3 left = orb.place - aside, right = orb.place + aside;
        // Texture 1 is the second picture set in ShowSparkingOrbs. The orb's glints above don't
        // choose one.
        AddQuad(prim,
                {.corner = {right - up, left - up, left + up, right + up},
                 .alpha = spark.alpha,
                 .color = {shade, shade, 255},
                 .texture = 1},
                view);
    }
}

constexpr PrimType kSparkingOrb{UpdateSparkingOrb, DrawSparkingOrb, true};

}  // namespace

void ShowSparkingOrbs(CVexEffect& fx) {
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    for (int i = 0; i < GetOrbCount(fx); ++i) {
        const int angle = 360 * i / fx.m_level;
        CEffectPrim& prim = LaunchGlowingPrim(fx, kSparkingOrb);
        prim.SetTextures({"effect\\thunder_center.bmp", "effect\\freeze_a.bmp"});
        auto& [orb, sparks] = prim.GetState<SparkingOrb>();
        orb = MakeOrb(kBrownOrb, angle, 1);
        // The four sparks start at ages 0, -20, -40 and -60, so they appear one after another.
        for (int i = 0; OrbSpark & spark : sparks)
            spark = {.age = -20 * i++, .breath = Random(360), .heading = Random(360)};
    }
}

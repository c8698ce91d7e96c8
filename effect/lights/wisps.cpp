// Motes, petals and lights that wander about.
#include <algorithm>
#include <cmath>

#include "core/table_checks.h"
#include "effect/lights/glints.h"
#include "effect/lights/lights.h"
#include "render/math3d.h"
#include "session/skills/effect_ids.h"
#include "world/actors/game_actor.h"

// ---- Motes that rise from the feet

namespace {

// Motes, petals and lights are launched as elements on the effect's owner, and a `PrimType` pairs
// the update function of each kind with the way it is drawn. A `Show` function launches the
// elements and fills in their particles once, and from then on the update function moves and fades
// them. The wisps at the end keep a single state per element instead, and launch further light
// effects on an actor as they travel. y points down throughout, so heights above the feet are
// negative.
struct Mote : Glint {
    bool isOn = false;
    int age = 0;
    float rise = 0;
    Swing swayX, swayZ;
};

void UpdateMotes(CEffectPrim& prim) {
    constexpr int kFadeOutStart = 30;
    constexpr float kSway = 0.03f;
    for (Mote& mote : prim.Parts<Mote>()) {
        // Parts that `LaunchMotes` did not fill in keep `isOn` false and are passed over, which
        // lets an element show fewer motes than it has parts.
        if (!mote.isOn || !AdvanceAge(mote.age)) continue;
        // The lower bound matters because the fade goes in twos: a mote at alpha 145 would
        // otherwise step from 1 to -1 on its 73rd fading tick.
        mote.alpha = std::max(mote.alpha + (mote.age < kFadeOutStart ? 5 : -2), 0);
        UpdateSwing(mote.swayX, 3, 2);
        UpdateSwing(mote.swayZ, 3, 2);
        // Swaying needs a place above the feet, while the climb below goes on regardless. A mote
        // that starts at exactly 0 therefore begins to sway one tick later.
        if (mote.place.y < 0) mote.place += Vec3{mote.swayX.GetSine(), 0, mote.swayZ.GetSine()} * kSway;
        mote.place.y -= mote.rise;
    }
}

constexpr PrimType kMotes{UpdateMotes, DrawGlints<Mote>};

struct MoteLook {
    int motes;  // The number of motes in each element (`CEffectPrim`). At most 4.
    float size, mostSize, rise, mostRise, radius;
    RgbColor color;
};

void LaunchMotes(CVexEffect& fx, int frame, int count, const MoteLook& look) {
    constexpr float kHighest = 8;
    for (int n = 0; n < count; ++n) {
        CEffectPrim* motes = LaunchOnOwnerAtFrame(fx, frame, kMotes, {"effect\\whitelight.tga"});
        if (motes == nullptr) return;
        for (int i = 0; i < look.motes; ++i) {
            Mote& mote = motes->Parts<Mote>()[i];
            mote.isOn = mote.staysAboveFeet = true;
            mote.color = look.color;
            // Ages from 0 down to -25 stagger the motes, so that those launched together do not
            // brighten and fade in step.
            mote.age = -Random(26);
            mote.rise = RandomBetween(look.rise, look.mostRise);
            mote.size = RandomBetween(look.size, look.mostSize);
            // Elevation 0 puts the point on a level circle around the feet, and the subtraction
            // then lifts it by up to 8.
            mote.place =
                GetPointOnSphere(Random(360), 0, look.radius) - Vec3{0, RandomBetween(0, kHighest), 0};
            mote.swayX = MakeRandomSwing();
            mote.swayZ = MakeRandomSwing();
        }
    }
}

}  // namespace

void ShowMotesAtFeet(CVexEffect& fx) {
    LaunchMotes(fx, 0, 30, {4, 2, 2.5f, 0.08f, 0.13f, 3.5f, {105, 105, 225}});
}

// ---- Petals that are thrown and come down in an arc

namespace {

struct Petal : Glint {
    int age = 0, heading = 0;
};

void UpdatePetals(CEffectPrim& prim) {
    constexpr int kFlies = 90, kFadeInEnd = 25, kFadeOutStart = 70;
    constexpr float kStart = -4, kHighest = 50, kSpeed = 0.03f;
    for (Petal& petal : prim.Parts<Petal>()) {
        if (!AdvanceAge(petal.age)) continue;
        // The arc ends at age 90, where the sine is back at 0. After that the petal stays where it
        // came down while it goes on fading.
        if (petal.age <= kFlies) {
            petal.place += GetPointOnSphere(petal.heading, 0, kSpeed);
            // The height is computed from the age instead of added up, so it overrides whatever y
            // the petal was launched with. It goes from -4 to -5.5 at age 45, and back to -4 at
            // age 90.
            petal.place.y = kStart - kSpeed * kHighest * SinDeg(2 * petal.age);
        }
        // Between ages 26 and 70 neither line applies and the petal keeps its alpha.
        if (petal.age <= kFadeInEnd) petal.alpha += 2;
        if (petal.age > kFadeOutStart) petal.alpha = std::max(petal.alpha - 1, 0);
    }
}

constexpr PrimType kPetals{UpdatePetals, DrawGlints<Petal>};

void LaunchPetals(CVexEffect& fx, int frame, const char* texture, int angle) {
    constexpr float kRadius = 4;
    CEffectPrim* petals = LaunchOnOwnerAtFrame(fx, frame, kPetals, {texture});
    if (petals == nullptr) return;
    for (Petal& petal : petals->Parts<Petal>()) {
        petal.blend = kCover;
        petal.size = RandomBetween(2.5f, 4.5f);
        petal.age = -Random(11);
        // Each call covers a quarter of the circle: an angle of 270 gives headings from 270 to
        // 359.
        petal.heading = (angle + Random(90)) % 360;
        // The petal starts on the same heading that it flies along, so it moves straight outwards
        // from the owner.
        petal.place = GetPointOnSphere(petal.heading, 0, kRadius);
    }
}

}  // namespace

void ShowBurstingFlower(CVexEffect& fx) {
    constexpr int kFrame = 35;
    LaunchMotes(fx, kFrame, 30, {1, 3, 4, 0.1f, 0.25f, 2.5f, {255, 255, 255}});
    for (int angle = 0; angle < 360; angle += 90) {
        // Each quarter gets one element per entry, 16 in all. The second picture is listed twice,
        // so it is on half of the petals.
        for (const char* texture :
             {"effect\\peong1.tga", "effect\\peong2.tga", "effect\\peong3.tga", "effect\\peong2.tga"})
            LaunchPetals(fx, kFrame, texture, angle);
    }
}

// ---- Lights in groups of three, with the same size and similar colours

namespace {

struct GlintShades {
    GlintColors colors;
    RgbColor shades[3];
};
// Rows are looked up by the value of `GlintColors`, so they have to stay in its order. Rose, pink
// and red must also stay next to each other, because a random one is picked by adding 0 to 2 to
// `kGlintsRose`.
constexpr GlintShades kGlintShades[] = {
    {kGlintsBlue, {{80, 80, 255}, {80, 80, 255}, {80, 80, 255}}},
    {kGlintsRose, {{255, 200, 200}, {255, 200, 200}, {255, 200, 200}}},
    {kGlintsPink, {{255, 160, 160}, {255, 160, 160}, {255, 160, 160}}},
    {kGlintsRed, {{255, 120, 120}, {255, 120, 120}, {255, 120, 120}}},
    {kGlintsDeepBlue, {{40, 40, 255}, {10, 10, 255}, {70, 70, 255}}},
};
static_assert(IsIndexedBy(kGlintShades, &GlintShades::colors));

struct WanderingLight : Glint {
    Vec3 speed;  // y is the speed downwards. x and z are the highest speeds to the sides.
    Swing swayX, swayZ;
    int age = 0;
};

void UpdateWanderingLights(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 10, kFadeOutStart = 30;
    for (WanderingLight& light : prim.Parts<WanderingLight, 6>()) {
        ++light.age;
        // Ages 1 to 9 add 180 in all. The fade from age 31 takes that away in 60 ticks.
        if (light.age < kFadeInEnd) light.alpha += 20;
        if (light.age > kFadeOutStart) light.alpha = std::max(light.alpha - 3, 0);
        UpdateSwing(light.swayX, 3, 2);
        UpdateSwing(light.swayZ, 3, 2);
        // A light that sinks to the level of the feet stops drifting sideways, though its y goes
        // on changing.
        if (light.place.y < 0)
            light.place +=
                Vec3{light.swayX.GetSine() * light.speed.x, 0, light.swayZ.GetSine() * light.speed.z};
        light.place.y += light.speed.y;
    }
}

struct BurstingLight : Glint {
    int heading = 0, elevation = 0;
    float speed = 1;
    int age = 0;
};

void UpdateLightBurst(CEffectPrim& prim) {
    constexpr int kFadeOutStart = 25;
    constexpr float kSlower = 0.9f;
    for (BurstingLight& light : prim.Parts<BurstingLight, 12>()) {
        light.place += GetPointOnSphere(light.heading, light.elevation, light.speed);
        // The move comes before this test, so a light makes 26 steps at full speed. The later
        // steps shrink by a tenth each and add up to less than 9, which keeps it within 35 of its
        // start.
        if (++light.age <= kFadeOutStart) continue;
        light.speed *= kSlower;
        light.alpha = std::max(light.alpha - 6, 0);
    }
}

constexpr PrimType kWanderingLights{UpdateWanderingLights, DrawGlints<WanderingLight, 6>, true};
constexpr PrimType kLightBurst{UpdateLightBurst, DrawGlints<BurstingLight, 12>, true};

}  // namespace

void ShowWanderingLights(CVexEffect& fx, GlintColors colors) {
    constexpr float kSpeed = 0.07f, kFaster = 1.2f * kSpeed;
    // Of each three lights the first rises, the second sinks and the third stays level but sways
    // more widely. The opposite signs make them drift apart even when their swings agree.
    constexpr Vec3 kSpeeds[] = {
        {kSpeed, -kSpeed, kSpeed}, {-kSpeed, kSpeed, -kSpeed}, {kFaster, 0, -kFaster}};
    CEffectPrim* lights = LaunchOnOwnerAtFrame(fx, 0, kWanderingLights, {"effect\\whitelight.tga"});
    if (lights == nullptr) return;
    auto& all = lights->Parts<WanderingLight, 6>();
    // The loop has no step of its own, because the inner loop moves `light` on by three. The
    // number of parts must therefore be a multiple of 3, or the writes would run past the end.
    for (auto light = all.begin(); light != all.end();) {
        const float size = RandomBetween(1, 2);
        // `kGlintsAnyRose` has no row in the table and must be replaced before the lookup. The
        // choice is made anew for each three lights, so one element can mix shades.
        const auto& shades = kGlintShades[colors == kGlintsAnyRose ? kGlintsRose + Random(3) : colors].shades;
        for (int i = 0; i < 3; ++i)
            *light++ = {
                {.place = fx.m_launchOffset, .size = size, .color = shades[i], .staysAboveFeet = true},
                kSpeeds[i],
                MakeRandomSwing(),
                MakeRandomSwing()};
    }
}

void ShowLightBurst(CVexEffect& fx) {
    constexpr int kFrame = 30, kCount = 4;
    fx.PlaySoundAtOwner(kFrame, "effect\\wizard_fire_pillar_b.wav");
    for (int n = 0; n < kCount; ++n) {
        CEffectPrim* lights = LaunchOnOwnerAtFrame(fx, kFrame, kLightBurst, {"effect\\whitelight.tga"});
        if (lights == nullptr) return;
        auto& all = lights->Parts<BurstingLight, 12>();
        // As above, the inner loop does the stepping: 12 parts make four groups of three, each
        // with one size and one row of shades.
        for (auto light = all.begin(); light != all.end();) {
            const float size = RandomBetween(2.5f, 3);
            const auto& shades = kGlintShades[kGlintsRose + Random(3)].shades;
            for (const RgbColor& shade : shades)
                *light++ = {{.size = size, .alpha = 230, .color = shade, .staysAboveFeet = true},
                            Random(360),
                            -Random(180)};  // Negative, so the light flies upwards.
        }
    }
}

// ---- Wisps, which leave lights at an actor

namespace {

void LeaveLights(const CEffectPrim& prim, int effect, const Vec3& place) {
    const std::uint32_t target = prim.m_master->m_targetId;
    // Target id 0 stands for the owner. When an id is set but its actor cannot be found, no lights
    // are left, and the owner does not take its place.
    CAbleToMakeEffect* actor = target != 0 ? FindActor(static_cast<int>(target)) : prim.m_master->m_owner;
    if (actor != nullptr) actor->LaunchEffect(effect, place);
}

struct CrossingWisp {
    int age = 0, alpha = 0;
    float phase = 0;
    Vec3 place;
};

// The wisp crosses the screen from left to right, faster and faster.
void UpdateSoulWisp(CEffectPrim& prim) {
    constexpr float kLast = 359;
    constexpr int kFadeInEnd = 10, kFadeOutStart = 170, kLeaves = 180;
    auto& wisp = prim.GetState<CrossingWisp>();
    ++wisp.age;
    // Ten ticks of 20 reach the limit of 200. The fade begins at age 171 and is complete at age
    // 210.
    wisp.alpha = std::clamp(wisp.alpha + (wisp.age <= kFadeInEnd     ? 20
                                          : wisp.age > kFadeOutStart ? -5
                                                                     : 0),
                            0, 200);
    // The step grows with age, so after n ticks the phase is about n * (n + 1) / 60. It reaches
    // 359 at tick 147, and the wisp then waits at the right-hand end.
    wisp.phase = std::min(wisp.phase + static_cast<float>(wisp.age) / 30, kLast);
    // The yaw is read anew on each tick, which keeps the path across the screen when the camera
    // turns.
    const int phase = static_cast<int>(wisp.phase), yaw = GetCameraAngles().yaw;
    const float aside = static_cast<float>(phase) / 6 - 30;
    // The phase serves twice: `aside` runs from -30 to almost 30 while the height makes one full
    // wave, from 60 at phase 90 down to 20 at phase 270.
    wisp.place = {aside * CosDeg(yaw), -20 * SinDeg(phase) - 40, aside * SinDeg(yaw)};
    if (wisp.age < kLeaves) LeaveLights(prim, kBlueLightsEffect, wisp.place);
}

void DrawSoulWisp(CEffectPrim& prim, const Matrix& view) {
    constexpr float kSize = 2.5f;
    const auto& wisp = prim.GetState<CrossingWisp>();
    AddGlint(prim, {.place = wisp.place, .size = kSize, .alpha = wisp.alpha, .color = {125, 125, 255}}, view);
}

struct RoundWisp {
    WispKind kind = kBlueWisp;
    int age = 0;
    float radius = 5;
};

// The wisp circles once in 60 ticks, farther and farther from the owner.
void UpdateCirclingWisp(CEffectPrim& prim) {
    constexpr int kLeaves = 300, kLeavesShortly = 130;
    constexpr float kHeight = 25, kWidens = 0.05f;
    auto& wisp = prim.GetState<RoundWisp>();
    ++wisp.age;
    wisp.radius += kWidens;
    const int turn = wisp.kind == kRedWisp ? -6 : 6;
    const int angle = turn * (wisp.age % 60);
    // The radius grows by 1 in about 20 ticks, and rounding it down makes the lights lie on rings
    // instead of a smooth spiral.
    const float radius = std::floor(wisp.radius);
    // Only the lights stop here. The blue wisp leaves its last ones at age 299, the others at age
    // 129.
    if (wisp.age < (wisp.kind == kBlueWisp ? kLeaves : kLeavesShortly))
        LeaveLights(prim, wisp.kind == kBlueWisp ? kDeepBlueLightsEffect : kRoseLightsEffect,
                    {SinDeg(angle) * radius, -kHeight, CosDeg(angle) * radius});
}

constexpr PrimType kSoulWisp{UpdateSoulWisp, DrawSoulWisp, true};
// There is no draw function, as the wisp is seen only through the lights it leaves.
constexpr PrimType kCirclingWisp{UpdateCirclingWisp, nullptr, true};

}  // namespace

void ShowSoulWisp(CVexEffect& fx) { LaunchOnOwnerAtFrame(fx, 0, kSoulWisp, {"effect\\whitelight.tga"}); }

void ShowCirclingWisp(CVexEffect& fx, WispKind kind) {
    if (CEffectPrim* wisp = LaunchOnOwnerAtFrame(fx, 0, kCirclingWisp, {}))
        wisp->GetState<RoundWisp>().kind = kind;
}

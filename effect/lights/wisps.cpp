// Motes, petals and lights that wander about.
#include <algorithm>
#include <cmath>

#include "effect/lights/glints.h"
#include "effect/lights/lights.h"
#include "render/math3d.h"
#include "world/objects/game_actor.h"

namespace {

float Sine(const PrimShapeBlock& block, int i) { return SinDeg(static_cast<int>(block.point[i])); }

void BeginWandering(PrimShapeBlock& block, int angles) {
    for (int i = 0; i < angles; ++i) block.point[i] = static_cast<float>(Random(360));
}

}  // namespace

// ---- Motes that rise from the feet. Of a block, `vecC` is a mote, `height` how fast it rises.

namespace {

void UpdateMotes(CEffectPrim& prim) {
    constexpr int kGoes = 30;
    constexpr float kSway = 0.03f;
    for (PrimShapeBlock& block : prim.m_shape) {
        if (block.kind != 1 || !CountBlock(block)) continue;
        block.alpha = std::max(block.alpha + (block.counter < kGoes ? 5 : -2), 0);
        Wander(block, 0, 3, 2);
        Wander(block, 2, 3, 2);
        if (block.vecC.y < 0) block.vecC += Vec3{Sine(block, 0), 0, Sine(block, 2)} * kSway;
        block.vecC.y -= block.height;
    }
}

void DrawMotes(CEffectPrim& prim, const Matrix& view) {
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape))
        AddGlint(prim,
                 {.place = block.vecC,
                  .size = block.radius,
                  .alpha = block.alpha,
                  .color = {prim.m_red, prim.m_green, prim.m_blue},
                  .staysAboveFeet = true},
                 view);
}

constexpr PrimType kMotes{UpdateMotes, DrawMotes};

struct MoteLook {
    int blocks;
    float size, mostSize, rise, mostRise, radius;
    RgbColor color;
};

void LaunchMotes(CVexEffect& fx, int frame, int count, const MoteLook& look) {
    constexpr float kHighest = 8;
    for (int n = 0; n < count; ++n) {
        CEffectPrim* motes = LaunchGlow(fx, frame, kMotes, {"effect\\whitelight.tga"});
        if (motes == nullptr) return;
        motes->SetColor(look.color);
        for (int i = 0; i < look.blocks; ++i) {
            PrimShapeBlock& block = motes->m_shape[i];
            block.kind = 1;
            block.counter = -Random(26);
            block.height = RandomBetween(look.rise, look.mostRise);
            block.radius = RandomBetween(look.size, look.mostSize);
            block.vecC = OnSphere(Random(360), 0, look.radius) - Vec3{0, RandomBetween(0, kHighest), 0};
            BeginWandering(block, 4);
        }
    }
}

}  // namespace

void LightMotes(CVexEffect& fx) { LaunchMotes(fx, 0, 30, {4, 2, 2.5f, 0.08f, 0.13f, 3.5f, {105, 105, 225}}); }

// ---- Petals that are thrown and come down in an arc. `vecC` is a petal.

namespace {

void UpdatePetals(CEffectPrim& prim) {
    constexpr int kFlies = 90, kComes = 25, kGoes = 70;
    constexpr float kStart = -4, kHighest = 50;
    for (PrimShapeBlock& block : prim.m_shape) {
        if (!CountBlock(block)) continue;
        const int age = block.counter;
        if (age <= kFlies) {
            block.vecC += OnSphere(block.tilt, 0, block.height);
            block.vecC.y = kStart - block.height * kHighest * SinDeg(2 * age);
        }
        if (age <= kComes) block.alpha += 2;
        if (age > kGoes) block.alpha = std::max(block.alpha - 1, 0);
    }
}

void DrawPetals(CEffectPrim& prim, const Matrix& view) {
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape))
        AddGlint(prim, {.place = block.vecC, .size = block.radius, .alpha = block.alpha, .blend = kCover},
                 view);
}

constexpr PrimType kPetals{UpdatePetals, DrawPetals};

void ThrowPetals(CVexEffect& fx, int frame, const char* texture, int angle) {
    constexpr float kRadius = 4, kSpeed = 0.03f;
    CEffectPrim* petals = LaunchGlow(fx, frame, kPetals, {texture});
    if (petals == nullptr) return;
    for (PrimShapeBlock& block : petals->m_shape) {
        block.radius = RandomBetween(2.5f, 4.5f);
        block.counter = -Random(11);
        block.height = kSpeed;
        block.tilt = (angle + Random(90)) % 360;
        block.vecC = OnSphere(block.tilt, 0, kRadius);
    }
}

}  // namespace

void BurstingFlower(CVexEffect& fx) {
    constexpr int kFrame = 35;
    LaunchMotes(fx, kFrame, 30, {1, 3, 4, 0.1f, 0.25f, 2.5f, {255, 255, 255}});
    for (int angle = 0; angle < 360; angle += 90) {
        for (const char* texture :
             {"effect\\peong1.tga", "effect\\peong2.tga", "effect\\peong3.tga", "effect\\peong2.tga"})
            ThrowPetals(fx, kFrame, texture, angle);
    }
}

// ---- Three lights a block: `vecC`, `vecA` and `vecD`, with their alphas in `point` from 12 on. `height` is
// their speed, `mode` their `GlintColors`.

namespace {

constexpr int kAlphas = 12;
constexpr Vec3 PrimShapeBlock::*kLights[] = {&PrimShapeBlock::vecC, &PrimShapeBlock::vecA,
                                             &PrimShapeBlock::vecD};

void FadeLights(PrimShapeBlock& block, float by) {
    for (int i = 0; i < 3; ++i) block.point[kAlphas + i] = std::max(block.point[kAlphas + i] + by, 0.0f);
}

void DrawLights(CEffectPrim& prim, const Matrix& view) {
    constexpr RgbColor kColors[][3] = {
        {{80, 80, 255}, {80, 80, 255}, {80, 80, 255}},
        {{255, 200, 200}, {255, 200, 200}, {255, 200, 200}},
        {{255, 160, 160}, {255, 160, 160}, {255, 160, 160}},
        {{255, 120, 120}, {255, 120, 120}, {255, 120, 120}},
        {{40, 40, 255}, {10, 10, 255}, {70, 70, 255}},
    };
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        for (int i = 0; i < 3; ++i)
            AddGlint(prim,
                     {.place = block.*kLights[i],
                      .size = block.radius,
                      .alpha = static_cast<int>(block.point[kAlphas + i]),
                      .color = kColors[block.mode][i],
                      .staysAboveFeet = true},
                     view);
    }
}

void UpdateWanderingLights(CEffectPrim& prim) {
    constexpr int kComes = 10, kGoes = 30;
    for (PrimShapeBlock& block : prim.m_shape) {
        if (block.kind != 1) continue;
        ++block.counter;
        for (int i = 0; i < kAlphas; i += 2) Wander(block, i, 3, 2);
        if (block.counter < kComes) FadeLights(block, 20);
        if (block.counter > kGoes) FadeLights(block, -3);
        const float speed = block.height;
        if (block.vecC.y < 0) block.vecC += Vec3{Sine(block, 0), 0, Sine(block, 2)} * speed;
        if (block.vecA.y < 0) block.vecA += Vec3{-Sine(block, 4), 0, -Sine(block, 6)} * speed;
        if (block.vecD.y < 0) block.vecD += Vec3{Sine(block, 8), 0, -Sine(block, 10)} * (1.2f * speed);
        block.vecC.y -= speed;
        block.vecA.y += speed;
    }
}

void UpdateLightBurst(CEffectPrim& prim) {
    constexpr int kGoes = 25;
    constexpr float kSlower = 0.9f;
    for (PrimShapeBlock& block : prim.m_shape) {
        for (int i = 0; i < 3; ++i)
            block.*kLights[i] += OnSphere(static_cast<int>(block.point[4 * i]),
                                          -static_cast<int>(block.point[4 * i + 2]), block.height);
        if (++block.counter <= kGoes) continue;
        block.height *= kSlower;
        FadeLights(block, -6);
    }
}

constexpr PrimType kWanderingLights{UpdateWanderingLights, DrawLights, true};
constexpr PrimType kLightBurst{UpdateLightBurst, DrawLights, true};

}  // namespace

void WanderingLights(CVexEffect& fx, GlintColors colors) {
    CEffectPrim* lights = LaunchGlow(fx, 0, kWanderingLights, {"effect\\whitelight.tga"});
    if (lights == nullptr) return;
    for (int i : {0, 1}) {
        PrimShapeBlock& block = lights->m_shape[i];
        block.kind = 1;
        block.height = 0.07f;
        block.radius = RandomBetween(1, 2);
        block.mode = colors == kGlintsAnyRose ? kGlintsRose + Random(3) : colors;
        block.vecA = block.vecC = block.vecD = fx.m_launchOffset;
        BeginWandering(block, kAlphas);
    }
}

void LightBurst(CVexEffect& fx) {
    constexpr int kFrame = 30, kCount = 4;
    fx.OwnerSound(kFrame, "effect\\wizard_fire_pillar_b.wav");
    for (int n = 0; n < kCount; ++n) {
        CEffectPrim* lights = LaunchGlow(fx, kFrame, kLightBurst, {"effect\\whitelight.tga"});
        if (lights == nullptr) return;
        for (PrimShapeBlock& block : lights->m_shape) {
            block.height = 1;
            block.radius = RandomBetween(2.5f, 3);
            block.mode = kGlintsRose + Random(3);
            for (int i = 0; i < 3; ++i) {
                block.point[4 * i] = static_cast<float>(Random(360));
                block.point[4 * i + 2] = static_cast<float>(Random(180));  // upwards
                block.point[kAlphas + i] = 230;
            }
        }
    }
}

// ---- Wisps: they are seen by the lights that they leave at an actor. `vecC` is where.

namespace {

void LeaveLights(const CEffectPrim& prim, int effect, const Vec3& place) {
    const std::uint32_t target = prim.m_master->m_targetId;
    CAbleToMakeEffect* actor = target != 0 ? FindActor(static_cast<int>(target)) : prim.m_master->m_owner;
    CVexEffect* lights = actor != nullptr ? actor->LaunchEffect(effect) : nullptr;
    if (lights != nullptr) lights->SendEffectMsg(actor, kEffectVectors, PtrArg(&place));
}

constexpr int kBlueLights = 506, kDeepBlueLights = 850, kRoseLights = 932;

// Crosses the view from the left to the right, ever faster. `vecB.x` is its phase.
void UpdateSoulWisp(CEffectPrim& prim) {
    constexpr float kLast = 359;
    constexpr int kComes = 10, kGoes = 170, kLeaves = 180;
    PrimShapeBlock& wisp = prim.m_shape[0];
    ++wisp.counter;
    wisp.alpha = std::clamp(wisp.alpha + (wisp.counter <= kComes ? 20
                                          : wisp.counter > kGoes ? -5
                                                                 : 0),
                            0, 200);
    wisp.vecB.x = std::min(wisp.vecB.x + static_cast<float>(wisp.counter) / 30, kLast);
    const int phase = static_cast<int>(wisp.vecB.x), yaw = GetCameraAngles().yaw;
    const float aside = static_cast<float>(phase) / 6 - 30;
    wisp.vecC = {aside * CosDeg(yaw), -20 * SinDeg(phase) - 40, aside * SinDeg(yaw)};
    if (wisp.counter < kLeaves) LeaveLights(prim, kBlueLights, wisp.vecC);
}

void DrawSoulWisp(CEffectPrim& prim, const Matrix& view) {
    const PrimShapeBlock& wisp = prim.m_shape[0];
    AddGlint(prim, {.place = wisp.vecC, .size = wisp.radius, .alpha = wisp.alpha, .color = {125, 125, 255}},
             view);
}

// Circles in widening rounds of 60 ticks. `mode` is its `WispKind`.
void UpdateCirclingWisp(CEffectPrim& prim) {
    constexpr int kLeaves = 300, kLeavesShortly = 130;
    constexpr float kHeight = 25, kWidens = 0.05f;
    PrimShapeBlock& wisp = prim.m_shape[0];
    ++wisp.counter;
    wisp.vecB.x += kWidens;
    const int turn = wisp.mode == kRedWisp ? -6 : 6;
    const int angle = turn * (wisp.counter % 60);
    const float radius = std::floor(wisp.vecB.x);
    wisp.vecC = {SinDeg(angle) * radius, -kHeight, CosDeg(angle) * radius};
    if (wisp.counter < (wisp.mode == kBlueWisp ? kLeaves : kLeavesShortly))
        LeaveLights(prim, wisp.mode == kBlueWisp ? kDeepBlueLights : kRoseLights, wisp.vecC);
}

constexpr PrimType kSoulWisp{UpdateSoulWisp, DrawSoulWisp, true};
constexpr PrimType kCirclingWisp{UpdateCirclingWisp, nullptr, true};

}  // namespace

void SoulWisp(CVexEffect& fx) {
    if (CEffectPrim* wisp = LaunchGlow(fx, 0, kSoulWisp, {"effect\\whitelight.tga"}))
        wisp->m_shape[0].radius = 2.5f;
}

void CirclingWisp(CVexEffect& fx, WispKind kind) {
    constexpr float kFirstRadius = 5;
    CEffectPrim* wisp = LaunchGlow(fx, 0, kCirclingWisp, {});
    if (wisp == nullptr) return;
    wisp->m_shape[0].mode = kind;
    wisp->m_shape[0].vecB.x = kFirstRadius;
}

// What flies apart or falls in great numbers: sparks, coins, things, glitter at a wedding.
#include <algorithm>

#include "effect/lights/glints.h"
#include "effect/lights/lights.h"
#include "render/math3d.h"

// ---- From the target in all directions

namespace {

// Of a block: `vecA` is the middle of the sphere that it flies on, `radius` that of the sphere, `tilt` and
// `arc` its place there, `mode` its `ShowerColors`, `startAngle` how it is turned and `point[2]` where it
// looks.
void UpdateShower(CEffectPrim& prim) {
    constexpr int kComes = 10, kGoes = 25;
    for (PrimShapeBlock& block : prim.m_shape) {
        if (!CountBlock(block)) continue;
        const bool isThing = block.mode == kShowerThings;
        block.radius += prim.m_distSpeed;
        if (block.counter <= kComes)
            block.alpha = std::min(block.alpha + (block.mode == kShowerSky ? 15 : 25), 255);
        if (block.counter > kGoes) block.alpha = std::max(block.alpha - 7, 0);
        if (isThing) Turn(block.startAngle, 3);
        Turn(block.point[2], isThing ? 3.0f : 5.0f);
    }
}

void DrawShower(CEffectPrim& prim, const Matrix& view) {
    constexpr RgbColor kColors[] = {{100, 150, 255}, {250, 250, 155}, {250, 100, 100}, {50, 50, 255},
                                    {255, 50, 50},   {50, 255, 50},   {250, 100, 100}, {5, 5, 255}};
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        if (block.alpha <= 0) continue;
        const Vec3 place = block.vecA + OnSphere(block.tilt, block.arc, block.radius);
        if (block.mode == kShowerThings) {
            AddGlint(prim,
                     {.place = place,
                      .size = prim.m_size,
                      .alpha = block.alpha,
                      .color = kColors[block.mode],
                      .angle = block.startAngle,
                      .isAbsolute = true},
                     view);
            continue;
        }
        PrimQuad quad{.alpha = block.alpha,
                      .color = kColors[block.mode],
                      .isAbsolute = true,
                      .isOnTop = block.mode >= kShowerThingsOnTop};
        const int facing = static_cast<int>(block.point[2]);
        for (int i = 0; Vec3 & corner : quad.corner) {
            const int angle = block.startAngle + 90 * i++;
            const float aside = prim.m_size * CosDeg(angle);
            corner =
                place + Vec3{aside * CosDeg(facing), prim.m_size * SinDeg(angle), aside * SinDeg(facing)};
        }
        AddQuad(prim, quad, view);
    }
}

constexpr PrimType kShower{UpdateShower, DrawShower};

void LaunchShower(CVexEffect& fx, const char* texture, const ShowerLook& look) {
    constexpr float kRadius = 12;
    CEffectPrim& shower = *LaunchGlow(fx, 0, kShower, {texture});
    shower.m_size = look.size;
    shower.m_distSpeed = look.grows;
    for (PrimShapeBlock& block : shower.m_shape) {
        block.vecA = fx.GetTarget();
        block.counter = -look.least - Random(look.ticks);
        block.radius = kRadius;
        block.mode = look.colors == kShowerMixed ? kShowerMixed + Random(3) : look.colors;
        block.tilt = Random(360);
        block.arc = Random(360);
        block.startAngle = Random(360);
        block.point[2] = static_cast<float>(Random(360));
    }
}

}  // namespace

void Shower(CVexEffect& fx, const char* texture, const ShowerLook& look) {
    if (!IsAt(fx, 0)) return;
    for (int i = 0; i < look.count; ++i) LaunchShower(fx, texture, look);
}

// ---- Down to the ground

namespace {

// Of a block, `height` is how fast it falls, `mode` its shade of red.
void UpdatePieces(CEffectPrim& prim) {
    constexpr int kComes = 10;
    for (PrimShapeBlock& block : prim.m_shape) {
        if (block.kind != 1) continue;
        if (++block.counter < kComes) block.alpha = std::min(block.alpha + 25, 255);
        if (block.vecA.y < 0)
            block.vecA.y += block.height;
        else if ((block.alpha -= 15) < 0)
            block.alpha = block.kind = 0;
    }
    EndWhenOver(prim);
}

void DrawPieces(CEffectPrim& prim, const Matrix& view) {
    constexpr RgbColor kColors[] = {{255, 255, 255}, {255, 160, 160}, {255, 90, 90}};
    constexpr float kGlow = 1.1f;
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        Glint piece{.place = block.vecA,
                    .size = block.radius,
                    .alpha = block.alpha,
                    .color = kColors[block.mode],
                    .isOnTop = true};
        AddGlint(prim, piece, view);
        piece.size *= kGlow;
        piece.color = {255, 1, 1};
        AddGlint(prim, piece, view);
    }
}

constexpr PrimType kPieces{UpdatePieces, DrawPieces};

}  // namespace

void FallingPieces(CVexEffect& fx, const char* texture) {
    constexpr float kFar = 32, kLowest = 60, kHighest = 80;
    FollowOwner(fx);
    if (!IsEvery(fx, 10)) return;
    CEffectPrim& pieces = *LaunchGlow(fx, fx.GetFrame(), kPieces, {texture});
    for (PrimShapeBlock& block : pieces.m_shape) {
        block.kind = 1;
        block.height = RandomBetween(2.5f, 3);
        block.radius = RandomBetween(7, 10);
        block.vecA =
            OnSphere(Random(360), 0, RandomBetween(0, kFar)) - Vec3{0, RandomBetween(kLowest, kHighest), 0};
        block.mode = Random(3);
    }
}

// ---- Glitter

namespace {

// Of a block: `height` is its size, `radius` how fast it falls, `arc` how often it has come down, `point[0]`
// to `[2]` its colour.
void PlaceGlitter(PrimShapeBlock& block) {
    constexpr float kFar = 50, kLowest = 110, kHighest = 160;
    block.counter = block.alpha = 0;
    block.vecA = {RandomBetween(-kFar, kFar), -RandomBetween(kLowest, kHighest), RandomBetween(-kFar, kFar)};
}

void UpdateGlitter(CEffectPrim& prim) {
    constexpr int kComes = 60, kTimes = 3;
    constexpr float kLow = -10;
    for (PrimShapeBlock& block : prim.m_shape) {
        if (block.kind != 1) continue;
        ++block.counter;
        Turn(block.tilt, 2);
        block.vecA.y += block.radius;
        if (block.vecA.y > kLow && (block.alpha -= 10) < 0) {
            PlaceGlitter(block);
            if (++block.arc == kTimes) block.kind = 0;
        }
        if (block.counter < kComes) block.alpha = std::min(block.alpha + 5, 250);
    }
    EndWhenOver(prim);
}

void DrawGlitter(CEffectPrim& prim, const Matrix& view) {
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        if (block.kind != 1) continue;
        const auto shade = [&](int i) { return static_cast<int>(block.point[i]); };
        PrimQuad quad{.alpha = block.alpha, .color = {shade(0), shade(1), shade(2)}};
        MakeSquare(quad.corner, block.height, block.startAngle);
        RotateVectors(quad.corner, 0, 90 - block.tilt);
        for (Vec3& corner : quad.corner) corner += block.vecA;
        AddQuad(prim, quad, view);
    }
}

constexpr PrimType kGlitter{UpdateGlitter, DrawGlitter};

}  // namespace

void WeddingSparkles(CVexEffect& fx) {
    constexpr int kCount = 50;
    FollowOwner(fx);
    EffectSound(fx, 0, "effect\\wedding.wav");
    if (!IsAt(fx, 0)) return;
    for (int n = 0; n < kCount; ++n) {
        CEffectPrim& glitter = *LaunchGlow(fx, 0, kGlitter, {"effect\\white02.bmp"});
        for (int i = 0; PrimShapeBlock & block : glitter.m_shape) {
            PlaceGlitter(block);
            block.kind = 1;
            block.height = RandomBetween(0.3f, 0.6f);
            block.radius = RandomBetween(0.25f, 0.5f);
            block.startAngle = Random(360);
            block.tilt = 45 * i++;
            for (int part = 0; part < 3; ++part) block.point[part] = static_cast<float>(Random(256));
        }
    }
}

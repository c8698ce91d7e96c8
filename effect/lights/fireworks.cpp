// Fireworks over the player, whoever they belong to.
#include <algorithm>

#include "effect/lights/glints.h"
#include "effect/lights/lights.h"
#include "render/math3d.h"

namespace {

// Of a block: `vecA` is a spark, `vecC` the pale one that lags behind it, `tilt` and `arc` where it flies at
// `radius` a tick, `mode` its colour. It twinkles from `pointDone[2]` on.
constexpr int kRises = 155, kRound = 2000;

void PlaceSpark(const CEffectPrim& prim, PrimShapeBlock& block) {
    constexpr float kAside = 15;
    block.vecA = prim.m_pos - Vec3{kAside, 0, 0};
    block.tilt = Random(360);
    block.radius = RandomBetween(0.4f, 0.8f);
}

int TwinklePicture(const PrimShapeBlock& block) {
    constexpr int kTwinkles = 20;
    const int tick = block.counter - block.pointDone[2], phase = block.counter % kTwinkles;
    if (tick < 0 || tick > kTwinkles) return 0;
    return phase == 15 || phase == 19 ? 1 : phase == 17 ? 2 : 0;
}

void UpdateFireworks(CEffectPrim& prim) {
    constexpr float kSlower = 0.98f, kFalls = 0.02f, kClimbs = 0.25f;
    for (PrimShapeBlock& block : prim.m_shape) {
        if (!CountBlock(block)) continue;
        if (block.counter % 3 == 0) block.vecC = block.vecA;
        block.pointDone[0] = TwinklePicture(block);
        Turn(block.startAngle, 5);
        if (block.counter <= kRises) {
            block.vecA.y -= kClimbs;
            if (block.counter == kRises) block.alpha = 250;
        } else {
            block.alpha = std::max(block.alpha - 1 - Random(2), 0);
            block.vecA += OnSphere(block.tilt, block.arc, block.radius) + Vec3{0, kFalls, 0};
            block.radius *= kSlower;
        }
        if (block.counter > kRound) {
            block.counter = 0;
            PlaceSpark(prim, block);
        }
    }
}

void DrawFireworks(CEffectPrim& prim, const Matrix& view) {
    constexpr RgbColor kColors[] = {
        {70, 70, 255}, {255, 70, 70}, {70, 255, 70}, {255, 255, 90}, {255, 70, 255}};
    constexpr float kSize = 2, kTailSize = 1.5f;
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        const bool twinkles = block.pointDone[0] != 0;
        Glint spark{.place = block.vecA,
                    .size = kSize,
                    .alpha = twinkles ? block.alpha / 4 : block.alpha,
                    .color = twinkles ? RgbColor{} : kColors[block.mode],
                    .angle = block.startAngle,
                    .texture = block.pointDone[0],
                    .isAbsolute = true};
        AddGlint(prim, spark, view);
        spark.place = block.vecC;
        spark.size = kTailSize;
        spark.alpha /= 2;
        AddGlint(prim, spark, view);
    }
}

constexpr PrimType kFireworks{UpdateFireworks, DrawFireworks, true};

}  // namespace

void Fireworks(CVexEffect& fx) {
    constexpr int kFirst = 300, kSpread = 50;  // ticks before they rise
    FollowPlayer(fx);
    if (!IsAt(fx, 0)) return;
    CEffectPrim& sparks = LaunchLight(fx, kFireworks);
    sparks.SetTextures({"effect\\pok1.tga", "effect\\pok3.tga", "effect\\pok2.tga"});
    for (PrimShapeBlock& block : sparks.m_shape) {
        PlaceSpark(sparks, block);
        block.vecC = block.vecA;
        block.counter = -kFirst - Random(kSpread);
        block.startAngle = Random(360);
        block.arc = Random(360);
        block.mode = Random(5);
        block.pointDone[2] = 160 + 20 * Random(4);
    }
}

void FireworkSound(CVexEffect& fx) {
    constexpr int kFirst = 300, kRoundTicks = kRound + 2;
    const int frame = fx.GetFrame();
    if (frame >= kFirst && (frame - kFirst) % kRoundTicks == 0) PlainSound(fx, frame, "effect\\폭죽.wav");
}

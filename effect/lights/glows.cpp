// Larger lights: bubbles, a spiral, spikes of frost, a tree.
#include <algorithm>
#include <cmath>

#include "effect/lights/glints.h"
#include "effect/lights/lights.h"
#include "render/math3d.h"

// ---- Bubbles that rise around a place. Four a block, which sway by the angles in `point`.

namespace {

constexpr Vec3 PrimShapeBlock::*kBubbles[] = {&PrimShapeBlock::vecC, &PrimShapeBlock::vecA,
                                              &PrimShapeBlock::vecD, &PrimShapeBlock::vecB};

// `m_dist` is how many times as far apart they are as the smallest ones, `m_yaw` how they are turned.
Vec3 BubblePlace(const CEffectPrim& prim) {
    constexpr float kWide = 22, kDeep = 30, kThick = 5;
    const int angle = static_cast<int>(prim.m_yaw);
    const float x = RandomBetween(-kWide, kWide), z = RandomBetween(-kThick, kThick);
    return Vec3{CosDeg(angle) * x - SinDeg(angle) * z, RandomBetween(0, kDeep),
                SinDeg(angle) * x + CosDeg(angle) * z} *
           prim.m_dist;
}

void UpdateBubbles(CEffectPrim& prim) {
    constexpr float kRises = 0.05f, kSways = 0.01f, kHighest = -8;
    for (PrimShapeBlock& block : prim.m_shape) {
        for (int i = 0; i < 4; ++i) {
            Wander(block, 4 * i);
            Wander(block, 4 * i + 2);
            Vec3& bubble = block.*kBubbles[i];
            const auto sway = [&](int angle) {
                return kSways * SinDeg(static_cast<int>(block.point[angle]));
            };
            if (bubble.y < 0) bubble += Vec3{sway(4 * i), 0, sway(4 * i + 2)};
            if (bubble.y < kHighest * prim.m_dist) bubble = BubblePlace(prim);
            bubble.y -= kRises;
        }
    }
}

// They come out of the ground and are gone at the height of a knee.
int BubbleAlpha(float y) {
    constexpr float kAlpha = 50, kComes = -0.5f, kGoes = -4;
    return static_cast<int>(y > kComes ? -100 * y : y < kGoes ? kAlpha + 15 * (y - kGoes) : kAlpha);
}

void DrawBubbles(CEffectPrim& prim, const Matrix& view) {
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        for (const auto bubble : kBubbles)
            AddGlint(prim,
                     {.place = block.*bubble,
                      .size = prim.m_size,
                      .alpha = BubbleAlpha((block.*bubble).y),
                      .color = {prim.m_red, prim.m_green, prim.m_blue}},
                     view);
    }
}

constexpr PrimType kBubbleSwarm{UpdateBubbles, DrawBubbles};

// Six digits: red, green and blue in per cent. Without any, they are white.
RgbColor ColorOf(float digits) {
    const int value = static_cast<int>(std::clamp(digits, 0.0f, 999999.0f));
    const auto part = [](int percent) { return std::min(percent * 257 / 100, 255); };
    if (value == 0) return {};
    return {part(value / 10000), part(value / 100 % 100), part(value % 100)};
}

}  // namespace

void Bubbles(CVexEffect& fx, int count) {
    constexpr float kLeast = 10, kSize = 4.5f, kDropSize = 7;
    for (int n = 0; n < count; ++n) {
        const bool isDrop = Random(10) == 0;
        CEffectPrim* bubbles =
            LaunchGlow(fx, 0, kBubbleSwarm, {isDrop ? "effect\\waterp1.tga" : "effect\\freeze_a_small.bmp"});
        if (bubbles == nullptr) return;
        bubbles->m_dist = std::floor(std::max(fx.m_params[0], kLeast) / kLeast);
        bubbles->m_yaw = std::fmod(fx.m_params[1], 360.0f);
        bubbles->m_size = bubbles->m_dist * (isDrop ? kDropSize : kSize);
        bubbles->SetColor(ColorOf(fx.m_params[2]));
        for (PrimShapeBlock& block : bubbles->m_shape) {
            for (const auto bubble : kBubbles) block.*bubble = BubblePlace(*bubbles);
            for (int i = 0; i < 16; ++i) block.point[i] = static_cast<float>(Random(360));
        }
    }
}

// ---- A spiral of lights that turns where it began

namespace {

void UpdateSpiral(CEffectPrim& prim) {
    constexpr int kComes = 10, kGoes = 100;
    PrimShapeBlock& spiral = prim.m_shape[0];
    ++spiral.counter;
    Turn(spiral.arc, -10);
    if (spiral.counter > 1 && spiral.counter <= kComes) spiral.alpha += 10;
    if (spiral.counter > kGoes && --spiral.alpha < 0) prim.End();
}

void DrawSpiral(CEffectPrim& prim, const Matrix& view) {
    constexpr int kLights = 36, kStep = 45;
    constexpr float kRadius = 10, kRises = 2;
    const PrimShapeBlock& spiral = prim.m_shape[0];
    for (const bool isHalo : {false, true}) {
        Glint light{.size = isHalo ? 2.0f : 1.0f,
                    .alpha = spiral.alpha,
                    .color = isHalo ? RgbColor{25, 25, 255} : RgbColor{55, 55, 255},
                    .blend = isHalo ? kAddLight : kCover,
                    .angle = spiral.arc};
        for (int i = 0; i < kLights; ++i) {
            light.place =
                OnSphere(kStep * i + spiral.counter, 0, kRadius) - Vec3{0, kRises * static_cast<float>(i), 0};
            AddGlint(prim, light, view);
        }
    }
}

constexpr PrimType kSpiral{UpdateSpiral, DrawSpiral};

}  // namespace

void SpiralColumn(CVexEffect& fx) {
    if (CEffectPrim* spiral = LaunchGlow(fx, 0, kSpiral, {"effect\\white01.bmp"}))
        spiral->m_shape[0].arc = kUpright;
}

// ---- Spikes that shoot down one after the other. `startAngle` is how far, up to 100.

namespace {

constexpr int kOut = 100;

void UpdateSpikes(CEffectPrim& prim) {
    for (PrimShapeBlock& block : prim.m_shape) {
        if (!CountBlock(block)) continue;
        if (block.startAngle >= kOut) block.alpha = std::max(block.alpha - 2, 0);
        block.startAngle = std::min(block.startAngle + 5, kOut);
    }
}

void DrawSpikes(CEffectPrim& prim, const Matrix& view) {
    constexpr int kAngle = 215;
    constexpr float kLength = 20;
    const CameraAngles camera = GetCameraAngles();
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        if (block.alpha <= 0 || block.startAngle == 0) continue;
        const Vec3 from = OnSphere(kAngle, 0, kLength), side = OnSphere(kAngle - 90, 0, kLength / 2);
        const Vec3 to = from * (1 - static_cast<float>(2 * block.startAngle) / kOut);
        PrimQuad quad{.corner = {from - side, from + side, to + side, to - side},
                      .alpha = block.alpha,
                      .color = {100, 100, 255},
                      .isOnTop = true};
        RotateVectors(quad.corner, camera.yaw, camera.pitch);
        for (Vec3& corner : quad.corner) corner += block.vecA;
        AddQuad(prim, quad, view);
    }
}

constexpr PrimType kSpikes{UpdateSpikes, DrawSpikes, true};

}  // namespace

void FrostSpikes(CVexEffect& fx) {
    CEffectPrim* spikes = LaunchGlow(fx, 0, kSpikes, {"effect\\freezing_stick.bmp"});
    if (spikes == nullptr) return;
    for (int i = 0; PrimShapeBlock & block : spikes->m_shape) {
        block.counter = -10 * i;
        block.alpha = 255;
        block.vecA.y = static_cast<float>(10 * i++ - 30);
    }
}

// ---- A picture in green light

namespace {

void UpdateTree(CEffectPrim& prim) {
    constexpr int kComes = 30, kBrightest = 60;
    PrimShapeBlock& tree = prim.m_shape[0];
    if (++tree.counter < kComes) tree.alpha = std::min(tree.alpha + 3, kBrightest);
    Turn(tree.point[8], 1.0f);
}

void DrawTree(CEffectPrim& prim, const Matrix& view) {
    constexpr float kSize = 36, kPulse = 0.05f, kMiddle = 24;  // it stands on the ground
    const PrimShapeBlock& tree = prim.m_shape[0];
    Glint glint{.place = {0, -kMiddle, 0}, .size = kSize, .alpha = tree.alpha, .color = {205, 255, 205}};
    AddGlint(prim, glint, view);
    glint.size *= 1 + kPulse * SinDeg(static_cast<int>(tree.point[8]));
    glint.color = {105, 255, 105};
    AddGlint(prim, glint, view);
}

constexpr PrimType kTree{UpdateTree, DrawTree, true};

}  // namespace

void TreeOfLight(CVexEffect& fx) { LaunchGlow(fx, 0, kTree, {"effect\\ef_epitree.tga"}); }

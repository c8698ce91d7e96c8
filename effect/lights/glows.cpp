// Larger lights: bubbles, a spiral, spikes of frost, a tree.
#include <algorithm>
#include <cmath>

#include "effect/lights/glints.h"
#include "effect/lights/lights.h"
#include "render/math3d.h"

// ---- Rising bubbles

namespace {

struct Bubble : Glint {
    Swing swayX{}, swayZ{};
};
struct BubbleSwarm {
    float scale = 1;  // Multiplies the size of the bubbles and the distances between them.
    int heading = 0;  // The direction of the strip of ground from which the bubbles rise.
    std::array<std::array<Bubble, 4>, 4> clusters;
};

// Picks a point on a strip 44 wide and 10 deep, turned by the heading, and 0 to 30 below the
// ground, all times `scale`. The depth staggers the bubbles: at 0.05 units per tick, one that
// starts 10 units down needs 200 ticks to surface.
Vec3 GetRandomBubblePosition(const BubbleSwarm& swarm) {
    constexpr float kWide = 22, kDeep = 30, kThick = 5;
    const float x = RandomBetween(-kWide, kWide), z = RandomBetween(-kThick, kThick);
    const float cosine = CosDeg(swarm.heading), sine = SinDeg(swarm.heading);
    return Vec3{cosine * x - sine * z, RandomBetween(0, kDeep), sine * x + cosine * z} * swarm.scale;
}

// Bubbles fade in just above the ground, and fade out at knee height.
int GetBubbleAlpha(float y) {
    // Below the ground y is positive, which gives a negative alpha, and `AddGlint` doesn't draw
    // that. At y = -0.25 alpha is 25, from -0.5 to -4 it is 50, at -6 it is 20, and it reaches 0
    // at about -7.3. These heights don't grow with `scale`.
    constexpr float kAlpha = 50, kFadeInEnd = -0.5f, kFadeOutStart = -4;
    return static_cast<int>(y > kFadeInEnd      ? -100 * y
                            : y < kFadeOutStart ? kAlpha + 15 * (y - kFadeOutStart)
                                                : kAlpha);
}

void UpdateBubble(const BubbleSwarm& swarm, Bubble& bubble) {
    constexpr float kRises = 0.05f, kSways = 0.01f, kHighest = -8;
    Vec3& place = bubble.place;
    UpdateSwing(bubble.swayX);
    UpdateSwing(bubble.swayZ);
    if (place.y < 0) place += Vec3{bubble.swayX.GetSine(), 0, bubble.swayZ.GetSine()} * kSways;
    // The scale is at least 1, so a bubble has faded out completely before it jumps back below the
    // ground.
    if (place.y < kHighest * swarm.scale) place = GetRandomBubblePosition(swarm);
    place.y -= kRises;
    bubble.alpha = GetBubbleAlpha(place.y);
}

void UpdateBubbles(CEffectPrim& prim) {
    auto& swarm = prim.GetState<BubbleSwarm>();
    for (auto& cluster : swarm.clusters)
        for (Bubble& bubble : cluster) UpdateBubble(swarm, bubble);
}

void DrawBubbles(CEffectPrim& prim, const Matrix& view) {
    for (const auto& cluster : prim.GetState<BubbleSwarm>().clusters)
        for (const Bubble& bubble : cluster) AddGlint(prim, bubble, view);
}

constexpr PrimType kBubbleSwarm{UpdateBubbles, DrawBubbles};

// Decodes a colour from six decimal digits: two each for red, green and blue, in per cent. 0 gives white.
RgbColor DecodeColor(float digits) {
    // The clamp keeps the value to six digits, and a `float` holds whole numbers of that size
    // exactly. 502599 gives 128, 64 and 254.
    const int value = static_cast<int>(std::clamp(digits, 0.0f, 999999.0f));
    const auto part = [](int percent) { return std::min(percent * 257 / 100, 255); };
    // Because 0 means white, true black can't be encoded. 1 comes closest with {0, 0, 2}.
    if (value == 0) return {};
    return {part(value / 10000), part(value / 100 % 100), part(value % 100)};
}

}  // namespace

void ShowBubbles(CVexEffect& fx, int count) {
    constexpr float kLeast = 10, kSize = 4.5f, kDropSize = 7;
    for (int n = 0; n < count; ++n) {
        const bool isDrop = Random(10) == 0;
        CEffectPrim* bubbles = LaunchOnOwnerAtFrame(
            fx, 0, kBubbleSwarm, {isDrop ? "effect\\waterp1.tga" : "effect\\freeze_a_small.bmp"});
        if (bubbles == nullptr) return;
        auto& swarm = bubbles->GetState<BubbleSwarm>();
        // The first parameter counts in tens: 25 gives a scale of 2, and values below 20 give 1.
        // `GetRandomBubblePosition` reads scale and heading, so both must be set before the
        // bubbles are placed.
        swarm.scale = std::floor(std::max(fx.m_params[0], kLeast) / kLeast);
        swarm.heading = static_cast<int>(std::fmod(fx.m_params[1], 360.0f));
        const float size = swarm.scale * (isDrop ? kDropSize : kSize);
        for (auto& cluster : swarm.clusters) {
            for (Bubble& bubble : cluster)
                bubble = {{.place = GetRandomBubblePosition(swarm),
                           .size = size,
                           .color = DecodeColor(fx.m_params[2])}};
            // The assignment above resets both swings, so they must be set after it.
            for (Bubble& bubble : cluster) bubble.swayX = MakeRandomSwing(), bubble.swayZ = MakeRandomSwing();
        }
    }
}

// ---- A turning spiral of lights, which stays where it started

namespace {

struct Spiral {
    int age = 0, alpha = 0;
    int turn = kUpright;  // The rotation of each light, in degrees.
};

void UpdateSpiral(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 10, kFadeOutStart = 100;
    auto& spiral = prim.GetState<Spiral>();
    ++spiral.age;
    Turn(spiral.turn, -10);
    // Nine steps of 10 bring alpha to 90 at age 10. It stays there until age 100, then loses 1 per
    // tick, and the element ends at age 191.
    if (spiral.age > 1 && spiral.age <= kFadeInEnd) spiral.alpha += 10;
    if (spiral.age > kFadeOutStart && --spiral.alpha < 0) prim.End();
}

void DrawSpiral(CEffectPrim& prim, const Matrix& view) {
    constexpr int kLights = 36, kStep = 45;
    constexpr float kRadius = 10, kRises = 2;
    const auto& spiral = prim.GetState<Spiral>();
    for (const bool isHalo : {false, true}) {
        Glint light{.size = isHalo ? 2.0f : 1.0f,
                    .alpha = spiral.alpha,
                    .color = isHalo ? RgbColor{25, 25, 255} : RgbColor{55, 55, 255},
                    .blend = isHalo ? kAddLight : kCover,
                    .angle = spiral.turn};
        // With 45 degrees per light, 36 lights make four and a half turns, and the last one hangs
        // 70 units up. Adding the age turns the whole column by 1 degree per tick.
        for (int i = 0; i < kLights; ++i) {
            light.place = GetPointOnSphere(kStep * i + spiral.age, 0, kRadius) -
                          Vec3{0, kRises * static_cast<float>(i), 0};
            AddGlint(prim, light, view);
        }
    }
}

constexpr PrimType kSpiral{UpdateSpiral, DrawSpiral};

}  // namespace

void ShowSpiralColumn(CVexEffect& fx) { LaunchOnOwnerAtFrame(fx, 0, kSpiral, {"effect\\white01.bmp"}); }

// ---- Spikes that shoot down one after the other

namespace {

struct Spike {
    int age = 0, alpha = 255;
    int out = 0;  // How much of the spike has appeared, in per cent.
    float y = 0;
};

void UpdateSpikes(CEffectPrim& prim) {
    for (Spike& spike : prim.Parts<Spike>()) {
        if (!AdvanceAge(spike.age)) continue;
        // Tested before `out` grows, so fading begins in the tick after the spike is complete,
        // which takes 20 ticks.
        if (spike.out >= 100) spike.alpha = std::max(spike.alpha - 2, 0);
        spike.out = std::min(spike.out + 5, 100);
    }
}

void DrawSpikes(CEffectPrim& prim, const Matrix& view) {
    constexpr int kAngle = 215;
    constexpr float kLength = 20;
    const CameraAngles camera = GetCameraAngles();
    for (const Spike& spike : prim.Parts<Spike>()) {
        // A waiting spike already has an alpha of 255, so only its `out` of 0 hides it.
        if (spike.alpha <= 0 || spike.out == 0) continue;
        const Vec3 from = GetPointOnSphere(kAngle, 0, kLength),
                   side = GetPointOnSphere(kAngle - 90, 0, kLength / 2);
        // This end slides from `from` through the centre to the opposite point: the factor is 0.5
        // at 25 per cent, 0 at 50 and -1 at 100.
        const Vec3 to = from * (1 - static_cast<float>(2 * spike.out) / 100);
        PrimQuad quad{.corner = {from - side, from + side, to + side, to - side},
                      .alpha = spike.alpha,
                      .color = {100, 100, 255},
                      .isOnTop = true};
        RotateVectors(quad.corner, camera.yaw, camera.pitch);
        // Applied after the camera rotation, so the spikes stay stacked vertically from every
        // view.
        for (Vec3& corner : quad.corner) corner.y += spike.y;
        AddQuad(prim, quad, view);
    }
}

constexpr PrimType kSpikes{UpdateSpikes, DrawSpikes, true};

}  // namespace

void ShowFrostSpikes(CVexEffect& fx) {
    CEffectPrim* spikes = LaunchOnOwnerAtFrame(fx, 0, kSpikes, {"effect\\freezing_stick.bmp"});
    if (spikes == nullptr) return;
    for (int i = 0; Spike & spike : spikes->Parts<Spike>()) {
        spike.age = -10 * i;
        // Both lines use the same `i`, which grows only here. The first spike hangs at y = -30,
        // and each next one appears 10 ticks later and 10 units lower.
        spike.y = static_cast<float>(10 * i++ - 30);
    }
}

// ---- A tree of green light

namespace {

struct Tree {
    int age = 0, alpha = 0, pulse = 0;
};

void UpdateTree(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 30, kBrightest = 60;
    auto& tree = prim.GetState<Tree>();
    // Steps of 3 reach the limit of 60 after 20 ticks.
    if (++tree.age < kFadeInEnd) tree.alpha = std::min(tree.alpha + 3, kBrightest);
    Turn(tree.pulse, 1);
}

void DrawTree(CEffectPrim& prim, const Matrix& view) {
    // `kMiddle` is the height of the tree's centre above the ground.
    constexpr float kSize = 36, kPulse = 0.05f, kMiddle = 24;
    const auto& tree = prim.GetState<Tree>();
    Glint glint{.place = {0, -kMiddle, 0}, .size = kSize, .alpha = tree.alpha, .color = {205, 255, 205}};
    AddGlint(prim, glint, view);
    // The second, greener layer swells between 34.2 and 37.8 around the fixed first one.
    glint.size *= 1 + kPulse * SinDeg(tree.pulse);
    glint.color = {105, 255, 105};
    AddGlint(prim, glint, view);
}

constexpr PrimType kTree{UpdateTree, DrawTree, true};

}  // namespace

void ShowTreeOfLight(CVexEffect& fx) { LaunchOnOwnerAtFrame(fx, 0, kTree, {"effect\\ef_epitree.tga"}); }

// Swarms of small lights around the owner.
#include <algorithm>
#include <cmath>

#include "effect/auras/auras.h"
#include "effect/auras/motes.h"

namespace {

constexpr const char* kWhiteLight = "effect\\whitelight.tga";

// A random number about 0.
float Spread(int width) { return width > 0 ? static_cast<float>(Random(width) - width / 2) : 0; }

bool IsOutside(const Vec3& place, int distance) {
    return std::max(std::abs(static_cast<int>(place.x)), std::abs(static_cast<int>(place.z))) > distance;
}

CEffectPrim* LaunchMotes(CVexEffect& fx, const PrimType& type, const char* texture, int blocks, float size,
                         const RgbColor& color) {
    BeginAgainAtEnd(fx);
    CEffectPrim* prim = LaunchGlow(fx, 0, type, {texture});
    if (prim == nullptr) return nullptr;
    prim->SetColor(color);
    for (int i = 0; i < blocks; ++i) {
        PrimShapeBlock& block = prim->m_shape[i];
        block.kind = 1;
        block.radius = size;
        SetRandomAngles(block);
    }
    return prim;
}

// What `alpha` tells for each mote and the y of its lower edge; 0 hides it. Twice as bright is drawn twice.
template <typename Alpha>
void DrawMotes(CEffectPrim& prim, const Matrix& view, const Alpha& alpha, int times = 1) {
    const RgbColor color{prim.m_red, prim.m_green, prim.m_blue};
    for (PrimShapeBlock& block : prim.m_shape) {
        if (block.kind != 1) continue;
        const MoteSquare square(prim, view, block.radius);
        for (int i = 0; i < kMotes; ++i) {
            const Vec3& place = MotePlace(block, i);
            const int shown = static_cast<int>(alpha(block, i, place.y + square.LowerEdge()));
            for (int time = 0; time < times; ++time) square.Add(place, shown, color);
        }
    }
}

// Lets every mote of the blocks in use take a step.
template <typename Step>
void MoveMotes(CEffectPrim& prim, const Step& step) {
    for (PrimShapeBlock& block : prim.m_shape) {
        if (block.kind != 1) continue;
        WanderAll(block, 3, 2);
        for (int i = 0; i < kMotes; ++i) step(block, i, MotePlace(block, i));
    }
}

// ---- Rising. `m_speed`, `m_heightMax` and `m_width` are `speed`, `top` and `spread`.

void StartRising(const CEffectPrim& prim, Vec3& place) {
    constexpr int kDepth = 100;
    const int spread = static_cast<int>(prim.m_width);
    place = {Spread(spread), static_cast<float>(Random(kDepth)), Spread(spread)};
}

void UpdateRising(CEffectPrim& prim) {
    constexpr float kDrift = 0.15f;
    MoveMotes(prim, [&](const PrimShapeBlock& block, int mote, Vec3& place) {
        if (place.y < 0) place += GetOwnDrift(block, mote) * kDrift;
        if (place.y < -prim.m_heightMax) StartRising(prim, place);
        place.y -= prim.m_speed;
    });
}

template <int kTimes>
void DrawRising(CEffectPrim& prim, const Matrix& view) {
    constexpr float kBright = 250, kFades = 25;
    const auto alpha = [&](const PrimShapeBlock&, int, float y) {
        return y > 0 ? 0 : std::min(kBright, (prim.m_heightMax + y) * kFades);
    };
    DrawMotes(prim, view, alpha, kTimes);
}
constexpr PrimType kRising{UpdateRising, DrawRising<1>, true};
constexpr PrimType kBrightRising{UpdateRising, DrawRising<2>, true};

// ---- Falling

constexpr float kFallsFrom = 40, kFallSpeed = 0.15f;

template <bool kIsStraight>
void UpdateFalling(CEffectPrim& prim) {
    constexpr float kDrift = 0.1f;
    constexpr int kLine = 35;
    MoveMotes(prim, [](const PrimShapeBlock& block, int mote, Vec3& place) {
        if (!kIsStraight && place.y > -kFallsFrom) place += GetOwnDrift(block, mote) * kDrift;
        if (place.y > 0) place = {kIsStraight ? Spread(kLine) : 0, -kFallsFrom, 0};
        place.y += kFallSpeed;
    });
}
void DrawFalling(CEffectPrim& prim, const Matrix& view) {
    constexpr float kFadesFrom = 10, kPale = 100, kBright = 150;
    DrawMotes(prim, view, [](const PrimShapeBlock&, int, float y) {
        if (y > 0 || y < -kFallsFrom) return 0.0f;
        return y > -kFadesFrom ? -y * kBright / kFadesFrom : kPale;
    });
}
constexpr PrimType kFalling{UpdateFalling<false>, DrawFalling, true};
constexpr PrimType kRaining{UpdateFalling<true>, DrawFalling, true};

// ---- Drifting away over the ground. `pointDone` counts how long a mote has been far away.

void UpdateDrifting(CEffectPrim& prim) {
    constexpr float kDrift = 0.1f;
    constexpr int kFar = 10, kStep = 5, kLongest = 120;
    MoveMotes(prim, [](PrimShapeBlock& block, int mote, Vec3& place) {
        int& away = block.pointDone[mote];
        place += GetOwnDrift(block, mote) * kDrift;
        if (IsOutside(place, kFar) && (away += kStep) >= kLongest) {
            place = {};
            away = 0;
        }
    });
}
void DrawDrifting(CEffectPrim& prim, const Matrix& view) {
    DrawMotes(prim, view,
              [](const PrimShapeBlock& block, int mote, float) { return 255 - 2 * block.pointDone[mote]; });
}
constexpr PrimType kDrifting{UpdateDrifting, DrawDrifting, true};

}  // namespace

void GlowMotes(CVexEffect& fx, const RisingMotes& look) {
    CEffectPrim* prim = LaunchMotes(fx, look.isBright ? kBrightRising : kRising, look.texture, look.blocks,
                                    look.size, look.color);
    if (prim == nullptr) return;
    prim->m_speed = look.speed;
    prim->m_heightMax = look.top;
    prim->m_width = static_cast<float>(look.spread);
    for (PrimShapeBlock& block : prim->m_shape)
        for (int i = 0; i < kMotes; ++i) StartRising(*prim, MotePlace(block, i));
}

void FallingMotes(CVexEffect& fx) {
    CEffectPrim* prim = LaunchMotes(fx, kFalling, kWhiteLight, 4, 2.4f, {});
    if (prim == nullptr) return;
    for (PrimShapeBlock& block : prim->m_shape)
        for (int i = 0; i < kMotes; ++i) MotePlace(block, i).y = static_cast<float>(-40 - 10 * i);
}

void RainingMotes(CVexEffect& fx) {
    CEffectPrim* prim = LaunchMotes(fx, kRaining, kWhiteLight, 4, 2.4f, {70, 120, 100});
    if (prim == nullptr) return;
    for (PrimShapeBlock& block : prim->m_shape)
        for (int i = 0; i < kMotes; ++i)
            MotePlace(block, i) = {Spread(35), static_cast<float>(-Random(40) - 40), 0};
}

void DriftAway(CVexEffect& fx, const DriftingMotes& look) {
    LaunchMotes(fx, kDrifting, kWhiteLight, look.blocks, look.size, look.color);
}

// ---- Circling. `point[4]` to `[7]` are the directions of the four.

namespace {

void UpdateSwirl(CEffectPrim& prim) {
    constexpr float kAway = 20, kSway = 2.5f;
    for (PrimShapeBlock& block : prim.m_shape) {
        Wander(block, 0);
        Wander(block, 2);
        for (int i = 0; i < kMotes; ++i) {
            Turn(block.point[4 + i], -1.0f);
            const int direction = static_cast<int>(block.point[4 + i]);
            const float y = MotePlace(block, i).y;
            const Vec3 sway = y < 0 ? GetDrift(block, i, 0) * kSway : Vec3{};
            MotePlace(block, i) = Vec3{kAway * SinDeg(direction), y, kAway * CosDeg(direction)} + sway;
        }
    }
}
void DrawSwirl(CEffectPrim& prim, const Matrix& view) {
    constexpr float kBright = 130, kFades = 4;
    DrawMotes(prim, view,
              [](const PrimShapeBlock&, int, float y) { return kBright + std::min((1 + y) * kFades, 0.0f); });
}
constexpr PrimType kSwirl{UpdateSwirl, DrawSwirl, true};

}  // namespace

void SwirlMotes(CVexEffect& fx, const char* texture, int depth, bool isGreen) {
    CEffectPrim* prim =
        LaunchMotes(fx, kSwirl, texture, 4, 1, isGreen ? RgbColor{155, 255, 155} : RgbColor{});
    if (prim == nullptr) return;
    for (PrimShapeBlock& block : prim->m_shape)
        for (int i = 0; i < kMotes; ++i) MotePlace(block, i).y = static_cast<float>(-2 * depth);
}

// ---- Fireflies. `pointDone[i]` is how bright one is, `pointDone[4 + i]` how long it has twinkled.

namespace {

constexpr int kBrightFly = 120;
constexpr float kHover = -3;  // in the grass they would be cut in half

void Twinkle(PrimShapeBlock& block, int fly, int chance) {
    constexpr int kSeldom = 100, kDark = 90, kEnd = 120;
    int &alpha = block.pointDone[fly], &twinkled = block.pointDone[kMotes + fly];
    if (twinkled == 0 && alpha > kSeldom && Random(chance) == 0) twinkled = 1;
    if (twinkled == 0) return;
    if (++twinkled >= kEnd)
        twinkled = 0;
    else
        alpha = twinkled <= kDark ? std::max(alpha - 6, 0) : std::min(alpha + 4, kBrightFly);
}

// True once it has gone out.
bool GoOut(int& alpha) { return (alpha -= 2) < 2; }

void UpdateFireflies(CEffectPrim& prim) {
    constexpr float kDrift = 0.05f;
    constexpr int kFar = 29, kWidth = 31, kChance = 125;
    MoveMotes(prim, [](PrimShapeBlock& block, int fly, Vec3& place) {
        int& alpha = block.pointDone[fly];
        alpha = std::min(alpha + 1, kBrightFly);
        place += GetOwnDrift(block, fly) * kDrift;
        if (!IsOutside(place, kFar))
            Twinkle(block, fly, kChance);
        else if (GoOut(alpha))
            place = {Spread(kWidth), kHover, Spread(kWidth)};
    });
}

void UpdateLoneFirefly(CEffectPrim& prim) {
    constexpr float kSpeed = 0.03f;
    constexpr int kLife = 3000, kChance = 20;
    PrimShapeBlock& block = prim.m_shape[0];
    int& alpha = block.pointDone[0];
    ++block.counter;
    alpha = std::min(alpha + 1, kBrightFly);
    Wander(block, 0, 3, 2);
    block.vecA.y += SinDeg(static_cast<int>(block.point[0])) * kSpeed;
    if (block.counter <= kLife) {
        Twinkle(block, 0, kChance);
    } else if (GoOut(alpha)) {
        block.vecA = {};
        block.counter = 0;
    }
}

void DrawFireflies(CEffectPrim& prim, const Matrix& view) {
    DrawMotes(prim, view,
              [](const PrimShapeBlock& block, int fly, float) { return 2 * block.pointDone[fly]; });
}
constexpr PrimType kFireflies{UpdateFireflies, DrawFireflies, true};
constexpr PrimType kLoneFirefly{UpdateLoneFirefly, DrawFireflies, true};

}  // namespace

void Fireflies(CVexEffect& fx, const RgbColor& color) {
    constexpr int kWidth = 41;
    CEffectPrim* prim = LaunchMotes(fx, kFireflies, kWhiteLight, 4, 2.4f, color);
    if (prim == nullptr) return;
    for (PrimShapeBlock& block : prim->m_shape)
        for (int i = 0; i < kMotes; ++i) MotePlace(block, i) = {Spread(kWidth), kHover, Spread(kWidth)};
}

void LoneFirefly(CVexEffect& fx) { LaunchMotes(fx, kLoneFirefly, kWhiteLight, 1, 2.4f, {250, 250, 10}); }

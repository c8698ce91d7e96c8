// Solids that turn in the air: whirlwinds, boxes and funnels of light.
#include <algorithm>
#include <utility>

#include "effect/facing_squares.h"
#include "effect/solids/solids.h"
#include "render/math3d.h"

// ---- Whirlwinds: squares above each other, each narrower and turned further than the one above it
// `point[0]` is the height of the uppermost, `point[1]` the way down to the next, `pointDone[0]` how many
// there are, `mode` a `WhirlKind`.

namespace {

int FadesFrom(const PrimShapeBlock& whirl) {
    constexpr int kNever = CVexEffect::kForever;
    return whirl.mode == kWhirlPillar ? 120 : whirl.mode == kWhirlMint ? kNever : 60;
}

void UpdateWhirl(CEffectPrim& prim) {
    constexpr int kAppears = 40;
    PrimShapeBlock& whirl = prim.m_shape[0];
    ++whirl.counter;
    Turn(whirl.startAngle, 3 + Random(3));
    if (whirl.counter > FadesFrom(whirl)) --whirl.alpha;
    if (whirl.counter <= kAppears) ++whirl.alpha;
    whirl.alpha = std::max(whirl.alpha, 0);
}

struct WhirlLook {
    RgbColor color;
    QuadBlend blend = kCover;
    int alphaPart = 1;
};
WhirlLook LookOf(int kind) {
    switch (kind) {
        case kWhirlBlueLight: return {{50, 50, 255}, kAddLight};
        case kWhirlSand: return {{164, 136, 55}};
        case kWhirlMint: return {{155, 255, 155}};
        case kWhirlBlue: return {{130, 130, 255}};
        case kWhirlRed: return {{255, 50, 50}};
        case kWhirlBlack: return {{5, 5, 5}};
        case kWhirlPink: return {{255, 125, 255}};
        case kWhirlFaint: return {{225, 225, 255}, kCover, 10};
        case kWhirlPillar: return {{125, 125, 255}, kAddLight};
        case kWhirlBurning: return {{255, 255, 255}, kCover, 3};
        default: return {};
    }
}

void DrawWhirl(CEffectPrim& prim, const Matrix& view) {
    const PrimShapeBlock& whirl = std::as_const(prim.m_shape)[0];
    if (whirl.alpha <= 0) return;
    const WhirlLook look = LookOf(whirl.mode);
    float half = whirl.height, y = -whirl.point[0];
    for (int layer = 0; layer < whirl.pointDone[0]; ++layer) {
        if (layer > 0) {
            y += whirl.point[1];
            half -= (2.2f - 0.2f * static_cast<float>(layer)) * whirl.radius;
        }
        PrimQuad quad{.alpha = whirl.alpha / look.alphaPart, .color = look.color, .blend = look.blend};
        MakeSquare(quad.corner, half, (whirl.startAngle + 45 * layer) % 360, y);
        --quad.corner[0].y;
        --quad.corner[1].y;
        AddQuad(prim, quad, view);
        if (whirl.mode != kWhirlBurning) continue;
        quad.alpha = whirl.alpha;
        quad.color = {255, 55, 55};
        quad.blend = kAddLight;
        AddQuad(prim, quad, view);
    }
}

constexpr PrimType kWhirl{UpdateWhirl, DrawWhirl};

}  // namespace

void Whirlwind(CVexEffect& fx, const char* texture, WhirlKind kind) {
    CEffectPrim* prim = LaunchGlow(fx, 0, kWhirl, {texture});
    if (prim == nullptr) return;
    const bool isPillar = kind == kWhirlPillar;
    PrimShapeBlock& whirl = prim->m_shape[0];
    whirl.kind = 1;
    whirl.mode = kind;
    whirl.startAngle = Random(360);
    whirl.height = isPillar ? 14 : 40;
    whirl.radius = isPillar ? 0 : 2;
    whirl.point[0] = isPillar ? 70 : 50;
    whirl.point[1] = 5;
    whirl.pointDone[0] = isPillar ? 14 : 10;
}

// ---- Boxes: `tilt` is the phase of their breath, `point[0]` their height

namespace {

void UpdateBox(CEffectPrim& prim) {
    constexpr int kBrightest = 140;
    PrimShapeBlock& box = prim.m_shape[0];
    if (box.alpha < kBrightest) box.alpha += 2;
    Turn(box.tilt, 1);
    Turn(box.startAngle, 1);
}

void DrawBox(CEffectPrim& prim, const Matrix& view) {
    constexpr int kSideBlue[] = {220, 190, 130, 160}, kLidBlue = 250;
    const PrimShapeBlock& box = std::as_const(prim.m_shape)[0];
    const float half = box.radius * (0.8f + 0.1f * (SinDeg(box.tilt) + 1));
    const float bottom = box.point[0] + 2 * SinDeg(box.startAngle);
    Vec3 low[4], high[4];
    MakeSquare(low, half, box.startAngle, bottom);
    MakeSquare(high, half, box.startAngle, bottom - box.radius);
    const int dim = box.pointDone[0];
    const auto add = [&](int blue, const Vec3& a, const Vec3& b, const Vec3& c, const Vec3& d) {
        AddQuad(prim, {.corner = {a, b, c, d}, .alpha = box.alpha, .color = {dim, dim, blue}}, view);
    };
    add(kLidBlue, low[0], low[1], low[2], low[3]);
    for (int i = 0; i < 4; ++i) {
        const int next = (i + 1) % 4;
        add(kSideBlue[i], low[i], low[next], high[next], high[i]);
    }
    add(kLidBlue, high[0], high[1], high[2], high[3]);
}

constexpr PrimType kBox{UpdateBox, DrawBox, true};

}  // namespace

void GlowingBox(CVexEffect& fx, const char* texture) {
    CEffectPrim* prim = LaunchGlow(fx, 0, kBox, {texture});
    if (prim == nullptr) return;
    PrimShapeBlock& box = prim->m_shape[0];
    box.kind = 1;
    box.radius = 1.6f;
    box.tilt = Random(360);
    box.startAngle = Random(360);
    box.point[0] = -12;
    box.pointDone[0] = Random(31);
}

// ---- Funnels: `vecB` is the middle of the wide end, `vecD` that of the narrow one

namespace {

void UpdateFunnels(CEffectPrim& prim) {
    for (PrimShapeBlock& funnel : prim.m_shape)
        funnel.height = funnel.point[0] + 0.1f * SinDeg(++funnel.counter % 360);
}

void DrawFunnels(CEffectPrim& prim, const Matrix& view) {
    constexpr int kStep = 36, kSteps = 10;
    constexpr float kWideEnd = 4;
    for (const PrimShapeBlock& funnel : std::as_const(prim.m_shape)) {
        if (funnel.kind != 1) continue;
        const auto edge = [&](int i) {
            return Vec3{CosDeg(funnel.startAngle + kStep * i), 0, SinDeg(funnel.startAngle + kStep * i)} *
                   funnel.height;
        };
        for (int i = 0; i < kSteps; ++i) {
            const Vec3 from = edge(i), to = edge(i + 1);
            AddQuad(prim,
                    {.corner = {funnel.vecB + from * kWideEnd, funnel.vecB + to * kWideEnd, funnel.vecD + to,
                                funnel.vecD + from},
                     .alpha = funnel.alpha,
                     .color = {230, 255, 230},
                     .isAbsolute = true},
                    view);
        }
    }
}

constexpr PrimType kFunnels{UpdateFunnels, DrawFunnels};

}  // namespace

void LightFunnels(CVexEffect& fx, const char* texture) {
    constexpr float kTall = 40;
    CEffectPrim* prim = LaunchGlow(fx, 0, kFunnels, {texture});
    if (prim == nullptr) return;
    const Vec3 top = fx.m_pos - Vec3{0, kTall, 0};
    fx.SetTarget(top);
    for (int i = 0; i < 3; ++i) {
        PrimShapeBlock& funnel = prim->m_shape[i];
        funnel.kind = 1;
        funnel.alpha = 30;
        funnel.point[0] = funnel.height = 3 + 0.5f * static_cast<float>(i);
        funnel.startAngle = 25 * i;
        funnel.vecB = fx.m_pos;
        funnel.vecD = top;
    }
}

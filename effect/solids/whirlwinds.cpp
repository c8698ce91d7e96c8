// Solids that turn in the air: whirlwinds, boxes and funnels of light.
#include <algorithm>

#include "effect/billboards.h"
#include "effect/solids/solids.h"
#include "render/math3d.h"

// ---- Whirlwinds: squares above each other, each narrower and turned further than the one above it

namespace {

// `alpha` starts at 0 and the launcher leaves it there, so a new whirlwind fades in. The default
// sizes serve all kinds but the pillar.
struct Whirl {
    WhirlKind kind{};
    int age = 0, alpha = 0;
    int turn = 0;
    float top = 50;     // Above the ground.
    float half = 40;    // Half of the uppermost square's diagonal.
    float narrows = 2;  // How fast the squares get narrower. 0: all have the same size.
    int squares = 10;
};

int GetFadeStart(WhirlKind kind) {
    constexpr int kNever = CVexEffect::kForever;
    // The age after which alpha falls. It must not be below 40, or fading in and fading out would
    // overlap in `UpdateWhirl`.
    return kind == kWhirlPillar ? 120 : kind == kWhirlMint ? kNever : 60;
}

// Alpha gains one per tick up to age 40 and then rests at 40. With a fade start of 60 it falls
// from age 61 and reaches 0 at age 100; the pillar, which starts at 120, gets there at age 160.
void UpdateWhirl(CEffectPrim& prim) {
    constexpr int kAppears = 40;
    auto& whirl = prim.GetState<Whirl>();
    ++whirl.age;
    Turn(whirl.turn, 3 + Random(3));
    if (whirl.age > GetFadeStart(whirl.kind)) --whirl.alpha;
    if (whirl.age <= kAppears) ++whirl.alpha;
    // The age keeps growing after the fade, so without this bound alpha would go on falling below
    // 0.
    whirl.alpha = std::max(whirl.alpha, 0);
}

struct WhirlLook {
    RgbColor color;
    QuadBlend blend = kCover;
    // Divides the alpha as an integer when drawing: 40 becomes 4 for `kWhirlFaint` and 13 for
    // `kWhirlBurning`. It must not be 0.
    int alphaPart = 1;
};
WhirlLook GetWhirlLook(WhirlKind kind) {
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
    constexpr float kBetween = 5;
    const auto& whirl = prim.GetState<Whirl>();
    if (whirl.alpha <= 0) return;
    const WhirlLook look = GetWhirlLook(whirl.kind);
    // Up is negative y. By default the first square lies at -50 and each further one 5 lower, so
    // ten squares end at -5.
    float half = whirl.half, y = -whirl.top;
    for (int layer = 0; layer < whirl.squares; ++layer) {
        if (layer > 0) {
            y += kBetween;
            // The step shrinks from layer to layer: with `narrows` 2 it is 4 at layer 1 and 0.8 at
            // layer 9, which brings 40 down to 18.4. From layer 12 on the factor is negative and
            // squares would widen again; the pillar has 14 squares, but its `narrows` is 0.
            half -= (2.2f - 0.2f * static_cast<float>(layer)) * whirl.narrows;
        }
        PrimQuad quad{.alpha = whirl.alpha / look.alphaPart, .color = look.color, .blend = look.blend};
        MakeSquare(quad.corner, half, (whirl.turn + 45 * layer) % 360, y);
        // Lifts two neighbouring corners by one unit, which tilts the square a little.
        --quad.corner[0].y;
        --quad.corner[1].y;
        AddQuad(prim, quad, view);
        if (whirl.kind != kWhirlBurning) continue;
        // The burning kind draws each square twice on the same corners: white at a third of the
        // alpha, then red light at the full alpha.
        quad.alpha = whirl.alpha;
        quad.color = {255, 55, 55};
        quad.blend = kAddLight;
        AddQuad(prim, quad, view);
    }
}

constexpr PrimType kWhirl{UpdateWhirl, DrawWhirl};

}  // namespace

void ShowWhirlwind(CVexEffect& fx, const char* texture, WhirlKind kind) {
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kWhirl, {texture});
    if (prim == nullptr) return;
    auto& whirl = prim->GetState<Whirl>();
    // This replaces the whole state, so the kind and the turn have to be set after it.
    if (kind == kWhirlPillar) whirl = {.top = 70, .half = 14, .narrows = 0, .squares = 14};
    whirl.kind = kind;
    whirl.turn = Random(360);
}

// ---- Boxes

namespace {

struct Box {
    int alpha = 0;
    int breath = 0, turn = 0;
    int dimness = 0;  // Used for both the red and the green part of the colour.
};

// Alpha reaches 140 after 70 ticks and stays there; nothing here fades the box out again.
void UpdateBox(CEffectPrim& prim) {
    constexpr int kBrightest = 140;
    auto& box = prim.GetState<Box>();
    if (box.alpha < kBrightest) box.alpha += 2;
    Turn(box.breath, 1);
    Turn(box.turn, 1);
}

void DrawBox(CEffectPrim& prim, const Matrix& view) {
    constexpr int kSideBlue[] = {220, 190, 130, 160}, kLidBlue = 250;
    constexpr float kSize = 1.6f, kAboveGround = 12;
    const auto& box = prim.GetState<Box>();
    // The sine plus 1 runs from 0 to 2, so the box breathes between 0.8 and 1.0 times `kSize`, or
    // 1.28 and 1.6. Its height stays at 1.6.
    const float half = kSize * (0.8f + 0.1f * (SinDeg(box.breath) + 1));
    // Bobs between 10 and 14 units above the origin, once per full turn, because both use the same
    // angle.
    const float bottom = 2 * SinDeg(box.turn) - kAboveGround;
    Vec3 low[4], high[4];
    MakeSquare(low, half, box.turn, bottom);
    MakeSquare(high, half, box.turn, bottom - kSize);
    const auto add = [&](int blue, const Vec3& a, const Vec3& b, const Vec3& c, const Vec3& d) {
        AddQuad(prim, {.corner = {a, b, c, d}, .alpha = box.alpha, .color = {box.dimness, box.dimness, blue}},
                view);
    };
    add(kLidBlue, low[0], low[1], low[2], low[3]);
    for (int i = 0; i < 4; ++i) {
        const int next = (i + 1) % 4;
        // The last side joins corner 3 to corner 0 and closes the box. Each side has its own blue,
        // so the edges stay visible.
        add(kSideBlue[i], low[i], low[next], high[next], high[i]);
    }
    add(kLidBlue, high[0], high[1], high[2], high[3]);
}

constexpr PrimType kBox{UpdateBox, DrawBox, true};

}  // namespace

void ShowGlowingBox(CVexEffect& fx, const char* texture) {
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kBox, {texture});
    if (prim == nullptr) return;
    // Random phases keep boxes that start together from moving in step.
    prim->GetState<Box>() = {.breath = Random(360), .turn = Random(360), .dimness = Random(31)};
}

// ---- Funnels

namespace {

struct Funnel {
    int age = 0;
    int turn = 0;
    float radius = 0;  // Of the narrow end.
    Vec3 bottom, top;
};

// Only the age advances. `turn` stays as launched, so the funnels breathe but don't spin.
void UpdateFunnels(CEffectPrim& prim) {
    for (Funnel& funnel : prim.Parts<Funnel, 3>()) ++funnel.age;
}

void DrawFunnels(CEffectPrim& prim, const Matrix& view) {
    // The two must multiply to 360, or the ring has a gap or overlaps itself.
    constexpr int kStep = 36, kSteps = 10;
    constexpr float kWideEnd = 4;
    for (const Funnel& funnel : prim.Parts<Funnel, 3>()) {
        // The narrow end varies by 0.1 either way in a cycle of 360 ticks; the wide end varies
        // four times as much.
        const float radius = funnel.radius + 0.1f * SinDeg(funnel.age % 360);
        const auto edge = [&](int i) {
            return Vec3{CosDeg(funnel.turn + kStep * i), 0, SinDeg(funnel.turn + kStep * i)} * radius;
        };
        for (int i = 0; i < kSteps; ++i) {
            const Vec3 from = edge(i), to = edge(i + 1);
            // `bottom` and `top` already hold the position of the effect, hence `isAbsolute`.
            AddQuad(prim,
                    {.corner = {funnel.bottom + from * kWideEnd, funnel.bottom + to * kWideEnd,
                                funnel.top + to, funnel.top + from},
                     .alpha = 30,
                     .color = {230, 255, 230},
                     .isAbsolute = true},
                    view);
        }
    }
}

constexpr PrimType kFunnels{UpdateFunnels, DrawFunnels};

}  // namespace

void ShowLightFunnels(CVexEffect& fx, const char* texture) {
    constexpr float kTall = 40;
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kFunnels, {texture});
    if (prim == nullptr) return;
    const Vec3 top = fx.m_pos - Vec3{0, kTall, 0};
    for (int i = 0; Funnel & funnel : prim->Parts<Funnel, 3>()) {
        // The radii are 3, 3.5 and 4. Turns of 0, 25 and 50 degrees aren't multiples of the
        // 36-degree step apart, so the edges of the funnels don't line up.
        funnel = {0, 25 * i, 3 + 0.5f * static_cast<float>(i), fx.m_pos, top};
        ++i;
    }
}

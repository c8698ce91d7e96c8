// What links the owner with somebody: tethers of light, vines, and the marks that they leave.
#include <algorithm>
#include <cmath>

#include "effect/icons/icons.h"
#include "effect/missiles/tubes.h"
#include "render/math3d.h"
#include "world/objects/game_actor.h"

// ---- Tethers: two tubes around each other. `vecA` and `vecB` are their ends, `height` the inner one's
// radius.

namespace {

struct TetherColors {
    const char* texture;
    int alpha;
    float radius;
    RgbColor inner, outer;
    QuadBlend blend = kAddLight;
};
constexpr TetherColors kTethers[] = {
    {"effect\\cloud11.tga", 45, 0.4f, {255, 255, 0}, {0, 0, 255}},          // kBrightTether
    {"effect\\cloud11.tga", 45, 0.4f, {50, 50, 50}, {50, 50, 50}, kCover},  // kDarkTether
    {"effect\\alpha_center.tga", 0, 0.2f, {0, 100, 150}, {255, 50, 0}},     // kSoulTether
    {"effect\\alpha_center.tga", 0, 0.7f, {255, 89, 182}, {255, 89, 182}},  // kWideSoulTether
};

void FadeTether(PrimShapeBlock& tether) {
    const int age = tether.counter;
    switch (tether.mode) {
        case kSoulTether:
            if (age < 20) tether.alpha += 6;
            if (age > 40) tether.alpha = std::max(tether.alpha - 3, 0);
            break;
        case kWideSoulTether:
            if (age <= 80) ++tether.alpha;
            tether.height += 0.005f * SinDeg(age % 360);
            break;
        default: tether.alpha += age % 10 > 4 ? -2 : 2;
    }
}

void UpdateTether(CEffectPrim& prim) {
    constexpr Vec3 kBreast{0, -8, 0};
    PrimShapeBlock& tether = prim.m_shape[0];
    ++tether.counter;
    const CGameActor* target = FindActor(static_cast<int>(prim.m_master->m_targetId));
    if (target == nullptr) {
        prim.End();
        return;
    }
    FadeTether(tether);
    tether.vecA = prim.m_pos + kBreast;
    tether.vecB = target->m_pos + kBreast;
}

void DrawTether(CEffectPrim& prim, const Matrix& view) {
    constexpr int kArrives = 15, kSides = 10;
    const PrimShapeBlock& tether = std::as_const(prim.m_shape)[0];
    if (tether.counter == 0) return;
    const TetherColors& colors = kTethers[tether.mode];
    const float part = tether.counter < kArrives ? SinDeg(6 * tether.counter) : 1;
    const Vec3 end = tether.vecA + (tether.vecB - tether.vecA) * part;
    const bool isDark = colors.blend == kCover;
    TubeLook look{.radius = tether.height,
                  .alpha = isDark ? tether.alpha / 2 : tether.alpha,
                  .color = colors.inner,
                  .sides = kSides,
                  .blend = colors.blend};
    AddTube(prim, tether.vecA, end, look, view);
    look.radius *= 2;
    look.color = colors.outer;
    if (!isDark) look.alpha = std::min(2 * look.alpha, 255);
    AddTube(prim, tether.vecA, end, look, view);
}
constexpr PrimType kTether{UpdateTether, DrawTether, true};

}  // namespace

void Tether(CVexEffect& fx, TetherStyle style) {
    const TetherColors& colors = kTethers[style];
    CEffectPrim* prim = LaunchGlow(fx, 0, kTether, {colors.texture});
    if (prim == nullptr) return;
    PrimShapeBlock& tether = prim->m_shape[0];
    tether.mode = style;
    tether.alpha = colors.alpha;
    tether.height = colors.radius;
}

// ---- Vines: leaves that fly to the target. `height` is how far it is.

namespace {

void TurnVine(CEffectPrim& prim) {
    constexpr int kComes = 10;
    PrimShapeBlock& vine = prim.m_shape[0];
    if (vine.counter <= kComes) vine.alpha = std::min(vine.alpha + 25, 255);
    LeaveTrail(prim);
    Turn(vine.arc, -15);
}

// At its target it darts aside and fades.
void UpdateVine(CEffectPrim& prim) {
    PrimShapeBlock& vine = prim.m_shape[0];
    if (!CountBlock(vine)) return;
    TurnVine(prim);
    if (vine.mode != 0) {
        vine.alpha = std::max(vine.alpha - 12, 0);
        vine.vecA.y -= vine.point[2];
    } else {
        vine.vecA.y += vine.point[2];
        if (static_cast<float>(vine.counter) * vine.point[1] > vine.height) {
            vine.mode = 1;
            vine.point[1] *= 3;
            Turn(vine.startAngle, Random(2) == 0 ? Random(45) : -Random(45));
        }
    }
    MoveAlongHeading(vine);
}
constexpr PrimType kVine{UpdateVine, DrawBlockQuads, true};

void UpdateStraightVine(CEffectPrim& prim) {
    constexpr int kShockMark = 416;
    PrimShapeBlock& vine = prim.m_shape[0];
    if (!CountBlock(vine)) return;
    TurnVine(prim);
    MoveAlongHeading(vine);
    CAbleToMakeEffect* owner = prim.m_master->m_owner;
    if (vine.counter % 4 != 0 || owner == nullptr) return;
    if (CVexEffect* mark = owner->LaunchEffect(kShockMark)) mark->SetTarget(vine.vecA);
}
constexpr PrimType kStraightVine{UpdateStraightVine, DrawBlockQuads, true};

}  // namespace

void Vine(CVexEffect& fx, bool leavesMarks) {
    constexpr int kDelay = 15;
    CEffectPrim* prim = LaunchGlow(fx, 0, leavesMarks ? kStraightVine : kVine, {"effect\\blue_ivy.bmp"});
    if (prim == nullptr) return;
    const Vec3 target = fx.GetTarget();
    for (PrimShapeBlock& block : prim->m_shape) block.kind = 1;
    PrimShapeBlock& vine = prim->m_shape[0];
    vine.counter = -kDelay;
    vine.height = std::hypot(target.x - fx.m_pos.x, target.z - fx.m_pos.z);
    vine.radius = 2 + 0.4f * static_cast<float>(fx.m_level);
    vine.alpha = 5;
    vine.vecA = fx.m_pos + Vec3{0, -8, 0};
    HeadFor(vine, fx.m_pos, target);
    vine.point[1] = 2;
    vine.point[2] = vine.height > 0 ? vine.point[1] / vine.height * (target.y - fx.m_pos.y) : 0;
    vine.pointDone[2] = kSquarePaleBlueLight;
}

// ---- Marks: an upright diamond at the target that pops up across the way there

namespace {

void UpdateShockMark(CEffectPrim& prim) {
    constexpr int kGrows = 49, kComes = 5;
    PrimShapeBlock& mark = prim.m_shape[0];
    if (++mark.counter <= kGrows) mark.radius += 0.1f;
    mark.alpha = mark.counter <= kComes ? mark.alpha + 50 : std::max(mark.alpha - 3, 0);
}

void DrawShockMark(CEffectPrim& prim, const Matrix& view) {
    const PrimShapeBlock& mark = std::as_const(prim.m_shape)[0];
    if (mark.alpha <= 0) return;
    const Vec3 aside{CosDeg(mark.tilt) * mark.radius, 0, SinDeg(mark.tilt) * mark.radius};
    const Vec3 down{0, mark.radius, 0}, none;
    AddQuad(prim,
            {.corner = {mark.vecA + down, mark.vecA + (none - aside), mark.vecA + (none - down),
                        mark.vecA + aside},
             .alpha = std::min(mark.alpha, 255),
             .color = {60, 60, 255},
             .isAbsolute = true},
            view);
}
constexpr PrimType kShockMark{UpdateShockMark, DrawShockMark};

}  // namespace

void ShockMark(CVexEffect& fx) {
    CEffectPrim* prim = LaunchGlow(fx, 0, kShockMark, {"effect\\emp shock.tga"});
    if (prim == nullptr) return;
    PrimShapeBlock& mark = prim->m_shape[0];
    mark.radius = 5;
    mark.vecA = fx.GetTarget();
    mark.tilt = (AngleToTarget(fx) + 90) % 360;
}

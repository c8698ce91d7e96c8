// What is thrown from the owner to the effect's target, and what comes back.
#include <algorithm>
#include <cmath>

#include "effect/icons/icons.h"
#include "render/math3d.h"

namespace {

struct Way {
    float length = 0;  // on the ground
    float climb = 0;   // of a unit of it
};
Way GetWay(const Vec3& from, const Vec3& to) {
    const float length = std::hypot(to.x - from.x, to.z - from.z);
    return {length, length > 0 ? (to.y - from.y) / length : 0};
}

// The first flies, the others are its trail.
PrimShapeBlock& BeginFlight(CEffectPrim& prim, float radius) {
    constexpr float kHeight = 8;
    for (PrimShapeBlock& block : prim.m_shape) block.kind = 1;
    PrimShapeBlock& thrown = prim.m_shape[0];
    thrown.radius = radius;
    thrown.vecA = thrown.vecC = prim.m_master->m_pos - Vec3{0, kHeight, 0};
    return thrown;
}

}  // namespace

// ---- Items. `pointDone[1]` is how long they fly, `height` how high they leap, `tilt` their turn.

namespace {

void UpdateThrown(CEffectPrim& prim) {
    constexpr float kLanded = 1.05f;
    PrimShapeBlock& item = prim.m_shape[0];
    if (++item.counter % 2 == 1) LeaveTrail(prim);
    Turn(item.arc, item.tilt);
    const float part = static_cast<float>(item.counter) / static_cast<float>(item.pointDone[1]);
    if (part > kLanded) {
        item.alpha = std::max(item.alpha - 20, 0);
        return;
    }
    item.vecC.y += item.point[2];
    item.vecA.y = item.vecC.y - item.height * SinDeg(static_cast<int>(std::min(part, 1.0f) * 180));
    MoveAlongHeading(item);
}
constexpr PrimType kThrown{UpdateThrown, DrawBlockQuads, true};

}  // namespace

void ThrowItem(CVexEffect& fx, const char* texture, const ThrownLook& look, int frame) {
    constexpr int kTicks = 25, kMostTicks = 99;
    CEffectPrim* prim = LaunchGlow(fx, frame, kThrown, {texture});
    if (prim == nullptr) return;
    const Way way = GetWay(fx.m_pos, fx.GetTarget());
    PrimShapeBlock& item = BeginFlight(*prim, look.radius);
    HeadFor(item, fx.m_pos, fx.GetTarget());
    item.alpha = 255;
    item.arc = look.angle;
    item.tilt = look.turn;
    item.height = look.leap;
    item.point[1] = look.speed > 0 ? look.speed : way.length / kTicks;
    item.point[2] = item.point[1] * way.climb;
    item.pointDone[1] =
        look.speed > 0 ? std::min(static_cast<int>(way.length / look.speed) + 1, kMostTicks) : kTicks;
    item.pointDone[2] = look.colors;
    item.pointDone[3] = look.rainbow;
}

void ThrowPotion(CVexEffect& fx, const char* texture) {
    constexpr int kColors = 6;
    ThrownLook look = kThrownFlask;
    if (fx.m_level >= 1 && fx.m_level <= kColors) look.rainbow = fx.m_level;
    ThrowItem(fx, texture, look);
}

// ---- Boomerangs. `height` is how far they fly, `pointDone[1]` a `Flight`.

namespace {

enum Flight : int { kFliesOut, kTurnsHome, kFades };

void SteerBoomerang(const CEffectPrim& prim, PrimShapeBlock& block) {
    constexpr int kNear = 4;
    switch (block.pointDone[1]) {
        case kFliesOut:
            if (static_cast<float>(block.counter) * block.point[1] > block.height)
                block.pointDone[1] = kTurnsHome;
            block.vecA.y += block.point[2];
            break;
        case kTurnsHome:
            if (TurnTowards(block, prim.m_pos, 5, kNear)) block.pointDone[1] = kFades;
            break;
        default: block.alpha = std::max(block.alpha - 12, 0); block.vecA.y -= block.point[2];
    }
}

void UpdateBoomerang(CEffectPrim& prim) {
    PrimShapeBlock& block = prim.m_shape[0];
    if (++block.counter % 3 == 0) LeaveTrail(prim);
    Turn(block.arc, -15);
    SteerBoomerang(prim, block);
    MoveAlongHeading(block);
}
constexpr PrimType kBoomerang{UpdateBoomerang, DrawBlockQuads, true};

void UpdateVolley(CEffectPrim& prim) {
    constexpr int kComes = 5, kGoes = 15;
    PrimShapeBlock& block = prim.m_shape[0];
    if (++block.counter % 3 == 0) LeaveTrail(prim);
    Turn(block.arc, -15);
    if (block.counter <= kComes) block.alpha = std::min(block.alpha + 45, 255);
    if (block.counter >= kGoes) block.alpha = std::max(block.alpha - 10, 0);
    MoveAlongHeading(block);
}
constexpr PrimType kVolley{UpdateVolley, DrawBlockQuads, true};

constexpr char kBoomerangSound[] = "effect\\cru_shield boomerang.wav";

}  // namespace

void Boomerang(CVexEffect& fx, const char* texture) {
    CEffectPrim* prim = LaunchGlow(fx, 0, kBoomerang, {texture});
    if (prim == nullptr) return;
    EffectSound(fx, 0, kBoomerangSound);
    const Way way = GetWay(fx.m_pos, fx.GetTarget());
    PrimShapeBlock& block = BeginFlight(*prim, 7);
    HeadFor(block, fx.m_pos, fx.GetTarget());
    block.alpha = 255;
    block.height = way.length;
    block.point[1] = 2;
    block.point[2] = block.point[1] * way.climb;
}

// They cross the owner from all sides.
void BoomerangVolley(CVexEffect& fx, const char* texture) {
    constexpr int kLast = 12, kEvery = 3, kTicksToOwner = 15;
    const int frame = fx.GetFrame() <= kLast && IsEvery(fx, kEvery) ? fx.GetFrame() : -1;
    CEffectPrim* prim = LaunchGlow(fx, frame, kVolley, {texture});
    if (prim == nullptr) return;
    EffectSound(fx, 0, kBoomerangSound);
    PrimShapeBlock& block = BeginFlight(*prim, 5);
    block.alpha = 25;
    block.startAngle = Random(360);
    block.point[1] = 2.5f;
    const float way = kTicksToOwner * block.point[1];
    block.vecA += Vec3{-CosDeg(block.startAngle) * way, 0, -SinDeg(block.startAngle) * way};
}

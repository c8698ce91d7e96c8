// Items that are thrown from the owner to the effect's target, and boomerangs that come back.
#include <algorithm>
#include <cmath>

#include "effect/icons/icons.h"
#include "render/math3d.h"

namespace {

struct ThrownItem : Billboard {
    int age = 0, heading = 0;
    float speed = 0;  // Along the ground.
    float way = 0;    // Distance to the target on the ground.
    float slope = 0;  // How far the item sinks per unit of distance on the ground.
};

// Starts the first part at the owner. The other parts are its trail.
template <typename Part>
Part& BeginFlight(CEffectPrim& prim, float radius) {
    constexpr float kHeight = 8;
    auto& parts = prim.Parts<Part>();
    for (Part& part : parts) part.isOn = true;
    Part& thrown = parts[0];
    const Vec3 &from = prim.m_master->m_pos, to = prim.m_master->GetTarget();
    thrown.radius = radius;
    thrown.alpha = 255;
    thrown.place = from - Vec3{0, kHeight, 0};
    thrown.heading = GetHeading(from, to);
    thrown.way = std::hypot(to.x - from.x, to.z - from.z);
    if (thrown.way > 0) thrown.slope = (to.y - from.y) / thrown.way;
    return thrown;
}

}  // namespace

// ---- Items

namespace {

struct Item : ThrownItem {
    int ticks = 0;  // The duration of the flight.
    int spin = 0;   // In degrees per tick.
    float leap = 0;
    // The y of the straight line to the target. The item flies in an arc above this line, up to `leap` high.
    float y = 0;
};

void UpdateThrown(CEffectPrim& prim) {
    constexpr float kLanded = 1.05f;
    auto& items = prim.Parts<Item>();
    Item& item = items[0];
    if (++item.age % 2 == 1) LeaveTrail(items, item.age);
    Turn(item.turn, item.spin);
    const float part = static_cast<float>(item.age) / static_cast<float>(item.ticks);
    if (part > kLanded) {
        item.alpha = std::max(item.alpha - 20, 0);
        return;
    }
    item.y += item.speed * item.slope;
    item.place.y = item.y - item.leap * SinDeg(static_cast<int>(std::min(part, 1.0f) * 180));
    MoveAlong(item.place, item.heading, item.speed);
}
constexpr PrimType kThrown{UpdateThrown, DrawFacingSquares<Item>, true};

}  // namespace

void ShowThrownItem(CVexEffect& fx, const char* texture, const ThrownLook& look, int frame) {
    constexpr int kTicks = 25, kMostTicks = 99;
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, frame, kThrown, {texture});
    if (prim == nullptr) return;
    Item& item = BeginFlight<Item>(*prim, look.radius);
    item.speed = look.speed > 0 ? look.speed : item.way / kTicks;
    item.ticks = look.speed > 0 ? std::min(static_cast<int>(item.way / look.speed) + 1, kMostTicks) : kTicks;
    item.turn = look.angle;
    item.spin = look.turn;
    item.leap = look.leap;
    item.y = item.place.y;
    item.colors = look.colors;
    item.rainbow = look.rainbow;
}

void ShowThrownPotion(CVexEffect& fx, const char* texture) {
    constexpr int kColors = 6;
    ThrownLook look = kThrownFlask;
    if (fx.m_level >= 1 && fx.m_level <= kColors) look.rainbow = fx.m_level;
    ShowThrownItem(fx, texture, look);
}

// ---- Boomerangs

namespace {

enum Flight { kFliesOut, kTurnsHome, kFades };

struct ReturningItem : ThrownItem {
    Flight flight = kFliesOut;
};

void Steer(ReturningItem& boomerang, const Vec3& home) {
    constexpr int kNear = 4;
    switch (boomerang.flight) {
        case kFliesOut:
            if (static_cast<float>(boomerang.age) * boomerang.speed > boomerang.way)
                boomerang.flight = kTurnsHome;
            boomerang.place.y += boomerang.speed * boomerang.slope;
            break;
        case kTurnsHome:
            if (TurnTowards(boomerang.heading, boomerang.place, home, 5, kNear)) boomerang.flight = kFades;
            break;
        case kFades:
            boomerang.alpha = std::max(boomerang.alpha - 12, 0);
            boomerang.place.y -= boomerang.speed * boomerang.slope;
    }
}
// The boomerangs of a volley fly straight on and don't come back, so this only fades them in and out.
void Steer(ThrownItem& boomerang, const Vec3& /*home*/) {
    constexpr int kFadeInEnd = 5, kFadeOutStart = 15;
    if (boomerang.age <= kFadeInEnd) boomerang.alpha = std::min(boomerang.alpha + 45, 255);
    if (boomerang.age >= kFadeOutStart) boomerang.alpha = std::max(boomerang.alpha - 10, 0);
}

template <typename Part>
void UpdateBoomerang(CEffectPrim& prim) {
    auto& boomerangs = prim.Parts<Part>();
    Part& boomerang = boomerangs[0];
    if (++boomerang.age % 3 == 0) LeaveTrail(boomerangs, boomerang.age);
    Turn(boomerang.turn, -15);
    Steer(boomerang, prim.m_pos);
    MoveAlong(boomerang.place, boomerang.heading, boomerang.speed);
}
constexpr PrimType kBoomerang{UpdateBoomerang<ReturningItem>, DrawFacingSquares<ReturningItem>, true};
constexpr PrimType kVolley{UpdateBoomerang<ThrownItem>, DrawFacingSquares<ThrownItem>, true};

constexpr char kBoomerangSound[] = "effect\\cru_shield boomerang.wav";

}  // namespace

void ShowBoomerang(CVexEffect& fx, const char* texture) {
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kBoomerang, {texture});
    if (prim == nullptr) return;
    PlaySoundAtEffect(fx, 0, kBoomerangSound);
    BeginFlight<ReturningItem>(*prim, 7).speed = 2;
}

// The boomerangs fly past the owner from all sides.
void ShowBoomerangVolley(CVexEffect& fx, const char* texture) {
    constexpr int kLast = 12, kEvery = 3, kTicksToOwner = 15;
    const int frame = fx.GetFrame() <= kLast && IsFrameMultipleOf(fx, kEvery) ? fx.GetFrame() : -1;
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, frame, kVolley, {texture});
    if (prim == nullptr) return;
    PlaySoundAtEffect(fx, 0, kBoomerangSound);
    ThrownItem& boomerang = BeginFlight<ThrownItem>(*prim, 5);
    boomerang.alpha = 25;
    boomerang.heading = Random(360);
    boomerang.speed = 2.5f;
    MoveAlong(boomerang.place, boomerang.heading, -kTicksToOwner * boomerang.speed);
}

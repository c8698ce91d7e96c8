// Links between the owner and a target: tethers of light, vines, and the marks that vines leave.
#include <algorithm>
#include <cmath>

#include "effect/icons/icons.h"
#include "effect/projectiles/tubes.h"
#include "render/math3d.h"
#include "session/skills/effect_ids.h"
#include "world/actors/game_actor.h"

// ---- Tethers: one tube inside another

namespace {

struct Link {
    TetherLook look;
    // The alpha starts at the look's own value and is then changed by FadeTether.
    int age = 0, alpha = 0;
    float radius = 0;  // The radius of the inner tube. The outer tube is twice as wide.
    Vec3 from{}, to{};
};

void FadeTether(Link& link) {
    switch (link.look.fade) {
        case TetherLook::kFadesInAndOut:
            // Adds 6 on each of the ticks 1 to 19, 114 in all. From tick 41 it loses 3 a tick, so
            // a tether that began at 0 is gone at tick 78.
            if (link.age < 20) link.alpha += 6;
            if (link.age > 40) link.alpha = std::max(link.alpha - 3, 0);
            break;
        case TetherLook::kFadesIn:
            if (link.age <= 80) ++link.alpha;
            // The radius swells by about 0.57 over 180 ticks and shrinks back over the next 180.
            link.radius += 0.005f * SinDeg(link.age % 360);
            break;
        // Five ticks up and five ticks down cancel out, so the alpha swings by 10 without
        // drifting.
        case TetherLook::kPulses: link.alpha += link.age % 10 > 4 ? -2 : 2;
    }
}

void UpdateTether(CEffectPrim& prim) {
    constexpr Vec3 kBreast{0, -8, 0};
    auto& link = prim.GetState<Link>();
    ++link.age;
    // The target is looked up by its id on each tick and no pointer is kept, because the actor may
    // be gone by the next one. In that case the tether ends here, before the target is used below.
    const CGameActor* target = FindActor(static_cast<int>(prim.m_master->m_targetId));
    if (target == nullptr) {
        prim.End();
        return;
    }
    FadeTether(link);
    link.from = prim.m_pos + kBreast;
    link.to = target->m_pos + kBreast;
}

void DrawTether(CEffectPrim& prim, const Matrix& view) {
    constexpr int kArrives = 15, kSides = 10;
    const auto& link = prim.GetState<Link>();
    // Until the first update both ends are still at the origin, and the tether would be drawn
    // there.
    if (link.age == 0) return;
    // The tether shoots out fast and slows down: half of the way at tick 5, all of it at tick 15,
    // where 6 * 15 = 90 degrees gives a sine of 1. The change to a fixed 1 is therefore smooth.
    const float part = link.age < kArrives ? SinDeg(6 * link.age) : 1;
    const Vec3 end = link.from + (link.to - link.from) * part;
    const bool isDark = link.look.blend == kCover;
    TubeLook look{.radius = link.radius,
                  .alpha = isDark ? link.alpha / 2 : link.alpha,
                  .color = link.look.inner,
                  .sides = kSides,
                  .blend = link.look.blend};
    AddTube(prim, link.from, end, look, view);
    // The same look is used again for the outer tube, at twice the width. A bright tether also
    // doubles its alpha, up to 255, while a dark one keeps the halved alpha for both tubes.
    look.radius *= 2;
    look.color = link.look.outer;
    if (!isDark) look.alpha = std::min(2 * look.alpha, 255);
    AddTube(prim, link.from, end, look, view);
}
constexpr PrimType kTether{UpdateTether, DrawTether, true};

}  // namespace

void ShowTether(CVexEffect& fx, const TetherLook& look) {
    if (CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kTether, {look.texture}))
        prim->GetState<Link>() = {.look = look, .alpha = look.alpha, .radius = look.radius};
}

// ---- Vines: leaves that fly to the target

namespace {

// The first of the four parts is the leaf that flies; the rest form its trail.
struct Leaf : Billboard {
    int age = 0;  // In ticks. Negative: the leaf appears later.
    int heading = 0;
    float way = 0;              // Distance to the target on the ground.
    float speed = 0, fall = 0;  // Per tick, along the ground and downwards.
    bool hasArrived = false;
};

// Returns true once the leaf has appeared.
bool UpdateVineTrail(std::array<Leaf, 4>& vine) {
    constexpr int kFadeInEnd = 10;
    Leaf& leaf = vine[0];
    if (!AdvanceAge(leaf.age)) return false;
    if (leaf.age <= kFadeInEnd) leaf.alpha = std::min(leaf.alpha + 25, 255);
    // The trail is taken before the leaf turns and moves on this tick, so it shows where the leaf
    // has been.
    LeaveTrail(vine, leaf.age);
    Turn(leaf.turn, -15);
    return true;
}

// At the target, the leaf darts aside and fades.
void UpdateVine(CEffectPrim& prim) {
    Leaf& leaf = prim.Parts<Leaf>()[0];
    if (!UpdateVineTrail(prim.Parts<Leaf>())) return;
    if (leaf.hasArrived) {
        leaf.alpha = std::max(leaf.alpha - 12, 0);
        // After arrival the vertical movement is reversed: a leaf that came down now climbs.
        leaf.place.y -= leaf.fall;
    } else {
        leaf.place.y += leaf.fall;
        // Compares the distance flown with the distance to cover. With a speed of 2 and a way of
        // 30, the leaf arrives at age 16.
        if (static_cast<float>(leaf.age) * leaf.speed > leaf.way) {
            leaf.hasArrived = true;
            leaf.speed *= 3;
            // Turns by up to 44 degrees to either side, and the tripled speed carries the leaf
            // past the target.
            Turn(leaf.heading, Random(2) == 0 ? Random(45) : -Random(45));
        }
    }
    MoveAlong(leaf.place, leaf.heading, leaf.speed);
}
constexpr PrimType kVine{UpdateVine, DrawFacingSquares<Leaf>, true};

// This leaf does not look for its arrival or change its height; it flies straight on for as long
// as the prim lasts.
void UpdateStraightVine(CEffectPrim& prim) {
    Leaf& leaf = prim.Parts<Leaf>()[0];
    if (!UpdateVineTrail(prim.Parts<Leaf>())) return;
    MoveAlong(leaf.place, leaf.heading, leaf.speed);
    CAbleToMakeEffect* owner = prim.m_master->m_owner;
    // At a speed of 2, a mark every fourth tick puts the marks 8 apart.
    if (leaf.age % 4 != 0 || owner == nullptr) return;
    // ShowShockMark reads this target as the centre of its diamond, so it has to be set before the
    // mark's first tick.
    if (CVexEffect* mark = owner->LaunchEffect(kShockMarkEffect)) mark->SetTarget(leaf.place);
}
constexpr PrimType kStraightVine{UpdateStraightVine, DrawFacingSquares<Leaf>, true};

}  // namespace

void ShowVine(CVexEffect& fx, bool leavesMarks) {
    constexpr int kDelay = 15;
    CEffectPrim* prim =
        LaunchOnOwnerAtFrame(fx, 0, leavesMarks ? kStraightVine : kVine, {"effect\\blue_ivy.bmp"});
    if (prim == nullptr) return;
    const Vec3 target = fx.GetTarget();
    for (Leaf& part : prim->Parts<Leaf>()) part.isOn = true;
    Leaf& leaf = prim->Parts<Leaf>()[0];
    leaf.age = -kDelay;
    // The leaf grows with the level: 2.4 at level 1 and 4 at level 5.
    leaf.radius = 2 + 0.4f * static_cast<float>(fx.m_level);
    leaf.alpha = 5;
    leaf.place = fx.m_pos + Vec3{0, -8, 0};
    leaf.heading = GetHeading(fx.m_pos, target);
    leaf.way = std::hypot(target.x - fx.m_pos.x, target.z - fx.m_pos.z);
    leaf.speed = 2;
    // Spreads the difference in height over the flight: a way of 30 takes 15 ticks, so a target 6
    // lower gives 0.4 a tick. The leaf starts 8 above the owner's position and so arrives 8 above
    // the target's. A way of 0 would divide by zero and gets no fall.
    leaf.fall = leaf.way > 0 ? leaf.speed / leaf.way * (target.y - fx.m_pos.y) : 0;
    leaf.colors = kSquarePaleBlueLight;
}

// ---- Marks: upright diamonds at the target, which face the owner

namespace {

struct Diamond {
    int age = 0, alpha = 0;
    float radius = 0;
    Vec3 place;
    int heading = 0;  // The direction from the diamond's centre to one of the side corners.
};

void UpdateShockMark(CEffectPrim& prim) {
    constexpr int kGrows = 49, kFadeInEnd = 5;
    auto& mark = prim.GetState<Diamond>();
    if (++mark.age <= kGrows) mark.radius += 0.1f;
    // Five ticks of 50 reach 250, and the fall by 3 a tick ends at tick 89, within the 100 ticks
    // of the row. The radius grows meanwhile from 5 to 9.9.
    mark.alpha = mark.age <= kFadeInEnd ? mark.alpha + 50 : std::max(mark.alpha - 3, 0);
}

void DrawShockMark(CEffectPrim& prim, const Matrix& view) {
    const auto& mark = prim.GetState<Diamond>();
    if (mark.alpha <= 0) return;
    // The side corners lie level and the other two straight above and below, so the diamond stands
    // upright.
    const Vec3 aside{CosDeg(mark.heading) * mark.radius, 0, SinDeg(mark.heading) * mark.radius};
    const Vec3 down{0, mark.radius, 0};
    // The corners are already places in the world, not offsets from the prim, hence isAbsolute.
    AddQuad(prim,
            {.corner = {mark.place + down, mark.place - aside, mark.place - down, mark.place + aside},
             .alpha = std::min(mark.alpha, 255),
             .color = {60, 60, 255},
             .isAbsolute = true},
            view);
}
constexpr PrimType kShockMark{UpdateShockMark, DrawShockMark};

}  // namespace

void ShowShockMark(CVexEffect& fx) {
    // A quarter turn from the line between owner and target sets the side corners across it, so
    // the flat side faces the owner. The remainder keeps the heading below 360: 300 + 90 becomes
    // 30.
    if (CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kShockMark, {"effect\\emp shock.tga"}))
        prim->GetState<Diamond>() = {
            .radius = 5, .place = fx.GetTarget(), .heading = (GetHeadingToTarget(fx) + 90) % 360};
}

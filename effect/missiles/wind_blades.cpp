// Blades that spin over the ground. What a block means for them:
//   vecA, radius         where the blade is, and half its diagonal
//   startAngle, point[1] where it flies, and how fast
//   tilt                 how it is turned
#include <algorithm>
#include <optional>
#include <utility>

#include "effect/facing_squares.h"
#include "effect/missiles/missiles.h"
#include "render/math3d.h"
#include "world/objects/game_actor.h"

namespace {

constexpr const char* kWind = "effect\\270바람.tga";
// Up is negative, so this is 10 above where the owner stands.
constexpr float kBreast = -10;

struct BladeLook {
    int angle;
    RgbColor color;
    QuadBlend blend;
    int texture = 0;
};
// The square is made round the origin and then moved to `vecA`. Its corners are places in the
// world, hence `isAbsolute`.
void DrawFlatBlade(const CEffectPrim& prim, const PrimShapeBlock& block, const BladeLook& look,
                   const Matrix& view) {
    if (block.alpha <= 0) return;
    PrimQuad quad{.alpha = block.alpha,
                  .color = look.color,
                  .blend = look.blend,
                  .texture = look.texture,
                  .isAbsolute = true};
    MakeSquare(quad.corner, block.radius, look.angle);
    for (Vec3& corner : quad.corner) corner += block.vecA;
    AddQuad(prim, quad, view);
}

}  // namespace

// ---- Waves: four blades one after the other. `tilt` isn't used: they look where they fly.

namespace {

void UpdateWave(CEffectPrim& prim) {
    constexpr int kComes = 10;
    for (PrimShapeBlock& block : prim.m_shape) {
        if (!CountBlock(block)) continue;
        // The first tick only moves the blade. Ticks 2 to 10 add 90 to its alpha and bring its
        // speed from 0.8 to about 0.96; after that it loses 5 a tick and is gone 18 ticks later,
        // while it speeds up faster.
        if (block.counter > 1) {
            const bool comes = block.counter <= kComes;
            block.alpha = std::max(block.alpha + (comes ? 10 : -5), 0);
            block.point[1] *= comes ? 1.02f : 1.04f;
        }
        MoveAlongHeading(block);
    }
}

void DrawWave(CEffectPrim& prim, const Matrix& view) {
    constexpr int kOfPicture = 6;  // ticks
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        // With four textures a picture stays for 6 ticks and the round takes 24. std::max keeps
        // the remainder from dividing by zero when there are no textures.
        const int picture = block.counter / kOfPicture % std::max(prim.TextureCount(), 1);
        DrawFlatBlade(prim, block, {block.startAngle + 45, {205, 205, 255}, kCover, picture}, view);
    }
}

constexpr PrimType kWave{UpdateWave, DrawWave};

// Leaves `startAngle` to the caller, as SonicWave aims at the target and PurpleSlash is told its
// angle. Null means that this call launched nothing, and the callers stop there.
CEffectPrim* LaunchWave(CVexEffect& fx, std::initializer_list<const char*> textures) {
    CEffectPrim* wave = LaunchGlow(fx, 0, kWave, textures);
    if (wave == nullptr) return nullptr;
    for (int i = 0; PrimShapeBlock & block : wave->m_shape) {
        // The counters begin at -28, -27 and so on, one tick apart, so the last block sets out
        // first.
        block.counter = i++ - 28;
        block.radius = 20;
        block.vecA = fx.m_pos + Vec3{0, kBreast + static_cast<float>(Random(5)), 0};
        block.point[1] = 0.8f;
    }
    return wave;
}

}  // namespace

void SonicWave(CVexEffect& fx, std::initializer_list<const char*> textures) {
    CEffectPrim* wave = LaunchWave(fx, textures);
    if (wave == nullptr) return;
    // Every blade gets its own angle within `aside` of the target. Adding 360 before the remainder
    // keeps it from going below zero: 2 - 5 + 360 gives 357.
    const int aside = textures.size() > 1 ? 5 : 15;
    for (PrimShapeBlock& block : wave->m_shape)
        block.startAngle = (AngleToTarget(fx) + Random(2 * aside + 1) - aside + 360) % 360;
}

void PurpleSlash(CVexEffect& fx, int angle) {
    CEffectPrim* slash = LaunchWave(fx, {"effect\\purpleslash.tga"});
    if (slash == nullptr) return;
    // Drawn once for the whole slash and taken off all its counters, so its blades keep their
    // distance of one tick, while slashes in other directions set out a few ticks apart.
    const int sooner = Random(6);
    for (PrimShapeBlock& block : slash->m_shape) {
        block.counter -= sooner;
        block.startAngle = angle;
    }
}

// ---- A blade with a trail: the other blocks show where it was

namespace {

constexpr std::uint32_t kBladeCovers = 0x1;  // else it shines

// Block 0 is the blade itself. Every third tick the places move one block on, from the last one
// down so that none is lost. Alpha shrinks on the way: 250 leaves 200, then 160, then 128. The
// radius isn't copied because LaunchBlade gives it to all blocks.
void LeaveBlades(CEffectPrim& prim) {
    constexpr int kEvery = 3;
    constexpr float kPaler = 0.8f;
    if (prim.m_shape[0].counter % kEvery != 0) return;
    for (int i = ShapeBlocks::kCount - 1; i > 0; --i) {
        const PrimShapeBlock& before = prim.m_shape[i - 1];
        PrimShapeBlock& block = prim.m_shape[i];
        block.vecA = before.vecA;
        block.tilt = before.tilt;
        block.alpha = static_cast<int>(static_cast<float>(before.alpha) * kPaler);
    }
}

CEffectPrim* LaunchBlade(CVexEffect& fx, int frame, const PrimType& type, const char* texture, float radius,
                         float speed) {
    CEffectPrim* blade = LaunchGlow(fx, frame, type, {texture});
    if (blade == nullptr) return nullptr;
    for (PrimShapeBlock& block : blade->m_shape) {
        block.radius = radius;
        block.vecA = fx.m_pos + Vec3{0, kBreast, 0};
    }
    // Speed and heading go to block 0 alone: the others don't fly, they are put where it was.
    blade->m_shape[0].point[1] = speed;
    blade->m_shape[0].startAngle = AngleToTarget(fx);
    return blade;
}

// Alpha grows by `kComes` in ticks 2 to 10, up to `kMostAlpha`, then falls by `kGoes`. From 0, the
// straight blade gets to 9 * 25 = 225 and ends in tick 56; the faint wheel gets to 54 and ends in
// tick 29.
template <int kComes, int kMostAlpha, int kGoes>
void UpdateStraightBlade(CEffectPrim& prim) {
    PrimShapeBlock& blade = prim.m_shape[0];
    if (!CountBlock(blade)) return;
    Turn(blade.tilt, 30);
    if (blade.counter > 10) {
        blade.alpha -= kGoes;
        blade.point[1] *= 1.04f;
        // Ends the whole prim, with what is left of the trail.
        if (blade.alpha < 0) return prim.End();
    } else if (blade.counter > 1) {
        blade.alpha = std::min(blade.alpha + kComes, kMostAlpha);
        blade.point[1] *= 1.02f;
    }
    MoveAlongHeading(blade);
    LeaveBlades(prim);
}

void DrawBlades(CEffectPrim& prim, const Matrix& view) {
    const QuadBlend blend = (prim.m_flags & kBladeCovers) != 0 ? kCover : kAddLight;
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape))
        DrawFlatBlade(prim, block, {block.tilt + 90, {prim.m_red, prim.m_green, prim.m_blue}, blend}, view);
}

// They spin like wheels.
void DrawWheels(CEffectPrim& prim, const Matrix& view) {
    const int heading = prim.m_shape[0].startAngle;
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        if (block.alpha <= 0) continue;
        PrimQuad quad{.alpha = block.alpha, .color = {80, 255, 80}, .isAbsolute = true};
        MakeSquare(quad.corner, block.radius, block.tilt + 90);
        // Stands the flat square upright: its x runs along the heading and its z becomes the
        // height. At a heading of 90 the corner (5, 0, 3) becomes (0, 3, 5). The heading is read
        // from block 0, the one that has it.
        for (Vec3& corner : quad.corner)
            corner = Vec3{corner.x * CosDeg(heading), corner.z, corner.x * SinDeg(heading)} + block.vecA;
        AddQuad(prim, quad, view);
    }
}

constexpr PrimType kStraightBlade{UpdateStraightBlade<25, 250, 5>, DrawBlades};
constexpr PrimType kFaintWheel{UpdateStraightBlade<6, 60, 3>, DrawWheels};

CEffectPrim* LaunchStraight(CVexEffect& fx, int frame, const PrimType& type, float speed) {
    constexpr int kDelay = 3, kLower = 5;
    CEffectPrim* prim = LaunchBlade(fx, frame, type, kWind, 20, speed);
    if (prim == nullptr) return nullptr;
    prim->m_shape[0].counter = -kDelay;
    // Added to y, so it lowers the blade a little from breast height.
    prim->m_shape[0].vecA.y += static_cast<float>(Random(kLower));
    return prim;
}

}  // namespace

void WindBlade(CVexEffect& fx) {
    if (CEffectPrim* blade = LaunchStraight(fx, 0, kStraightBlade, 0.8f)) blade->SetColor({80, 80, 255});
}

void WindVolley(CVexEffect& fx) {
    constexpr Vec3 kPlaces[] = {{}, {5, 0, 0}, {-5, 0, 0}, {0, 0, 5}, {0, 0, -5}};
    // Place n belongs to frame n. The frame is counted up within the call, so it goes on even when
    // nothing is launched, and the wheels set out one after the other.
    for (int frame = 0; const Vec3& place : kPlaces) {
        if (CEffectPrim* wheel = LaunchStraight(fx, frame++, kFaintWheel, 1.5f))
            wheel->m_shape[0].vecA += place;
    }
}

// ---- Blades that fly round an actor. `mode` is a `Flight`, `arc` how far they turn in a tick.

namespace {

// LaunchRound doesn't set `mode`, so kSeeks has to stay the value a new block begins with.
enum Flight : int { kSeeks, kFades, kReturns };

// None when he has gone.
std::optional<Vec3> FindTarget(const CVexEffect& fx) {
    // Without a target actor the effect aims at a fixed place, which can't go away. Otherwise the
    // actor is looked up anew on each call, so the blades follow him as he moves.
    if (fx.m_targetId == 0) return fx.GetTarget();
    const CGameActor* actor = FindActor(static_cast<int>(fx.m_targetId));
    return actor != nullptr ? std::optional(actor->m_pos) : std::nullopt;
}

void FadeBlades(CEffectPrim& prim) {
    bool isOver = true;
    for (PrimShapeBlock& block : prim.m_shape) {
        block.alpha = std::max(block.alpha - 5, 0);
        isOver = isOver && block.alpha == 0;
    }
    // While fading, a blade bends by one degree a tick, to the side it was turning to, in place of
    // its full `arc`.
    Turn(prim.m_shape[0].startAngle, prim.m_shape[0].arc > 0 ? 1 : -1);
    if (isOver) prim.End();
}

constexpr int kStraightOn = 5;  // ticks
constexpr int kNear = 3;        // degrees

// Comes back when its target has gone.
void UpdateReturningBlade(CEffectPrim& prim) {
    constexpr int kReturned = 50;
    PrimShapeBlock& blade = prim.m_shape[0];
    ++blade.counter;
    const std::optional<Vec3> target = FindTarget(*prim.m_master);
    // Has to come before the turning below, which reads `*target` whenever the mode is kSeeks:
    // after this line, seeking means that there is a target.
    if (!target && blade.mode == kSeeks) blade.mode = kReturns;
    Turn(blade.tilt, 30);
    if (blade.counter <= 20) blade.alpha = std::min(blade.alpha + 15, 250);
    // `m_interval` is how many ticks it may fly, 140 for the wind and 90 for the sword. Tested
    // every tick, it ends seeking and returning alike.
    if (blade.counter > prim.m_interval) blade.mode = kFades;
    if (blade.counter > kStraightOn) {
        if (blade.mode == kFades)
            FadeBlades(prim);
        else
            TurnTowards(blade, blade.mode == kSeeks ? *target : prim.m_pos, blade.arc, kNear);
        // A blade whose target goes after tick 50 fades at once, without coming back.
        if (blade.mode == kReturns && blade.counter > kReturned) blade.mode = kFades;
    }
    MoveAlongHeading(blade);
    LeaveBlades(prim);
}

void UpdateSeal(CEffectPrim& prim) {
    constexpr int kSeeksFor = 20;
    PrimShapeBlock& blade = prim.m_shape[0];
    ++blade.counter;
    const std::optional<Vec3> target = FindTarget(*prim.m_master);
    // Covers the missing target first, so `*target` below is read just when there is one.
    if (!target || blade.counter > kSeeksFor) blade.mode = kFades;
    Turn(blade.tilt, 30);
    if (blade.counter <= kSeeksFor) blade.alpha = std::min(blade.alpha + 8, 120);
    if (blade.counter > kStraightOn) {
        // Unlike the returning blade, a seal uses the answer of TurnTowards: once that is true it
        // stops seeking and fades on its way.
        if (blade.mode == kFades)
            FadeBlades(prim);
        else if (TurnTowards(blade, *target, blade.arc, kNear))
            blade.mode = kFades;
    }
    MoveAlongHeading(blade);
    LeaveBlades(prim);
}

constexpr PrimType kReturningBlade{UpdateReturningBlade, DrawBlades};
constexpr PrimType kSeal{UpdateSeal, DrawBlades};

// It sets out so many degrees aside of its target, and turns back.
CEffectPrim* LaunchRound(CVexEffect& fx, const PrimType& type, const char* texture, float radius, float speed,
                         int aside) {
    CEffectPrim* prim = LaunchBlade(fx, 0, type, texture, radius, speed);
    if (prim == nullptr) return nullptr;
    PrimShapeBlock& blade = prim->m_shape[0];
    // Replaces the heading from LaunchBlade, which stays if the target has gone.
    if (const std::optional<Vec3> target = FindTarget(fx)) HeadFor(blade, fx.m_pos, *target);
    Turn(blade.startAngle, aside);
    // Turns against `aside`: set out at 90, it needs 18 ticks of -5 to undo that, once kStraightOn
    // has passed.
    blade.arc = aside > 0 ? -5 : 5;
    return prim;
}

}  // namespace

void KickWind(CVexEffect& fx) {
    for (const int aside : {90, -90}) {
        CEffectPrim* blade = LaunchRound(fx, kReturningBlade, kWind, 25, 2, aside);
        if (blade == nullptr) return;
        blade->m_interval = 140;
        blade->SetColor({80, 80, 255});
    }
}

void KickSword(CVexEffect& fx) {
    for (const int aside : {90, -90}) {
        CEffectPrim* sword =
            LaunchRound(fx, kReturningBlade, "유저인터페이스\\item\\마사무네.bmp", 6, 2, aside);
        if (sword == nullptr) return;
        sword->m_interval = 90;
        sword->m_flags = kBladeCovers;
    }
}

void WindSeals(CVexEffect& fx) {
    // Even seals set out to one side and odd ones to the other, 25 to 45 degrees from the target.
    // A level of 5 gives three and two, a level of 0 none.
    for (int i = 0; i < fx.m_level; ++i) {
        const int aside = 25 + Random(21);
        CEffectPrim* seal = LaunchRound(fx, kSeal, kWind, RandomBetween(10, 15), RandomBetween(1, 3),
                                        i % 2 == 0 ? aside : -aside);
        if (seal == nullptr) return;
        seal->SetColor({80, 255, 80});
    }
}

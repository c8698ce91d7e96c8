// Blades that spin over the ground.
#include <algorithm>
#include <optional>

#include "effect/billboards.h"
#include "effect/projectiles/projectiles.h"
#include "render/math3d.h"
#include "world/actors/game_actor.h"

namespace {

constexpr const char* kWind = "effect\\270바람.tga";
// Up is negative, so this is 10 units above the position of the effect.
constexpr float kBreastHeight = -10;

// `place` is a position in the world, because the quads made from it are absolute. A blade starts
// with an alpha of 0 and stays unseen until an update raises it.
struct Blade {
    int age = 0, alpha = 0;
    Vec3 place;
    float radius = 0;  // Half of the diagonal.
    int heading = 0;
    float speed = 0;
};

struct BladeLook {
    int angle;
    RgbColor color;
    QuadBlend blend;
    int texture = 0;
};
void DrawFlatBlade(const CEffectPrim& prim, const Blade& blade, const BladeLook& look, const Matrix& view) {
    if (blade.alpha <= 0) return;
    PrimQuad quad{.alpha = blade.alpha,
                  .color = look.color,
                  .blend = look.blend,
                  .texture = look.texture,
                  .isAbsolute = true};
    // Makes the square around the origin; the loop below then moves it to the blade.
    MakeSquare(quad.corner, blade.radius, look.angle);
    for (Vec3& corner : quad.corner) corner += blade.place;
    AddQuad(prim, quad, view);
}

}  // namespace

// ---- Waves: four blades in a row, which point in the direction of their flight

namespace {

void UpdateWave(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 10;
    for (Blade& blade : prim.Parts<Blade>()) {
        if (!AdvanceAge(blade.age)) continue;
        // The nine ticks at ages 2 to 10 raise the alpha to 90, and 18 losses of 5 bring it back
        // to 0 at age 28. Meanwhile the blade speeds up, by 2 percent per tick at first and by 4
        // percent later.
        if (blade.age > 1) {
            const bool isFadingIn = blade.age <= kFadeInEnd;
            blade.alpha = std::max(blade.alpha + (isFadingIn ? 10 : -5), 0);
            blade.speed *= isFadingIn ? 1.02f : 1.04f;
        }
        MoveAlong(blade.place, blade.heading, blade.speed);
    }
}

void DrawWave(CEffectPrim& prim, const Matrix& view) {
    constexpr int kOfPicture = 6;  // How long each texture is shown, in ticks.
    for (const Blade& blade : prim.Parts<Blade>()) {
        // With four textures, age 13 gives 13 / 6 = 2, the third texture. The lower bound of 1
        // prevents a division by zero if there are no textures. A waiting blade has a negative age
        // and can give a negative index, but its alpha is still 0, so DrawFlatBlade returns before
        // it uses the index.
        const int picture = blade.age / kOfPicture % std::max(prim.GetTextureCount(), 1);
        DrawFlatBlade(prim, blade, {blade.heading + 45, {205, 205, 255}, kCover, picture}, view);
    }
}

constexpr PrimType kWave{UpdateWave, DrawWave};

// Returns null in frames in which nothing is launched, so callers must test the result. It leaves
// the heading at 0 for them to set.
CEffectPrim* LaunchWave(CVexEffect& fx, std::initializer_list<const char*> textures) {
    CEffectPrim* wave = LaunchOnOwnerAtFrame(fx, 0, kWave, textures);
    if (wave == nullptr) return nullptr;
    for (int i = 0; Blade & blade : wave->Parts<Blade>()) {
        // The ages are -28, -27, -26 and so on, so the blades set off one tick apart and form a
        // row.
        blade.age = i++ - 28;
        blade.radius = 20;
        blade.place = fx.m_pos + Vec3{0, kBreastHeight + static_cast<float>(Random(5)), 0};
        blade.speed = 0.8f;
    }
    return wave;
}

}  // namespace

void ShowSonicWave(CVexEffect& fx, std::initializer_list<const char*> textures) {
    CEffectPrim* wave = LaunchWave(fx, textures);
    if (wave == nullptr) return;
    // A single texture spreads the blades by up to 15 degrees to either side, an animation by up
    // to 5. Adding 360 below keeps the heading from becoming negative: 3 - 5 gives 358.
    const int aside = textures.size() > 1 ? 5 : 15;
    for (Blade& blade : wave->Parts<Blade>())
        blade.heading = (GetHeadingToTarget(fx) + Random(2 * aside + 1) - aside + 360) % 360;
}

void ShowPurpleSlash(CVexEffect& fx, int angle) {
    CEffectPrim* slash = LaunchWave(fx, {"effect\\purpleslash.tga"});
    if (slash == nullptr) return;
    const int sooner = Random(6);
    for (Blade& blade : slash->Parts<Blade>()) {
        // A smaller age means a longer wait, so the whole slash starts up to 5 ticks later. All
        // blades get the same amount, which keeps the distance between them.
        blade.age -= sooner;
        blade.heading = angle;
    }
}

// ---- A blade with a trail of three more blades, which show where the first one was

namespace {

// Blades begin with kSeeks. Only UpdateReturningBlade uses kReturns, and no blade leaves kFades
// again.
enum Flight : int { kSeeks, kFades, kReturns };

// `heading` is the direction of flight, while `turn` is how far the blade has spun around its own
// centre. The two change independently.
struct SpinningBlade : Blade {
    int turn = 0;
    // Only for blades that circle around an actor:
    Flight flight = kSeeks;
    int veer = 0;  // How far the blade turns per tick, in degrees.
    // The age, in ticks, after which UpdateReturningBlade lets the blade fade. It must be set at
    // launch, because with 0 the blade would count as fading from its first tick. Seals do not use
    // it.
    int fadesAfter = 0;
};

// Needs four blades in the prim, of which only the first one flies. Every third tick the others
// take over the place, turn and alpha of the blade before them, so they lag behind in steps of
// three ticks. An alpha of 250 leads to 200, 160 and 128 along the trail. The heading is not
// copied, and ShowWindVolley relies on that.
void UpdateBladeTrail(CEffectPrim& prim) {
    constexpr int kEvery = 3;
    constexpr float kPaler = 0.8f;
    auto& blades = prim.Parts<SpinningBlade>();
    if (blades[0].age % kEvery != 0) return;
    // Runs from the back, so that a blade takes the old state of the one before it. The other way
    // round, all of them would end up in the same place.
    for (int i = 3; i > 0; --i) {
        const SpinningBlade& before = blades[i - 1];
        blades[i].place = before.place;
        blades[i].turn = before.turn;
        blades[i].alpha = static_cast<int>(static_cast<float>(before.alpha) * kPaler);
    }
}

CEffectPrim* LaunchBlade(CVexEffect& fx, int frame, const PrimType& type, const char* texture, float radius,
                         float speed) {
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, frame, type, {texture});
    if (prim == nullptr) return nullptr;
    // Sets up the trail as well as the first blade, since UpdateBladeTrail does not copy the
    // radius.
    for (SpinningBlade& blade : prim->Parts<SpinningBlade>()) {
        blade.radius = radius;
        blade.place = fx.m_pos + Vec3{0, kBreastHeight, 0};
        blade.speed = speed;
        blade.heading = GetHeadingToTarget(fx);
    }
    return prim;
}

// Both uses stay below their highest alpha, because only the ages 2 to 10 add to it. 25 per tick
// gives 225, which losses of 5 use up by age 55; the prim ends one tick later. 6 per tick gives
// 54, which losses of 3 use up by age 28.
template <int kFadeInStep, int kMostAlpha, int kFadeOutStep>
void UpdateStraightBlade(CEffectPrim& prim) {
    SpinningBlade& blade = prim.Parts<SpinningBlade>().front();
    if (!AdvanceAge(blade.age)) return;
    Turn(blade.turn, 30);
    if (blade.age > 10) {
        blade.alpha -= kFadeOutStep;
        blade.speed *= 1.04f;
        if (blade.alpha < 0) return prim.End();
    } else if (blade.age > 1) {
        blade.alpha = std::min(blade.alpha + kFadeInStep, kMostAlpha);
        blade.speed *= 1.02f;
    }
    MoveAlong(blade.place, blade.heading, blade.speed);
    UpdateBladeTrail(prim);
}

// Takes the colour from the prim, so launchers choose it with SetColor. DrawWheels and DrawWave
// have fixed colours instead.
template <QuadBlend kBlend = kAddLight>
void DrawBlades(CEffectPrim& prim, const Matrix& view) {
    for (const SpinningBlade& blade : prim.Parts<SpinningBlade>())
        DrawFlatBlade(prim, blade, {blade.turn + 90, {prim.m_red, prim.m_green, prim.m_blue}, kBlend}, view);
}

// Draws blades that spin like wheels.
void DrawWheels(CEffectPrim& prim, const Matrix& view) {
    for (const SpinningBlade& blade : prim.Parts<SpinningBlade>()) {
        if (blade.alpha <= 0) continue;
        PrimQuad quad{.alpha = blade.alpha, .color = {80, 255, 80}, .isAbsolute = true};
        MakeSquare(quad.corner, blade.radius, blade.turn + 90);
        // Sets the level square upright: its z becomes the height, and its x runs along the
        // heading. The wheel thus stands in the plane of its flight.
        for (Vec3& corner : quad.corner)
            corner = Vec3{corner.x * CosDeg(blade.heading), corner.z, corner.x * SinDeg(blade.heading)} +
                     blade.place;
        AddQuad(prim, quad, view);
    }
}

constexpr PrimType kStraightBlade{UpdateStraightBlade<25, 250, 5>, DrawBlades<>};
constexpr PrimType kFaintWheel{UpdateStraightBlade<6, 60, 3>, DrawWheels};

CEffectPrim* LaunchStraightBlade(CVexEffect& fx, int frame, const PrimType& type, float speed) {
    constexpr int kDelay = 3, kLower = 5;
    CEffectPrim* prim = LaunchBlade(fx, frame, type, kWind, 20, speed);
    if (prim == nullptr) return nullptr;
    // The delay and the random height are needed only on the first blade, because the trail copies
    // its place once it flies. Adding to y lowers the blade, here by 0 to 4 units.
    SpinningBlade& blade = prim->Parts<SpinningBlade>().front();
    blade.age = -kDelay;
    blade.place.y += static_cast<float>(Random(kLower));
    return prim;
}

}  // namespace

void ShowWindBlade(CVexEffect& fx) {
    if (CEffectPrim* blade = LaunchStraightBlade(fx, 0, kStraightBlade, 0.8f)) blade->SetColor({80, 80, 255});
}

void ShowWindVolley(CVexEffect& fx) {
    constexpr Vec3 kPlaces[] = {{}, {5, 0, 0}, {-5, 0, 0}, {0, 0, 5}, {0, 0, -5}};
    // One wheel starts in each of the frames 0 to 4. In a given frame the other launches return
    // null, so the loop has to continue past them and must count the frame up even then.
    for (int frame = 0; const Vec3& place : kPlaces) {
        CEffectPrim* wheel = LaunchStraightBlade(fx, frame++, kFaintWheel, 1.5f);
        if (wheel == nullptr) continue;
        auto& blades = wheel->Parts<SpinningBlade>();
        blades[0].place += place;
        // Seen from behind, the first blade is only a thin line. The blades of its trail stand at random
        // angles, so that the player sees at least some of them from there.
        for (std::size_t i = 1; i < blades.size(); ++i) blades[i].heading = Random(360);
    }
}

// ---- Blades that circle around an actor

namespace {

// Returns nothing if the target actor is gone.
std::optional<Vec3> FindTarget(const CVexEffect& fx) {
    // Without a target actor the effect's fixed target position is used, so the result is empty
    // only if an actor was named and cannot be found.
    if (fx.m_targetId == 0) return fx.GetTarget();
    const CGameActor* actor = FindActor(static_cast<int>(fx.m_targetId));
    return actor != nullptr ? std::optional(actor->m_pos) : std::nullopt;
}

void FadeBlades(CEffectPrim& prim) {
    // The prim ends only when all four blades are at 0, because the trail can still be visible
    // after the first blade is gone.
    bool isOver = true;
    auto& blades = prim.Parts<SpinningBlade>();
    for (SpinningBlade& blade : blades) {
        blade.alpha = std::max(blade.alpha - 5, 0);
        isOver = isOver && blade.alpha == 0;
    }
    // Keeps a slight curve of one degree per tick, in the direction in which the blade was turning
    // before.
    Turn(blades[0].heading, blades[0].veer > 0 ? 1 : -1);
    if (isOver) prim.End();
}

constexpr int kStraightTicks = 5;
// A blade counts as flying towards its target if its direction is at most this many degrees off.
constexpr int kNear = 3;

// If the target actor is gone, the blade flies back to where it started.
void UpdateReturningBlade(CEffectPrim& prim) {
    constexpr int kReturned = 50;
    SpinningBlade& blade = prim.Parts<SpinningBlade>().front();
    ++blade.age;
    const std::optional<Vec3> target = FindTarget(*prim.m_master);
    // After this line a blade that still seeks has a target, which makes `*target` valid below.
    // This step must therefore stay ahead of the turning.
    if (!target && blade.flight == kSeeks) blade.flight = kReturns;
    Turn(blade.turn, 30);
    // Reaches 250 at the 17th tick. The gain stops after age 20, so it does not work against the
    // later fading.
    if (blade.age <= 20) blade.alpha = std::min(blade.alpha + 15, 250);
    if (blade.age > blade.fadesAfter) blade.flight = kFades;
    if (blade.age > kStraightTicks) {
        if (blade.flight == kFades)
            FadeBlades(prim);
        else
            TurnTowards(blade.heading, blade.place, blade.flight == kSeeks ? *target : prim.m_pos, blade.veer,
                        kNear);
        // If the actor disappears after age 50, the blade turns back for a single tick and then
        // fades.
        if (blade.flight == kReturns && blade.age > kReturned) blade.flight = kFades;
    }
    MoveAlong(blade.place, blade.heading, blade.speed);
    UpdateBladeTrail(prim);
}

void UpdateSeal(CEffectPrim& prim) {
    constexpr int kSeeksFor = 20;
    SpinningBlade& blade = prim.Parts<SpinningBlade>().front();
    ++blade.age;
    const std::optional<Vec3> target = FindTarget(*prim.m_master);
    // Unlike a returning blade, a seal fades if its actor is gone. This also keeps `*target` below
    // from being read without a value.
    if (!target || blade.age > kSeeksFor) blade.flight = kFades;
    Turn(blade.turn, 30);
    // Fifteen gains of 8 reach the highest alpha, 120.
    if (blade.age <= kSeeksFor) blade.alpha = std::min(blade.alpha + 8, 120);
    if (blade.age > kStraightTicks) {
        if (blade.flight == kFades)
            FadeBlades(prim);
        else if (TurnTowards(blade.heading, blade.place, *target, blade.veer, kNear))
            blade.flight = kFades;
    }
    MoveAlong(blade.place, blade.heading, blade.speed);
    UpdateBladeTrail(prim);
}

constexpr PrimType kReturningBlade{UpdateReturningBlade, DrawBlades<>};
constexpr PrimType kReturningSword{UpdateReturningBlade, DrawBlades<kCover>};
constexpr PrimType kSeal{UpdateSeal, DrawBlades<>};

// Launches a blade that starts `aside` degrees to the side of its target, then turns towards it.
CEffectPrim* LaunchCirclingBlade(CVexEffect& fx, const PrimType& type, const char* texture, float radius,
                                 float speed, int aside) {
    CEffectPrim* prim = LaunchBlade(fx, 0, type, texture, radius, speed);
    if (prim == nullptr) return nullptr;
    SpinningBlade& blade = prim->Parts<SpinningBlade>().front();
    // Replaces the heading from LaunchBlade with one to the actor's current position. If the actor
    // is gone, the first heading stays.
    if (const std::optional<Vec3> target = FindTarget(fx)) blade.heading = GetHeading(fx.m_pos, *target);
    Turn(blade.heading, aside);
    // The blade turns against the side to which it was moved, so it swings back towards the
    // target. From 90 degrees at 5 per tick this takes about 18 ticks.
    blade.veer = aside > 0 ? -5 : 5;
    return prim;
}

}  // namespace

void ShowKickWind(CVexEffect& fx) {
    // Two mirrored blades leave to the left and right of the target's direction. Both belong to
    // the same frame, so if the first launch gives null, the second would too, and returning is
    // enough.
    for (const int aside : {90, -90}) {
        CEffectPrim* blade = LaunchCirclingBlade(fx, kReturningBlade, kWind, 25, 2, aside);
        if (blade == nullptr) return;
        blade->Parts<SpinningBlade>().front().fadesAfter = 140;
        blade->SetColor({80, 80, 255});
    }
}

void ShowKickSword(CVexEffect& fx) {
    for (const int aside : {90, -90}) {
        CEffectPrim* sword =
            LaunchCirclingBlade(fx, kReturningSword, "유저인터페이스\\item\\마사무네.bmp", 6, 2, aside);
        if (sword == nullptr) return;
        // The swords begin to fade 50 ticks earlier than the blades of ShowKickWind, which have
        // 140.
        sword->Parts<SpinningBlade>().front().fadesAfter = 90;
    }
}

void ShowWindSeals(CVexEffect& fx) {
    for (int i = 0; i < fx.m_level; ++i) {
        // The seals start 25 to 45 degrees off, on alternating sides: at level 3, two go to one
        // side and one to the other. At level 0 none is launched.
        const int aside = 25 + Random(21);
        CEffectPrim* seal = LaunchCirclingBlade(fx, kSeal, kWind, RandomBetween(10, 15), RandomBetween(1, 3),
                                                i % 2 == 0 ? aside : -aside);
        if (seal == nullptr) return;
        seal->SetColor({80, 255, 80});
    }
}

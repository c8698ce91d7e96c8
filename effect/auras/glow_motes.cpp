// Swarms of small lights around the owner.
#include <algorithm>
#include <cmath>

#include "effect/auras/auras.h"
#include "effect/auras/motes.h"

namespace {

constexpr const char* kWhiteLight = "effect\\whitelight.tga";

// Relies on `Random(n)` giving 0 to n - 1, so an odd width is symmetric: 35 gives -17 to 17, while
// 10 gives -5 to 4. A width of zero or less returns 0 without calling `Random`.
float RandomAroundZero(int width) { return width > 0 ? static_cast<float>(Random(width) - width / 2) : 0; }

// Tests a square, not a circle, and ignores the height. The casts cut off fractions, so with a
// distance of 10 a mote at x = 10.9 still counts as near and one at 11 as far.
bool IsFartherThan(const Vec3& place, int distance) {
    return std::max(std::abs(static_cast<int>(place.x)), std::abs(static_cast<int>(place.z))) > distance;
}

// Launches a swarm in the effect's first tick. Returns null in all other ticks.
template <typename Swarm>
Swarm* LaunchMotes(CVexEffect& fx, const PrimType& type, const char* texture, int groupCount, float size,
                   const RgbColor& color) {
    // Stands before the null check because it has to run in every tick, not only in the one that
    // launches the swarm.
    RestartAtEnd(fx);
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, type, {texture});
    if (prim == nullptr) return nullptr;
    prim->SetColor(color);
    auto& swarm = prim->GetState<Swarm>();
    swarm.groupCount = groupCount;
    swarm.size = size;
    // `groupCount` must be set by now, since `GetUsedGroups` reads it. The places stay at zero;
    // callers that want another start set them through the returned pointer.
    for (auto& four : swarm.GetUsedGroups()) SetRandomAngles(four);
    return &swarm;
}

// ---- Rising

struct Rising : Swarm<Mote> {
    RisingMotes look{};
};

// Negative y is up, so the mote starts 0 to 99 units below the ground. `DrawRising` hides it
// there, and the random depth makes the motes emerge one after another instead of all at once.
void SetRandomStartPosition(Vec3& place, int spread) {
    constexpr int kDepth = 100;
    place = {RandomAroundZero(spread), static_cast<float>(Random(kDepth)), RandomAroundZero(spread)};
}

void UpdateRising(CEffectPrim& prim) {
    constexpr float kDrift = 0.15f;
    auto& rising = prim.GetState<Rising>();
    MoveMotes(rising, [&look = rising.look](Mote& mote, const Vec3& drift) {
        // Motes drift only above the ground. Below it they rise straight up, so each one emerges
        // within `spread`.
        if (mote.place.y < 0) mote.place += drift * kDrift;
        if (mote.place.y < -look.top) SetRandomStartPosition(mote.place, look.spread);
        mote.place.y -= look.speed;
    });
}

void DrawRising(CEffectPrim& prim, const Matrix& view) {
    constexpr float kBright = 250, kFades = 25;
    auto& rising = prim.GetState<Rising>();
    // `y` is the mote's lower edge. The mote is invisible until that edge has left the ground,
    // then fades over the last 10 units below `top`: with a top of 50, y = -40 gives 250, y = -45
    // gives 125 and y = -50 gives 0. Results below zero are fine, as `MoteDrawer::Add` skips them.
    const auto alpha = [&](const Mote&, float y) {
        return y > 0 ? 0 : std::min(kBright, (rising.look.top + y) * kFades);
    };
    DrawMotes(prim, rising, view, alpha, rising.look.isBright ? 2 : 1);
}
constexpr PrimType kRising{UpdateRising, DrawRising, true};

// ---- Falling

constexpr float kFallsFrom = 40, kFallSpeed = 0.15f;

// Serves two looks. Falling motes start on the owner's axis and drift outwards; straight ones keep
// their x, which is drawn anew from -17 to 17 for each fall.
template <bool kIsStraight>
void UpdateFalling(CEffectPrim& prim) {
    constexpr float kDrift = 0.1f;
    constexpr int kLine = 35;
    MoveMotes(prim.GetState<Swarm<Mote>>(), [](Mote& mote, const Vec3& drift) {
        // A mote above the starting height is still waiting for its first fall. It sinks but must
        // not drift yet, or it would appear away from the axis.
        if (!kIsStraight && mote.place.y > -kFallsFrom) mote.place += drift * kDrift;
        if (mote.place.y > 0) mote.place = {kIsStraight ? RandomAroundZero(kLine) : 0, -kFallsFrom, 0};
        mote.place.y += kFallSpeed;
    });
}
void DrawFalling(CEffectPrim& prim, const Matrix& view) {
    constexpr float kFadesFrom = 10, kPale = 100, kBright = 150;
    DrawMotes(prim, prim.GetState<Swarm<Mote>>(), view, [](const Mote&, float y) {
        // Hides motes that still wait above the starting height, and those whose lower edge has
        // reached the ground.
        if (y > 0 || y < -kFallsFrom) return 0.0f;
        // The mote falls with an alpha of 100, flares up to almost 150 when its lower edge is 10
        // units above the ground, then fades evenly: y = -5 gives 75.
        return y > -kFadesFrom ? -y * kBright / kFadesFrom : kPale;
    });
}
constexpr PrimType kFalling{UpdateFalling<false>, DrawFalling, true};
constexpr PrimType kRaining{UpdateFalling<true>, DrawFalling, true};

// ---- Drifting away over the ground

struct DriftingMote : Mote {
    int paleness = 0;  // Grows while the mote is far from the owner, and lowers the mote's alpha.
};

void UpdateDrifting(CEffectPrim& prim) {
    constexpr float kDrift = 0.1f;
    constexpr int kFar = 10, kStep = 5, kPalest = 120;
    MoveMotes(prim.GetState<Swarm<DriftingMote>>(), [](DriftingMote& mote, const Vec3& drift) {
        mote.place += drift * kDrift;
        // The order of the two tests matters: `paleness` grows only if the mote is far away. After
        // 24 far ticks it reaches 120 and the mote starts again at the owner. A mote that drifts
        // back earlier keeps its paleness.
        if (IsFartherThan(mote.place, kFar) && (mote.paleness += kStep) >= kPalest) {
            mote.place = {};
            mote.paleness = 0;
        }
    });
}
// Alpha falls from 255 in steps of 10 to 25, reached at a paleness of 115. The next far tick
// resets the mote, so it never gets to zero.
void DrawDrifting(CEffectPrim& prim, const Matrix& view) {
    DrawMotes(prim, prim.GetState<Swarm<DriftingMote>>(), view,
              [](const DriftingMote& mote, float) { return 255 - 2 * mote.paleness; });
}
constexpr PrimType kDrifting{UpdateDrifting, DrawDrifting, true};

}  // namespace

void ShowRisingMotes(CVexEffect& fx, const RisingMotes& look) {
    auto* rising = LaunchMotes<Rising>(fx, kRising, look.texture, look.groupCount, look.size, look.color);
    if (rising == nullptr) return;
    // The swarm needs its own copy, because `UpdateRising` and `DrawRising` read the look in later
    // ticks.
    rising->look = look;
    for (Mote& mote : rising->GetAllMotes()) SetRandomStartPosition(mote.place, look.spread);
}

void ShowFallingMotes(CVexEffect& fx) {
    auto* falling = LaunchMotes<Swarm<Mote>>(fx, kFalling, kWhiteLight, 4, 2.4f, {});
    if (falling == nullptr) return;
    // Staggers each group at heights 40, 50, 60 and 70. At 0.15 per tick the motes enter about 67
    // ticks apart, a quarter of the 267 ticks that one fall takes, so the spacing stays even when
    // they start over.
    for (auto& four : falling->motes)
        for (int i = 0; i < kMotesPerGroup; ++i) four[i].place.y = static_cast<float>(-40 - 10 * i);
}

void ShowRainingMotes(CVexEffect& fx) {
    auto* raining = LaunchMotes<Swarm<Mote>>(fx, kRaining, kWhiteLight, 4, 2.4f, {70, 120, 100});
    if (raining == nullptr) return;
    // Heights of 40 to 79 spread the first drops over time. z stays 0, so the drops form a line
    // along x.
    for (Mote& mote : raining->GetAllMotes())
        mote.place = {RandomAroundZero(35), static_cast<float>(-Random(40) - 40), 0};
}

void ShowDriftingMotes(CVexEffect& fx, const DriftingMotes& look) {
    // The motes need no further setup: all start at the owner, and their random swing angles send
    // them apart.
    LaunchMotes<Swarm<DriftingMote>>(fx, kDrifting, kWhiteLight, look.groupCount, look.size, look.color);
}

// ---- Circling

namespace {

struct CirclingMote : Mote {
    int direction = 0;  // Position around the owner, in degrees.
};

// Does not use `MoveMotes`, because only the first mote's swings may change: `ShowSwirlingMotes`
// takes its directions from the second mote's. Each place is computed afresh from `direction`, so
// the sway never adds up. One round takes 360 ticks.
void UpdateSwirl(CEffectPrim& prim) {
    constexpr float kAway = 20, kSway = 2.5f;
    for (auto& four : prim.GetState<Swarm<CirclingMote>>().motes) {
        CirclingMote& first = four[0];  // The other motes of the group sway with the first one.
        UpdateSwing(first.x);
        UpdateSwing(first.z);
        for (int i = 0; i < kMotesPerGroup; ++i) {
            Vec3& place = four[i].place;
            int& direction = four[i].direction;
            Turn(direction, -1);
            const Vec3 sway = place.y < 0 ? GetDrift(first, i) * kSway : Vec3{};
            place = Vec3{kAway * SinDeg(direction), place.y, kAway * CosDeg(direction)} + sway;
        }
    }
}
// Motes get paler with height: a lower edge at y = -1 has the full 130, one at -21 has 50, and
// from -33.5 upwards nothing is drawn.
void DrawSwirl(CEffectPrim& prim, const Matrix& view) {
    constexpr float kBright = 130, kFades = 4;
    DrawMotes(prim, prim.GetState<Swarm<CirclingMote>>(), view,
              [](const Mote&, float y) { return kBright + std::min((1 + y) * kFades, 0.0f); });
}
constexpr PrimType kSwirl{UpdateSwirl, DrawSwirl, true};

}  // namespace

void ShowSwirlingMotes(CVexEffect& fx, const char* texture, int depth, bool isGreen) {
    auto* swirl = LaunchMotes<Swarm<CirclingMote>>(fx, kSwirl, texture, 4, 1,
                                                   isGreen ? RgbColor{155, 255, 155} : RgbColor{});
    if (swirl == nullptr) return;
    for (auto& four : swirl->motes) {
        // Gives each mote of the group a random direction. The numbers come from the two `Swing` fields of
        // the second mote: they are random, and nothing else uses them.
        const auto& [place, x, z] = static_cast<Mote&>(four[1]);
        // `SetRandomAngles` has filled these during the launch. The cast to `Mote` above is
        // required, since a structured binding needs all fields in one class and `CirclingMote`
        // adds its own.
        const float directions[kMotesPerGroup] = {x.angle, x.target, z.angle, z.target};
        for (int i = 0; i < kMotesPerGroup; ++i) {
            four[i].direction = static_cast<int>(directions[i]);
            // `depth` acts as a height: 10 puts the whole group 20 units above the ground.
            four[i].place.y = static_cast<float>(-2 * depth);
        }
    }
}

// ---- Fireflies

namespace {

constexpr int kMaxFireflyAlpha = 120;
// Slightly above the ground. Otherwise, the ground would hide the lower half of each firefly.
constexpr float kHover = -3;

struct Firefly : Mote {
    int alpha = 0;
    int age = 0;  // In ticks. Only used by `ShowSingleFirefly`.
    // Ticks since the firefly began to twinkle. 0: it doesn't twinkle.
    int twinkled = 0;
};

// Expects the caller to have added 1 to `alpha` in the same tick, so the net change is -5, then
// +5. From 120 the firefly is dark at `twinkled` 25, stays dark until 90 and is back at 120 by
// 114. A twinkle starts only above an alpha of 100, with a chance of 1 in `chance` per tick.
void UpdateFireflyTwinkle(Firefly& fly, int chance) {
    constexpr int kSeldom = 100, kDark = 90, kEnd = 120;
    if (fly.twinkled == 0 && fly.alpha > kSeldom && Random(chance) == 0) fly.twinkled = 1;
    if (fly.twinkled == 0) return;
    if (++fly.twinkled >= kEnd)
        fly.twinkled = 0;
    else
        fly.alpha =
            fly.twinkled <= kDark ? std::max(fly.alpha - 6, 0) : std::min(fly.alpha + 4, kMaxFireflyAlpha);
}

// Returns true once the firefly has faded out.
bool FadeFirefly(Firefly& fly) { return (fly.alpha -= 2) < 2; }

void UpdateFireflies(CEffectPrim& prim) {
    constexpr float kDrift = 0.05f;
    constexpr int kFar = 29, kWidth = 31, kChance = 125;
    MoveMotes(prim.GetState<Swarm<Firefly>>(), [](Firefly& fly, const Vec3& drift) {
        fly.alpha = std::min(fly.alpha + 1, kMaxFireflyAlpha);
        fly.place += drift * kDrift;
        // A far firefly loses 2 after gaining 1 above, so it takes about 118 ticks to vanish from
        // full alpha. Only then does it jump to a new place near the owner, so the jump is not
        // seen. If it drifts back before that, it brightens again.
        if (!IsFartherThan(fly.place, kFar))
            UpdateFireflyTwinkle(fly, kChance);
        else if (FadeFirefly(fly))
            fly.place = {RandomAroundZero(kWidth), kHover, RandomAroundZero(kWidth)};
    });
}

void UpdateLoneFirefly(CEffectPrim& prim) {
    constexpr float kSpeed = 0.03f;
    constexpr int kLife = 3000, kChance = 20;
    // Only this mote is ever updated. The other three of the group keep an alpha of 0, so
    // `MoteDrawer::Add` skips them.
    Firefly& fly = prim.GetState<Swarm<Firefly>>().motes[0][0];
    fly.alpha = std::min(fly.alpha + 1, kMaxFireflyAlpha);
    UpdateSwing(fly.x, 3, 2);
    // The x swing moves this firefly up and down, not sideways.
    fly.place.y += fly.x.GetSine() * kSpeed;
    // After 3000 ticks the firefly fades, returns to its starting point and begins a new life.
    if (++fly.age <= kLife) {
        UpdateFireflyTwinkle(fly, kChance);
    } else if (FadeFirefly(fly)) {
        fly.place = {};
        fly.age = 0;
    }
}

// Doubles the alpha, so the limit of 120 is shown as 240.
void DrawFireflies(CEffectPrim& prim, const Matrix& view) {
    DrawMotes(prim, prim.GetState<Swarm<Firefly>>(), view,
              [](const Firefly& fly, float) { return 2 * fly.alpha; });
}
constexpr PrimType kFireflies{UpdateFireflies, DrawFireflies, true};
constexpr PrimType kLoneFirefly{UpdateLoneFirefly, DrawFireflies, true};

}  // namespace

void ShowFireflies(CVexEffect& fx, const RgbColor& color) {
    constexpr int kWidth = 41;
    auto* flies = LaunchMotes<Swarm<Firefly>>(fx, kFireflies, kWhiteLight, 4, 2.4f, color);
    if (flies == nullptr) return;
    // Places the flies within -20 to 20, inside the limit of 29 where `UpdateFireflies` starts to
    // fade them.
    for (Firefly& fly : flies->GetAllMotes())
        fly.place = {RandomAroundZero(kWidth), kHover, RandomAroundZero(kWidth)};
}

void ShowSingleFirefly(CVexEffect& fx) {
    LaunchMotes<Swarm<Firefly>>(fx, kLoneFirefly, kWhiteLight, 1, 2.4f, {250, 250, 10});
}

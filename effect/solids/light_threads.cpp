// Threads of light that shoot up into the sky.
#include <algorithm>

#include "effect/billboards.h"
#include "effect/ring_bands.h"
#include "effect/solids/solids.h"

namespace {

// Goes through its life by age alone: hidden up to 100, shooting up until 115, fading from 125.
// `LaunchThreads` gives each thread a random start age, so the threads of one primitive needn't
// rise together.
struct Thread : AnimatedBand {
    // Foot of the thread relative to the effect. `DrawThreads` adds it to each corner.
    Vec3 place;
};

void UpdateThreads(CEffectPrim& prim) {
    constexpr int kShoots = 100, kIsUp = 115, kFades = 125;
    for (Thread& thread : prim.Parts<Thread>()) {
        // Counted before the tests, so a thread launched at 99 reaches 100 in its first update,
        // still with no height.
        const int age = ++thread.age;
        Turn(thread.startAngle, 1);
        // Must come before the heights are filled below, so that the shrinking shows in the same
        // tick. An alpha of 150 reaches 0 after ten ticks, and `DrawThreads` then skips the
        // thread.
        if (age >= kFades) {
            thread.alpha = std::max(thread.alpha - 15, 0);
            thread.height = std::max(thread.height - 5, 0.0f);
        }
        // A quarter of a sine wave: 0 at age 100, about 0.67 at 107 and 1 at 115. The factor 6
        // spreads 90 degrees over these 15 ticks, so it must change together with `kShoots` and
        // `kIsUp`.
        const float part = age < kShoots ? 0 : age <= kIsUp ? SinDeg(6 * (age - kShoots)) : 1;
        thread.heights.fill(thread.height * part);
    }
}

// Draws each thread as four red walls, with four walls of light around them.
void DrawThreads(CEffectPrim& prim, const Matrix& view) {
    constexpr int kWalls = 4;
    for (const Thread& thread : prim.Parts<Thread>()) {
        if (thread.alpha <= 0 || thread.heights[0] <= 0) continue;
        const auto place = [&](const Vec3(&corners)[4], Vec3(&places)[4]) {
            for (int i = 0; i < 4; ++i) places[i] = corners[i] + thread.place;
        };
        ForEachBandSegment(thread, kWalls, 0, [&](int, const Vec3(&corners)[4]) {
            PrimQuad wall{.alpha = thread.alpha / 5, .color = {255, 10, 10}, .blend = kCover};
            place(corners, wall.corner);
            AddQuad(prim, wall, view);
        });
        // A copy, because the thread itself must keep its radius and angle. Turned by 45 degrees,
        // the middle of each outer wall lies at 1.5 * cos 45 = 1.06 times the inner radius, just
        // outside the inner corners.
        Thread rim = thread;
        rim.radius *= 1.5f;
        rim.startAngle += 45;
        ForEachBandSegment(rim, kWalls, 0, [&](int segment, const Vec3(&corners)[4]) {
            Vec3 places[4];
            place(corners, places);
            AddRingSegment(prim, segment, thread.alpha, places, view);
        });
    }
}

constexpr PrimType kThreads{UpdateThreads, DrawThreads};

struct ThreadLook {
    RingPreset color;
    int alpha = 150;
    float height = 120, heightStep = 0;
    // Each thread starts with a random age of at least `earliest` ticks, and shoots up at the age of 100
    // ticks.
    int earliest = 60, range = 40;
    float spread = 5;
};

// Draws new random values at each call. `LaunchThreads` takes the color from one call for the
// whole primitive, and the other fields from one call per thread.
ThreadLook GetThreadLook(ThreadKind kind) {
    constexpr RingPreset kBlues[] = {kRingBlueLight, kRingStrongBlueLight, kRingDeepBlueLight};
    const auto tenths = [](int count) { return 0.1f * static_cast<float>(Random(count)); };
    switch (kind) {
        case kThreadsOfAllColors:
            // Relies on five consecutive values in the enum, starting with `kRingBlueLight`.
            return {.color = static_cast<RingPreset>(kRingBlueLight + Random(5)),
                    .earliest = 0,
                    .range = 100,
                    .spread = static_cast<float>(Random(41))};
        case kShortThreads:
            return {.color = kRingWhiteLight,
                    .alpha = 50,
                    .height = 60,
                    .heightStep = 20,
                    .spread = 6 + tenths(31)};
        case kBlueThreads:
            return {.color = kBlues[Random(3)],
                    .alpha = 130,
                    .height = 30,
                    .heightStep = 30,
                    .earliest = 50,
                    .range = 50,
                    .spread = static_cast<float>(Random(17))};
        default: return {.color = kRingRedLight};
    }
}

void LaunchThreads(CVexEffect& fx, const char* texture, ThreadKind kind, const Vec3& place) {
    CEffectPrim& prim = LaunchRing(fx, kThreads, texture, GetThreadLook(kind).color);
    for (int i = 0; Thread & thread : prim.Parts<Thread>()) {
        const ThreadLook look = GetThreadLook(kind);
        const int angle = Random(360);
        // With a `heightStep`, each thread is taller than the one before: short threads get 60,
        // 80, 100 and so on.
        SetBand(thread, {.height = look.height + look.heightStep * static_cast<float>(i),
                         .startAngle = 90 * i,
                         .radius = 0.15f + 0.015f * static_cast<float>(Random(11)),
                         .alpha = look.alpha,
                         .age = look.earliest + Random(look.range)});
        thread.place = place + Vec3{CosDeg(angle) * look.spread, 0, SinDeg(angle) * look.spread};
        ++i;
    }
}

}  // namespace

void ShowLightThreads(CVexEffect& fx, const char* texture, ThreadKind kind) {
    if (!IsAtFrame(fx, 0)) return;
    FollowOwner(fx);
    LaunchThreads(fx, texture, kind, {});
}

void ShowThreadsAtTarget(CVexEffect& fx, const char* texture) {
    if (!IsAtFrame(fx, 0)) return;
    FollowOwner(fx);
    // Threads are placed relative to the effect, so the target is passed as an offset. It is read
    // in frame 0 only, and the threads keep that offset afterwards.
    LaunchThreads(fx, texture, kThreadsOfAllColors, fx.GetTarget() - fx.m_pos);
}

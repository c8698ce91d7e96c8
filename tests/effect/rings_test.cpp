// Tests the segments of rings of light, and that portals remove old ripples.
#include <gtest/gtest.h>

#include <algorithm>

#include "effect/catalogue.h"
#include "effect/ring_bands.h"
#include "world/map/world.h"

TEST(Rings, SegmentsCoverTheArc) {
    constexpr struct {
        int arc, segments, lastAngle;
    } kBands[] = {{360, 20, 30}, {90, 22, 118}, {20, 20, 50}, {19, 0, 0}, {-40, 0, 0}};
    for (const auto& [arc, expected, lastAngle] : kBands) {
        AnimatedBand band;
        SetBand(band, {.startAngle = 30, .radius = 10, .arc = arc});
        int segments = 0;
        Vec3 last;
        ForEachBandSegment(band, 20, 0, [&](int, const Vec3(&corners)[4]) {
            ++segments;
            last = corners[1];
        });
        EXPECT_EQ(segments, expected) << arc;
        if (segments == 0) continue;
        EXPECT_NEAR(last.x, 10 * CosDeg(lastAngle), 0.001f) << arc;
        EXPECT_NEAR(last.z, 10 * SinDeg(lastAngle), 0.001f) << arc;
    }
}

TEST(Rings, PortalsRemoveOldRipples) {
    constexpr int kGlassPortal = 754, kTicks = 1500;
    struct Owner : CAbleToMakeEffect {
        bool OnProcess() override { return true; }
    };
    RegisterAllEffects();
    CWorld world;
    Owner* owner = world.AddObject(std::make_unique<Owner>());
    const CVexEffect* portal = owner->LaunchEffect(kGlassPortal);
    std::size_t most = 0;
    for (int tick = 0; tick < kTicks; ++tick) {
        world.Process();
        most = std::max(most, portal->GetParts().size());
    }
    // The portal has three walls of glass, and launches new ripples every 100 ticks. Ripples end in less than
    // 200 ticks, so only a few parts exist at the same time.
    EXPECT_LE(most, 6);
}

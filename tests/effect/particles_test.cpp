// Tests the effects that the effect manager runs, such as smoke and the auras of experienced characters.
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>

#include "render/frame_timer.h"
#include "session/skills/effect_ids.h"
#include "tests/support/meadow_scene.h"

TEST(Particles, MoveInEachFrame) {
    constexpr int kTicks = 400, kPuff = 49;
    constexpr struct {
        // `stops` is the maximum number of ticks in which the effect stands still. The chimney smoke (44)
        // stands still whenever all of its puffs start again at the same time.
        int id, stops;
    } kEffects[] = {{44, kTicks / kPuff},      {974, 0},
                    {kAuraRingsEffect, 0},     {kPaleOrbsEffect, 1},
                    {kFrostOrbsEffect, 1},     {kBubblingRingsEffect, 0},
                    {kSpreadingWavesEffect, 0}};
    MeadowScene scene{64, 48};
    std::size_t nothing = 0;
    const auto draw = [&] {
        GetFrameTicks();
        g_effectMgr.Render();
        const std::size_t picture = g_renderer->GetSceneHash();
        g_renderer->ResetLists();
        nothing = g_renderer->GetSceneHash();
        return picture;
    };
    StartFrameTimer(60);
    for (const auto& [id, stops] : kEffects) {
        std::srand(1);
        g_effectMgr.LaunchEffect(0, id, scene.player->m_pos);
        int seen = 0, still = 0;
        for (int tick = 0; tick < kTicks; ++tick) {
            scene.Tick();
            TestClock::now -= 12;  // Back to the beginning of the tick.
            const std::size_t first = draw();
            TestClock::now += 8;
            const std::size_t second = draw();
            TestClock::now += 4;
            if (second != nothing && seen++ > 0 && second == first) ++still;
        }
        EXPECT_GT(seen, kTicks / 3) << "effect " << id;
        EXPECT_LE(still, stops) << "effect " << id;
        g_effectMgr.DeleteAll();
    }
}

TEST(Particles, AuraRingsReachAboveTheGround) {
    constexpr int kWidth = 160;
    constexpr float kHigh = 6;  // The rings reach above this height, but the light on the ground doesn't.
    MeadowScene scene{kWidth, 120};
    scene.view.m_targetLatitude = -10;  // The camera looks from the side.
    scene.view.JumpToTargets();
    for (const int id : {int{kAuraRingsEffect}, int{kBubblingRingsEffect}}) {
        const auto without = scene.DrawFrame();
        g_effectMgr.LaunchEffect(0, id, scene.player->m_pos);
        const auto with = scene.DrawFrame();
        TLVertex place;
        g_renderer->ProjectVertex(scene.player->m_pos - Vec3{0, kHigh, 0}, scene.view.m_viewMatrix, place);
        const int above = static_cast<int>(place.y) * kWidth;
        EXPECT_FALSE(std::equal(with.begin(), with.begin() + above, without.begin())) << "effect " << id;
        g_effectMgr.DeleteAll();
    }
}

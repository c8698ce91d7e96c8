// Tests thrown items, tethers between two actors, and the icons of the player's statuses.
#include <gtest/gtest.h>

#include <cmath>

#include "session/character/player_state.h"
#include "session/skills/effect_ids.h"
#include "session/skills/status_ids.h"
#include "tests/support/meadow_scene.h"
#include "ui/window_mgr.h"
#include "world/effects/vex_effect.h"

// Looks for each item near its target during the flight, not at the end, because an item may be
// there only for a moment.
TEST(Icons, ThrownItemsReachTheirTarget) {
    constexpr int kBottle = 298, kStone = 308, kKnife = 600, kBoomerang = 249;
    constexpr int kWidth = 160, kHeight = 120, kNear = 4, kTicks = 50;
    constexpr Vec3 kBreast{0, -8, 0};
    MeadowScene scene{kWidth, kHeight};
    for (int tick = 0; tick < kTicks; ++tick) scene.Tick();  // Until the camera has reached the player.
    // Draws the same moment with and without the parts of the effect, so the pixels that differ
    // are those the effect changes. No tick may run between the two frames, or other movement
    // would count too. The parts are made visible again for the next check.
    const auto isSeenAt = [&](const CVexEffect& effect, const Vec3& place) {
        const auto shown = scene.DrawFrame();
        for (EffectPart* part : effect.GetParts()) part->m_visible = false;
        const auto hidden = scene.DrawFrame();
        for (EffectPart* part : effect.GetParts()) part->m_visible = true;
        TLVertex there;
        g_renderer->ProjectVertex(place, scene.view.m_viewMatrix, there);
        // The picture is stored row by row: with a width of 160, pixel 4850 is in column 50 of row
        // 30. One changed pixel less than 4 pixels from the projected place is enough.
        for (int i = 0; i < kWidth * kHeight; ++i)
            if (shown[i] != hidden[i] && std::hypot(i % kWidth - there.x, i / kWidth - there.y) < kNear)
                return true;
        return false;
    };
    // The signs of x and z vary, so a mistake in one direction can't be hidden by the others.
    for (const Vec3& way : {Vec3{30, 0, 20}, Vec3{-25, 0, 30}, Vec3{0, 0, -30}}) {
        const Vec3 target = scene.player->m_pos + way;
        for (const int id : {kBottle, kStone, kKnife, kBoomerang}) {
            CVexEffect* effect = scene.player->LaunchEffect(id);
            effect->SetTarget(target);
            bool hasArrived = false;
            // Checks after every second tick, at most 25 times, and stops at the first hit.
            for (int tick = 0; tick < kTicks && !hasArrived; tick += 2) {
                scene.Tick();
                scene.Tick();
                hasArrived = isSeenAt(*effect, target + kBreast);
            }
            EXPECT_TRUE(hasArrived) << id << " to " << way.x << ", " << way.z;
            scene.player->ReleaseAllEffects();
            scene.Tick();
        }
    }
}

// The world contains no actor with the id 77, so the tether has nothing to hold on to. Its parts
// must be gone after three ticks, but the effect itself must still exist then, because its list is
// read through the pointer.
TEST(Icons, TethersEndWithoutTheirTarget) {
    constexpr int kNobody = 77;
    struct Owner : CAbleToMakeEffect {
        bool OnProcess() override { return true; }
    };
    RegisterAllEffects();
    CWorld world;
    Owner* owner = world.AddObject(std::make_unique<Owner>());
    for (const int id : {232, 384, 395, 819}) {
        CVexEffect* effect = owner->LaunchEffect(id);
        effect->m_targetId = kNobody;
        for (int tick = 0; tick < 3; ++tick) world.Process();
        EXPECT_TRUE(effect->GetParts().empty()) << id;
    }
}

TEST(Icons, StatusIconsHaveTimeBars) {
    constexpr int kWidth = 640, kHeight = 480, kSecond = 1000, kBlessing = 10;
    // The first icon, its bar for the remaining time, and the distance to the next icon. In pixels.
    constexpr int kLeft = 592, kTop = 169, kStrip = 629, kRow = 35;
    MeadowScene scene{kWidth, kHeight};
    g_windowMgr.SetScreenSize(kWidth, kHeight);
    // One status ends 100 seconds from now and the other has no end, so the two rows differ only
    // in whether they have a bar, apart from their icons. The list is filled before the effect is
    // restarted and ticks.
    g_session.m_statusEffects = {{kBlessing, TestClock::now + 100 * kSecond},
                                 {kAgilityUpStatus, TimedStatus::kNoEnd}};
    scene.player->RestartEffect(kStatusIconsEffect);
    scene.Tick();
    const auto shown = scene.DrawFrame();
    for (EffectPart* part : scene.player->FindEffect(kStatusIconsEffect)->GetParts()) part->m_visible = false;
    const auto hidden = scene.DrawFrame();
    for (EffectPart* part : scene.player->FindEffect(kStatusIconsEffect)->GetParts()) part->m_visible = true;
    // Counts the pixels that the effect changes in the 32 x 32 square of a row; row 1 starts at y
    // = 169 + 35 = 204. More than 800 of the 1024 must differ, which leaves room for pixels of the
    // icon that are transparent or happen to match the background.
    const auto isIcon = [&](int row) {
        int covered = 0;
        for (int i = 0; i < 32 * 32; ++i) {
            const int pixel = (kTop + row * kRow + i / 32) * kWidth + kLeft + i % 32;
            covered += shown[pixel] != hidden[pixel];
        }
        return covered > 800;
    };
    EXPECT_TRUE(isIcon(0) && isIcon(1));
    // There are two statuses, so the third place must stay empty.
    EXPECT_FALSE(isIcon(2));

    // Samples a single pixel of the bar, 12 pixels below the top of the icon: y = 181 in row 0.
    // The shift leaves red in the lowest byte. The comparison relies on the top byte being zero,
    // since anything in it would exceed 0x90.
    const auto isLeft = [&](const auto& picture, int row) {
        const std::uint32_t color = picture[(kTop + row * kRow + 12) * kWidth + kStrip];
        return color >> 16 > 0x90;  // The bar is white here until it has sunk below this point.
    };
    EXPECT_TRUE(isLeft(shown, 0));
    EXPECT_FALSE(isLeft(shown, 1)) << "a status without an end has no bar";
    // 40 of the 100 seconds remain. No tick follows, so the bar must take its length from the
    // clock when it is drawn.
    TestClock::now += 60 * kSecond;
    EXPECT_FALSE(isLeft(scene.DrawFrame(), 0));
}

// Effects that turn with their owner must point to where the owner looks.
#include <gtest/gtest.h>

#include "tests/support/meadow_scene.h"
#include "world/effects/vex_effect.h"
#include "world/space/directions.h"

TEST(Auras, TurnWithTheirOwner) {
    constexpr struct {
        int id;
        float side;                      // 1: in front of the owner. -1: behind.
    } kAuras[] = {{436, 1}, {345, -1}};  // A shell, and wings.
    constexpr int kWidth = 160, kHeight = 120;
    MeadowScene scene{kWidth, kHeight};
    for (const auto& [id, side] : kAuras) {
        const CVexEffect* aura = scene.player->LaunchEffect(id);
        for (int tick = 0; tick < 20; ++tick) scene.Tick();

        // Returns the centre of the pixels that show the aura while the player looks in this direction.
        const auto middle = [&](float x, float z) {
            scene.player->m_rotation = GetAngle(0, 0, x, z);
            scene.Tick();
            const auto shown = scene.DrawFrame();
            for (EffectPart* part : aura->GetParts()) part->m_visible = false;
            const auto hidden = scene.DrawFrame();
            for (EffectPart* part : aura->GetParts()) part->m_visible = true;
            Vec3 sum;
            for (int i = 0; i < kWidth * kHeight; ++i)
                if (shown[i] != hidden[i])
                    sum += {static_cast<float>(i % kWidth), static_cast<float>(i / kWidth), 1};
            return sum * (side / sum.z);
        };
        constexpr float kApart = 3;
        const Vec3 east = middle(10, 0), north = middle(0, 10), west = middle(-10, 0), south = middle(0, -10);
        EXPECT_GT(east.x, std::max(north.x, south.x) + kApart) << "effect " << id;
        EXPECT_LT(west.x, std::min(north.x, south.x) - kApart) << "effect " << id;
        EXPECT_LT(north.y, std::min(east.y, west.y) - kApart) << "effect " << id;
        EXPECT_GT(south.y, std::max(east.y, west.y) + kApart) << "effect " << id;
        scene.player->ReleaseAllEffects();
        scene.Tick();
    }
}

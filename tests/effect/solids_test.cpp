// Tests where trails of spikes end, how often falcons strike, and the colour of a furious character.
#include <gtest/gtest.h>

#include <algorithm>

#include "effect/catalogue.h"
#include "effect/effect_helpers.h"
#include "session/skills/effect_ids.h"
#include "tests/support/meadow_scene.h"
#include "world/map/world.h"
#include "world/space/directions.h"

namespace {

// A minimal owner without a model or behaviour of its own, for tests that only count or locate the
// parts of effects.
struct Owner : CAbleToMakeEffect {
    bool OnProcess() override { return true; }
};

}  // namespace

TEST(Solids, TrailsOfSpikesEndAtTheirTarget) {
    constexpr int kIceWalk = 27, kFrostTrail = 123, kTicks = 140;
    RegisterAllEffects();
    for (const int id : {kIceWalk, kFrostTrail}) {
        for (const float distance : {0.0f, 20.0f, 60.0f}) {
            // A new world for each distance, so that no spikes of an earlier trail are left in it.
            CWorld world;
            Owner* owner = world.AddObject(std::make_unique<Owner>());
            CVexEffect* effect = owner->LaunchEffect(id);
            effect->SetTarget({0, 0, -distance});
            // The target lies on the negative z axis, so the sign of z is flipped below. At a
            // distance of 60, a maximum from 50 to 70 passes.
            float farthest = 0;
            for (int tick = 0; tick < kTicks; ++tick) {
                world.Process();
                for (const EffectPart* spike : effect->GetParts())
                    farthest = std::max(farthest, -spike->m_pos.z);
            }
            // The spikes lean, and stand beside the line to the target. So the farthest one isn't exactly at
            // the target.
            EXPECT_NEAR(farthest, distance, 10) << id;
            EXPECT_TRUE(effect->GetParts().empty()) << id << " doesn't end after this distance: " << distance;
        }
    }
}

TEST(Solids, FalconsStrikeOncePerLevel) {
    constexpr int kFalcon = 115, kBeams = 36, kLevel = 3;
    RegisterAllEffects();
    CWorld world;
    Owner* owner = world.AddObject(std::make_unique<Owner>());
    // Two falcons of the same owner run side by side, and each must have its own strikes.
    CVexEffect* falcons[] = {owner->LaunchEffect(kFalcon), owner->LaunchEffect(kFalcon)};
    for (CVexEffect* falcon : falcons) falcon->SetLevel(kLevel);
    // Each level after the first adds three ticks. At level 3, the last tick is 36 + 3 * 2 = 42,
    // and all three parts of a falcon must exist at that moment.
    for (int tick = 0; tick <= kBeams + 3 * (kLevel - 1); ++tick) world.Process();
    for (const CVexEffect* falcon : falcons) EXPECT_EQ(falcon->GetParts().size(), kLevel);
}

TEST(Solids, FalconsComeFromWhereTheirOwnerLooks) {
    constexpr int kFalcon = 115;
    RegisterAllEffects();
    CWorld world;
    Owner* owner = world.AddObject(std::make_unique<Owner>());
    for (const int facing : {0, 90, 180, 270}) {
        owner->m_rotation = static_cast<float>(facing);
        const CVexEffect* falcon = owner->LaunchEffect(kFalcon);
        // The light is read with front(), which needs at least one part, so a tick runs first.
        world.Process();
        const Vec3& light = falcon->GetParts().front()->m_pos;
        // Adding 30 moves the permitted deviation of -30 to 30 degrees to the range from 0 to 60,
        // so one comparison covers both sides. If the owner faces 270, a light at 280 gives 40 and
        // passes, but one at 310 gives 70 and fails.
        const float aside = WrapAngle(GetAngle(0, 0, light.x, light.z) - owner->m_rotation + 30);
        EXPECT_LT(aside, 60) << facing;
    }
}

TEST(Solids, FuryAndAfterImageColoursMix) {
    constexpr int kFury = 220, kEnds = 152, kFades = 20;
    MeadowScene scene;
    // Leaves out the top byte, so only red, green and blue are compared.
    const auto color = [&] { return scene.player->m_color & 0xffffff; };
    scene.player->LaunchEffect(kAfterImagesEffect);
    scene.player->LaunchEffect(kFury);
    for (int tick = 0; tick < 3; ++tick) scene.Tick();
    EXPECT_EQ(color(), 0xfcbbbbu);
    // Only the after-images are stopped here. The fury has to end by itself within the following
    // 172 ticks, and the colour must then be white again.
    scene.player->StopEffect(kAfterImagesEffect);
    for (int tick = 0; tick < kEnds + kFades; ++tick) scene.Tick();
    EXPECT_EQ(color(), 0xffffffu);
}

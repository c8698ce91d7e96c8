// Tests two effects that stay until something ends them: the prison of light around a character, and the
// marker of a party member.
#include <gtest/gtest.h>

#include "effect/catalogue.h"
#include "session/skills/effect_ids.h"
#include "tests/support/meadow_scene.h"
#include "world/effects/vex_effect.h"
#include "world/map/world.h"
#include "world/objects/able_to_make_effect.h"

namespace {

class Panels : public testing::Test {
protected:
    struct Owner : CAbleToMakeEffect {
        bool OnProcess() override { return true; }
    };

    void Run(int ticks) {
        for (int tick = 0; tick < ticks; ++tick) world.Process();
    }

    // Must be declared before `owner`, whose initialiser adds an object to it.
    CWorld world;
    Owner* owner = world.AddObject(std::make_unique<Owner>());
};

}  // namespace

TEST(Prison, OpensWhenItsPrisonerLeaves) {
    constexpr int kPrison = 802;
    MeadowScene scene{64, 48};
    const CVexEffect* prison = scene.player->LaunchEffect(kPrison);
    const auto run = [&](int ticks) {
        for (int tick = 0; tick < ticks; ++tick) scene.Tick();
    };
    // Flips the visibility instead of restoring it. The next call then starts from the opposite
    // state, but the two pictures still differ as long as there is something to draw. Without
    // parts they are equal.
    const auto stands = [&] {
        const auto picture = scene.DrawFrame();
        for (EffectPart* part : prison->GetParts()) part->m_visible = !part->m_visible;
        return scene.DrawFrame() != picture;
    };
    run(250);
    EXPECT_TRUE(stands());
    // A small step out of place is enough. The prison must still be visible 10 ticks later and
    // gone after 20, so it opens gradually.
    scene.player->m_pos.x += 5;
    run(10);
    EXPECT_TRUE(stands());
    run(10);
    EXPECT_FALSE(stands());
}

TEST_F(Panels, PartyMarkerAlwaysHasOneElement) {
    // Each round outlasts one element, so the marker has to replace it. A count of 0 would mean
    // that it wasn't renewed, and 2 that the old one stayed.
    constexpr int kLongerThanItsLife = 10050;
    // The fixture doesn't register the effects itself, so this must come before the launch.
    RegisterAllEffects();
    const CVexEffect* marker = owner->LaunchEffect(kPartyMarkerEffect);
    for (int i = 0; i < 3; ++i) {
        Run(kLongerThanItsLife);
        EXPECT_EQ(marker->GetParts().size(), 1) << i;
    }
}

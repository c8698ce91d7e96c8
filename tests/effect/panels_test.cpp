// Sheets of light that stay: prisons and markers.
#include <gtest/gtest.h>

#include "effect/catalogue.h"
#include "effect/element.h"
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

    CWorld world;
    Owner* owner = world.AddObject(std::make_unique<Owner>());
};

}  // namespace

TEST_F(Panels, PrisonOpensWhenItsPrisonerLeaves) {
    constexpr int kPrison = 802;
    StartEffects();
    const CVexEffect* prison = owner->LaunchEffect(kPrison);
    Run(250);
    const auto height = [&] {
        return dynamic_cast<const CEffectPrim&>(*prison->Parts().front()).m_shape[0].point[2];
    };
    EXPECT_EQ(height(), 30);
    owner->m_pos.x += 5;
    Run(10);
    EXPECT_LT(height(), 25);
    EXPECT_GT(height(), 0);
    Run(10);
    EXPECT_EQ(height(), 0);
}

TEST_F(Panels, MarkersNeverEndAndNeverPileUp) {
    constexpr int kPartyMarker = 160, kLongerThanItsLife = 10050;
    StartEffects();
    const CVexEffect* marker = owner->LaunchEffect(kPartyMarker);
    for (int i = 0; i < 3; ++i) {
        Run(kLongerThanItsLife);
        EXPECT_EQ(marker->Parts().size(), 1) << i;
    }
}

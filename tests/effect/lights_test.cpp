// Tests effects of light: how many parts they have, when they end, and how they change their owner.
#include <gtest/gtest.h>

#include <algorithm>

#include "effect/catalogue.h"
#include "session/skills/effect_ids.h"
#include "tests/support/actor_scene.h"
#include "world/effects/vex_effect.h"

namespace {

// The effects are registered before any test body launches one.
class Lights : public ActorScene {
protected:
    Lights() { RegisterAllEffects(); }

    // Without a vector, the target becomes the origin of the map and not the position of the
    // owner, because SetTarget is called in either case.
    CVexEffect* Start(CGameActor* owner, int id, const Vec3& vector = {}) {
        CVexEffect* effect = owner->LaunchEffect(id);
        effect->SetTarget(vector);
        return effect;
    }
};

}  // namespace

TEST_F(Lights, AtMostFiveSpheresAreShown) {
    constexpr int kSpirit = 228, kBrown = 629, kSparking = 833;
    // The level is the number of spheres, limited to the range from 0 to 5: -30000 shows none, 3
    // shows three and 7 shows five.
    constexpr struct {
        int count;
        std::size_t shown;
    } kCounts[] = {{-30000, 0}, {0, 0}, {1, 1}, {3, 3}, {5, 5}, {7, 5}, {12, 5}, {30000, 5}};
    for (const int id : {kSpirit, kBrown, kSparking}) {
        for (const auto& [count, shown] : kCounts) {
            CGameActor* owner = AddActor(4);
            CVexEffect* spheres = Start(owner, id);
            spheres->SetLevel(count);
            world.Process();
            EXPECT_EQ(spheres->GetParts().size(), shown) << id << ": " << count;
            // The next round adds an actor with the same number, so this one has to leave first,
            // together with its spheres.
            world.RemoveObject(owner);
            world.Process();
        }
    }
}

TEST_F(Lights, RainRemovesPiecesThatHaveLanded) {
    constexpr int kRain = 857, kTicks = 900;
    const CVexEffect* rain = Start(AddActor(4), kRain);
    std::size_t most = 0;
    for (int tick = 0; tick < kTicks; ++tick) {
        world.Process();
        // The peak is what matters, as the count after the last tick could be low by chance. More
        // than 2 shows that several pieces fall at once; a peak above 7 would mean that landed
        // pieces pile up.
        most = std::max(most, rain->GetParts().size());
    }
    EXPECT_GT(most, 2u);
    EXPECT_LE(most, 7u);
}

TEST_F(Lights, WispsLightUpTheirTargetUntilItLeaves) {
    constexpr int kWisp = 849;
    CGameActor *owner = AddActor(4), *target = AddActor(5);
    CVexEffect* wisp = Start(owner, kWisp);
    // The wisp finds its target by this id, which is the one given to AddActor above.
    wisp->m_targetId = 5;
    for (int tick = 0; tick < 20; ++tick) world.Process();
    EXPECT_TRUE(target->HasEffect(kDeepBlueLightsEffect));
    EXPECT_FALSE(owner->HasEffect(kDeepBlueLightsEffect));
    // From here on `target` must not be used. The wisp has lost its target and must not light up
    // its owner instead.
    world.RemoveObject(target);
    for (int tick = 0; tick < 20; ++tick) world.Process();
    EXPECT_FALSE(owner->HasEffect(kDeepBlueLightsEffect));
}

TEST_F(Lights, KickAndDodgePosesEnd) {
    constexpr struct {
        int effect, pose;
    } kPoses[] = {{457, 27}, {463, 37}};
    for (const auto& [effect, pose] : kPoses) {
        CGameActor* owner = AddActor(4);
        Start(owner, effect);
        // The pose must still be held after 480 ms and be over after 960 ms.
        AdvanceTime(30 * 16);
        EXPECT_EQ(owner->m_state, pose) << effect;
        AdvanceTime(30 * 16);
        EXPECT_EQ(owner->m_state, kStateStand) << effect;
    }
}

TEST_F(Lights, PoseEffectsDontReviveTheDead) {
    constexpr int kFlyingKick = 457, kDodge = 463;
    for (const int id : {kFlyingKick, kDodge}) {
        CGameActor* owner = AddActor(4);
        Start(owner, id);
        // The effect gets one tick to begin before the actor dies. The 60 ticks that follow cover
        // the 960 ms in which the poses end, so an effect that returned its owner to standing
        // regardless of the state would be noticed.
        world.Process();
        owner->m_state = kStateDead;
        for (int tick = 0; tick < 60; ++tick) world.Process();
        EXPECT_EQ(owner->m_state, kStateDead) << id;
    }
}

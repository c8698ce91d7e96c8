// Tests fists that fly to their target, sparks that return from it, a burst that ends the circling fire, and
// an aura that turns with its owner.
#include <gtest/gtest.h>

#include <algorithm>

#include "effect/catalogue.h"
#include "session/skills/effect_ids.h"
#include "world/effects/vex_effect.h"
#include "world/map/world.h"
#include "world/objects/able_to_make_effect.h"

namespace {

class Sprites : public testing::Test {
protected:
    struct Owner : CAbleToMakeEffect {
        bool OnProcess() override { return true; }
    };

    Sprites() { RegisterAllEffects(); }

    // Runs the effect, and returns how far its nearest part is from the position `from` afterwards.
    float Play(int id, const Vec3& target, int ticks, const Vec3& from) {
        CVexEffect* effect = owner->LaunchEffect(id);
        effect->SetTarget(target);
        for (int tick = 0; tick < ticks; ++tick) world.Process();
        float nearest = 1000;
        for (EffectPart* part : effect->GetParts())
            nearest = std::min(nearest, part->GetDistance(from.x, from.z));
        owner->ReleaseAllEffects();
        return nearest;
    }

    CWorld world;
    Owner* owner = world.AddObject(std::make_unique<Owner>());
};

}  // namespace

TEST_F(Sprites, FlyToTheirTargetAndBack) {
    constexpr int kFists[] = {806, 935}, kFistTicks = 20, kSparks = 378, kSparkTicks = 60;
    constexpr float kTwoSteps = 10;
    for (const Vec3& target : {Vec3{60, 0, 40}, Vec3{-50, 0, 70}, Vec3{0, 0, -90}}) {
        for (int id : kFists) EXPECT_LE(Play(id, target, kFistTicks, target), kTwoSteps) << id;
        EXPECT_LE(Play(kSparks, target, kSparkTicks, owner->m_pos), kTwoSteps)
            << target.x << ", " << target.z;
    }
}

TEST_F(Sprites, FireBurstEndsTheCirclingFire) {
    constexpr int kBurst = 62;
    owner->LaunchEffect(kCirclingFireEffect);
    world.Process();
    EXPECT_TRUE(owner->HasEffect(kCirclingFireEffect));
    owner->LaunchEffect(kBurst);
    for (int tick = 0; tick < 3; ++tick) world.Process();
    EXPECT_FALSE(owner->HasEffect(kCirclingFireEffect));
    const CVexEffect* burst = owner->FindEffect(kBurst);
    ASSERT_NE(burst, nullptr);
    for (int tick = 0; tick < 40; ++tick) world.Process();
    EXPECT_GT(burst->GetParts().front()->GetDistance(0, 0), 25) << "the parts of the burst have flown away";
}

TEST_F(Sprites, TurnWithTheirOwner) {
    constexpr int kAura = 933;
    const CVexEffect* effect = owner->LaunchEffect(kAura);
    // Numbers of animations in the owner's sprite file: standing in two directions, and walking.
    for (int action : {0, 3, 11}) {
        owner->m_curAction = action;
        world.Process();
        ASSERT_EQ(effect->GetParts().size(), 1);
        EXPECT_EQ(effect->GetParts().front()->m_curAction, action % 8);
    }
}

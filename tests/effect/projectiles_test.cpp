// Projectiles must reach their target, and must disappear if it has gone.
#include <gtest/gtest.h>

#include <algorithm>

#include "effect/catalogue.h"
#include "world/actors/game_actor.h"
#include "world/effects/vex_effect.h"
#include "world/map/world.h"
#include "world/objects/able_to_make_effect.h"

namespace {

// Each test gets a new world with a single owner, launches effects on that owner by id, and
// advances them with world.Process().
class Projectiles : public testing::Test {
protected:
    struct Owner : CAbleToMakeEffect {
        bool OnProcess() override { return true; }
    };

    Projectiles() { RegisterAllEffects(); }

    CVexEffect* Aim(int id, const Vec3& target) {
        CVexEffect* effect = owner->LaunchEffect(id);
        effect->SetTarget(target);
        effect->m_level = 5;
        return effect;
    }

    CWorld world;
    // Must stay below `world`, because its initializer adds the owner to that world.
    Owner* owner = world.AddObject(std::make_unique<Owner>());
};

}  // namespace

TEST_F(Projectiles, ReachTheirTarget) {
    constexpr float kStep = 7;  // Many projectiles end when they are only one step away from the target.
    constexpr struct {
        int id, firstComesAt;  // The tick in which the first projectile arrives.
    } kCases[] = {{15, 47}, {24, 41}, {80, 16}, {117, 41}, {451, 47}, {751, 21}, {891, 21}};
    for (const Vec3& target : {Vec3{60, 0, 40}, Vec3{-50, 0, 70}, Vec3{0, 0, -90}}) {
        for (const auto& [id, firstComesAt] : kCases) {
            Aim(id, target);
            // The smallest distance of any part in any tick, so a projectile that arrives early
            // and then disappears still counts. If no part ever exists, this stays at 1000 and the
            // check fails.
            float nearest = 1000;
            // Effect 80, for example, gets 17 ticks (0 to 16) for each target.
            for (int tick = 0; tick <= firstComesAt; ++tick) {
                world.Process();
                for (const CVexEffect* effect = owner->FindEffect(id); EffectPart * part : effect->GetParts())
                    nearest = std::min(nearest, part->GetDistance(target.x, target.z));
            }
            EXPECT_LE(nearest, kStep) << "effect " << id << " to " << target.x << ", " << target.z;
            // The next target uses the same ids again, and FindEffect() mustn't return an effect
            // with the old target.
            owner->ReleaseAllEffects();
        }
    }
}

TEST_F(Projectiles, BladesFadeWhenTheirTargetHasGone) {
    constexpr int kNobody = 77, kTicks = 150;
    for (const int id : {553, 621, 769}) {
        CVexEffect* effect = Aim(id, {60, 0, 40});
        effect->m_targetId = kNobody;
        world.Process();
        // Makes sure that there were blades at all, so that the empty list below means that they
        // have gone.
        EXPECT_FALSE(effect->GetParts().empty()) << id;
        for (int tick = 0; tick < kTicks; ++tick) world.Process();
        EXPECT_TRUE(effect->GetParts().empty()) << id;
    }
}

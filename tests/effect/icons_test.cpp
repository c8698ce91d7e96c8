// Thrown items land where they were thrown; a boomerang comes home; tethers need somebody at their other end.
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "effect/catalogue.h"
#include "effect/element.h"
#include "ui/messages.h"
#include "world/map/world.h"
#include "world/objects/able_to_make_effect.h"

namespace {

class Icons : public testing::Test {
protected:
    struct Owner : CAbleToMakeEffect {
        bool OnProcess() override { return true; }
    };

    Icons() { StartEffects(); }

    const CVexEffect& Throw(int id, const Vec3& target) {
        CVexEffect* effect = owner->LaunchEffect(id);
        effect->SendEffectMsg(nullptr, kEffectVectors, PtrArg(&target));
        world.Process();
        return *effect;
    }
    // How near it comes within so many ticks.
    float Nearest(const CVexEffect& effect, const Vec3& place, int ticks) {
        float nearest = 1000;
        for (int tick = 0; tick < ticks; ++tick) {
            world.Process();
            const auto& item = dynamic_cast<const CEffectPrim&>(*effect.Parts().front());
            const Vec3& at = item.m_shape[0].vecA;
            nearest = std::min(nearest, std::hypot(at.x - place.x, at.z - place.z));
        }
        return nearest;
    }

    CWorld world;
    Owner* owner = world.AddObject(std::make_unique<Owner>());
};

}  // namespace

TEST_F(Icons, ThrownItemsLandAtTheirTarget) {
    constexpr int kBottle = 298, kStone = 308, kKnife = 600, kBoomerang = 249;
    constexpr float kStep = 4;
    for (const Vec3& target : {Vec3{60, 0, 40}, Vec3{-50, 0, 70}, Vec3{0, 0, -90}}) {
        for (const int id : {kBottle, kStone, kKnife, kBoomerang}) {
            EXPECT_LE(Nearest(Throw(id, target), target, 50), kStep) << id;
            owner->ReleaseAllEffects();
        }
    }
}

TEST_F(Icons, TethersEndWithWhoeverTheyHold) {
    constexpr int kNobody = 77;
    for (const int id : {232, 384, 395, 819}) {
        CVexEffect* effect = owner->LaunchEffect(id);
        effect->m_targetId = kNobody;
        for (int tick = 0; tick < 3; ++tick) world.Process();
        EXPECT_TRUE(effect->Parts().empty()) << id;
    }
}

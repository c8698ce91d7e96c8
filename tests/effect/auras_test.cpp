// What turns with its owner looks where he looks.
#include "effect/auras/auras.h"

#include <gtest/gtest.h>

#include "effect/catalogue.h"
#include "world/map/world.h"
#include "world/space/directions.h"

TEST(Auras, ShellsTurnWithTheirOwner) {
    constexpr int kGuard = 436;
    struct Owner : CAbleToMakeEffect {
        bool OnProcess() override { return true; }
    };
    StartEffects();
    CWorld world;
    Owner* owner = world.AddObject(std::make_unique<Owner>());
    const CVexEffect* guard = owner->LaunchEffect(kGuard);
    world.Process();
    const auto* shell = static_cast<const CEffectPrim*>(guard->LastPart());
    constexpr GroundPoint kEast{10, 0}, kNorth{0, 10}, kWest{-10, 0}, kSouth{0, -10};
    for (const GroundPoint& way : {kEast, kNorth, kWest, kSouth}) {
        owner->m_rotation = GetAngle(0, 0, way.x, way.z);
        world.Process();
        const int turned = shell->m_shape[0].startAngle - VectorToAngle(way.x, way.z);
        EXPECT_LE(std::abs(turned) % 359, 1) << way.x << ", " << way.z;
    }
}

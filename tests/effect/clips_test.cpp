// Effects that are a clip: each of them from its start to its end.
#include <gtest/gtest.h>

#include "effect/catalogue.h"
#include "tests/support/ui_screen.h"
#include "world/effects/vex_effect.h"
#include "world/map/world.h"
#include "world/objects/able_to_make_effect.h"

namespace {

struct Owner : CAbleToMakeEffect {
    bool OnProcess() override { return true; }
};

class ClipsTest : public testing::Test {
protected:
    // Ticks until the effect has gone; it has no clip file here.
    int CountTicks(int effect) {
        Owner* owner = world.AddObject(std::make_unique<Owner>());
        owner->LaunchEffect(effect);
        int ticks = 0;
        for (; owner->HasEffect(effect) && ticks < 300; ++ticks) world.Process();
        world.RemoveObject(owner);
        return ticks;
    }
    UIScreen screen;
    CWorld world;
};

}  // namespace

TEST_F(ClipsTest, EveryRowRunsAndEnds) {
    StartEffects();
    int rows = 0;
    for (int id = 0; id < 1000; ++id) {
        const EffectRow* row = FindEffectRow(id);
        if (row == nullptr || row->clip.name == nullptr) continue;
        SCOPED_TRACE(id);
        ++rows;
        // Without its file an effect that ends with its clip is over at once.
        const int ticks = CountTicks(id);
        EXPECT_LE(ticks, row->clip.endsEffect ? 1 : std::min(row->duration, 300));
        EXPECT_GE(ticks, row->clip.endsEffect ? 1 : std::min(row->duration, 100));  // some end before it
    }
    EXPECT_GE(rows, 137);
}

TEST_F(ClipsTest, AnAimedOneLeavesItsOwnerInPlace) {
    StartEffects();
    Owner* owner = world.AddObject(std::make_unique<Owner>());
    owner->m_pos = {1, 2, 3};
    owner->LaunchEffect(185, {50, 0, 50});
    world.Process();
    EXPECT_EQ(owner->m_pos, (Vec3{1, 2, 3}));
}

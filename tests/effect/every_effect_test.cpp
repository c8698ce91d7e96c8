// Runs every effect of the game on a character, on a monster and on the ground, and on a monster that
// disappears halfway. The message of a failure names the effect.
#include <gtest/gtest.h>

#include <limits>

#include "effect/catalogue.h"
#include "session/character/jobs.h"
#include "session/skills/effect_ids.h"
#include "tests/support/actor_scene.h"
#include "world/actors/pc.h"
#include "world/actors/player.h"
#include "world/effects/vex_effect.h"
#include "world/objects/dummy_effect_launcher.h"
#include "world/view/view.h"

namespace {

class EveryEffect : public ActorScene {
protected:
    static constexpr int kTicks = 240;  // Longer effects aren't run to their end.

    EveryEffect() {
        RegisterAllEffects();
        view.ResetCamera();
        const ActorRecord record{.id = 3, .job = kSwordman, .cell = {10, 10}, .speed = 150};
        CPc* player = world.AddActor(std::make_unique<CPc>());
        player->AppearStanding(record);
        owners = {player, AddActor(4),
                  world.AddObject(std::make_unique<CDummyEffectLauncher>(Vec3{5, 0, 5}, 1 << 30))};
    }

    static void Launch(int id, CAbleToMakeEffect* owner, int level) {
        CVexEffect* effect = owner->LaunchEffect(id);
        if (effect == nullptr) {
            EXPECT_EQ(id, kAfterImagesEffect);
            return;
        }
        const Vec3 target{30, 0, 30};
        effect->SetTarget(target);
        effect->SetLevel(level);
    }
    // Runs the effect on all owners, and on another actor that is removed halfway. Parts of the effect may
    // exist for one more tick after the removal. They mustn't use the deleted actor.
    void Play(int id, int ticks, int level) {
        CAbleToMakeEffect* leaver = AddActor(5);
        Launch(id, leaver, level);
        for (CAbleToMakeEffect* owner : owners) Launch(id, owner, level);
        for (int tick = 0; tick < ticks; ++tick) {
            Step(tick % 16 == 0);
            if (tick == ticks / 2) world.RemoveObject(leaver);
        }
        for (CAbleToMakeEffect* owner : owners) owner->ReleaseAllEffects();
        for (int tick = 0; tick < 3; ++tick) Step(true);
    }
    void Step(bool isDrawn) {
        TestClock::now += 16;
        world.Process();
        if (!isDrawn) return;
        world.RenderObjects(view.m_viewMatrix);
        g_renderer->ResetLists();
    }

    CView view{world};
    std::vector<CAbleToMakeEffect*> owners;
};

}  // namespace

TEST_F(EveryEffect, RunsOnEveryOwner) {
    for (int id = 0; id < 1000; ++id) {
        const EffectRow* row = FindEffectRow(id);
        if (row == nullptr || row->clip.name != nullptr) continue;
        SCOPED_TRACE("effect " + std::to_string(id));
        // Servers choose the level of some effects, so any number must work.
        constexpr int kWild = std::numeric_limits<int>::min();
        for (const int level : {kWild, 5}) Play(id, std::min(row->duration, kTicks) + 2, level);
    }
}

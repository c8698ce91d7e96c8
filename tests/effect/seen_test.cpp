// What a player sees of effects, on the sample's meadow.
#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>

#include "tests/support/effect_scene.h"
#include "world/effects/vex_effect.h"

namespace {

class SeenEffects : public testing::Test {
protected:
    // Aimed at the monster, at a level at which those do more that launch something a level.
    CVexEffect* Launch(int id) {
        CVexEffect* effect = scene.player->LaunchEffect(id);
        if (effect == nullptr) return nullptr;
        effect->SendEffectMsg(nullptr, kEffectVectors, PtrArg(&scene.monster->m_pos));
        effect->SendEffectMsg(nullptr, kEffectLevel, 5);
        effect->m_targetId = scene.monster->m_gid;
        return effect;
    }
    bool IsDrawn(EffectPart& part) {
        const auto draw = [&] {
            part.Render(scene.view.m_viewMatrix);
            const std::size_t hash = g_renderer->GetSceneHash();
            g_renderer->ResetLists();
            return hash;
        };
        draw();  // its pictures come in
        const std::size_t nothing = g_renderer->GetSceneHash();
        return draw() != nothing;
    }
    // Whether each element of the effect is drawn at some time of its life.
    bool IsWhole(int id) {
        constexpr int kTicks = 400;  // of the longer ones
        const CVexEffect* effect = Launch(id);
        std::map<EffectPart*, bool> parts;
        bool isWhole = true;
        for (int tick = 0; tick < kTicks && scene.player->HoldsEffect(effect); ++tick) {
            scene.Tick();
            const std::vector<EffectPart*> now =
                scene.player->HoldsEffect(effect) ? effect->Parts() : std::vector<EffectPart*>{};
            std::erase_if(parts, [&](const auto& part) {
                const bool hasGone = std::ranges::find(now, part.first) == now.end();
                if (hasGone && !part.second) isWhole = false;
                return hasGone;
            });
            for (EffectPart* part : now)
                if (bool& isSeen = parts[part]; !isSeen) isSeen = IsDrawn(*part);
        }
        scene.player->ReleaseAllEffects();
        scene.Tick();
        return isWhole && std::ranges::all_of(parts, [](const auto& part) { return part.second; });
    }

    MeadowScene scene{64, 48};
};

}  // namespace

TEST_F(SeenEffects, AreSeenWithAllTheirElements) {
    std::set<int> unseen;
    for (int id = 0; id < 1000; ++id)
        if (FindEffectRow(id) != nullptr && !IsWhole(id)) unseen.insert(id);
    EXPECT_EQ(unseen, std::set<int>{});
}

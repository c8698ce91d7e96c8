/*
 * Connects the skills of the session to the current world: `ShowSkillsInWorld` installs a scene
 * that turns their requests into effects, missiles and positions on the map. An effect between two
 * actors goes through `LaunchEffectToward`, which chooses between the two effect systems.
 */
#include "world/effects/skill_scene.h"

#include "core/attr_res.h"
#include "session/skills/skill_scene.h"
#include "world/actors/player.h"
#include "world/effects/effect_mgr.h"
#include "world/map/world.h"
#include "world/objects/spawn.h"
#include "world/space/cells.h"

namespace {

class WorldSkillScene : public SkillScene {
public:
    ActorView* GetPlayer() override { return FindPlayer(); }
    bool LaunchEffectToTarget(int effect, ActorView& user, ActorView& target) override {
        return LaunchEffectToward(effect, &user, &target);
    }
    void LaunchDummyEffect(const Vec3& position, int effect, int life) override {
        // Without `::`, the name would mean this method, which would then call itself without end.
        if (GetWorld()) ::LaunchDummyEffect(position, effect, life);
    }
    void LaunchArrow(const Vec3& from, const Vec3& to, float delay) override {
        if (GetWorld()) SpawnArrowMissile(from, to, delay);
    }
    Vec3 GetCellBeside(const Vec3& position, int cellsX, int cellsZ) override {
        const Cell cell = ConvertToCell(position.x, position.z);
        const GroundPoint beside = ConvertToWorld({cell.x + cellsX, cell.y + cellsZ});
        return {beside.x, MapGrid().GetHeight(beside.x, beside.z), beside.z};
    }
};

}  // namespace

bool LaunchEffectToward(int effectId, ActorView* from, const ActorView* to, std::optional<int> value) {
    if (from == nullptr || to == nullptr) return false;
    if (g_effectMgr.IsRegistered(effectId)) {
        // A particle effect follows its owner, so the target and `value` aren't used here. One
        // that already runs also counts as started.
        return g_effectMgr.LaunchEffect(from->GetActorId(), effectId, from->GetPosition()) != nullptr;
    }
    return from->StartSkillEffect(effectId, EffectAim{to->GetPosition(), to->GetActorId()}, value);
}

void ShowSkillsInWorld() {
    static WorldSkillScene scene;
    SetSkillScene(&scene);
}

// What the effects of a skill need of the world they are shown in. The world and the game mode answer.
#pragma once

#include "session/actor_view.h"

class SkillScene {
public:
    virtual ~SkillScene() = default;

    virtual ActorView* GetPlayer() { return nullptr; }
    // An effect that flies from one to the other; false when none started.
    virtual bool LaunchEffectToTarget(int /*effect*/, ActorView& /*user*/, ActorView& /*target*/) {
        return false;
    }
    virtual void LaunchDummyEffect(const Vec3& /*position*/, int /*effect*/,
                                   int /*life in frames of 24 ms*/) {}
    virtual void LaunchArrow(const Vec3& /*from*/, const Vec3& /*to*/, float /*delay in frames of 24 ms*/) {}
    // The middle of the map cell that lies so many cells off the one at a position, on the ground.
    virtual Vec3 GetCellBeside(const Vec3& position, int /*cellsX*/, int /*cellsZ*/) { return position; }
};

void SetSkillScene(SkillScene* scene);  // null: nobody shows anything

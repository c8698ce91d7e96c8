// What the effects of a skill need of the world they are shown in. The world and the game mode answer.
#pragma once

#include <optional>

#include "core/vector.h"

// An actor that a skill comes from or aims at.
class SkillActor {
public:
    virtual ~SkillActor() = default;

    virtual unsigned GetSkillActorId() const = 0;
    virtual Vec3 GetSkillPosition() const = 0;
    virtual bool ShowsEffect(int effect) const = 0;
    // Starts the effect on the actor and sends it the position (effect message 14) and the value (44), where
    // given. False when none started: effects may be switched off.
    virtual bool StartSkillEffect(int effect, const std::optional<Vec3>& position,
                                  std::optional<int> value) = 0;
};

class SkillScene {
public:
    virtual ~SkillScene() = default;

    virtual SkillActor* GetPlayer() { return nullptr; }
    // An effect that flies from one to the other; false when none started.
    virtual bool LaunchEffectToTarget(int /*effect*/, SkillActor& /*user*/, SkillActor& /*target*/) {
        return false;
    }
    virtual void LaunchDummyEffect(const Vec3& /*position*/, int /*effect*/, int /*value*/) {}
    virtual void LaunchArrow(const Vec3& /*from*/, const Vec3& /*to*/, float /*speed*/) {}
    // The middle of the map cell that lies so many cells off the one at a position, on the ground.
    virtual Vec3 GetCellBeside(const Vec3& position, int /*cellsX*/, int /*cellsZ*/) { return position; }
};

void SetSkillScene(SkillScene* scene);  // null: nobody shows anything

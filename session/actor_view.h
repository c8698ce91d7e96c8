// An actor of the world (a character, a monster, an NPC, a companion) as the session sees it: who it is,
// where it stands, and the effects that skills start on it. The world's actors are of this kind; a test plays
// one in ten lines.
#pragma once

#include <optional>

#include "core/vector.h"
#include "session/character/job_kind.h"

// Where a started effect is to go. An actor's id travels beside the position: a float can't hold it.
struct EffectAim {
    Vec3 position;
    int actorId = 0;  // 0: only the position counts
};

class ActorView {
public:
    virtual int GetActorId() const = 0;
    virtual int GetJob() const = 0;  // as it is drawn, riding and all
    virtual Vec3 GetPosition() const = 0;
    virtual bool HasEffect(int effect) const = 0;
    // Starts the effect on the actor and hands it what is given of aim and value. False when none started:
    // effects may be switched off.
    virtual bool StartSkillEffect(int effect, const std::optional<EffectAim>& aim,
                                  std::optional<int> value) = 0;

protected:
    ~ActorView() = default;
};

// Of a blow without a skill.
constexpr bool IsPlainDamageType(int type) { return type == 0 || type == 4; }

inline bool IsMonster(const ActorView* actor) { return actor && IsMonsterJob(actor->GetJob()); }

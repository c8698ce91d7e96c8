// How the users of skills stand, and the effect on them that most skills have.
#pragma once

enum ActorState : int;  // world/actors/actor_states.h

struct SkillPose {
    int effect;  // on the user, or `kNoEffect`
    ActorState state;
};
SkillPose GetUsePose(int skillId);
SkillPose GetCastPose(int skillId, int element, int job);

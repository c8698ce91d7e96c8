// The poses of characters that cast or use a skill, and the effects that most skills have on their users.
#pragma once

enum ActorState : int;  // world/actors/actor_states.h

struct SkillPose {
    // Plays on the user. May be `kNoEffect`.
    int effect;
    ActorState state;
};
SkillPose GetSkillUsePose(int skillId);
SkillPose GetCastPose(int skillId, int element, int job);

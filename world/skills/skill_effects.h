// What skills show while they are cast, when they are used and when they hit.
#pragma once

class CGameActor;
enum ActorState : int;  // of the world's actors

struct SkillPose {
    int effect;        // on who uses it; -1 for none
    ActorState state;  // that it puts him into
};
SkillPose GetUsePose(int skillId);
SkillPose GetCastPose(int skillId, int element, int job);
void PlayCastSound(int skillId);

// When a skill hits, -1 for none: an effect on the user, aimed at the target; and the one of the hit itself,
// on the target.
int GetSkillUserEffect(int skillId);
int GetSkillTargetEffect(int skillId);
void LaunchSkillEffects(int skillId, int value, CGameActor* user, CGameActor* target);

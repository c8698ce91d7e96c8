// Parts of skills that the steps in `steps.h` can't describe, because they depend on numbers or on the kind
// of actor, or appear at many positions. Each function does nothing if an actor that it needs is missing.
#pragma once

struct SkillUse;

namespace skillsteps {

// --- Numbers over the target
void ShowHealing(const SkillUse& use);
void ShowProvocation(const SkillUse& use);
void ShowSpirit(const SkillUse& use);
// Adds a line to the chat if the player is the thief.
void ReportTheft(const SkillUse& use);

// --- On the user
void StartGuardStance(const SkillUse& use);
void ShowWindSign(const SkillUse& use);
void ShowPhantoms(const SkillUse& use);
void RaiseSpheres(const SkillUse& use);
void HoldPoseUntilCast(const SkillUse& use);
// Links the user's shadow to that of the target.
void LinkShadows(const SkillUse& use);

// --- On the target
void ShowRevival(const SkillUse& use);
void ShowIdentified(const SkillUse& use);
void BurstPoison(const SkillUse& use);

// --- Around the user, the target or the aimed cell
void ShootRays(const SkillUse& use);
void ShootArrowsAtTarget(const SkillUse& use);
void ShootArrowsAtCell(const SkillUse& use);
void DropPotions(const SkillUse& use);
void DropSnow(const SkillUse& use);
void FreezeAround(const SkillUse& use);
void SpreadCloud(const SkillUse& use);

}  // namespace skillsteps

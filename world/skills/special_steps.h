// What the words of `steps.h` can't tell: it depends on numbers, on who somebody is, or is done at many
// places. Each does nothing when the one whom it uses is missing.
#pragma once

struct SkillUse;

namespace skillsteps {

// --- Numbers over the target
void ShowHealing(const SkillUse& use);
void ShowProvocation(const SkillUse& use);
void ShowSpirit(const SkillUse& use);
void ReportTheft(const SkillUse& use);  // in the player's chat, when he is the thief

// --- On the user
void StartGuardStance(const SkillUse& use);
void ShowWindSign(const SkillUse& use);
void ShowPhantoms(const SkillUse& use);
void RaiseSpheres(const SkillUse& use);
void HoldPoseUntilCast(const SkillUse& use);
void LinkShadows(const SkillUse& use);  // the user's to his target's

// --- On the target
void ShowRevival(const SkillUse& use);
void ShowIdentified(const SkillUse& use);
void BurstPoison(const SkillUse& use);

// --- Around the user, the target or the aimed cell
void ShootRays(const SkillUse& use);
void ShootArrowsAtTarget(const SkillUse& use);  // with arrows, as the next one
void ShootArrowsAtCell(const SkillUse& use);
void DropPotions(const SkillUse& use);
void DropSnow(const SkillUse& use);
void FreezeAround(const SkillUse& use);
void SpreadCloud(const SkillUse& use);

}  // namespace skillsteps

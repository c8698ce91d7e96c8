// Names for the skills that the code treats in a special way. The tables in `world/skills/tables/` define how
// skills look. Tables use the plain numbers, so most skills have no name here.
#pragma once

enum SkillId : int {
    kBasicSkill = 1,
    kProvocationSkill = 9,
    kResurrectionSkill = 54,
    kPierceSkill = 56,
    kBrandishSkill = 57,
    kBowlingSkill = 62,
    kMeteorSkill = 83,
    kFalconAttackSkill = 129,
    kFalconFlightSkill = 130,
    kSonicBlowSkill = 136,
    kChangeCartSkill = 154,
    kCriticalSkill = 170,
    kLongMonsterSkill = 193,  // The longer a monster casts this, the slower its animation.
    // These four can't be used on what other skills have put on the ground, such as traps.
    kFirstUnitSparingSkill = 215,
    kLastUnitSparingSkill = 218,
    kThrownPotionSkill = 231,  // Can also be thrown at a homunculus.
    kHomunculusRestSkill = 244,
    kGuardSkill = 249,
    kSlideSkill = 264,
    kDashingFistSkill = 271,
    kChainBlowsSkill = 272,
    kGiveHealthSkill = 334,  // With these two, the character shouts the name of the player whom it helps.
    kGiveSpiritSkill = 335,
    kCallPartnerSkill = 336,  // For married characters.
    kRushingBlowsSkill = 372,
    kOtherFalconAttackSkill = 381,
    kArrowRainSkill = 394,
    kFirstChildSkill = 409,  // These two are for adopted children.
    kLastChildSkill = 410,
    kStarGazingSkill = 441,
    kOtherSonicBlowSkill = 2022,
    kAncillaSkill = 2039,
    kFirstSphereSkill = 2217,  // These skills use up the spheres around the player.
    kLastSphereSkill = 2221,
    kUnseenSkill = 2242,  // When the player is hit by this, nothing is shown.
    kWolfStrikeSkill = 2243,
    kWolfBiteSkill = 2244,
    kReproductionSkill = 2285,
    kCloudSkill = 2450,
    kRedStreamsSkill = 2464,
    kMercenaryGuardSkill = 8220,
};

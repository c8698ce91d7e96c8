// The skills that code asks for, by what they do. What each shows stands in `world/skills/tables/`, whose
// rows have the numbers alone, as all tables do.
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
    kLongMonsterSkill = 193,       // moves it for as long as it casts
    kFirstUnitSparingSkill = 215,  // these four aren't used on what skills leave on the ground
    kLastUnitSparingSkill = 218,
    kThrownPotionSkill = 231,  // also at a homunculus
    kHomunculusRestSkill = 244,
    kGuardSkill = 249,
    kSlideSkill = 264,
    kDashingFistSkill = 271,
    kChainBlowsSkill = 272,
    kGiveHealthSkill = 334,  // these two call the name of who is helped
    kGiveSpiritSkill = 335,
    kCallPartnerSkill = 336,  // of the married
    kRushingBlowsSkill = 372,
    kOtherFalconAttackSkill = 381,
    kArrowRainSkill = 394,
    kFirstChildSkill = 409,  // of the adopted
    kLastChildSkill = 410,
    kStarGazingSkill = 441,
    kOtherSonicBlowSkill = 2022,
    kAncillaSkill = 2039,
    kFirstSphereSkill = 2217,  // they use up the spheres around him
    kLastSphereSkill = 2221,
    kUnseenSkill = 2242,  // the player doesn't see it done to himself
    kWolfStrikeSkill = 2243,
    kWolfBiteSkill = 2244,
    kReproductionSkill = 2285,
    kCloudSkill = 2450,
    kRedStreamsSkill = 2464,
    kMercenaryGuardSkill = 8220,
};

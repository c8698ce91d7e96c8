// The statuses that code asks for: what servers tell of actors, and the player sees as icons. Tables of
// icons, notices and plain looks have the numbers alone.
#pragma once

enum StatusId : int {
    kAgilityUpStatus = 12,
    kKyrieEleisonStatus = 19,
    kPlaysDeadStatus = 29,
    kHallucinationStatus = 34,
    kAttackSpeedUpStatus = 40,
    kOtherAgilityUpStatus = 42,  // the player sees it as `kAgilityUpStatus`
    kSkillDelayStatus = 46,      // keeps the player from all skills for a while
    kGodsWillStatus = 61,
    kFuryStatus = 86,
    kFireWeaponStatus = 90,
    kGreenHaloStatus = 97,
    kGuardedStatus = 104,
    kRageStatus = 107,  // who rages can't talk
    kChangedSoulStatus = 121,
    kRunningStatus = 133,
    kRunIntoWallStatus = 134,
    kEclipseStatus = 149,
    kStarFallStatus = 152,
    kDarknessStatus = 160,
    kChaseStrengthStatus = 182,
    kSeesShapesStatus = 184,        // of those who hide
    kFirstConfinementStatus = 200,  // these two bind the player to his place
    kLastConfinementStatus = 201,
    kSeesDisguisesStatus = 260,  // monsters look like others
    kTornViewStatus = 264,
    kSpinCounterStatus = 339,
    kSparkingOrbsStatus = 350,
    kAbyssMarshStatus = 354,
    kFirstSphereStatus = 363,  // their values choose the spheres
    kLastSphereStatus = 367,
    kShadowFormStatus = 394,
    kFirstPetrifiedStatus = 416,
    kLastPetrifiedStatus = 417,
    kManholeStatus = 422,
    kLullabyStatus = 435,
    kStrikingStatus = 445,
    kRevivingStatus = 580,
    kRidingStatus = 613,
    kTransformedStatus = 621,  // into the monster that its value names
    kMoreJobExperienceStatus = 636,
    kOtherTransformedStatus = 651,
};

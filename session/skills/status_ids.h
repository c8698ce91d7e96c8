// Names for the statuses that the code treats in a special way. The server sends the statuses of actors, and
// the player sees their own as icons. Tables use the plain numbers, so most statuses have no name here.
#pragma once

enum StatusId : int {
    kAgilityUpStatus = 12,
    kKyrieEleisonStatus = 19,
    kPlaysDeadStatus = 29,
    kHallucinationStatus = 34,
    kAttackSpeedUpStatus = 40,
    kOtherAgilityUpStatus = 42,  // The player sees it as `kAgilityUpStatus`.
    kSkillDelayStatus = 46,      // Prevents the player from using any skill for a while.
    kGodsWillStatus = 61,
    kFuryStatus = 86,
    kFireWeaponStatus = 90,
    kGreenHaloStatus = 97,
    kGuardedStatus = 104,
    kRageStatus = 107,  // Prevents the player from chatting.
    kChangedSoulStatus = 121,
    kRunningStatus = 133,
    kRunIntoWallStatus = 134,
    kEclipseStatus = 149,
    kStarFallStatus = 152,
    kDarknessStatus = 160,
    kChaseStrengthStatus = 182,
    kSeesShapesStatus = 184,        // The player sees the outlines of hidden actors.
    kFirstConfinementStatus = 200,  // These two bind the player to one position.
    kLastConfinementStatus = 201,
    kSeesDisguisesStatus = 260,  // To the player, monsters look like different monsters.
    kTornViewStatus = 264,
    kSpinCounterStatus = 339,
    kSparkingOrbsStatus = 350,
    kAbyssMarshStatus = 354,
    kFirstSphereStatus = 363,  // The value of each of these statuses chooses the sphere that is shown.
    kLastSphereStatus = 367,
    kShadowFormStatus = 394,
    kFirstPetrifiedStatus = 416,
    kLastPetrifiedStatus = 417,
    kManholeStatus = 422,
    kLullabyStatus = 435,
    kStrikingStatus = 445,
    kRevivingStatus = 580,
    kRidingStatus = 613,
    kTransformedStatus = 621,  // The value is the monster into which the actor is transformed.
    kMoreJobExperienceStatus = 636,
    kOtherTransformedStatus = 651,
};

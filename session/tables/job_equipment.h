// Which classes of weapons and shields are drawn for each family of jobs, and with which weapons the family
// uses its second attack motion.
#pragma once

#include "session/character/weapon_class.h"
#include "session/tables/job_families.h"

struct JobWeapons {
    JobFamilies families;
    WeaponClassSet weapons;
};

struct JobShields {
    JobFamilies families;
    int lastClass;  // The shield classes from 1 to this one are drawn.
};

struct JobAltMotions {
    JobFamilies families;
    WeaponClassSet weapons;
    WeaponClassSet weaponsOfWomen = weapons;
};

// clang-format off

// The weapons for which there are sprites. All other jobs have only sprites of daggers.
inline constexpr JobWeapons kJobWeapons[] = {
    {kNovices, Classes({kDaggers, kSwords, kAxes, kClubs, kRods, kTwoHandedRods})},
    {kSwordmen | kKnights, Classes({kDaggers, kSwords, kTwoHandedSwords, kSpears, kTwoHandedSpears, kAxes,
                                    kTwoHandedAxes, kClubs, kTwoHandedClubs})},
    {kCrusaders, Classes({kDaggers, kSwords, kTwoHandedSwords, kSpears, kTwoHandedSpears, kAxes,
                          kTwoHandedAxes, kClubs})},
    {kMagicians | kWizards | kSoulLinkers, Classes({kDaggers, kRods, kTwoHandedRods})},
    {kSages, Classes({kDaggers, kSwords, kRods, kTwoHandedRods, kBooks})},
    {kArchers | kHunters, Classes({kDaggers, kBows})},
    {kBards, Classes({kDaggers, kBows, kInstruments})},
    {kAcolytes, Classes({kClubs, kRods, kTwoHandedRods})},
    {kPriests, Classes({kClubs, kRods, kTwoHandedRods, kBooks})},
    {kMonks, Classes({kClubs, kRods, kTwoHandedRods, kKnuckles})},
    {kMerchants | kBlacksmiths, Classes({kDaggers, kSwords, kAxes, kTwoHandedAxes, kClubs})},
    {kAlchemists, Classes({kDaggers, kSwords, kAxes, kTwoHandedAxes, kClubs, kRods, kTwoHandedRods})},
    {kThieves | kRogues, Classes({kDaggers, kSwords, kBows})},
    {kAssassins, Classes({kDaggers, kSwords, kAxes}) | kWeaponsInBothHands},
    {kGunslingers, kGuns},
    {kNinjas, Classes({kShurikens})},
    {kStarGladiators, Classes({kBooks})},
    {kUndead, kAllWeaponClasses},
};

// No shield is drawn for any other job, or for anybody on a mount.
inline constexpr JobShields kJobShields[] = {
    {kSwordmen | kKnights | kCrusaders, 4},
    {kAcolytes | kPriests | kMerchants | kBlacksmiths | kAlchemists | kThieves | kRogues | kAssassins, 2},
    {kNovices | kMagicians | kWizards | kSages | kArchers | kHunters | kBards | kDancers, 1},
};

// The weapons with which a job uses its second attack motion.
inline constexpr JobAltMotions kJobAltMotions[] = {
    {kNovices, Classes({kSwords, kTwoHandedSwords, kAxes, kTwoHandedAxes, kClubs, kTwoHandedClubs, kRods,
                        kTwoHandedRods}), Classes({kDaggers})},
    {kSwordmen | kKnights | kCrusaders, Classes({kSpears, kTwoHandedSpears})},
    {kMagicians | kMerchants, Classes({kDaggers})},
    {kWizards | kSoulLinkers, Classes({kDaggers}), Classes({kRods, kTwoHandedRods})},
    {kSages, Classes({kTwoHandedSpears, kRods, kTwoHandedRods, kBooks})},
    {kArchers, ~Classes({kBows})},
    {kHunters | kThieves | kRogues | kBards | kDancers, Classes({kBows})},
    {kPriests, Classes({kBooks})},
    {kMonks, Classes({kBareHands, kKnuckles})},
    {kBlacksmiths | kAlchemists, Classes({kSwords, kAxes, kTwoHandedAxes, kClubs})},
    {kAssassins, kWeaponsInBothHands},
    {kGunslingers, kGuns & ~Classes({kPistols})},
    {kNinjas, Classes({kShurikens})},
};
// clang-format on

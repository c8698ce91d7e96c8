// The sounds of players when they are hit, by job, and the sizes of actors' shadows, by class.
#pragma once

#include <initializer_list>

#include "session/character/jobs.h"

struct JobHitSound {
    const char* wave;
    std::initializer_list<int> jobs;
};

struct ShadowScale {
    float scale;  // 0 for no shadow.
    std::initializer_list<int> classes;
};

// clang-format off

// The sounds of characters that are hit. All other jobs have the sound "player_clothes.wav".
inline constexpr JobHitSound kJobHitSounds[] = {
    {"player_wooden_male.wav",
     {kArcher, kThief, kHunter, kAssassin, kRogue, kBard, kDancer, kGunslinger, kNinja, kHighArcher,
      kHighThief, kSniper, kAssassinCross, kStalker, kClown, kGypsy, kBabyArcher, kBabyThief, kBabyHunter,
      kBabyAssassin, kBabyRogue, kBabyBard, kBabyDancer, kTaekwonBoy, kSeolhwa, kRanger, kGuillotineCross,
      kRebornRanger, kRebornGuillotineCross, kMinstrel, kWanderer, kShadowChaser, kRebornMinstrel,
      kRebornWanderer, kRebornShadowChaser, kKagerou, kOboro}},
    {"player_metal.wav",
     {kSwordman, kKnight, kCrusader, kMonk, kHighSwordman, kLordKnight, kPaladin, kChampion, kBabySwordman,
      kBabyKnight, kBabyCrusader, kBabyMonk, kStarGladiator, kFloatingStarGladiator, kDeathKnight,
      kRuneKnight, kRebornRuneKnight, kRoyalGuard, kSura, kRebornRoyalGuard, kRebornSura}},
};

// All other classes have the scale 1. Monsters and NPCs are given by their numbers.
inline constexpr ShadowScale kShadowScales[] = {
    {1.5f, {kMountedKnight, kMountedCrusader, kMountedLordKnight, kMountedPaladin, kMountedRuneKnight,
            kRebornMountedRuneKnight, kMountedRoyalGuard, kRebornMountedRoyalGuard, kMountedBabyRanger,
            kBabyMechanicInMachine}},
    {2.0f, {1040, 1365, kMountedRanger, kRebornMountedRanger, kMechanicInMachine, kRebornMechanicInMachine}},
    {1.6f, {1401}},
    {0.82f, {kBabyKnight, kBabyPriest, kBabyWizard, kBabyBlacksmith, kBabyHunter, kBabyAssassin,
             kBabyCrusader, kBabyMonk, kBabyRogue, kBabyAlchemist, kBabyBard, kBabyDancer, kBabyRuneKnight,
             kBabyWarlock, kBabyRanger, kBabyArchBishop, kBabyMechanic, kBabyGuillotineCross, kBabyRoyalGuard,
             kBabySorcerer, kBabyMinstrel, kBabyWanderer, kBabySura, kBabyGenetic, kBabyShadowChaser}},
    {0.75f, {kBaby, kBabySwordman, kBabyMagician, kBabyArcher, kBabyAcolyte, kBabyMerchant, kBabyThief,
             kSuperBaby, kLateSuperBaby}},
    {0.5f, {1004, 1005, 1007, 1011, 1035, 1042, 1091, 1167, 1174, 1175, 1686}},
    {0.3f, {1008, 1049, 1050, 1051}},
    {0.2f, {1047, 1048}},
    {0.1f, {1070}},
    {0.0f, {111, 1025, 1030, 1037, 1078, 1079, 1080, 1081, 1082, 1083, 1084, 1085, 1127, 1685}},
};
// clang-format on

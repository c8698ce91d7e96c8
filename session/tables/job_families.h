// Families of jobs. All jobs of a family fight in the same way. For example, the family of the knights
// contains the knight, the later jobs of knights, and the reborn, child and mounted forms of all these.
#pragma once

#include <algorithm>
#include <cstdint>
#include <initializer_list>

#include "session/character/jobs.h"

// Each family is a single bit, so that a table row can name several families with `|` and a lookup
// can test them all with one `&`. For example, `kSwordmen | kKnights` is 2 + 128 = 130. For a
// mounted knight, `GetJobFamily` returns 128, and 130 & 128 isn't 0, so the row applies. A new
// family needs an unused bit; two families with the same bit could not be told apart.
enum JobFamily : std::uint32_t {
    // Has no bit, so it is in no set of families: `&` with it gives 0 for every row. Jobs without
    // a family therefore get the default of each table.
    kNoJobFamily = 0,
    kNovices = 1u << 0,
    // Contains only the first job with its reborn and child forms. Knights and crusaders are
    // families of their own, so a row meant for all of them must name all three.
    kSwordmen = 1u << 1,
    kMagicians = 1u << 2,
    kArchers = 1u << 3,
    kAcolytes = 1u << 4,
    kMerchants = 1u << 5,
    kThieves = 1u << 6,
    kKnights = 1u << 7,
    kPriests = 1u << 8,
    kWizards = 1u << 9,
    kBlacksmiths = 1u << 10,
    kHunters = 1u << 11,
    kAssassins = 1u << 12,
    kCrusaders = 1u << 13,
    kMonks = 1u << 14,
    kSages = 1u << 15,
    kRogues = 1u << 16,
    kAlchemists = 1u << 17,
    kBards = 1u << 18,
    kDancers = 1u << 19,
    kGunslingers = 1u << 20,
    kNinjas = 1u << 21,
    kStarGladiators = 1u << 22,
    kSoulLinkers = 1u << 23,
    // The highest bit in use. Seven more families fit into the 32 bits of `JobFamilies`.
    kUndead = 1u << 24,
};

using JobFamilies = std::uint32_t;  // A set of families.

// A job should be listed in one row only, because `GetJobFamily` stops at the first row that
// contains it and would ignore a later one.
struct JobFamilyRow {
    JobFamily family;
    std::initializer_list<int> jobs;
};

// clang-format off
inline constexpr JobFamilyRow kJobFamilies[] = {
    {kNovices, {kNovice, kSuperNovice, kHighNovice, kBaby, kSuperBaby, kLateSuperNovice, kLateSuperBaby}},
    {kSwordmen, {kSwordman, kHighSwordman, kBabySwordman}},
    {kMagicians, {kMagician, kHighMagician, kBabyMagician}},
    {kArchers, {kArcher, kHighArcher, kBabyArcher}},
    {kAcolytes, {kAcolyte, kHighAcolyte, kBabyAcolyte}},
    {kMerchants, {kMerchant, kHighMerchant, kBabyMerchant}},
    {kThieves, {kThief, kHighThief, kBabyThief}},
    {kKnights,
     {kKnight, kMountedKnight, kLordKnight, kMountedLordKnight, kBabyKnight, kMountedBabyKnight, kRuneKnight,
      kRebornRuneKnight, kMountedRuneKnight, kRebornMountedRuneKnight, kMountedRuneKnight2,
      kRebornMountedRuneKnight2, kMountedRuneKnight3, kRebornMountedRuneKnight3, kMountedRuneKnight4,
      kRebornMountedRuneKnight4, kMountedRuneKnight5, kRebornMountedRuneKnight5, kBabyRuneKnight,
      kMountedBabyRuneKnight}},
    {kPriests, {kPriest, kHighPriest, kBabyPriest, kArchBishop, kRebornArchBishop, kBabyArchBishop}},
    {kWizards, {kWizard, kHighWizard, kBabyWizard, kWarlock, kRebornWarlock, kBabyWarlock}},
    {kBlacksmiths,
     {kBlacksmith, kWhitesmith, kBabyBlacksmith, kMechanic, kRebornMechanic, kMechanicInMachine,
      kRebornMechanicInMachine, kBabyMechanic, kBabyMechanicInMachine}},
    {kHunters,
     {kHunter, kSniper, kBabyHunter, kRanger, kRebornRanger, kMountedRanger, kRebornMountedRanger,
      kBabyRanger, kMountedBabyRanger}},
    {kAssassins,
     {kAssassin, kAssassinCross, kBabyAssassin, kGuillotineCross, kRebornGuillotineCross,
      kBabyGuillotineCross}},
    {kCrusaders,
     {kCrusader, kMountedCrusader, kPaladin, kMountedPaladin, kBabyCrusader, kMountedBabyCrusader,
      kRoyalGuard, kRebornRoyalGuard, kMountedRoyalGuard, kRebornMountedRoyalGuard, kBabyRoyalGuard,
      kMountedBabyRoyalGuard}},
    {kMonks, {kMonk, kChampion, kBabyMonk, kSura, kRebornSura, kBabySura}},
    {kSages, {kSage, kProfessor, kBabySage, kSorcerer, kRebornSorcerer, kBabySorcerer}},
    {kRogues, {kRogue, kStalker, kBabyRogue, kShadowChaser, kRebornShadowChaser, kBabyShadowChaser}},
    {kAlchemists, {kAlchemist, kCreator, kBabyAlchemist, kGenetic, kRebornGenetic, kBabyGenetic}},
    {kBards, {kBard, kClown, kBabyBard, kMinstrel, kRebornMinstrel, kBabyMinstrel}},
    {kDancers, {kDancer, kGypsy, kBabyDancer, kWanderer, kRebornWanderer, kBabyWanderer}},
    {kGunslingers, {kGunslinger}},
    {kNinjas, {kNinja}},
    {kStarGladiators, {kStarGladiator, kFloatingStarGladiator}},
    {kSoulLinkers, {kSoulLinker}},
    {kUndead, {kSeolhwa, kDeathKnight, kDarkCollector}},
};
// clang-format on

constexpr JobFamily GetJobFamily(int job) {
    // Searches the rows from the top and compares every listed job, since neither the rows nor the
    // jobs are sorted by number. Mounted forms are listed themselves, so a drawn job can be looked
    // up without first finding the unmounted one.
    for (const JobFamilyRow& row : kJobFamilies)
        if (std::ranges::find(row.jobs, job) != row.jobs.end()) return row.family;
    // Reached for any number that no row lists, for example `kTaekwonBoy`. This is an ordinary
    // result and not an error.
    return kNoJobFamily;
}

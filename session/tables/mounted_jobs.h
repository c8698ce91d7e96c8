// Players who ride, float or sit in a machine have a different look, which has a job number of its own. This
// table finds that number by the player's job and option bits (see `ActorOption`).
#pragma once

#include <cstdint>

#include "session/actor_options.h"
#include "session/character/jobs.h"

struct MountedJob {
    std::uint32_t optionBit;
    int job;
    int drawnJob;
};

// clang-format off

// If several rows match, the first one counts.
inline constexpr MountedJob kMountedJobs[] = {
    {kOptionMount,         kKnight,           kMountedKnight},
    {kOptionMount,         kCrusader,         kMountedCrusader},
    {kOptionMount,         kLordKnight,       kMountedLordKnight},
    {kOptionMount,         kBabyKnight,       kMountedBabyKnight},
    {kOptionMount,         kPaladin,          kMountedPaladin},
    {kOptionMount,         kBabyCrusader,     kMountedBabyCrusader},
    {kOptionMount,         kRoyalGuard,       kMountedRoyalGuard},
    {kOptionMount,         kRebornRoyalGuard, kRebornMountedRoyalGuard},
    {kOptionMount,         kBabyRoyalGuard,   kMountedBabyRoyalGuard},
    {kOptionDragon,        kRuneKnight,       kMountedRuneKnight},
    {kOptionDragon,        kRebornRuneKnight, kRebornMountedRuneKnight},
    {kOptionDragon,        kBabyRuneKnight,   kMountedBabyRuneKnight},
    {kOptionDragon2,       kRuneKnight,       kMountedRuneKnight2},
    {kOptionDragon2,       kRebornRuneKnight, kRebornMountedRuneKnight2},
    {kOptionDragon3,       kRuneKnight,       kMountedRuneKnight3},
    {kOptionDragon3,       kRebornRuneKnight, kRebornMountedRuneKnight3},
    {kOptionDragon4,       kRuneKnight,       kMountedRuneKnight4},
    {kOptionDragon4,       kRebornRuneKnight, kRebornMountedRuneKnight4},
    {kOptionDragon5,       kRuneKnight,       kMountedRuneKnight5},
    {kOptionDragon5,       kRebornRuneKnight, kRebornMountedRuneKnight5},
    {kOptionStarGladiator, kStarGladiator,    kFloatingStarGladiator},
    {kOptionRangerMount,   kRanger,           kMountedRanger},
    {kOptionRangerMount,   kRebornRanger,     kRebornMountedRanger},
    {kOptionRangerMount,   kBabyRanger,       kMountedBabyRanger},
    {kOptionMachine,       kMechanic,         kMechanicInMachine},
    {kOptionMachine,       kRebornMechanic,   kRebornMechanicInMachine},
    {kOptionMachine,       kBabyMechanic,     kBabyMechanicInMachine},
};
// clang-format on

// Returns the job that is drawn for a job with these options. `GetUnmountedJob` does the opposite.
inline int GetDrawnJob(int job, std::uint32_t option) {
    for (const MountedJob& row : kMountedJobs)
        if ((option & row.optionBit) != 0 && row.job == job) return row.drawnJob;
    return job;
}

inline int GetUnmountedJob(int drawnJob) {
    for (const MountedJob& row : kMountedJobs)
        if (row.drawnJob == drawnJob) return row.job;
    return drawnJob;
}

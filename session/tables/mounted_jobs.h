// The job that a player is drawn with while a bit of its options is set: on a mount, a dragon, a machine.
#pragma once

#include <cstdint>
#include <iterator>

#include "session/actor_options.h"

struct MountedJob {
    std::uint32_t optionBit;
    int job;
    int drawnJob;
};

// clang-format off

// The first row that applies counts.
inline constexpr MountedJob kMountedJobs[] = {
    {kOptionMount,            7,   13},
    {kOptionMount,           14,   21},
    {kOptionMount,         4008, 4014},
    {kOptionMount,         4030, 4036},
    {kOptionMount,         4015, 4022},
    {kOptionMount,         4037, 4044},
    {kOptionMount,         4066, 4082},
    {kOptionMount,         4073, 4083},
    {kOptionMount,         4102, 4110},
    {kOptionDragon,        4054, 4080},
    {kOptionDragon,        4060, 4081},
    {kOptionDragon,        4096, 4109},
    {kOptionDragon2,       4054, 4088},
    {kOptionDragon2,       4060, 4089},
    {kOptionDragon3,       4054, 4090},
    {kOptionDragon3,       4060, 4091},
    {kOptionDragon4,       4054, 4092},
    {kOptionDragon4,       4060, 4093},
    {kOptionDragon5,       4054, 4094},
    {kOptionDragon5,       4060, 4095},
    {kOptionStarGladiator, 4047, 4048},
    {kOptionRangerMount,   4056, 4084},
    {kOptionRangerMount,   4062, 4085},
    {kOptionRangerMount,   4098, 4111},
    {kOptionMachine,       4058, 4086},
    {kOptionMachine,       4064, 4087},
    {kOptionMachine,       4100, 4112},
};
// clang-format on

static_assert(std::size(kMountedJobs) == 27);

// The job as it is drawn with those options, and back.
inline int GetDrawnJob(int job, std::uint32_t option) {
    for (const MountedJob& row : kMountedJobs)
        if ((option & row.optionBit) != 0 && row.job == job) return row.drawnJob;
    return job;
}

inline int GetPlainJob(int drawnJob) {
    for (const MountedJob& row : kMountedJobs)
        if (row.drawnJob == drawnJob) return row.job;
    return drawnJob;
}

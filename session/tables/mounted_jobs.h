// The job that a player is drawn with while a bit of its options is set: on a mount, a dragon, a machine.
#pragma once

#include <cstdint>
#include <iterator>

struct MountedJob {
    std::uint32_t optionBit;
    int job;
    int drawnJob;
};

// clang-format off

// The first row that applies counts.
inline constexpr MountedJob kMountedJobs[] = {
    {     0x20,    7,   13},
    {     0x20,   14,   21},
    {     0x20, 4008, 4014},
    {     0x20, 4030, 4036},
    {     0x20, 4015, 4022},
    {     0x20, 4037, 4044},
    {     0x20, 4066, 4082},
    {     0x20, 4073, 4083},
    {     0x20, 4102, 4110},
    {  0x80000, 4054, 4080},
    {  0x80000, 4060, 4081},
    {  0x80000, 4096, 4109},
    { 0x800000, 4054, 4088},
    { 0x800000, 4060, 4089},
    {0x1000000, 4054, 4090},
    {0x1000000, 4060, 4091},
    {0x2000000, 4054, 4092},
    {0x2000000, 4060, 4093},
    {0x4000000, 4054, 4094},
    {0x4000000, 4060, 4095},
    {   0x8000, 4047, 4048},
    { 0x200000, 4056, 4084},
    { 0x200000, 4062, 4085},
    { 0x200000, 4098, 4111},
    { 0x400000, 4058, 4086},
    { 0x400000, 4064, 4087},
    { 0x400000, 4100, 4112},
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

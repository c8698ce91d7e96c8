// What the jobs can be seen to hold, and how they strike with it, by weapon and shield class.
#pragma once

#include <cstdint>
#include <initializer_list>

using ClassSet = std::uint32_t;  // a bit for each weapon class; the highest one for whatever is no class

// Turns a list of class numbers into a set by or-ing in one bit for each, so order and duplicates
// don't matter and an empty list gives 0. For example, `Classes({1, 11, 13})` is 2 + 2048 + 8192 =
// 10242.
constexpr ClassSet Classes(std::initializer_list<int> classes) {
    ClassSet set = 0;
    for (const int c : classes) set |= 1u << (c >= 0 && c <= 30 ? c : 31);
    // Classes 0 to 30 have a bit of their own. Negative numbers and those above 30 all share bit
    // 31, which also keeps the shift valid: shifting a 32-bit value by a negative amount, or by 32
    // or more, is undefined.
    return set;
}
// Has bits 0 and 31 set as well, so it also matches class 0 and the numbers that are no class.
inline constexpr ClassSet kEveryClass = ~0u;

// To look up a weapon class, turn it into a bit with `Classes({weapon})` rather than with a plain
// shift, so that numbers out of range end up on bit 31 here too.
struct JobWeapons {
    ClassSet weapons;
    // The list only refers to its numbers. Those of the constant tables below live as long as the
    // program, but a row built inside a function must not outlive that function.
    std::initializer_list<int> jobs;
};

// A shield is shown if its class is at least 1 and at most `lastClass`. Job 1 has 4 and so shows
// the classes 1 to 4, while job 0 has 1 and shows only class 1.
struct JobShields {
    int lastClass;  // of the shields from class 1 on
    std::initializer_list<int> jobs;
};

// Men and women have separate sets because some jobs differ: job 9 has class 1 for men, but 10 and
// 23 for women. Where there is no difference, both sets must be kept equal by hand. A complement
// such as `~Classes({11})` also contains class 0 and bit 31.
struct JobAltMotions {
    ClassSet weaponsOfMen;
    ClassSet weaponsOfWomen;
    std::initializer_list<int> jobs;
};

// clang-format off

// The weapons that there are sprites for. Every other job has those of class 1.
inline constexpr JobWeapons kJobWeapons[] = {
    {Classes({1, 2, 6, 8, 10, 23}), {0, 23, 4001, 4023, 4045, 4190, 4191}},
    {Classes({1, 2, 3, 4, 5, 6, 7, 8, 9}), {1, 7, 13, 4002, 4008, 4014, 4024, 4030, 4036, 4054, 4060, 4080, 4081, 4088, 4089, 4090, 4091, 4092, 4093, 4094, 4095, 4096, 4109}},
    {Classes({1, 10, 23}), {2, 9, 4003, 4010, 4025, 4032, 4049, 4055, 4061, 4097}},
    {Classes({1, 11}), {3, 11, 4004, 4012, 4026, 4034, 4056, 4062, 4084, 4085, 4098, 4111}},
    {Classes({8, 10, 23}), {4, 4005, 4027}},
    {Classes({1, 2, 6, 7, 8}), {5, 10, 4006, 4011, 4028, 4033, 4058, 4064, 4086, 4087, 4100, 4112}},
    {Classes({1, 2, 11}), {6, 17, 4007, 4018, 4029, 4040, 4072, 4079, 4108}},
    {Classes({8, 10, 15, 23}), {8, 4009, 4031, 4057, 4063, 4099}},
    {Classes({1, 2, 6, 16, 25, 26, 27, 28, 29, 30}), {12, 4013, 4035, 4059, 4065, 4101}},
    {Classes({1, 2, 3, 4, 5, 6, 7, 8}), {14, 21, 4015, 4022, 4037, 4044, 4066, 4073, 4082, 4083, 4102, 4110}},
    {Classes({8, 10, 12, 23}), {15, 4016, 4038, 4070, 4077, 4106}},
    {Classes({1, 2, 10, 15, 23}), {16, 4017, 4039, 4067, 4074, 4103}},
    {Classes({1, 2, 6, 7, 8, 10, 23}), {18, 4019, 4041, 4071, 4078, 4107}},
    {Classes({1, 11, 13}), {19, 4020, 4042, 4068, 4075, 4104}},
    {Classes({17, 18, 19, 20, 21}), {24}},
    {Classes({22}), {25}},
    {Classes({15}), {4047, 4048}},
    {kEveryClass, {4050, 4051, 4052}},
};

// Every other job shows no shield.
inline constexpr JobShields kJobShields[] = {
    {4, {1, 7, 14, 4002, 4008, 4015, 4024, 4030, 4037, 4054, 4060, 4066, 4073, 4096, 4102}},
    {2, {4, 5, 6, 8, 10, 12, 17, 18, 4005, 4006, 4007, 4009, 4011, 4013, 4018, 4019, 4027, 4028, 4029, 4031, 4033, 4035, 4040, 4041, 4057, 4058, 4059, 4063, 4064, 4065, 4071, 4072, 4078, 4079, 4099, 4100, 4101, 4107, 4108}},
    {1, {0, 2, 3, 9, 11, 16, 19, 20, 23, 4001, 4003, 4004, 4010, 4012, 4017, 4020, 4021, 4023, 4025, 4026, 4032, 4034, 4039, 4042, 4043, 4045, 4055, 4056, 4061, 4062, 4067, 4068, 4069, 4074, 4075, 4076, 4097, 4098, 4103, 4104, 4105, 4190, 4191}},
};

// The weapons that a job strikes with its second attack motion.
inline constexpr JobAltMotions kJobAltMotions[] = {
    {Classes({2, 3, 6, 7, 8, 9, 10, 23}), Classes({1}), {0, 23, 4001, 4023, 4045, 4190, 4191}},
    {Classes({1}), Classes({1}), {2, 5, 4003, 4006, 4025, 4028}},
    {Classes({4, 5}), Classes({4, 5}), {1, 7, 13, 14, 21, 4002, 4008, 4014, 4015, 4022, 4024, 4030, 4036, 4037, 4044, 4054, 4060, 4066, 4073, 4080, 4081, 4082, 4083, 4088, 4089, 4090, 4091, 4092, 4093, 4094, 4095, 4096, 4102, 4109, 4110}},
    {~Classes({11}), ~Classes({11}), {3, 4004, 4026}},
    {Classes({15}), Classes({15}), {8, 4009, 4031, 4057, 4063, 4099}},
    {Classes({11}), Classes({11}), {6, 11, 17, 19, 20, 4007, 4012, 4018, 4020, 4021, 4029, 4034, 4040, 4042, 4043, 4056, 4062, 4068, 4069, 4072, 4075, 4076, 4079, 4084, 4085, 4098, 4104, 4105, 4108, 4111}},
    {Classes({1}), Classes({10, 23}), {9, 4010, 4032, 4055, 4061, 4097, 4049}},
    {Classes({2, 6, 7, 8}), Classes({2, 6, 7, 8}), {10, 18, 4011, 4019, 4033, 4041, 4058, 4064, 4071, 4078, 4086, 4087, 4100, 4107, 4112}},
    {Classes({16, 25, 26, 27, 28, 29, 30}), Classes({16, 25, 26, 27, 28, 29, 30}), {12, 4013, 4035, 4059, 4065, 4101}},
    {Classes({0, 12}), Classes({0, 12}), {15, 4016, 4038, 4070, 4077, 4106}},
    {Classes({5, 10, 15, 23}), Classes({5, 10, 15, 23}), {16, 4017, 4039, 4067, 4074, 4103}},
    {Classes({18, 19, 20, 21}), Classes({18, 19, 20, 21}), {24}},
    {Classes({22}), Classes({22}), {25}},
};
// clang-format on

// What a status shows on an actor while it lasts.
#pragma once

#include <array>

// clang-format off
inline constexpr int kNoTint = 0;

struct StatusLook {
    static constexpr int kSame = -1, kNothing = 0;

    int statusId;
    std::array<int, 2> effects;     // begin anew with it and end with it
    int tint = kNoTint;             // colours the last one: its level is (0xffff, tint)
    // Once: not while it runs. In code: `ShowStatus` has more to do than this table can tell.
    enum When { kAlways, kOnlyEnds, kOnlyBegins, kOnce, kInCode } when = kAlways;
    int onNextMap = kSame;          // what the player still has of it there: an effect, or one of the above
};

// Not to be seen any more on the next map.
constexpr StatusLook Fading(StatusLook look) {
    look.onNextMap = StatusLook::kNothing;
    return look;
}
constexpr StatusLook InCode(int statusId, int onNextMap = StatusLook::kSame) {
    return {statusId, {}, kNoTint, StatusLook::kInCode, onNextMap};
}

inline constexpr StatusLook kStatusLooks[] = {
    {  2, {166}, 130},
    { 25, {166}, 128},
    { 31, {166}, 169},
    { 68, {166}, 250},
    InCode(86, 203),
    { 87, {254}},
    Fading({ 95, {453}, kNoTint, StatusLook::kOnlyEnds}),
    InCode(97, 655),
    {103, {367, 474}, kNoTint, StatusLook::kAlways, 474},
    {105, {369}},
    {107, {368}},
    {110, {375}, kNoTint, StatusLook::kOnlyEnds, 375},
    {113, {382}},
    Fading({122, {396}}),
    {123, {394}},
    InCode(149, 424),
    InCode(152),
    {153, {419}},
    Fading({159, {546}, kNoTint, StatusLook::kOnlyBegins}),
    {161, {166}, 130},
    {165, {418, 544}},
    {166, {418, 544}},
    {167, {418, 544}},
    {188, {166}, 128},
    Fading({198, {601}}),
    Fading({200, {604}}),
    Fading({201, {604}}),
    {207, {617}},
    {232, {418, 544}},
    {235, {254}},
    {263, {586}},
    InCode(266, 673),
    {328, {788}},
    {330, {755}},
    {334, {792}, 792},
    InCode(339),
    InCode(350),
    {351, {789}},
    Fading({358, {752}}),
    {360, {744}},
    {379, {744}},
    InCode(394, 809),
    Fading({405, {909}, kNoTint, StatusLook::kOnce}),
    InCode(422),
    Fading({433, {453}}),
    Fading({434, {879}}),
    {437, {940}},
    Fading({439, {865}, kNoTint, StatusLook::kOnlyBegins}),
    Fading({441, {867}, kNoTint, StatusLook::kOnlyBegins}),
    InCode(445),
    Fading({451, {871}, kNoTint, StatusLook::kOnlyBegins}),
    Fading({452, {873}, kNoTint, StatusLook::kOnlyBegins}),
    Fading({453, {875}, kNoTint, StatusLook::kOnlyBegins}),
    {464, {368}},
    {473, {375}, kNoTint, StatusLook::kOnlyEnds, 375},
    Fading({606, {963}}),
    InCode(613),
};

// Words over the head, with an effect, as it begins and as it ends.
struct StatusWord {
    int statusId;
    const char* word;
};

inline constexpr StatusWord kStatusWords[] = {
    {277, "FLEE UP!"}, {278, "ATK UP!"}, {279, "HP UP!"}, {280, "SP UP!"}, {281, "DEX UP!"},
};

// The job that an actor has again after status 613.
struct DisguisedJob {
    int job;
    int plainJob;
};

inline constexpr DisguisedJob kDisguisedJobs[] = {
    {4114, 25},   {4115, 24},   {4116, 1},    {4117, 4049}, {4118, 4011}, {4119, 5},    {4120, 4078}, {4121, 4019},
    {4122, 3},    {4123, 4047}, {4124, 0},    {4125, 15},   {4126, 4},    {4127, 4070}, {4128, 23},   {4129, 4057},
    {4130, 2},    {4131, 16},   {4132, 4067}, {4133, 4055}, {4134, 9},    {4135, 4017}, {4136, 4010}, {4137, 18},
    {4138, 10},   {4139, 4016}, {4140, 4059}, {4141, 6},    {4142, 17},   {4143, 4072}, {4144, 4018}, {4145, 12},
    {4146, 4013}, {4147, 20},   {4148, 4068}, {4149, 19},   {4150, 4012}, {4151, 4069}, {4152, 4021}, {4153, 4020},
    {4154, 11},   {4155, 4046}, {4156, 8},    {4157, 4009}, {4158, 4023}, {4159, 4024}, {4160, 4025}, {4161, 4026},
    {4162, 4027}, {4163, 4028}, {4164, 4034}, {4165, 4035}, {4166, 4038}, {4167, 4039}, {4168, 4040}, {4169, 4041},
    {4170, 4042}, {4171, 4043}, {4172, 4045}, {4173, 4097}, {4174, 4099}, {4175, 4101}, {4176, 4103}, {4177, 4104},
    {4178, 4105}, {4179, 4106}, {4180, 4107}, {4181, 4029}, {4182, 4108}, {4183, 4001}, {4184, 4002}, {4185, 4003},
    {4186, 4004}, {4187, 4005}, {4188, 4006}, {4189, 4007}, {4192, 4190}, {4193, 4191}, {4194, 4031}, {4195, 4032},
    {4196, 4033}, {4197, 4058}, {4198, 4056}, {4199, 7},    {4200, 4008}, {4201, 4066}, {4202, 4054}, {4203, 14},
    {4204, 4015}, {4205, 4100}, {4206, 4098}, {4207, 4030}, {4208, 4102}, {4209, 4096}, {4210, 4037},
};
// clang-format on

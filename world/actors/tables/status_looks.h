// What a status shows on an actor while it lasts.
#pragma once

#include <array>

#include "session/skills/effect_ids.h"
#include "session/skills/status_ids.h"
#include "world/effects/after_images.h"

// clang-format off
inline constexpr const AfterImageTint* kNoTint = nullptr;

struct StatusLook {
    static constexpr int kSame = -1, kNothing = 0;

    int statusId;
    std::array<int, 2> effects;     // begin anew with it and end with it
    const AfterImageTint* tint = kNoTint;  // of after-images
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
    {  2, {166}, &kYellowImages},
    { 25, {166}, &kRoseImages},
    { 31, {166}, &kBlueImages},
    { 68, {166}, &kYellowImages},
    InCode(kFuryStatus, kBlueFlamesEffect),
    { 87, {254}},
    Fading({ 95, {453}, kNoTint, StatusLook::kOnlyEnds}),
    InCode(kGreenHaloStatus, kGreenHaloEffect),
    {103, {367, 474}, kNoTint, StatusLook::kAlways,   474},
    {105, {369}},
    {107, {368}},
    {110, {375},      kNoTint, StatusLook::kOnlyEnds, 375},
    {113, {382}},
    Fading({122, {396}}),
    {123, {394}},
    InCode(kEclipseStatus, kOutlineEffect),
    InCode(kStarFallStatus),
    {153, {419}},
    Fading({159, {546}, kNoTint, StatusLook::kOnlyBegins}),
    {161, {166}, &kYellowImages},
    {165, {418, 544}},
    {166, {418, 544}},
    {167, {418, 544}},
    {188, {166}, &kRoseImages},
    Fading({198, {601}}),
    Fading({200, {604}}),
    Fading({201, {604}}),
    {207, {617}},
    {232, {418, 544}},
    {235, {254}},
    {263, {586}},
    {266, {673}, kNoTint, StatusLook::kOnlyEnds, 673},
    {328, {788}},
    {330, {755}},
    {334, {792}, &kPaleImages},
    InCode(kSpinCounterStatus),
    InCode(kSparkingOrbsStatus),
    {351, {789}},
    Fading({358, {752}}),
    {360, {744}},
    {379, {744}},
    InCode(kShadowFormStatus, kBlackCloakEffect),
    Fading({405, {909}, kNoTint, StatusLook::kOnce}),
    InCode(kManholeStatus),
    Fading({433, {453}}),
    Fading({434, {879}}),
    {437, {940}},
    Fading({439, {865}, kNoTint, StatusLook::kOnlyBegins}),
    Fading({441, {867}, kNoTint, StatusLook::kOnlyBegins}),
    InCode(kStrikingStatus),
    Fading({451, {871}, kNoTint, StatusLook::kOnlyBegins}),
    Fading({452, {873}, kNoTint, StatusLook::kOnlyBegins}),
    Fading({453, {875}, kNoTint, StatusLook::kOnlyBegins}),
    {464, {368}},
    {473, {375}, kNoTint, StatusLook::kOnlyEnds, 375},
    Fading({606, {963}}),
    InCode(kRidingStatus),
};

// Words over the head, with an effect, as it begins and as it ends.
struct StatusWord {
    int statusId;
    const char* word;
};

inline constexpr StatusWord kStatusWords[] = {
    {277, "FLEE UP!"}, {278, "ATK UP!"}, {279, "HP UP!"}, {280, "SP UP!"}, {281, "DEX UP!"},
};
// clang-format on

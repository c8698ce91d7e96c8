// What a status shows on an actor while it lasts.
#pragma once

#include "core/id_of.h"
#include "core/table_checks.h"
#include "session/skills/effect_ids.h"
#include "session/skills/status_ids.h"
#include "world/effects/after_images.h"

// clang-format off
inline constexpr const AfterImageTint* kNoTint = nullptr;

struct StatusLook {
    static constexpr int kSame = -2, kNothing = kNoEffect;

    IdOf<StatusId> status;
    struct {
        IdOf<EffectId> first = kNoEffect, second = kNoEffect;
    } effects;  // Usually these effects start and end with the status.
    const AfterImageTint* tint = kNoTint;  // The colour of after-images.
    // `kOnlyEnds`: the effects start elsewhere, and are only ended here. `kOnlyBegins`: the effects start
    // with the status, but don't end with it. `kOnce`: like `kOnlyBegins`, but running effects aren't started
    // again. `kInCode`: `ShowStatus` handles the status, because this table can't describe it.
    enum When { kAlways, kOnlyEnds, kOnlyBegins, kOnce, kInCode } when = kAlways;
    // What the player's character shows of the status on the next map: an effect, `kNothing`, or `kSame` for
    // the same as when the status begins.
    IdOf<EffectId> onNextMap = kSame;
};

// Marks a status that isn't shown any more on the next map.
constexpr StatusLook HiddenOnNextMap(StatusLook look) {
    look.onNextMap = StatusLook::kNothing;
    return look;
}
constexpr StatusLook HandledInCode(IdOf<StatusId> status, IdOf<EffectId> onNextMap = StatusLook::kSame) {
    return {status, {}, kNoTint, StatusLook::kInCode, onNextMap};
}

inline constexpr StatusLook kStatusLooks[] = {
    {2, {kAfterImagesEffect}, &kYellowImages},
    {25, {kAfterImagesEffect}, &kRoseImages},
    {31, {kAfterImagesEffect}, &kBlueImages},
    {68, {kAfterImagesEffect}, &kYellowImages},
    HandledInCode(kFuryStatus, kBlueFlamesEffect),
    {87, {kHardenedBodyEffect}},
    HiddenOnNextMap({95, {453}, kNoTint, StatusLook::kOnlyEnds}),
    HandledInCode(kGreenHaloStatus, kGreenHaloEffect),
    {103, {367, kBlueHaloEffect}, kNoTint, StatusLook::kAlways, kBlueHaloEffect},
    {105, {369}},
    {kRageStatus, {kRedGlowEffect}},
    {110, {kBodyAuraEffect}, kNoTint, StatusLook::kOnlyEnds, kBodyAuraEffect},
    {113, {kWeaponGlowEffect}},
    HiddenOnNextMap({122, {kPinkGlowEffect}}),
    {123, {kFireIvyEffect}},
    HandledInCode(kEclipseStatus, kOutlineEffect),
    HandledInCode(kStarFallStatus),
    {153, {kEchoRingsEffect}},
    HiddenOnNextMap({159, {546}, kNoTint, StatusLook::kOnlyBegins}),
    {161, {kAfterImagesEffect}, &kYellowImages},
    {165, {kRedFlamesEffect, kRedFlashEffect}},
    {166, {kRedFlamesEffect, kRedFlashEffect}},
    {167, {kRedFlamesEffect, kRedFlashEffect}},
    {188, {kAfterImagesEffect}, &kRoseImages},
    HiddenOnNextMap({198, {601}}),
    HiddenOnNextMap({kFirstConfinementStatus, {kConfinementEffect}}),
    HiddenOnNextMap({kLastConfinementStatus, {kConfinementEffect}}),
    {207, {kBlueTrailEffect}},
    {232, {kRedFlamesEffect, kRedFlashEffect}},
    {235, {kHardenedBodyEffect}},
    {263, {kShiningStarEffect}},
    {266, {673}, kNoTint, StatusLook::kOnlyEnds, 673},
    {328, {788}},
    {330, {755}},
    {334, {792}, &kPaleImages},
    HandledInCode(kSpinCounterStatus),
    HandledInCode(kSparkingOrbsStatus),
    {351, {789}},
    HiddenOnNextMap({358, {752}}),
    {360, {744}},
    {379, {744}},
    HandledInCode(kShadowFormStatus, kBlackCloakEffect),
    HiddenOnNextMap({405, {909}, kNoTint, StatusLook::kOnce}),
    HandledInCode(kManholeStatus),
    HiddenOnNextMap({433, {453}}),
    HiddenOnNextMap({434, {879}}),
    {437, {940}},
    HiddenOnNextMap({439, {865}, kNoTint, StatusLook::kOnlyBegins}),
    HiddenOnNextMap({441, {867}, kNoTint, StatusLook::kOnlyBegins}),
    HandledInCode(kStrikingStatus),
    HiddenOnNextMap({451, {871}, kNoTint, StatusLook::kOnlyBegins}),
    HiddenOnNextMap({452, {873}, kNoTint, StatusLook::kOnlyBegins}),
    HiddenOnNextMap({453, {875}, kNoTint, StatusLook::kOnlyBegins}),
    {464, {kRedGlowEffect}},
    {473, {kBodyAuraEffect}, kNoTint, StatusLook::kOnlyEnds, kBodyAuraEffect},
    HiddenOnNextMap({606, {963}}),
    HandledInCode(kRidingStatus),
};
static_assert(IsSortedBy(kStatusLooks, &StatusLook::status));

inline const StatusLook* FindStatusLook(int status) {  // Returns null if the status has no row.
    for (const StatusLook& look : kStatusLooks)
        if (look.status == status) return &look;
    return nullptr;
}

// Texts above the head. They appear with an effect when the status begins, and again when it ends.
struct StatusText {
    int statusId;
    const char* text;
};

inline constexpr StatusText kStatusTexts[] = {
    {277, "FLEE UP!"}, {278, "ATK UP!"}, {279, "HP UP!"}, {280, "SP UP!"}, {281, "DEX UP!"},
};
// clang-format on

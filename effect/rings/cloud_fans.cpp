// Strips of cloud that open around the owner like fans.
#include "effect/billboards.h"
#include "effect/ring_bands.h"
#include "effect/rings/rings.h"

namespace {

// The mode decides when MoveFan widens and fades a fan. UpdateFans passes it on unchanged for the
// fan's whole life.
enum FanMode : int {
    kFanStays = 0,
    kFanSpreads = 1,
    kFanSpreadsWide = 2,
    // Like kFanStays, but exempt from the late fade after 1400 ticks.
    kFanNeverEnds = 3,
};

struct Fan : AnimatedBand {
    float lift = 0;  // Above the ground.
    FanMode mode = kFanStays;
};

// Turns a fan by 5 degrees per tick while its arc opens by 3, then widens and fades it as its mode
// demands. The heights stay as SetFan left them.
void MoveFan(Fan& fan) {
    constexpr int kLate = 1400, kFadeInEnd = 11, kBright = 250;
    const bool isWide = fan.mode == kFanSpreadsWide;
    const int age = fan.age;
    Turn(fan.startAngle, 5);
    // An arc of 30 degrees reaches 120 after 30 ticks, or 180 after 50 if the fan is wide.
    fan.arc = std::min(fan.arc + 3, isWide ? 180 : 120);
    if (fan.mode == kFanSpreads && age > 20) {
        fan.alpha -= 2;
        fan.radius += 0.1f;
    }
    if (isWide && age > 50) fan.alpha -= 1;
    if (isWide && age > 12) fan.radius += 0.1f;
    if (fan.mode != kFanNeverEnds && age > kLate) fan.alpha -= 3;
    // The fades above may go below zero, so the clamp has to come after them.
    fan.alpha = std::max(fan.alpha, 0);
    // Adds 10 per tick up to age 11, but only 1 for wide fans, which therefore stay very faint.
    if (age <= kFadeInEnd) fan.alpha = std::min(fan.alpha + (isWide ? 1 : 10), kBright);
}

// AdvanceAge decides in which ticks a fan moves; in the others its shape stays as it was.
void UpdateFans(CEffectPrim& prim) {
    for (Fan& fan : prim.Parts<Fan>())
        if (AdvanceAge(fan.age)) MoveFan(fan);
}

void DrawFans(CEffectPrim& prim, const Matrix& view) {
    constexpr int kSteps = 20;
    for (const Fan& fan : prim.Parts<Fan>())
        ForEachBandSegment(fan, kSteps, fan.lift, [&](int segment, const Vec3(&corners)[4]) {
            AddRingSegment(prim, segment, fan.alpha, corners, view);
        });
}

constexpr PrimType kFans{UpdateFans, DrawFans};

// The returned reference points into the new ring's own parts, so fill them in at once and don't
// keep it longer than the ring.
std::array<Fan, 4>& LaunchFans(CVexEffect& fx, RingPreset color) {
    return LaunchRing(fx, kFans, "effect\\cloud11.tga", color).Parts<Fan>();
}

// Gives the strip the same height along its whole length. This has to happen here, because MoveFan
// doesn't set heights.
void SetFan(Fan& fan, float lift, const RingBand& band, FanMode mode = kFanStays) {
    SetBand(fan, band);
    fan.heights.fill(band.height);
    fan.lift = lift;
    fan.mode = mode;
}

// Each place is a lift and a radius. The fans start 90 degrees apart with arcs of 30, so there are
// gaps between them until they open.
void LaunchLowClouds(CVexEffect& fx, RingPreset color, FanMode mode, const float (&places)[4][2]) {
    auto& fans = LaunchFans(fx, color);
    for (int i = 0; const auto& [lift, radius] : places) {
        SetFan(fans[i], lift, {.height = 1.5f, .startAngle = 90 * i, .radius = radius, .arc = 30}, mode);
        ++i;
    }
}

}  // namespace

void ShowHealingClouds(CVexEffect& fx) {
    FollowOwner(fx);
    PlaySoundAtEffect(fx, 0, "_heal_effect.wav");
    if (!IsAtFrame(fx, 0)) return;
    // The arcs start at 0, 10, 20 and 30 degrees and cover 90, 70, 50 and 30, so they end at 90,
    // 80, 70 and 60: each lies within the one before.
    for (int i = 0; auto& fan : LaunchFans(fx, kRingBlueLight)) {
        const auto step = static_cast<float>(i);
        SetFan(
            fan, 8,
            {.height = 3 - 0.5f * step, .startAngle = 10 * i, .radius = 3 + 0.2f * step, .arc = 90 - 20 * i});
        ++i;
    }
}

// The higher a cloud, the smaller its radius, so together they narrow towards the top.
void LaunchPortalClouds(CVexEffect& fx, RingPreset color) {
    LaunchLowClouds(fx, color, kFanStays, {{1.5f, 9}, {3.5f, 7.5f}, {5.5f, 6}, {7.5f, 4.5f}});
}

void LaunchAuraClouds(CVexEffect& fx) {
    LaunchLowClouds(fx, kRingBlueLight, kFanNeverEnds, {{2.5f, 13}, {5, 11}, {7.5f, 9}, {10, 8}});
}

// ---- Winds

void ShowCloudFan(CVexEffect& fx, const CloudFanLook& look) {
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    for (int i = 0; auto& fan : LaunchFans(fx, look.color)) {
        const auto step = static_cast<float>(i);
        // Adds a random share of randomRadius, in steps of a hundredth, drawn anew for each fan.
        const float wider = look.randomRadius * 0.01f * static_cast<float>(Random(101));
        SetFan(fan, look.height + step * look.heightStep,
               {.height = 1,
                .startAngle = 90 * i,
                .radius = look.radius + step * look.radiusStep + wider,
                .tilt = 80 + Random(21),
                .arc = 30},
               look.spreadsWide ? kFanSpreadsWide : kFanSpreads);
        ++i;
    }
}

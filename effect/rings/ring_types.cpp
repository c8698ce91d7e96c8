/*
 * Launches columns and ripples made of ring-shaped bands, and updates bands tick by tick. Each
 * launcher gives `LaunchBands` a `PrimType` that pairs an update function with a drawing function,
 * then writes the motion or kind into the launched parts. The update functions change the age,
 * alpha, and heights or radius in the parts, and drawing works from that state. `SwellBand` and
 * `AddCoarseBand` instead serve callers that handle one band at a time.
 */
#include "effect/rings/ring_types.h"

// ---- Columns of bands

namespace {

// The speed depends on the band's place in the column, so that neighbouring bands drift apart.
// Flashing bands numbered 0 to 3 get 4, 5, 4 and 5.
int GetTurnSpeed(const ColumnBand& band, int number) {
    switch (band.motion) {
        case kBandRises: return number + 8;
        case kBandFlashes: return number < 2 ? number + 4 : number + 2;
        case kBandRisesSoftly: return number + 6;
        default: return 0;
    }
}

// Growth follows a quarter of a sine wave for 90 ticks, then stays at 1. A flash rises and falls
// within 45 ticks, because 4 * 45 is 180 degrees. Waving bands swing between half and full height.
// They index `kWaveSpeeds`, so a waving column can have at most four bands.
float GetHeight(const ColumnBand& band, int number, int point) {
    constexpr int kGrows = 90, kFlashes = 45, kWaveSpeeds[] = {4, 3, 2, 2};
    const int age = band.age;
    const float growth = age <= kGrows ? SinDeg(age) : 1;
    if (band.motion == kBandFlashes) return age > kFlashes ? 0 : band.height * SinDeg(4 * age);
    if (band.motion != kBandWaves) return band.height * growth;
    const int phase = 34 * point + kWaveSpeeds[number] * age;
    return band.height * (0.75f + 0.25f * SinDeg(phase)) * growth;
}

}  // namespace

void StepColumn(CEffectPrim& prim) {
    constexpr int kBright = 180;
    for (int number = 0; auto& band : prim.Parts<ColumnBand>()) {
        ++band.age;
        Turn(band.startAngle, GetTurnSpeed(band, number));
        const int appears = band.motion == kBandFlashes ? 3 : band.motion == kBandRisesSoftly ? 2 : 5;
        // Starting from zero, 5 per tick reaches the limit in 36 ticks, and 2 per tick in 90, just
        // as the height stops growing.
        band.alpha = std::min(band.alpha + appears, kBright);
        for (int i = 0; i <= 20; ++i) band.heights[i] = GetHeight(band, number, i);
        ++number;
    }
}

void LaunchColumn(CVexEffect& fx, const char* texture, RingPreset color,
                  std::initializer_list<RingBand> bands, BandMotion motion) {
    static constexpr PrimType kColumn{StepColumn, DrawBands<ColumnBand>, true};
    CEffectPrim& column = LaunchBands<ColumnBand>(fx, kColumn, texture, color, bands);
    for (ColumnBand& band : column.Parts<ColumnBand>()) band.motion = motion;
}

// ---- Ripples

namespace {

struct Ripple : AnimatedBand {
    RippleKind kind = kRipplesLast;
};

void EndRipple(const CEffectPrim& prim, Ripple& ripple, float startRadius) {
    // In ticks since the ripples were launched. A ripple that fades out after this time doesn't start again.
    // `kSoon` is for the kinds that end soon.
    constexpr int kLastRound = 1401, kSoon = 121;
    const bool endsSoon = ripple.kind == kRipplesEndSoon || ripple.kind == kRipplesFaint;
    // With its age back at 0, the ripple already gains alpha again later in the same tick, in
    // `UpdateRipples`.
    ripple.alpha = ripple.age = 0;
    ripple.radius = startRadius;
    if (prim.m_frame + 1 >= (endsSoon ? kSoon : kLastRound)) ripple.isOn = false;
}

void MoveRipple(const CEffectPrim& prim, Ripple& ripple) {
    constexpr float kEdge = 7;
    if (ripple.kind == kRipplesClose) {
        // The limit matters because fading from 240 takes 35 ticks, while the radius gets from 7
        // to 0 in 28.
        ripple.radius = std::max(ripple.radius - 0.25f, 0.0f);
        if (ripple.radius < kEdge) ripple.alpha -= 7;
        if (ripple.alpha < 0) EndRipple(prim, ripple, 2 * kEdge);
    } else {
        ripple.radius += 0.5f;
        if (ripple.radius > kEdge) ripple.alpha -= ripple.kind == kRipplesFaint ? 5 : 15;
        if (ripple.alpha < 0) EndRipple(prim, ripple, 0);
    }
}

void UpdateRipples(CEffectPrim& prim) {
    struct Entry {
        int ticks, appears, most;
    };
    bool isOver = true;
    for (Ripple& ripple : prim.Parts<Ripple>()) {
        if (!ripple.isOn) continue;
        // A ripple that still waits for its start counts as well, so the element can't end before
        // all three have had their turn.
        isOver = false;
        if (!AdvanceAge(ripple.age)) continue;
        MoveRipple(prim, ripple);
        const Entry entry = ripple.kind == kRipplesClose   ? Entry{20, 12, 240}
                            : ripple.kind == kRipplesFaint ? Entry{10, 4, 40}
                                                           : Entry{10, 24, 240};
        if (ripple.age < entry.ticks) ripple.alpha = std::min(ripple.alpha + entry.appears, entry.most);
        ripple.heights.fill(ripple.height * SinDeg(9 * std::min(ripple.age, 10)));
    }
    if (isOver) prim.End();
}

constexpr PrimType kRipples{UpdateRipples, DrawBands<Ripple>, true};

}  // namespace

void LaunchRipples(CVexEffect& fx, const char* texture, RingPreset color, RippleKind kind) {
    constexpr float kLifted = 6.001f;
    const int pause = kind == kRipplesClose ? 20 : 10;
    CEffectPrim& ring =
        LaunchBands<Ripple>(fx, kRipples, texture, color,
                            {{.height = kLifted, .startAngle = 0, .tilt = 2},
                             {.height = kLifted, .startAngle = 25, .tilt = 3, .age = -pause},
                             {.height = kLifted, .startAngle = 50, .tilt = 4, .age = -2 * pause}});
    for (Ripple& ripple : ring.Parts<Ripple>()) ripple.kind = kind;
}

// ---- Swelling

void SwellBand(AnimatedBand& band, const SwellLook& way, int startTilt, bool isLastRound) {
    constexpr int kLeastTilt = 10;
    band.radius += way.grows;
    if (--band.tilt < kLeastTilt) {
        band.tilt = kLeastTilt;
        band.alpha = 0;
    }
    if (band.radius < way.fullRadius) {
        band.alpha = std::min(band.alpha + way.appears, way.mostAlpha);
        return;
    }
    band.alpha = std::max(band.alpha - way.fades, 0);
    if (band.alpha > 0 || isLastRound) return;
    band.radius = way.startRadius;
    band.tilt = startTilt;
}

// ---- Drawing

void AddCoarseBand(const CEffectPrim& prim, const AnimatedBand& band, const Matrix& view) {
    constexpr int kSteps = 10;
    if (!band.isOn) return;
    const int yaw = GetCameraAngles().yaw;
    const Vec3& offset = prim.m_offset;
    // Turns the offset about the vertical axis and drops its height. At a yaw of 90, an offset of
    // (1, 0, 0) becomes (0, 0, 1).
    const Vec3 shift{offset.x * CosDeg(yaw) - offset.z * SinDeg(yaw), 0,
                     offset.z * CosDeg(yaw) + offset.x * SinDeg(yaw)};
    ForEachBandSegment(band, kSteps, 0, [&](int segment, const Vec3(&way)[4]) {
        AddRingSegment(prim, segment, band.alpha,
                       {way[0] + shift, way[1] + shift, way[2] + shift, way[3] + shift}, view);
    });
}

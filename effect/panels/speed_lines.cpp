/*
 * Draws stripes that race past the owner towards the target. ShowSpeedLines launches the
 * primitives in frame 0 and gives each stripe its random place, size and shade; from then on an
 * update function moves and fades the stripes, and DrawStripes turns each visible one into a flat
 * quad. The render flags set at launch tell the drawing code which blend to use.
 */
#include "effect/panels/panels.h"
#include "render/math3d.h"
#include "render/renderer.h"

namespace {

constexpr float kTrack = 200;

struct Stripe {
    int age = 0, alpha = 0;
    int heading = 0;  // The direction in which the stripe flies.
    float aside = 0;  // Distance from the owner to the side.
    float at = 0;     // Position on the track, which leads from behind the owner to the front.
    float speed = 0;  // Per tick.
    float length = 0, halfWidth = 0;
    RgbColor color;
};

// Alpha climbs for 10 ticks, holds until age 20 and then falls. Hasty stripes reach 200 and lose 2
// per tick, so they vanish at age 120; the others reach 120, lose 4 and vanish at age 50.
template <bool kSpeedsUp>
void UpdateStripes(CEffectPrim& prim) {
    constexpr int kFadeInStep = kSpeedsUp ? 20 : 12, kFadeOutStep = kSpeedsUp ? 2 : 4;
    for (Stripe& stripe : prim.Parts<Stripe>()) {
        ++stripe.age;
        if (stripe.age <= 10) stripe.alpha += kFadeInStep;
        if (stripe.age > 20) stripe.alpha = std::max(stripe.alpha - kFadeOutStep, 0);
        if (kSpeedsUp) stripe.speed += 0.05f;
        stripe.at += stripe.speed;
        // One subtraction is enough as long as a stripe moves less than the track's length per
        // tick.
        if (stripe.at >= kTrack) stripe.at -= kTrack;
    }
}

void DrawStripes(CEffectPrim& prim, const Matrix& view) {
    constexpr float kAboveGround = 6;
    const bool isLight = (prim.m_renderFlags & kRenderOwnBlend) != 0;
    for (const Stripe& stripe : prim.Parts<Stripe>()) {
        if (stripe.alpha <= 0) continue;
        const Vec3 ahead{CosDeg(stripe.heading), 0, SinDeg(stripe.heading)}, aside{ahead.z, 0, -ahead.x};
        // Position 0 lies 100 units behind the owner and position 200 lies 100 ahead. Y grows
        // downwards, so subtracting lifts the stripe.
        const Vec3 end = ahead * (stripe.at - kTrack / 2) + aside * stripe.aside - Vec3{0, kAboveGround, 0};
        const Vec3 tip = end + ahead * stripe.length, side = aside * stripe.halfWidth;
        AddQuad(prim,
                {.corner = {tip - side, end - side, end + side, tip + side},
                 .alpha = stripe.alpha,
                 .color = stripe.color,
                 .blend = isLight ? kAddLight : kCover,
                 .isOnTop = isLight},
                view);
    }
}

constexpr PrimType kStripes{UpdateStripes<false>, DrawStripes};
constexpr PrimType kHastyStripes{UpdateStripes<true>, DrawStripes};

}  // namespace

void ShowSpeedLines(CVexEffect& fx, const SpeedLine& line) {
    constexpr int kElements = 8;
    // Must stay above the return, since the stripes are placed relative to the owner on later
    // ticks too.
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    for (int i = 0; i < kElements; ++i) {
        CEffectPrim& prim = LaunchGlowingPrim(fx, line.speedsUp ? kHastyStripes : kStripes, {line.texture});
        // Overwriting the flags drops kRenderOwnBlend, which DrawStripes reads as a request to
        // cover.
        if (!line.isLight) prim.m_renderFlags = kRenderBlended | kRenderOverlay;
        for (Stripe& stripe : prim.Parts<Stripe>()) {
            stripe.heading = GetHeadingToTarget(fx);
            // The side depends on the primitive, so the stripes of one primitive all fly on the
            // same side.
            stripe.aside = static_cast<float>(15 + Random(11)) * (i % 2 == 0 ? -1.0f : 1.0f);
            stripe.at = static_cast<float>(Random(static_cast<int>(kTrack)));
            stripe.length = static_cast<float>(line.length + Random(31));
            stripe.speed = RandomTenths(line.speed, line.speedSpread);
            stripe.halfWidth = RandomTenths(line.width, line.widthSpread);
            const int dim = Random(3);
            stripe.color = {line.color.red - dim * line.dimmer.red,
                            line.color.green - dim * line.dimmer.green,
                            line.color.blue - dim * line.dimmer.blue};
        }
    }
}

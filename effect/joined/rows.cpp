// Effects that are put together from builders of several families.
#include "effect/auras/auras.h"
#include "effect/catalogue.h"
#include "effect/icons/icons.h"
#include "effect/lights/lights.h"
#include "effect/panels/panels.h"
#include "effect/rings/rings.h"
#include "effect/solids/solids.h"
#include "effect/sprites/sprites.h"

namespace {

constexpr int kForever = CVexEffect::kForever;
constexpr int kStatusTicks = 29999;  // the game ends it with the status

void WhirlInClouds(CVexEffect& fx, WhirlKind kind) {
    Whirlwind(fx, "effect\\storm2.tga", kind);
    CloudFan(fx, kHighWhirl);
    CloudFan(fx, kLowWhirl);
}
void TurnUntil(CVexEffect& fx, int last, float degrees) {
    if (fx.GetFrame() <= last) TurnOwner(fx, degrees);
}

void ThunderNeedles(CVexEffect& fx) {
    Emblem(fx, "effect\\thunder_center.bmp", kThunderCentre);
    Needles(fx, 80);
}

void GlowingBody(CVexEffect& fx, const char* glow) {
    Emblem(fx, "effect\\b.bmp", kBodyCore);
    Emblem(fx, glow, kBodyGlow);
    Emblem(fx, glow, kSmallBodyGlow);
}

void CircleOfMagic(CVexEffect& fx) {
    MagicCircle(fx, "effect\\mjin2.tga", kMagicCircle);
    MagicCircle(fx, "effect\\mjin.tga", kCircleShadow);
    Halo(fx, "effect\\pikapika2.bmp", kFaintWideHalo);
    WideStandingRings(fx, "effect\\ring_blue.tga");
}

void MarkWithRipples(CVexEffect& fx, const char* mark, RingPreset color) {
    FloorMark(fx, mark, kSpinningMark);
    FaintRipples(fx, color);
}

void Analyze(CVexEffect& fx) {
    FlashOwner(fx, 10, 90, {250, 250, 250});
    GrowingSheet(fx, {"effect\\ANALYZE.wav", {210, 250, 210}});
    Emblem(fx, "effect\\target3.bmp", kTargetSign);
}

// clang-format off
constexpr EffectRow kRows[] = {
    // Whirlwinds in clouds
    {435, 100, {}, [](CVexEffect& fx) {
         fx.OwnerSound(5, "effect\\T_회오리차기.wav");
         WhirlInClouds(fx, kWhirlBlueLight);
         TurnUntil(fx, 47, 30);
     }},
    {459, 100, {}, [](CVexEffect& fx) {
         WhirlInClouds(fx, kWhirlSand);
         TurnUntil(fx, 50, 14);
     }},
    {460, 100, {}, [](CVexEffect& fx) {
         fx.OwnerSound(5, "ice_titan_attack.wav");
         WhirlInClouds(fx, kWhirlWhite);
     }},
    {461, 100, {}, [](CVexEffect& fx) { WhirlInClouds(fx, kWhirlBlue); }},
    {464, 100, {}, [](CVexEffect& fx) {
         fx.OwnerSound(0, "effect\\REVERBERATION.wav");
         WhirlInClouds(fx, kWhirlBurning);
     }},
    {465, 1000, {}, [](CVexEffect& fx) { WhirlInClouds(fx, kWhirlMint); }},

    // Whirlwinds with lights
    {753, 300, {}, [](CVexEffect& fx) {
         EffectSound(fx, 0, "effect\\흡기.wav", -80);
         EffectSound(fx, 1, "effect\\샤프슈팅.wav");
         RisingSparkles(fx, kSquarePaleBlueLight);
         Whirlwind(fx, "effect\\storm2.tga", kWhirlFaint);
     }},
    {796, 1999, {}, [](CVexEffect& fx) {
         Whirlwind(fx, "effect\\storm2.tga", kWhirlPillar);
         SpiralColumn(fx);
     }},

    // Light at a body
    {618, 300, {}, [](CVexEffect& fx) {
         PetalBurst(fx);
         WedgesOfLight(fx, kWedgeBlueInYellow, 2);
     }},
    {348, 1000,     {}, ThunderNeedles},
    {381, kForever, {}, ThunderNeedles},
    {703, kForever, {}, [](CVexEffect& fx) {
         LightFunnels(fx, "effect\\alpha_upper.tga");
         FallingMotes(fx);
     }},
    {710, kForever, {}, [](CVexEffect& fx) {
         GlowingBody(fx, "effect\\glow02.bmp");
         DriftAway(fx, kGreenDrift);
     }},
    {712, kForever, {}, [](CVexEffect& fx) {
         GlowingBody(fx, "effect\\glow03.bmp");
         DriftAway(fx, kRoseDrift);
     }},
    {786, 100, {}, Analyze},

    // Circles and marks on the ground, with rings
    {650, kForever,     {}, CircleOfMagic},
    {822, kStatusTicks, {}, [](CVexEffect& fx) { MarkWithRipples(fx, "effect\\twirl.bmp", kRingBlueLight); }},
    {825, kStatusTicks, {}, [](CVexEffect& fx) {
         PlainSound(fx, 1, "effect\\dimension.wav");
         ShaftsOfLight(fx, {.radius = 1, .alpha = 30, .fadesIn = true, .isBlue = true});
         MarkWithRipples(fx, "effect\\구체15.bmp", kRingBlueLight);
     }},
    {827, kStatusTicks, {}, [](CVexEffect& fx) {
         PlayOnGround(fx, kDustFilm);
         FaintRipples(fx, kRingYellowLight);
     }},
    {828, kStatusTicks, {}, [](CVexEffect& fx) { MarkWithRipples(fx, "effect\\bbbb.bmp", kRingRedLight); }},
    {829, kStatusTicks, {}, [](CVexEffect& fx) {
         for (int angle = 0; angle < 360; angle += 120) PlayOnGround(fx, kFlameFilm, angle);
         FaintRipples(fx, kRingRedLight);
     }},
    {831, 100, {}, [](CVexEffect& fx) {
         ColouredBubbles(fx, kRingPureBlueLight);
         Halo(fx, "effect\\cir0002.bmp", kBlueHalo);
     }},
    {883, 9999, {}, [](CVexEffect& fx) {
         TreeOfLight(fx);
         PortalPulse(fx);
         GrowingGlassWall(fx, true);
     }},
};
// clang-format on

}  // namespace

void RegisterJoined() { RegisterRows(kRows); }

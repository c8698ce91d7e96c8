// Effects that combine functions from several folders of `effect/`.
#include <algorithm>

#include "effect/auras/auras.h"
#include "effect/catalogue.h"
#include "effect/combined/combined.h"
#include "effect/icons/icons.h"
#include "effect/lights/lights.h"
#include "effect/panels/panels.h"
#include "effect/rings/rings.h"
#include "effect/solids/solids.h"
#include "effect/sprites/sprites.h"

namespace {

// The kind changes only the whirlwind. The two cloud fans, one high and one low, are the same for
// all callers.
void ShowWhirlwindInClouds(CVexEffect& fx, WhirlKind kind) {
    ShowWhirlwind(fx, "effect\\storm2.tga", kind);
    ShowCloudFan(fx, kHighWhirl);
    ShowCloudFan(fx, kLowWhirl);
}
// Frame `last` still turns the owner, so there are `last` + 1 turns, counted from frame 0.
void TurnOwnerUntil(CVexEffect& fx, int last, float degrees) {
    if (fx.GetFrame() <= last) TurnOwner(fx, degrees);
}

void ShowThunderNeedles(CVexEffect& fx) {
    ShowEmblemImage(fx, "effect\\thunder_center.bmp", kThunderCentre);
    ShowNeedles(fx, 80);
}

// Both glows use the same texture with different presets, so a caller picks the look of the whole
// body with one file name.
void ShowGlowingBody(CVexEffect& fx, const char* glow) {
    ShowEmblemImage(fx, "effect\\b.bmp", kBodyCore);
    ShowEmblemImage(fx, glow, kBodyGlow);
    ShowEmblemImage(fx, glow, kSmallBodyGlow);
}

void ShowMagicCircleWithRings(CVexEffect& fx) {
    ShowMagicCircle(fx, "effect\\mjin2.tga", kMagicCircle);
    ShowMagicCircle(fx, "effect\\mjin.tga", kCircleShadow);
    ShowHalo(fx, "effect\\pikapika2.bmp", kFaintWideHalo);
    ShowWideStandingRings(fx, "effect\\ring_blue.tga");
}

// The texture of the mark and the colour of the ripples are independent, so the caller has to
// choose a pair that matches.
void ShowMarkWithRipples(CVexEffect& fx, const char* mark, RingPreset color) {
    ShowFloorMark(fx, mark, kSpinningMark);
    ShowFaintRipples(fx, color);
}

void ShowAnalyze(CVexEffect& fx) {
    // Frames 10 to 90 lie within the row's 100 ticks, so the flicker stops before the effect ends.
    FlashOwner(fx, 10, 90, {250, 250, 250});
    ShowSpreadingCloud(fx, {"effect\\ANALYZE.wav", {210, 250, 210}});
    ShowEmblemImage(fx, "effect\\target3.bmp", kTargetSign);
}

void ShowSoulLink(CVexEffect& fx) {
    constexpr float kRadius = 5, kSpacing = 6;
    // Must come before `PlaySoundAtEffect`, which measures the distance from the effect's
    // position. `ShowWord` moves the effect to its owner too, but that would be too late in this
    // tick.
    FollowOwner(fx);
    fx.PlaySoundAtOwner(0, "effect\\T_캐스팅.wav");
    // Timed to the end of the writing: the last letter waits 80 + 3 * 20 = 140 ticks after its
    // launch in frame 1. The sound comes from 50 above the listener.
    PlaySoundAtEffect(fx, 145, "effect\\T_영혼.wav", -50);
    ShowSoulWisp(fx);
    // The letters stand at -22, -16, -10 and -4, and those of the second word at 4, 10, 16 and 22.
    // The row is centred on the owner, with a gap of 8 instead of 6 between the words.
    ShowWord(fx, {"effect\\soul_s.tga", "effect\\soul_o.tga", "effect\\soul_u.tga", "effect\\soul_l.tga"},
             {kSoulWord, kRadius, -22, kSpacing});
    // The first word's letters wait 0, 20, 40 and 60 ticks. The delay of 80 continues this rhythm,
    // so the eight letters appear evenly one after another.
    ShowWord(fx, {"effect\\soul_l.tga", "effect\\soul_i.tga", "effect\\soul_n.tga", "effect\\soul_k.tga"},
             {kSoulWord, kRadius, 4, kSpacing, 80});
}

void ShowCircleOfWord(CVexEffect& fx) {
    constexpr int kLeastTicks = 350;
    // Lengthens a duration that is too short and keeps a longer one. This has to happen in frame
    // 0: `ShowWord` launches its elements in frame 1, and they copy the effect's duration at that
    // moment. The last letter needs about 290 ticks: 100 of waiting, 140 until its core begins to
    // fade, and 50 to go from alpha 250 to 0.
    if (IsAtFrame(fx, 0)) fx.SetDuration(std::max(fx.GetDuration(), kLeastTicks));
    PlaySoundAtEffect(fx, 0, "effect\\EF_BeginSpell.wav");
    ShowCastingCircle(fx, "effect\\ring_white.tga", kRingWhiteLight, kHighCircle);
}
// Two calls, because one word holds at most four letters. The six images stand at -30, -18, -6, 6,
// 18 and 30, and the delay of 60 lets the second three follow the first without a pause.
void ShowDarkWords(CVexEffect& fx) {
    ShowCircleOfWord(fx);
    ShowWord(fx, {"effect\\asura1.tga", "effect\\asura2.tga", "effect\\asura3.tga"},
             {kDarkWord, 18, -30, 12});
    ShowWord(fx, {"effect\\asura4.tga", "effect\\asura5.tga", "effect\\asura6.tga"},
             {kDarkWord, 18, 6, 12, 60});
}
// Works like `ShowDarkWords`, but with bold, larger images, which need wider spacing: they stand
// at -40, -24, -8, 8, 24 and 40.
void ShowInkWords(CVexEffect& fx) {
    ShowCircleOfWord(fx);
    ShowWord(fx, {"effect\\asura11.tga", "effect\\asura12.tga", "effect\\asura13.tga"},
             {kInkWord, 24, -40, 16});
    ShowWord(fx, {"effect\\asura14.tga", "effect\\asura15.tga", "effect\\asura16.tga"},
             {kInkWord, 24, 8, 16, 60});
}

void ShowTetraVortex(CVexEffect& fx, const VortexLook& look) {
    // Both loops go through their whole list in each tick. The called functions compare the frame
    // themselves, so at most one entry takes effect per tick.
    for (int frame : {0, 40, 80}) ShakeCameraAtFrame(fx, frame);
    PlaySoundAtEffect(fx, 0, "effect\\wizard_meteo.wav");
    PlaySoundAtEffect(fx, 0, "effect\\hunter_blastmine.wav");
    for (int frame : {10, 20, 50, 80}) PlaySoundAtEffect(fx, frame, "effect\\wl_tetravortex.wav");
    ShowVortex(fx, look);
    // Seven identical calls per tick, so whatever one call launches appears seven times over. This
    // number sets how dense the threads are.
    for (int i = 0; i < 7; ++i) ShowThreadsAtTarget(fx, "effect\\ring_red.tga");
}

// clang-format off
constexpr EffectRow kCombinedEffects[] = {
    // Whirlwinds in clouds
    {435, 100, {}, [](CVexEffect& fx) {
         fx.PlaySoundAtOwner(5, "effect\\T_회오리차기.wav");
         ShowWhirlwindInClouds(fx, kWhirlBlueLight);
         // Frames 0 to 47 make 48 turns of 30 degrees, which is 1440 degrees or four full circles.
         // So the owner ends up facing the way it did at the start. Keep the product a multiple of
         // 360 when changing either number.
         TurnOwnerUntil(fx, 47, 30);
     }},
    {459, 100, {}, [](CVexEffect& fx) {
         ShowWhirlwindInClouds(fx, kWhirlSand);
         // 51 turns of 14 degrees make 714 degrees, 6 short of two full circles.
         TurnOwnerUntil(fx, 50, 14);
     }},
    {460, 100, {}, [](CVexEffect& fx) {
         fx.PlaySoundAtOwner(5, "ice_titan_attack.wav");
         ShowWhirlwindInClouds(fx, kWhirlWhite);
     }},
    {461, 100, {}, [](CVexEffect& fx) { ShowWhirlwindInClouds(fx, kWhirlBlue); }},
    {464, 100, {}, [](CVexEffect& fx) {
         fx.PlaySoundAtOwner(0, "effect\\REVERBERATION.wav");
         ShowWhirlwindInClouds(fx, kWhirlBurning);
     }},
    {465, 1000, {}, [](CVexEffect& fx) { ShowWhirlwindInClouds(fx, kWhirlMint); }},

    // Whirlwinds with lights
    {753, 300, {}, [](CVexEffect& fx) {
         // The first sound comes from 80 above the listener, the second, one frame later, from the
         // listener's own height.
         PlaySoundAtEffect(fx, 0, "effect\\흡기.wav", -80);
         PlaySoundAtEffect(fx, 1, "effect\\샤프슈팅.wav");
         ShowRisingSparkles(fx, kSquarePaleBlueLight);
         ShowWhirlwind(fx, "effect\\storm2.tga", kWhirlFaint);
     }},
    {796, 1999, {}, [](CVexEffect& fx) {
         ShowWhirlwind(fx, "effect\\storm2.tga", kWhirlPillar);
         ShowSpiralColumn(fx);
     }},

    // Words and images above the owner
    {328, 1000, {}, ShowDarkWords},
    {510, 1000, {}, ShowInkWords},
    {503, 500,  {}, ShowSoulLink},
    {726, 300,  {}, [](CVexEffect& fx) {
         fx.PlaySoundAtOwner(10, "effect\\t_에너지방출.wav");
         ShowFrozenImage(fx, "effect\\freeze_a.bmp");
         ShowSnowSparkles(fx);
     }},
    {804, 600, {}, [](CVexEffect& fx) { ShowTetraVortex(fx, kPlainVortex); }},
    {970, 600, {}, [](CVexEffect& fx) { ShowTetraVortex(fx, kRedVortex); }},
    {971, 600, {}, [](CVexEffect& fx) { ShowTetraVortex(fx, kBlueVortex); }},
    {972, 600, {}, [](CVexEffect& fx) { ShowTetraVortex(fx, kWhiteVortex); }},
    {973, 600, {}, [](CVexEffect& fx) { ShowTetraVortex(fx, kGreenVortex); }},

    // Angels
    {338, 200, {}, [](CVexEffect& fx) {
         // The braces form a list of presets, which works because the four have the same type.
         for (const auto& part : {kAngelBody, kAngelWings, kFirstFeather, kSecondFeather}) ShowAngel(fx, part);
         ShowAngelFins(fx);
     }, true},
    {582, 200, {}, [](CVexEffect& fx) {
         ShowAngel(fx, kDressedWings);
         ShowAngel(fx, kDressedAngel);
         ShowAngelFins(fx);
     }, true},

    // Lights at the owner's body
    {618, 300, {}, [](CVexEffect& fx) {
         ShowPetalBurst(fx);
         ShowWedgesOfLight(fx, kWedgeBlueInYellow, 2);
     }},
    {348, 1000,     {}, ShowThunderNeedles},
    {381, kForever, {}, ShowThunderNeedles},
    {703, kForever, {}, [](CVexEffect& fx) {
         ShowLightFunnels(fx, "effect\\alpha_upper.tga");
         ShowFallingMotes(fx);
     }},
    {710, kForever, {}, [](CVexEffect& fx) {
         ShowGlowingBody(fx, "effect\\glow02.bmp");
         ShowDriftingMotes(fx, kGreenDrift);
     }},
    {712, kForever, {}, [](CVexEffect& fx) {
         ShowGlowingBody(fx, "effect\\glow03.bmp");
         ShowDriftingMotes(fx, kRoseDrift);
     }},
    {786, 100, {}, ShowAnalyze},

    // Circles and marks on the ground, with rings
    {650, kForever,     {}, ShowMagicCircleWithRings},
    {822, kStatusTicks, {}, [](CVexEffect& fx) { ShowMarkWithRipples(fx, "effect\\twirl.bmp", kRingBlueLight); }},
    {825, kStatusTicks, {}, [](CVexEffect& fx) {
         // Played at the listener, so the volume doesn't depend on the distance to the effect.
         PlaySoundAtListener(fx, 1, "effect\\dimension.wav");
         ShowShaftsOfLight(fx, {.radius = 1, .alpha = 30, .fadesIn = true, .isBlue = true});
         ShowMarkWithRipples(fx, "effect\\구체15.bmp", kRingBlueLight);
     }},
    {827, kStatusTicks, {}, [](CVexEffect& fx) {
         ShowGroundAnimation(fx, kDustAnimation);
         ShowFaintRipples(fx, kRingYellowLight);
     }},
    {828, kStatusTicks, {}, [](CVexEffect& fx) { ShowMarkWithRipples(fx, "effect\\bbbb.bmp", kRingRedLight); }},
    {829, kStatusTicks, {}, [](CVexEffect& fx) {
         // Three animations at 0, 120 and 240 degrees. 360 is left out because it would coincide
         // with 0.
         for (int angle = 0; angle < 360; angle += 120) ShowGroundAnimation(fx, kFlameAnimation, angle);
         ShowFaintRipples(fx, kRingRedLight);
     }},
    {831, 100, {}, [](CVexEffect& fx) {
         ShowColoredBubbles(fx, kRingPureBlueLight);
         ShowHalo(fx, "effect\\cir0002.bmp", kBlueHalo);
     }},
    {883, 9999, {}, [](CVexEffect& fx) {
         ShowTreeOfLight(fx);
         ShowPortalPulse(fx);
         ShowGrowingGlassWall(fx, true);
     }},
};
// clang-format on

}  // namespace

// The rows have no clip, so their functions don't step one. A row that gets a clip must also call
// `StepStrDefault` or `PlayClip`.
void RegisterCombinedEffects() { RegisterRows(kCombinedEffects); }

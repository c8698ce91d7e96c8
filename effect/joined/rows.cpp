// Effects that are put together from builders of several families.
#include <algorithm>

#include "effect/auras/auras.h"
#include "effect/catalogue.h"
#include "effect/icons/icons.h"
#include "effect/joined/joined.h"
#include "effect/lights/lights.h"
#include "effect/panels/panels.h"
#include "effect/rings/rings.h"
#include "effect/solids/solids.h"
#include "effect/sprites/sprites.h"

namespace {

// The kind only changes the whirlwind; the two cloud fans, high and low, are the same for all rows
// that call this.
void WhirlInClouds(CVexEffect& fx, WhirlKind kind) {
    Whirlwind(fx, "effect\\storm2.tga", kind);
    CloudFan(fx, kHighWhirl);
    CloudFan(fx, kLowWhirl);
}
// Has to be called on every frame of the turn, since each call makes one step. Frame `last` still
// counts: a `last` of 47 lets the 48 frames from 0 to 47 through.
void TurnUntil(CVexEffect& fx, int last, float degrees) {
    if (fx.GetFrame() <= last) TurnOwner(fx, degrees);
}

// Shared by two rows that differ only in how long they last.
void ThunderNeedles(CVexEffect& fx) {
    Emblem(fx, "effect\\thunder_center.bmp", kThunderCentre);
    Needles(fx, 80);
}

// `glow` is used for both the large and the small glow, while the core keeps its own picture. A
// row therefore changes the colour of the light with one texture.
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

// `color` goes to the ripples only. The mark has the colours of its texture, so the caller has to
// pick a pair that matches.
void MarkWithRipples(CVexEffect& fx, const char* mark, RingPreset color) {
    FloorMark(fx, mark, kSpinningMark);
    FaintRipples(fx, color);
}

void Analyze(CVexEffect& fx) {
    FlashOwner(fx, 10, 90, {250, 250, 250});
    // The sheet gets the name of its sound along with its colour, so there is no separate sound
    // call here.
    GrowingSheet(fx, {"effect\\ANALYZE.wav", {210, 250, 210}});
    Emblem(fx, "effect\\target3.bmp", kTargetSign);
}

void LinkSouls(CVexEffect& fx) {
    constexpr float kRadius = 5, kSpacing = 6;
    FollowOwner(fx);
    fx.OwnerSound(0, "effect\\T_캐스팅.wav");
    // The last letter of the second word starts at tick 140, so this sound comes just after it.
    EffectSound(fx, 145, "effect\\T_영혼.wav", -50);
    SoulWisp(fx);
    // One call takes at most four letters, so each word has its own. The letters of this one stand
    // at -22, -16, -10 and -4 and start at ticks 0, 20, 40 and 60.
    SpellWord(fx, {"effect\\soul_s.tga", "effect\\soul_o.tga", "effect\\soul_u.tga", "effect\\soul_l.tga"},
              {kSoulWord, kRadius, -22, kSpacing});
    // The delay of 80 is four letters of 20 ticks, so this word goes on in the rhythm of the
    // first. Its letters stand at 4, 10, 16 and 22, which centres both words together on the owner
    // and leaves a gap of 8 instead of 6 between them.
    SpellWord(fx, {"effect\\soul_l.tga", "effect\\soul_i.tga", "effect\\soul_n.tga", "effect\\soul_k.tga"},
              {kSoulWord, kRadius, 4, kSpacing, 80});
}

void BeginWord(CVexEffect& fx) {
    constexpr int kLeastTicks = 350;
    // Only lengthens the effect: 100 becomes 350, but 1000 stays. The sixth letter starts at tick
    // 100, begins to go after 140 more and loses 5 of at most 250 alpha a tick, so it is gone at
    // about tick 290. A shorter effect could cut it off.
    if (IsAt(fx, 0)) fx.SetDuration(std::max(fx.GetDuration(), kLeastTicks));
    EffectSound(fx, 0, "effect\\EF_BeginSpell.wav");
    CastingCircle(fx, "effect\\ring_white.tga", kRingWhiteLight, kHighCircle);
}
void SpellInDark(CVexEffect& fx) {
    BeginWord(fx);
    SpellWord(fx, {"effect\\asura1.tga", "effect\\asura2.tga", "effect\\asura3.tga"},
              {kDarkWord, 18, -30, 12});
    // Continues the row of letters: the first three stand at -30, -18 and -6, these at 6, 18 and
    // 30. The delay is three letters of 20 ticks; if the number of letters before it changes, the
    // delay has to change too.
    SpellWord(fx, {"effect\\asura4.tga", "effect\\asura5.tga", "effect\\asura6.tga"},
              {kDarkWord, 18, 6, 12, 60});
}
void SpellInInk(CVexEffect& fx) {
    BeginWord(fx);
    SpellWord(fx, {"effect\\asura11.tga", "effect\\asura12.tga", "effect\\asura13.tga"},
              {kInkWord, 24, -40, 16});
    // The same timing as in `SpellInDark`, but with larger letters set wider: -40, -24 and -8,
    // then 8, 24 and 40.
    SpellWord(fx, {"effect\\asura14.tga", "effect\\asura15.tga", "effect\\asura16.tga"},
              {kInkWord, 24, 8, 16, 60});
}

void TetraVortex(CVexEffect& fx, const VortexLook& look) {
    for (int frame : {0, 40, 80}) ShakeAt(fx, frame);
    EffectSound(fx, 0, "effect\\wizard_meteo.wav");
    EffectSound(fx, 0, "effect\\hunter_blastmine.wav");
    for (int frame : {10, 20, 50, 80}) EffectSound(fx, frame, "effect\\wl_tetravortex.wav");
    Vortex(fx, look);
    for (int i = 0; i < 7; ++i) ThreadsAtTarget(fx, "effect\\ring_red.tga");
}

// clang-format off
constexpr EffectRow kJoinedEffects[] = {
    // Whirlwinds in clouds
    {435, 100, {}, [](CVexEffect& fx) {
         fx.OwnerSound(5, "effect\\T_회오리차기.wav");
         WhirlInClouds(fx, kWhirlBlueLight);
         // 48 steps of 30 degrees make 1440, which is four whole turns.
         TurnUntil(fx, 47, 30);
     }},
    {459, 100, {}, [](CVexEffect& fx) {
         WhirlInClouds(fx, kWhirlSand);
         // 51 steps of 14 degrees make 714, just short of two whole turns.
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

    // Words and pictures before the sky
    {328, 1000, {}, SpellInDark},
    {510, 1000, {}, SpellInInk},
    {503, 500,  {}, LinkSouls},
    {726, 300,  {}, [](CVexEffect& fx) {
         fx.OwnerSound(10, "effect\\t_에너지방출.wav");
         // Starts at frame 0, so the picture is still fading in when the sound comes at frame 10.
         FrozenPicture(fx, "effect\\freeze_a.bmp");
         SnowSparkles(fx);
     }},
    {804, 600, {}, [](CVexEffect& fx) { TetraVortex(fx, kPlainVortex); }},
    {970, 600, {}, [](CVexEffect& fx) { TetraVortex(fx, kRedVortex); }},
    {971, 600, {}, [](CVexEffect& fx) { TetraVortex(fx, kBlueVortex); }},
    {972, 600, {}, [](CVexEffect& fx) { TetraVortex(fx, kWhiteVortex); }},
    {973, 600, {}, [](CVexEffect& fx) { TetraVortex(fx, kGreenVortex); }},

    // Angels
    {338, 200, {}, [](CVexEffect& fx) {
         // The braced list compiles only while all its parts have the same type; a part of another
         // type needs a call of its own.
         for (const auto& part : {kAngelBody, kAngelWings, kFirstFeather, kSecondFeather}) Angel(fx, part);
         AngelFins(fx);
     }, true},
    {582, 200, {}, [](CVexEffect& fx) {
         Angel(fx, kDressedWings);
         Angel(fx, kDressedAngel);
         AngelFins(fx);
     }, true},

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
         // The designators must stay in the order in which the struct declares its fields. Fields
         // that aren't named keep their defaults.
         ShaftsOfLight(fx, {.radius = 1, .alpha = 30, .fadesIn = true, .isBlue = true});
         MarkWithRipples(fx, "effect\\구체15.bmp", kRingBlueLight);
     }},
    {827, kStatusTicks, {}, [](CVexEffect& fx) {
         PlayOnGround(fx, kDustFilm);
         FaintRipples(fx, kRingYellowLight);
     }},
    {828, kStatusTicks, {}, [](CVexEffect& fx) { MarkWithRipples(fx, "effect\\bbbb.bmp", kRingRedLight); }},
    {829, kStatusTicks, {}, [](CVexEffect& fx) {
         // Three films at 0, 120 and 240 degrees. The loop stops before 360, which would put a
         // second film on the first.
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

// The table is local to this file, so its rows get into the catalogue only through this call.
void RegisterJoined() { RegisterRows(kJoinedEffects); }

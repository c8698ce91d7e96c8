// Solids of light, stone and ice: what the family's rows are put together from.
#pragma once

#include "effect/effect_helpers.h"

// cylinders.cpp
void ShowBlueCylinders(CVexEffect& fx);
void ShowHealCylinder(CVexEffect& fx);
void ShowTintedHealCylinders(CVexEffect& fx);
void ShowClosingCylinder(CVexEffect& fx);
void ShowPortalCylinders(CVexEffect& fx);
void ShowYellowBands(CVexEffect& fx);  // one after the other, narrower and narrower
void ShowBandStack(CVexEffect& fx, const char* texture);
void LaunchFadingRing(CVexEffect& fx, float heightSpeed, int ticks);  // in whatever tick
void ShowRisingLights(CVexEffect& fx, const RgbColor& color);         // from 12 ticks on, to 110

// discs_and_domes.cpp
void ShowPulsingRing(CVexEffect& fx);
void ShowRingWithPillars(CVexEffect& fx);
void ShowPortalDisc(CVexEffect& fx);
void ShowBlessing(CVexEffect& fx);
void ShowBlastDome(CVexEffect& fx);
void ShowMagnumBreakRing(CVexEffect& fx);
void LaunchMagnumBreakWave(CVexEffect& fx);  // in whatever tick
void ShowWaterBurst(CVexEffect& fx);

// hit_rings.cpp
void ShowHitRing(CVexEffect& fx);
void ShowTwoLensRings(CVexEffect& fx);
void ShowLensRing(CVexEffect& fx);
void ShowDarkHitRing(CVexEffect& fx);
void ShowYellowHitRing(CVexEffect& fx);
void ShowHitPulse(CVexEffect& fx);
void ShowRedSlash(CVexEffect& fx);
void ShowFalconStrike(CVexEffect& fx);  // as many beams as its level

// spikes.cpp
inline constexpr char kStone[] = "effect\\stone.bmp", kIce[] = "effect\\ice.tga";
void ShowSpikeBurst(CVexEffect& fx, const char* texture);
void ShowSpikeWall(CVexEffect& fx, const char* texture);  // until somebody ends it
void ShowStoneTriad(CVexEffect& fx);
void ShowSpikeField(CVexEffect& fx);
void ShowTremblingSpikes(CVexEffect& fx);
void ShowFrostBurst(CVexEffect& fx);
void ShowFrostTrail(CVexEffect& fx);  // this one and the next run to the target
void ShowIceWalk(CVexEffect& fx, bool isFlickering = false);
void ShowStormShards(CVexEffect& fx);

// whirlwinds.cpp
enum WhirlKind : int {
    kWhirlBlueLight = 0,
    kWhirlSand = 1,
    kWhirlMint = 2,  // it doesn't fade
    kWhirlBlue = 3,
    kWhirlRed = 4,
    kWhirlBlack = 5,
    kWhirlWhite = 6,
    kWhirlPink = 7,
    kWhirlFaint = 8,
    kWhirlPillar = 10,  // slim and tall
    kWhirlBurning = 11,
};
void ShowWhirlwind(CVexEffect& fx, const char* texture, WhirlKind kind);
void ShowGlowingBox(CVexEffect& fx, const char* texture);
void ShowLightFunnels(CVexEffect& fx, const char* texture);

// ivy_and_light_bands.cpp
void ShowIvyRing(CVexEffect& fx, const char* texture, RingPreset color);
void ShowTumblingIvy(CVexEffect& fx, const char* texture);
void ShowSteppingRings(CVexEffect& fx, const char* texture);
void ShowLateGlow(CVexEffect& fx, const char* texture);
void ShowRainbow(CVexEffect& fx, const char* texture);

// shock_sheets.cpp
enum SheetColor : int {  // all but the first end by themselves
    kSheetShock = 0,
    kSheetGreen = 2,
    kSheetBlue = 3,
    kSheetYellow = 4,
    kSheetRed = 5,
    kSheetPink = 6,
    kSheetCyan = 7,
    kSheetWhite = 8,
};
void ShowShockSheets(CVexEffect& fx, const char* texture, SheetColor color);

// light_threads.cpp
enum ThreadKind : int { kRedThreads = 3, kThreadsOfAllColors = 10, kShortThreads = 11, kBlueThreads = 12 };
void ShowLightThreads(CVexEffect& fx, const char* texture, ThreadKind kind);
void ShowThreadsAtTarget(CVexEffect& fx, const char* texture);

// Functions that show solid shapes of light, stone and ice. The effects in `rows.cpp` beside this file call
// them.
#pragma once

#include "effect/effect_helpers.h"

// --- cylinders.cpp
void ShowBlueCylinders(CVexEffect& fx);
void ShowHealCylinder(CVexEffect& fx);
void ShowTintedHealCylinders(CVexEffect& fx);
void ShowClosingCylinder(CVexEffect& fx);
void ShowPortalCylinders(CVexEffect& fx);
void ShowYellowBands(CVexEffect& fx);  // The bands appear one after the other and get narrower.
void ShowBandStack(CVexEffect& fx, const char* texture);
// Launches a ring at each call. Unlike the `Show...` functions, this function doesn't wait for a certain
// frame.
void LaunchFadingRing(CVexEffect& fx, float heightSpeed, int ticks);
void ShowRisingLights(CVexEffect& fx, const RgbColor& color);  // From frame 13 to frame 109.

// --- discs_and_domes.cpp
void ShowPulsingRing(CVexEffect& fx);
void ShowRingWithPillars(CVexEffect& fx);
void ShowPortalDisc(CVexEffect& fx);
void ShowBlessing(CVexEffect& fx);
void ShowBlastDome(CVexEffect& fx);
void ShowMagnumBreakRing(CVexEffect& fx);
// Launches a wave at each call, without waiting for a certain frame.
void LaunchMagnumBreakWave(CVexEffect& fx);
void ShowWaterBurst(CVexEffect& fx);

// --- hit_rings.cpp
void ShowHitRing(CVexEffect& fx);
void ShowTwoLensRings(CVexEffect& fx);
void ShowLensRing(CVexEffect& fx);
void ShowDarkHitRing(CVexEffect& fx);
void ShowYellowHitRing(CVexEffect& fx);
void ShowHitPulse(CVexEffect& fx);
void ShowRedSlash(CVexEffect& fx);
void ShowFalconStrike(CVexEffect& fx);  // One slash for each of the effect's levels.

// --- spikes.cpp
inline constexpr char kStone[] = "effect\\stone.bmp", kIce[] = "effect\\ice.tga";
void ShowSpikeBurst(CVexEffect& fx, const char* texture);
void ShowSpikeWall(CVexEffect& fx, const char* texture);  // Stays until the effect is stopped.
void ShowStoneTriad(CVexEffect& fx);
void ShowSpikeField(CVexEffect& fx);
void ShowTremblingSpikes(CVexEffect& fx);
void ShowFrostBurst(CVexEffect& fx);
// `ShowFrostTrail` and `ShowIceWalk` let spikes run over the ground to the effect's target.
void ShowFrostTrail(CVexEffect& fx);
void ShowIceWalk(CVexEffect& fx, bool isFlickering = false);
void ShowStormShards(CVexEffect& fx);

// --- whirlwinds.cpp
enum WhirlKind : int {
    kWhirlBlueLight = 0,
    kWhirlSand = 1,
    kWhirlMint = 2,  // Doesn't fade out.
    kWhirlBlue = 3,
    kWhirlRed = 4,
    kWhirlBlack = 5,
    kWhirlWhite = 6,
    kWhirlPink = 7,
    kWhirlFaint = 8,
    kWhirlPillar = 10,  // Thin and tall.
    kWhirlBurning = 11,
};
void ShowWhirlwind(CVexEffect& fx, const char* texture, WhirlKind kind);
void ShowGlowingBox(CVexEffect& fx, const char* texture);
void ShowLightFunnels(CVexEffect& fx, const char* texture);

// --- ivy_and_light_bands.cpp
void ShowIvyRing(CVexEffect& fx, const char* texture, RingPreset color);
void ShowTumblingIvy(CVexEffect& fx, const char* texture);
void ShowSteppingRings(CVexEffect& fx, const char* texture);
void ShowLateGlow(CVexEffect& fx, const char* texture);
void ShowRainbow(CVexEffect& fx, const char* texture);

// --- shock_sheets.cpp
// All kinds except the first end by themselves.
enum SheetColor : int {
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

// --- light_threads.cpp
enum ThreadKind : int { kRedThreads = 3, kThreadsOfAllColors = 10, kShortThreads = 11, kBlueThreads = 12 };
void ShowLightThreads(CVexEffect& fx, const char* texture, ThreadKind kind);
void ShowThreadsAtTarget(CVexEffect& fx, const char* texture);

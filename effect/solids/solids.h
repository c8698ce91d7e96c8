// Solids of light, stone and ice: what the family's rows are put together from.
#pragma once

#include "effect/fx.h"

// cylinders.cpp
void BlueCylinders(CVexEffect& fx);
void HealCylinder(CVexEffect& fx);
void TintedHealCylinders(CVexEffect& fx);
void ClosingCylinder(CVexEffect& fx);
void PortalCylinders(CVexEffect& fx);
void YellowBands(CVexEffect& fx);  // one after the other, narrower and narrower
void BandStack(CVexEffect& fx, const char* texture);
void FadingRing(CVexEffect& fx, float heightSpeed, int ticks);  // in whatever tick
void RisingLights(CVexEffect& fx, const RgbColor& color);       // from 12 ticks on, to 110

// discs_and_domes.cpp
void PulsingRing(CVexEffect& fx);
void RingWithPillars(CVexEffect& fx);
void PortalDisc(CVexEffect& fx);
void Blessing(CVexEffect& fx);
void BlastDome(CVexEffect& fx);
void MagnumBreakRing(CVexEffect& fx);
void MagnumBreakStroke(CVexEffect& fx);  // in whatever tick
void WaterBurst(CVexEffect& fx);

// hit_rings.cpp
void HitRing(CVexEffect& fx);
void TwoLensRings(CVexEffect& fx);
void LensRing(CVexEffect& fx);
void DarkHitRing(CVexEffect& fx);
void YellowHitRing(CVexEffect& fx);
void HitPulse(CVexEffect& fx);
void RedSlash(CVexEffect& fx);
void FalconStrike(CVexEffect& fx);  // as many beams as its level

// spikes.cpp
inline constexpr char kStone[] = "effect\\stone.bmp", kIce[] = "effect\\ice.tga";
void SpikeBurst(CVexEffect& fx, const char* texture);
void SpikeWall(CVexEffect& fx, const char* texture);  // until somebody ends it
void StoneTriad(CVexEffect& fx);
void SpikeField(CVexEffect& fx);
void TremblingSpikes(CVexEffect& fx);
void FrostBurst(CVexEffect& fx);
void FrostTrail(CVexEffect& fx);  // this one and the next run to the target
void IceWalk(CVexEffect& fx, bool isFlickering = false);
void StormShards(CVexEffect& fx);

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
void Whirlwind(CVexEffect& fx, const char* texture, WhirlKind kind);
void GlowingBox(CVexEffect& fx, const char* texture);
void LightFunnels(CVexEffect& fx, const char* texture);

// ivy_and_light_bands.cpp
void IvyRing(CVexEffect& fx, const char* texture, RingPreset color);
void TumblingIvy(CVexEffect& fx, const char* texture);
void SteppingRings(CVexEffect& fx, const char* texture);
void LateGlow(CVexEffect& fx, const char* texture);
void Rainbow(CVexEffect& fx, const char* texture);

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
void ShockSheets(CVexEffect& fx, const char* texture, SheetColor color);

// light_threads.cpp
enum ThreadKind : int { kRedThreads = 3, kThreadsOfAllColors = 10, kShortThreads = 11, kBlueThreads = 12 };
void LightThreads(CVexEffect& fx, const char* texture, ThreadKind kind);
void ThreadsAtTarget(CVexEffect& fx, const char* texture);

// Functions that show what flies from the owner to the effect's target. The effects in `rows.cpp` beside this
// file call them.
#pragma once

#include "effect/effect_helpers.h"

// --- fireballs_and_spears.cpp
// Shows as many bolts as the effect's level says, but at most 5. If there would be fewer than `leastBolts`,
// shows `leastBolts`.
void ShowSoulStrike(CVexEffect& fx, const char* sprite, int leastBolts = 0);
void ShowFireBalls(CVexEffect& fx);
// Three salvoes: straight ahead, then a little to either side.
void ShowFireBallSalvoes(CVexEffect& fx, const RgbColor (&colors)[3], bool areLight = false);
void ShowSpears(CVexEffect& fx);
void ShowWaterBall(CVexEffect& fx);
void ShowStreams(CVexEffect& fx, const RgbColor& color);

// --- falling_arrows.cpp: one arrow for each of the effect's levels
void ShowIceArrows(CVexEffect& fx);
void ShowFireArrows(CVexEffect& fx);

// --- wind_blades.cpp
// Several textures form an animation.
void ShowSonicWave(CVexEffect& fx, std::initializer_list<const char*> textures);
void ShowPurpleSlash(CVexEffect& fx, int angle);
void ShowWindBlade(CVexEffect& fx);
void ShowWindVolley(CVexEffect& fx);
void ShowKickWind(CVexEffect& fx);  // Two blades that circle around the effect's target actor.
void ShowKickSword(CVexEffect& fx);
void ShowWindSeals(CVexEffect& fx);  // One seal for each of the effect's levels.

// --- energy_release.cpp
void ShowEnergyRings(CVexEffect& fx);
void ShowEnergySparks(CVexEffect& fx);
void ShowRingsAtTarget(CVexEffect& fx);

// --- flame_and_snow_breath.cpp
void ShowFlameBreath(CVexEffect& fx);
void ShowSnowBreath(CVexEffect& fx);

// --- lightning.cpp
void ShowThunderSparks(CVexEffect& fx, int count);  // Shows 4 * `count` sparks.
void ShowElectricArcs(CVexEffect& fx, int frame, bool isFlickering = false);
void ShowAimedLightning(CVexEffect& fx);
void ShowSweepingArcs(CVexEffect& fx);

// --- streaks.cpp
enum SparkColors : int { kSparksGold, kSparksRed, kSparksBlue };
void ShowBouncingSparks(CVexEffect& fx, SparkColors colors);
struct ThrownStreaks {
    int first, last;         // Four streaks start in each frame from `first` to `last`.
    int delay, delaySpread;  // In ticks.
    float width = 0.1f;
    int alphaSpread = 121;
    int radius = 6, radiusSpread = 6;  // Half of the distance that a streak flies.
    float height = 0.8f;               // The smallest height of the arch, as a multiple of the radius.
    int trail = 4;
    // If true, the streaks are white with a blue halo. If false, they are golden, or blue if `areDrawnOut` is
    // set.
    bool isWhite = true;
    bool areDrawnOut = false;  // The trail has its full length from the beginning.
    // If true, the streaks fly away from the target. If false, they fly in all directions.
    bool fleeTarget = false;
};
void ShowThrownStreaks(CVexEffect& fx, const ThrownStreaks& streaks);
struct GroundStreakLook {
    const char* texture;
    int frames;              // Four streaks start in each of the first `frames` frames.
    int delay, delaySpread;  // In ticks.
    float spread;            // How far from the owner the streaks start, in each direction.
    float width, widthSpread;
    float lift, liftSpread;
    float length, lengthSpread;
    bool getsThere;  // If true, the distance to the target is added to the length.
    RgbColor inner{}, outer{};
    int fadeInStep = 8, fadeOutStep = 4;  // The alpha gained and lost per tick.
    // Each streak is a tube inside another tube. The outer tube is this many times as thick as the inner one.
    // 0: the outer tube is only a little thicker.
    float halo = 0;
    bool isOnTop = false;
};
inline constexpr GroundStreakLook  //
    kCloudStreaks{"effect\\cloud11.tga", 2, 0, 20, 3, 0.25f, 0, 8, 4, 20, 20, false, {255, 255, 55},
                  {255, 255, 200}},
    kArrowStreaks{"effect\\alpha_center.tga", 4, 45, 20, 4, 0.05f, 0, 8, 4, 0, 60, true, {}, {}, 2, 1},
    kArrowRain{"effect\\alpha_center.tga",
               9,
               30,
               110,
               4,
               0.02f,
               0.08f,
               4,
               6,
               0,
               30,
               true,
               {255, 89, 182},
               {255, 89, 182},
               8,
               4,
               2},
    kCloudDash{"effect\\cloud11.tga", 2, 0, 20, 3,   0.25f, 0, 8, 4, 20, 20, false, {55, 55, 255},
               {55, 55, 255},         8, 4, 0,  true};
void ShowGroundStreaks(CVexEffect& fx, const GroundStreakLook& look);

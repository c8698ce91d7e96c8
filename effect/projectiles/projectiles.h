// What flies from its owner to the effect's target: what the family's rows are put together from.
#pragma once

#include "effect/effect_helpers.h"

// fireballs_and_spears.cpp
void ShowSoulStrike(CVexEffect& fx, const char* sprite, int leastBolts = 0);  // a bolt a level
void ShowFireBalls(CVexEffect& fx);
// Straight on, then a little to the right and to the left.
void ShowFireBallSalvoes(CVexEffect& fx, const RgbColor (&colors)[3], bool areLight = false);
void ShowSpears(CVexEffect& fx);
void ShowWaterBall(CVexEffect& fx);
void ShowStreams(CVexEffect& fx, const RgbColor& color);

// falling_arrows.cpp: an arrow a level
void ShowIceArrows(CVexEffect& fx);
void ShowFireArrows(CVexEffect& fx);

// wind_blades.cpp
void ShowSonicWave(CVexEffect& fx, std::initializer_list<const char*> textures);  // several make a film
void ShowPurpleSlash(CVexEffect& fx, int angle);
void ShowWindBlade(CVexEffect& fx);
void ShowWindVolley(CVexEffect& fx);
void ShowKickWind(CVexEffect& fx);  // two that fly round the actor that the effect is aimed at
void ShowKickSword(CVexEffect& fx);
void ShowWindSeals(CVexEffect& fx);  // one a level

// energy_release.cpp
void ShowEnergyRings(CVexEffect& fx);
void ShowEnergySparks(CVexEffect& fx);
void ShowRingsAtTarget(CVexEffect& fx);

// flame_and_snow_breath.cpp
void ShowFlameBreath(CVexEffect& fx);
void ShowSnowBreath(CVexEffect& fx);

// lightning.cpp
void ShowThunderSparks(CVexEffect& fx, int count);  // four times as many
void ShowElectricArcs(CVexEffect& fx, int frame, bool isFlickering = false);
void ShowAimedLightning(CVexEffect& fx);
void ShowSweepingArcs(CVexEffect& fx);

// streaks.cpp
enum SparkColors : int { kSparksGold, kSparksRed, kSparksBlue };
void ShowBouncingSparks(CVexEffect& fx, SparkColors colors);
struct ThrownStreaks {
    int first, last;         // frames: in each four of them
    int delay, delaySpread;  // ticks
    float width = 0.1f;
    int alphaSpread = 121;
    int radius = 6, radiusSpread = 6;  // half as far as they fly
    float height = 0.8f;               // of their arch, at the least, as a part of that
    int trail = 4;
    bool isWhite = true;       // in blue light, else golden
    bool areDrawnOut = false;  // from the start
    bool fleeTarget = false;   // else they fly to all sides
};
void ShowThrownStreaks(CVexEffect& fx, const ThrownStreaks& streaks);
struct GroundStreakLook {
    const char* texture;
    int frames;              // in each four of them
    int delay, delaySpread;  // ticks
    float spread;            // of where they begin, to all sides
    float width, widthSpread;
    float lift, liftSpread;
    float length, lengthSpread;
    bool getsThere;  // as long as the way is, and more
    RgbColor inner{}, outer{};
    int comes = 8, goes = 4;  // alpha a tick
    float halo = 0;           // how many times as thick the outer tube is; 0: a little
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

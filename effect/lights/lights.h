// Small lights: what the family's rows are put together from. They begin with the effect and stay with its
// owner unless they say otherwise.
#pragma once

#include "effect/facing_squares.h"
#include "effect/fx.h"

// sky.cpp
enum SkyKind : int {
    kCloudsBelowTower,  // seen by those who have climbed high above the ground
    kClouds,
    kCloudsAtFeet,
    kFog,
    kDrivenClouds,  // by the wind
    kDarkRedClouds,
    kBlackClouds,
    kRoseClouds,
    kStars,
};
void FollowPlayer(CVexEffect& fx);
void Sky(CVexEffect& fx, SkyKind kind, int count);  // four times as many

// fireworks.cpp
void Fireworks(CVexEffect& fx);
void FireworkSound(CVexEffect& fx);

// orbs.cpp: the effect's level tells how many
enum SphereKind : int {
    kSpiritSpheres,
    kSmallSpheres,
    kBrownSpheres,
    kFireSphere = 10,  // these four begin anywhere, and rise and grow when they are called: see `SphereCall`
    kLightningSphere,
    kWaterSphere,
    kStoneSphere,
};
void Spheres(CVexEffect& fx, SphereKind kind);
void SparkingOrbs(CVexEffect& fx);

// sparks.cpp
void GroundThunder(CVexEffect& fx);
void SparklingAir(CVexEffect& fx, int first, SquareColors colors);  // for 80 ticks from then on
void SparklesAtTarget(CVexEffect& fx);
void RisingSparkles(CVexEffect& fx, SquareColors colors);
void RisingThings(CVexEffect& fx, const char* texture);
void SnowSparkles(CVexEffect& fx);
void Needles(CVexEffect& fx, int count);  // thin rays to all sides, four times as many

// showers.cpp: from the effect's target in all directions
enum ShowerColors : int {
    kShowerSky = 0,
    kShowerGold = 1,
    kShowerThings = 2,  // which face the camera
    kShowerMixed = 3,   // blue, red and green
    kShowerThingsOnTop = 6,
    kShowerBlueThingsOnTop = 7,
};
struct ShowerLook {
    int count = 1;             // of four each
    int least = 0, ticks = 1;  // each begins after so many ticks, or up to so many more
    float size;                // half the diagonal
    ShowerColors colors;
    float grows = 1.5f;  // the sphere that they fly on, a tick
};
void Shower(CVexEffect& fx, const char* texture, const ShowerLook& look);
void FallingPieces(CVexEffect& fx, const char* texture);
void WeddingSparkles(CVexEffect& fx);

// wisps.cpp
void LightMotes(CVexEffect& fx);      // around the owner's feet
void BurstingFlower(CVexEffect& fx);  // whiter motes and petals, in frame 35
enum GlintColors : int {
    kGlintsBlue,
    kGlintsRose,
    kGlintsPink,
    kGlintsRed,
    kGlintsDeepBlue,
    kGlintsAnyRose,  // one of those three
};
void WanderingLights(CVexEffect& fx, GlintColors colors);  // off the owner by the effect's launch offset
void LightBurst(CVexEffect& fx);                           // in frame 30
void SoulWisp(CVexEffect& fx);  // this one and the next leave lights at the actor that the effect is aimed at
enum WispKind : int {
    kBlueWisp,
    kRedWisp,          // the other way round
    kOpposingRedWisp,  // as the blue one
};
void CirclingWisp(CVexEffect& fx, WispKind kind);

// music_notes.cpp
struct MelodyColors {
    RgbColor pale{}, light{};  // of the staves
    RgbColor notes{50, 50, 255};
    RgbColor halo{};
};
inline constexpr MelodyColors kMelodyBlue{.light = {25, 25, 255}, .halo = {5, 5, 255}},
    kMelodyRed{{255, 89, 182}, {255, 25, 25}, {255, 50, 50}}, kMelodyWhite{};
void MelodyLine(CVexEffect& fx, const MelodyColors& colors);  // towards the effect's target
void MelodyNotes(CVexEffect& fx, const MelodyColors& colors);
void MelodyBurst(CVexEffect& fx);
void MelodyHalo(CVexEffect& fx, const MelodyColors& colors);

// glows.cpp
void Bubbles(CVexEffect& fx, int count);  // their size, angle and colour are the effect's parameters
void SpiralColumn(CVexEffect& fx);
void FrostSpikes(CVexEffect& fx);
void TreeOfLight(CVexEffect& fx);

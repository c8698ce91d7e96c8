// Small lights: what the family's rows are put together from. They begin with the effect and stay with its
// owner unless they say otherwise.
#pragma once

#include "effect/billboards.h"
#include "effect/effect_helpers.h"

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
void ShowSky(CVexEffect& fx, SkyKind kind, int count);  // four times as many

// fireworks.cpp
void ShowFireworks(CVexEffect& fx);
void PlayFireworkSound(CVexEffect& fx);

// orbs.cpp: the effect's level tells how many
enum SphereKind : int {
    kSpiritSpheres,
    kSmallSpheres,
    kBrownSpheres,
    kFireSphere = 10,  // these four begin anywhere, and rise and grow when they are called: see `SphereState`
    kLightningSphere,
    kWaterSphere,
    kStoneSphere,
};
void ShowSpheres(CVexEffect& fx, SphereKind kind);
void ShowSparkingOrbs(CVexEffect& fx);

// sparks.cpp
void ShowGroundThunder(CVexEffect& fx);
void ShowSparklingAir(CVexEffect& fx, int first, SquareColors colors);  // for 80 ticks from then on
void ShowSparklesAtTarget(CVexEffect& fx);
void ShowRisingSparkles(CVexEffect& fx, SquareColors colors);
void ShowRisingItems(CVexEffect& fx, const char* texture);
void ShowSnowSparkles(CVexEffect& fx);
void ShowNeedles(CVexEffect& fx, int count);  // thin rays to all sides, four times as many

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
void ShowImageShower(CVexEffect& fx, const char* texture, const ShowerLook& look);
void ShowFallingPieces(CVexEffect& fx, const char* texture);
void ShowWeddingSparkles(CVexEffect& fx);

// wisps.cpp
void ShowMotesAtFeet(CVexEffect& fx);     // around the owner's feet
void ShowBurstingFlower(CVexEffect& fx);  // whiter motes and petals, in frame 35
enum GlintColors : int {
    kGlintsBlue,
    kGlintsRose,
    kGlintsPink,
    kGlintsRed,
    kGlintsDeepBlue,
    kGlintsAnyRose,  // one of those three
};
void ShowWanderingLights(CVexEffect& fx, GlintColors colors);  // off the owner by the effect's launch offset
void ShowLightBurst(CVexEffect& fx);                           // in frame 30
void ShowSoulWisp(
    CVexEffect& fx);  // this one and the next leave lights at the actor that the effect is aimed at
enum WispKind : int {
    kBlueWisp,
    kRedWisp,          // the other way round
    kOpposingRedWisp,  // as the blue one
};
void ShowCirclingWisp(CVexEffect& fx, WispKind kind);

// music_notes.cpp
struct MelodyColors {
    RgbColor pale{}, light{};  // of the staves
    RgbColor notes{50, 50, 255};
    RgbColor halo{};
};
inline constexpr MelodyColors kMelodyBlue{.light = {25, 25, 255}, .halo = {5, 5, 255}},
    kMelodyRed{{255, 89, 182}, {255, 25, 25}, {255, 50, 50}}, kMelodyWhite{};
void ShowMelodyStaves(CVexEffect& fx, const MelodyColors& colors);  // towards the effect's target
void ShowMelodyNotes(CVexEffect& fx, const MelodyColors& colors);
void ShowMelodyBurst(CVexEffect& fx);
void ShowMelodyHalo(CVexEffect& fx, const MelodyColors& colors);

// glows.cpp
void ShowBubbles(CVexEffect& fx, int count);  // their size, angle and colour are the effect's parameters
void ShowSpiralColumn(CVexEffect& fx);
void ShowFrostSpikes(CVexEffect& fx);
void ShowTreeOfLight(CVexEffect& fx);

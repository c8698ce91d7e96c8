// Functions that show small lights. The effects in `rows.cpp` beside this file call them. Unless a comment
// says otherwise, the lights appear when the effect starts, and stay with the effect's owner.
#pragma once

#include "effect/billboards.h"
#include "effect/effect_helpers.h"
#include "world/weather/weather.h"

// --- sky.cpp
void FollowPlayer(CVexEffect& fx);
void ShowSky(CVexEffect& fx, SkyKind kind, int count);  // Shows 4 * `count` clouds or stars.

// --- fireworks.cpp
void ShowFireworks(CVexEffect& fx);
void PlayFireworkSound(CVexEffect& fx);

// --- orbs.cpp: the effect's level is the number of spheres
enum SphereKind : int {
    kSpiritSpheres,
    kSmallSpheres,
    kBrownSpheres,
    // The following four start at a random angle. They rise and grow while `SphereState::isRaised` is set.
    kFireSphere = 10,
    kLightningSphere,
    kWaterSphere,
    kStoneSphere,
};
void ShowSpheres(CVexEffect& fx, SphereKind kind);
void ShowSparkingOrbs(CVexEffect& fx);

// --- sparks.cpp
void ShowGroundThunder(CVexEffect& fx);
// Lasts for 80 ticks from the frame `first` on.
void ShowSparklingAir(CVexEffect& fx, int first, SquareColors colors);
void ShowSparklesAtTarget(CVexEffect& fx);
void ShowRisingSparkles(CVexEffect& fx, SquareColors colors);
void ShowRisingItems(CVexEffect& fx, const char* texture);
void ShowSnowSparkles(CVexEffect& fx);
void ShowNeedles(CVexEffect& fx, int count);  // Shows 4 * `count` thin rays in all directions.

// --- showers.cpp: pieces that fly from the effect's target in all directions
enum ShowerColors : int {
    kShowerSky = 0,
    kShowerGold = 1,
    kShowerThings = 2,  // Items that always face the camera.
    kShowerMixed = 3,   // Blue, red and green.
    kShowerThingsOnTop = 6,
    kShowerBlueThingsOnTop = 7,
};
struct ShowerLook {
    int count = 1;             // Shows 4 * `count` pieces.
    int least = 0, ticks = 1;  // Each piece starts after `least` ticks, or up to `ticks` later.
    float size;                // Half of the diagonal.
    ShowerColors colors;
    float speed = 1.5f;  // How far the pieces fly per tick.
};
void ShowImageShower(CVexEffect& fx, const char* texture, const ShowerLook& look);
void ShowFallingPieces(CVexEffect& fx, const char* texture);
void ShowWeddingSparkles(CVexEffect& fx);

// --- wisps.cpp
void ShowMotesAtFeet(CVexEffect& fx);
void ShowBurstingFlower(CVexEffect& fx);  // White motes and petals, in frame 35.
enum GlintColors : int {
    kGlintsBlue,
    kGlintsRose,
    kGlintsPink,
    kGlintsRed,
    kGlintsDeepBlue,
    kGlintsAnyRose,  // Rose, pink or red, at random.
};
// The lights start at `CVexEffect::m_launchOffset`, relative to the owner.
void ShowWanderingLights(CVexEffect& fx, GlintColors colors);
void ShowLightBurst(CVexEffect& fx);  // Starts in frame 30.
// `ShowSoulWisp` and `ShowCirclingWisp` leave lights at the effect's target actor. If the effect has no
// target actor, the lights are at the owner.
void ShowSoulWisp(CVexEffect& fx);
enum WispKind : int {
    kBlueWisp,
    kRedWisp,          // Circles in the opposite direction to the other two.
    kOpposingRedWisp,  // Circles in the same direction as the blue wisp.
};
void ShowCirclingWisp(CVexEffect& fx, WispKind kind);

// --- music_notes.cpp
struct MelodyColors {
    RgbColor pale{}, light{};  // The colours of the staves.
    RgbColor notes{50, 50, 255};
    RgbColor halo{};
};
inline constexpr MelodyColors kMelodyBlue{.light = {25, 25, 255}, .halo = {5, 5, 255}},
    kMelodyRed{{255, 89, 182}, {255, 25, 25}, {255, 50, 50}}, kMelodyWhite{};
void ShowMelodyStaves(CVexEffect& fx, const MelodyColors& colors);  // Towards the effect's target.
void ShowMelodyNotes(CVexEffect& fx, const MelodyColors& colors);
void ShowMelodyBurst(CVexEffect& fx);
void ShowMelodyHalo(CVexEffect& fx, const MelodyColors& colors);

// --- glows.cpp
// The effect's parameters (`CVexEffect::m_params`) set the size, direction and colour of the bubbles.
void ShowBubbles(CVexEffect& fx, int count);
void ShowSpiralColumn(CVexEffect& fx);
void ShowFrostSpikes(CVexEffect& fx);
void ShowTreeOfLight(CVexEffect& fx);

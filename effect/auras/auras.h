// What lies at a character's feet, surrounds him or hangs over his view, often for as long as a status lasts:
// what the family's rows are put together from. All of it begins with the effect and stays with its owner,
// unless it says otherwise.
#pragma once

#include "effect/effect_helpers.h"
#include "effect/ground_squares.h"

// --- ground_circles.cpp

struct MagicCircleLook {
    GroundColor color{.blend = kCover};
    float radius = 30;
    int alpha = 200;
    int startAngle = 0;
    float height = 0.5f;
    bool turnsBack = false;
    bool isSized = false;  // by the effect's first parameter, if it has one
};
inline constexpr MagicCircleLook  //
    kMagicCircle{},
    kCircleShadow{.alpha = 50, .startAngle = 358, .height = 0.4f}, kWideMagicCircle{.radius = 40},
    kWideCircleShadow{.radius = 40, .alpha = 50, .startAngle = 358, .height = 0.4f},
    kBlueMagicCircle{.color = {{55, 55, 255}}, .radius = 40, .alpha = 250, .isSized = true},
    kBackwardMagicCircle{
        .color = {{55, 55, 255}}, .radius = 40, .alpha = 250, .turnsBack = true, .isSized = true},
    kGreenMagicCircle{.color = {{105, 225, 105}}, .alpha = 250};
void ShowMagicCircle(CVexEffect& fx, const char* texture, const MagicCircleLook& look);

// Two breathing pictures, one shrinking while the other grows.
struct HaloLook {
    GroundColor color{};
    float radius = 15;
    int alpha = 200;
};
inline constexpr HaloLook kFaintWideHalo{.radius = 46, .alpha = 25},
    kBlueHalo{.color = {{35, 35, 255}}, .radius = 24};
void ShowHalo(CVexEffect& fx, const char* texture, const HaloLook& look = {});

struct FloorMarkLook {
    GroundColor color{};
    float radius = 7;
    int alpha = 100;
    int startAngle = 0;
    int turn = 0;    // degrees a tick
    int breath = 3;  // the same
};
inline constexpr FloorMarkLook kSpinningMark{.radius = 12, .alpha = 200, .turn = 6};
void ShowFloorMark(CVexEffect& fx, const char* texture, const FloorMarkLook& look = {});

void ShowFootprint(CVexEffect& fx, const char* texture, bool isGlowing = false);
void ShowMagicTarget(CVexEffect& fx);  // lies on the cells around the place where it began

// --- ground_animations.cpp

struct GroundAnimation {
    const char* pictures;  // "%02d" is the number
    int first, last;
    bool isStill = false;  // then its size and direction are the effect's first two parameters
};
inline constexpr GroundAnimation kDustAnimation{"effect\\dust%02d.bmp", 1, 9},
    kFlameAnimation{"effect\\torch_red%02d.bmp", 1, 13}, kWaterAnimation{"effect\\W_c_%02d.tga", 0, 50, true};
void ShowGroundAnimation(CVexEffect& fx, const GroundAnimation& film, int startAngle = 0);
void ShowCompassDisc(CVexEffect& fx, const char* texture, const char* otherTexture);

// --- aura_flames.cpp: they flare up by fours

struct FlameColors {
    RgbColor large;
    RgbColor small, glow, halo;  // small ones glow in three
};
inline constexpr FlameColors  //
    kBlueFlames{{100, 100, 255}, {100, 100, 255}, {0, 0, 120}, {0, 0, 120}},
    kGreyFlames{{90, 90, 80}, {90, 90, 80}, {60, 60, 50}, {30, 30, 20}},
    kRedFlames{{255, 20, 20}, {255, 100, 100}, {120, 0, 0}, {120, 0, 0}};
void ShowAuraFlames(CVexEffect& fx, int fours, const FlameColors& colors);
void ShowSmallAuraFlames(CVexEffect& fx, int fours, const FlameColors& colors);

// --- waterfalls.cpp: they stay where they began

void ShowWaterfall(CVexEffect& fx, bool isAcross, bool isNarrow, bool isOtherWater);
void ShowWaterSpray(CVexEffect& fx, bool isAcross, bool isNarrow);
void ShowLightCurtain(CVexEffect& fx, bool isAcross, bool isFast);
void ShowStandingCurtain(CVexEffect& fx);

// --- glow_motes.cpp

// Motes that rise from the ground.
struct RisingMotes {
    const char* texture;
    int fours = 4;  // of motes
    float size = 0.8f;
    float speed = 0.15f;
    float top = 30;  // they are gone there
    int spread = 0;  // how far they begin from the middle
    RgbColor color{};
    bool isBright = true;
};
void ShowRisingMotes(CVexEffect& fx, const RisingMotes& look);
void ShowFallingMotes(CVexEffect& fx);  // from the owner's hands
void ShowRainingMotes(CVexEffect& fx);  // from a line above him

struct DriftingMotes {
    int fours;
    float size;
    RgbColor color;
};
inline constexpr DriftingMotes kGreenDrift{4, 2.4f, {70, 120, 100}}, kRoseDrift{2, 0.8f, {250, 70, 100}};
void ShowDriftingMotes(CVexEffect& fx, const DriftingMotes& look);

void ShowSwirlingMotes(CVexEffect& fx, const char* texture, int depth, bool isGreen = false);
void ShowFireflies(CVexEffect& fx, const RgbColor& color);
void ShowSingleFirefly(CVexEffect& fx);

// --- shells.cpp and wings.cpp: they turn with the owner

struct GuardShellLook {
    const char* texture;
    const char* outerTexture;
    float radius;
    bool isOrange = false;
    bool turns = false;  // round him
};
void ShowGuardShell(CVexEffect& fx, const GuardShellLook& look);  // he hides behind it
void ShowSphereInFront(CVexEffect& fx);
void ShowConeInFront(CVexEffect& fx, const char* texture);
void ShowCloudsInFront(CVexEffect& fx, const char* texture);
void ShowWings(CVexEffect& fx, const char* texture);
// Where the owner of an element looks, as `VectorToAngle` counts.
int GetOwnerHeading(const CEffectPrim& prim);

// --- veils_and_fog.cpp: they hang over the view

void ShowDarkVeil(CVexEffect& fx, int level);  // 1 to 10: the higher, the less is seen. 0: blacker
enum FogColor : int { kPoisonFog, kRedFlash, kBlueFog };
void ShowFog(CVexEffect& fx, FogColor color);

// --- shockwaves.cpp

void ShowBladeShockwave(CVexEffect& fx, const char* texture);
void ShowKiteShockwave(CVexEffect& fx, const char* texture);
void ShowChevronShockwave(CVexEffect& fx, const char* texture);  // towards the owner, as the next one
void ShowBendingShockwave(CVexEffect& fx, const char* texture);
void ShowStreamingShockwave(CVexEffect& fx, const char* texture);

// --- needles.cpp

struct NeedleColors {
    RgbColor inner, outer;
};
inline constexpr NeedleColors kRedNeedles{{0, 250, 250}, {250, 0, 0}},
    kGoldNeedles{{250, 250, 250}, {250, 250, 0}}, kRoseNeedles{{250, 100, 100}, {255, 166, 210}},
    kBlueNeedles{{200, 200, 255}, {5, 5, 255}};
void ShowHomingNeedles(CVexEffect& fx, const char* texture, const NeedleColors& colors);

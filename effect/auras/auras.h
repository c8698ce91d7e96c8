// Functions that show circles at a character's feet, shells and lights around the character, and darkness or
// fog over the player's view. The effects in `rows.cpp` beside this file call them. Many of these effects
// last as long as a status. Unless a comment says otherwise, everything appears when the effect starts, and
// stays with the effect's owner.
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
    // If true, the effect's first parameter (`CVexEffect::m_params`) sets the radius. If that parameter is 0,
    // `radius` is used.
    bool isSized = false;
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

// Two pulsing images on the ground at the owner's feet. One shrinks while the other grows.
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
    int turn = 0;  // In degrees per tick.
    // The speed of the swelling and shrinking, in degrees per tick. A full cycle has 360 degrees.
    int breath = 3;
};
inline constexpr FloorMarkLook kSpinningMark{.radius = 12, .alpha = 200, .turn = 6};
void ShowFloorMark(CVexEffect& fx, const char* texture, const FloorMarkLook& look = {});

void ShowFootprint(CVexEffect& fx, const char* texture, bool isGlowing = false);
// Shows a mark that lies on the cells around the position where the effect started.
void ShowMagicTarget(CVexEffect& fx);

// --- ground_animations.cpp

struct GroundAnimation {
    // The names of the textures. "%02d" stands for the number of the texture.
    const char* pictures;
    int first, last;
    // If true, the image doesn't turn, and the effect's first two parameters (`CVexEffect::m_params`) set its
    // size and direction.
    bool isStill = false;
};
inline constexpr GroundAnimation kDustAnimation{"effect\\dust%02d.bmp", 1, 9},
    kFlameAnimation{"effect\\torch_red%02d.bmp", 1, 13}, kWaterAnimation{"effect\\W_c_%02d.tga", 0, 50, true};
void ShowGroundAnimation(CVexEffect& fx, const GroundAnimation& film, int startAngle = 0);
void ShowCompassDisc(CVexEffect& fx, const char* texture, const char* otherTexture);

// --- aura_flames.cpp: `groupCount` is the number of groups of four flames

struct FlameColors {
    RgbColor large;
    RgbColor small, glow, halo;  // Small flames are drawn in three colours.
};
inline constexpr FlameColors  //
    kBlueFlames{{100, 100, 255}, {100, 100, 255}, {0, 0, 120}, {0, 0, 120}},
    kGreyFlames{{90, 90, 80}, {90, 90, 80}, {60, 60, 50}, {30, 30, 20}},
    kRedFlames{{255, 20, 20}, {255, 100, 100}, {120, 0, 0}, {120, 0, 0}};
void ShowAuraFlames(CVexEffect& fx, int groupCount, const FlameColors& colors);
void ShowSmallAuraFlames(CVexEffect& fx, int groupCount, const FlameColors& colors);

// --- waterfalls.cpp: water and light stay where the effect started

void ShowWaterfall(CVexEffect& fx, bool isAcross, bool isNarrow, bool isOtherWater);
void ShowWaterSpray(CVexEffect& fx, bool isAcross, bool isNarrow);
void ShowLightCurtain(CVexEffect& fx, bool isAcross, bool isFast);
void ShowStandingCurtain(CVexEffect& fx);

// --- glow_motes.cpp

// Motes that rise from the ground.
struct RisingMotes {
    const char* texture;
    int groupCount = 4;  // Groups of four motes.
    float size = 0.8f;
    float speed = 0.15f;
    float top = 30;  // The height at which the motes have faded out.
    int spread = 0;  // The width of the area in which the motes start.
    RgbColor color{};
    bool isBright = true;
};
void ShowRisingMotes(CVexEffect& fx, const RisingMotes& look);
void ShowFallingMotes(CVexEffect& fx);  // From a point high above the owner.
void ShowRainingMotes(CVexEffect& fx);  // From a line high above the owner.

struct DriftingMotes {
    int groupCount;
    float size;
    RgbColor color;
};
inline constexpr DriftingMotes kGreenDrift{4, 2.4f, {70, 120, 100}}, kRoseDrift{2, 0.8f, {250, 70, 100}};
void ShowDriftingMotes(CVexEffect& fx, const DriftingMotes& look);

void ShowSwirlingMotes(CVexEffect& fx, const char* texture, int depth, bool isGreen = false);
void ShowFireflies(CVexEffect& fx, const RgbColor& color);
void ShowSingleFirefly(CVexEffect& fx);

// --- shells.cpp and wings.cpp: shells and wings turn with the owner, unless a comment says otherwise

struct GuardShellLook {
    const char* texture;
    const char* outerTexture;
    float radius;
    bool isOrange = false;
    // If true, the shell circles the owner all the time, instead of turning with the owner.
    bool turns = false;
};
void ShowGuardShell(CVexEffect& fx, const GuardShellLook& look);  // A shield of light in front of the owner.
void ShowSphereInFront(CVexEffect& fx);
void ShowConeInFront(CVexEffect& fx, const char* texture);
void ShowCloudsInFront(CVexEffect& fx, const char* texture);
void ShowWings(CVexEffect& fx, const char* texture);
// Returns the direction in which the owner of the effect looks, in degrees: 0 is east, 90 is north.
int GetOwnerHeading(const CEffectPrim& prim);

// --- veils_and_fog.cpp: they cover the player's view

// Makes everything dark except a clearing around the owner. The higher the level (1 to 10), the smaller the
// clearing. Level 0 has the same clearing as level 9, but is darker.
void ShowDarkVeil(CVexEffect& fx, int level);
enum FogColor : int { kPoisonFog, kRedFlash, kBlueFog };
void ShowFog(CVexEffect& fx, FogColor color);

// --- shockwaves.cpp

void ShowBladeShockwave(CVexEffect& fx, const char* texture);
void ShowKiteShockwave(CVexEffect& fx, const char* texture);
// The arrows of `ShowChevronShockwave` and `ShowBendingShockwave` move towards the owner.
void ShowChevronShockwave(CVexEffect& fx, const char* texture);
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

// Functions that show rings of light. The effects in `rows.cpp` beside this file call them. Unless a comment
// says otherwise, the rings appear when the effect starts, and stay with the effect's owner.
#pragma once

#include "effect/effect_helpers.h"

// --- magic_rings.cpp
// A magic ring consists of a tall ring of light (the curtain) and three crescents that turn around it.
struct MagicRingLook {
    RingPreset color = kRingWhite;
    bool isCurtain = false;  // Shows only the curtain, without the crescents.
    bool isPulsing = false;
};
inline constexpr MagicRingLook kPlainRing{}, kRedRing{kRingRoseLight}, kPaleBlueRing{kRingPaleBlue},
    kTallRing{kRingFaint, true}, kPulsingRing{.isPulsing = true};
// Launches a ring at each call. Unlike the `Show...` functions, this function doesn't wait for a certain
// frame.
void CreateMagicRing(CVexEffect& fx, const char* texture, const MagicRingLook& look);
void ShowStandingRings(CVexEffect& fx, const char* texture, RingPreset color);
void ShowWideStandingRings(CVexEffect& fx, const char* texture);
void ShowLayeredRings(CVexEffect& fx, const char* texture);
void ShowSmallMagicRing(CVexEffect& fx, const char* texture);
void ShowShrinkingRings(CVexEffect& fx, const char* texture);

// --- casting_circles.cpp
enum CircleKind : int { kUsualCircle, kHighCircle, kLowCircle };
void ShowCastingCircle(CVexEffect& fx, const char* texture, RingPreset color, CircleKind kind = kUsualCircle);
void ShowTwoColoredCircle(CVexEffect& fx, const char* texture, const char* paleTexture);
void ShowBlinkingCircle(CVexEffect& fx, const char* texture);

// --- ring_stacks.cpp
enum StackKind : int {
    kUsualStack = 0,
    kSoftStack = 1,
    kLowStack = 2,
    kBlueStack = 3,  // `kBlueStack` and `kBriefStack` fade out sooner than the others.
    kBriefStack = 4,
};
void ShowRingStack(CVexEffect& fx, const char* texture, StackKind kind = kUsualStack);
void ShowHeldRingStack(CVexEffect& fx, const char* texture);
void ShowRingPulse(CVexEffect& fx, const char* texture, RingPreset color = kRingWhite);
void ShowSpreadingRings(CVexEffect& fx, const char* texture);
void ShowWideRingBands(CVexEffect& fx, const char* texture);
void ShowRingCurtains(CVexEffect& fx, const char* texture, RingPreset color, bool isWide = false);
void ShowTiltedCurtains(CVexEffect& fx, const char* texture);
void ShowTwirl(CVexEffect& fx, const char* texture, RingPreset color);

// --- healing_columns.cpp
void ShowHeal(CVexEffect& fx);
void ShowStrongHeal(CVexEffect& fx);
void ShowSoftHeal(CVexEffect& fx);
void ShowShortHeal(CVexEffect& fx);
void ShowRefresh(CVexEffect& fx);
void ShowTeleportRings(CVexEffect& fx);
void ShowTeleportColumn(CVexEffect& fx);
void ShowGlassWall(CVexEffect& fx);
void ShowGrowingGlassWall(CVexEffect& fx, bool isLow = false);
void ShowTripleHalo(CVexEffect& fx, const char* texture);

// --- portals.cpp
void ShowReadyPortal(CVexEffect& fx);
void ShowPortalPulse(CVexEffect& fx);  // Ripples every 100 ticks, which don't follow the owner.
void ShowFaintRipples(CVexEffect& fx, RingPreset color);  // Paler ripples, which follow the owner.
void ShowMagicPortal(CVexEffect& fx, bool isRed = false);
void ShowMagicAura(CVexEffect& fx);
void ShowPortalFlash(CVexEffect& fx);
void ShowHeartOfRings(CVexEffect& fx, const char* texture);

// --- cloud_fans.cpp
struct CloudFanLook {
    float height, heightStep;  // There are four fans. The steps are from one fan to the next.
    float radius, radiusStep;
    float randomRadius = 0;  // Up to this much is added to the radius.
    RingPreset color = kRingWhiteLight;
    bool spreadsWide = false;
};
inline constexpr CloudFanLook kHighWhirl{
    .height = 48, .heightStep = -5, .radius = 14, .radiusStep = -2, .spreadsWide = true},
    kLowWhirl{.height = 28, .heightStep = -5, .radius = 6, .radiusStep = -1, .spreadsWide = true};
void ShowCloudFan(CVexEffect& fx, const CloudFanLook& look);
void ShowHealingClouds(CVexEffect& fx);
// This function and the next one launch their clouds at once, at the effect's position.
void LaunchPortalClouds(CVexEffect& fx, RingPreset color);
void LaunchAuraClouds(CVexEffect& fx);

// --- bubble_rings.cpp
void ShowBubbleColumn(CVexEffect& fx);
void ShowBubblesAtFeet(CVexEffect& fx);
void ShowDriftingBubbles(CVexEffect& fx);
void ShowColoredBubbles(CVexEffect& fx, RingPreset color);  // With `kRingRedLight`, shows flames.

// --- closing_rings.cpp
void ShowSpiritRings(CVexEffect& fx, const char* texture);
void ShowSurgingRings(CVexEffect& fx, const char* texture);

// --- fins.cpp
// Fins are lights that shoot away over the ground in all directions.
void ShowGreenFins(CVexEffect& fx);
// The fins appear in this frame of the effect, and don't follow the owner.
void ShowBlueFins(CVexEffect& fx, int frame);
void ShowSlowBlueFins(CVexEffect& fx);
// The fins appear in frame 65, when the angel of the same effect is fully visible.
void ShowAngelFins(CVexEffect& fx);

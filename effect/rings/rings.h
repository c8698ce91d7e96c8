// Rings of light: what the family's rows are put together from. They stay with their owner, and begin with
// the effect unless they say otherwise.
#pragma once

#include "effect/fx.h"

// magic_rings.cpp
struct MagicRingLook {
    RingPreset color = kRingWhite;
    bool isCurtain = false;  // only that around the others
    bool isPulsing = false;
};
inline constexpr MagicRingLook kPlainRing{}, kRedRing{kRingRoseLight}, kPaleBlueRing{kRingPaleBlue},
    kTallRing{kRingFaint, true}, kPulsingRing{.isPulsing = true};
void CreateMagicRing(CVexEffect& fx, const char* texture, const MagicRingLook& look);  // in whatever tick
void StandingRings(CVexEffect& fx, const char* texture, RingPreset color);
void WideStandingRings(CVexEffect& fx, const char* texture);
void LayeredRings(CVexEffect& fx, const char* texture);
void SmallMagicRing(CVexEffect& fx, const char* texture);
void ShrinkingRings(CVexEffect& fx, const char* texture);

// casting_circles.cpp
enum CircleKind : int { kUsualCircle, kHighCircle, kLowCircle };
void CastingCircle(CVexEffect& fx, const char* texture, RingPreset color, CircleKind kind = kUsualCircle);
void TwoColoredCircle(CVexEffect& fx, const char* texture, const char* paleTexture);
void BlinkingCircle(CVexEffect& fx, const char* texture);

// ring_stacks.cpp
enum StackKind : int {
    kUsualStack = 0,
    kSoftStack = 1,
    kLowStack = 2,
    kBlueStack = 3,  // this one and the next fade sooner
    kBriefStack = 4,
};
void RingStack(CVexEffect& fx, const char* texture, StackKind kind = kUsualStack);
void HeldRingStack(CVexEffect& fx, const char* texture);
void RingPulse(CVexEffect& fx, const char* texture, RingPreset color = kRingWhite);
void SpreadingRings(CVexEffect& fx, const char* texture);
void WideRingBands(CVexEffect& fx, const char* texture);
void Curtains(CVexEffect& fx, const char* texture, RingPreset color, bool isWide = false);
void TiltedCurtains(CVexEffect& fx, const char* texture);
void Twirl(CVexEffect& fx, const char* texture, RingPreset color);

// healing_columns.cpp
void Heal(CVexEffect& fx);
void HealWell(CVexEffect& fx);
void HealSoftly(CVexEffect& fx);
void HealShortly(CVexEffect& fx);
void Refresh(CVexEffect& fx);
void TeleportRings(CVexEffect& fx);
void TeleportColumn(CVexEffect& fx);
void GlassWall(CVexEffect& fx);
void GrowingGlassWall(CVexEffect& fx, bool isLow = false);
void TripleHalo(CVexEffect& fx, const char* texture);

// portals.cpp
void ReadyPortal(CVexEffect& fx);
void PortalPulse(CVexEffect& fx);                     // every 100 ticks; it stays where it is
void FaintRipples(CVexEffect& fx, RingPreset color);  // the same, paler, and with the owner
void MagicPortal(CVexEffect& fx, bool isRed = false);
void MagicAura(CVexEffect& fx);
void PortalFlash(CVexEffect& fx);
void HeartOfRings(CVexEffect& fx, const char* texture);

// cloud_fans.cpp
struct CloudFanLook {
    float height, heightStep;  // of four fans
    float radius, radiusStep;
    float randomRadius = 0;  // up to so much more
    RingPreset color = kRingWhiteLight;
    bool spreadsWide = false;
};
inline constexpr CloudFanLook kHighWhirl{
    .height = 48, .heightStep = -5, .radius = 14, .radiusStep = -2, .spreadsWide = true},
    kLowWhirl{.height = 28, .heightStep = -5, .radius = 6, .radiusStep = -1, .spreadsWide = true};
void CloudFan(CVexEffect& fx, const CloudFanLook& look);
void HealingClouds(CVexEffect& fx);
void PortalClouds(CVexEffect& fx, RingPreset color);  // this one and the next now, where the effect is
void AuraClouds(CVexEffect& fx);

// bubble_rings.cpp
void BubbleColumn(CVexEffect& fx);
void BubblesAtFeet(CVexEffect& fx);
void DriftingBubbles(CVexEffect& fx);
void ColouredBubbles(CVexEffect& fx, RingPreset color);  // the red ones burn

// closing_rings.cpp
void SpiritRings(CVexEffect& fx, const char* texture);
void SurgingRings(CVexEffect& fx, const char* texture);

// fins.cpp
void GreenFins(CVexEffect& fx);
void BlueFins(CVexEffect& fx, int frame);  // stay where they began
void SlowBlueFins(CVexEffect& fx);
void AngelFins(CVexEffect& fx);  // late, when an angel has come down

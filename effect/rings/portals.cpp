// Portals: columns with ripples on the ground and clouds around them. Also a heart of small rings.
#include "effect/rings/ring_types.h"
#include "effect/rings/rings.h"

// Repeats the hum every 14 frames for as long as it is called, but launches the ripples just once.
void ShowReadyPortal(CVexEffect& fx) {
    constexpr int kHums = 14;
    if (IsFrameMultipleOf(fx, kHums)) {
        FollowOwner(fx);
        // Passes the current frame as the frame to play in, so that the sound starts at every
        // repeat and not only in frame 0.
        PlaySoundAtEffect(fx, fx.GetFrame(), "effect\\EF_ReadyPortal.wav");
    }
    if (IsAtFrame(fx, 0)) LaunchRipples(fx, "effect\\ring_blue.tga", kRingWhiteLight, kRipplesEndSoon);
}

// Starts new ripples every 100 frames and leaves the position of the effect as it is.
void ShowPortalPulse(CVexEffect& fx) {
    if (IsFrameMultipleOf(fx, 100))
        LaunchRipples(fx, "effect\\ring_white.tga", kRingGrassLight, kRipplesEndSoon);
}

void ShowFaintRipples(CVexEffect& fx, RingPreset color) {
    FollowOwner(fx);
    if (IsFrameMultipleOf(fx, 100)) LaunchRipples(fx, "effect\\ring_white.tga", color, kRipplesFaint);
}

// Builds the portal over three frames: the column first, then the ripples, then the clouds. One
// color ties the three together.
void ShowMagicPortal(CVexEffect& fx, bool isRed) {
    constexpr float kHeight = 50;
    const RingPreset color = isRed ? kRingPinkLight : kRingBlueLight;
    if (IsAtFrame(fx, 0))
        LaunchColumn(fx, isRed ? "effect\\ring_red.tga" : "effect\\magic_violet.tga", color,
                     {{kHeight, Random(360), 4}, {kHeight, Random(360), 3}, {kHeight, Random(360), 2}},
                     kBandRises);
    // The position is updated only here, so the column of frame 0 is launched before the effect
    // has followed the owner.
    if (IsAtFrame(fx, 1)) {
        FollowOwner(fx);
        LaunchRipples(fx, isRed ? "effect\\ring_red.tga" : "effect\\ring_blue.tga", color,
                      isRed ? kRipplesClose : kRipplesLast);
    }
    if (IsAtFrame(fx, 2)) LaunchPortalClouds(fx, color);
}

// Higher and wider than the portal, and without ripples. The clouds come in frame 2 and, unlike
// those of a portal, are exempt from the late fade.
void ShowMagicAura(CVexEffect& fx) {
    constexpr float kHeight = 80;
    if (IsAtFrame(fx, 0))
        LaunchColumn(fx, "effect\\magic_violet.tga", kRingBlueLight,
                     {{kHeight, Random(360), 7}, {kHeight, Random(360), 5.5f}, {kHeight, Random(360), 4}},
                     kBandRisesSoftly);
    if (IsAtFrame(fx, 2)) LaunchAuraClouds(fx);
}

void ShowPortalFlash(CVexEffect& fx) {
    FollowOwner(fx);
    PlaySoundAtEffect(fx, 0, "effect\\EF_Portal.wav", -150);
    if (!IsAtFrame(fx, 0)) return;
    // Two upright bands of height 30 stand inside or close to two low ones, which lie almost flat
    // at tilts of 10 and 5.
    LaunchColumn(fx, "effect\\ring_blue.tga", kRingBlueLight,
                 {{30, Random(360), 3.7f},
                  {30, Random(360), 3.4f},
                  {4, Random(360), 3.6f, 10},
                  {4, Random(360), 3.7f, 5}},
                 kBandFlashes);
}

// ---- A heart, which always faces the camera and stays where it started

void ShowHeartOfRings(CVexEffect& fx, const char* texture) {
    // Static, so that the type outlives this call, as the rings go on after it returns.
    static constexpr PrimType kHeartRing{StepColumn, DrawCoarseBands<ColumnBand>, true};
    // Twenty points around the heart, as x and z: from the notch at the top down one side to the
    // tip at z = -16.2, and up the other side.
    constexpr float kOutline[][2] = {
        {0, 9.99f},       {-3.51f, 11.88f},  {-7.83f, 12.96f}, {-12.42f, 11.34f}, {-15.12f, 7.02f},
        {-15.39f, 1.62f}, {-13.77f, -3.24f}, {-10.8f, -7.02f}, {-6.75f, -10.26f}, {-2.7f, -12.69f},
        {0, -16.2f},      {2.97f, -12.69f},  {7.02f, -10.26f}, {11.07f, -7.02f},  {14.04f, -3.24f},
        {15.66f, 1.62f},  {15.39f, 7.02f},   {12.69f, 11.34f}, {8.1f, 12.96f},    {3.78f, 11.88f}};
    if (!IsAtFrame(fx, 0)) return;
    fx.PlaySoundAtOwner(0, "effect\\EF_BeginSpell.wav");
    // Launches one ring for every point, twenty in the same frame. Each consists of a slightly
    // leaning outer band and a higher one inside it.
    for (const auto& [x, z] : kOutline) {
        CEffectPrim& ring = LaunchBands<ColumnBand>(fx, kHeartRing, texture, kRingPinkLight,
                                                    {{12, Random(360), 2.3f, 86}, {25, Random(360), 2}});
        // The bands are laid out around the ring's own centre; the offset alone moves them to
        // their place in the outline.
        ring.m_offset = {x, 0, z};
    }
}

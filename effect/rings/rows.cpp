/*
 * Connects effect numbers to the functions that show rings, bubbles, clouds and fins. Each row of
 * the table holds a number, a length, an optional animation and a function that takes the running
 * effect. That function is called again as the effect's frames go by, so whatever must happen once
 * needs a frame test, either here or in the function it calls. The helpers before the table add
 * sounds, owner colors, visual flags or camera shake to the functions from `rings.h`. They keep no
 * state of their own: timing comes from the effect's frame counter, and some results are written
 * to the owner.
 */
#include "effect/catalogue.h"
#include "effect/rings/rings.h"

namespace {

// Names for the `bool` arguments in the table, so that rows 247 and 341 can be read without
// looking up the parameters.
constexpr bool kWide = true, kRed = true;

// The effect is told to follow its owner on every call, so that line has to stay before the frame
// test. The sound and the ring belong to frame 0 only.
void ShowMagicRingWithSound(CVexEffect& fx, const char* texture, const MagicRingLook& look) {
    FollowOwner(fx);
    // `CreateMagicRing` launches another ring at each call. Without this test, an effect of 40
    // frames would pile up a new ring in every frame.
    if (!IsAtFrame(fx, 0)) return;
    PlaySoundAtEffect(fx, 0, "effect\\EF_BeginSpell.wav");
    CreateMagicRing(fx, texture, look);
}

// Needs no frame test of its own, because `ShowCastingCircle` chooses the moment of launch itself.
// Row 826 calls that function directly, and so does without both the sound and the call to
// `FollowOwner`. Only row 911 passes a sound height, -100.
void ShowCastingCircleWithSound(CVexEffect& fx, const char* texture, RingPreset color,
                                float soundHeight = 0) {
    FollowOwner(fx);
    PlaySoundAtEffect(fx, 0, "effect\\EF_BeginSpell.wav", soundHeight);
    ShowCastingCircle(fx, texture, color);
}

void ShowBlinkingCast(CVexEffect& fx) {
    // The flag is added in two frames out of five: 0, 1, 5, 6, 10, 11 and so on. Together with the
    // new random tint at each call, this makes the owner flicker.
    if (fx.GetFrame() % 5 < 2) AddVisualFlag(fx, kVisualAdditive);
    TintOwner(fx, RandomColor());
    PlaySoundAtListener(fx, 0, "effect\\EF_BeginSpell.wav");
    ShowBlinkingCircle(fx, "effect\\ring_white.tga");
}

// Shows the same blue circle as row 441, and asks for a turn of the owner by 12 at each call.
void ShowSpinInCircle(CVexEffect& fx) {
    ShowCastingCircleWithSound(fx, "effect\\ring_blue.tga", kRingBlueLight);
    TurnOwner(fx, 12);
}

// Combines layered rings with a halo on the owner that slowly brightens and dims. The halo is
// computed afresh from the frame number at each call, so no brightness has to be remembered
// between calls.
void ShowLayersOfLight(CVexEffect& fx) {
    constexpr int kBrightest = 200;
    fx.PlaySoundAtOwner(5, "effect\\T_안락한마법.wav");
    if (AddVisualFlag(fx, kVisualOutline)) {
        const int frame = fx.GetFrame();
        // The smaller value wins, which gives a rise up to frame 200 and a fall after it: 50 in
        // frame 50, 200 in frame 200, and 50 again in frame 350. Row 488 is 400 frames long, twice
        // `kBrightest`, so the result stays between 0 and 200 and fits into eight bits. Change the
        // two numbers together.
        fx.m_owner->m_haloAlpha = static_cast<std::uint8_t>(std::min(frame, 2 * kBrightest - frame));
    }
    ShowLayeredRings(fx, "effect\\ring_blue.tga");
}

// Rows 172 to 179 share this function and differ only in the texture. The ring is launched once,
// plays no sound and isn't told to follow the owner. `kTallRing` leaves out the crescents, so just
// the curtain appears.
void ShowRingOnGround(CVexEffect& fx, const char* texture) {
    if (IsAtFrame(fx, 0)) CreateMagicRing(fx, texture, kTallRing);
}

// The camera shake is tied to frame 5, while the ring keeps its own timing in
// `ShowSmallMagicRing`.
void ShowDarkFire(CVexEffect& fx) {
    ShakeCameraAtFrame(fx, 5);
    ShowSmallMagicRing(fx, "effect\\ring_black.tga");
}

// Shows two layers at once: the curtains made of bands, and the animation `providence.str` that
// row 248 supplies. The animation is advanced here, next to the curtains.
void ShowProvidence(CVexEffect& fx) {
    ShowTiltedCurtains(fx, "effect\\ring_yellow.tga");
    fx.StepStrDefault();
}

// Row 834 shows the same green fins alone. This function adds the animation that row 337 supplies,
// and steps it by its index, 0.
void ShowJobLevelUp(CVexEffect& fx) {
    ShowGreenFins(fx);
    fx.StepStrAnimation(0);
}

void ShowFinsWithSound(CVexEffect& fx) {
    fx.PlaySoundAtOwner(0, "effect\\T_효과음1.wav");
    ShowSlowBlueFins(fx);
}

// The ripples come back every 100 ticks, and the wall grows among them. Both functions do their
// own timing, so they have to be called in every frame and not just in the first.
void ShowGlassPortal(CVexEffect& fx) {
    ShowPortalPulse(fx);
    ShowGrowingGlassWall(fx);
}

// The four fans get the heights 5, 7, 9 and 11. Their radius doesn't change from fan to fan, but
// the random part spreads it between 4.5 and 7.5. Fields that aren't named here keep their
// defaults, such as the light white color.
void ShowWindWalk(CVexEffect& fx) {
    ShowCloudFan(fx, {.height = 5, .heightStep = 2, .radius = 4.5f, .radiusStep = 0, .randomRadius = 3});
    fx.PlaySoundAtOwner(0, "effect\\윈드워크.wav");
    GlowOwner(fx, 5, 25, {220, 250, 220});
}

// A lower and narrower variant of `ShowWindWalk`, without a sound: the heights are 3, 5, 7 and 9,
// and the radius lies between 2.5 and 3.5. The glow is given 65 as its end instead of 25.
void ShowSmallWind(CVexEffect& fx) {
    ShowCloudFan(fx, {.height = 3,
                      .heightStep = 2,
                      .radius = 2.5f,
                      .radiusStep = 0,
                      .randomRadius = 1,
                      .color = kRingYellowLight});
    GlowOwner(fx, 5, 65, {250, 250, 200});
}

void ShowBubbleColumnWithSound(CVexEffect& fx) {
    PlaySoundAtListener(fx, 1, "effect\\EF_BeginSpell.wav");
    ShowBubbleColumn(fx);
}

// Rows 832 and 943 differ only in the color. The flash covers a short span near the start, whereas
// the bubbles are updated in every frame of the effect.
void ShowFlashAndBubbles(CVexEffect& fx, const RgbColor& color) {
    FlashOwner(fx, 4, 52, color);
    // Within the span, the aura is added only in even frames, so it flickers: frame 6 has it,
    // frame 7 doesn't. The limits match those of the flash in the line before, and should change
    // with them.
    if (IsWithinFrames(fx, 4, 52) && IsFrameMultipleOf(fx, 2)) AddVisualFlag(fx, kVisualAura);
    ShowDriftingBubbles(fx);
}

// Rows 936 to 938 use the default kind, and row 886 asks for the blue stack. The echo flag is
// added at each call, but the aura and the glow are limited to the beginning.
void ShowRingStackWithEcho(CVexEffect& fx, const char* texture, const RgbColor& color,
                           StackKind kind = kBriefStack) {
    constexpr int kGlows = 30;
    AddVisualFlag(fx, kVisualEcho);
    // The owner's counter is overwritten with the effect's frame at each call. The rows that come
    // here are 300 frames long, far below the limit of 16 bits.
    fx.m_owner->m_effectCounter = static_cast<std::int16_t>(fx.GetFrame());
    ShowRingStack(fx, texture, kind);
    // The aura is still added in frame 30. The glow takes its end from the same constant, so that
    // both stop together.
    if (fx.GetFrame() <= kGlows) AddVisualFlag(fx, kVisualAura);
    GlowOwner(fx, 0, kGlows, color);
}

void ShowRingStackAndShine(CVexEffect& fx) {
    ShowRingStack(fx, "effect\\ring_white.tga", kBriefStack);
    // The stack is shown before this return, because it needs every frame. The flags are added in
    // two frames out of four: 12 and 13, then 16 and 17, up to 32 and 33. Frames 10 and 11 have
    // the remainders 2 and 3, so nothing shines yet.
    if (!IsWithinFrames(fx, 10, 34) || fx.GetFrame() % 4 > 1) return;
    AddVisualFlag(fx, kVisualAdditive);
    AddVisualFlag(fx, kVisualAura);
}

// clang-format off
constexpr EffectRow kRingEffects[] = {
    {12,  40,       {}, [](CVexEffect& fx) { ShowCastingCircleWithSound(fx, "effect\\ring_yellow.tga", kRingYellowLight); }},
    {54,  40,       {}, [](CVexEffect& fx) { ShowMagicRingWithSound(fx, "effect\\ring_blue.tga", kPaleBlueRing); }},
    {55,  40,       {}, [](CVexEffect& fx) { ShowMagicRingWithSound(fx, "effect\\ring_yellow.tga", kRedRing); }},
    {56,  40,       {}, [](CVexEffect& fx) { ShowMagicRingWithSound(fx, "effect\\Magic_Green.tga", kPulsingRing); }},
    {57,  40,       {}, [](CVexEffect& fx) { ShowMagicRingWithSound(fx, "effect\\ring_yellow.tga", kPlainRing); }},
    {58,  40,       {}, [](CVexEffect& fx) { ShowCastingCircleWithSound(fx, "effect\\ring_white.tga", kRingWhiteLight); }},
    {59,  40,       {}, [](CVexEffect& fx) { ShowMagicRingWithSound(fx, "effect\\Magic_Violet.tga", kPulsingRing); }},
    {172, 100,      {}, [](CVexEffect& fx) { ShowRingOnGround(fx, "effect\\ring_black.tga"); }},
    {173, 100,      {}, [](CVexEffect& fx) { ShowRingOnGround(fx, "effect\\ring_red.tga"); }},
    {174, 100,      {}, [](CVexEffect& fx) { ShowRingOnGround(fx, "effect\\ring_blue.tga"); }},
    {175, 100,      {}, [](CVexEffect& fx) { ShowRingOnGround(fx, "effect\\ring_yellow.tga"); }},
    {176, 100,      {}, [](CVexEffect& fx) { ShowRingOnGround(fx, "effect\\ring_jadu.tga"); }},
    {177, 100,      {}, [](CVexEffect& fx) { ShowRingOnGround(fx, "effect\\ring_brown.tga"); }},
    {178, 100,      {}, [](CVexEffect& fx) { ShowRingOnGround(fx, "effect\\ring_white.tga"); }},
    {179, 100,      {}, [](CVexEffect& fx) { ShowRingOnGround(fx, "effect\\ring_purple.tga"); }},
    {200, kForever, {}, [](CVexEffect& fx) { ShowStandingRings(fx, "effect\\ring_blue.tga", kRingBlueLight); }},
    {222, 200,      {}, [](CVexEffect& fx) { ShowWideRingBands(fx, "effect\\ring_black.tga"); }},
    {223, 300,      {}, [](CVexEffect& fx) { ShowRingStack(fx, "effect\\ring_white.tga", kLowStack); }},
    {224, 300,      {}, [](CVexEffect& fx) { ShowHealingClouds(fx); }},
    {225, 300,      {}, [](CVexEffect& fx) { ShowRingStack(fx, "effect\\ring_red.tga"); }},
    {231, 999,      {}, [](CVexEffect& fx) { ShowRingCurtains(fx, "effect\\ring_blue.tga", kRingBlueLight); }},
    {236, 999,      {}, [](CVexEffect& fx) { ShowRingStack(fx, "effect\\ring_blue.tga"); }},
    {237, 999,      {}, [](CVexEffect& fx) { ShowRingStack(fx, "effect\\magic_green.tga"); }},
    {238, 999,      {}, [](CVexEffect& fx) { ShowRingStack(fx, "effect\\ring_white.tga"); }},
    {239, 29999,    {}, [](CVexEffect& fx) { ShowRingPulse(fx, "effect\\ring_red.tga"); }},
    {240, 29999,    {}, [](CVexEffect& fx) { ShowRingPulse(fx, "effect\\ring_blue.tga"); }},
    {241, 29999,    {}, [](CVexEffect& fx) { ShowRingPulse(fx, "effect\\magic_green.tga"); }},
    {247, 999,      {}, [](CVexEffect& fx) { ShowRingCurtains(fx, "effect\\ring_blue.tga", kRingBlueLight, kWide); }},
    {248, 200,      PlayOnce("providence.str"), ShowProvidence},
    {252, 200,      {}, [](CVexEffect& fx) { ShowWideRingBands(fx, "effect\\ring_yellow.tga"); }},
    {253, 100,      {}, ShowRefresh},
    {259, 999,      {}, [](CVexEffect& fx) { ShowRingCurtains(fx, "effect\\magic_green.tga", kRingGreenLight); }},
    {260, 999,      {}, [](CVexEffect& fx) { ShowRingCurtains(fx, "effect\\ring_red.tga", kRingRedLight); }},
    {261, 300,      {}, [](CVexEffect& fx) { ShowHeldRingStack(fx, "effect\\ring_yellow.tga"); }},
    {263, 300,      {}, [](CVexEffect& fx) { ShowRingStack(fx, "effect\\ring_yellow.tga", kSoftStack); }},
    {280, 29999,    {}, [](CVexEffect& fx) { ShowTwirl(fx, "effect\\twirl.bmp", kRingYellowLight); }},
    {285, 29999,    {}, [](CVexEffect& fx) { ShowTwirl(fx, "effect\\twirl.bmp", kRingBlueLight); }},
    {304, 200,      {}, ShowTeleportColumn},
    {312, 100,      {}, ShowSoftHeal},
    {313, 100,      {}, ShowHeal},
    {314, 200,      {}, ShowTeleportRings},
    {315, 9999,     PlayAndHold("SafetyWall.str"), ShowGlassWall},
    {316, 200,      {}, ShowReadyPortal},
    {317, 9999,     {}, [](CVexEffect& fx) { ShowMagicPortal(fx); }},
    {320, 100,      {}, ShowShortHeal},
    {321, kForever, {}, [](CVexEffect& fx) { ShowSpiritRings(fx, "effect\\ring_blue.tga"); }},
    {325, 100,      {}, ShowStrongHeal},
    {337, 200,      PlayAndHold("JobLvUP.str"), ShowJobLevelUp},
    {341, 9999,     {}, [](CVexEffect& fx) { ShowMagicPortal(fx, kRed); }},
    {342, 1000,     {}, [](CVexEffect& fx) { ShowCastingCircleWithSound(fx, "effect\\ring_red.tga", kRingPinkLight); }},
    {343, 1000,     {}, [](CVexEffect& fx) { ShowHeartOfRings(fx, "effect\\ring_red.tga"); }},
    {344, 100,      {}, ShowPortalFlash},
    {367, 60,       {}, [](CVexEffect& fx) { ShowTwoColoredCircle(fx, "effect\\ring_white.tga", "effect\\ring_yellow.tga"); }},
    {389, 200,      {}, ShowWindWalk},
    {397, kForever, {}, [](CVexEffect& fx) { ShowStandingRings(fx, "effect\\ring_blue.tga", kRingBlueLight); }},
    {402, 200,      {}, ShowSmallWind},
    {441, 60,       {}, [](CVexEffect& fx) { ShowCastingCircleWithSound(fx, "effect\\ring_blue.tga", kRingBlueLight); }},
    {444, 100,      {}, ShowFinsWithSound},
    {454, 60,       {}, [](CVexEffect& fx) { ShowCastingCircleWithSound(fx, "effect\\ring_black.tga", kRingDark); }},
    {487, 200,      {}, [](CVexEffect& fx) { ShowSurgingRings(fx, "effect\\ring_black.tga"); }},
    {488, 400,      {}, ShowLayersOfLight},
    {514, 300,      {}, [](CVexEffect& fx) { ShowShrinkingRings(fx, "effect\\ring_blue.tga"); }},
    {537, 200,      {}, ShowDarkFire},
    {561, 2000,     {}, ShowMagicAura},
    {562, kForever, {}, ShowMagicAura},
    {564, 60,       {}, [](CVexEffect& fx) { ShowCastingCircleWithSound(fx, "effect\\ring_red.tga", kRingPinkLight); }},
    {590, 200,      {}, [](CVexEffect& fx) { ShowBlueFins(fx, 15); }},
    {620, 29999,    {}, [](CVexEffect& fx) { ShowRingPulse(fx, "effect\\ring_blue.tga", kRingBlue); }},
    {679, kForever, {}, [](CVexEffect& fx) { ShowStandingRings(fx, "effect\\ring_white.tga", kRingGreenLight); }},
    {754, 9999,     {}, ShowGlassPortal},
    {773, 300,      {}, [](CVexEffect& fx) { ShowRingStack(fx, "effect\\ring_purple.tga", kSoftStack); }},
    {783, 29999,    {}, [](CVexEffect& fx) { ShowTwirl(fx, "effect\\slash01.tga", kRingYellowLight); }},
    {784, 29999,    {}, [](CVexEffect& fx) { ShowTwirl(fx, "effect\\썬더스톰파티클.tga", kRingYellowLight); }},
    {805, 40,       {}, ShowBlinkingCast},
    {826, 60,       {}, [](CVexEffect& fx) { ShowCastingCircle(fx, "effect\\ring_black.tga", kRingDark); }},
    {830, 100,      {}, ShowBubbleColumnWithSound},
    {832, 2000,     {}, [](CVexEffect& fx) { ShowFlashAndBubbles(fx, {5, 5, 255}); }},
    {834, 200,      {}, ShowGreenFins},
    {837, 60,       {}, ShowSpinInCircle},
    {840, 100,      {}, [](CVexEffect& fx) { ShowColoredBubbles(fx, kRingPureRedLight); }},
    {841, 100,      {}, [](CVexEffect& fx) { ShowColoredBubbles(fx, kRingPureGreenLight); }},
    {842, 100,      {}, [](CVexEffect& fx) { ShowColoredBubbles(fx, kRingPureYellowLight); }},
    {843, 100,      {}, [](CVexEffect& fx) { ShowColoredBubbles(fx, kRingWhiteLight); }},
    {844, 100,      {}, [](CVexEffect& fx) { ShowColoredBubbles(fx, kRingMagentaLight); }},
    {845, 100,      {}, [](CVexEffect& fx) { ShowColoredBubbles(fx, kRingCyanLight); }},
    {880, kForever, {}, ShowBubblesAtFeet},
    {884, 500,      {}, [](CVexEffect& fx) { ShowTripleHalo(fx, "effect\\white02.bmp"); }},
    {886, 300,      {}, [](CVexEffect& fx) { ShowRingStackWithEcho(fx, "effect\\ring_blue.tga", {0, 0, 255}, kBlueStack); }},
    {903, 400,      {}, [](CVexEffect& fx) { ShowColoredBubbles(fx, kRingRedLight); }},
    {911, 60,       {}, [](CVexEffect& fx) { ShowCastingCircleWithSound(fx, "effect\\ring_white.tga", kRingGreenLight, -100); }},
    {934, 300,      {}, ShowRingStackAndShine},
    {936, 300,      {}, [](CVexEffect& fx) { ShowRingStackWithEcho(fx, "effect\\ring_red.tga", {255, 0, 0}); }},
    {937, 300,      {}, [](CVexEffect& fx) { ShowRingStackWithEcho(fx, "effect\\ring_yellow.tga", {255, 255, 0}); }},
    {938, 300,      {}, [](CVexEffect& fx) { ShowRingStackWithEcho(fx, "effect\\ring_brown.tga", {80, 40, 0}); }},
    {939, 29999,    {}, [](CVexEffect& fx) { ShowSpreadingRings(fx, "effect\\ring_blue.tga"); }},
    {943, 2000,     {}, [](CVexEffect& fx) { ShowFlashAndBubbles(fx, {55, 255, 55}); }},
};
// clang-format on

}  // namespace

// The table is local to this file, so its rows reach the rest of the program only through this
// call. The lambdas capture nothing, which lets the whole table be a constant. No number occurs
// twice in it; keep that in mind when adding a row.
void RegisterRingEffects() { RegisterRows(kRingEffects); }

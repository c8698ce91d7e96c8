#include "effect/catalogue.h"
#include "effect/rings/rings.h"

namespace {

constexpr bool kWide = true, kRed = true;

void Cast(CVexEffect& fx, const char* texture, const MagicRingLook& look) {
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    EffectSound(fx, 0, "effect\\EF_BeginSpell.wav");
    CreateMagicRing(fx, texture, look);
}

void BeginSpell(CVexEffect& fx, const char* texture, RingPreset color, float soundHeight = 0) {
    FollowOwner(fx);
    EffectSound(fx, 0, "effect\\EF_BeginSpell.wav", soundHeight);
    CastingCircle(fx, texture, color);
}

void Blink(CVexEffect& fx) {
    if (fx.GetFrame() % 5 < 2) Raise(fx, kVisualAdditive);
    TintOwner(fx, RandomColor());
    PlainSound(fx, 0, "effect\\EF_BeginSpell.wav");
    BlinkingCircle(fx, "effect\\ring_white.tga");
}

void SpinInCircle(CVexEffect& fx) {
    BeginSpell(fx, "effect\\ring_blue.tga", kRingBlueLight);
    TurnOwner(fx, 12);
}

void LayersOfLight(CVexEffect& fx) {
    constexpr int kBrightest = 200;
    fx.OwnerSound(5, "effect\\T_안락한마법.wav");
    if (Raise(fx, kVisualOutline)) {
        const int frame = fx.GetFrame();
        fx.m_owner->m_haloAlpha = static_cast<std::uint8_t>(std::min(frame, 2 * kBrightest - frame));
    }
    LayeredRings(fx, "effect\\ring_blue.tga");
}

void OnGround(CVexEffect& fx, const char* texture) {
    if (IsAt(fx, 0)) CreateMagicRing(fx, texture, kTallRing);
}

void DarkFire(CVexEffect& fx) {
    ShakeAt(fx, 5);
    SmallMagicRing(fx, "effect\\ring_black.tga");
}

void Providence(CVexEffect& fx) {
    TiltedCurtains(fx, "effect\\ring_yellow.tga");
    fx.StepStrDefault();
}

void NewJobLevel(CVexEffect& fx) {
    GreenFins(fx);
    fx.StepStrAnimation(0);
}

void ShootFins(CVexEffect& fx) {
    fx.OwnerSound(0, "effect\\T_효과음1.wav");
    SlowBlueFins(fx);
}

void GlassPortal(CVexEffect& fx) {
    PortalPulse(fx);
    GrowingGlassWall(fx);
}

void WindWalk(CVexEffect& fx) {
    CloudFan(fx, {.height = 5, .heightStep = 2, .radius = 4.5f, .radiusStep = 0, .randomRadius = 3});
    fx.OwnerSound(0, "effect\\윈드워크.wav");
    GlowOwner(fx, 5, 25, {220, 250, 220});
}

void SmallWind(CVexEffect& fx) {
    CloudFan(fx, {.height = 3,
                  .heightStep = 2,
                  .radius = 2.5f,
                  .radiusStep = 0,
                  .randomRadius = 1,
                  .color = kRingYellowLight});
    GlowOwner(fx, 5, 65, {250, 250, 200});
}

void Bubbles(CVexEffect& fx) {
    PlainSound(fx, 1, "effect\\EF_BeginSpell.wav");
    BubbleColumn(fx);
}

void FlashAndDrift(CVexEffect& fx, const RgbColor& color) {
    FlashOwner(fx, 4, 52, color);
    if (IsWithin(fx, 4, 52) && IsEvery(fx, 2)) Raise(fx, kVisualAura);
    DriftingBubbles(fx);
}

void StackWithEcho(CVexEffect& fx, const char* texture, const RgbColor& color, StackKind kind = kBriefStack) {
    constexpr int kGlows = 30;
    Raise(fx, kVisualEcho);
    fx.m_owner->m_effectCounter = static_cast<std::int16_t>(fx.GetFrame());
    RingStack(fx, texture, kind);
    if (fx.GetFrame() <= kGlows) Raise(fx, kVisualAura);
    GlowOwner(fx, 0, kGlows, color);
}

void StackAndShine(CVexEffect& fx) {
    RingStack(fx, "effect\\ring_white.tga", kBriefStack);
    if (!IsWithin(fx, 10, 34) || fx.GetFrame() % 4 > 1) return;
    Raise(fx, kVisualAdditive);
    Raise(fx, kVisualAura);
}

// clang-format off
constexpr EffectRow kRingEffects[] = {
    {12,  40,       {}, [](CVexEffect& fx) { BeginSpell(fx, "effect\\ring_yellow.tga", kRingYellowLight); }},
    {54,  40,       {}, [](CVexEffect& fx) { Cast(fx, "effect\\ring_blue.tga", kPaleBlueRing); }},
    {55,  40,       {}, [](CVexEffect& fx) { Cast(fx, "effect\\ring_yellow.tga", kRedRing); }},
    {56,  40,       {}, [](CVexEffect& fx) { Cast(fx, "effect\\Magic_Green.tga", kPulsingRing); }},
    {57,  40,       {}, [](CVexEffect& fx) { Cast(fx, "effect\\ring_yellow.tga", kPlainRing); }},
    {58,  40,       {}, [](CVexEffect& fx) { BeginSpell(fx, "effect\\ring_white.tga", kRingWhiteLight); }},
    {59,  40,       {}, [](CVexEffect& fx) { Cast(fx, "effect\\Magic_Violet.tga", kPulsingRing); }},
    {172, 100,      {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_black.tga"); }},
    {173, 100,      {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_red.tga"); }},
    {174, 100,      {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_blue.tga"); }},
    {175, 100,      {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_yellow.tga"); }},
    {176, 100,      {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_jadu.tga"); }},
    {177, 100,      {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_brown.tga"); }},
    {178, 100,      {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_white.tga"); }},
    {179, 100,      {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_purple.tga"); }},
    {200, kForever, {}, [](CVexEffect& fx) { StandingRings(fx, "effect\\ring_blue.tga", kRingBlueLight); }},
    {222, 200,      {}, [](CVexEffect& fx) { WideRingBands(fx, "effect\\ring_black.tga"); }},
    {223, 300,      {}, [](CVexEffect& fx) { RingStack(fx, "effect\\ring_white.tga", kLowStack); }},
    {224, 300,      {}, [](CVexEffect& fx) { HealingClouds(fx); }},
    {225, 300,      {}, [](CVexEffect& fx) { RingStack(fx, "effect\\ring_red.tga"); }},
    {231, 999,      {}, [](CVexEffect& fx) { Curtains(fx, "effect\\ring_blue.tga", kRingBlueLight); }},
    {236, 999,      {}, [](CVexEffect& fx) { RingStack(fx, "effect\\ring_blue.tga"); }},
    {237, 999,      {}, [](CVexEffect& fx) { RingStack(fx, "effect\\magic_green.tga"); }},
    {238, 999,      {}, [](CVexEffect& fx) { RingStack(fx, "effect\\ring_white.tga"); }},
    {239, 29999,    {}, [](CVexEffect& fx) { RingPulse(fx, "effect\\ring_red.tga"); }},
    {240, 29999,    {}, [](CVexEffect& fx) { RingPulse(fx, "effect\\ring_blue.tga"); }},
    {241, 29999,    {}, [](CVexEffect& fx) { RingPulse(fx, "effect\\magic_green.tga"); }},
    {247, 999,      {}, [](CVexEffect& fx) { Curtains(fx, "effect\\ring_blue.tga", kRingBlueLight, kWide); }},
    {248, 200,      Once("providence.str"), Providence},
    {252, 200,      {}, [](CVexEffect& fx) { WideRingBands(fx, "effect\\ring_yellow.tga"); }},
    {253, 100,      {}, Refresh},
    {259, 999,      {}, [](CVexEffect& fx) { Curtains(fx, "effect\\magic_green.tga", kRingGreenLight); }},
    {260, 999,      {}, [](CVexEffect& fx) { Curtains(fx, "effect\\ring_red.tga", kRingRedLight); }},
    {261, 300,      {}, [](CVexEffect& fx) { HeldRingStack(fx, "effect\\ring_yellow.tga"); }},
    {263, 300,      {}, [](CVexEffect& fx) { RingStack(fx, "effect\\ring_yellow.tga", kSoftStack); }},
    {280, 29999,    {}, [](CVexEffect& fx) { Twirl(fx, "effect\\twirl.bmp", kRingYellowLight); }},
    {285, 29999,    {}, [](CVexEffect& fx) { Twirl(fx, "effect\\twirl.bmp", kRingBlueLight); }},
    {304, 200,      {}, TeleportColumn},
    {312, 100,      {}, HealSoftly},
    {313, 100,      {}, Heal},
    {314, 200,      {}, TeleportRings},
    {315, 9999,     Lasting("SafetyWall.str"), GlassWall},
    {316, 200,      {}, ReadyPortal},
    {317, 9999,     {}, [](CVexEffect& fx) { MagicPortal(fx); }},
    {320, 100,      {}, HealShortly},
    {321, kForever, {}, [](CVexEffect& fx) { SpiritRings(fx, "effect\\ring_blue.tga"); }},
    {325, 100,      {}, HealWell},
    {337, 200,      Lasting("JobLvUP.str"), NewJobLevel},
    {341, 9999,     {}, [](CVexEffect& fx) { MagicPortal(fx, kRed); }},
    {342, 1000,     {}, [](CVexEffect& fx) { BeginSpell(fx, "effect\\ring_red.tga", kRingPinkLight); }},
    {343, 1000,     {}, [](CVexEffect& fx) { HeartOfRings(fx, "effect\\ring_red.tga"); }},
    {344, 100,      {}, PortalFlash},
    {367, 60,       {}, [](CVexEffect& fx) { TwoColoredCircle(fx, "effect\\ring_white.tga", "effect\\ring_yellow.tga"); }},
    {389, 200,      {}, WindWalk},
    {397, kForever, {}, [](CVexEffect& fx) { StandingRings(fx, "effect\\ring_blue.tga", kRingBlueLight); }},
    {402, 200,      {}, SmallWind},
    {441, 60,       {}, [](CVexEffect& fx) { BeginSpell(fx, "effect\\ring_blue.tga", kRingBlueLight); }},
    {444, 100,      {}, ShootFins},
    {454, 60,       {}, [](CVexEffect& fx) { BeginSpell(fx, "effect\\ring_black.tga", kRingDark); }},
    {487, 200,      {}, [](CVexEffect& fx) { SurgingRings(fx, "effect\\ring_black.tga"); }},
    {488, 400,      {}, LayersOfLight},
    {514, 300,      {}, [](CVexEffect& fx) { ShrinkingRings(fx, "effect\\ring_blue.tga"); }},
    {537, 200,      {}, DarkFire},
    {561, 2000,     {}, MagicAura},
    {562, kForever, {}, MagicAura},
    {564, 60,       {}, [](CVexEffect& fx) { BeginSpell(fx, "effect\\ring_red.tga", kRingPinkLight); }},
    {590, 200,      {}, [](CVexEffect& fx) { BlueFins(fx, 15); }},
    {620, 29999,    {}, [](CVexEffect& fx) { RingPulse(fx, "effect\\ring_blue.tga", kRingBlue); }},
    {679, kForever, {}, [](CVexEffect& fx) { StandingRings(fx, "effect\\ring_white.tga", kRingGreenLight); }},
    {754, 9999,     {}, GlassPortal},
    {773, 300,      {}, [](CVexEffect& fx) { RingStack(fx, "effect\\ring_purple.tga", kSoftStack); }},
    {783, 29999,    {}, [](CVexEffect& fx) { Twirl(fx, "effect\\slash01.tga", kRingYellowLight); }},
    {784, 29999,    {}, [](CVexEffect& fx) { Twirl(fx, "effect\\썬더스톰파티클.tga", kRingYellowLight); }},
    {805, 40,       {}, Blink},
    {826, 60,       {}, [](CVexEffect& fx) { CastingCircle(fx, "effect\\ring_black.tga", kRingDark); }},
    {830, 100,      {}, Bubbles},
    {832, 2000,     {}, [](CVexEffect& fx) { FlashAndDrift(fx, {5, 5, 255}); }},
    {834, 200,      {}, GreenFins},
    {837, 60,       {}, SpinInCircle},
    {840, 100,      {}, [](CVexEffect& fx) { ColouredBubbles(fx, kRingPureRedLight); }},
    {841, 100,      {}, [](CVexEffect& fx) { ColouredBubbles(fx, kRingPureGreenLight); }},
    {842, 100,      {}, [](CVexEffect& fx) { ColouredBubbles(fx, kRingPureYellowLight); }},
    {843, 100,      {}, [](CVexEffect& fx) { ColouredBubbles(fx, kRingWhiteLight); }},
    {844, 100,      {}, [](CVexEffect& fx) { ColouredBubbles(fx, kRingMagentaLight); }},
    {845, 100,      {}, [](CVexEffect& fx) { ColouredBubbles(fx, kRingCyanLight); }},
    {880, kForever, {}, BubblesAtFeet},
    {884, 500,      {}, [](CVexEffect& fx) { TripleHalo(fx, "effect\\white02.bmp"); }},
    {886, 300,      {}, [](CVexEffect& fx) { StackWithEcho(fx, "effect\\ring_blue.tga", {0, 0, 255}, kBlueStack); }},
    {903, 400,      {}, [](CVexEffect& fx) { ColouredBubbles(fx, kRingRedLight); }},
    {911, 60,       {}, [](CVexEffect& fx) { BeginSpell(fx, "effect\\ring_white.tga", kRingGreenLight, -100); }},
    {934, 300,      {}, StackAndShine},
    {936, 300,      {}, [](CVexEffect& fx) { StackWithEcho(fx, "effect\\ring_red.tga", {255, 0, 0}); }},
    {937, 300,      {}, [](CVexEffect& fx) { StackWithEcho(fx, "effect\\ring_yellow.tga", {255, 255, 0}); }},
    {938, 300,      {}, [](CVexEffect& fx) { StackWithEcho(fx, "effect\\ring_brown.tga", {80, 40, 0}); }},
    {939, 29999,    {}, [](CVexEffect& fx) { SpreadingRings(fx, "effect\\ring_blue.tga"); }},
    {943, 2000,     {}, [](CVexEffect& fx) { FlashAndDrift(fx, {55, 255, 55}); }},
};
// clang-format on

}  // namespace

void RegisterRings() { RegisterRows(kRingEffects); }

#include "effect/catalogue.h"
#include "effect/rings/rings.h"

namespace {

constexpr int kForever = CVexEffect::kForever;

void Cast(CVexEffect& fx, const char* texture, int kind) {
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    EffectSound(fx, 0, "effect\\EF_BeginSpell.wav");
    CreateMagicRing(fx, texture, kind);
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

// clang-format off
constexpr EffectRow kRows[] = {
    {12,  40,  {}, [](CVexEffect& fx) { BeginSpell(fx, "effect\\ring_yellow.tga", kRingYellowLight); }},
    {54,  40,  {}, [](CVexEffect& fx) { Cast(fx, "effect\\ring_blue.tga", kPaleBlueRing); }},
    {55,  40,  {}, [](CVexEffect& fx) { Cast(fx, "effect\\ring_yellow.tga", kRedRing); }},
    {56,  40,  {}, [](CVexEffect& fx) { Cast(fx, "effect\\Magic_Green.tga", kPulsingRing); }},
    {57,  40,  {}, [](CVexEffect& fx) { Cast(fx, "effect\\ring_yellow.tga", kPlainRing); }},
    {58,  40,  {}, [](CVexEffect& fx) { BeginSpell(fx, "effect\\ring_white.tga", kRingWhiteLight); }},
    {59,  40,  {}, [](CVexEffect& fx) { Cast(fx, "effect\\Magic_Violet.tga", kPulsingRing); }},
    {172, 100, {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_black.tga"); }},
    {173, 100, {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_red.tga"); }},
    {174, 100, {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_blue.tga"); }},
    {175, 100, {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_yellow.tga"); }},
    {176, 100, {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_jadu.tga"); }},
    {177, 100, {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_brown.tga"); }},
    {178, 100, {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_white.tga"); }},
    {179, 100, {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_purple.tga"); }},
    {200, kForever, {}, [](CVexEffect& fx) { StandingRings(fx, "effect\\ring_blue.tga", kRingBlueLight); }},
    {342, 1000, {}, [](CVexEffect& fx) { BeginSpell(fx, "effect\\ring_red.tga", kRingPinkLight); }},
    {367, 60,  {}, [](CVexEffect& fx) { TwoColoredCircle(fx, "effect\\ring_white.tga", "effect\\ring_yellow.tga"); }},
    {397, kForever, {}, [](CVexEffect& fx) { StandingRings(fx, "effect\\ring_blue.tga", kRingBlueLight); }},
    {441, 60,  {}, [](CVexEffect& fx) { BeginSpell(fx, "effect\\ring_blue.tga", kRingBlueLight); }},
    {454, 60,  {}, [](CVexEffect& fx) { BeginSpell(fx, "effect\\ring_black.tga", kRingDark); }},
    {488, 400, {}, LayersOfLight},
    {514, 300, {}, [](CVexEffect& fx) { ShrinkingRings(fx, "effect\\ring_blue.tga"); }},
    {537, 200, {}, [](CVexEffect& fx) {
         ShakeAt(fx, 5);
         SmallMagicRing(fx, "effect\\ring_black.tga");
     }},
    {564, 60,  {}, [](CVexEffect& fx) { BeginSpell(fx, "effect\\ring_red.tga", kRingPinkLight); }},
    {679, kForever, {}, [](CVexEffect& fx) { StandingRings(fx, "effect\\ring_white.tga", kRingGreenLight); }},
    {805, 40,  {}, Blink},
    {826, 60,  {}, [](CVexEffect& fx) { CastingCircle(fx, "effect\\ring_black.tga", kRingDark); }},
    {837, 60,  {}, SpinInCircle},
    {911, 60,  {}, [](CVexEffect& fx) { BeginSpell(fx, "effect\\ring_white.tga", kRingGreenLight, -100); }},
};
// clang-format on

}  // namespace

void RegisterRings() { RegisterRows(kRows); }

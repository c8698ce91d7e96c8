// Colours of the owner's body: short flashes and lasting tints.
#include "effect/owner/owner.h"

namespace {

// Names the last argument of FlashOwner at the calls. Calls without it use the default.
constexpr bool kGlowing = true;

void TintOwnerBlue(CVexEffect& fx) {
    // Red and green fall by one per frame while blue stays full, so the tint deepens from a pale
    // to a strong blue. The row lasts 200 ticks, which keeps the value above 0; a duration beyond
    // 205 would make it negative.
    const int grey = 205 - fx.GetFrame();
    TintOwner(fx, {grey, grey, 255});
}

void ShowRandomColors(CVexEffect& fx) {
    fx.PlaySoundAtOwner(25, "effect\\매직 크래쉬.wav");
    ShakeCameraAtFrame(fx, 30);
    // A new colour is drawn in every tick, so the glow changes colour all the time instead of
    // keeping the one it began with.
    GlowOwner(fx, 30, 60, RandomColor());
}

void ShowProvokedTint(CVexEffect& fx) {
    fx.PlaySoundAtOwner(25, "effect\\swordman_provoke.wav");
    // The tint includes frame 60 and then stops, although the row runs for 100 ticks.
    if (fx.GetFrame() <= 60) TintOwner(fx, RandomColor());
}

void ShowHitReaction(CVexEffect& fx) {
    fx.PlaySoundAtOwner(20, "effect\\ef_hit6.wav");
    if (fx.GetFrame() <= 20) return;
    // From frame 21 on, red alternates with the default colour from one frame to the next, which
    // makes the owner flicker.
    TintOwner(fx, IsFrameMultipleOf(fx, 2) ? RgbColor{250, 50, 50} : RgbColor{});
    SetEffectCounter(fx, kVisualShake, fx.GetFrame());
}

void ShowCloaking(CVexEffect& fx) {
    constexpr int kFaint = 50;
    PlaySoundAtEffect(fx, 0, "effect\\assasin_cloaking.wav");
    // Only the alpha gets a value here. The colours are passed as -1, and ShowBlackCloaking
    // supplies them with its own tint.
    fx.m_owner->SetColor(kFaint, -1, -1, -1);
}

void ShowBlackCloaking(CVexEffect& fx) {
    ShowCloaking(fx);
    TintOwner(fx, {0, 0, 0});
}

void ShowConcentration(CVexEffect& fx) {
    if (IsWithinFrames(fx, 10, 40)) {
        // The flag is added in every second frame only, so the owner flickers while the tint stays
        // steady.
        if (IsFrameMultipleOf(fx, 2)) AddVisualFlag(fx, kVisualAdditive);
        TintOwner(fx, {155, 155, 255});
    }
    // This stands outside the frame check, because the clip and its sound start at frame 0, before
    // the tint, and go on after it.
    PlayClip(fx, ClipSound{0, "effect\\ac_concentration.wav"});
}

void ShowBlessingGlow(CVexEffect& fx) {
    fx.PlaySoundAtOwner(0, "effect\\EF_BeginSpell.wav");
    // The flash starts together with the sound at frame 0. ShowSupport and ShowSpellStart use the
    // same colour, but for a shorter time and without the glow.
    FlashOwner(fx, 0, 140, {250, 250, 100}, kGlowing);
}

void ShowSupport(CVexEffect& fx) {
    PlaySoundAtEffect(fx, 0, "effect\\priest_suffragium.wav");
    FlashOwner(fx, 10, 35, {250, 250, 100});
}

void ShowSpellStart(CVexEffect& fx) {
    PlaySoundAtEffect(fx, 5, "effect\\EF_BeginSpell.wav");
    FlashOwner(fx, 5, 25, {250, 250, 100});
}

void ShowPinkGlow(CVexEffect& fx) {
    AddVisualFlag(fx, kVisualAura);
    // The glow has no last frame of its own, so it lasts as long as the effect, whose row is
    // endless, too.
    GlowOwner(fx, 0, kForever, {255, 89, 182});
}

// clang-format off
constexpr EffectRow kTints[] = {
    {120, 250,      {}, ShowCloaking},
    {368, 99999,    {}, [](CVexEffect& fx) { GlowOwner(fx, 0, kForever, {255, 100, 100}); }},
    {379, 200,      {}, TintOwnerBlue},
    {380, 100,      {}, ShowRandomColors},
    {385, 200,      {}, [](CVexEffect& fx) { GlowOwner(fx, 40, 70, {200, 150, 50}); }},
    {396, kForever, {}, ShowPinkGlow},
    {403, 100,      {}, ShowProvokedTint},
    {500, 120,      {}, [](CVexEffect& fx) { FlashOwner(fx, 0, 30, {0, 0, 255}, kGlowing); }},
    {502, 200,      {}, ShowBlessingGlow},
    {505, 200,      {}, ShowSupport},
    {521, 120,      {}, [](CVexEffect& fx) { FlashOwner(fx, 10, 50, {255, 0, 0}, kGlowing); }},
    {538, 120,      {}, [](CVexEffect& fx) { FlashOwner(fx, 0, 30, {0, 255, 0}, kGlowing); }},
    {599, 200,      {}, ShowSpellStart},
    {602, 60,       {}, ShowHitReaction},
    {744, kForever, {}, ShowCloaking},
    {750, 999,      PlayOnce("Concentration.str"), ShowConcentration},
    {768, 120,      {}, [](CVexEffect& fx) { FlashOwner(fx, 0, 30, {255, 0, 255}, kGlowing); }},
    {809, kForever, {}, ShowBlackCloaking},
    {963, 99999,    {}, [](CVexEffect& fx) { TintOwner(fx, {105, 105, 105}); }},
};
// clang-format on

}  // namespace

// Effects 120 and 744 share ShowCloaking and differ only in duration: 250 ticks against no limit.
void RegisterTints() { RegisterRows(kTints); }

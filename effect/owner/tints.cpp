// Colours of the body: flashes, and tints that stay.
#include "effect/owner/owner.h"

namespace {

constexpr bool kGlowing = true;

void TurnBlue(CVexEffect& fx) {
    const int grey = 205 - fx.GetFrame();
    TintOwner(fx, {grey, grey, 255});
}

void ManyColors(CVexEffect& fx) {
    fx.OwnerSound(25, "effect\\매직 크래쉬.wav");
    ShakeAt(fx, 30);
    GlowOwner(fx, 30, 60, RandomColor());
}

void Provoked(CVexEffect& fx) {
    fx.OwnerSound(25, "effect\\swordman_provoke.wav");
    if (fx.GetFrame() <= 60) TintOwner(fx, RandomColor());
}

void Struck(CVexEffect& fx) {
    fx.OwnerSound(20, "effect\\ef_hit6.wav");
    if (fx.GetFrame() <= 20) return;
    TintOwner(fx, IsEvery(fx, 2) ? RgbColor{250, 50, 50} : RgbColor{});
    ShowCounted(fx, kVisualShake, fx.GetFrame());
}

void Cloak(CVexEffect& fx) {
    constexpr int kFaint = 50;
    EffectSound(fx, 0, "effect\\assasin_cloaking.wav");
    fx.m_owner->SetColor(kFaint, -1, -1, -1);
}

void CloakInBlack(CVexEffect& fx) {
    Cloak(fx);
    TintOwner(fx, {0, 0, 0});
}

void Concentrate(CVexEffect& fx) {
    if (IsWithin(fx, 10, 40)) {
        if (IsEvery(fx, 2)) Raise(fx, kVisualAdditive);
        TintOwner(fx, {155, 155, 255});
    }
    PlayClip(fx, ClipSound{0, "effect\\ac_concentration.wav"});
}

void Bless(CVexEffect& fx) {
    fx.OwnerSound(0, "effect\\EF_BeginSpell.wav");
    FlashOwner(fx, 0, 140, {250, 250, 100}, kGlowing);
}

void Support(CVexEffect& fx) {
    EffectSound(fx, 0, "effect\\priest_suffragium.wav");
    FlashOwner(fx, 10, 35, {250, 250, 100});
}

void BeginSpell(CVexEffect& fx) {
    EffectSound(fx, 5, "effect\\EF_BeginSpell.wav");
    FlashOwner(fx, 5, 25, {250, 250, 100});
}

void PinkGlow(CVexEffect& fx) {
    Raise(fx, kVisualAura);
    GlowOwner(fx, 0, kForever, {255, 89, 182});
}

// clang-format off
constexpr EffectRow kTints[] = {
    {120, 250,      {}, Cloak},
    {368, 99999,    {}, [](CVexEffect& fx) { GlowOwner(fx, 0, kForever, {255, 100, 100}); }},
    {379, 200,      {}, TurnBlue},
    {380, 100,      {}, ManyColors},
    {385, 200,      {}, [](CVexEffect& fx) { GlowOwner(fx, 40, 70, {200, 150, 50}); }},
    {396, kForever, {}, PinkGlow},
    {403, 100,      {}, Provoked},
    {500, 120,      {}, [](CVexEffect& fx) { FlashOwner(fx, 0, 30, {0, 0, 255}, kGlowing); }},
    {502, 200,      {}, Bless},
    {505, 200,      {}, Support},
    {521, 120,      {}, [](CVexEffect& fx) { FlashOwner(fx, 10, 50, {255, 0, 0}, kGlowing); }},
    {538, 120,      {}, [](CVexEffect& fx) { FlashOwner(fx, 0, 30, {0, 255, 0}, kGlowing); }},
    {599, 200,      {}, BeginSpell},
    {602, 60,       {}, Struck},
    {744, kForever, {}, Cloak},
    {750, 999,      Once("Concentration.str"), Concentrate},
    {768, 120,      {}, [](CVexEffect& fx) { FlashOwner(fx, 0, 30, {255, 0, 255}, kGlowing); }},
    {809, kForever, {}, CloakInBlack},
    {963, 99999,    {}, [](CVexEffect& fx) { TintOwner(fx, {105, 105, 105}); }},
};
// clang-format on

}  // namespace

void RegisterTints() { RegisterRows(kTints); }

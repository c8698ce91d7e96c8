// Clips with more than sounds: they shake the camera, begin again, or colour their owner.
#include <cstdlib>

#include "effect/catalogue.h"
#include "effect/fx.h"
#include "render/sound_mgr.h"
#include "session/skills/hit_sounds.h"
#include "world/objects/able_to_make_effect.h"

namespace {

void MeteorShower(CVexEffect& fx) {
    constexpr int kShakesEvery = 50, kLastShake = 250;
    constexpr const char *kFalls = "effect\\wizard_meteo.wav", *kBursts = "effect\\hunter_blastmine.wav";
    constexpr ClipSound kSounds[] = {{0, kFalls},   {0, kBursts},  {10, kBursts}, {20, kFalls},
                                     {50, kFalls},  {80, kFalls},  {100, kFalls}, {130, kFalls},
                                     {140, kFalls}, {180, kFalls}, {200, kFalls}};
    const int frame = fx.GetFrame();
    if (frame >= kShakesEvery && frame <= kLastShake && frame % kShakesEvery == 0) ShakeAt(fx, frame);
    PlayClip(fx, kSounds);
}

void Meteor(CVexEffect& fx) {
    ShakeAt(fx, 40);
    PlayClip(fx, ClipSound{0, "effect\\wizard_meteor.wav"});
}

void Swamp(CVexEffect& fx) {
    if (fx.GetFrame() == 0 && std::rand() % 12 == 0)
        PlayClip(fx, ClipSound{0, "effect\\wizard_quagmire.wav", -100});
    else
        fx.StepStrDefault();
}

void CrashingEarth(CVexEffect& fx) {
    ShakeAt(fx, 35);
    PlayClip(fx, ClipSound{30, "effect\\wizard_fire_pillar_b.wav"});
}

void FireHit(CVexEffect& fx) {
    constexpr int kFire = 3;
    if (fx.GetFrame() == 0) fx.OwnerSound(0, GetHitSoundByElement(kFire).c_str());
    fx.StepStrDefault();
}

// Stays for longer than its clip.
void QuickHands(CVexEffect& fx) {
    constexpr int kLife = 9999;
    if (fx.GetFrame() == 0) fx.SetDuration(kLife);
    PlayClip(fx, ClipSound{0, "effect\\knight_twohandquicken.wav"});
}

void QuickHandsAndGlow(CVexEffect& fx) {
    fx.m_owner->SetColor(-1, 255, 255, 160);
    PlayClip(fx, ClipSound{0, "effect\\knight_twohandquicken.wav"});
}

void Again(CVexEffect& fx) {
    if (!fx.StepStrDefault()) fx.RestartStr();
}

void AtTarget(CVexEffect& fx) {
    fx.PlaceClip(fx.GetTarget());
    fx.StepStrDefault();
}

void HolyCross(CVexEffect& fx) {
    if (fx.GetFrame() == 0) PlayWave("effect\\cru_holy cross.wav");
    fx.StepStrDefault();
}

void FlickeringSword(CVexEffect& fx) {
    constexpr int kFlickers = 30, kBright = 250, kDark = 100;
    if (fx.GetFrame() < kFlickers) {
        const int grey = fx.GetFrame() % 6 > 2 ? kBright : kDark;
        fx.m_owner->m_visualFlags |= kVisualAura;
        fx.m_owner->SetColor(-1, grey, grey, grey);
    }
    PlayClip(fx, ClipSound{0, "effect\\kyrie_guard.wav"});
}

// clang-format off
constexpr EffectRow kSpecialClips[] = {
    {49,  50,    OneOf(3, "FireHit%d.str"),  FireHit},
    {90,  9999,  Once("Lord.str"),           MeteorShower},
    {92,  9999,  OneOf(3, "Meteor%d.str"),   Meteor},
    {95,  150,   Once("Quagmire.str"),       Swamp},
    {102, 9999,  Once("CrashEarth.str"),     CrashingEarth},
    {130, 9999,  Lasting("TwoHand.str"),     QuickHands},
    {145, 32797, Lasting("ShockWave.str"),   Again},
    {185, 9999,  Once("suicide.str"),        AtTarget},
    {245, 499,   Once("holy_cross.str"),     HolyCross},
    {246, 499,   Once("shield_charge.str"),  [](CVexEffect& fx) { fx.StepStrAnimation(0); }},
    {250, 9999,  Lasting("TwoHand.str"),     QuickHands},
    {251, 150,   Once("devotion.str"),       [](CVexEffect& fx) { fx.StepStrAnimation(20); }},
    {369, 99999, Lasting("TwoHand.str"),     QuickHandsAndGlow},
    {392, 200,   Lasting("sword.str"),       FlickeringSword},
    {795, 999,   Once("powerswing.str"),     CrashingEarth},
    {926, 32797, Lasting("hunter_shockwave_blue.str"), Again},
};
// clang-format on

}  // namespace

void RegisterSpecialClips() { RegisterRows(kSpecialClips); }

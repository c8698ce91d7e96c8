// Effects that play a clip (an animation from a `.str` file) and do something else, too: they shake the
// camera, repeat the clip, or colour their owner.
#include <cstdlib>

#include "effect/catalogue.h"
#include "effect/effect_helpers.h"
#include "render/sound_mgr.h"
#include "session/skills/hit_sounds.h"
#include "world/objects/able_to_make_effect.h"

namespace {

// Runs once per tick. The shaking depends on the frame, but `PlayClip` must be reached in each
// tick because it also steps the clip.
void ShowMeteorShower(CVexEffect& fx) {
    constexpr int kShakesEvery = 50, kLastShake = 250;
    constexpr const char *kFalls = "effect\\wizard_meteo.wav", *kBursts = "effect\\hunter_blastmine.wav";
    constexpr ClipSound kSounds[] = {{0, kFalls},   {0, kBursts},  {10, kBursts}, {20, kFalls},
                                     {50, kFalls},  {80, kFalls},  {100, kFalls}, {130, kFalls},
                                     {140, kFalls}, {180, kFalls}, {200, kFalls}};
    const int frame = fx.GetFrame();
    // Passes in frames 50, 100, 150, 200 and 250. Frame 0 is a multiple of 50 too, so the lower
    // bound is needed to keep it out.
    if (frame >= kShakesEvery && frame <= kLastShake && frame % kShakesEvery == 0)
        ShakeCameraAtFrame(fx, frame);
    PlayClip(fx, kSounds);
}

void ShowMeteor(CVexEffect& fx) {
    ShakeCameraAtFrame(fx, 40);
    PlayClip(fx, ClipSound{0, "effect\\wizard_meteor.wav"});
}

// One launch in twelve on average has the sound, 100 above the listener. `PlayClip` already steps
// the clip, so the other branch must stay an `else`: otherwise frame 0 would step twice.
void ShowSwamp(CVexEffect& fx) {
    if (fx.GetFrame() == 0 && std::rand() % 12 == 0)
        PlayClip(fx, ClipSound{0, "effect\\wizard_quagmire.wav", -100});
    else
        fx.StepStrDefault();
}

void ShowCrashingEarth(CVexEffect& fx) {
    ShakeCameraAtFrame(fx, 35);
    PlayClip(fx, ClipSound{30, "effect\\wizard_fire_pillar_b.wav"});
}

void ShowFireHit(CVexEffect& fx) {
    constexpr int kFire = 3;
    // The outer test saves looking up the sound's name again in later ticks.
    if (fx.GetFrame() == 0) fx.PlaySoundAtOwner(0, GetHitSoundByElement(kFire).c_str());
    fx.StepStrDefault();
}

// The effect lasts longer than its clip.
void ShowQuickHands(CVexEffect& fx) {
    constexpr int kLife = 9999;
    // Replaces the duration that the effect has by frame 0. The rows use `PlayAndHold`, so the
    // last image stays until then.
    if (fx.GetFrame() == 0) fx.SetDuration(kLife);
    PlayClip(fx, ClipSound{0, "effect\\knight_twohandquicken.wav"});
}

void ShowQuickHandsAndGlow(CVexEffect& fx) {
    fx.m_owner->SetColor(-1, 255, 255, 160);
    PlayClip(fx, ClipSound{0, "effect\\knight_twohandquicken.wav"});
}

// A step that returns false means that the clip is over. Rows with this function need
// `PlayAndHold`: with `PlayOnce`, the effect would end after the first pass.
void LoopClip(CVexEffect& fx) {
    if (!fx.StepStrDefault()) fx.RestartStr();
}

void PlayClipAtTarget(CVexEffect& fx) {
    // Placed before the step and in each tick, so that the clip keeps up with a target that
    // changes.
    fx.PlaceClip(fx.GetTarget());
    fx.StepStrDefault();
}

void ShowHolyCross(CVexEffect& fx) {
    // Without a position, the sound plays at the listener, however far away the effect is.
    if (fx.GetFrame() == 0) PlayWave("effect\\cru_holy cross.wav");
    fx.StepStrDefault();
}

void ShowFlickeringSword(CVexEffect& fx) {
    constexpr int kFlickers = 30, kBright = 250, kDark = 100;
    if (fx.GetFrame() < kFlickers) {
        // A cycle of six frames: 0 to 2 are dark (100), 3 to 5 are bright (250). This gives five
        // cycles in 30 frames. From frame 30 on, the owner's look is left alone.
        const int grey = fx.GetFrame() % 6 > 2 ? kBright : kDark;
        fx.m_owner->m_visualFlags |= kVisualAura;
        fx.m_owner->SetColor(-1, grey, grey, grey);
    }
    PlayClip(fx, ClipSound{0, "effect\\kyrie_guard.wav"});
}

// clang-format off
constexpr EffectRow kSpecialClips[] = {
    {49,  50,    PlayOneOf(3, "FireHit%d.str"),  ShowFireHit},
    {90,  9999,  PlayOnce("Lord.str"),           ShowMeteorShower},
    {92,  9999,  PlayOneOf(3, "Meteor%d.str"),   ShowMeteor},
    {95,  150,   PlayOnce("Quagmire.str"),       ShowSwamp},
    {102, 9999,  PlayOnce("CrashEarth.str"),     ShowCrashingEarth},
    {130, 9999,  PlayAndHold("TwoHand.str"),     ShowQuickHands},
    {145, 32797, PlayAndHold("ShockWave.str"),   LoopClip},
    {185, 9999,  PlayOnce("suicide.str"),        PlayClipAtTarget},
    {245, 499,   PlayOnce("holy_cross.str"),     ShowHolyCross},
    {246, 499,   PlayOnce("shield_charge.str"),  [](CVexEffect& fx) { fx.StepStrAnimation(0); }},
    {250, 9999,  PlayAndHold("TwoHand.str"),     ShowQuickHands},
    {251, 150,   PlayOnce("devotion.str"),       [](CVexEffect& fx) { fx.StepStrAnimation(20); }},
    {369, 99999, PlayAndHold("TwoHand.str"),     ShowQuickHandsAndGlow},
    {392, 200,   PlayAndHold("sword.str"),       ShowFlickeringSword},
    {795, 999,   PlayOnce("powerswing.str"),     ShowCrashingEarth},
    {926, 32797, PlayAndHold("hunter_shockwave_blue.str"), LoopClip},
};
// clang-format on

}  // namespace

void RegisterSpecialClipEffects() { RegisterRows(kSpecialClips); }

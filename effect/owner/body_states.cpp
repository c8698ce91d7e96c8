// Effects that change the owner's body: it shrinks, grows, glows, shakes or rises.
#include <algorithm>

#include "effect/owner/owner.h"

namespace {

// A readable name for the last field of a row. Rows that omit it get the field's default.
constexpr bool kAlways = true;

// Sets a visual flag and `m_flashStep`, even if another effect has already set them in this tick.
void OverrideFlashStep(CVexEffect& fx, VisualFlags state, int step) {
    // The result of AddVisualFlag is ignored on purpose of the override: SetFlashStep would keep
    // the step of the effect that came first, while here the one that runs last in the tick wins.
    AddVisualFlag(fx, state);
    // The step is narrowed to 8 bits. The rows below stay well within that, as they pass at most
    // 16 * 3 = 48.
    fx.m_owner->m_flashStep = static_cast<std::uint8_t>(step);
}

// The fall uses the frame itself as its step for the whole effect, while the spin covers only the
// first 25 frames, with a counter that runs from 11 at frame 0 to 35 at frame 24.
void ShowFall(CVexEffect& fx) {
    constexpr int kSpins = 25;
    const int frame = fx.GetFrame();
    SetFlashStep(fx, kVisualFall, frame);
    if (frame < kSpins) SetEffectCounter(fx, kVisualSpin, frame + 11);
}

// The sound comes at frame 5, well before the squash. The squash counter is relative to frame 17,
// so frame 20 gives 3.
void ShowGroundStrike(CVexEffect& fx) {
    fx.PlaySoundAtOwner(5, "effect\\T_내려찍기.wav");
    if (IsWithinFrames(fx, 17, 50)) SetEffectCounter(fx, kVisualSquash, fx.GetFrame() - 17);
}

// Both hit sounds play before the movement starts. The bounce counter is 0 at frame 30 and grows
// by one per frame from there.
void ShowBounce(CVexEffect& fx) {
    fx.PlaySoundAtOwner(17, "effect\\EF_hit2.wav");
    fx.PlaySoundAtOwner(25, "effect\\EF_hit4.wav");
    if (fx.GetFrame() >= 30) SetEffectCounter(fx, kVisualBounce, fx.GetFrame() - 30);
}

void ShowRise(CVexEffect& fx) {
    fx.PlaySoundAtOwner(30, "effect\\T_회피2.wav");
    // The comparison is strict, so the first counter that the rise gets is 1, at frame 36, and not
    // 0.
    if (fx.GetFrame() > 35) SetEffectCounter(fx, kVisualRise, fx.GetFrame() - 35);
}

// The spin counter is relative to its first frame, so that the turn starts from 0 at frame 14.
// ShowFall drives the same flag, but starts it at 11.
void ShowRoundKick(CVexEffect& fx) {
    fx.PlaySoundAtOwner(5, "effect\\T_돌려차기.wav");
    if (IsWithinFrames(fx, 14, 49)) SetEffectCounter(fx, kVisualSpin, fx.GetFrame() - 14);
}

void ShowEcho(CVexEffect& fx) {
    if (fx.GetFrame() < 30) return;
    // The counter is written whether or not another effect has already set the flag in this tick,
    // unlike with SetEffectCounter. It starts from 0 at frame 30.
    AddVisualFlag(fx, kVisualEcho);
    fx.m_owner->m_effectCounter = static_cast<std::int16_t>(fx.GetFrame() - 30);
}

// The alpha falls by 5 per frame, from 200 at frame 0 to 5 at frame 39. The limit of 40 frames
// keeps it from reaching 0 or going below. Effect 655 raises the same halo to 200, which is the
// value that this one starts from.
void FadeOutHalo(CVexEffect& fx) {
    if (fx.GetFrame() < 40) SetHaloAlpha(fx, kVisualGreenHalo, 200 - 5 * fx.GetFrame());
}

// clang-format off
constexpr EffectRow kBodyStates[] = {
    {375, 99999,    {}, [](CVexEffect& fx) { AddVisualFlag(fx, kVisualAura); }},
    {382, kForever, {}, [](CVexEffect& fx) { AddVisualFlag(fx, kVisualWeaponGlow); }},
    {413, 50,       {}, ShowGroundStrike},
    {414, 50,       {}, [](CVexEffect& fx) { if (fx.GetFrame() < 18) SetEffectCounter(fx, kVisualSpin, 2 * fx.GetFrame()); }},
    {415, 100,      {}, ShowBounce},
    {417, 100,      {}, [](CVexEffect& fx) { SetEffectCounter(fx, kVisualWhiteFlash, std::min(fx.GetFrame(), 14)); }},
    {419, kForever, {}, [](CVexEffect& fx) { AddVisualFlag(fx, kVisualEchoRings); }, kAlways},
    {420, 99999,    {}, [](CVexEffect& fx) { SetShrinkStep(fx, kVisualShrink, std::min(fx.GetFrame(), 45)); }},
    {421, 99999,    {}, [](CVexEffect& fx) { SetShrinkStep(fx, kVisualShrink, 45); }},
    {422, 99999,    {}, [](CVexEffect& fx) { SetGrowStep(fx, kVisualGrow, std::min(fx.GetFrame(), 45)); }},
    {423, 99999,    {}, [](CVexEffect& fx) { SetGrowStep(fx, kVisualGrow, 45); }},
    {424, kForever, {}, [](CVexEffect& fx) { SetHaloAlpha(fx, kVisualOutline, std::min(fx.GetFrame(), 200)); }, kAlways},
    {425, 100,      {}, ShowEcho},
    {426, 14,       {}, [](CVexEffect& fx) { SetEffectCounter(fx, kVisualShake, fx.GetFrame()); }, kAlways},
    {427, kForever, {}, [](CVexEffect& fx) { SetEffectCounter(fx, kVisualOutline, std::min(fx.GetFrame(), 149) + 50); }},
    {442, 9999,     {}, [](CVexEffect& fx) { SetEffectPhase(fx, kVisualFootprints, fx.GetFrame()); }},
    {445, 500,      {}, ShowRise, kAlways},
    {446, 35,       {}, ShowFall, kAlways},
    {449, 60,       {}, [](CVexEffect& fx) { SetFlashStep(fx, kVisualBlueFlash, std::min(fx.GetFrame(), 50)); }, kAlways},
    {458, 35,       {}, [](CVexEffect& fx) { SetEffectCounter(fx, kVisualShake, fx.GetFrame()); }},
    {466, 50,       {}, ShowRoundKick},
    {474, kForever, {}, [](CVexEffect& fx) { AddVisualFlag(fx, kVisualBlueHalo); }},
    {540, 50,       {}, [](CVexEffect& fx) { if (fx.GetFrame() <= 15) SetShrinkStep(fx, kVisualShrink, (15 - fx.GetFrame()) * 3); }},
    {542, 200,      {}, [](CVexEffect& fx) { if (fx.GetFrame() <= 150) SetFlashStep(fx, kVisualBlueFlash, fx.GetFrame() / 3); }, kAlways},
    {544, kForever, {}, [](CVexEffect& fx) { SetFlashStep(fx, kVisualRedFlash, std::min(fx.GetFrame() / 8, 25)); }, kAlways},
    {548, 60,       {}, [](CVexEffect& fx) { if (fx.GetFrame() <= 16) OverrideFlashStep(fx, kVisualRedFlash, fx.GetFrame() * 3); }, kAlways},
    {549, 60,       {}, [](CVexEffect& fx) { if (fx.GetFrame() <= 16) OverrideFlashStep(fx, kVisualBlueFlash, fx.GetFrame() * 3); }, kAlways},
    {550, 60,       {}, [](CVexEffect& fx) { if (IsWithinFrames(fx, 31, 50)) SetEffectCounter(fx, kVisualShake, fx.GetFrame()); }},
    {625, 60,       {}, [](CVexEffect& fx) { if (IsFrameMultipleOf(fx, 4)) SetFlashStep(fx, kVisualBlueFlash, 20); }},
    {626, 60,       {}, [](CVexEffect& fx) { if (IsFrameMultipleOf(fx, 4)) SetFlashStep(fx, kVisualRedFlash, 20); }},
    {655, kForever, {}, [](CVexEffect& fx) { SetHaloAlpha(fx, kVisualGreenHalo, std::min(fx.GetFrame(), 200)); }, kAlways},
    {656, 40,       {}, FadeOutHalo, kAlways},
    {667, kForever, {}, [](CVexEffect& fx) { SetHaloAlpha(fx, kVisualBlueHalo, std::min(8 * fx.GetFrame(), 200)); }},
    {823, kForever, {}, [](CVexEffect& fx) { AddVisualFlag(fx, kVisualTilt); }},
};
// clang-format on

}  // namespace

// Several rows of the table fit together. Effect 420 shrinks the owner step by step up to 45, and
// 421 holds step 45 from its first frame. Effect 540 goes the other way, from (15 - 0) * 3 = 45 at
// frame 0 down to 0 at frame 15. Effects 422 and 423 do for growing what 420 and 421 do for
// shrinking.
void RegisterBodyStates() { RegisterRows(kBodyStates); }

// States of the body: it shrinks and grows, glows, shakes, rises, squashes.
#include <algorithm>

#include "effect/owner/owner.h"

namespace {

constexpr bool kAlways = true;

// One that another effect may have raised: its counter is set all the same.
void ForceFlash(CVexEffect& fx, VisualFlags state, int step) {
    Raise(fx, state);
    fx.m_owner->m_flashStep = static_cast<std::uint8_t>(step);
}

void Fall(CVexEffect& fx) {
    constexpr int kSpins = 25;
    const int frame = fx.GetFrame();
    ShowFlash(fx, kVisualFall, frame);
    if (frame < kSpins) ShowCounted(fx, kVisualSpin, frame + 11);
}

void Strike(CVexEffect& fx) {  // down on the ground
    fx.OwnerSound(5, "effect\\T_내려찍기.wav");
    if (IsWithin(fx, 17, 50)) ShowCounted(fx, kVisualSquash, fx.GetFrame() - 17);
}

void Bounce(CVexEffect& fx) {
    fx.OwnerSound(17, "effect\\EF_hit2.wav");
    fx.OwnerSound(25, "effect\\EF_hit4.wav");
    if (fx.GetFrame() >= 30) ShowCounted(fx, kVisualBounce, fx.GetFrame() - 30);
}

void Rise(CVexEffect& fx) {
    fx.OwnerSound(30, "effect\\T_회피2.wav");
    if (fx.GetFrame() > 35) ShowCounted(fx, kVisualRise, fx.GetFrame() - 35);
}

void RoundKick(CVexEffect& fx) {
    fx.OwnerSound(5, "effect\\T_돌려차기.wav");
    if (IsWithin(fx, 14, 49)) ShowCounted(fx, kVisualSpin, fx.GetFrame() - 14);
}

void Echo(CVexEffect& fx) {
    if (fx.GetFrame() < 30) return;
    Raise(fx, kVisualEcho);
    fx.m_owner->m_effectCounter = static_cast<std::int16_t>(fx.GetFrame() - 30);
}

void PaleHaloGoes(CVexEffect& fx) {
    if (fx.GetFrame() < 40) ShowHalo(fx, kVisualGreenHalo, 200 - 5 * fx.GetFrame());
}

// clang-format off
constexpr EffectRow kBodyStates[] = {
    {375, 99999,    {}, [](CVexEffect& fx) { Raise(fx, kVisualAura); }},
    {382, kForever, {}, [](CVexEffect& fx) { Raise(fx, kVisualWeaponGlow); }},
    {413, 50,       {}, Strike},
    {414, 50,       {}, [](CVexEffect& fx) { if (fx.GetFrame() < 18) ShowCounted(fx, kVisualSpin, 2 * fx.GetFrame()); }},
    {415, 100,      {}, Bounce},
    {417, 100,      {}, [](CVexEffect& fx) { ShowCounted(fx, kVisualWhiteFlash, std::min(fx.GetFrame(), 14)); }},
    {419, kForever, {}, [](CVexEffect& fx) { Raise(fx, kVisualEchoRings); }, kAlways},
    {420, 99999,    {}, [](CVexEffect& fx) { ShowShrink(fx, kVisualShrink, std::min(fx.GetFrame(), 45)); }},
    {421, 99999,    {}, [](CVexEffect& fx) { ShowShrink(fx, kVisualShrink, 45); }},
    {422, 99999,    {}, [](CVexEffect& fx) { ShowGrow(fx, kVisualGrow, std::min(fx.GetFrame(), 45)); }},
    {423, 99999,    {}, [](CVexEffect& fx) { ShowGrow(fx, kVisualGrow, 45); }},
    {424, kForever, {}, [](CVexEffect& fx) { ShowHalo(fx, kVisualOutline, std::min(fx.GetFrame(), 200)); }, kAlways},
    {425, 100,      {}, Echo},
    {426, 14,       {}, [](CVexEffect& fx) { ShowCounted(fx, kVisualShake, fx.GetFrame()); }, kAlways},
    {427, kForever, {}, [](CVexEffect& fx) { ShowCounted(fx, kVisualOutline, std::min(fx.GetFrame(), 149) + 50); }},
    {442, 9999,     {}, [](CVexEffect& fx) { ShowFootprints(fx, kVisualFootprints, fx.GetFrame()); }},
    {445, 500,      {}, Rise, kAlways},
    {446, 35,       {}, Fall, kAlways},
    {449, 60,       {}, [](CVexEffect& fx) { ShowFlash(fx, kVisualBlueFlash, std::min(fx.GetFrame(), 50)); }, kAlways},
    {458, 35,       {}, [](CVexEffect& fx) { ShowCounted(fx, kVisualShake, fx.GetFrame()); }},
    {466, 50,       {}, RoundKick},
    {474, kForever, {}, [](CVexEffect& fx) { Raise(fx, kVisualBlueHalo); }},
    {540, 50,       {}, [](CVexEffect& fx) { if (fx.GetFrame() <= 15) ShowShrink(fx, kVisualShrink, (15 - fx.GetFrame()) * 3); }},
    {542, 200,      {}, [](CVexEffect& fx) { if (fx.GetFrame() <= 150) ShowFlash(fx, kVisualBlueFlash, fx.GetFrame() / 3); }, kAlways},
    {544, kForever, {}, [](CVexEffect& fx) { ShowFlash(fx, kVisualRedFlash, std::min(fx.GetFrame() / 8, 25)); }, kAlways},
    {548, 60,       {}, [](CVexEffect& fx) { if (fx.GetFrame() <= 16) ForceFlash(fx, kVisualRedFlash, fx.GetFrame() * 3); }, kAlways},
    {549, 60,       {}, [](CVexEffect& fx) { if (fx.GetFrame() <= 16) ForceFlash(fx, kVisualBlueFlash, fx.GetFrame() * 3); }, kAlways},
    {550, 60,       {}, [](CVexEffect& fx) { if (IsWithin(fx, 31, 50)) ShowCounted(fx, kVisualShake, fx.GetFrame()); }},
    {625, 60,       {}, [](CVexEffect& fx) { if (IsEvery(fx, 4)) ShowFlash(fx, kVisualBlueFlash, 20); }},
    {626, 60,       {}, [](CVexEffect& fx) { if (IsEvery(fx, 4)) ShowFlash(fx, kVisualRedFlash, 20); }},
    {655, kForever, {}, [](CVexEffect& fx) { ShowHalo(fx, kVisualGreenHalo, std::min(fx.GetFrame(), 200)); }, kAlways},
    {656, 40,       {}, PaleHaloGoes, kAlways},
    {667, kForever, {}, [](CVexEffect& fx) { ShowHalo(fx, kVisualBlueHalo, std::min(8 * fx.GetFrame(), 200)); }},
    {823, kForever, {}, [](CVexEffect& fx) { Raise(fx, kVisualTilt); }},
};
// clang-format on

}  // namespace

void RegisterBodyStates() { RegisterRows(kBodyStates); }

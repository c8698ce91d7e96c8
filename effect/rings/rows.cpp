#include "effect/catalogue.h"
#include "effect/rings/rings.h"

namespace {

void Cast(CVexEffect& fx, const char* texture, int kind) {
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    EffectSound(fx, 0, "effect\\EF_BeginSpell.wav");
    CreateMagicRing(fx, texture, kind);
}

void OnGround(CVexEffect& fx, const char* texture) {
    if (IsAt(fx, 0)) CreateMagicRing(fx, texture, kTallRing);
}

// clang-format off
constexpr EffectRow kRows[] = {
    {54,  40,  {}, [](CVexEffect& fx) { Cast(fx, "effect\\ring_blue.tga", kPaleBlueRing); }},
    {55,  40,  {}, [](CVexEffect& fx) { Cast(fx, "effect\\ring_yellow.tga", kRedRing); }},
    {56,  40,  {}, [](CVexEffect& fx) { Cast(fx, "effect\\Magic_Green.tga", kPulsingRing); }},
    {57,  40,  {}, [](CVexEffect& fx) { Cast(fx, "effect\\ring_yellow.tga", kPlainRing); }},
    {59,  40,  {}, [](CVexEffect& fx) { Cast(fx, "effect\\Magic_Violet.tga", kPulsingRing); }},
    {172, 100, {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_black.tga"); }},
    {173, 100, {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_red.tga"); }},
    {174, 100, {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_blue.tga"); }},
    {175, 100, {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_yellow.tga"); }},
    {176, 100, {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_jadu.tga"); }},
    {177, 100, {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_brown.tga"); }},
    {178, 100, {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_white.tga"); }},
    {179, 100, {}, [](CVexEffect& fx) { OnGround(fx, "effect\\ring_purple.tga"); }},
};
// clang-format on

}  // namespace

void RegisterRings() { RegisterRows(kRows); }

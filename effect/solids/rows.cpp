#include "effect/catalogue.h"
#include "effect/solids/solids.h"

namespace {

// clang-format off
constexpr EffectRow kRows[] = {
    {8,  80,  {}, PulsingRing},
    {35, 100, {}, [](CVexEffect& fx) {
         if (IsEvery(fx, 14)) EffectSound(fx, fx.GetFrame(), "effect\\EF_ReadyPortal.wav");
         PortalDisc(fx);
     }},
};
// clang-format on

}  // namespace

void RegisterSolids() { RegisterRows(kRows); }

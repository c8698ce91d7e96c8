#include "effect/catalogue.h"
#include "effect/panels/panels.h"

namespace {

// clang-format off
constexpr EffectRow kRows[] = {
    {1, 50, {}, [](CVexEffect& fx) { LensBurst(fx, 0); }},
};
// clang-format on

}  // namespace

void RegisterPanels() { RegisterRows(kRows); }

#include "effect/catalogue.h"
#include "effect/sprites/sprites.h"

namespace {

// clang-format off
constexpr EffectRow kRows[] = {
    {162, CVexEffect::kForever, {}, Snowfall},
};
// clang-format on

}  // namespace

void RegisterSprites() { RegisterRows(kRows); }

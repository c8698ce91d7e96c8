#include "effect/catalogue.h"
#include "effect/fx.h"
#include "effect/icons/icons.h"

namespace {

constexpr int kEndless = 999999999;

constexpr EffectRow kRows[] = {
    {164, kEndless, {}, ProcessStatusIcons, true},
};

}  // namespace

void RegisterIcons() { RegisterRows(kRows); }

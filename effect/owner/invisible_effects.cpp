// Effects that show nothing. Other code starts them and checks whether they are still running.
#include "effect/owner/owner.h"

namespace {

// A real function that does nothing, so these rows have a function to call like the others. The
// lambda captures nothing and therefore converts to a plain function pointer.
constexpr void (*kShowNothing)(CVexEffect&) = [](CVexEffect&) {};

// With no clip and an idle function, the duration is what a row contributes: 443 counts as running
// for 30 ticks, while 968 has no end of its own.
constexpr EffectRow kInvisibleEffects[] = {
    {19, 50, {}, kShowNothing},
    {105, 250, {}, kShowNothing},
    {161, 0, {}, kShowNothing},
    {198, 0, {}, kShowNothing},
    {243, 9999, {}, kShowNothing},
    {357, CVexEffect::kForever, {}, kShowNothing, true},
    {443, 30, {}, kShowNothing},
    {489, 400, {}, kShowNothing},
    {490, 400, {}, kShowNothing},
    {511, 10, {}, kShowNothing},
    {591, 200, {}, kShowNothing},
    {657, 50, {}, kShowNothing},
    {658, 50, {}, kShowNothing},
    {659, 50, {}, kShowNothing},
    {660, 50, {}, kShowNothing},
    {661, 50, {}, kShowNothing},
    {662, 50, {}, kShowNothing},
    {663, 50, {}, kShowNothing},
    {664, 50, {}, kShowNothing},
    {855, 300, {}, kShowNothing},
    {968, CVexEffect::kForever, {}, kShowNothing},
    {974, CVexEffect::kForever, {}, kShowNothing},
};

}  // namespace

void RegisterInvisibleEffects() { RegisterRows(kInvisibleEffects); }

// Effects that show nothing. Others start them, and ask whether they still run.
#include "effect/owner/owner.h"

namespace {

// Fills the function field of the rows with a call that has no effect. It can be constexpr because
// a lambda without captures converts to a function pointer.
constexpr void (*kNothing)(CVexEffect&) = [](CVexEffect&) {};

// The second field is the time for which an effect can be found running, such as 10 ticks for 511.
// Changing it changes what those who ask will see, although nothing is drawn.
constexpr EffectRow kSilentRows[] = {
    {19, 50, {}, kNothing},
    {105, 250, {}, kNothing},
    {161, 0, {}, kNothing},
    {198, 0, {}, kNothing},
    {243, 9999, {}, kNothing},
    {357, CVexEffect::kForever, {}, kNothing, true},
    {443, 30, {}, kNothing},
    {489, 400, {}, kNothing},
    {490, 400, {}, kNothing},
    {511, 10, {}, kNothing},
    {591, 200, {}, kNothing},
    {657, 50, {}, kNothing},
    {658, 50, {}, kNothing},
    {659, 50, {}, kNothing},
    {660, 50, {}, kNothing},
    {661, 50, {}, kNothing},
    {662, 50, {}, kNothing},
    {663, 50, {}, kNothing},
    {664, 50, {}, kNothing},
    {855, 300, {}, kNothing},
    {968, CVexEffect::kForever, {}, kNothing},
    {974, CVexEffect::kForever, {}, kNothing},
};

}  // namespace

void RegisterSilent() { RegisterRows(kSilentRows); }

// `kNoEffect` isn't in `effect_ids.h`, because then each new name there would recompile every file that
// stores the id of an effect.
#pragma once

inline constexpr int kNoEffect = -1;

// This is a header of its own, so that a new name in `effect_ids.h` doesn't recompile every file that stores
// the id of an effect.
#pragma once

inline constexpr int kNoEffect = -1;

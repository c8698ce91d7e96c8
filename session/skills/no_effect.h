// A header of its own, so that a new name in `effect_ids.h` doesn't recompile whatever keeps an effect's id.
#pragma once

inline constexpr int kNoEffect = -1;  // in place of an effect's id, also in tables that have only numbers

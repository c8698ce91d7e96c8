// The cells of the neighbour's walk. Players who arrive can see there what she says. In the middle of their
// screen, the tip of the day and the shortcut bar would cover it.
#pragma once

#include "world/space/cells.h"

inline constexpr Cell kNeighboursWalk[] = {{49, 44}, {53, 44}, {53, 42}, {49, 42}};

// Where the neighbour takes her walks. Who arrives sees there what she says: the tip of the day and the row
// of hot keys lie over the middle of his picture.
#pragma once

#include "world/space/cells.h"

inline constexpr Cell kNeighboursWalk[] = {{49, 44}, {53, 44}, {53, 42}, {49, 42}};

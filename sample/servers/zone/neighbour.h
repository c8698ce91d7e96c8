// The cells between which the neighbour walks, a player controlled by the server. They are beside the
// position where players arrive, because the tip of the day and the shortcut bar would cover her speech in
// the centre of the screen.
#pragma once

#include "world/space/cells.h"

inline constexpr Cell kNeighboursWalk[] = {{49, 44}, {53, 44}, {53, 42}, {49, 42}};

// Sprites that come and go: what the family's rows are put together from.
#pragma once

#include "effect/fx.h"

// falling_petals.cpp
void Snowfall(CVexEffect& fx);

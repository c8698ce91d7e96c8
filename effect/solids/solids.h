// Solids of light: what the family's rows are put together from.
#pragma once

#include "effect/fx.h"

// discs_and_domes.cpp
void PulsingRing(CVexEffect& fx);
void PortalDisc(CVexEffect& fx);

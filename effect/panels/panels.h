// Sheets of light: what the family's rows are put together from.
#pragma once

#include "effect/fx.h"

// lens_flashes.cpp
void LensBurst(CVexEffect& fx, int frame, bool isBlue = false);

#include "effect/catalogue.h"
#include "effect/fx.h"

void RegisterIcons() {}

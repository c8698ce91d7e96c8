// Who and what is on a map from the start.
#include "world/map/world.h"

void CWorld::CreatePlayer() {}

void CWorld::LoadEffectsAndSounds() {}

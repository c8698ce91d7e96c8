#pragma once

// Loads the sprites that every map needs and keeps them.
void PreloadCommonSprites();
void ReloadSprites();  // after their detail changed

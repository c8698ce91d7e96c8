#pragma once

// Loads the sprites that every map needs and keeps them.
void PreloadCommonSprites();
void ReloadSprites();  // Call this when the detail level of sprites has changed.

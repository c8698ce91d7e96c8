// Registers all effects of the game. Each family of effects has a folder of its own, and most of them list
// their effects in `rows.cpp`.
#pragma once

void RegisterAllEffects();  // Call this once, when the program starts.

// `RegisterAllEffects` calls these, one for each family.
void RegisterClipEffects();
void RegisterSpecialClipEffects();
void RegisterSpriteEffects();      // Sprites at the owner: ghosts, petals, signs.
void RegisterProjectileEffects();  // Everything that flies at a target.
void RegisterSolidEffects();       // Cylinders, domes, spikes, whirlwinds.
void RegisterPanelEffects();       // Flashes, walls, pillars, speed lines.
void RegisterAuraEffects();        // Circles on the ground, shells, wings, veils.
void RegisterIconEffects();        // Statuses, items, letters, emblems.
void RegisterRingEffects();        // Casting circles, portals, columns.
void RegisterLightEffects();       // Sky, fireworks, orbs, showers.
void RegisterOwnerEffects();       // Tints, states and after-images of the owner.
// These two register particle effects: auras of characters with a high level, and smoke. Unlike all others,
// these effects aren't rows in a table, but classes (see `world/effects/effect_mgr.h`).
void RegisterLevelAuraEffects();
void RegisterSmokeEffects();
void RegisterCombinedEffects();  // Effects that combine several families.

// All effects of the game. Each family stands in a folder of its own, with its rows in `rows.cpp`.
#pragma once

void StartEffects();  // once, at the start of the program

// What it calls.
void RegisterPlainClips();
void RegisterSpecialClips();
void RegisterSprites();     // pictures, ghosts, petals and signs at the owner
void RegisterMissiles();    // what flies at a target
void RegisterSolids();      // cylinders, domes, spikes, whirlwinds
void RegisterPanels();      // flashes, walls, pillars, speed lines
void RegisterAuras();       // circles on the ground, shells, wings, veils
void RegisterIcons();       // statuses, items, letters, emblems
void RegisterRings();       // casting circles, portals, columns
void RegisterLights();      // sky, fireworks, orbs, showers
void RegisterOwner();       // tints, states and after-images of the owner
void RegisterLevelAuras();  // these two are run by the effect manager
void RegisterSmoke();
void RegisterJoined();  // effects of several families

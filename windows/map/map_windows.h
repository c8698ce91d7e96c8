// The maps: of the world, the minimap's buttons, and the dungeon that is opened for the player's party alone.
#pragma once

void RegisterMapWindows();

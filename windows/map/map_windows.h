// The windows for maps: the world map, the minimap's zoom buttons, and the dungeon that the server opens only
// for the player's party.
#pragma once

void RegisterMapWindows();

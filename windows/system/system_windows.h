// The windows about the game itself: its menu, the row of buttons, tips, the world map, and the dungeon that
// is opened for the player's party alone.
#pragma once

void RegisterSystemWindows();

// The windows for the game itself: its menu, leaving the game, settings, and tips.
#pragma once

void RegisterSystemWindows();

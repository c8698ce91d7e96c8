// The windows about the game itself: its menu and the ways out, settings, tips.
#pragma once

void RegisterSystemWindows();

// The windows of the player's character sheet: his numbers, his shortcuts, and what tells of a new level.
#pragma once

void RegisterSheetWindows();

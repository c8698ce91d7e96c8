// The windows of the player's character sheet: his numbers, his skills and his shortcuts.
#pragma once

void RegisterSheetWindows();

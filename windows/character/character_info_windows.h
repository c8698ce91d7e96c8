// Registers the windows about the player's character: basic information, stats, shortcuts, and the notices of
// a new level.
#pragma once

void RegisterCharacterInfoWindows();

// Loads and saves the shortcut bars (one set for each character server), and the skill levels that the player
// has chosen (for each character).
#pragma once

void LoadShortcutSettings();
void SaveShortcutSettings();

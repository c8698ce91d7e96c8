// The shortcut bars, kept in the settings for each character server, and the chosen levels of skills, kept
// for each character.
#pragma once

void LoadShortcutSettings();
void SaveShortcutSettings();

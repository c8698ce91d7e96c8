// The shortcut bars and the chosen levels of skills, kept in the settings for each character server.
#pragma once

void LoadSavedSlots();
void SaveSlots();

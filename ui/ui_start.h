// Connects the windows with the lower layers, which only know interfaces (`SessionWindows`, `ModeWindows`).
#pragma once

// Call this once when the program starts, before any mode runs.
void StartUI();

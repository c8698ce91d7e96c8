// The windows in which the player chooses, creates and renames characters and types the second password.
#pragma once

// Call this once when the program starts.
void RegisterCharacterSelectionWindows();

// The windows in which the player chooses, makes and renames characters and types the second password.
#pragma once

// Tells the window manager of them, once at the start.
void RegisterCharacterWindows();

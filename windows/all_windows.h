// Registers every window of the game, for the client and for the tests.
#pragma once

// Call this once at the start, after `StartUI`. It calls the register function of each folder, such as
// `RegisterItemWindows`. The window manager can't open a window that isn't registered, and the tests don't
// test it.
void RegisterAllWindows();

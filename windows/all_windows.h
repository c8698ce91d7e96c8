// Every window of the game, for the client and for the tests.
#pragma once

// Tells the window manager of them, once at the start, after `StartUI`. Each folder's own function is called
// here: a window that isn't registered is neither opened nor tested.
void RegisterAllWindows();

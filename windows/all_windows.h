// Registers every window of the game, for the client and for the tests.
#pragma once

// Call this once at the start, after `StartUI`. It calls the register function of each folder, such as
// `RegisterItemWindows`. Windows that aren't registered can't be opened, and the tests leave them out.
void RegisterAllWindows();

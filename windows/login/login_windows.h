// The windows of the login, up to the choice of a server, and some that other parts of the program use, too:
// the loading screen, the waiting box, and the question before a character is deleted.
#pragma once

// Call this once when the program starts, after `StartUI`.
void RegisterLoginWindows();

// The windows from the first screen to the chosen character, and the small ones that lead out of the game.
#pragma once

// Once at the start, after `StartUI`.
void RegisterLoginWindows();

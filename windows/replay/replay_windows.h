// The windows that record a stay in the game, choose a recording, and play it.
#pragma once

void RegisterReplayWindows();

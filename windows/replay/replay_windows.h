// The windows that record the game, list the recordings, and play them.
#pragma once

void RegisterReplayWindows();

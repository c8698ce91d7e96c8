// Turns the clock into the fixed steps of the game's logic.
#pragma once

void ResetFrameTimer();                    // no step is due now
void StartFrameTimer(int stepsPerSecond);  // 60 gives steps of 16 milliseconds
int GetFrameTicks();  // the steps due since the last call; what is left of one carries over

// Off: no frame runs more than one step, however long it took.
extern bool g_fixedStep;

// Fades the background music on a thread of its own, a step of the volume every 10 milliseconds.
#pragma once

void FadeMusicIn(int volume);  // resumes it and raises it to that volume
void FadeMusicOut();           // down to silence, then pauses it
void EndMusicFade();           // waits for a fade that still runs; before the sound manager stops

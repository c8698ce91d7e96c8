// Fades the background music on a thread of its own, a step of the volume every 10 milliseconds.
#pragma once

void FadeMusicIn(int volume);  // resumes it and raises it to that volume
void FadeMusicOut();           // down to silence, then pauses it
// Ends a fade that still runs: before somebody else sets the volume, or the sound manager stops.
void EndMusicFade();

// Fades the background music on a thread of its own. The volume changes by 1 every 10 milliseconds.
#pragma once

void FadeMusicIn(int volume);  // Resumes the music and raises its volume to `volume`.
void FadeMusicOut();           // Lowers the volume to 0, then pauses the music.
// Ends a fade that is still running. Call this before you set the volume or shut down the sound manager.
void EndMusicFade();

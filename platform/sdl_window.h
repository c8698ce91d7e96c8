// What the files of the window and the 3D device share. Only platform/ includes it.
#pragma once

#include <SDL.h>

#include "platform/rect.h"
#include "platform/window.h"

namespace platform {

inline constexpr char kNeedsOpenGl[] = "OpenGL 3.3 is needed";

bool InitVideo();  // once; false when the system has none

// From now on no box waits for an answer once the system tells the program to end. SDL has taken the signal
// by then; where it leaves the signal alone, the program just ends.
void WatchForEnd();

// Whether what the video shows reaches a person.
bool HasDisplay();

// Where a picture lies in a window of another size: as large as fits, in the middle.
Rect FitPicture(Size picture, Size window);

// What the input method tells of its composition; null: it is another event.
const char* CompositionOf(const SDL_Event& event);

// The player turns to another program.
bool IsLeaving(const SDL_Event& event);

// Translates what the game cares about; places come out in pixels of the picture.
bool TranslateEvent(const SDL_Event& from, SDL_Window* window, Size picture, Event& to);

}  // namespace platform

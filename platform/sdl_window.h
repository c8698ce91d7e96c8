// What the files of the window and the 3D device share. Only platform/ includes it.
#pragma once

#include <SDL.h>

#include <vector>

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

// Whether a key was pressed that ends a composition, and the input method hasn't told yet what became of
// that.
bool LacksComposedText(const std::vector<SDL_Event>& events);

// The system's library reads keys at once, and only then what the input method made of them: a key that ends
// a composition stands before its text. Puts such keys where the player pressed them.
void PutKeysBehindComposition(std::vector<SDL_Event>& events, bool isComposing);

// When the player turns to another program, the input method forgets what it composed, and tells so first.
// The game keeps it as it stands.
void PutLeavingBeforeForgetting(std::vector<SDL_Event>& events);

// Translates what the game cares about; places come out in pixels of the picture.
bool TranslateEvent(const SDL_Event& from, SDL_Window* window, Size picture, Event& to);

}  // namespace platform

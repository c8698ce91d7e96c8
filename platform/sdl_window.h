// What the window and the 3D device both need. Only platform/ and its tests include this file.
#pragma once

#include <SDL.h>

#include "platform/rect.h"
#include "platform/window.h"

namespace platform {

inline constexpr char kNeedsOpenGl[] = "OpenGL 3.3 is needed";

// Returns whether SDL 2 is only a layer on top of SDL 3. Newer systems have this layer, and some events and
// positions differ there. The layer's patch numbers begin at 50, and those of SDL 2 itself stay below.
inline bool IsSdl3() {
    SDL_version version;
    SDL_GetVersion(&version);
    return version.patch >= 50;
}

bool InitVideo();  // Does nothing after the first call. Returns false if the system has no video.

// From now on, a signal to terminate closes the system's message boxes, and no new ones appear. Call this
// after `SDL_Init`, because it replaces SDL's signal handler and passes the signal on to it. If SDL has set
// no handler, this does nothing: the signal then ends the program anyway.
void CloseBoxesOnTermination();

// Returns whether a person can see the window. This is false for SDL's drivers that work without a display.
bool HasDisplay();

// Returns the area in which an image appears in a window of another size: as large as possible, and centred.
Rect FitPicture(Size picture, Size window);

// Returns the text that the input method is composing, which is empty once it has finished. Returns null if
// the event is about something else.
const char* GetComposition(const SDL_Event& event);

// Returns whether the window loses the keyboard, because the player switches to another program.
bool IsFocusLoss(const SDL_Event& event);

// Translates an event of SDL for the game. Positions become pixels of the game's image. Returns false for
// events that the game doesn't need.
bool TranslateEvent(const SDL_Event& from, SDL_Window* window, Size picture, Event& to);

}  // namespace platform

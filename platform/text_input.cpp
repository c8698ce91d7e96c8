/*
 * Dismisses unfinished text of an input method; text input stays on.
 */
#include <SDL_keyboard.h>

#include "platform/window.h"

namespace platform {

void CancelComposition() { SDL_ClearComposition(); }

}  // namespace platform

/*
 * Keeps one pointer per interface, never deletes it, and returns a function-local default object
 * while it is null, so callers always get a reference.
 */
#include "session/higher_layers.h"

namespace {

SessionWindows* s_windows = nullptr;
SessionGame* s_game = nullptr;

}  // namespace

SessionWindows& GetSessionWindows() {
    static SessionWindows nobody;
    return s_windows ? *s_windows : nobody;
}

SessionGame& GetSessionGame() {
    static SessionGame nobody;
    return s_game ? *s_game : nobody;
}

void SetSessionWindows(SessionWindows* windows) { s_windows = windows; }

void SetSessionGame(SessionGame* game) { s_game = game; }

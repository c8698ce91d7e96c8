// File functions for the scripts in the game's data.
#pragma once

struct lua_State;

// Opens the libraries `io` and `os` without the functions that run programs, and adds the functions that load
// scripts. All functions find files only below the client folder.
void OpenRestrictedIoAndOs(lua_State* state);

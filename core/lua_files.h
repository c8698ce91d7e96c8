// What scripts of the game's data do with files.
#pragma once

struct lua_State;

// Opens the libraries for files and of the operating system, without the functions that run programs, and the
// loaders of scripts. Whatever takes a file name finds it below the client folder alone.
void OpenLuaFiles(lua_State* state);

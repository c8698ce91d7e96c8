// The hot keys that the Lua data files define. They are divided into pages, and some keys of the second page
// are hidden from the player.
#pragma once

#include <string>

struct HotKeyInfo {
    int keyCode = 0;
    int modifiers = 0;
    std::string command;
    std::string description;
};

void ResetHotKeys();
HotKeyInfo GetHotKey(int page, int slot);
int CountHotKeys(int page);
// Returns the index of the key that the player sees at this position, or -1 past the end.
int GetHotKeyIndex(int page, int position);

// The keys of the game, in pages, as the Lua data files hold them. Some positions of the second page are not
// for the player to see.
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
int GetHotKeyIndex(int page, int position);  // -1 past the end

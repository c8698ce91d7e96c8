// Makes a code of letters from the id of a player. Trade windows show this code, so that players with similar
// names can't be confused.
#pragma once

#include <string>

inline std::string GetPlayerCode(int id) {
    std::string code = std::to_string(id);
    for (char& c : code) {
        if (c >= '0' && c <= '9') c = static_cast<char>('A' + (c - '0'));
    }
    return code;
}

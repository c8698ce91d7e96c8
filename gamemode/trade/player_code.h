// How the windows of a trade tell players apart who have similar names: by a code of letters from their ids.
#pragma once

#include <string>

inline std::string GetPlayerCode(int id) {
    std::string code = std::to_string(id);
    for (char& c : code) {
        if (c >= '0' && c <= '9') c = static_cast<char>('A' + (c - '0'));
    }
    return code;
}

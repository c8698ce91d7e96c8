// A key, and what it does.
#pragma once

#include <string>

struct HotKeyInfo {
    int m_keyCode = 0;
    int m_modifiers = 0;
    std::string m_command;
    std::string m_description;
};

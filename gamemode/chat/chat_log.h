// A log of the chat for administrators, in the folder "Chat". When the map changes, the log continues in the
// same file.
#pragma once

#include <string>
#include <string_view>

class ChatLog {
public:
    // Begins a new file if the account has the administrator right.
    void Start();
    // Does nothing if the player has switched the log off, or if there is no file.
    void Append(std::string_view line) const;
    void Close() { m_file.clear(); }

private:
    std::string m_file;
};

extern ChatLog g_chatLog;

// What administrators read in the chat, kept in a file of the client's folder "Chat", across maps.
#pragma once

#include <string>
#include <string_view>

class ChatLog {
public:
    void Start();  // a new file; the account must have the right
    // Nothing while the log is off or no file could be begun.
    void Append(std::string_view line) const;
    void Close() { m_file.clear(); }

private:
    std::string m_file;
};

extern ChatLog g_chatLog;

// What can be done with the lines that stand in a chat window: turn their pages, and save them as a text file
// in a folder of the client.
#pragma once

#include <string>

class UIChatHisBox;
enum class UIKey;

struct ChatLogKind {
    const char* folder;
    const char* prefix = "";     // of the name
    const char* separator = "";  // before the number that the name gets when it is taken
    bool hasDigest = false;      // a last line tells whether the others were changed
};
inline constexpr ChatLogKind kTabLog{"Chat", "Chat_", "_"};
inline constexpr ChatLogKind kRoomLog{"Chat"};
inline constexpr ChatLogKind kWhisperLog{"Whisper"};
inline constexpr ChatLogKind kChatReport{.folder = "Report", .hasDigest = true};

void ScrollByPageKey(UIChatHisBox& box, UIKey key);  // by Page Up and Page Down; other keys do nothing

// Under a name of its own; the chat tells it, or that it could not be saved.
void SaveChatLog(const UIChatHisBox& box, const ChatLogKind& kind, const std::string& name);

// Functions for the lines of a chat window: scrolling them by pages, and saving them as a text file in the
// client's folder.
#pragma once

#include <string>

class UIChatHisBox;
enum class UIKey;

struct ChatLogKind {
    const char* folder;
    const char* prefix = "";  // The beginning of the file name.
    // If the file name is taken, this text and a number are appended.
    const char* separator = "";
    // If true, the file ends with a checksum, by which changes to the text can be found.
    bool hasDigest = false;
};
inline constexpr ChatLogKind kTabLog{"Chat", "Chat_", "_"};
inline constexpr ChatLogKind kRoomLog{"Chat"};
inline constexpr ChatLogKind kWhisperLog{"Whisper"};
inline constexpr ChatLogKind kChatReport{.folder = "Report", .hasDigest = true};

void ScrollByPageKey(UIChatHisBox& box, UIKey key);  // Scrolls if the key is Page Up or Page Down.

// Saves the lines under an unused file name, and tells the player the result in the chat.
void SaveChatLog(const UIChatHisBox& box, const ChatLogKind& kind, const std::string& name);

// The interface through which the lower layers use the chat. `windows/chat/` sets its implementation with
// `SetChat`. Until then, and in tests without a chat, all calls do nothing.
#pragma once

#include <functional>
#include <string>

#include "session/chat/chat_line_kind.h"
#include "ui/colors.h"

class Chat {
public:
    virtual ~Chat() = default;

    // --- Lines in the chat

    // Adds a line. Without a colour, the line is white. A line can't be black, because `kNoColor` has the
    // same value as black.
    virtual void AddLine(const std::string& /*text*/, TextColor /*color*/ = kNoColor,
                         ChatLineKind = kGeneralLine, const std::string& /*speaker*/ = {}) {}
    // Shows the chat's lines again if the player has hidden them. Call this before adding a line that the
    // player has to see.
    virtual void ShowLines() {}
    virtual void SaveLogs() {}

    // --- Conversations with one partner, each in its own window
    virtual void OpenWhisperWindow(const std::string& /*partner*/,
                                   const std::string& /*note on who that is*/ = {}) {}
    // Adds a line to the window of this partner, and opens the window if the player's options allow it. If
    // there is no window, returns false, and the caller has to add the line to the chat.
    virtual bool AddToWhisperWindow(const std::string& /*partner*/, const std::string& /*line*/,
                                    bool /*isOwn*/) {
        return false;
    }
    // Adds a name to the list of names that the player can whisper to.
    virtual void AddWhisperTarget(const std::string& /*name*/) {}
    // From now on, typed lines are whispered to this player.
    virtual void SetWhisperTarget(const std::string& /*name*/) {}

    // --- Text input
    virtual void TakeFocus() {}
    virtual void ToggleInput() {}
    // Hides the input line if it has the focus and the player's options allow hiding it. Returns whether it
    // did.
    virtual bool HideFocusedInput() { return false; }
    virtual void SubmitShortcutText(int /*number*/) {}

    // --- The chat window
    virtual void Open() {}  // Opens the window at the position and size where the player left it.
    // Switches to the next larger height. After the largest height, the window is hidden, and the next call
    // shows it again.
    virtual void CycleSize() {}
    virtual void ResetLayout() {}
    // Calls `move` with the name and the value of each setting of the chat window. To save the settings,
    // `move` reads the value. To load them, it changes the value.
    virtual void ForEachSetting(const std::function<void(const std::string& name, int& value)>& /*move*/) {}
};

Chat& GetChat();
void SetChat(Chat* chat);  // Pass null to remove the chat. All calls do nothing then.

// --- Reports to the player

inline constexpr TextColor kReportColor = Rgb(255, 255, 0x64);
inline constexpr TextColor kGoldColor = Rgb(255, 255, 0);
inline constexpr TextColor kCyanColor = Rgb(0, 255, 255);  // For good news.
inline constexpr TextColor kPaleCyanColor = Rgb(0x64, 255, 255);
inline constexpr TextColor kRefusalColor = kRed;

// Shows the player a line in the chat, and shows the chat's lines again if the player has hidden them. Use
// this to answer something that the player did, since they would otherwise wonder why nothing happens. For
// all other lines, use `GetChat().AddLine`.
void Report(const std::string& text, TextColor color = kReportColor, ChatLineKind kind = kGeneralLine,
            const std::string& speaker = {});

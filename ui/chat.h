// What the floors below the chat's windows tell and ask of the chat. `windows/chat/` puts the player's own
// in place; until then, and in tests that don't care, nobody listens.
//
// What answers something that the player did is told by `Report`: he may have let the chat go, and would
// wonder why nothing happens. `AddLine` is for news of others and of the world, and for what he sees happen,
// too, as when he puts something on.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "session/chat/chat_line_kind.h"
#include "ui/colors.h"

class Chat {
public:
    virtual ~Chat() = default;

    // --- What the player is told. A line without a colour, and so a black one, is shown in white.
    virtual void AddLine(const std::string& /*text*/, TextColor /*color*/ = kNoColor,
                         ChatLineKind = kGeneralLine, const std::string& /*speaker*/ = {}) {}
    virtual void ShowLines() {}  // if he had hidden them: what follows is to be seen
    virtual void SaveLogs() {}

    // --- Talks with one partner, each in a window of its own
    virtual void OpenTalk(const std::string& /*partner*/, const std::string& /*note on who that is*/ = {}) {}
    // False when there is no such window, and the player wants none: the line belongs into the chat.
    virtual bool AddToTalk(const std::string& /*partner*/, const std::string& /*line*/, bool /*isOwn*/) {
        return false;
    }
    virtual void OfferPartner(const std::string& /*name*/) {}  // among those to whom lines can be whispered
    virtual void WhisperTo(const std::string& /*name*/) {}     // what is typed from now on

    // --- What the player types
    virtual void TakeFocus() {}
    virtual void ToggleInput() {}
    virtual bool LeaveInput() { return false; }  // false: he isn't there, or it stays
    virtual void SayShortcut(int /*number*/) {}

    // --- The window
    virtual void Open() {}      // as the player left it
    virtual void StepSize() {}  // ever larger, then gone, then back
    virtual void ResetPlace() {}
    // Loads or saves each of its settings.
    virtual void ForEachSetting(const std::function<void(const std::string& name, int& value)>& /*move*/) {}
};

Chat& GetChat();
void SetChat(Chat* chat);  // null: nobody

// --- What the game itself tells the player

inline constexpr TextColor kReportColor = Rgb(255, 255, 0x64);
inline constexpr TextColor kGoldColor = Rgb(255, 255, 0);
inline constexpr TextColor kCyanColor = Rgb(0, 255, 255);  // good news
inline constexpr TextColor kPaleCyanColor = Rgb(0x64, 255, 255);
inline constexpr TextColor kRefusalColor = kRed;

// He is to see it, though he may have hidden the chat's lines.
void Report(const std::string& text, TextColor color = kReportColor, ChatLineKind kind = kGeneralLine,
            const std::string& speaker = {});

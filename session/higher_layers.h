// What the session needs from higher layers: the windows that show its data, and the game around it. The
// higher layers set their implementations when the program starts. Until then, and in tests that don't need
// them, the default functions below are used.
#pragma once

#include <cstdint>
#include <string>

#include "platform/clock.h"
#include "render/text_color.h"
#include "session/chat/chat_line_kind.h"

enum class PlayerStat;  // session/character/player_state.h
struct PartyBookingEntry;

class SessionWindows {
public:
    static constexpr const char* kBoxTitle = "메시지";
    virtual ~SessionWindows() = default;

    virtual void AddChatLine(const std::string& /*text*/, TextColor /*color*/, ChatLineKind = kGeneralLine) {}
    virtual void ShowMessageBox(const std::string& /*text*/, const std::string& /*title*/) {}

    // For the list of party recruitments. `MatchesBookingSearch` returns whether a new entry matches the
    // player's search.
    virtual bool IsBookingListOpen() { return false; }
    virtual bool MatchesBookingSearch(const PartyBookingEntry&) { return false; }
};

class SessionGame {
public:
    virtual ~SessionGame() = default;

    virtual bool IsInGame() { return false; }  // Returns whether the game mode is running, not the login.
    // Returns the current time in milliseconds. Use it for everything that the server sends with a time,
    // because a playback has its own time.
    virtual std::uint32_t GetGameTime() { return timeGetTime(); }
    // Requests the server's time after this delay. The server handles packets in their order, so its response
    // proves that it has received all packets that were sent before this request.
    virtual void ScheduleServerTimeRequest(std::uint32_t /*milliseconds*/) {}
    // Returns whether the server has received everything that was sent until this time.
    virtual bool HasServerAnsweredSince(std::uint32_t /*time*/) { return true; }
    virtual void ShakeCamera() {}
    // Shows an emotion over the player's character if the server agrees.
    virtual void ShowEmotion(int /*emotion*/) {}
    virtual void SaveShortcut(int /*slot*/) {}  // Saves the shortcut in this slot on the server.
    // These return the name of a character, or an empty one if the game doesn't know it. The second one then
    // requests the name from the server.
    virtual std::string GetActorName(int /*actorId*/) { return {}; }
    virtual std::string GetNameOrRequest(int /*charId*/) { return {}; }
    // Sets by how much the player wants to raise a stat, from 1 to 255.
    virtual void SetPendingStat(PlayerStat, std::uint8_t /*amount*/) {}

    virtual bool IsActorInView(int /*actorId*/) { return false; }
};

SessionWindows& GetSessionWindows();
SessionGame& GetSessionGame();
void SetSessionWindows(SessionWindows* windows);  // Null restores the default functions.
void SetSessionGame(SessionGame* game);

// What the session asks of the floors above it: the windows that show its data, and the game that runs around
// it. They put their own objects here; until then, and in tests that don't care, nobody answers.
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
    virtual void ShowBox(const std::string& /*text*/, const std::string& /*title*/) {}

    // The list of party recruitments: a new entry is for it when it passes the search.
    virtual bool IsBookingListOpen() { return false; }
    virtual bool AcceptsBooking(const PartyBookingEntry&) { return false; }
};

class SessionGame {
public:
    virtual ~SessionGame() = default;

    virtual bool IsInGame() { return false; }  // the game mode runs, not the login
    // For all that the server tells the time of: while a replay plays, its own time.
    virtual std::uint32_t Now() { return timeGetTime(); }
    // The server's clock is a question that it always answers: so it tells what else it has had until then.
    virtual void AskClockIn(std::uint32_t /*milliseconds*/) {}
    virtual bool HasHeardSince(std::uint32_t /*time*/) { return true; }  // the server has had all until then
    virtual void ShakeCamera() {}
    virtual void ShowEmotion(int /*emotion*/) {}  // over the player, by the server's leave
    virtual void SaveShortcut(int /*slot*/) {}    // on the server
    // What the game knows of a character's name; the second one asks the server when it knows none.
    virtual std::string GetActorName(int /*actorId*/) { return {}; }
    virtual std::string GetNameOrRequest(int /*charId*/) { return {}; }
    // By how much the player wants to raise a stat, from 1 to 255.
    virtual void SetPendingStat(PlayerStat, std::uint8_t /*amount*/) {}

    virtual bool IsActorInView(int /*actorId*/) { return false; }
};

SessionWindows& GetSessionWindows();
SessionGame& GetSessionGame();
void SetSessionWindows(SessionWindows* windows);  // null: nobody
void SetSessionGame(SessionGame* game);

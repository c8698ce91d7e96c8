// How a subject of the game ("party", "storage") hangs together: its packets, its mode messages and its
// numbered commands are rows in its own files, and `subjects.cpp` lists all subjects once. Handlers are plain
// functions, so a new one touches only the file of its subject. What a subject remembers during a stay on a
// map is a small struct in `CGameMode`.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>

#include "shell/packet_table.h"
#include "shell/request.h"

class CGameMode;

// A packet of the zone server. The reader stands behind the id and holds at least `atLeast` bytes in all. A
// handler reads the packet and changes the state first, and opens boxes last: a box runs frames, which take
// more packets.
using GamePacketHandler = void (*)(CGameMode&, ByteReader&);
using GamePacket = PacketRow<CGameMode, GamePacketHandler>;

// A mode message (`ui/mode_messages.h`).
struct MessageArgs {
    std::intptr_t p1 = 0, p2 = 0, p3 = 0, p4 = 0;

    template <typename T>
    const T* Record() const {  // p1 as what the sender passed; null when it passed nothing
        return reinterpret_cast<const T*>(p1);
    }
    const char* Text() const {  // p1 as a text; never null
        return p1 != 0 ? reinterpret_cast<const char*>(p1) : "";
    }
};
// What came as bare words, as the request's types.
template <typename T>
T FromWord(std::intptr_t word) {
    if constexpr (std::is_same_v<T, std::string>)
        return word == 0 ? std::string() : std::string(reinterpret_cast<const char*>(word));
    else if constexpr (std::is_pointer_v<T>)
        return reinterpret_cast<T>(word);
    else if constexpr (std::is_same_v<T, bool>)
        return word != 0;
    else if constexpr (std::is_integral_v<T>)
        return static_cast<T>(word);
    else
        return *reinterpret_cast<const T*>(word);
}
template <auto request, auto function>
std::intptr_t AnswerWords(CGameMode& mode, const MessageArgs& args) {
    return [&]<typename Result, typename... Args>(Request<Result, Args...>) -> std::intptr_t {
        const std::intptr_t words[] = {args.p1, args.p2, args.p3, args.p4};
        return [&]<std::size_t... i>(std::index_sequence<i...>) -> std::intptr_t {
            if constexpr (std::is_void_v<Result>) {
                function(mode, FromWord<Args>(words[i])...);
                return 0;
            } else if constexpr (std::is_integral_v<Result>) {
                return function(mode, FromWord<Args>(words[i])...);
            } else {
                static Result kept;
                kept = function(mode, FromWord<Args>(words[i])...);
                return reinterpret_cast<std::intptr_t>(kept.c_str());
            }
        }(std::index_sequence_for<Args...>());
    }(request);
}

struct GameMessage {
    int message;
    std::intptr_t (*handler)(CGameMode&, const MessageArgs&);  // null: asked for, but nothing happens
    void (*answer)(CGameMode&, RequestCall&) = nullptr;
};

// Ties a request to the function that answers it: `On<kModeEnterText, EnterText>`.
template <auto request, auto function>
inline constexpr GameMessage On{
    request.number,
    [](CGameMode& mode, const MessageArgs& args) { return AnswerWords<request, function>(mode, args); },
    [](CGameMode& mode, RequestCall& call) {
        call.Answer(request, [&mode](const auto&... args) { return function(mode, args...); });
    }};

// A numbered command: typed with a slash, bound to a key or on a button. Rows that share a handler differ in
// two values of their own.
using CommandTexts = std::array<std::string, 3>;  // what was typed behind it
struct GameCommand {
    int command;
    void (*handler)(CGameMode&, const GameCommand& row, const CommandTexts&);  // null: nothing happens
    int a = 0, b = 0;
};

struct GameSubject {
    std::span<const GamePacket> packets;
    std::span<const GameMessage> messages;
    std::span<const GameCommand> commands;
};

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
struct GameMessage {
    int message;
    std::intptr_t (*handler)(CGameMode&, const MessageArgs&);  // null: asked for, but nothing happens
};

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

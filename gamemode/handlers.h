// How a subject of the game ("party", "storage") hangs together: its packets, its mode messages and its
// numbered commands are rows in its own files, and `handler_tables.cpp` lists all subjects once. Handlers are
// plain functions, so a new one touches only the file of its subject. What a subject remembers during a stay
// on a map is a small struct in `CGameMode`.
#pragma once

#include <span>

#include "session/chat/chat_arguments.h"
#include "shell/packet_table.h"
#include "shell/request.h"

class CGameMode;

// A packet of the zone server, which is as long as the table of lengths tells, or longer. The reader stands
// where its fields begin. A handler reads it and changes the state first, and opens boxes last: a box runs
// frames, which take more packets.
using GamePacketHandler = void (*)(CGameMode&, ByteReader&);
using GamePacket = PacketRow<CGameMode, GamePacketHandler>;

// What the game mode is asked for (`ui/mode_messages.h`): `On<kModeEnterText, EnterText>`.
using GameMessage = RequestRow<CGameMode>;

// A numbered command: typed with a slash, bound to a key or on a button. Rows that share a handler differ in
// two values of their own. The arguments are what was typed behind it.
struct GameCommand {
    int command;
    void (*handler)(CGameMode&, const GameCommand& row, const ChatArguments&);
    int a = 0, b = 0;
};

struct GameHandlers {
    std::span<const GamePacket> packets;
    std::span<const GameMessage> messages;
    std::span<const GameCommand> commands;
};

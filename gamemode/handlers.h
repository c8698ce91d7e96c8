// How a topic of the game ("party", "storage") handles its packets, requests and commands: each is a row in a
// table in the file of the topic, and `handler_tables.cpp` lists the tables of all topics. Handlers are plain
// functions, so a new one only changes the file of its topic. What a topic remembers during a stay on a map
// is a small struct in `CGameMode`.
#pragma once

#include <span>

#include "session/chat/chat_arguments.h"
#include "shell/packet_table.h"
#include "shell/request.h"

class CGameMode;

// Handles a packet of the zone server. The packet is at least as long as the table of lengths says, and the
// reader is at its first field. Read everything and change the state first, and open modal boxes last: a box
// runs frames, which receive further packets.
using GamePacketHandler = void (*)(CGameMode&, ByteReader&);
using GamePacket = PacketRow<CGameMode, GamePacketHandler>;

// A request to the game mode (`ui/mode_messages.h`), for example `On<kModeEnterText, EnterText>`.
using GameMessage = RequestRow<CGameMode>;

// A command that the player types with a slash, or starts by a key or a button. `a` and `b` are parameters
// for rows that share a handler. The arguments are what the player typed after the command.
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

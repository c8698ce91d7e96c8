// The handlers of the game mode are sorted by topics, such as "party" or "storage". The file of a topic has a
// table for its packets, one for its requests and one for its commands. Each row names the function that
// handles it, so a new packet only changes the file of its topic. `handler_tables.cpp` lists the tables of
// all topics. What a topic has to remember while the player is on a map is kept in a small struct in
// `CGameMode`.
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

// A table row with a request and its handler, for example `On<kModeEnterText, EnterText>`. The requests are
// declared in `ui/mode_messages.h`.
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

// Sends the player's chat lines: public, to the party, the guild or a channel, and to everybody on the
// server.
#include <cstdlib>

#include "core/file.h"
#include "core/service.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "render/texts/korean_service.h"
#include "render/texts/text_encoding.h"
#include "session/guild/guild.h"
#include "session/session.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"

namespace {

constexpr std::size_t kInputBytes = 247;

void SendLine(PacketId packetId, const std::string& line, std::size_t bytes) {
    const std::string text = std::string(g_session.GetCharName()) + " : " + line;
    PacketWriter(packetId).Text(TruncateText(text, bytes)).Send();
}

// Returns the line, truncated if it is too long. Returns an empty string if the line must not be sent.
std::string GetSendableLine(CGameMode& mode, const std::string& typed) {
    std::string line = TruncateText(typed, kInputBytes);
    if (g_session.IsChatBanned() || HasForbiddenWord(line) || line.empty()) return {};
    return RejectIfRepeated(mode.m_recentChat, line) ? std::string() : line;
}

void SayToAll(CGameMode& mode, const std::string& typed) {
    const std::string line = GetSendableLine(mode, typed);
    if (line.empty()) return;
    TrackPublicLine(mode.m_recentChat, line);
    SendLine(kAskSay, AddCharsetCode(line), 246);
}

template <PacketId packetId>
void SayToGroup(CGameMode& mode, const std::string& typed) {
    if (packetId == kAskSayToGuild && g_guild->guildId == 0) return;
    const std::string line = GetSendableLine(mode, typed);
    if (!line.empty()) SendLine(packetId, AddCharsetCode(line), 247);
}

void Broadcast(CGameMode&, BroadcastStyle look, bool isLocal, const std::string& line) {
    if (line.empty()) return;
    const std::string before = look == BroadcastStyle::Named  ? std::string(g_session.GetCharName()) + ": "
                               : look == BroadcastStyle::Blue ? "blue"
                                                              : "";
    PacketWriter(isLocal ? kAskLocalBroadcast : kAskBroadcast)
        .Text(TruncateText(before + AddCharsetCodeIfNeeded(line), 246))
        .Send();
}

// --- Lines that a skill makes the player say

// Returns the lines that the player can say. These are all lines of the file except the first one.
std::vector<std::string> ReadLines(const std::string& fileName) {
    std::vector<std::string> lines;
    CFile file;
    if (!file.Open(fileName.c_str())) return lines;
    const std::string text(file.Bytes().begin(), file.Bytes().end());
    std::size_t begin = text.find('\r');
    for (; begin != std::string::npos; begin = text.find('\r', begin)) {
        const std::size_t end = std::min(text.find('\r', ++begin), text.size());
        std::string line = text.substr(begin, end - begin);
        std::erase_if(line, [](char c) { return c == '\t' || c == '\n'; });
        if (!line.empty()) lines.push_back(std::move(line));
    }
    return lines;
}

void SayRandomLine(CGameMode&, SkillLines kind) {
    const std::string folder = g_serviceType == kEuropeanService ? "english\\" : "";
    const auto lines =
        ReadLines(folder + (kind == SkillLines::Screams ? "DC_scream.txt" : "BA_frostjoke.txt"));
    if (lines.empty()) return;
    const std::size_t chosen = std::rand() % lines.size();
    SendLine(kAskSay, DescrambleText(lines[chosen]), 246);
}

constexpr GameMessage kSentChatMessages[] = {
    On<kModePublicChat, SayToAll>,
    On<kModePartyChat, SayToGroup<kAskSayToParty>>,
    On<kModeGuildChat, SayToGroup<kAskSayToGuild>>,
    On<kModeChannelChat, SayToGroup<kAskSayInChannel>>,
    On<kModeBroadcast, Broadcast>,
    On<kModeSayRandomLine, SayRandomLine>,
};

}  // namespace

constinit const GameHandlers kSentChatHandlers{{}, kSentChatMessages, {}};

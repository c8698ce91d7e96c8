// The server's answers to whom the player doesn't want to hear.
#include "gamemode/game_mode.h"
#include "gamemode/subjects.h"
#include "render/msg_strings.h"
#include "session/chat_state.h"
#include "session/session.h"
#include "ui/chat.h"

namespace {

void KeepIgnored(const CGameMode& mode, const std::string& name, bool isIgnored) {
    ChatState& chat = g_session.m_chat;
    if (isIgnored) {
        if (!chat.Ignores(name)) chat.ignoredNames.push_back(name);
        return;
    }
    std::erase(chat.ignoredNames, name);
    chat.ignoredActors.erase(mode.m_names.FindActorIdByName(name));  // silenced from the actor's menu
}

// The answer doesn't tell the name.
void OnIgnoreAnswer(CGameMode& mode, ByteReader& in) {
    constexpr int kMessages[2][3] = {{193, 194, 195}, {196, 197, 198}};
    const std::size_t kind = in.U8(), result = in.U8();
    if (kind >= 2) return;
    const std::string name = g_session.m_chat.ignoring[kind].TakeFirst().value_or("");
    if (name.empty() || result >= 3) return;
    if (result == 0) KeepIgnored(mode, name, kind == 0);
    Report(name + MsgStr(kMessages[kind][result]), kGoldColor);
}

void OnIgnoreAllAnswer(CGameMode&, ByteReader& in) {
    constexpr int kMessages[2][2] = {{58, 59}, {60, 61}};
    const std::size_t kind = in.U8(), result = in.U8();
    if (kind < 2 && result < 2) Report(MsgStr(kMessages[kind][result]), kGoldColor);
}

void OnIgnoredNames(CGameMode&, ByteReader& in) {
    in.Skip(2);
    Report(MsgStr(in.Left() < kNameBytes ? 62 : 63), kCyanColor);
    while (in.Left() >= kNameBytes) Report(in.FixedText(kNameBytes), kCyanColor);
}

constexpr GamePacket kPackets[] = {
    {kTellIgnored, 4, OnIgnoreAnswer},
    {kTellAllIgnored, 4, OnIgnoreAllAnswer},
    {kTellIgnoredNames, 4, OnIgnoredNames},
};

}  // namespace

constinit const GameSubject kIgnoringSubject{kPackets, {}, {}};

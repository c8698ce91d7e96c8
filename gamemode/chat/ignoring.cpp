// The server's responses when the player blocks or unblocks other players in the chat.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_state.h"
#include "session/session.h"
#include "shell/packet_values.h"
#include "ui/chat.h"

namespace {

// Shows the public chat of the actor with this name again. The player may have hidden it in the actor's menu.
void StopIgnoringActor(const CGameMode& mode, const std::string& name) {
    g_session.m_chat.ignoredActors.erase(mode.m_names.FindActorIdByName(name));
}

void SetNameIgnored(const CGameMode& mode, const std::string& name, bool isIgnored) {
    ChatState& chat = g_session.m_chat;
    if (isIgnored) {
        if (!chat.Ignores(name)) chat.ignoredNames.push_back(name);
        return;
    }
    std::erase(chat.ignoredNames, name);
    StopIgnoringActor(mode, name);
}

// The response doesn't contain the name, so it belongs to the oldest pending request.
void OnIgnoreAnswer(CGameMode& mode, ByteReader& in) {
    constexpr TextId kTexts[2][3] = {{kTextIsBlocked, kTextNotBlocked, kTextCannotBeBlocked},
                                     {kTextIsUnblocked, kTextNotUnblocked, kTextCannotBeUnblocked}};
    const int kind = in.U8(), result = in.U8();
    if (kind > kStopIgnoring) return;
    const std::string name = g_session.m_chat.ignoring[kind].TakeFirst().value_or("");
    if (name.empty()) return;
    if (result == kIsDone)
        SetNameIgnored(mode, name, kind == kStartIgnoring);
    else if (kind == kStartIgnoring && !g_session.m_chat.Ignores(name))
        StopIgnoringActor(mode, name);
    Report(name + MsgStr(kTexts[kind][result < 3 ? result : 1]), kGoldColor);
}

void OnIgnoreAllAnswer(CGameMode&, ByteReader& in) {
    constexpr TextId kTexts[2][2] = {{kTextAllWhispersBlocked, kTextWhispersNotBlocked},
                                     {kTextAllWhispersAllowed, kTextWhispersNotAllowed}};
    const std::size_t kind = in.U8(), result = in.U8();
    if (kind < 2 && result < 2) Report(MsgStr(kTexts[kind][result]), kGoldColor);
}

void OnIgnoredNames(CGameMode&, ByteReader& in) {
    Report(MsgStr(in.BytesLeft() < kNameBytes ? kTextNobodyBlocked : kTextBlockedCharacters), kCyanColor);
    while (in.BytesLeft() >= kNameBytes) Report(in.FixedText(kNameBytes), kCyanColor);
}

constexpr GamePacket kIgnoringPackets[] = {
    {kTellIgnored, OnIgnoreAnswer},
    {kTellAllIgnored, OnIgnoreAllAnswer},
    {kTellIgnoredNames, OnIgnoredNames},
};

}  // namespace

constinit const GameHandlers kIgnoringHandlers{kIgnoringPackets, {}, {}};

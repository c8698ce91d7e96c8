// Whispers, which are chat lines to a single player: sending and receiving them, and the automatic reply
// while the player is away.
#include "gamemode/chat/chat_log.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "render/fonts.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "replay/client_event.h"
#include "replay/replay_mgr.h"
#include "session/character/player_names.h"
#include "session/chat/chat_line_kind.h"
#include "session/chat/chat_state.h"
#include "session/guild/guild.h"
#include "session/party/party.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"

namespace {

// Tells the whisper window whose line it gets. Received whispers pass `!kIsOwn`.
constexpr bool kIsOwn = true;

// --- Sending

// Adds a sent whisper to the recording, which otherwise contains only what the client receives.
void RecordWhisper(const std::string& name, const std::string& text, bool isGreeting) {
    // A sent text can be 221 long, so the recording may lose its last two characters. The field is
    // 4 wider than the longest text, which makes 223.
    constexpr std::size_t kMaxLength = 219;
    if (!GetReplayMgr().HasOption(kReplayChat)) return;
    ClientEvent event(ClientEvent::kWhisper);
    event.FixedText(name, kNameBytes).U8(isGreeting);
    event.FixedText(text.substr(0, kMaxLength), kMaxLength + 4).Record();
}

// Handles `kModeWhisper`, for typed whispers and automatic replies alike. Every check comes before
// the queue is touched, so a rejected whisper leaves no trace there.
void Whisper(CGameMode& mode, const std::string& receiver, const std::string& typed, bool isGreeting) {
    constexpr std::size_t kMaxLength = 221;
    // Cut before the checks, so that they judge the line that would be sent. The second cut below
    // is needed because the charset code can make the line longer again.
    const std::string line = TruncateText(typed, kMaxLength);
    if (line.empty() || g_session.IsChatBanned() || HasForbiddenWord(line)) return;
    ChatState& chat = g_session.m_chat;
    // Greetings may repeat. Automatic replies don't count as greetings and do pass through this
    // check.
    if (!isGreeting && RejectIfRepeated(mode.m_recentChat, line, chat.autoReply)) return;
    // The shortened name is used for the comparison, the queue and the packet, so all three agree
    // on the receiver.
    const std::string name = receiver.substr(0, kNameBytes);
    if (name == g_session.GetCharName()) return;
    const std::string text = TruncateText(AddCharsetCode(line), kMaxLength);
    // The response won't name the receiver, so `OnWhisperResult` pairs it with the oldest entry.
    // Each packet sent needs exactly one entry, in the same order. Otherwise later results would
    // be shown for the wrong player.
    chat.whispers.Add({name, text, isGreeting});
    RecordWhisper(name, text, isGreeting);
    PacketWriter(kAskWhisper).FixedText(name, kNameBytes).Text(text).Send();
}

// --- The server's response, which doesn't name the receiver

void ShowSentWhisper(const std::string& name, const std::string& text) {
    const std::string line = std::string(g_session.GetCharName()) + " : " + text;
    // If the whisper window takes the line, the chat doesn't show it a second time.
    if (GetChat().AddToWhisperWindow(name, line, kIsOwn)) return;
    // Friends and guild members appear in square brackets, everyone else in round ones.
    const bool isKnown = g_session.m_friends.Has(name) || g_guild->HasMember(name);
    const std::string to = isKnown ? "[ To " + name + " ] : " : "( To " + name + " ) : ";
    Report(to + text, kGoldColor, kWhisperLine, name);
}

void OnWhisperResult(CGameMode&, ByteReader& in) {
    const int result = in.U8();
    // Taken before the result is examined, because failed whispers must leave the queue, too. A
    // response without a waiting whisper is ignored.
    const auto whisper = g_session.m_chat.whispers.TakeFirst();
    if (!whisper) return;
    const auto& [name, text, isGreeting] = *whisper;
    if (result == kWhisperDelivered) {
        // A delivered greeting isn't shown, but it still goes into the log.
        if (!isGreeting) ShowSentWhisper(name, text);
        g_chatLog.Append("( To " + name + " ) : " + text);
        return;
    }
    // Nobody is told that a greeting missed an absent player. Other refusals of a greeting are
    // shown.
    if (result == kWhisperedNotThere && isGreeting) return;
    // Any result without a text of its own is reported as the player being offline.
    const TextId refusal = result == kWhisperedIgnoresAll      ? kTextAcceptsNoWhispers
                           : result == kWhisperedIgnoresPlayer ? kTextAcceptsNoWhispersOfYours
                                                               : kTextIsNotOnline;
    const std::string line = FormatMsg(refusal, "(" + name + ")");
    if (result > kWhisperedIgnoresPlayer) g_chatLog.Append(line);
    if (GetChat().AddToWhisperWindow(name, line, kIsOwn)) return;
    Report(line, kGoldColor, kWhisperLine);
}

// --- Receiving

// Doesn't answer automatic replies. Otherwise two players who are both away would answer each other forever.
void ReplyWhileAway(const std::string& name, std::string_view text) {
    const ChatState& chat = g_session.m_chat;
    if (!chat.autoReply) return;
    const std::string mark = GetMsgStringRaw(kTextAutoReplyMark);
    while (StartsWithCharsetCode(text)) text.remove_prefix(kCharsetCodeLength);
    // The mark can only be recognised once the charset codes in front of it are gone, which is why
    // the loop above removes all of them.
    if (text.starts_with(mark)) return;
    Ask(kModeWhisper, name, mark + chat.autoReplyText, false);
}

// The first match wins, so a friend's marked whisper still gets the friend prefix. Only senders
// who match nothing are tested for a lookalike name. That warning appears above the whisper,
// because the caller reports its line afterwards.
std::string GetSenderPrefix(const std::string& name, bool isMarked) {
    if (g_session.m_friends.Has(name)) return "[ Friend " + name + " ] : ";
    if (isMarked) return "[ " + name + " ] : ";
    if (g_guild->HasMember(name)) return "[ Member " + name + " ] : ";
    if (const TextId warning = GetLookalikeWarning(name)) Report(MsgStr(warning), kGoldColor);
    return "( From " + name + " ) : ";
}

void OnWhisper(CGameMode& mode, ByteReader& in) {
    constexpr std::size_t kMaxLength = 288 - 4;
    // Measured before anything is read, since each read lowers `BytesLeft`. The limit of 284
    // therefore includes the name and the 4 bytes of the mark.
    const std::size_t size = in.BytesLeft();
    const std::string name = in.FixedText(kNameBytes);
    const bool isMarked = in.U32() != 0;
    const std::string text = in.FixedText(in.BytesLeft());
    // A marked whisper gets past the ignore list, but not past the size limit.
    if (size > kMaxLength || (g_session.m_chat.Ignores(name) && !isMarked)) return;
    if (GetChat().AddToWhisperWindow(name, name + " : " + text, !kIsOwn)) {
        if (isMarked) mode.m_notice.Show("[ " + name + " ] : " + text, kGoldColor);
    } else if (name != g_session.GetCharName()) {
        const std::string line = GetSenderPrefix(name, isMarked) + text;
        Report(line, kGoldColor, isMarked ? kLineForAllTabs : kWhisperLine, name);
        GetChat().AddWhisperTarget(name);
        if (isMarked) mode.m_notice.Show(line, kGoldColor);
        g_chatLog.Append(line);
    }
    // Reached for whispers in the window and in the chat. An answer to the player's own name is
    // dropped in `Whisper`.
    ReplyWhileAway(name, text);
}

constexpr GamePacket kWhispersPackets[] = {
    {kTellWhisper, OnWhisper},
    {kTellWhisperResult, OnWhisperResult},
};
constexpr GameMessage kWhispersMessages[] = {On<kModeWhisper, Whisper>};

}  // namespace

constinit const GameHandlers kWhispersHandlers{kWhispersPackets, kWhispersMessages, {}};

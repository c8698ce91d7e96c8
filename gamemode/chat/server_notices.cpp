// Short notices of the server: a number in the packet chooses a text.
#include <algorithm>
#include <span>

#include "core/is_among.h"
#include "core/service.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "render/texts/coded_texts.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "session/chat/chat_line_kind.h"
#include "session/items/inventory.h"
#include "session/items/item_tables.h"
#include "session/session.h"
#include "session/skills/skill_info.h"
#include "shell/client_info.h"
#include "shell/packet_values.h"
#include "ui/chat.h"

namespace {

constexpr TextColor kPink = Rgb(255, 0x9b, 0x9b);

// Entries with two numbers give the first and the last code of a range. So 26 and 27 lie in the
// gap between the first two.
constexpr CodedText kAilmentTexts[] = {
    {21, 25, kTextAilment21}, {28, 32, kTextAilment28}, {40, kTextAilment40}};
constexpr CodedText kRecoveryTexts[] = {{0, 1, kTextRecovery0}, {2, kTextRecovery2}};
constexpr CodedText kMemoTexts[] = {{kPlaceMemorised, kTextPlaceMemorised},
                                    {kSkillTooLowForMemo, kTextSkillLevelTooLow},
                                    {kPlaceNotMemorised, kTextPlaceNotMemorised}};
constexpr CodedText kWarpRefusalTexts[] = {
    {0, kTextCannotBeTakenAway}, {1, kTextCannotBeTakenThere}, {2, kTextSkillNotHere}, {3, kTextItemNotHere}};

// A code for which the lookup gives `kNoText` adds no line, so an unknown number from the server
// stays silent.
void ReportCodedText(std::span<const CodedText> texts, int code, TextColor color,
                     ChatLineKind kind = kGeneralLine) {
    if (const TextId text = FindTextForCode(texts, code); text != kNoText) Report(MsgStr(text), color, kind);
}

// --- Packets with a number that selects one of a few texts

void OnAilment(CGameMode&, ByteReader& in) { ReportCodedText(kAilmentTexts, in.I32(), kPink, kStatusLine); }
void OnRecovery(CGameMode&, ByteReader& in) { ReportCodedText(kRecoveryTexts, in.I32(), kPink); }
void OnMemo(CGameMode&, ByteReader& in) {
    // Read into a variable because both the text and the colour depend on it. Every code but
    // `kPlaceMemorised` gets the refusal colour.
    const int code = in.U8();
    ReportCodedText(kMemoTexts, code, code == kPlaceMemorised ? kCyanColor : kRefusalColor);
}
void OnWarpRefused(CGameMode& mode, ByteReader& in) {
    // The code that picks the text also has two side roles. 0 is shown in the refusal colour and 1
    // to 3 in cyan, and 3 ends the use of an item as well.
    constexpr int kFromHere = 0, kEndsItemUse = 3;
    const int code = in.I16();
    if (code == kEndsItemUse) mode.m_actions.itemUse.End();
    ReportCodedText(kWarpRefusalTexts, code, code == kFromHere ? kRefusalColor : kCyanColor);
}
// Only 0 means failure. Any other value is reported as a successful kick.
void OnKickAnswer(CGameMode&, ByteReader& in) {
    Report(MsgStr(in.U8() == 0 ? kTextKickFailed : kTextKickDone), Rgb(255, 0x32, 0));
}

// --- Texts with numbers in them

void OnPrizeExperience(CGameMode&, ByteReader& in) {
    // The number stands between two separate texts, so neither of them needs a placeholder.
    Report(MsgStr(kTextRewardBeforePoints) + std::to_string(in.I32()) + MsgStr(kTextRewardPoints),
           kCyanColor);
}
void OnNoPrize(CGameMode&, ByteReader&) { Report(MsgStr(kTextRewardNotReceived), kRefusalColor); }

void OnDuelRecord(CGameMode&, ByteReader& in) {
    // The three numbers come after 8 bytes that aren't shown. Without the skip, `first` and
    // `second` would be read from those bytes.
    in.Skip(8);
    // Declared one after another, the values are read in packet order. As arguments of one call,
    // they could be read in any order.
    const int first = in.I32(), second = in.I32(), third = in.I32();
    Report(FormatMsg(kTextPvpRecord, first, second, third), kCyanColor);
}

void OnUserCount(CGameMode&, ByteReader& in) {
    constexpr int kServiceWithBands = kChineseService;
    // Sorted by rising limit, because the search takes the first band that fits: 3000 players give
    // the second text, 3001 the third. The last limit is the largest 32-bit value, so the search
    // always finds a band and its result can be dereferenced.
    constexpr struct {
        std::uint32_t most;
        TextId text;
    } kBands[] = {{1000, kTextUpTo1000Players},
                  {3000, kTextUpTo3000Players},
                  {6000, kTextUpTo6000Players},
                  {10000, kTextUpTo10000Players},
                  {~0u, kTextAbove10000Players}};
    const std::uint32_t count = in.U32();
    // On the service with bands, only accounts that pass `IsAdminAid` see the number itself.
    const bool isExact = g_serviceType != kServiceWithBands || IsAdminAid(g_session.m_accountId);
    std::string text = FormatMsg(kTextPlayersOnline, count);
    if (!isExact)
        text = MsgStr(std::ranges::find_if(kBands, [&](auto& band) { return count <= band.most; })->text);
    Report(text, kGoldColor);
}

// --- Packets with the id of a text in the message table

void OnMessage(CGameMode&, ByteReader& in) {
    const TextId text{in.U16()};
    // The id changes only the colour. The text is looked up in the same way for all ids.
    const bool isRefusal = IsAmong({kTextNotNow1, kTextNotNow2, kTextNotNow3, kTextNotNow4}, text);
    Report(MsgStr(text), isRefusal ? kRefusalColor : kWhite);
}
void OnMessageWithNumber(CGameMode&, ByteReader& in) {
    const TextId id{in.U16()};
    const std::string text = FormatMsg(id, in.I32());
    // An id whose formatted text is empty adds no line.
    if (!text.empty()) Report(text, kGoldColor);
}
void OnSkillMessage(CGameMode&, ByteReader& in) {
    // The skill's id comes first in the packet, so it needs a statement of its own: the operands
    // of the `+` below may be evaluated in any order.
    const std::string skill = GetSkillName(in.U16());
    Report("[" + skill + "] " + MsgStr(TextId{in.I32()}), Rgb(0xcd, 0xcd, 255), kSkillFailureLine);
}

// --- Items

void OnNoTrade(CGameMode&, ByteReader& in) {
    // The limit applies to the whole line, with the names and the words after them.
    constexpr std::size_t kMaxLength = 511;
    std::string names;
    // The packet has no count, so the ids run to its end. With 5 bytes left, two names are added
    // and the odd byte is ignored.
    while (in.BytesLeft() >= 2) {
        if (!names.empty()) names += ", ";
        names += GetItemTableEntry(in.U16()).identified.name;
    }
    Report(TruncateText(names + (CanShowKorean() ? " 아이템은 거래가 불가능 합니다." : " can't be traded."),
                        kMaxLength),
           kRefusalColor);
}
void OnStorageFull(CGameMode&, ByteReader&) {
    // A full storage also ends the moves that are still pending, besides telling the player.
    ClearPendingMoves();
    Report(MsgStr(kTextStorageFull), kRefusalColor);
}

// clang-format off
constexpr GamePacket kServerNoticesPackets[] = {
    {kTellUserCount,         OnUserCount},
    {kTellKick,              OnKickAnswer},
    {kTellPrizeExperience,   OnPrizeExperience},
    {kTellNoPrize,           OnNoPrize},
    {kTellMemo,              OnMemo},
    {kTellWarpRefused,       OnWarpRefused},
    {kTellDuelRecord,        OnDuelRecord},
    {kTellAilment,           OnAilment},
    {kTellAilmentGone,       OnRecovery},
    {kTellMessage,           OnMessage},
    {kTellMessageWithNumber, OnMessageWithNumber},
    {kTellSkillMessage,      OnSkillMessage},
    {kTellNotForTrade,       OnNoTrade},
    {kTellStorageFull,       OnStorageFull},
};
// clang-format on

}  // namespace

// The handlers are local to this file and are reached only through this table. `constinit` has it
// ready before any code runs at startup.
constinit const GameHandlers kServerNoticesHandlers{kServerNoticesPackets, {}, {}};

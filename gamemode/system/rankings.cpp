// The ten best players of some jobs, the points that the player has earned in these rankings, and the list of
// monsters to hunt. All are shown as blocks of lines in the chat.
#include <algorithm>
#include <array>

#include "core/service.h"
#include "core/text_utils.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/requests.h"
#include "render/texts/coded_texts.h"
#include "render/texts/msg_strings.h"
#include "session/character/jobs.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"

namespace {

// Both the number of entries a ranking packet holds and the number of places shown. Show reads
// exactly this many names and points, so it has to agree with the 280 bytes that OnRankingOfJob
// skips.
constexpr int kRankCount = 10;
// Upper bound on the bytes OnHuntingList takes from one packet.
constexpr std::size_t kMaxTextLength = 5000;
constexpr char kSeparatorLine[] = "===========================================";
constexpr char kShortSeparatorLine[] = "======================================";

// How one ranking looks in the chat. The packet handlers differ only in which of these they pass
// to Show.
struct Ranking {
    int job;  // 0 if this ranking has a packet of its own.
    const char* header;
    TextColor color, headerColor;
    // Used for the frame line below the list unless a row names its own, as the two killer
    // rankings do.
    const char* footer = kSeparatorLine;
};
// clang-format off
constexpr Ranking kBlacksmiths  {0, "========== BLACKSMITH RANK ============",  Rgb(0xcd, 0xcd, 0xcd), Rgb(0x9b, 0x9b, 0x9b)};
constexpr Ranking kAlchemists   {0, "=========== ALCHEMIST RANK =============", Rgb(0xcd, 255, 0xcd), Rgb(0x9b, 0xcd, 0x9b)};
constexpr Ranking kTaekwon      {0, "============ TAEKWON RANK =============",  Rgb(0xcd, 0xcd, 255), Rgb(0x9b, 0x9b, 0xcd)};
constexpr Ranking kKillers      {0, "=========== 학살자 RANK ==============",   Rgb(0xcd, 0xcd, 0xcd), Rgb(0x9b, 0x9b, 0x9b), kShortSeparatorLine};
constexpr Ranking kKillersAbroad{0, "======== PLAYER KILLER RANK ==========", Rgb(0xcd, 0xcd, 0xcd), Rgb(0x9b, 0x9b, 0x9b), kShortSeparatorLine};
// The rankings that share one packet. OnRankingOfJob searches them by job, so a job without a row
// here is not shown.
constexpr Ranking kByJob[] = {
    {kSeolhwa,       "============ TAIMING RANK ===============", Rgb(255, 0xcd, 0xcd), Rgb(0xcd, 0x9b, 0x9b)},
    {kDeathKnight,   "========== DEATHKNIGHT RANK ===========",   Rgb(0x9b, 0x9b, 0x9b), Rgb(0x5, 0x5, 0x5)},
    {kDarkCollector, "========== COLLECTOR RANK ===========",     Rgb(255, 255, 0xcd), Rgb(0xcd, 0xcd, 0x9b)},
};
// The text for each job's points. A job that has a row in kByJob needs one here too, or its points
// are dropped by OnPointsOfJob.
constexpr CodedText kPointsByJob[] = {
    {kSeolhwa, kTextTamingPoints}, {kDeathKnight, kTextDeathKnightPoints}, {kDarkCollector, kTextCollectorPoints},
};
// clang-format on

void Show(const Ranking& ranking, ByteReader& in) {
    // The packet holds all ten names first and then all ten points, so the names must be kept
    // until their points are read.
    std::array<std::string, kRankCount> names;
    for (std::string& name : names) name = in.FixedText(kNameBytes);
    Report(ranking.header, ranking.headerColor);
    for (int place = 1; place <= kRankCount; ++place) {
        // Places 1 to 9 get a leading space, so their brackets line up with the two-digit 10.
        // Names are padded on the left to 16 characters and points to 4.
        const char* format = place < kRankCount ? " [ %d ] %16s  :  %4d POINT" : "[ %d ] %16s  :  %4d POINT";
        // Each pass reads one number, so the points are taken in the order of the places.
        Report(FormatString(format, place, names[place - 1].c_str(), in.I32()), ranking.color);
    }
    Report(ranking.footer, ranking.headerColor);
}

// The ranking is a template argument, so each one yields a plain function that fits the packet
// table. This works only with objects of static storage, such as the constants above.
template <const Ranking& ranking>
void OnRanking(CGameMode&, ByteReader& in) {
    Show(ranking, in);
}

// Only clients of the Korean edition can show the Korean title.
void OnKillers(CGameMode&, ByteReader& in) {
    Show(g_serviceType == kKoreanService ? kKillers : kKillersAbroad, in);
}

// The packet contains the job after the list.
void OnRankingOfJob(CGameMode&, ByteReader& in) {
    // The copy keeps the position at the start of the list while the original reader moves on to
    // the job behind it.
    ByteReader list = in;
    // Ten entries in 280 bytes are 28 bytes each: 4 for the points, which leaves 24 for the name.
    // kNameBytes must match that, or Show and this skip disagree.
    in.Skip(280);
    const auto ranking = std::ranges::find(kByJob, in.I16(), &Ranking::job);
    if (ranking != std::end(kByJob)) Show(*ranking, list);
}

// Reads the gain first and the total second. The line goes straight to the chat, without the jump
// to the last lines that Report makes.
void ReportPoints(TextId text, TextColor color, ByteReader& in) {
    const int gained = in.I32(), total = in.I32();
    GetChat().AddLine(FormatMsg(text, gained, total), color);
}

// Text and colour are fixed at compile time, giving each points packet its own handler without a
// table lookup.
template <TextId text, TextColor color>
void OnPoints(CGameMode&, ByteReader& in) {
    ReportPoints(text, color, in);
}

void OnPointsOfJob(CGameMode&, ByteReader& in) {
    // As with the rankings, the job follows the values: two 4-byte numbers make the 8 bytes
    // skipped on the original reader, and the copy still stands before them.
    ByteReader points = in;
    in.Skip(8);
    const int job = in.I16();
    // A job without a text is ignored. The jobs found here all share one colour, unlike their
    // rankings.
    if (const TextId text = FindTextForCode(kPointsByJob, job); text != kNoText)
        ReportPoints(text, Rgb(0xcd, 0xcd, 255), points);
}

void OnHuntingList(CGameMode&, ByteReader& in) {
    constexpr TextColor kFrame = Rgb(0x9b, 0xcd, 0x9b);
    Report("=========== HUNTING LIST =============", kFrame);
    // The text has no length field: it fills the rest of the packet, cut at kMaxTextLength.
    Report(in.FixedText(std::min(in.BytesLeft(), kMaxTextLength)), Rgb(0xcd, 255, 0xcd));
    Report("========================================", kFrame);
}

// Three rankings share one request, which carries the job; the answer is handled by
// OnRankingOfJob.
template <Job job>
void RequestRankingOfJob(CGameMode&) {
    PacketWriter(kAskJobRanking).U16(job).Send();
}

// clang-format off
constexpr GamePacket kRankingsPackets[] = {
    {kTellBlacksmithRanking, OnRanking<kBlacksmiths>},
    {kTellAlchemistRanking,  OnRanking<kAlchemists>},
    {kTellTaekwonRanking,    OnRanking<kTaekwon>},
    {kTellKillerRanking,     OnKillers},
    {kTellJobRanking,        OnRankingOfJob},
    {kTellBlacksmithPoints,  OnPoints<kTextBlacksmithPoints, Rgb(0xcd, 0xcd, 0xcd)>},
    {kTellAlchemistPoints,   OnPoints<kTextAlchemistPoints, Rgb(0xcd, 255, 0xcd)>},
    {kTellTaekwonPoints,     OnPoints<kTextTaekwonPoints, Rgb(0xcd, 0xcd, 255)>},
    {kTellKillerPoints,      OnPoints<kTextKillerPoints, Rgb(0xcd, 0xcd, 0xcd)>},
    {kTellJobPoints,         OnPointsOfJob},
    {kTellHuntingList,       OnHuntingList},
};
// The outgoing half: a mode message, such as one posted by a chat command, becomes a request
// packet here. The lines appear only when the answer reaches a handler in kRankingsPackets.
constexpr GameMessage kRankingsMessages[] = {
    On<kModeBlacksmithRanking, SendEmptyPacket<kAskBlacksmithRanking>>,
    On<kModeAlchemistRanking, SendEmptyPacket<kAskAlchemistRanking>>,
    On<kModeTaekwonRanking, SendEmptyPacket<kAskTaekwonRanking>>,
    On<kModeKillerRanking, SendEmptyPacket<kAskKillerRanking>>,
    On<kModeTamerRanking, RequestRankingOfJob<kSeolhwa>>,
    On<kModeDeathKnightRanking, RequestRankingOfJob<kDeathKnight>>,
    On<kModeCollectorRanking, RequestRankingOfJob<kDarkCollector>>,
    On<kModeHuntingList, SendEmptyPacket<kAskHuntingList>>,
};
// clang-format on

}  // namespace

constinit const GameHandlers kRankingsHandlers{kRankingsPackets, kRankingsMessages, {}};

// The best ten of some jobs, the points that the player earned among them, and his list of hunted monsters:
// blocks of lines in the chat window.
#include <algorithm>
#include <array>

#include "core/service.h"
#include "core/text_utils.h"
#include "gamemode/game_mode.h"
#include "gamemode/requests.h"
#include "gamemode/subjects.h"
#include "render/texts/coded_texts.h"
#include "render/texts/msg_strings.h"
#include "session/character/jobs.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"

namespace {

constexpr int kPlaces = 10;
constexpr std::size_t kMostText = 5000;
constexpr char kRule[] = "===========================================";
constexpr char kShortRule[] = "======================================";

struct Ranking {
    int job;  // 0: the packet is about this ranking only
    const char* header;
    std::uint32_t color, headerColor;  // 0xBBGGRR
    const char* footer = kRule;
};
// clang-format off
constexpr Ranking kBlacksmiths{0, "========== BLACKSMITH RANK ============",  0xcdcdcd, 0x9b9b9b};
constexpr Ranking kAlchemists {0, "=========== ALCHEMIST RANK =============", 0xcdffcd, 0x9bcd9b};
constexpr Ranking kTaekwon    {0, "============ TAEKWON RANK =============",  0xffcdcd, 0xcd9b9b};
constexpr Ranking kKillers    {0, "=========== 학살자 RANK ==============",   0xcdcdcd, 0x9b9b9b, kShortRule};
constexpr Ranking kKillersAbroad{0, "======== PLAYER KILLER RANK ==========", 0xcdcdcd, 0x9b9b9b, kShortRule};
constexpr Ranking kByJob[] = {
    {kSeolhwa,       "============ TAIMING RANK ===============", 0xcdcdff, 0x9b9bcd},
    {kDeathKnight,   "========== DEATHKNIGHT RANK ===========",   0x9b9b9b, 0x050505},
    {kDarkCollector, "========== COLLECTOR RANK ===========",     0xcdffff, 0x9bcdcd},
};
constexpr CodedText kPointsByJob[] = {
    {kSeolhwa, kTextTamingPoints}, {kDeathKnight, kTextDeathKnightPoints}, {kDarkCollector, kTextCollectorPoints},
};
// clang-format on

void Show(const Ranking& ranking, ByteReader& in) {
    std::array<std::string, kPlaces> names;
    for (std::string& name : names) name = in.FixedText(24);
    Report(ranking.header, ranking.headerColor);
    for (int place = 1; place <= kPlaces; ++place) {
        const char* format = place < kPlaces ? " [ %d ] %16s  :  %4d POINT" : "[ %d ] %16s  :  %4d POINT";
        Report(FormatString(format, place, names[place - 1].c_str(), in.I32()), ranking.color);
    }
    Report(ranking.footer, ranking.headerColor);
}

template <const Ranking& ranking>
void OnRanking(CGameMode&, ByteReader& in) {
    Show(ranking, in);
}

// Only the Korean service can show a Korean title.
void OnKillers(CGameMode&, ByteReader& in) {
    Show(g_serviceType == kKoreanService ? kKillers : kKillersAbroad, in);
}

// The job stands behind the list.
void OnRankingOfJob(CGameMode&, ByteReader& in) {
    ByteReader list = in;
    in.Skip(280);
    const auto ranking = std::ranges::find(kByJob, in.I16(), &Ranking::job);
    if (ranking != std::end(kByJob)) Show(*ranking, list);
}

void TellPoints(TextId text, std::uint32_t color, ByteReader& in) {
    const int gained = in.I32(), total = in.I32();
    GetChat().AddLine(FormatMsg(text, gained, total), color);
}

template <TextId text, std::uint32_t color>
void OnPoints(CGameMode&, ByteReader& in) {
    TellPoints(text, color, in);
}

void OnPointsOfJob(CGameMode&, ByteReader& in) {
    ByteReader points = in;
    in.Skip(8);
    const int job = in.I16();
    if (const TextId text = FindText(kPointsByJob, job); text != kNoText) TellPoints(text, 0xffcdcd, points);
}

void OnHuntingList(CGameMode&, ByteReader& in) {
    constexpr std::uint32_t kFrame = 0x9bcd9b;
    Report("=========== HUNTING LIST =============", kFrame);
    Report(in.FixedText(std::min(in.Left(), kMostText)), 0xcdffcd);
    Report("========================================", kFrame);
}

template <Job job>
void AskRankingOfJob(CGameMode&) {
    PacketWriter(kAskJobRanking).U16(job).Send();
}

// clang-format off
constexpr GamePacket kRankingsPackets[] = {
    {kTellBlacksmithRanking, OnRanking<kBlacksmiths>},
    {kTellAlchemistRanking,  OnRanking<kAlchemists>},
    {kTellTaekwonRanking,    OnRanking<kTaekwon>},
    {kTellKillerRanking,     OnKillers},
    {kTellJobRanking,        OnRankingOfJob},
    {kTellBlacksmithPoints,  OnPoints<kTextBlacksmithPoints, 0xcdcdcd>},
    {kTellAlchemistPoints,   OnPoints<kTextAlchemistPoints, 0xcdffcd>},
    {kTellTaekwonPoints,     OnPoints<kTextTaekwonPoints, 0xffcdcd>},
    {kTellKillerPoints,      OnPoints<kTextKillerPoints, 0xcdcdcd>},
    {kTellJobPoints,         OnPointsOfJob},
    {kTellHuntingList,       OnHuntingList},
};
constexpr GameMessage kRankingsMessages[] = {
    On<kModeBlacksmithRanking, SendBare<kAskBlacksmithRanking>>,
    On<kModeAlchemistRanking, SendBare<kAskAlchemistRanking>>,
    On<kModeTaekwonRanking, SendBare<kAskTaekwonRanking>>,
    On<kModeKillerRanking, SendBare<kAskKillerRanking>>,
    On<kModeTamerRanking, AskRankingOfJob<kSeolhwa>>,
    On<kModeDeathKnightRanking, AskRankingOfJob<kDeathKnight>>,
    On<kModeCollectorRanking, AskRankingOfJob<kDarkCollector>>,
    On<kModeHuntingList, SendBare<kAskHuntingList>>,
};
// clang-format on

}  // namespace

constinit const GameSubject kRankingsSubject{kRankingsPackets, kRankingsMessages, {}};

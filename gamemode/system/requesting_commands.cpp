// The commands that stand for a mode message: requests and emotions.
#include <array>
#include <cstdlib>

#include "gamemode/game_mode.h"
#include "gamemode/subjects.h"
#include "session/chat/chat_commands.h"
#include "session/options.h"
#include "session/session.h"
#include "ui/mode_messages.h"

namespace {

// Some requests take a number, others what was typed.
template <auto request, auto... number>
void Post(CGameMode&, const GameCommand&, const ChatArguments&) {
    // An empty pack sends the request alone. Otherwise the numbers from the table row follow it,
    // such as false or true for kModeResetPoints, which separates kSlashResetState from
    // kSlashResetSkill.
    Ask(request, number...);
}
// Sends the first typed argument unchanged, so whoever handles the request has to judge whether
// the text makes sense.
template <auto request>
void PostText(CGameMode&, const GameCommand&, const ChatArguments& texts) {
    Ask(request, texts[0]);
}

// Turns the typed name into an id through the names the mode knows. Without a match the id is 0
// and nothing is sent, nor is the player told.
void KickPlayer(CGameMode& mode, const GameCommand&, const ChatArguments& texts) {
    const int account = mode.m_names.FindActorIdByName(texts[0]);
    if (account != 0) Ask(kModeKickPlayer, account);
}

// The same lookup as in KickPlayer; the check for 0 keeps a request without a partner from being
// sent.
void AskExchange(CGameMode& mode, const GameCommand&, const ChatArguments& texts) {
    const int account = mode.m_names.FindActorIdByName(texts[0]);
    if (account != 0) Ask(kModeAskExchange, account);
}

// Arguments are map, x and y in that order. The numbers go through atoi, which reads "12a" as 12
// and "a12" as 0.
void MoveToMap(CGameMode&, const GameCommand&, const ChatArguments& texts) {
    Ask(kModeMoveToMap, texts[0], std::atoi(texts[1].c_str()), std::atoi(texts[2].c_str()));
}

// The third argument is reduced to true or false, so "1" and "7" mean the same and text that does
// not start with a number means false.
void ChangeCell(CGameMode&, const GameCommand&, const ChatArguments& texts) {
    Ask(kModeChangeCellType, std::atoi(texts[0].c_str()), std::atoi(texts[1].c_str()),
        std::atoi(texts[2].c_str()) != 0);
}

// Look and reach are chosen by the table row, and only the text comes from the player.
template <BroadcastLook look, bool isLocal>
void Broadcast(CGameMode&, const GameCommand&, const ChatArguments& texts) {
    Ask(kModeBroadcast, look, isLocal, texts[0]);
}

// Sends the negated option without storing it. The option follows when the packet handlers in
// world_notices.cpp call SetEquipmentVisible, so the setting shown stays the one last reported.
void ShowEquipment(CGameMode&, const GameCommand&, const ChatArguments&) {
    Ask(kModeShowEquipment, !g_session.m_options.isEquipOpen);
}

// One message is sent per step, 32 in total, through the same request that kSlashItem uses for a
// typed name.
void RaiseLevel(CGameMode&, const GameCommand&, const ChatArguments&) {
    for (int i = 0; i < 32; ++i) Ask(kModeSummonPlayer, "LEVEL");
}

// The two words are sent in turn, five times each.
void RaiseSkillPoints(CGameMode&, const GameCommand&, const ChatArguments&) {
    for (int i = 0; i < 5; ++i) {
        Ask(kModeSummonPlayer, "SPPOINT");
        Ask(kModeSummonPlayer, "JOBLEVEL");
    }
}

// Needs a row whose a is an emotion number, as the rows built from kEmotions have.
void ShowEmotion(CGameMode&, const GameCommand& row, const ChatArguments&) { Ask(kModeEmotion, row.a); }

void ThrowDice(CGameMode&, const GameCommand&, const ChatArguments&) {
    // With six faces from 58 on, a remainder of 0 shows emotion 58 and a remainder of 5 shows 63.
    constexpr int kFirstFace = 58, kFaces = 6;
    Ask(kModeEmotion, kFirstFace + std::rand() % kFaces);
}

// clang-format off
constexpr GameCommand kRequests[] = {
    {kSlashB,             Broadcast<BroadcastLook::Named, false>},
    {kSlashLb,            Broadcast<BroadcastLook::Named, true>},
    {kSlashNb,            Broadcast<BroadcastLook::Plain, false>},
    {kSlashNlb,           Broadcast<BroadcastLook::Plain, true>},
    {kSlashBb,            Broadcast<BroadcastLook::Blue, false>},
    {kSlashMb,            Broadcast<BroadcastLook::Blue, true>},
    {kSlashKill,          KickPlayer},
    {kSlashKillAll,       Post<kModeKickAll>},
    {kSlashWho,           Post<kModeCountUsers>},
    {kSlashQ,             Post<kModeLeaveRoom>},
    {kSlashDeal,          AskExchange},
    {kSlashOrganize,      PostText<kModeCreateParty>},
    {kSlashLeave,         Post<kModeLeaveParty>},
    {kSlashExpel,         PostText<kModeExpelFromParty>},
    {kSlashMemo,          Post<kModeMemo>},
    {kSlashItem,          PostText<kModeSummonPlayer>},
    {kSlashMapMove,       MoveToMap},
    {kSlashGuild,         PostText<kModeCreateGuild>},
    {kSlashBreakGuild,    PostText<kModeBreakUpGuild>},
    {kSlashGuildChat,     PostText<kModeGuildChat>},
    {kSlashResetState,    Post<kModeResetPoints, false>},
    {kSlashResetSkill,    Post<kModeResetPoints, true>},
    {kSlashChangeMapType, ChangeCell},
    {kSlashHide,          Post<kModeChangeOption, 64>},
    {kSlashRemove,        PostText<kModeRemoveByAccount>},
    {kSlashShift,         PostText<kModeSummonByName>},
    {kSlashRecall,        PostText<kModeRecallByAccount>},
    {kSlashSummon,        PostText<kModeRecallByName>},
    {kSlashPlan,          Post<kModeRequestPlan>},
    {kSlashCheck,         PostText<kModeCheckPlayer>},
    {kSlashRc,            PostText<kModeTypedRc>},
    {kSlashBlacksmith,    Post<kModeBlacksmithRanking>},
    {kSlashAlchemist,     Post<kModeAlchemistRanking>},
    {kSlashTaekwon,       Post<kModeTaekwonRanking>},
    {kSlashPk,            Post<kModeKillerRanking>},
    {kSlashLv,            RaiseLevel},
    {kSlashSp,            RaiseSkillPoints},
    {kSlashDice,          ThrowDice},
    {kSlashHw,            Post<kModeHomunculusStandBy>},
    {kSlashTamer,         Post<kModeTamerRanking>},
    {kSlashDeathKnight,   Post<kModeDeathKnightRanking>},
    {kSlashCollector,     Post<kModeCollectorRanking>},
    {kSlashInvite,        PostText<kModeInviteToParty>},
    {kSlashEqOpen,        ShowEquipment},
};

// Runs of commands instead of one row per emotion. Inserting a command code inside a run shifts
// the emotions of those after it, so the codes and the emotion numbers must keep the same order.
// Gaps between the runs are allowed, which is why each has its own first emotion.
constexpr struct { int first, last, emotion; } kEmotions[] = {
    {kSlashExclamation, kSlashPaper,      0},
    {kSlashBigHeart,    kSlashBigHeart,   14},
    {kSlashThanks,      kSlashGo,         15},
    {kSlashCry,         kSlashYes,        28},
    {kSlashGlare,       kSlashHpTime,     36},
    {kSlashFlash,       kSlashDespair,    52},
    {kSlashLove,        kSlashLove,       65},
    {kFirstWithoutWord, kLastWithoutWord, 68},
    {kSlashHum,         kSlashWhisp,      74},
};
// clang-format on

constexpr std::size_t CountEmotions() {
    std::size_t count = 0;
    // Both ends count, so a run from code 5 to code 8 would add 8 - 5 + 1 = 4 rows.
    for (const auto& [first, last, emotion] : kEmotions) count += static_cast<std::size_t>(last - first + 1);
    return count;
}

// Built during compilation, with the requests first and the emotions behind them, so the finished
// table needs no setup at run time.
constexpr auto kRequestingCommands = [] {
    // CountEmotions and the loop below must agree on what a run contains, because this size is
    // fixed before the rows are filled.
    std::array<GameCommand, std::size(kRequests) + CountEmotions()> rows{};
    std::size_t row = 0;
    for (const GameCommand& request : kRequests) rows[row++] = request;
    for (const auto& [first, last, emotion] : kEmotions) {
        // i is the distance from the start of the run and is added to both numbers. The run
        // kSlashBigHeart has equal ends, so it gives a single row with emotion 14.
        for (int i = 0; first + i <= last; ++i) rows[row++] = {first + i, ShowEmotion, emotion + i};
    }
    return rows;
}();

}  // namespace

// The packet and message lists are empty; this subject adds nothing but commands.
constinit const GameSubject kRequestingCommandsSubject{{}, {}, kRequestingCommands};

// Commands that only send a request to the game mode, and emotions.
#include <array>
#include <cstdlib>

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "session/chat/chat_commands.h"
#include "session/options.h"
#include "session/session.h"
#include "ui/mode_messages.h"

namespace {

// The request and its numbers are template arguments, so a table row needs no function of its own.
// With no numbers the pack is empty and only the request is sent; kSlashHide, for example, sends
// kModeChangeOption with 64.
template <auto request, auto... number>
void RequestWithoutText(CGameMode&, const GameCommand&, const ChatArguments&) {
    Ask(request, number...);
}
// Passes on the first argument as it was typed, without converting or checking it. Later arguments
// are not used.
template <auto request>
void RequestWithText(CGameMode&, const GameCommand&, const ChatArguments& texts) {
    Ask(request, texts[0]);
}

// The request needs an id, but the player types a name. An id of 0 means that the name was not
// found, and the command then ends without a message.
void KickPlayer(CGameMode& mode, const GameCommand&, const ChatArguments& texts) {
    const int account = mode.m_names.FindActorIdByName(texts[0]);
    if (account != 0) Ask(kModeKickPlayer, account);
}

// Looks up the name as KickPlayer does, so an exchange can be asked only of a player whose name
// m_names can resolve.
void RequestExchange(CGameMode& mode, const GameCommand&, const ChatArguments& texts) {
    const int account = mode.m_names.FindActorIdByName(texts[0]);
    if (account != 0) Ask(kModeAskExchange, account);
}

// The map name is sent as typed. atoi turns text that is not a number into 0, so the arguments
// "abc" and "50" ask for the position 0, 50.
void MoveToMap(CGameMode&, const GameCommand&, const ChatArguments& texts) {
    Ask(kModeMoveToMap, texts[0], std::atoi(texts[1].c_str()), std::atoi(texts[2].c_str()));
}

// Takes two numbers and a flag. Any number but 0 sets the flag: "2" gives true, while "0" and a
// word give false.
void ChangeCellType(CGameMode&, const GameCommand&, const ChatArguments& texts) {
    Ask(kModeChangeCellType, std::atoi(texts[0].c_str()), std::atoi(texts[1].c_str()),
        std::atoi(texts[2].c_str()) != 0);
}

// Six commands share this function: three looks, each in a local and a non-local form.
template <BroadcastStyle look, bool isLocal>
void Broadcast(CGameMode&, const GameCommand&, const ChatArguments& texts) {
    Ask(kModeBroadcast, look, isLocal, texts[0]);
}

// Asks for the opposite of the current setting but leaves the stored flag alone.
// SetEquipmentVisible in world_notices.cpp changes it when a packet reports the new state, so two
// quick commands may ask for the same thing.
void ToggleEquipmentVisibility(CGameMode&, const GameCommand&, const ChatArguments&) {
    Ask(kModeShowEquipment, !g_session.m_options.isEquipOpen);
}

// Sends the same message as kSlashItem would with this word, 32 times in a row.
void RaiseLevel(CGameMode&, const GameCommand&, const ChatArguments&) {
    for (int i = 0; i < 32; ++i) Ask(kModeCreateByName, "LEVEL");
}

// Five rounds of two requests, so ten messages in all, with the two words alternating.
void RaiseSkillPoints(CGameMode&, const GameCommand&, const ChatArguments&) {
    for (int i = 0; i < 5; ++i) {
        Ask(kModeCreateByName, "SPPOINT");
        Ask(kModeCreateByName, "JOBLEVEL");
    }
}

// The emotion number is in the row itself, put there when kRequestCommands was built, so one
// function serves all emotion commands.
void ShowEmotion(CGameMode&, const GameCommand& row, const ChatArguments&) { Ask(kModeEmotion, row.a); }

void ThrowDice(CGameMode&, const GameCommand&, const ChatArguments&) {
    // The faces are six consecutive emotions: the remainder is 0 to 5, which gives 58 to 63.
    constexpr int kFirstFace = 58, kFaces = 6;
    Ask(kModeEmotion, kFirstFace + std::rand() % kFaces);
}

// clang-format off
constexpr GameCommand kRequests[] = {
    {kSlashB,             Broadcast<BroadcastStyle::Named, false>},
    {kSlashLb,            Broadcast<BroadcastStyle::Named, true>},
    {kSlashNb,            Broadcast<BroadcastStyle::Plain, false>},
    {kSlashNlb,           Broadcast<BroadcastStyle::Plain, true>},
    {kSlashBb,            Broadcast<BroadcastStyle::Blue, false>},
    {kSlashMb,            Broadcast<BroadcastStyle::Blue, true>},
    {kSlashKill,          KickPlayer},
    {kSlashKillAll,       RequestWithoutText<kModeKickAll>},
    {kSlashWho,           RequestWithoutText<kModeCountUsers>},
    {kSlashQ,             RequestWithoutText<kModeLeaveRoom>},
    {kSlashDeal,          RequestExchange},
    {kSlashOrganize,      RequestWithText<kModeCreateParty>},
    {kSlashLeave,         RequestWithoutText<kModeLeaveParty>},
    {kSlashExpel,         RequestWithText<kModeExpelFromParty>},
    {kSlashMemo,          RequestWithoutText<kModeMemorizePosition>},
    {kSlashItem,          RequestWithText<kModeCreateByName>},
    {kSlashMapMove,       MoveToMap},
    {kSlashGuild,         RequestWithText<kModeCreateGuild>},
    {kSlashBreakGuild,    RequestWithText<kModeBreakUpGuild>},
    {kSlashGuildChat,     RequestWithText<kModeGuildChat>},
    {kSlashResetState,    RequestWithoutText<kModeResetPoints, false>},
    {kSlashResetSkill,    RequestWithoutText<kModeResetPoints, true>},
    {kSlashChangeMapType, ChangeCellType},
    {kSlashHide,          RequestWithoutText<kModeChangeOption, 64>},
    {kSlashRemove,        RequestWithText<kModeRemoveByAccount>},
    {kSlashShift,         RequestWithText<kModeSummonByName>},
    {kSlashRecall,        RequestWithText<kModeRecallByAccount>},
    {kSlashSummon,        RequestWithText<kModeRecallByName>},
    {kSlashPlan,          RequestWithoutText<kModeRequestPaymentPlan>},
    {kSlashCheck,         RequestWithText<kModeCheckPlayer>},
    {kSlashRc,            RequestWithText<kModeTypedRc>},
    {kSlashBlacksmith,    RequestWithoutText<kModeBlacksmithRanking>},
    {kSlashAlchemist,     RequestWithoutText<kModeAlchemistRanking>},
    {kSlashTaekwon,       RequestWithoutText<kModeTaekwonRanking>},
    {kSlashPk,            RequestWithoutText<kModeKillerRanking>},
    {kSlashLv,            RaiseLevel},
    {kSlashSp,            RaiseSkillPoints},
    {kSlashDice,          ThrowDice},
    {kSlashHw,            RequestWithoutText<kModeHomunculusStandBy>},
    {kSlashTamer,         RequestWithoutText<kModeTamerRanking>},
    {kSlashDeathKnight,   RequestWithoutText<kModeDeathKnightRanking>},
    {kSlashCollector,     RequestWithoutText<kModeCollectorRanking>},
    {kSlashInvite,        RequestWithText<kModeInviteToParty>},
    {kSlashEqOpen,        ToggleEquipmentVisibility},
};

// Each row maps a run of commands, both ends included, to a run of emotions that starts at the
// given number. The command codes in a run must be consecutive and in the order of the emotions:
// the command after kSlashThanks shows 16.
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
    // The 1 is added because last belongs to the run: a row with equal ends, such as kSlashLove,
    // counts as one command.
    for (const auto& [first, last, emotion] : kEmotions) count += static_cast<std::size_t>(last - first + 1);
    return count;
}

// Joins the written rows and the expanded runs into one table at compile time. The result must be
// a constant because kRequestCommandsHandlers refers to it.
constexpr auto kRequestCommands = [] {
    // The size must equal the number of rows written below. If it were too small, the write past
    // the end would stop compilation; if too large, empty rows would stay at the end.
    std::array<GameCommand, std::size(kRequests) + CountEmotions()> rows{};
    std::size_t row = 0;
    for (const GameCommand& request : kRequests) rows[row++] = request;
    for (const auto& [first, last, emotion] : kEmotions) {
        // Command and emotion advance together. For kSlashCry the first row gets emotion 28, the
        // next command 29, and so on until last is reached.
        for (int i = 0; first + i <= last; ++i) rows[row++] = {first + i, ShowEmotion, emotion + i};
    }
    return rows;
}();

}  // namespace

// Only the third list, the commands, is filled: the packets and mode messages belong to other
// tables.
constinit const GameHandlers kRequestCommandsHandlers{{}, {}, kRequestCommands};

// The commands that stand for a mode message: requests and emotions.
#include <array>
#include <cstdlib>

#include "gamemode/game_mode.h"
#include "gamemode/subjects.h"
#include "session/options.h"
#include "session/session.h"
#include "ui/mode_messages.h"

namespace {

// Some requests take a number, others what was typed.
template <auto request, auto... number>
void Post(CGameMode&, const GameCommand&, const CommandTexts&) {
    Ask(request, number...);
}
template <auto request>
void PostText(CGameMode&, const GameCommand&, const CommandTexts& texts) {
    Ask(request, texts[0]);
}

void KickPlayer(CGameMode& mode, const GameCommand&, const CommandTexts& texts) {
    const int account = mode.m_names.FindActorIdByName(texts[0]);
    if (account != 0) Ask(kModeKickPlayer, account);
}

void AskExchange(CGameMode& mode, const GameCommand&, const CommandTexts& texts) {
    const int account = mode.m_names.FindActorIdByName(texts[0]);
    if (account != 0) Ask(kModeAskExchange, account);
}

void MoveToMap(CGameMode&, const GameCommand&, const CommandTexts& texts) {
    Ask(kModeMoveToMap, texts[0], std::atoi(texts[1].c_str()), std::atoi(texts[2].c_str()));
}

void ChangeCell(CGameMode&, const GameCommand&, const CommandTexts& texts) {
    Ask(kModeChangeCellType, std::atoi(texts[0].c_str()), std::atoi(texts[1].c_str()),
        std::atoi(texts[2].c_str()) != 0);
}

template <BroadcastLook look, bool isLocal>
void Broadcast(CGameMode&, const GameCommand&, const CommandTexts& texts) {
    Ask(kModeBroadcast, look, isLocal, texts[0]);
}

void ShowEquipment(CGameMode&, const GameCommand&, const CommandTexts&) {
    Ask(kModeShowEquipment, !g_session.m_options.isEquipOpen);
}

void RaiseLevel(CGameMode&, const GameCommand&, const CommandTexts&) {
    for (int i = 0; i < 32; ++i) Ask(kModeSummonPlayer, "LEVEL");
}

void RaiseSkillPoints(CGameMode&, const GameCommand&, const CommandTexts&) {
    for (int i = 0; i < 5; ++i) {
        Ask(kModeSummonPlayer, "SPPOINT");
        Ask(kModeSummonPlayer, "JOBLEVEL");
    }
}

void ShowEmotion(CGameMode&, const GameCommand& row, const CommandTexts&) { Ask(kModeEmotion, row.a); }

void ThrowDice(CGameMode&, const GameCommand&, const CommandTexts&) {
    constexpr int kFirstFace = 58, kFaces = 6;
    Ask(kModeEmotion, kFirstFace + std::rand() % kFaces);
}

// clang-format off
constexpr GameCommand kRequests[] = {
    {1,   Broadcast<BroadcastLook::Named, false>},
    {87,  Broadcast<BroadcastLook::Named, true>},
    {90,  Broadcast<BroadcastLook::Plain, false>},
    {91,  Broadcast<BroadcastLook::Plain, true>},
    {102, Broadcast<BroadcastLook::Blue, false>},
    {103, Broadcast<BroadcastLook::Blue, true>},
    {4,   KickPlayer},
    {5,   Post<kModeKickAll>},
    {6,   Post<kModeCountUsers>},
    {24,  Post<kModeLeaveRoom>},
    {25,  AskExchange},
    {26,  PostText<kModeCreateParty>},
    {27,  Post<kModeLeaveParty>},
    {28,  PostText<kModeExpelFromParty>},
    {43,  Post<kModeMemo>},
    {44,  nullptr},
    {48,  PostText<kModeSummonPlayer>},
    {49,  MoveToMap},
    {55,  PostText<kModeCreateGuild>},
    {56,  PostText<kModeBreakUpGuild>},
    {57,  PostText<kModeGuildChat>},
    {61,  Post<kModeResetPoints, false>},
    {62,  Post<kModeResetPoints, true>},
    {63,  ChangeCell},
    {88,  Post<kModeChangeOption, 64>},
    {93,  nullptr},
    {94,  nullptr},
    {95,  PostText<kModeRemoveByAccount>},
    {96,  PostText<kModeSummonByName>},
    {97,  PostText<kModeRecallByAccount>},
    {98,  PostText<kModeRecallByName>},
    {101, Post<kModeRequestPlan>},
    {142, PostText<kModeCheckPlayer>},
    {143, PostText<kModeTypedRc>},
    {145, Post<kModeBlacksmithRanking>},
    {146, Post<kModeAlchemistRanking>},
    {151, Post<kModeTaekwonRanking>},
    {160, Post<kModeKillerRanking>},
    {148, RaiseLevel},
    {149, RaiseSkillPoints},
    {159, ThrowDice},
    {162, Post<kModeHomunculusStandBy>},
    {167, Post<kModeTamerRanking>},
    {169, Post<kModeDeathKnightRanking>},
    {171, Post<kModeCollectorRanking>},
    {183, PostText<kModeInviteToParty>},
    {184, ShowEquipment},
    {195, Post<kModeOpenPartyBooking>},
    {199, Post<kModeOpenPartyList>},
};

constexpr struct { int first, last, emotion; } kEmotions[] = {
    {29,  41,  0},
    {79,  79,  14},
    {66,  78,  15},
    {80,  85,  28},
    {122, 133, 36},
    {153, 158, 52},
    {170, 170, 65},
    {174, 179, 68},
    {186, 192, 74},
};
// clang-format on

constexpr std::size_t CountEmotions() {
    std::size_t count = 0;
    for (const auto& [first, last, emotion] : kEmotions) count += static_cast<std::size_t>(last - first + 1);
    return count;
}

constexpr auto kCommands = [] {
    std::array<GameCommand, std::size(kRequests) + CountEmotions()> rows{};
    std::size_t row = 0;
    for (const GameCommand& request : kRequests) rows[row++] = request;
    for (const auto& [first, last, emotion] : kEmotions) {
        for (int i = 0; first + i <= last; ++i) rows[row++] = {first + i, ShowEmotion, emotion + i};
    }
    return rows;
}();

}  // namespace

constinit const GameSubject kRequestingCommandsSubject{{}, {}, kCommands};

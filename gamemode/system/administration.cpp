// What operators, and a few rare players, ask of the server: to remove, call and check players, to go
// anywhere, to change the map.
#include <cstdlib>

#include "core/text_utils.h"
#include "gamemode/game_mode.h"
#include "gamemode/requests.h"
#include "gamemode/subjects.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

// The requests that differ only in their id.
template <PacketId id>
void AskWithTypedNumber(CGameMode&, const std::string& account) {
    PacketWriter(id).U32(std::atoi(account.c_str())).Send();
}
template <PacketId id, std::size_t most = kNameBytes>
void AskWithName(CGameMode&, const std::string& name) {
    PacketWriter(id).FixedText(name.substr(0, most), kNameBytes).Send();
}
template <std::uint16_t list>
void AskForList(CGameMode&) {
    PacketWriter(kAskJobRanking).U16(list).Send();
}

void Summon(CGameMode&, const std::string& name) {
    PacketWriter(kAskSummon).FixedText(name, kNameBytes).Send();
}

void MoveToMap(CGameMode&, const std::string& map, int x, int y) {
    PacketWriter(kAskMoveToMap).FixedText(map, 16).U16(x).U16(y).Send();
}

void ResetPoints(CGameMode&, bool ofSkills) { PacketWriter(kAskResetPoints).U16(ofSkills).Send(); }

void ChangeCell(CGameMode&, int x, int y, bool value) {
    PacketWriter(kAskChangeCell).U16(x).U16(y).U16(value).Send();
}

template <int window>
void Open(CGameMode&) {
    g_windowMgr.MakeWindow(window);
}

void Check(CGameMode& mode, const std::string& name) {
    AskWithName<kAskCheckPlayer>(mode, name);
    GetChat().AddLine(FormatString("[ %s ]", name.substr(0, kNameBytes).c_str()), 0x6efa9b);
}

// clang-format off
constexpr GameMessage kMessages[] = {
    On<kModeKickPlayer, SendNumber<kAskKick>>,
    On<kModeKickAll, SendBare<kAskKickAll>>,
    On<kModeSummonPlayer, Summon>,
    On<kModeMoveToMap, MoveToMap>,
    On<kModeResetPoints, ResetPoints>,
    On<kModeChangeCellType, ChangeCell>,
    On<kModeChangeOption, SendNumber<kAskChangeOption>>,
    On<kModeRemoveByAccount, AskWithTypedNumber<kAskRemoveByAccount>>,
    On<kModeSummonByName, AskWithName<kAskSummonByName, kNameBytes - 1>>,
    On<kModeRecallByAccount, AskWithTypedNumber<kAskRecallByAccount>>,
    On<kModeRecallByName, AskWithName<kAskRecallByName, kNameBytes - 1>>,
    On<kModeRequestPlan, SendBare<kAskPlan>>,
    On<kModeCheckPlayer, Check>,
    On<kModeTypedRc, AskWithName<kAskTypedRc>>,
    On<kModeAskAdoption, SendNumber<kAskAdopt>>,
    On<kModeBlacksmithRanking, SendBare<kAskBlacksmithRanking>>,
    On<kModeAlchemistRanking, SendBare<kAskAlchemistRanking>>,
    On<kModeTaekwonRanking, SendBare<kAskTaekwonRanking>>,
    On<kModeKillerRanking, SendBare<kAskKillerRanking>>,
    On<kModeHuntingList, SendBare<kAskHuntingList>>,
    On<kModeTamerRanking, AskForList<4050>>,
    On<kModeDeathKnightRanking, AskForList<4051>>,
    On<kModeCollectorRanking, AskForList<4052>>,
    On<kModeRevive, SendBare<kAskRevive>>,
    On<kModeCollect, SendNumber<kAskCollect>>,
    On<kModeOpenPartyBooking, Open<kSeekPartyMBWnd>>,
    On<kModeOpenPartyList, Open<kSeekPartyListWnd>>,
};
// clang-format on

}  // namespace

constinit const GameSubject kRequestsSubject{{}, kMessages, {}};

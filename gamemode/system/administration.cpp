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

constexpr std::size_t kNameBytes = 24;

// The requests that differ only in their id.
template <std::uint16_t id>
void AskWithTypedNumber(CGameMode&, const std::string& account) {
    PacketWriter(id).U32(std::atoi(account.c_str())).Send();
}
template <std::uint16_t id, std::size_t most = kNameBytes>
void AskWithName(CGameMode&, const std::string& name) {
    PacketWriter(id).FixedText(name.substr(0, most), kNameBytes).Send();
}
template <std::uint16_t list>
void AskForList(CGameMode&) {
    PacketWriter(0x281).U16(list).Send();
}

void Summon(CGameMode&, const std::string& name) { PacketWriter(0x13f).FixedText(name, kNameBytes).Send(); }

void MoveToMap(CGameMode&, const std::string& map, int x, int y) {
    PacketWriter(0x140).FixedText(map, 16).U16(x).U16(y).Send();
}

void ResetPoints(CGameMode&, int isOn) { PacketWriter(0x197).U16(isOn == 1).Send(); }

void ChangeCell(CGameMode&, int x, int y, int value) {
    PacketWriter(0x198).U16(x).U16(y).U16(value != 0).Send();
}

template <int window>
void Open(CGameMode&) {
    g_windowMgr.MakeWindow(window);
}

void Check(CGameMode& mode, const std::string& name) {
    AskWithName<0x213>(mode, name);
    GetChat().AddLine(FormatString("[ %s ]", name.substr(0, kNameBytes).c_str()), 0x6efa9b);
}

// clang-format off
constexpr GameMessage kMessages[] = {
    On<kModeKickPlayer, SendNumber<0x0cc>>,
    On<kModeKickAll, SendBare<0x0ce>>,
    On<kModeSummonPlayer, Summon>,
    On<kModeMoveToMap, MoveToMap>,
    On<kModeChangeMapType, ResetPoints>,
    On<kModeChangeCellType, ChangeCell>,
    On<kModeChangeOption, SendNumber<0x19d>>,
    On<kModeRemoveByAccount, AskWithTypedNumber<0x843>>,
    On<kModeSummonByName, AskWithName<0x1bb, kNameBytes - 1>>,
    On<kModeRecallByAccount, AskWithTypedNumber<0x842>>,
    On<kModeRecallByName, AskWithName<0x1bd, kNameBytes - 1>>,
    On<kModeRequest1c0, SendBare<0x1c0>>,
    On<kModeCheckPlayer, Check>,
    On<kModeRequest212, AskWithName<0x212>>,
    On<kModeRequest1f9, SendNumber<0x1f9>>,
    On<kModeBlacksmithRanking, SendBare<0x217>>,
    On<kModeAlchemistRanking, SendBare<0x218>>,
    On<kModeTaekwonRanking, SendBare<0x225>>,
    On<kModeKillerRanking, SendBare<0x237>>,
    On<kModeRequest279, SendBare<0x279>>,
    On<kModeRequestList4050, AskForList<4050>>,
    On<kModeRequestList4051, AskForList<4051>>,
    On<kModeRequestList4052, AskForList<4052>>,
    On<kModeRevive, SendBare<0x292>>,
    On<kModeCollect, SendNumber<0x8b5>>,
    On<kModeOpenPartyBooking, Open<kSeekPartyMBWnd>>,
    On<kModeOpenPartyList, Open<kSeekPartyListWnd>>,
};
// clang-format on

}  // namespace

constinit const GameSubject kRequestsSubject{{}, kMessages, {}};

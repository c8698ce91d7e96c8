// What operators, and a few rare players, ask of the server: to remove, call and check players, to go
// anywhere, to change the map.
#include <cstdlib>

#include "core/text_utils.h"
#include "gamemode/game_mode.h"
#include "gamemode/requests.h"
#include "gamemode/subjects.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

constexpr std::size_t kNameBytes = 24;

// The requests that differ only in their id.
template <std::uint16_t id>
std::intptr_t AskWithTypedNumber(CGameMode&, const MessageArgs& args) {
    PacketWriter(id).U32(Word(std::atoi(args.Text()))).Send();
    return 0;
}
template <std::uint16_t id, std::size_t most = kNameBytes>
std::intptr_t AskWithName(CGameMode&, const MessageArgs& args) {
    const std::string name = args.Text();
    PacketWriter(id).FixedText(name.substr(0, most), kNameBytes).Send();
    return 0;
}
template <std::uint16_t list>
std::intptr_t AskForList(CGameMode&, const MessageArgs&) {
    PacketWriter(0x281).U16(list).Send();
    return 0;
}

std::intptr_t Summon(CGameMode&, const MessageArgs& args) {
    if (args.p1 != 0) PacketWriter(0x13f).FixedText(args.Text(), kNameBytes).Send();
    return 0;
}

std::intptr_t MoveToMap(CGameMode&, const MessageArgs& args) {
    PacketWriter(0x140).FixedText(args.Text(), 16).U16(Word(args.p2)).U16(Word(args.p3)).Send();
    return 0;
}

std::intptr_t ResetPoints(CGameMode&, const MessageArgs& args) {
    PacketWriter(0x197).U16(args.p1 == 1).Send();
    return 0;
}

std::intptr_t ChangeCell(CGameMode&, const MessageArgs& args) {
    PacketWriter(0x198).U16(Word(args.p1)).U16(Word(args.p2)).U16(args.p3 != 0).Send();
    return 0;
}

template <int window>
std::intptr_t Open(CGameMode&, const MessageArgs&) {
    g_windowMgr.MakeWindow(window);
    return 0;
}

std::intptr_t Check(CGameMode& mode, const MessageArgs& args) {
    AskWithName<0x213>(mode, args);
    const std::string name = args.Text();
    g_windowMgr.AddChatLine(FormatString("[ %s ]", name.substr(0, kNameBytes).c_str()), 0x6efa9b);
    return 0;
}

// clang-format off
constexpr GameMessage kMessages[] = {
    {kModeKickPlayer,        SendNumber<0x0cc>},
    {kModeKickAll,           SendBare<0x0ce>},
    {kModeSummonPlayer,      Summon},
    {kModeMoveToMap,         MoveToMap},
    {kModeChangeMapType,     ResetPoints},
    {kModeChangeCellType,    ChangeCell},
    {kModeChangeOption,      SendNumber<0x19d>},
    {kModeRemoveByAccount,   AskWithTypedNumber<0x843>},
    {kModeSummonByName,      AskWithName<0x1bb, kNameBytes - 1>},
    {kModeRecallByAccount,   AskWithTypedNumber<0x842>},
    {kModeRecallByName,      AskWithName<0x1bd, kNameBytes - 1>},
    {kModeRequest1c0,        SendBare<0x1c0>},
    {kModeCheckPlayer,       Check},
    {kModeRequest212,        AskWithName<0x212>},
    {kModeRequest1f9,        SendNumber<0x1f9>},
    {kModeBlacksmithRanking, SendBare<0x217>},
    {kModeAlchemistRanking,  SendBare<0x218>},
    {kModeTaekwonRanking,    SendBare<0x225>},
    {kModeKillerRanking,     SendBare<0x237>},
    {kModeRequest279,        SendBare<0x279>},
    {kModeRequestList4050,   AskForList<4050>},
    {kModeRequestList4051,   AskForList<4051>},
    {kModeRequestList4052,   AskForList<4052>},
    {kModeRevive,            SendBare<0x292>},
    {kModeCollect,           SendNumber<0x8b5>},
    {kModeOpenPartyBooking,  Open<kSeekPartyMBWnd>},
    {kModeOpenPartyList,     Open<kSeekPartyListWnd>},
    {kModeNothing36,         nullptr},
    {kModeNothing85,         nullptr},
    {kModeNothing98,         nullptr},
    {kModeEmptyChat,         nullptr},
    {kModeNothing160,        nullptr},
    {kModeNothing161,        nullptr},
    {kModeNothing167,        nullptr},
};
// clang-format on

}  // namespace

constinit const GameSubject kRequestsSubject{{}, kMessages, {}};

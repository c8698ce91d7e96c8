// Requests of operators, who are members of the game's staff: removing, calling and checking players, moving
// to any place, and changing the map.
#include <cstdlib>

#include "core/text_utils.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/requests.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"

namespace {

// `atoi` stops at the first character that isn't a digit, so "12ab" gives 12. Text without a
// leading number gives 0, which is passed on like any other number.
template <PacketId id>
void SendTypedNumber(CGameMode& mode, const std::string& account) {
    SendU32<id>(mode, std::atoi(account.c_str()));
}

// The parameters follow the words of the mode message: p1 is the map's name, p2 is x and p3 is y.
void MoveToMap(CGameMode&, const std::string& map, int x, int y) {
    PacketWriter(kAskMoveToMap).FixedText(map, 16).U16(x).U16(y).Send();
}

// Goes out as a 16-bit 1 for skills and 0 otherwise.
void ResetPoints(CGameMode&, bool ofSkills) { PacketWriter(kAskResetPoints).U16(ofSkills).Send(); }

void ChangeCellType(CGameMode&, int x, int y, bool value) {
    PacketWriter(kAskChangeCell).U16(x).U16(y).U16(value).Send();
}

// Writes the name into the chat at once, without waiting for an answer from the server, so the
// line doesn't show that such a player exists.
void CheckPlayer(CGameMode& mode, const std::string& name) {
    SendName<kAskCheckPlayer>(mode, name);
    // Cuts the name to `kNameBytes`. `substr` takes a shorter or empty name whole.
    Report(FormatString("[ %s ]", name.substr(0, kNameBytes).c_str()), Rgb(0x9b, 0xfa, 0x6e));
}

// clang-format off
constexpr GameMessage kAdministrationMessages[] = {
    On<kModeKickPlayer, SendU32<kAskKick>>,
    On<kModeKickAll, SendEmptyPacket<kAskKickAll>>,
    On<kModeCreateByName, SendName<kAskCreateByName>>,
    On<kModeMoveToMap, MoveToMap>,
    On<kModeResetPoints, ResetPoints>,
    On<kModeChangeCellType, ChangeCellType>,
    On<kModeChangeOption, SendU32<kAskChangeOption>>,
    On<kModeRemoveByAccount, SendTypedNumber<kAskRemoveByAccount>>,
    On<kModeSummonByName, SendName<kAskSummonByName, kNameBytes - 1>>,
    On<kModeRecallByAccount, SendTypedNumber<kAskRecallByAccount>>,
    On<kModeRecallByName, SendName<kAskRecallByName, kNameBytes - 1>>,
    On<kModeCheckPlayer, CheckPlayer>,
    On<kModeTypedRc, SendName<kAskTypedRc>>,
};
// clang-format on

}  // namespace

constinit const GameHandlers kAdministrationHandlers{{}, kAdministrationMessages, {}};

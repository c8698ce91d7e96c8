// The slot machines for catching monsters, as pets or for a collection. The player stops the machine, and the
// server decides whether the monster is caught.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/requests.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

template <int window>
void OnCatchResult(CGameMode&, ByteReader& in) {
    constexpr int kCaught = 7, kEscaped = 3;
    g_windowMgr.Ask(window, kStopSlotMachine, in.U8() != 0 ? kCaught : kEscaped);
}

constexpr GamePacket kCatchingPackets[] = {
    {kTellPetTamed, OnCatchResult<kPetTamingDeceiveWnd>},
    {kTellCollected, OnCatchResult<kCollectionSystemWnd>},
};
constexpr GameMessage kCatchingMessages[] = {
    On<kModeTamePet, SendU32<kAskTamePet>>,
    On<kModeCollect, SendU32<kAskCollect>>,
};

}  // namespace

constinit const GameHandlers kCatchingHandlers{kCatchingPackets, kCatchingMessages, {}};

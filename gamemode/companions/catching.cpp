// Machines that catch monsters, as pets and for a collection: the player stops one, and the server tells
// whether the monster is caught.
#include "gamemode/game_mode.h"
#include "gamemode/requests.h"
#include "gamemode/subjects.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

template <int window>
void OnResult(CGameMode&, ByteReader& in) {
    constexpr int kCaught = 7, kEscaped = 3;
    g_windowMgr.Ask(window, kStopAt, in.U8() != 0 ? kCaught : kEscaped);
}

constexpr GamePacket kCatchingPackets[] = {
    {kTellPetTamed, OnResult<kPetTamingDeceiveWnd>},
    {kTellCollected, OnResult<kCollectionSystemWnd>},
};
constexpr GameMessage kCatchingMessages[] = {
    On<kModeTamePet, SendNumber<kAskTamePet>>,
    On<kModeCollect, SendNumber<kAskCollect>>,
};

}  // namespace

constinit const GameSubject kCatchingSubject{kCatchingPackets, kCatchingMessages, {}};

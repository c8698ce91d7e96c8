// The search through the shops of the map: its opening, its refusals, and where the chosen shop stands.
#include "gamemode/game_mode.h"
#include "gamemode/subjects.h"
#include "session/session.h"
#include "session/trade_records.h"
#include "ui/window_mgr.h"

namespace {

void OnOpened(CGameMode&, ByteReader& in) {
    g_session.m_storeSearch.mode = in.I16();
    g_session.m_storeSearch.searchesLeft = in.U8();
    g_windowMgr.MakeWindow(kSearchStoreInfoWnd);
}

void OnRefused(CGameMode&, ByteReader& in) {
    g_windowMgr.SendToWindow(kSearchStoreInfoWnd, kUIRefresh, 1, in.U8());
}

void OnShopPlace(CGameMode&, ByteReader& in) {
    g_session.m_storeSearch.x = in.I16();
    g_session.m_storeSearch.y = in.I16();
}

// clang-format off
constexpr GamePacket kPackets[] = {
    {0x83a, 5, OnOpened},
    {0x837, 3, OnRefused},
    {0x83d, 6, OnShopPlace},
};
// clang-format on

}  // namespace

constinit const GameSubject kShopSearchSubject{kPackets, {}, {}};

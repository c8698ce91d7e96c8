// The search through the shops of the map: its opening, what it finds, its refusals, and where the chosen
// shop stands.
#include "session/trade/shop_search.h"

#include "gamemode/game_mode.h"
#include "gamemode/items/item_records.h"
#include "gamemode/subjects.h"
#include "session/session.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

void OnOpened(CGameMode&, ByteReader& in) {
    g_session.m_storeSearch.isPaid = in.I16() == 1;
    g_session.m_storeSearch.searchesLeft = in.U8();
    g_windowMgr.MakeWindow(kSearchStoreInfoWnd);
}

void OnRefused(CGameMode&, ByteReader& in) {
    g_windowMgr.Ask(kSearchStoreInfoWnd, kShopSearchAnswered, in.U8());
}

SearchStoreItemInfo ReadFound(ByteReader& in) {
    constexpr std::size_t kTitleSize = 80;
    SearchStoreItemInfo found;
    found.entryKey = in.U32();
    found.ownerKey = in.U32();
    found.shopName = in.FixedText(kTitleSize);
    const int itemId = in.U16();
    found.item.itemIndex = itemId;  // it has none; a record without one counts as empty
    found.item.SetItemId(itemId);
    found.item.type = in.U8();
    found.item.identified = true;
    found.price = in.U32();
    found.count = found.item.count = in.U16();
    found.item.refineLevel = in.U8();
    ReadCards(in, found.item);
    return found;
}

// A search is answered by several packets; the first one begins the list anew.
void OnStoreSearchResult(CGameMode&, ByteReader& in) {
    constexpr std::size_t kRecord = 106;
    constexpr int kBegins = 331, kComplete = 128;
    StoreSearch& search = g_session.m_storeSearch;
    if (in.U8() != 0) {
        g_windowMgr.Ask(kSearchStoreInfoWnd, kShopSearchAnswered, kBegins);
        search.results.clear();
    }
    search.hasMore = in.U8() != 0;
    search.searchesLeft = in.U8();
    while (in.Left() >= kRecord) search.results.push_back(ReadFound(in));
    g_windowMgr.Ask(kSearchStoreInfoWnd, kShopSearchAnswered, kComplete);
}

void OnShopPlace(CGameMode&, ByteReader& in) {
    g_session.m_storeSearch.x = in.I16();
    g_session.m_storeSearch.y = in.I16();
}

// clang-format off
constexpr GamePacket kShopSearchPackets[] = {
    {kTellShopSearch,        OnOpened},
    {kTellShopsFound,        OnStoreSearchResult},
    {kTellShopSearchRefused, OnRefused},
    {kTellShopPlace,         OnShopPlace},
};
// clang-format on

}  // namespace

constinit const GameSubject kShopSearchSubject{kShopSearchPackets, {}, {}};

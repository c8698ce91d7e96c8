// The search in the shops of the map: opening it, sending a search, its results and refusals, and the
// position of the chosen shop.
#include "session/trade/shop_search.h"

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/items/item_records.h"
#include "gamemode/requests.h"
#include "session/session.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

void OnSearchOpened(CGameMode&, ByteReader& in) {
    g_session.m_storeSearch.isPaid = in.I16() == 1;
    g_session.m_storeSearch.searchesLeft = in.U8();
    g_windowMgr.MakeWindow(kSearchStoreInfoWnd);
}

void OnSearchRefused(CGameMode&, ByteReader& in) {
    g_session.m_storeSearch.searching.End();
    g_windowMgr.Ask(kSearchStoreInfoWnd, kShopSearchAnswered, in.U8());
}

SearchStoreItemInfo ReadFoundItem(ByteReader& in) {
    SearchStoreItemInfo found;
    found.entryKey = in.U32();
    found.ownerKey = in.U32();
    found.shopName = in.FixedText(kShopTitleBytes);
    const int itemId = in.U16();
    // The item isn't in a list and has no index. Its id is used instead, because a record without an index
    // counts as empty.
    found.item.itemIndex = itemId;
    found.item.SetItemId(itemId);
    found.item.type = in.U8();
    found.item.identified = true;
    found.price = in.U32();
    found.count = found.item.count = in.U16();
    found.item.refineLevel = in.U8();
    ReadCards(in, found.item);
    return found;
}

// The results of a search come in several packets. The first one clears the list.
void OnStoreSearchResult(CGameMode&, ByteReader& in) {
    constexpr std::size_t kRecord = 106;
    StoreSearch& search = g_session.m_storeSearch;
    search.searching.End();
    if (in.U8() != 0) {
        g_windowMgr.Ask(kSearchStoreInfoWnd, kShopSearchAnswered, kShopSearchBegins);
        search.results.clear();
    }
    search.hasMore = in.U8() != 0;
    search.searchesLeft = in.U8();
    while (in.BytesLeft() >= kRecord) search.results.push_back(ReadFoundItem(in));
    g_windowMgr.Ask(kSearchStoreInfoWnd, kShopSearchAnswered, kShopSearchFound);
}

void OnShopPosition(CGameMode&, ByteReader& in) {
    g_session.m_storeSearch.x = in.I16();
    g_session.m_storeSearch.y = in.I16();
}

void Search(CGameMode&, bool findsBuyers, int lowest, int highest, const std::vector<int>& items,
            const std::vector<int>& cards) {
    PacketWriter packet(kAskSearchShops);
    packet.U8(findsBuyers).U32(highest).U32(lowest).U8(items.size()).U8(cards.size());
    for (const std::vector<int>* ids : {&items, &cards}) {
        for (const int id : *ids) packet.U16(id);
    }
    packet.Send();
}

void RequestShopPosition(CGameMode&, std::uint32_t owner, std::uint32_t entry, int itemId) {
    PacketWriter(kAskShopPlace).U32(owner).U32(entry).U16(itemId).Send();
}

// clang-format off
constexpr GamePacket kShopSearchPackets[] = {
    {kTellShopSearch,        OnSearchOpened},
    {kTellShopsFound,        OnStoreSearchResult},
    {kTellShopSearchRefused, OnSearchRefused},
    {kTellShopPlace,         OnShopPosition},
};
constexpr GameMessage kShopSearchMessages[] = {
    On<kModeSearchShops, Search>,
    On<kModeFindMoreShops, SendEmptyPacket<kAskMoreShops>>,
    On<kModeLocateShop, RequestShopPosition>,
    On<kModeEndShopSearch, SendEmptyPacket<kAskEndShopSearch>>,
};
// clang-format on

}  // namespace

constinit const GameHandlers kShopSearchHandlers{kShopSearchPackets, kShopSearchMessages, {}};

/*
 * Turns the auction window's requests into packets and applies the server's responses to
 * `g_session.m_auction`. That state holds the current search, the list of results, the pending
 * requests and the item to be offered. Results of bids and ended auctions don't change the list
 * themselves but mark it as outdated. A repeated search takes the same path as a new one: it is
 * posted as a message with the remembered values, and the handler for that message sends the
 * packet.
 */
#include "gamemode/post/auctions.h"

#include <span>

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/items/item_records.h"
#include "gamemode/requests.h"
#include "render/texts/msg_strings.h"
#include "session/post/auctions.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

// --- Requests

void SetAuctionItem(CGameMode&, int item, int count) {
    PacketWriter(kAskAuctionItem).U16(item).U32(count).Send();
}

void Create(CGameMode&, int price, int buyNow, int hours) {
    PacketWriter(kAskStartAuction).U32(price).U32(buyNow).U16(hours).Send();
}

// The packet has fields for both a number and a name, and the one that doesn't match the kind of
// search is sent as 0 or empty. A search by number for 42 sends 42 and an empty name, even if a
// text was passed.
void Search(CGameMode&, AuctionSearch search, int number, const std::string& name, int page) {
    PacketWriter packet(kAskSearchAuctions);
    packet.U16(search).U32(search == kAuctionsByNumber ? number : 0);
    packet.FixedText(search == kAuctionsByName ? name : "", kNameBytes).U16(page).Send();
}

// --- Responses

void OnAuctionList(CGameMode&, ByteReader& in) {
    // The size of one auction in the packet, in bytes.
    constexpr std::size_t kRecord = 83;
    AuctionState& house = g_session.m_auction;
    auto& list = house.list.Edit();
    list.clear();
    house.searching.End();
    // A page count of 0 keeps the number that is already known.
    if (const int pages = in.I32(); pages != 0) house.pages = pages;
    // The loop stops when less than a whole record is left, so a count that is too high does no
    // harm to the list. With a count of 5 and 166 bytes left, two auctions are read.
    for (std::uint32_t count = in.U32(); count > 0 && in.BytesLeft() >= kRecord; --count) {
        AuctionItemInfo& auction = list.emplace_back();
        auction.auctionId = in.I32();
        auction.seller = in.FixedText(kNameBytes);
        const int itemId = in.U16();
        auction.item.type = in.I32();
        auction.item.count = in.I16();
        ReadCondition(in, auction.item);
        // The item isn't in a list and has no index. Its id is used instead, because a record without an
        // index counts as empty.
        auction.item.itemIndex = itemId;
        if (itemId != 0) auction.item.SetItemId(itemId);
        auction.currentPrice = in.I32();
        auction.buyNowPrice = in.I32();
        auction.buyer = in.FixedText(kNameBytes);
        auction.endTime = in.U32();
    }
}

void OnAuctionWindow(CGameMode&, ByteReader& in) {
    const std::uint32_t action = in.U32();
    if (action == kOpensWindow) {
        AuctionState& house = g_session.m_auction;
        // The old search, results and pending state are reset before the first page is requested,
        // because RepeatAuctionSearch reads its values from this state.
        house.search = {};
        house.searchNumber = house.pages = 0;
        house.searching.End();
        house.isOutdated = false;
        house.list.Edit().clear();
        RepeatAuctionSearch(1);
        g_windowMgr.MakeWindow(kAuctionWnd);
    } else if (action == kClosesWindow) {
        g_windowMgr.CloseWindow(kAuctionWnd);
    }
}

// A line of the chat for one result code. The code is the position in the table, so the order of
// the rows must not change.
struct Result {
    TextId text;
    TextColor color;
};

void ReportResult(std::span<const Result> results, std::size_t result) {
    // A code beyond the end of the table is ignored without a message.
    if (result < results.size()) Report(MsgStr(results[result].text), results[result].color);
}

void OnAuctionResult(CGameMode&, ByteReader& in) {
    // The result 6, for example, picks `kTextBidAccepted` in white.
    constexpr Result kResults[] = {{kTextAuctionRequestFailed, kRefusalColor},
                                   {kTextAuctionRequestDone, kWhite},
                                   {kTextAuctionNeedsPrices, kRefusalColor},
                                   {kTextAuctionHasBids, kRefusalColor},
                                   {kTextBidForOwnItem, kRefusalColor},
                                   {kTextAuctionIsOver, kRefusalColor},
                                   {kTextBidAccepted, kWhite},
                                   {kTextBidTooLow, kRefusalColor},
                                   {kTextBidWithoutZeny, kRefusalColor},
                                   {kTextAuctionNeedsItem, kRefusalColor}};
    const int result = in.U8();
    AuctionState& house = g_session.m_auction;
    // These results answer a bid, or the request to end an auction. They don't answer the request to start an
    // auction, which stays pending.
    const bool isForOther = result >= kAuctionHasBids && result <= kAuctionBidTooLow;
    // The order of the conditions matters: `End` isn't called for the results of other requests.
    // The item is cleared only when the auction was started, so after a refusal it stays in the
    // form.
    if (!isForOther && house.request.End() && result == kAuctionDone) house.item.Edit() = {};
    // An accepted bid changes what the list should show, so the list is marked.
    if (result == kAuctionBidAccepted) house.isOutdated = true;
    ReportResult(kResults, result);
}

void OnAuctionEnded(CGameMode&, ByteReader& in) {
    constexpr Result kResults[] = {{kTextAuctionEnded, kWhite},
                                   {kTextAuctionNotEnded, kRefusalColor},
                                   {kTextAuctionCannotEndNow, kRefusalColor}};
    const int result = in.U16();
    // Only a successful end makes the list outdated. A refusal is just reported.
    if (result == kIsDone) g_session.m_auction.isOutdated = true;
    ReportResult(kResults, result);
}

// clang-format off
constexpr GamePacket kAuctionsPackets[] = {
    {kTellAuctionResult, OnAuctionResult},
    {kTellAuctions,      OnAuctionList},
    {kAskEndAuction,     OnAuctionEnded},
    {kTellAuctionWindow, OnAuctionWindow},
};
constexpr GameMessage kAuctionsMessages[] = {
    On<kModeResetAuction, SendU16<kAskAuctionKind>>,
    On<kModeSetAuctionItem, SetAuctionItem>,
    On<kModeCreateAuction, Create>,
    On<kModeCancelAuction, SendU32<kAskCancelAuction>>,
    On<kModeBid, SendTwoU32<kAskBid>>,
    On<kModeSearchAuction, Search>,
    On<kModeListOwnAuctions, SendU16<kAskOwnAuctions>>,
    On<kModeEndAuction, SendU32<kAskEndAuction>>,
};
// clang-format on

}  // namespace

constinit const GameHandlers kAuctionsHandlers{kAuctionsPackets, kAuctionsMessages, {}};

// This posts the search instead of calling Search directly, and only the page differs from the
// remembered values.
void RepeatAuctionSearch(int page) {
    const AuctionState& auction = g_session.m_auction;
    Ask(kModeSearchAuction, auction.search, auction.searchNumber, auction.searchText, page);
}

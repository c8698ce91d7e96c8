// Trading with another player. What the player offers leaves the inventory as soon as the server has accepted
// the offer, and comes back if the trade fails.
#include "session/trade/exchange.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "core/service.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/items/item_records.h"
#include "gamemode/npc/npc_dialogue.h"
#include "gamemode/requests.h"
#include "gamemode/trade/trade_offer.h"
#include "render/texts/coded_texts.h"
#include "render/texts/msg_strings.h"
#include "replay/client_event.h"
#include "replay/replay_mgr.h"
#include "session/items/inventory.h"
#include "session/items/item_list.h"
#include "session/options.h"
#include "session/session.h"
#include "session/trade/shops.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

// --- Requesting a trade

void CloseOtherDeals(CGameMode&) {
    EndNpcDialogue();
    // If an NPC is about to convert items of the player, this cancels the conversion and informs the server.
    // It must come first, because the window uses the lists that are cleared below.
    g_windowMgr.Ask(kItemSellWnd2, kEndDeal);
    Ask(kModeCloseShops);
    g_session.m_npcShop = {};
}

void RequestExchange(CGameMode& mode, int account) {
    constexpr int kServiceThatWaits = kIndonesianService;
    if (g_serviceType == kServiceThatWaits && g_windowMgr.GetWindow(kExchangeAcceptWnd) != nullptr) {
        Report(MsgStr(kTextAnotherRequestUnderWay), kRefusalColor);
        return;
    }
    ClientEvent::RecordRequest(kModeAskExchange.number, account);
    CloseOtherDeals(mode);
    const std::string name = mode.m_names.GetActorName(account);
    if (name.empty()) return;
    mode.m_trade.exchangePartnerName = name;
    PacketWriter(kAskExchange).U32(account).Send();
}

// If the player refuses the trade, other deals stay open.
void AnswerExchange(CGameMode& mode, bool agrees) {
    if (agrees) {
        CloseOtherDeals(mode);
        mode.m_trade.exchangePartnerName = mode.m_trade.requesterName;
    }
    PacketWriter(kAskAnswerExchange).U8(agrees ? kExchangeAccepted : kExchangeRefused).Send();
}

// The player's answer doesn't contain a name, so the question is always about the player who asked last.
template <bool hasId>
void OnExchangeRequested(CGameMode& mode, ByteReader& in) {
    const std::string name = in.FixedText(kNameBytes);
    const int id = hasId ? in.I32() : 0, level = hasId ? in.I16() : 0;
    if (g_session.m_options.refusesTrade) {
        Ask(kModeAnswerExchange, false);
        return;
    }
    const bool asksAgain = std::exchange(mode.m_trade.requesterName, name) == name;
    if (asksAgain && g_windowMgr.GetWindow(kExchangeAcceptWnd) != nullptr) return;
    // The old question isn't valid any more.
    g_windowMgr.CloseWindow(kExchangeAcceptWnd);
    if (UIWindow* question = g_windowMgr.MakeWindow(kExchangeAcceptWnd))
        Ask(*question, kOfferExchange, name, id, level);
}

// Pending requests belong to this trade, not to the next one.
void ClearPendingRequests(TradeState& trade) {
    trade.offer.End();
    trade.pendingOffers.clear();
    trade.locksOffer = false;
}

void Open(CGameMode& mode, int id, int level) {
    // Other deals may have begun since the player asked for the trade.
    CloseOtherDeals(mode);
    // Needed if the server hasn't reported the end of the last trade.
    TakeBackOffers();
    ClearPendingRequests(mode.m_trade);
    g_session.m_exchange = {};
    const std::string known = mode.m_names.GetActorName(id);
    const std::string name = known.empty() ? mode.m_trade.exchangePartnerName : known;
    g_windowMgr.CloseWindow(kExchangeWnd);
    // Another player may have asked for a trade, too. Closes that question.
    g_windowMgr.CloseWindow(kExchangeAcceptWnd);
    if (UIWindow* window = g_windowMgr.MakeWindow(kExchangeWnd))
        Ask(*window, kBeginExchange, name, id, level);
}

template <bool hasId>
void OnExchangeAnswer(CGameMode& mode, ByteReader& in) {
    constexpr CodedText kRefusals[] = {{kExchangeTooFar, kTextTradeRequestFailed},
                                       {kExchangeNobodyThere, kTextCharacterNotAvailable},
                                       {kExchangeOtherAsked, kTextAnotherRequestUnderWay},
                                       {kExchangeRefused, kTextTradeRefused}};
    const int result = in.U8();
    const int id = hasId ? in.I32() : 0, level = hasId ? in.I16() : 0;
    if (result == kExchangeAccepted) return Open(mode, id, level);
    if (hasId && result == kExchangeNotNow)
        Report(FormatMsg(kTextCannotTradeNow, mode.m_trade.exchangePartnerName), kRefusalColor);
    if (const TextId text = FindTextForCode(kRefusals, result); text != kNoText)
        Report(MsgStr(text), kRefusalColor);
}

// --- The offers

// Offers `count` pieces of an item. For `kZenyIndex`, `count` is an amount that replaces the former offer.
// Returns whether the offer was sent.
bool Add(CGameMode& mode, int item, long long count) {
    TradeState& trade = mode.m_trade;
    const bool isItem = item != kZenyIndex;
    const ItemList& offers = g_session.m_exchange.mine;
    if (isItem && offers.Find(item) != nullptr) {
        Report(MsgStr(kTextAlreadyOffered), kRefusalColor);
        return false;
    }
    if (isItem && offers.Count() >= ExchangeState::kMaxOffers) {
        Report(MsgStr(kTextCannotOfferMore), kRefusalColor);
        return false;
    }
    if (trade.offer.IsWaiting() || count < 0) return false;
    trade.offer.Begin();
    const auto isZeny = [](const TradeState::Offer& offer) { return offer.item == kZenyIndex; };
    if (!isItem) std::erase_if(trade.pendingOffers, isZeny);
    // In a replay, a recorded event adds the offer to `pendingOffers`.
    if (!GetReplayMgr().IsInPlayback()) trade.pendingOffers.push_back({item, static_cast<int>(count)});
    PacketWriter(kAskAddToExchange).U16(item).U32(count).Send();
    ClientEvent(ClientEvent::kOffer).U32(count).Record();
    return true;
}

void LockOffer(CGameMode& mode) {
    TradeState& trade = mode.m_trade;
    const auto zeny = std::ranges::find(trade.pendingOffers, kZenyIndex, &TradeState::Offer::item);
    trade.locksOffer = zeny != trade.pendingOffers.end() && zeny->count > g_session.m_exchange.myZeny;
    if (!trade.locksOffer) PacketWriter(kAskLockExchange).Send();
}

void MoveItemToOffer(int index, int count) {
    const ItemInfo* const held = g_session.m_inventory.Find(index);
    ItemList& offers = g_session.m_exchange.mine;
    if (held == nullptr || count <= 0 || offers.Count() >= ExchangeState::kMaxOffers) return;
    ItemInfo item = *held;
    item.count = std::min(item.count, count);
    offers.Add(item);
    RemoveFromInventory(index, item.count);
}

void MoveZenyToOffer(int total) {
    int& offered = g_session.m_exchange.myZeny;
    AddSaturated(g_session.m_zeny, std::int64_t{offered} - total);
    offered = total;
}

// Returns how many pieces the player wanted to offer, or nothing if this was no response to a request.
std::optional<int> TakePendingCount(std::vector<TradeState::Offer>& pendingOffers, int item) {
    const auto offer = std::ranges::find_if(pendingOffers, [item](const TradeState::Offer& waiting) {
        return waiting.item == item || waiting.item == TradeState::Offer::kAnyItem;
    });
    if (offer == pendingOffers.end()) return {};
    const int count = offer->count;
    pendingOffers.erase(offer);
    return count;
}

void OnOfferAnswer(CGameMode& mode, ByteReader& in) {
    constexpr CodedText kRefusals[] = {
        {kIsNotDone, kTextItemNotOffered}, {3, kTextCannotBeTraded}, {4, kTextNoMoreOfThisTraded}};
    const int index = in.U16(), result = in.U8();
    TradeState& trade = mode.m_trade;
    trade.offer.End();
    const bool isZeny = index == kZenyIndex;
    const std::optional<int> count = TakePendingCount(trade.pendingOffers, index);
    if (result == kIsDone && count && g_windowMgr.GetWindow(kExchangeWnd) != nullptr) {
        if (isZeny)
            MoveZenyToOffer(*count);
        else
            MoveItemToOffer(index, *count);
    }
    if (isZeny && std::exchange(trade.locksOffer, false)) {
        if (result == kIsDone)
            LockOffer(mode);
        else
            g_windowMgr.Ask(kExchangeWnd, kReopenOffer);
    }
    if (const TextId text = FindTextForCode(kRefusals, result); text != kNoText)
        Report(MsgStr(text), kRefusalColor);
}

void OnExchangeItemAdded(CGameMode&, ByteReader& in) {
    constexpr int kNoIndex = -1;
    const int itemId = in.U16();
    ItemInfo item;
    item.itemIndex = kNoIndex;
    item.SetItemId(itemId);
    item.type = in.U8();
    item.count = in.I32();
    ReadCondition(in, item);
    if (item.count < 0) {
        Ask(kModeCancelExchange);
        return;
    }
    ExchangeState& exchange = g_session.m_exchange;
    if (itemId == 0)
        exchange.othersZeny = item.count;
    else if (item.count != 0 && exchange.others.Count() < ExchangeState::kMaxOffers)
        exchange.others.Add(item);
}

// --- Ending the trade

void OnOfferLocked(CGameMode&, ByteReader& in) {
    const int side = in.U8();
    if (side == kOwnSide) g_session.m_exchange.isMineLocked = true;
    if (side == kOthersSide) g_session.m_exchange.isOthersLocked = true;
}

void Close(CGameMode& mode) {
    ClearPendingRequests(mode.m_trade);
    Ask(kModeEndDrag);
    g_windowMgr.CloseWindow(kExchangeWnd);
}

void OnExchangeCancelled(CGameMode& mode, ByteReader&) {
    TakeBackOffers();
    Close(mode);
    g_windowMgr.CloseWindow(kExchangeAcceptWnd);
    Report(MsgStr(kTextTradeCancelled), kRefusalColor);
}

void OnExchangeEnded(CGameMode& mode, ByteReader& in) {
    const int result = in.U8();
    // After a successful trade, the server adds and removes the traded items with other packets. The offers
    // are kept until then.
    if (result != kIsDone) TakeBackOffers();
    Close(mode);
    if (result == kIsDone) Report(MsgStr(kTextTradeDone), kCyanColor);
    if (result == kIsNotDone) Report(MsgStr(kTextTradeFailed), kRefusalColor);
}

void OnPartnerConfirmed(CGameMode&, ByteReader&) { TakeBackOffers(); }

// clang-format off
constexpr GamePacket kExchangePackets[] = {
    {kTellExchangeAskedV1,   OnExchangeRequested<false>},
    {kTellExchangeAskedV2,   OnExchangeRequested<true>},
    {kTellExchangeAnswerV1,  OnExchangeAnswer<false>},
    {kTellExchangeAnswerV2,  OnExchangeAnswer<true>},
    {kTellExchangeAdded,     OnOfferAnswer},
    {kTellExchangeOffer,     OnExchangeItemAdded},
    {kTellExchangeLocked,    OnOfferLocked},
    {kTellExchangeCancelled, OnExchangeCancelled},
    {kTellExchangeEnded,     OnExchangeEnded},
    {kTellPartnerAgrees,     OnPartnerConfirmed},
};
constexpr GameMessage kExchangeMessages[] = {
    On<kModeAskExchange, RequestExchange>,
    On<kModeAnswerExchange, AnswerExchange>,
    On<kModeAddToExchange, Add>,
    On<kModeLockExchange, LockOffer>,
    On<kModeCancelExchange, SendEmptyPacket<kAskCancelExchange>>,
    On<kModeConcludeExchange, SendEmptyPacket<kAskConcludeExchange>>,
};
// clang-format on

}  // namespace

constinit const GameHandlers kExchangeHandlers{kExchangePackets, kExchangeMessages, {}};

// Items that come into the player's inventory, and items that the server removes from it.
#include <utility>

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/items/item_records.h"
#include "gamemode/trade/trade_offer.h"
#include "platform/clock.h"
#include "render/texts/coded_texts.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_line_kind.h"
#include "session/items/equipment.h"
#include "session/items/inventory.h"
#include "session/items/item_list.h"
#include "session/items/item_rules.h"
#include "session/post/auctions.h"
#include "session/session.h"
#include "shell/packet_values.h"
#include "ui/chat.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

constexpr CodedText kRefusals[] = {{1, kTextCannotObtainItem},     {2, kTextCannotCarryItem},
                                   {4, kTextCannotCarryMoreItems}, {5, kTextItemRefusal5},
                                   {6, kTextCannotObtainItem},     {7, kTextItemRefusal7}};

enum GainResult { kNewItem = 0, kMoreOfIt = 3, kBound = 7 };

void ReportRefusal(int result, bool knowsBound) {
    ClearPendingMoves();
    if (result == kBound && !knowsBound) return;
    if (const TextId text = FindTextForCode(kRefusals, result); text != kNoText)
        Report(MsgStr(text), kRefusalColor);
}

void ShowGain(ItemInfo item, int count) {
    GetChat().AddLine(FormatMsg(kTextItemObtained, item.GetItemFullName(), count), kCyanColor, kItemLine);
    item.count = count;
    if (UIWindow* notice = g_windowMgr.MakeWindow(kNotifyItemObtainWnd))
        Ask(*notice, kShowObtainedItem, item);
}

// When the player makes an item, the client removes the materials from the inventory at once. If the server
// then reports their removal, they must not be removed a second time. Returns how many of the `count`
// reported pieces are such materials, and clears these in `usedUp`.
int ConsumeUsedMaterials(ItemActions& acts, int index, int count) {
    // In milliseconds, after the item was made. If the server removes pieces later than this, they aren't its
    // materials.
    constexpr std::uint32_t kLatest = 5000;
    int used = 0;
    for (ItemInfo& piece : acts.usedUp) {
        if (piece.itemIndex != index || used == count) continue;
        piece = {};
        ++used;
    }
    return acts.making.IsWaiting() || timeGetTime() - acts.madeTime <= kLatest ? used : 0;
}

// Handles more pieces of an item that the player already has. The packet contains the new total.
void IncreaseStack(CGameMode& mode, ItemInfo item) {
    ConsumeUsedMaterials(mode.m_itemActions, item.itemIndex, item.count);
    if (!IsEquipItemType(item.type)) item.location = 0;
    ReturnChosenMaterials(item.itemIndex);
    item.count -= CountOffered(item.itemIndex);
    const int gained = item.count - g_session.m_inventory.CountOf(item.itemIndex);
    UpdateInventoryItem(item);
    ShowGain(std::move(item), gained);
}

struct GainFormat {
    bool hasTime, hasBinding;
};

template <GainFormat form>
void OnGained(CGameMode& mode, ByteReader& in) {
    mode.m_actions.pickupRequests.clear();
    ItemInfo item;
    item.itemIndex = in.U16();
    item.count = in.U16();
    item.SetItemId(in.U16());
    ReadCondition(in, item);
    item.location = in.U16();
    item.type = in.U8();
    const int result = in.U8();
    if (form.hasTime) item.expirationTime = in.I32();
    if (form.hasBinding) item.binding = ItemBinding{in.I16()};
    if (IsAmmunitionType(item.type)) item.wearState = kAmmoLocation;

    if (result == kMoreOfIt) return IncreaseStack(mode, std::move(item));
    if (result != kNewItem) return ReportRefusal(result, form.hasBinding);
    if (item.count == 0) return;
    g_session.m_inventory.Add(item);
    ShowGain(item, item.count);
}

void RemoveItem(CGameMode& mode, ByteReader& in, bool isReported) {
    const int index = in.U16(), count = in.I16();
    mode.m_actions.drop.End();
    if (count <= 0) return;
    TakeBackOffer(index);
    if (g_session.m_inventory.CountOf(index) < count) ReturnChosenMaterials(index);
    const ItemInfo* const item = g_session.m_inventory.Find(index);
    if (isReported && item != nullptr)
        GetChat().AddLine(FormatMsg(kTextPiecesRemoved, item->GetItemFullName(), count), kCyanColor,
                          kItemLine);
    RemoveFromInventory(index, count - ConsumeUsedMaterials(mode.m_itemActions, index, count));
}

void OnRemoved(CGameMode& mode, ByteReader& in) { RemoveItem(mode, in, true); }
void OnRemovedForReason(CGameMode& mode, ByteReader& in) {
    in.Skip(2);  // Why the item was removed.
    RemoveItem(mode, in, false);
}

void OnAuctionItem(CGameMode&, ByteReader& in) {
    const int index = in.U16();
    if (in.U8() == kIsDone)
        RemoveFromInventory(index, 1);
    else
        g_session.m_auction.ClearItem(index);
}

// clang-format off
constexpr GamePacket kGainsAndLossesPackets[] = {
    {kTellItemGainedV1,  OnGained<GainFormat{.hasTime = false, .hasBinding = false}>},
    {kTellItemGainedV2,  OnGained<GainFormat{.hasTime = true, .hasBinding = false}>},
    {kTellItemGainedV3,  OnGained<GainFormat{.hasTime = true, .hasBinding = true}>},
    {kTellItemRemovedV1, OnRemoved},
    {kTellItemRemovedV2, OnRemovedForReason},
    {kTellAuctionItem,   OnAuctionItem},
};
// clang-format on

}  // namespace

constinit const GameHandlers kGainsAndLossesHandlers{kGainsAndLossesPackets, {}, {}};

// The storage and the cart: how much is in them, and moving items between them and the inventory. Their items
// are read in `item_lists.cpp`.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/requests.h"
#include "render/texts/msg_strings.h"
#include "session/items/cart.h"
#include "session/items/inventory.h"
#include "session/items/storage.h"
#include "session/session.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

// Stores both counts before the window is made, so a window that reads them while it opens finds
// the new values.
void OnStorageCounts(CGameMode&, ByteReader& in) {
    g_session.m_storage.itemCount = in.I16();
    g_session.m_storage.maxItemCount = in.I16();
    g_windowMgr.MakeWindow(kItemStoreWnd);
}

void OnStorageClosed(CGameMode&, ByteReader&) {
    g_windowMgr.CloseWindow(kItemStoreWnd);
    // Resets the whole state, the items as well as the counts, so that nothing of this visit is
    // left when the storage opens again.
    g_session.m_storage = {};
}

void OnCartCounts(CGameMode&, ByteReader& in) {
    constexpr int kTenths = 10;
    CartState& cart = g_session.m_cart;
    cart.itemCount = in.I16();
    cart.maxItemCount = in.I16();
    // The packet gives weights in tenths. The integer division drops the rest, so 8005 becomes
    // 800.
    cart.weight = in.I32() / kTenths;
    cart.maxWeight = in.I32() / kTenths;
}

void OnCartGone(CGameMode&, ByteReader&) {
    // Clears only the items. The counts and weights keep their values until `OnCartCounts`
    // overwrites them.
    g_session.m_cart.items.Clear();
    g_windowMgr.CloseWindow(kMerchantItemWnd);
}

void OnCartRefused(CGameMode&, ByteReader& in) {
    // `Move` marked an item as pending, and the refusal ends that wait. This happens before the
    // reason is looked at, so it also covers the reasons that show no message.
    ClearPendingMoves();
    const int reason = in.U8();
    if (reason == kCartTooHeavy || reason == kCartIsFull)
        Report(MsgStr(reason == kCartTooHeavy ? kTextTooHeavy : kTextNoRoomForItems), kRefusalColor);
}

// --- Requests

ItemList& Inventory() { return g_session.m_inventory; }
ItemList& Storage() { return g_session.m_storage.items; }
ItemList& Cart() { return g_session.m_cart.items; }

// One function for each direction. `from` has to name the list that `packetId` takes the item
// from, otherwise the pending mark lands on the wrong list.
template <PacketId packetId, ItemList& (*from)()>
void Move(CGameMode&, int item, int count) {
    // Index 0 and counts below 1 send nothing and mark nothing. A negative count would turn into a
    // huge unsigned number in the packet.
    if (item == 0 || count <= 0) return;
    MarkMovePending(from(), item);
    PacketWriter(packetId).U16(item).U32(count).Send();
}

// clang-format off
constexpr GamePacket kStorageAndCartPackets[] = {
    {kTellStorageCounts, OnStorageCounts},
    {kTellStorageClosed, OnStorageClosed},
    {kTellCartCounts,    OnCartCounts},
    {kTellCartGone,      OnCartGone},
    {kTellCartRefused,   OnCartRefused},
};
// Removing the cart, the falcon and the mount sends the same empty packet, so the packet doesn't
// say which of them was meant.
constexpr GameMessage kStorageAndCartMessages[] = {
    On<kModeInventoryToStorage, Move<kAskInventoryToStorage, Inventory>>,
    On<kModeStorageToInventory, Move<kAskStorageToInventory, Storage>>,
    On<kModeInventoryToCart, Move<kAskInventoryToCart, Inventory>>,
    On<kModeCartToInventory, Move<kAskCartToInventory, Cart>>,
    On<kModeStorageToCart, Move<kAskStorageToCart, Storage>>,
    On<kModeCartToStorage, Move<kAskCartToStorage, Cart>>,
    On<kModeCloseStorage, SendEmptyPacket<kAskCloseStorage>>,
    On<kModeRemoveCart, SendEmptyPacket<kAskRemoveCart>>,
    On<kModeRemoveFalcon, SendEmptyPacket<kAskRemoveCart>>,
    On<kModeRemoveMount, SendEmptyPacket<kAskRemoveCart>>,
    On<kModeChangeCart, SendU16<kAskChangeCart>>,
};
// clang-format on

}  // namespace

constinit const GameHandlers kStorageAndCartHandlers{kStorageAndCartPackets, kStorageAndCartMessages, {}};

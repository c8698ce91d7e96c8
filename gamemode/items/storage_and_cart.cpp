// The storage and the cart: how much is in them, and what moves between them and the inventory. Their lists
// are those of `item_lists.cpp`.
#include "gamemode/game_mode.h"
#include "gamemode/requests.h"
#include "gamemode/subjects.h"
#include "render/msg_strings.h"
#include "session/cart.h"
#include "session/inventory.h"
#include "session/session.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

void OnStorageCounts(CGameMode&, ByteReader& in) {
    const int count = in.I16(), most = in.I16();
    if (UIWindow* storage = g_windowMgr.MakeWindow(kItemStoreWnd))
        Ask(*storage, kShowStorageCounts, count, most);
}

void OnStorageClosed(CGameMode&, ByteReader&) {
    g_windowMgr.CloseWindow(kItemStoreWnd);
    g_session.m_storage.Clear();
}

void OnCartCounts(CGameMode&, ByteReader& in) {
    constexpr int kTenths = 10;
    CartState& cart = g_session.m_cart;
    cart.itemCount = in.I16();
    cart.maxItemCount = in.I16();
    cart.weight = in.I32() / kTenths;
    cart.maxWeight = in.I32() / kTenths;
}

void OnCartGone(CGameMode&, ByteReader&) {
    g_session.m_cart.items.Clear();
    g_windowMgr.CloseWindow(kMerchantItemWnd);
}

void OnCartRefused(CGameMode&, ByteReader& in) {
    enum { kTooHeavy = 0, kFull = 1 };
    ClearMovingMarks();
    const int reason = in.U8();
    if (reason == kTooHeavy || reason == kFull) Report(MsgStr(reason == kTooHeavy ? 56 : 221), kRefusalColor);
}

// ---- What the player asks for

ItemBag& Inventory() { return g_session.m_inventory; }
ItemBag& Storage() { return g_session.m_storage; }
ItemBag& Cart() { return g_session.m_cart.items; }

// An item of which nothing is known, or nothing is meant, stays where it is.
template <std::uint16_t packetId, ItemBag& (*from)()>
void Move(CGameMode&, int item, int count) {
    if (item == 0 || count <= 0) return;
    MarkMoving(from(), item);
    PacketWriter(packetId).U16(item).U32(count).Send();
}

// clang-format off
constexpr GamePacket kPackets[] = {
    {0x0f2, 6,  OnStorageCounts},
    {0x0f8, 2,  OnStorageClosed},
    {0x121, 14, OnCartCounts},
    {0x12b, 2,  OnCartGone},
    {0x12c, 3,  OnCartRefused},
};
constexpr GameMessage kMessages[] = {
    On<kModeInventoryToStorage, Move<0x364, Inventory>>,
    On<kModeStorageToInventory, Move<0x365, Storage>>,
    On<kModeInventoryToCart, Move<0x126, Inventory>>,
    On<kModeCartToInventory, Move<0x127, Cart>>,
    On<kModeStorageToCart, Move<0x128, Storage>>,
    On<kModeCartToStorage, Move<0x129, Cart>>,
    On<kModeCloseStorage, SendBare<0x193>>,
    On<kModeRemoveCart, SendBare<0x12a>>,
    On<kModeRemoveFalcon, SendBare<0x12a>>,
    On<kModeRemoveMount, SendBare<0x12a>>,
    On<kModeChangeCart, SendShort<0x1af>>,
};
// clang-format on

}  // namespace

constinit const GameSubject kStorageAndCartSubject{kPackets, kMessages, {}};

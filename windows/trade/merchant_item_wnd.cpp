/*
 * Shows the player's cart and accepts items from the inventory or the storage. The rows are filled
 * from the session's cart list on creation and again with each refresh message. A drop only sends
 * a request to move the item; the cart list isn't changed here.
 */
#include "windows/trade/merchant_item_wnd.h"

#include "render/msg_strings.h"
#include "session/player_state.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/trade/deals.h"

// Refuses with a message while a mail list or an opened mail is on screen.
bool UIMerchantItemWnd::MayOpen() {
    if (g_windowMgr.GetWindow(kMailListWnd) == nullptr && g_windowMgr.GetWindow(kMailViewWnd) == nullptr)
        return true;
    Refuse(MsgStr(1174));
    return false;
}

void UIMerchantItemWnd::OnCreate(int, int) {
    m_dragSource = kDragCart;
    m_title = MsgStr(222);
    m_hasButtonBar = true;
    AddCloseButton("Alt+W");
    AddGrid({232, 320, 280}, {120, 240, 120});
    Fill(g_session.m_cartItems);
}

std::intptr_t UIMerchantItemWnd::SendMsg(UIWindow* sender, int message, std::intptr_t a, std::intptr_t b,
                                         std::intptr_t c, std::intptr_t d) {
    switch (message) {
        case kUIRefreshItem: Fill(g_session.m_cartItems); return 0;
        // The counts are read from the session while drawing, so a redraw is enough and the rows
        // stay.
        case kUISetCounts: Invalidate(); return 0;
        default: return UIItemBaseWnd::SendMsg(sender, message, a, b, c, d);
    }
}

void UIMerchantItemWnd::DragAndDrop(int, int, const DragRecord& drag) {
    const bool isTalking =
        g_windowMgr.GetWindow(kSayDialogWnd) != nullptr || g_windowMgr.GetWindow(kChooseWnd) != nullptr;
    // Drops are refused during a trade, while a dialog or a choice is open, and from sources other
    // than inventory and storage.
    if (IsTrading() || isTalking || (drag.source != kDragInventory && drag.source != kDragStorage))
        return EndDrag();
    if (drag.source == kDragInventory && IsDraggedAmmunition()) return;
    TakeOrAsk(*this, drag.item.count != 1, {.recordedAs = 8, .isOneAtLeast = true}, [this] { Take(); });
}

void UIMerchantItemWnd::Take() {
    const bool isFromStorage = g_drag.source == kDragStorage;
    const ItemInfo item = FindDragged(isFromStorage ? g_session.m_storeItems : g_session.m_items);
    // An index of 0 means that the dragged item wasn't found in its list, so nothing is requested.
    if (item.m_itemIndex != 0)
        Ask(isFromStorage ? kModeStorageToCart : kModeInventoryToCart, item.m_itemIndex, item.m_count);
    EndDrag();
}

ItemInfo UIMerchantItemWnd::GetCurrent(const ItemInfo& shown) const {
    // Reads the item from the session by its index, instead of relying on the copy in the row.
    return g_session.GetCartItemByIndex(shown.m_itemIndex);
}

std::string UIMerchantItemWnd::GetHoverText(const ItemInfo& item) const {
    return FormatText("%s %d %s", item.GetItemFullName(), item.m_count, MsgStr(588));
}

void UIMerchantItemWnd::OnDraw() {
    UIItemBaseWnd::OnDraw();
    if (IsMinimized()) return;
    const CartState& cart = g_session.m_cart;
    DrawString(16, m_height - 17,
               FormatText("Num: %d/%d Weight: %d/%d", cart.itemCount, cart.maxItemCount, cart.weight,
                          cart.maxWeight));
}

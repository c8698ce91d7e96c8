/*
 * Shows the cart with its load, and takes items that are dropped on it from the inventory or the
 * storage. `DragAndDrop` rejects other sources and asks for a count if necessary, then
 * `AcceptDrop` sends the move and ends the drag. `OnProcess` watches the load and has the window
 * redrawn, since `OnDraw` prints those numbers below the list.
 */
#include "windows/items/merchant_item_wnd.h"

#include "render/texts/msg_strings.h"
#include "session/items/cart.h"
#include "session/items/item_list.h"
#include "session/items/storage.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/trade/deals.h"

bool UIMerchantItemWnd::MayOpen() {
    // Both windows of the mail must be closed, the list as well as a single opened mail.
    if (g_windowMgr.GetWindow(kMailListWnd) == nullptr && g_windowMgr.GetWindow(kMailViewWnd) == nullptr)
        return true;
    ReportRefusal(MsgStr(kTextCloseMailFirst));
    return false;
}

void UIMerchantItemWnd::OnCreate(int, int) {
    m_dragSource = kDragCart;
    m_title = MsgStr(kTextCartItems);
    m_barStyle = 2;
    AddCloseButton("Alt+W");
    AddResizerAndScrollBar({232, 320, 280}, {120, 240, 120});
}

void UIMerchantItemWnd::OnProcess() {
    UIItemBaseWnd::OnProcess();
    const CartState& cart = g_session.m_cart;
    // Compares all four numbers with those seen last, so that the window is redrawn only when one
    // of them differs.
    if (m_shownLoad.UpdateIfChanged(cart.itemCount, cart.maxItemCount, cart.weight, cart.maxWeight))
        Invalidate();
}

void UIMerchantItemWnd::DragAndDrop(int, int, const DragRecord& drag) {
    const bool isTalking =
        g_windowMgr.GetWindow(kSayDialogWnd) != nullptr || g_windowMgr.GetWindow(kChooseWnd) != nullptr;
    // During an exchange or a talk with a character, the drag ends and nothing is moved.
    if (IsExchangeOpen() || isTalking || (drag.source != kDragInventory && drag.source != kDragStorage))
        return EndDrag();
    if (drag.source == kDragInventory && RefuseWornAmmunition()) return;
    // A single item is moved without a question. Any other count is asked for first.
    AskCountIfNeeded(*this, drag.item.count != 1, {.recordedAs = 8, .isOneAtLeast = true},
                     [this] { AcceptDrop(); });
}

void UIMerchantItemWnd::AcceptDrop() {
    // `DragAndDrop` lets only two sources through, so anything that isn't from the storage is from
    // the inventory.
    if (g_drag.source == kDragStorage)
        MoveDraggedItem(g_session.m_storage.items, kModeStorageToCart);
    else
        MoveDraggedItem(g_session.m_inventory, kModeInventoryToCart);
    EndDrag();
}

const ItemList* UIMerchantItemWnd::GetItemList() const { return &g_session.m_cart.items; }

std::string UIMerchantItemWnd::GetHoverText(const ItemInfo& item) const {
    return FormatText("%s %d %s", item.GetItemFullName(), item.count, MsgStr(kTextPieceUnit));
}

void UIMerchantItemWnd::OnDraw() {
    UIItemBaseWnd::OnDraw();
    if (IsMinimized()) return;
    const CartState& cart = g_session.m_cart;
    // Measured from the lower edge, so the line stays at the bottom when the window is resized.
    DrawString(16, m_height - 17,
               FormatText("Num: %d/%d Weight: %d/%d", cart.itemCount, cart.maxItemCount, cart.weight,
                          cart.maxWeight));
}

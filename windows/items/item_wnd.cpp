/*
 * Shows the inventory in three tabs and turns presses, double clicks and drops into requests to
 * the current mode. Choosing a tab rebuilds the list from the session's inventory, and
 * `ShouldShow` keeps only the item types of that tab. A drop passes through `DragAndDrop`, which
 * may ask for a count, to `AcceptDrop`, which reads the shared `g_drag` again, so the drag has to
 * last until then. The chosen tab survives in the saved layout, as `StoreInfo` writes it and
 * `UseLayout` reads it back.
 */
#include "windows/items/item_wnd.h"

#include <algorithm>

#include "render/texts/msg_strings.h"
#include "session/items/cart.h"
#include "session/items/equipment.h"
#include "session/items/item_list.h"
#include "session/items/item_rules.h"
#include "session/items/storage.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/controls/tab.h"
#include "ui/mode_messages.h"
#include "ui/presses.h"
#include "ui/window_mgr.h"
#include "ui/window_types.h"
#include "windows/crafting/make_target_wnd.h"
#include "windows/items/item_use.h"
#include "windows/post/mail_list_wnd.h"
#include "windows/trade/deals.h"

namespace {

constexpr int kTabs = 3, kTabHeight = 82;

void AcceptDrop() {
    const DraggedItem& item = g_drag.item;
    switch (g_drag.source) {
        case kDragEquipment: {
            // The slot number alone doesn't tell whether the piece was worn as a costume, so the
            // item's index is compared with the one that the costume has in this slot.
            const bool isCostume = g_session.m_equipment.costume.At(g_drag.slot).itemIndex == item.index;
            Ask(kModeTakeOffItem, g_drag.slot, isCostume);
            break;
        }
        case kDragStorage: MoveDraggedItem(g_session.m_storage.items, kModeStorageToInventory); break;
        case kDragCart: MoveDraggedItem(g_session.m_cart.items, kModeCartToInventory); break;
        case kDragMail:
            if (auto* mail = g_windowMgr.GetWindow<UIMailListWnd>(kMailListWnd))
                mail->ReturnAttachment(item.index);
            break;
        default: break;
    }
    // `item` refers into `g_drag`, so the drag ends only after the last use of it. Sources that
    // the switch ignores end here too.
    Ask(kModeEndDrag);
}

}  // namespace

void UIItemWnd::OnCreate(int, int) {
    AddBaseButton();
    AddMiniButton("Ctrl+E");
    AddCloseButton("Alt+E");
    AddResizerAndScrollBar({232, 320, 280}, {134, 240, 38});
    m_tabs = NewChild<UITab>(0, kGridTop, 20, kTabHeight);
    m_dragSource = kDragInventory;
}

void UIItemWnd::UseLayout(WndInfo& layout) {
    UIItemBaseWnd::UseLayout(layout);
    // The saved number goes through `OnTab` first, which limits it. A layout that holds 7
    // therefore selects tab 2, and the tab control gets the same number as the list.
    OnTab(layout.extra[0]);
    m_tabs->Choose(m_tab);
}

void UIItemWnd::StoreInfo() {
    UIItemBaseWnd::StoreInfo();
    if (WndInfo* layout = Layout()) layout->extra[0] = m_tab;
}

void UIItemWnd::OnTab(int tab) {
    // `ShouldShow` uses `m_tab` as an array index without a check, so it has to stay between 0 and
    // 2.
    m_tab = std::clamp(tab, 0, kTabs - 1);
    m_firstRow = 0;
    RebuildList();
}

const ItemList* UIItemWnd::GetItemList() const { return &g_session.m_inventory; }

bool UIItemWnd::ShouldShow(const ItemInfo& item) const {
    // The order must match the tabs: tab 0 shows usable items, tab 1 equipment and tab 2 the rest.
    constexpr bool (*kTypes[kTabs])(int) = {IsUsableItemType, IsEquipItemType, IsEtcItemType};
    return kTypes[m_tab](item.type);
}

std::string UIItemWnd::GetHoverText(const ItemInfo& item) const {
    return FormatMsg(kTextNameAndPieces, item.GetItemFullName(), item.count);
}

void UIItemWnd::OnLBtnDown(int x, int y) {
    // Presses on the title bar skip the item check, so the window still reacts to them.
    if (y < kTitleHeight || g_windowMgr.Presses().AcceptsPressOnItem(GetItemAt(x, y)))
        UIItemBaseWnd::OnLBtnDown(x, y);
}

// Uses the item that the player has begun to drag with this double click. Another item may be in its cell by
// now.
void UIItemWnd::OnLBtnDblClk(int x, int y) {
    if (y < kTitleHeight) return UIItemBaseWnd::OnLBtnDblClk(x, y);
    if (g_drag.source != kDragInventory) return;
    // Searching by both index and name finds nothing if a different item has taken over the index
    // since the drag began.
    const ItemInfo* const held = g_session.m_inventory.Find(g_drag.item.index, g_drag.item.itemName);
    if (held == nullptr) return;
    // Copied, because the pointer leads into the inventory, which may change before the item is
    // activated.
    const ItemInfo item = *held;
    Ask(kModeEndDrag);
    ActivateItem(item);
}

void UIItemWnd::DragAndDrop(int, int, const DragRecord& drag) {
    // Only stacks from the storage or the cart need a count. A stack of arrows dragged from the
    // equipment comes off without a question.
    const bool isStack = (drag.source == kDragStorage || drag.source == kDragCart) && drag.item.count != 1;
    const bool isTrading = g_windowMgr.GetWindow(kExchangeWnd) != nullptr;
    if (isTrading) {
        Ask(kModeEndDrag);
    } else if (drag.source == kDragMaterial) {
        auto* const making = g_windowMgr.GetWindow<UIMakeTargetProcessWnd>(kMakeTargetProcessWnd);
        if (making != nullptr) making->ReturnLastMaterial(drag.item.itemName);
        Ask(kModeEndDrag);
    } else {
        AskCountIfNeeded(*this, isStack, {.recordedAs = 6}, AcceptDrop);
    }
}

void UIItemWnd::OnDraw() {
    DrawTitleBar(true, MsgStr(kTextInventory));
    if (IsMinimized()) return;
    DrawSides(kGridTop + kTabHeight);
    DrawButtonBar(0);
    DrawGrid();
}

#include "windows/items/item_wnd.h"

#include <algorithm>

#include "render/msg_strings.h"
#include "session/player_state.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/tab.h"
#include "ui/window_mgr.h"
#include "windows/items/item_drop_cnt_wnd.h"

namespace {

constexpr int kTabs = 3, kTabHeight = 82;

// What a double click does, and the tab that shows the items of a type.
enum Use { kNothing, kUse, kUseOnceAsked, kWear, kLoad, kInsert };
struct ItemType {
    int tab;
    Use use;
};
// clang-format off
constexpr ItemType kTypes[] = {
    {0, kUse},           //  0 healing
    {0, kUse},
    {0, kUse},
    {2, kNothing},       //  3 whatever is neither used nor worn
    {1, kWear},          //  4 armour
    {1, kWear},          //  5 weapon
    {2, kInsert},        //  6 card
    {2, kNothing},
    {1, kWear},
    {1, kWear},
    {2, kLoad},          // 10 arrow
    {1, kWear},
    {1, kWear},
    {1, kWear},
    {1, kWear},
    {1, kWear},
    {2, kLoad},
    {2, kLoad},
    {0, kUseOnceAsked},  // 18
    {2, kLoad},
};
// clang-format on

const ItemType* FindType(int type) {
    return type >= 0 && type < static_cast<int>(std::size(kTypes)) ? &kTypes[type] : nullptr;
}

void Wear(const ItemInfo& item) {
    const bool isFree = item.m_location != 0 && item.m_wearState == 0;
    if (item.m_identified && (isFree || g_session.IsPetAccessory(item.GetItemId())))
        g_modeMgr.SendMsg(kModeWearItem, item.m_itemIndex, item.m_location);
}

// The box runs frames: the index may belong to another item by then.
void UseOnceAsked(const ItemInfo& item) {
    if (g_session.m_status.manner < 0) return;
    if (g_windowMgr.ErrorMsg(FormatMsg(1226, item.GetItemFullName()), kBoxYesNo) != kIdYes) return;
    if (g_session.GetItemInfoByIndex(item.m_itemIndex).m_itemName == item.m_itemName)
        g_modeMgr.SendMsg(kModeUseItem, item.m_itemIndex);
}

void Act(Use use, const ItemInfo& item) {
    constexpr int kAmmunition = 0x8000;  // location
    switch (use) {
        case kNothing: break;
        case kUse: g_modeMgr.SendMsg(kModeUseItem, item.m_itemIndex); break;
        case kUseOnceAsked: UseOnceAsked(item); break;
        case kWear: Wear(item); break;
        case kLoad:
            if (item.m_itemIndex != g_session.m_ammoIndex)
                g_modeMgr.SendMsg(kModeWearByShortcut, item.m_itemIndex, kAmmunition);
            break;
        case kInsert: g_modeMgr.SendMsg(kModeListCardTargets, item.m_itemIndex); break;
    }
}

void TakeDropped() {
    const NetItem& item = g_drag.item;
    switch (g_drag.source) {
        case kDragEquipment: {
            const bool isSecondSet = g_session.GetSecondEquipItem(g_drag.slot).m_itemIndex == item.index;
            g_modeMgr.SendMsg(kModeTakeOffItem, g_drag.slot, isSecondSet);
            break;
        }
        case kDragStorage: g_modeMgr.SendMsg(kModeStorageToInventory, item.index, item.count); break;
        case kDragCart: g_modeMgr.SendMsg(kModeCartToInventory, item.index, item.count); break;
        case kDragMail:
            g_windowMgr.SendToWindow(kMailListWnd, kUIAttachRefused, item.index, item.count);
            break;
        default: break;
    }
    g_modeMgr.SendMsg(kModeEndDrag);
}

}  // namespace

void UIItemWnd::OnCreate(int, int) {
    AddBaseButton();
    AddMiniButton("Ctrl+E");
    AddCloseButton("Alt+E");
    AddGrid({232, 320, 280}, {134, 240, 38});
    m_tabs = NewChild<UITab>(0, kGridTop, 20, kTabHeight);
    m_dragSource = kDragInventory;
    Refill();
}

void UIItemWnd::UseLayout(WndInfo& layout) {
    UIItemBaseWnd::UseLayout(layout);
    SelectTab(layout.extra[0]);
    m_tabs->SendMsg(this, kUISetState, m_tab);
}

void UIItemWnd::StoreInfo() {
    UIItemBaseWnd::StoreInfo();
    if (WndInfo* layout = Layout()) layout->extra[0] = m_tab;
}

void UIItemWnd::SelectTab(int tab) {
    m_tab = std::clamp(tab, 0, kTabs - 1);
    m_firstRow = 0;
    Refill();
}

void UIItemWnd::Refill() {
    m_items.clear();
    for (const ItemInfo& item : g_session.m_items) {
        const ItemType* const type = FindType(item.m_type);
        if (item.m_itemIndex != 0 && type != nullptr && type->tab == m_tab) m_items.push_back(item);
    }
    UpdateScrollBar();
}

std::intptr_t UIItemWnd::SendMsg(UIWindow* sender, int message, std::intptr_t a, std::intptr_t b,
                                 std::intptr_t c, std::intptr_t d) {
    switch (message) {
        case kUITabChosen: SelectTab(static_cast<int>(a)); return 0;
        case kUIRefreshItem: Refill(); return 0;
        case kUIDropPending: TakeDropped(); return 0;
        default: return UIItemBaseWnd::SendMsg(sender, message, a, b, c, d);
    }
}

ItemInfo UIItemWnd::GetCurrent(const ItemInfo& shown) const {
    return g_session.GetItemInfoByIndex(shown.m_itemIndex);
}

std::string UIItemWnd::GetHoverText(const ItemInfo& item) const {
    return FormatMsg(183, item.GetItemFullName(), item.m_count);
}

void UIItemWnd::OnLBtnDblClk(int x, int y) {
    if (y < kTitleHeight) return UIItemBaseWnd::OnLBtnDblClk(x, y);
    const ItemInfo item = GetItemAt(x, y);
    const ItemType* const type = FindType(item.m_type);
    if (item.m_itemIndex != 0 && type != nullptr) Act(type->use, item);
}

void UIItemWnd::DragAndDrop(int, int, const DragRecord& drag) {
    const bool isStack = (drag.source == kDragStorage || drag.source == kDragCart) && drag.item.count != 1;
    const bool isTrading = g_windowMgr.GetWindow(kExchangeWnd) != nullptr;
    if (isTrading) {
        g_modeMgr.SendMsg(kModeEndDrag);
    } else if (isStack) {
        UIItemDropCntWnd::Ask(UIItemDropCntWnd::kIntoInventory);
    } else if (drag.source == kDragMaterial) {
        g_windowMgr.SendToWindow(kMakeTargetProcessWnd, kUIClear, PtrArg(drag.item.itemName));
        g_modeMgr.SendMsg(kModeEndDrag);
    } else {
        TakeDropped();
    }
}

void UIItemWnd::OnDraw() {
    DrawTitleBar(true, MsgStr(106));
    if (IsMinimized()) return;
    DrawSides(kGridTop + kTabHeight);
    DrawButtonBar(0);
    DrawGrid();
}

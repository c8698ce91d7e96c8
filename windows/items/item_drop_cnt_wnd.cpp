#include "windows/items/item_drop_cnt_wnd.h"

#include <algorithm>

#include "core/text_table.h"
#include "render/msg_strings.h"
#include "replay/replay_mgr.h"
#include "session/item_list.h"
#include "shell/mode_mgr.h"
#include "ui/button.h"
#include "ui/drag_record.h"
#include "ui/edit_ctrl.h"
#include "ui/mode_messages.h"
#include "ui/static_ctrl.h"
#include "ui/window_mgr.h"

namespace {

using Wnd = UIItemDropCntWnd;

constexpr int kMostBought = 30000;  // at a time
constexpr int kRecorded = 100;      // marks a press that a recording brings back
constexpr int kAnySource = kDragNone;

// Where the items are now, which limits their number, and who takes them.
struct Way {
    Wnd::Purpose purpose;
    int source;
    ItemList CSession::*list;  // null: nothing limits the number
    int window;
    bool needsNumber = true;  // 0 ends the drag; else it counts as 1
    int argument = 0;         // of the message to the window
};
// clang-format off
constexpr Way kWays[] = {
    {Wnd::kBuyFromNpc,          kAnySource,            nullptr,                             kItemPurchaseWnd},
    {Wnd::kSellToNpc,           kAnySource,            &CSession::m_shopItems,              kItemSellWnd},
    {Wnd::kSellToNpc2,          kAnySource,            &CSession::m_shopItems,              kItemSellWnd2},
    {Wnd::kBackToNpc,           kAnySource,            &CSession::m_purchaseItems,          kItemShopWnd},
    {Wnd::kBackFromSelling,     kAnySource,            &CSession::m_sellItems,              kItemShopWnd,  true, 1},
    {Wnd::kBackFromSelling2,    kAnySource,            &CSession::m_sellItems,              kItemShopWnd2, true, 1},
    {Wnd::kOfferInTrade,        kAnySource,            &CSession::m_items,                  kExchangeWnd},
    {Wnd::kIntoInventory,       kDragStorage,          &CSession::m_storeItems,             kItemWnd},
    {Wnd::kIntoInventory,       kDragCart,             &CSession::m_cartItems,              kItemWnd},
    {Wnd::kIntoInventory,       kDragMail,             nullptr,                             kItemWnd},
    {Wnd::kIntoStorage,         kDragCart,             &CSession::m_cartItems,              kItemStoreWnd,    false},
    {Wnd::kIntoStorage,         kDragInventory,        &CSession::m_items,                  kItemStoreWnd,    false},
    {Wnd::kIntoCart,            kDragInventory,        &CSession::m_items,                  kMerchantItemWnd, false},
    {Wnd::kIntoCart,            kDragStorage,          &CSession::m_storeItems,             kMerchantItemWnd, false},
    {Wnd::kIntoShopSetup,       kDragCartMirror,       &CSession::m_mirrorItems,            kMerchantShopMakeWnd,   false},
    {Wnd::kBackFromShopSetup,   kDragShopSetup,        &CSession::m_shopMakeItems,          kMerchantMirrorItemWnd, false},
    {Wnd::kBackToShop,          kDragShopPurchase,     &CSession::m_merchantPurchaseItems,  kMerchantItemShopWnd,   false},
    {Wnd::kBuyFromShop,         kAnySource,            nullptr,                             kMerchantItemPurchaseWnd},
    {Wnd::kAttachToMail,        kAnySource,            &CSession::m_items,                  kMailListWnd},
    {Wnd::kBackFromBuyingStore, kDragBuyingSaleMirror, &CSession::m_mirrorItems,            kBuyingStoreSellWnd,       false},
    {Wnd::kSellToBuyingStore,   kDragBuyingSale,       &CSession::m_merchantPurchaseItems,  kBuyingStoreSellMirrorWnd, false},
};
// clang-format on

const Way* FindWay(int purpose) {
    const auto way = std::ranges::find_if(kWays, [purpose](const Way& w) {
        return w.purpose == purpose && (w.source == kAnySource || w.source == g_drag.source);
    });
    return way == std::end(kWays) ? nullptr : &*way;
}

// How many there are. While the player was asked, another item may have got the index.
int CountThere(const Way& way) {
    const NetItem& item = g_drag.item;
    const ItemList& list = g_session.*way.list;
    if (way.list == &CSession::m_purchaseItems) return ItemCountByName(list, item.itemName);
    const ItemInfo* found = FindItem(list, item.index);
    return found != nullptr && found->m_itemName == item.itemName ? found->m_count : 0;
}

int LimitPurchase(int count) {
    if (count < kMostBought) return count;
    g_windowMgr.AddChatLine(FormatMsg(1704, kMostBought), 0x0000ff);
    return kMostBought;
}

void PassOn(int purpose, int count) {
    const Way* const way = FindWay(purpose);
    if (way == nullptr || (way->needsNumber && count <= 0)) return;
    count = std::max(count, 1);
    if (way->list != nullptr) count = std::min(count, CountThere(*way));
    if (way->source == kDragMail) count = std::min(count, g_drag.item.count);
    if (purpose == Wnd::kBuyFromNpc) count = LimitPurchase(count);
    if (count <= 0) return;
    g_drag.item.count = count;
    g_windowMgr.SendToWindow(way->window, kUIDropPending, way->argument);
}

}  // namespace

void UIItemDropCntWnd::AskPlayer(Purpose purpose) {
    g_windowMgr.SetWindowShow(kItemDropCntWnd, true);
    g_windowMgr.SendToWindow(kItemDropCntWnd, kUISetState, purpose);
}

void UIItemDropCntWnd::OnCreate(int width, int height) {
    constexpr int kDigits = 6;
    m_count = NewChild<UIEditCtrl>(15, 22, 80, 16);
    m_count->SetBackColor(232, 232, 232);
    m_count->SetMaxLength(kDigits);
    m_name = NewChild<UIStaticText>(15, 6, width - 30, 15);
    AddBitmapButton(this, kIdOk, width - 55, height - 32, "유저인터페이스\\btn_ok");
    m_okId = kIdOk;
    m_cancelId = kIdCancel;
    ShowDragged();
}

void UIItemDropCntWnd::ShowDragged() {
    ItemInfo item;
    item.m_itemName = g_drag.item.itemName;
    item.m_identified = g_drag.item.identified;
    m_name->SetShortenedText(item.m_itemName.empty() ? std::string() : item.GetItemFullName());
    m_count->SetText(std::to_string(g_drag.item.count));
    g_windowMgr.SetFocusEdit(m_count);
    m_count->SelectAll();
}

void UIItemDropCntWnd::SetShow(bool show) {
    const bool hadFocus = IsShown() && m_count->HasFocus();
    UIFrameWnd::SetShow(show);
    if (show) {
        g_windowMgr.MoveToTop(this);
        ShowDragged();
    } else if (hadFocus) {
        g_windowMgr.SetFocusEdit(nullptr);
        g_windowMgr.SendToWindow(kNewChatWnd, kUITakeFocus);
    }
}

std::intptr_t UIItemDropCntWnd::SendMsg(UIWindow* sender, int message, std::intptr_t a, std::intptr_t b,
                                        std::intptr_t c, std::intptr_t d) {
    if (message == kUISetState) {
        m_purpose = static_cast<int>(a);
        return 0;
    }
    if (message == kUIAddText) {
        if (b != 0) m_name->SetShortenedText(ArgPtr(b));
        return 0;
    }
    if (message != kUICommand) return UIFrameWnd::SendMsg(sender, message, a, b, c, d);
    if (a == kIdOk) {
        const bool isRecorded = GetReplayMgr().IsPlaying() && b == kRecorded;
        if (!isRecorded && m_count->GetText().empty()) return 0;
        const int count = isRecorded ? static_cast<int>(c) : TokenToInt(m_count->GetText());
        if (isRecorded) m_purpose = static_cast<int>(d);
        SaveButtonEventToReplay(kIdOk, kRecorded, count, m_purpose);
        if (m_purpose != kOntoGround)
            PassOn(m_purpose, count);
        else if (count >= 1 && count <= g_drag.item.count)
            Ask(kModeDropDraggedItem, count);
    }
    Ask(kModeEndDrag);
    g_windowMgr.SetWindowShow(kItemDropCntWnd, false);
    return 0;
}

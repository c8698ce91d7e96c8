#include "windows/trade/item_sell_wnd.h"

#include "core/tagged_record.h"
#include "render/msg_strings.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

constexpr std::uint16_t kSellState = 20750, kConversionState = 20800, kConversionId = 20802;

}  // namespace

void UIItemSellWnd::OnCreate(int, int) {
    const Looks looks = GetLooks();
    m_dragSource = kDragNpcSell;
    m_title = MsgStr(looks.title);
    AddBarButton(kIdOk, 106, looks.button);
    AddBarButton(kIdCancel, 61, "btn_cancel");
    AddRows();
    Refill();
}

void UIItemSellWnd::Refill() {
    std::int64_t total = 0;
    for (const ItemInfo& item : g_session.m_sellItems) total += std::int64_t{item.m_count} * item.m_price2;
    m_total = FormatText("Total : %s Zeny", FormatMoney(total));
    Fill(g_session.m_sellItems);
}

std::intptr_t UIItemSellWnd::SendMsg(UIWindow* sender, int message, std::intptr_t a, std::intptr_t b,
                                     std::intptr_t c, std::intptr_t d) {
    switch (message) {
        case kUICommand:
            SaveButtonEventToReplay(a, b, c, d);
            Press(static_cast<int>(a));
            return 0;
        case kUIRefreshItem: Refill(); return 0;
        case kUIRestoreReplay: Restore(a, b); return 0;
        default: return UIItemRowsWnd::SendMsg(sender, message, a, b, c, d);
    }
}

// --- Picking

ItemInfo UIItemSellWnd::GetCurrent(const ItemInfo& shown) const {
    return g_session.GetSellItemByIndex(shown.m_itemIndex);
}

void UIItemSellWnd::DragAndDrop(int, int, const DragRecord& drag) {
    if (IsTrading() || drag.source != kDragNpcShop) return EndDrag();
    const bool isOneOrAll = drag.item.count == 1 || g_windowMgr.m_dontAskCount != 0;
    TakeOrAsk(*this, !isOneOrAll, {GetLooks().recordedAs}, [this] { Take(); });
}

void UIItemSellWnd::OnLBtnDblClk(int x, int y) {
    const int shopId = GetLooks().shop;
    UIWindow* const shop = g_windowMgr.GetWindow(shopId);
    if (y < kTitleHeight || g_windowMgr.m_dontAskCount == 0 || shop == nullptr ||
        g_drag.source != kDragNpcSell)
        return UIItemRowsWnd::OnLBtnDblClk(x, y);
    SaveItemEventToReplay(x, y, g_drag, shopId);
    shop->DragAndDrop(x, y, g_drag);
}

void UIItemSellWnd::Take() {
    const ItemInfo item = FindDragged(g_session.m_shopItems);
    const int before = g_session.GetSellCountByIndex(item.m_itemIndex);
    if (item.m_itemIndex != 0) g_session.AddSellItem(item);
    // What the player no longer has is not taken, so it stays in the shop's list.
    if (g_session.GetSellCountByIndex(item.m_itemIndex) != before) {
        g_session.RemoveShopItem(item);
        g_windowMgr.SendToWindow(GetLooks().shop, kUIRefreshItem);
        Refill();
    }
    EndDrag();
}

std::string UIItemSellWnd::GetHoverText(const ItemInfo& item) const {
    return FormatText("%s %d %s %s", item.GetItemFullName(), item.m_count, MsgStr(588),
                      GetPriceText(item, "Zeny"));
}

// --- The end of the deal

void UIItemSellWnd::Press(int id) {
    if (id != kIdOk && id != kIdCancel) return;
    if (id == kIdOk && g_session.CanSellAll()) Ask(kModeSellToNpc);
    g_windowMgr.DeleteWindow(kItemShopWnd);
    g_windowMgr.DeleteWindow(kItemSellWnd);
    Ask(kModeCloseShops);
    g_session.ClearShopLists();
}

void UIItemSellWnd2::Press(int id) {
    if ((id != kIdOk && id != kIdCancel) || (id == kIdOk && g_session.GetSellItemCount() == 0)) return;
    const int conversionId = m_conversionId;
    const UIRef<> self(this);
    const bool isWanted =
        id == kIdOk && g_windowMgr.ErrorMsg(MsgStr(1584), kBoxYesNo) == kIdYes && g_session.CanSellAll();
    // While the box was up the server may have ended it, or begun another one.
    if (self == nullptr || (id == kIdOk && g_session.GetSellItemCount() == 0)) return;
    Ask(isWanted ? kModeSellForPoints : kModeCancelSellForPoints, conversionId);
    g_windowMgr.DeleteWindow(kItemShopWnd2);
    g_windowMgr.DeleteWindow(kItemSellWnd2);
    g_session.ClearShopLists();
}

std::intptr_t UIItemSellWnd2::SendMsg(UIWindow* sender, int message, std::intptr_t a, std::intptr_t b,
                                      std::intptr_t c, std::intptr_t d) {
    if (message == kUICommand) {
        Press(static_cast<int>(a));
        return 0;
    }
    if (message == kUIRefreshItem && a != 0) m_conversionId = static_cast<int>(a);
    return UIItemSellWnd::SendMsg(sender, message, a, b, c, d);
}

// --- Recordings

std::vector<std::uint8_t> UIItemSellWnd::GetReplayData() { return GetEmptyState(kSellState); }

UIWindow* UIItemSellWnd::OpenShop() const {
    UIWindow* const shop = g_windowMgr.MakeWindow(GetLooks().shop);
    if (shop == nullptr) return nullptr;
    constexpr int kSelling = 1;
    shop->SendMsg(nullptr, kUISetMode, kSelling);
    shop->SendMsg(nullptr, kUIRefreshItem);
    return shop;
}

void UIItemSellWnd::Restore(std::intptr_t bytes, std::intptr_t length) {
    if (!HasState(bytes, length, kSellState)) return;
    OpenShop();
    Refill();
}

std::vector<std::uint8_t> UIItemSellWnd2::GetReplayData() {
    std::vector<std::uint8_t> list;
    AppendTaggedRecord(list, kConversionState);
    AppendTaggedValue(list, kConversionId, m_conversionId);
    AppendTaggedRecord(list, kConversionState + 1);
    return list;
}

void UIItemSellWnd2::Restore(std::intptr_t bytes, std::intptr_t length) {
    const auto read = [this](const TaggedRecord& record) {
        if (record.tag == kConversionId) record.To(m_conversionId);
    };
    if (ReadTaggedList(ArgBytes(bytes, length), kConversionState, read) >= 0) OpenShop();
}

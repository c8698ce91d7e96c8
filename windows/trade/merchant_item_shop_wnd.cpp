/*
 * Lists what a visited vending shop offers or what a visited buying store wants, with `m_isBuying`
 * choosing between the two. The rows come from `m_visitedShop.offered` in the session. Pieces that
 * the player brings back are dropped here and leave `m_visitedShop.picked` once their number is
 * known. The owner's id arrives with the request that begins the visit, and each drawing looks up
 * the name for the title.
 */
#include "windows/trade/merchant_item_shop_wnd.h"

#include "core/text_utils.h"
#include "render/texts/msg_strings.h"
#include "replay/state_archive.h"
#include "session/higher_layers.h"
#include "session/trade/shops.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "ui/window_state.h"
#include "windows/trade/deals.h"

namespace {

constexpr std::uint16_t kShopState = 21200, kBuyingState = 21250, kLimit = 21253;

}  // namespace

void UIMerchantItemShopWnd::OnCreate(int, int) {
    constexpr int kWidest = 320, kWidestBuying = 426;
    m_dragSource = m_isBuying ? kDragNone : kDragShopVisited;
    m_drawsCounts = !m_isBuying;
    m_cancelId = kIdCancel;
    AddRows(m_isBuying ? kWidestBuying : kWidest);
}

void UIMerchantItemShopWnd::OnProcess() {
    UIItemRowsWnd::OnProcess();
    const int limit = g_session.m_visitedShop.zenyLimit;
    // The total is formatted again only when the limit has changed, so calling this repeatedly
    // costs little.
    if (!m_isBuying || !m_shownLimit.UpdateIfChanged(limit)) return;
    m_total = FormatMsg(kTextLimitZeny, FormatThousands(limit));
    Invalidate();
}

// Called when the player presses Escape. Passes the command on to the window with the chosen items, which
// ends the visit for both windows.
void UIMerchantItemShopWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdCancel)
        g_windowMgr.Ask(m_isBuying ? kBuyingStoreSellWnd : kMerchantItemPurchaseWnd, kEndDeal);
}

void UIMerchantItemShopWnd::OnRequest(RequestCall& call) {
    call.Answer(kBeginShopVisit, [this](int ownerId, int) {
        m_ownerId = ownerId;
        Invalidate();
    });
}

std::vector<std::uint8_t> UIMerchantItemShopWnd::GetReplayData() {
    if (!m_isBuying) return MakeEmptyState(kShopState);
    StateArchive archive(kBuyingState);
    archive.Number(kLimit, g_session.m_visitedShop.zenyLimit);
    return archive.Finish();
}

// The state and field numbers must be the same as in `GetReplayData`, or the recorded limit isn't
// found.
void UIMerchantItemShopWnd::RestoreReplayData(std::span<const std::uint8_t> state) {
    StateArchive(kBuyingState, state).Number(kLimit, g_session.m_visitedShop.zenyLimit);
}

// --- Choosing items and taking them back

const ItemList* UIMerchantItemShopWnd::GetItemList() const { return &g_session.m_visitedShop.offered; }

// The list of a buying store only shows what the store wants, so its rows can't be selected.
void UIMerchantItemShopWnd::OnLBtnDown(int x, int y) {
    if (m_isBuying)
        UIItemBaseWnd::OnLBtnDown(x, y);
    else
        UIItemRowsWnd::OnLBtnDown(x, y);
}

ItemInfo UIMerchantItemShopWnd::GetCurrentItem(const ItemInfo& shown) const {
    ItemInfo item = UIItemRowsWnd::GetCurrentItem(shown);
    // A row stands for a single piece here, whatever stock it shows: an offer of 30 pieces gives a
    // count of 1.
    item.count = 1;
    return item;
}

void UIMerchantItemShopWnd::DragAndDrop(int, int, const DragRecord& drag) {
    if (IsExchangeOpen() || m_isBuying || drag.source != kDragShopPurchase) return EndDrag();
    AskCountIfNeeded(*this, drag.item.count != 1, {.recordedAs = 11, .isOneAtLeast = true},
                     [this] { ReturnDraggedItem(); });
}

// Looks the item up in the chosen items only now, after the question about the number. If it isn't
// found there, the list stays as it is, but the drag still ends.
void UIMerchantItemShopWnd::ReturnDraggedItem() {
    ItemList& picked = g_session.m_visitedShop.picked;
    const ItemInfo item = FindDraggedItem(picked);
    if (!item.IsEmpty()) picked.RemovePieces(item);
    EndDrag();
}

// --- Drawing

void UIMerchantItemShopWnd::OnDraw() {
    const std::string owner = GetSessionGame().GetActorName(m_ownerId);
    m_title = MsgStr(m_isBuying ? kTextBuyingStore : kTextVendingShop);
    if (owner.empty())
        g_windowMgr.AddUniqueToList(this);  // Redraws the window as soon as the name is known.
    else
        m_title += " - " + owner;
    UIItemRowsWnd::OnDraw();
}

int UIMerchantItemShopWnd::DrawPriceOf(int right, int y, const ItemInfo& item) {
    const std::string price = GetPriceText(item, "Z");
    const int left = right - GetTextWidth(price);
    DrawPrice(item.price2, price, left, y);
    if (!m_isBuying) return left;
    // The numbers of pieces are aligned in a column.
    const std::string count = FormatMsg(kTextPieces, item.count);
    // Room for a fixed sample price is reserved, so the column doesn't depend on the price in the
    // row. If `right` is 300, the sample 90 wide and the count 40 wide, the count begins at 170.
    // The smaller of both left edges is returned, because a very long price can begin further
    // left.
    const int countLeft = right - GetTextWidth("  100,000,000Z") - GetTextWidth(count);
    DrawString(countLeft, y, count, 0, 12, kRed);
    return std::min(left, countLeft);
}

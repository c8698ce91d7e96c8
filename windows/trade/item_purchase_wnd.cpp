/*
 * Collects the items that the player wants to buy from a shop, and sends the purchase. The chosen
 * items are in the session's `bought` list, and this window has no copy of them. `BeginDeal`
 * selects between a zeny shop and the cash shop, which changes the footer, the currency, the
 * meaning of Enter and the way of paying. A dropped item passes the count question, then
 * `AcceptDrop` and `CheckPurchase`, before it joins the list.
 */
#include "windows/trade/item_purchase_wnd.h"

#include <algorithm>

#include "core/service.h"
#include "gamemode/game_mode.h"
#include "render/texts/msg_strings.h"
#include "session/chat/typed_texts.h"
#include "session/items/item_rules.h"
#include "session/session.h"
#include "session/trade/shops.h"
#include "shell/mode_mgr.h"
#include "ui/chat.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "ui/window_state.h"
#include "windows/trade/deals.h"
#include "windows/trade/item_shop_wnd.h"

namespace {

// The height of the area below the list in the cash shop. It contains the text box for free points.
constexpr int kCashFooter = 41;
constexpr int kMaxCashItems = 10;
constexpr std::uint16_t kState = 20700;

int CountPicked(const std::string& itemName) {
    const ItemInfo* const item = g_session.m_npcShop.bought.FindByName(itemName);
    return item == nullptr ? 0 : item->count;
}

}  // namespace

void UIItemPurchaseWnd::OnCreate(int, int) {
    m_showsSlotCounts = true;
    m_dragSource = kDragNpcPurchase;
    m_title = MsgStr(kTextItemsToBuy);
    // The text box is made for both kinds of shop, because `OnResize` uses it without a check. It
    // stays hidden until `BeginDeal` has chosen the cash shop.
    m_freePoints = NewChild<UIEditCtrl>(110, m_height - kCashFooter, 64, 16);
    m_freePoints->EnableAmountMode();
    m_freePoints->SetBackColor(Rgb(232, 232, 232));
    m_freePoints->SetText("0");
    m_freePoints->SetShow(false);
    AddBarButton(kIdOk, 106, "btn_buy");
    AddBarButton(kIdCancel, 61, "btn_cancel");
    AddRows();
}

void UIItemPurchaseWnd::OnResize() {
    UIItemRowsWnd::OnResize();
    m_freePoints->Move(110, m_height - kCashFooter);
    m_freePoints->SetShow(m_isCashShop);
}

void UIItemPurchaseWnd::BeginDeal(DealKind kind) {
    // The lines below depend on this flag: `OnResize` uses it to show or hide the text box, and
    // `RebuildList` to choose the currency.
    m_isCashShop = kind == DealKind::BuyForCash;
    m_footer = m_isCashShop ? kCashFooter : kLowerBar;
    if (!IsMinimized()) OnResize();
    // In the cash shop, Enter doesn't buy the items. It only confirms the number of free points that the
    // player has typed into the text box.
    m_okId = m_isCashShop ? static_cast<int>(kIdHover) : static_cast<int>(kIdNone);
    if (m_isCashShop) g_windowMgr.Focus().Set(m_freePoints);
    RebuildList();
}

const ItemList* UIItemPurchaseWnd::GetItemList() const { return &g_session.m_npcShop.bought; }

void UIItemPurchaseWnd::RebuildList() {
    // The total is a finished text, so it is correct only if this runs after each change of the
    // list or the currency.
    m_total = FormatText("Total : %s %s", FormatMoney(GetItemList()->GetTotalPrice()), GetCurrency());
    UIItemRowsWnd::RebuildList();
}

void UIItemPurchaseWnd::OnRequest(RequestCall& call) {
    // A deal that is ended from elsewhere takes the same path as the cancel button, so both clean
    // up alike.
    call.Answer(kEndDeal, [this] { OnCommand({kIdCancel}); });
    call.Answer(kBeginDeal, this, &UIItemPurchaseWnd::BeginDeal);
}

std::vector<std::uint8_t> UIItemPurchaseWnd::GetReplayData() { return MakeEmptyState(kState); }

void UIItemPurchaseWnd::RestoreReplayData(std::span<const std::uint8_t> state) {
    if (!HasState(state, kState)) return;
    // The recorded state is just a marker without the kind of shop, so a zeny deal is restored.
    // The shop window is needed too, because items are dragged from there.
    if (auto* shop = g_windowMgr.MakeWindow<UIItemShopWnd>(kItemShopWnd)) shop->BeginDeal(DealKind::Buy);
    BeginDeal(DealKind::Buy);
}

// --- Choosing items. Of each piece of equipment, only one can be bought at a time.

void UIItemPurchaseWnd::DragAndDrop(int, int, const DragRecord& drag) {
    if (IsExchangeOpen() || drag.source != kDragNpcShop) return EndDrag();
    // For equipment no number is asked, as one piece is the limit anyway.
    AskCountIfNeeded(*this, !IsEquipItemType(drag.item.type), {.recordedAs = 1}, [this] { AcceptDrop(); });
}

bool UIItemPurchaseWnd::CheckPurchase(const ItemInfo& item) const {
    const ItemList& picked = g_session.m_npcShop.bought;
    const bool isListed = picked.FindByName(item.itemName) != nullptr;
    if (isListed && IsEquipItemType(item.type)) {
        ReportRefusal(MsgStr(kTextOnePieceAtATime));
        return false;
    }
    // More pieces of a kind that is already listed are still accepted when the list has 10 kinds.
    if (m_isCashShop && !isListed && picked.Count() >= kMaxCashItems) {
        ReportRefusal(CanShowKorean() ? "한 번에 10개 이상 구매 할 수 없습니다."
                                      : "No more than 10 kinds can be bought at once.");
        return false;
    }
    const std::int64_t funds = m_isCashShop
                                   ? std::int64_t{g_session.m_cashPoints} + g_session.m_freeCashPoints
                                   : std::int64_t{g_session.m_zeny};
    // The 64-bit type matters: 30,000 pieces at 100,000 each cost 3,000,000,000, which is too much
    // for an int.
    if (funds >= picked.GetTotalPrice() + std::int64_t{item.count} * item.price2) return true;
    ReportRefusal(MsgStr(m_isCashShop ? kTextNotEnoughCash : kTextNotEnoughMoney));
    return false;
}

// Uses the current price of the shop, because it may have changed since the drag began.
void UIItemPurchaseWnd::AcceptDrop() {
    NpcShop& shop = g_session.m_npcShop;
    const ItemInfo* const offered = shop.offered.FindByName(g_drag.item.itemName);
    ItemInfo item = offered == nullptr ? ItemInfo() : *offered;
    // The shop's record supplies the price, while the number of pieces comes from the drag.
    item.count = std::min(g_drag.item.count, kMaxPieces);
    if (item.count == kMaxPieces) ReportRefusal(FormatMsg(kTextBuyLimit, kMaxPieces));
    if (!item.IsEmpty() && item.count > 0 && CheckPurchase(item)) {
        // The limit applies to the total in the list. With 29,990 pieces listed and 50 dropped, 10
        // are added.
        const int room = kMaxPieces - CountPicked(item.itemName);
        if (item.count > room) ReportRefusal(FormatMsg(kTextBuyLimit, kMaxPieces));
        item.count = std::min(item.count, room);
        if (item.count > 0) shop.bought.Add(item);
    }
    EndDrag();
}

// --- Buying

void UIItemPurchaseWnd::OnCommand(const UICommand& command) {
    SaveButtonEventToReplay(command);
    switch (command.id) {
        case kIdOk:
            // `BuyForCash` may still be refused or declined, so this returns before the steps
            // below that discard the shop.
            if (m_isCashShop) return BuyForCash();
            // The request has no arguments and the chosen items are in the session, so it must
            // come before `m_npcShop` is emptied.
            Ask(kModeBuyFromNpc);
            break;
        case kIdCancel:
            g_windowMgr.DeleteWindow(kItemShopWnd);
            g_windowMgr.DeleteWindow(kItemPurchaseWnd);
            break;
        case kIdHover:  // In the cash shop, Enter sends this command (see `BeginDeal`).
            if (m_isCashShop) ReadFreePoints(g_session.m_freeCashPoints);
            return;
        default: return;
    }
    // OK and cancel both end here. Cancel has already deleted this window, so these lines must not
    // use its members.
    Ask(kModeCloseShops);
    g_session.m_npcShop = {};
}

// Returns the typed number within 0 and `most`, and writes it back so that the player sees what
// counts. If 500 is typed and 300 is the limit, the box then shows 300. A negative limit is
// treated as 0.
int UIItemPurchaseWnd::ReadFreePoints(std::int64_t most) {
    const int points = static_cast<int>(
        std::clamp<std::int64_t>(ParseAmount(m_freePoints->GetText()), 0, std::max<std::int64_t>(0, most)));
    g_windowMgr.Focus().Release(m_freePoints);
    m_freePoints->SetText(std::to_string(points));
    return points;
}

void UIItemPurchaseWnd::BuyForCash() {
    const ItemList& picked = g_session.m_npcShop.bought;
    const std::int64_t total = picked.GetTotalPrice(), free = g_session.m_freeCashPoints;
    if (picked.IsEmpty()) return;
    if (const CGameMode* mode = GetGameMode(); mode != nullptr && mode->m_trade.cashDeal.IsWaiting()) {
        Report(MsgStr(kTextAnotherRequestUnderWay), kRefusalColor);
        return;
    }
    // Limiting the points to the price as well keeps the player from spending more of them than
    // the items cost.
    const int points = ReadFreePoints(std::min(free, total));
    if (g_session.m_cashPoints + free < total) {
        Report(MsgStr(kTextNotEnoughCash), kRefusalColor);
        return;
    }
    // Both kinds of points together are enough here, but not with the typed share. At a price of
    // 1,000 with 700 paid and 400 free points, typing 200 leaves 800 to pay and is refused, while
    // 300 is enough.
    if (g_session.m_cashPoints < total - points) {
        g_windowMgr.ErrorMsg(MsgStr(kTextNotEnoughCashAskFree));
        return;
    }
    const std::string question = points > 0 ? FormatMsg(kTextAskSpendBothCash, total - points, points)
                                            : FormatMsg(kTextAskSpendCash, total);
    // The game continues while the question is open, so this window may be gone when the answer
    // comes. `self` is then null, and no member may be used.
    const UIRef<UIItemPurchaseWnd> self(this);
    if (g_windowMgr.ErrorMsg(question, kBoxYesNo) != kIdYes || self == nullptr) return;
    // `picked` refers to the session's list and therefore shows its current content. The player
    // agreed to the old total, so a different one cancels the purchase.
    if (picked.GetTotalPrice() != total) return;  // The server has opened another shop meanwhile.
    m_freePoints->SetText("0");
    Ask(kModeBuyForCash, points);
}

// --- Drawing

std::string UIItemPurchaseWnd::GetCurrency() const { return m_isCashShop ? GetCashName() : "Zeny"; }

std::string UIItemPurchaseWnd::GetPrice(const ItemInfo& item) const {
    return GetPriceText(item, GetCurrency());
}

std::string UIItemPurchaseWnd::GetHoverText(const ItemInfo& item) const {
    return FormatText("%s %d %s %s", item.GetItemFullName(), item.count, MsgStr(kTextPieceUnit),
                      GetPrice(item));
}

void UIItemPurchaseWnd::OnDraw() {
    UIItemRowsWnd::OnDraw();
    // The rest belongs to the footer for free points, which a zeny shop and a minimized window
    // don't have.
    if (!m_isCashShop || IsMinimized()) return;
    constexpr int kLabelX = 12, kFieldX = 109, kUnitX = 179;
    DrawStringInWidth(kLabelX, m_height - 39, kFieldX - kLabelX, MsgStr(kTextFreeCashToUse));
    DrawStringInWidth(kUnitX, m_height - 39, m_width - kUnitX, MsgStr(kTextCash));
    // This box is one pixel larger on each side than the text box of 64 by 16, and so forms its
    // border.
    FillBox(kFieldX, m_height - 42, 66, 18, Rgb(0x8e, 0x8e, 0x8e));
}

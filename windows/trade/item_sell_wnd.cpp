/*
 * Collects the items to sell or convert and ends the deal with the player's decision. A drop from
 * the shop window goes through `DragAndDrop`, the question for the number of pieces and
 * `AcceptDrop`. Both windows work on the lists in `g_session.m_npcShop`, so the final request has
 * to go out before these are reset. `UIItemSellWnd2` reuses all of this through `GetVariant`, but
 * asks for confirmation and sends a conversion number.
 */
#include "windows/trade/item_sell_wnd.h"

#include "render/texts/msg_strings.h"
#include "replay/state_archive.h"
#include "session/options.h"
#include "session/session.h"
#include "session/trade/shops.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "ui/window_state.h"
#include "windows/trade/item_shop_wnd.h"

namespace {

// Saving and restoring must use the same numbers, or the state is not recognised.
constexpr std::uint16_t kSellState = 20750, kConversionState = 20800, kConversionId = 20802;

}  // namespace

void UIItemSellWnd::OnCreate(int, int) {
    const Variant variant = GetVariant();
    m_showsSlotCounts = true;
    m_dragSource = kDragNpcSell;
    m_title = MsgStr(variant.title);
    AddBarButton(kIdOk, 106, variant.button);
    AddBarButton(kIdCancel, 61, "btn_cancel");
    AddRows();
}

void UIItemSellWnd::OnRequest(RequestCall& call) {
    // An end that comes from elsewhere takes the same path as the cancel button, so it is recorded
    // and cleans up in the same way.
    call.Answer(kEndDeal, [this] { OnCommand({kIdCancel}); });
}

// --- Choosing items

const ItemList* UIItemSellWnd::GetItemList() const { return &g_session.m_npcShop.sold; }

void UIItemSellWnd::RebuildList() {
    m_total = FormatText("Total : %s Zeny", FormatMoney(GetItemList()->GetTotalPrice()));
    UIItemRowsWnd::RebuildList();
}

void UIItemSellWnd::DragAndDrop(int, int, const DragRecord& drag) {
    if (IsExchangeOpen() || drag.source != kDragNpcShop) return EndDrag();
    // There is nothing to ask if the stack has one piece, or if the player always moves whole
    // stacks.
    const bool isOneOrAll = drag.item.count == 1 || g_session.m_options.sellsWholeStacks;
    AskCountIfNeeded(*this, !isOneOrAll, {GetVariant().recordedAs}, [this] { AcceptDrop(); });
}

void UIItemSellWnd::OnLBtnDblClk(int x, int y) {
    const int shopId = GetVariant().shop;
    UIWindow* const shop = g_windowMgr.GetWindow(shopId);
    // A double click moves the stack just when the shop window exists and the current drag began
    // in this window. Otherwise, it is left to the base class.
    if (y < kTitleHeight || !g_session.m_options.sellsWholeStacks || shop == nullptr ||
        g_drag.source != kDragNpcSell)
        return UIItemRowsWnd::OnLBtnDblClk(x, y);
    // The drop happens in the other window, so it is recorded with the id of that window.
    SaveItemEventToReplay(x, y, g_drag, shopId);
    shop->DragAndDrop(x, y, g_drag);
}

void UIItemSellWnd::AcceptDrop() {
    // The item is looked up again in the offered list, and nothing is moved if it is no longer
    // there. The drag ends in both cases.
    const ItemInfo item = FindDraggedItem(g_session.m_npcShop.offered);
    if (!item.IsEmpty()) MoveToSellList(item);
    EndDrag();
}

std::string UIItemSellWnd::GetHoverText(const ItemInfo& item) const {
    return FormatText("%s %d %s %s", item.GetItemFullName(), item.count, MsgStr(kTextPieceUnit),
                      GetPriceText(item, "Zeny"));
}

// --- End of the deal

void UIItemSellWnd::OnCommand(const UICommand& command) {
    SaveButtonEventToReplay(command);
    if (command.id != kIdOk && command.id != kIdCancel) return;
    // The request names no items, so it must come before `m_npcShop` is emptied below. If
    // `CanSellAll` fails, nothing is sold, but the windows still close.
    if (command.id == kIdOk && CanSellAll()) Ask(kModeSellToNpc);
    g_windowMgr.DeleteWindow(kItemShopWnd);
    // This deletes the window whose method is running. Nothing after it may use a member.
    g_windowMgr.DeleteWindow(kItemSellWnd);
    Ask(kModeCloseShops);
    g_session.m_npcShop = {};
}

void UIItemSellWnd2::OnCommand(const UICommand& command) {
    const bool isOk = command.id == kIdOk;
    // OK does nothing while the list is empty, but cancel still works.
    if ((!isOk && command.id != kIdCancel) || (isOk && GetItemList()->IsEmpty())) return;
    // A `kBeginConversion` request can change the member while the question is open. The copy
    // keeps the number of the conversion that the player was asked about.
    const int conversionId = m_conversionId;
    const UIRef<> self(this);
    const bool isWanted =
        isOk && g_windowMgr.ErrorMsg(MsgStr(kTextAskConsumeItems), kBoxYesNo) == kIdYes && CanSellAll();
    // While the question was open, the server may have ended this conversion or begun another one.
    if (self == nullptr || (isOk && GetItemList()->IsEmpty())) return;
    // Recorded as a cancel. OK would ask the question again when the recording is played.
    SaveButtonEventToReplay(kIdCancel);
    // Answering no, or failing `CanSellAll`, counts as a cancel, so the request goes out with the
    // number in either case.
    Ask(isWanted ? kModeConvertItems : kModeCancelConversion, conversionId);
    g_windowMgr.DeleteWindow(kItemShopWnd2);
    g_windowMgr.DeleteWindow(kItemSellWnd2);
    g_session.m_npcShop = {};
}

void UIItemSellWnd2::OnRequest(RequestCall& call) {
    UIItemSellWnd::OnRequest(call);
    call.Answer(kBeginConversion, [this](int conversion) { m_conversionId = conversion; });
}

// --- Recordings

std::vector<std::uint8_t> UIItemSellWnd::GetReplayData() { return MakeEmptyState(kSellState); }

void UIItemSellWnd::OpenShop() const {
    // `GetVariant` picks the window. `UIItemShopWnd2` overrides `BeginDeal`, so the same call also
    // sets up a conversion.
    if (auto* shop = g_windowMgr.MakeWindow<UIItemShopWnd>(GetVariant().shop))
        shop->BeginDeal(DealKind::Sell);
}

void UIItemSellWnd::RestoreReplayData(std::span<const std::uint8_t> state) {
    if (HasState(state, kSellState)) OpenShop();
}

std::vector<std::uint8_t> UIItemSellWnd2::GetReplayData() {
    StateArchive archive(kConversionState);
    // `RestoreReplayData` makes the same call on an archive that was built from a state, which
    // then fills the member instead of saving it.
    archive.Number(kConversionId, m_conversionId);
    return archive.Finish();
}

void UIItemSellWnd2::RestoreReplayData(std::span<const std::uint8_t> state) {
    StateArchive archive(kConversionState, state);
    archive.Number(kConversionId, m_conversionId);
    if (archive.IsLoaded()) OpenShop();
}

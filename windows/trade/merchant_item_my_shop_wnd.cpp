/*
 * Shows what remains in the player's own open shop or buying store, and closes it on request.
 * `m_isBuying` is fixed at construction and selects the texts, the closing request and the replay
 * state. The goods, title and zeny limit are read from `g_session.m_ownShop`, and `OnProcess`
 * watches the last two for changes.
 */
#include "windows/trade/merchant_item_my_shop_wnd.h"

#include "core/text_utils.h"
#include "render/texts/msg_strings.h"
#include "session/session.h"
#include "session/trade/shops.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "ui/window_state.h"

namespace {

constexpr std::uint16_t kShopState = 21000, kBuyingState = 21050;

}  // namespace

void UIMerchantItemMyShopWnd::OnCreate(int, int) {
    m_barStyle = 2;
    AddBarButton(kIdClose, 61, "btn_close");
    AddResizerAndScrollBar({232, 320, 280}, {120, 240, 120});
}

const ItemList* UIMerchantItemMyShopWnd::GetItemList() const { return &g_session.m_ownShop.offered; }

void UIMerchantItemMyShopWnd::OnProcess() {
    UIItemBaseWnd::OnProcess();
    const std::string& title = g_session.m_ownShop.title;
    // The limit is watched together with the title because `OnDraw` shows it, although the title
    // bar does not.
    if (!m_shownShop.UpdateIfChanged(title, g_session.m_ownShop.zenyLimit)) return;
    m_title = FormatText("%s : %s", MsgStr(m_isBuying ? kTextMyBuyingStore : kTextMyShop), title);
    Invalidate();
}

void UIMerchantItemMyShopWnd::OnCommand(const UICommand& command) {
    SaveButtonEventToReplay(command);
    if (command.id != kIdClose) return;
    // The button and `kEndDeal` both end here. The shop itself is closed first, then the game mode
    // is told to close the shop windows, and the list is cleared at the end.
    Ask(m_isBuying ? kModeCloseBuyingStore : kModeCloseShop);
    Ask(kModeCloseShops);
    g_windowMgr.CloseWindow(Id());
    g_session.m_ownShop.offered.Clear();
}

void UIMerchantItemMyShopWnd::OnRequest(RequestCall& call) {
    call.Answer(kEndDeal, [this] { OnCommand({kIdClose}); });
}

std::vector<std::uint8_t> UIMerchantItemMyShopWnd::GetReplayData() {
    return MakeEmptyState(m_isBuying ? kBuyingState : kShopState);
}

std::string UIMerchantItemMyShopWnd::GetHoverText(const ItemInfo& item) const {
    const std::string price = FormatThousands(item.price2);
    // The price is the one the player set per piece. Only a buying store adds the count, as the
    // number of pieces it still wants.
    return m_isBuying ? FormatMsg(kTextBuyingRowShort, item.GetItemFullName(), price, item.count)
                      : FormatText("%s %s Zeny", item.GetItemFullName(), price);
}

void UIMerchantItemMyShopWnd::OnDraw() {
    UIItemBaseWnd::OnDraw();
    if (m_isBuying && !IsMinimized())
        DrawString(12, m_height - 17,
                   FormatMsg(kTextLimitZeny, FormatThousands(g_session.m_ownShop.zenyLimit)));
}

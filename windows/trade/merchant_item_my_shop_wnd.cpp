#include "windows/trade/merchant_item_my_shop_wnd.h"

#include "core/text_utils.h"
#include "render/msg_strings.h"
#include "shell/mode_mgr.h"
#include "ui/button.h"
#include "ui/mode_messages.h"
#include "ui/text_split.h"
#include "ui/window_mgr.h"
#include "windows/trade/deals.h"

namespace {

constexpr std::uint16_t kShopState = 21000, kBuyingState = 21050;
constexpr int kTitleWidth = 240;

}  // namespace

void UIMerchantItemMyShopWnd::OnCreate(int width, int height) {
    m_hasButtonBar = true;
    m_close = AddBitmapButton(this, kIdClose, width - 61, height - 24, "유저인터페이스\\btn_close");
    AddGrid({232, 320, 280}, {120, 240, 120});
    ShowTitle();
    Fill(g_session.m_myShopItems);
}

void UIMerchantItemMyShopWnd::OnResize() {
    UIItemBaseWnd::OnResize();
    m_close->Move(m_width - 61, m_height - 24);
}

void UIMerchantItemMyShopWnd::ShowTitle() {
    m_title = GetShortenedText(
        FormatText("%s : %s", MsgStr(m_isBuying ? 1734 : 226), g_session.m_myShopTitle), kTitleWidth);
    Invalidate();
}

std::intptr_t UIMerchantItemMyShopWnd::SendMsg(UIWindow* sender, int message, std::intptr_t a,
                                               std::intptr_t b, std::intptr_t c, std::intptr_t d) {
    switch (message) {
        case kUICommand:
            SaveButtonEventToReplay(a, b, c, d);
            if (a == kIdClose) CloseShop();
            return 0;
        case kUIRefreshItem: Fill(g_session.m_myShopItems); return 0;
        case kUISetMode: ShowTitle(); return 0;
        case kUISetZenyLimit:
            m_zenyLimit = static_cast<int>(a);
            Invalidate();
            return 0;
        case kUIRestoreReplay:
            if (!HasState(a, b, m_isBuying ? kBuyingState : kShopState)) return 0;
            Fill(g_session.m_myShopItems);
            ShowTitle();
            return 0;
        default: return UIItemBaseWnd::SendMsg(sender, message, a, b, c, d);
    }
}

void UIMerchantItemMyShopWnd::CloseShop() {
    Ask(m_isBuying ? kModeCloseBuyingStore : kModeCloseShop);
    Ask(kModeCloseShops);
    g_windowMgr.CloseWindow(Id());
    g_session.ClearMyShopItems();
}

std::vector<std::uint8_t> UIMerchantItemMyShopWnd::GetReplayData() {
    return GetEmptyState(m_isBuying ? kBuyingState : kShopState);
}

std::string UIMerchantItemMyShopWnd::GetHoverText(const ItemInfo& item) const {
    const std::string price = FormatThousands(item.m_price2);
    return m_isBuying ? FormatMsg(1736, item.GetItemFullName(), price, item.m_count)
                      : FormatText("%s %s Zeny", item.GetItemFullName(), price);
}

void UIMerchantItemMyShopWnd::OnDraw() {
    UIItemBaseWnd::OnDraw();
    if (m_isBuying && !IsMinimized())
        DrawString(12, m_height - 17, FormatMsg(1735, FormatThousands(m_zenyLimit)));
}

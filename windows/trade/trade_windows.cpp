#include "windows/trade/trade_windows.h"

#include "ui/window_mgr.h"
#include "windows/trade/deal_questions_wnd.h"
#include "windows/trade/exchange_wnd.h"
#include "windows/trade/item_purchase_wnd.h"
#include "windows/trade/item_sell_wnd.h"
#include "windows/trade/item_shop_wnd.h"
#include "windows/trade/merchant_item_my_shop_wnd.h"
#include "windows/trade/merchant_item_purchase_wnd.h"
#include "windows/trade/merchant_item_shop_wnd.h"
#include "windows/trade/merchant_mirror_item_wnd.h"
#include "windows/trade/merchant_shop_make_wnd.h"
#include "windows/trade/search_store_info_wnd.h"

namespace {

using Mirror = UIMerchantMirrorItemWnd;

// --- What belongs to opening and closing

template <WindowId other>
void OpenToo(UIWindow&, bool isNew) {
    if (isNew) g_windowMgr.MakeWindow(other);
}
void ShowPurchase(UIWindow&, bool) { g_windowMgr.MakeWindow(kItemParamChangeDisplayWnd); }

// --- Where their places are kept

constexpr WndInfoRow GoodsLayout(const char* name, int x, int y, int w, int h, int validW = 280) {
    return {.name = name, .x = Centred(x), .y = Scaled(y), .w = w, .h = h, .validW = validW, .validH = 120};
}
// clang-format off
constexpr WndInfoRow kNpcShopLayout      = GoodsLayout("ITEMSHOPWNDINFO", 0, 120, 280, 312);
constexpr WndInfoRow kNpcPurchaseLayout  = GoodsLayout("ITEMPURCHASEWNDINFO", 280, 280, 280, 152);
constexpr WndInfoRow kNpcSellLayout      = GoodsLayout("ITEMSELLWNDINFO", 280, 280, 280, 152);
constexpr WndInfoRow kMirrorLayout       = GoodsLayout("MERCHANTMIRRORITEMWNDINFO", 0, 120, 280, 120);
constexpr WndInfoRow kBuyingMirrorLayout = GoodsLayout("BUYINGSTOREMIRRORITEMWNDINFO", 0, 120, 280, 120);
constexpr WndInfoRow kSaleMirrorLayout   = GoodsLayout("BUYINGSTOREMIRRORSELLLISTWNDINFO", 0, 0, 280, 120);
constexpr WndInfoRow kShopLayout         = GoodsLayout("MERCHANTITEMSHOPWNDINFO", 0, 120, 280, 312);
constexpr WndInfoRow kPurchaseLayout     = GoodsLayout("MERCHANTITEMPURCHASEWNDINFO", 280, 280, 280, 152);
constexpr WndInfoRow kMyShopLayout       = GoodsLayout("MERCHANTITEMMYSHOPWNDINFO", 200, 120, 280, 120);
constexpr WndInfoRow kStoreLayout        = GoodsLayout("BUYINGSTOREITEMSHOPWNDINFO", 0, 120, 350, 312, 350);
constexpr WndInfoRow kSaleLayout         = GoodsLayout("BUYINGSTOREITEMSELLWNDINFO", 280, 280, 280, 152);
constexpr WndInfoRow kMyStoreLayout      = GoodsLayout("BUYINGSTOREITEMMYSHOPWNDINFO", 200, 120, 280, 120);

constexpr WndInfoRow kShopMakeLayout{.name = "MERCHANTSHOPMAKEWNDINFO", .x = Centred(0), .y = Scaled(240),
                                     .w = 280, .h = 220, .sizeRule = WndInfoRow::kExactly};
constexpr WndInfoRow kStoreMakeLayout{.name = "BUYINGSTOREMAKEWNDINFO", .x = Centred(280), .y = Scaled(120),
                                      .w = 330, .h = 249, .sizeRule = WndInfoRow::kExactly};

constexpr WndInfoRow kQuestionLayout{.name = "EXCHANGEACCEPTWNDINFO", .x = Centred(200), .y = Scaled(200),
                                     .w = 280, .h = 120, .sizeRule = WndInfoRow::kExactly};

// --- The windows

constexpr unsigned kDeal = kIsRecorded | kHoldsPlayer;

constexpr UIWindowRow kRows[] = {
    // Questions
    {.id = kChooseSellBuyWnd, .make = MakeUI<UIChooseSellBuyWnd>, .width = 280, .height = 120,
     .x = Centred(185), .y = Scaled(300), .traits = kDeal},
    {.id = kExchangeAcceptWnd, .make = MakeUI<UIExchangeAcceptWnd>, .width = 280, .height = 120,
     .x = Centred(200), .y = Scaled(200), .layout = &kQuestionLayout, .traits = kIsRecorded | kAsksSuddenly},

    // Shops of the game
    {.id = kItemShopWnd, .make = MakeUI<UIItemShopWnd>, .width = 280, .height = 120,
     .x = Centred(0), .y = Scaled(120), .layout = &kNpcShopLayout, .traits = kHoldsPlayer},
    {.id = kItemShopWnd2, .make = MakeUI<UIItemShopWnd2>, .width = 280, .height = 120,
     .x = Centred(0), .y = Scaled(120), .layout = &kNpcShopLayout},
    {.id = kItemPurchaseWnd, .make = MakeUI<UIItemPurchaseWnd>, .width = 280, .height = 152,
     .x = Centred(280), .y = Scaled(280), .layout = &kNpcPurchaseLayout, .traits = kDeal, .opened = ShowPurchase},
    {.id = kItemSellWnd, .make = MakeUI<UIItemSellWnd>, .width = 280, .height = 152,
     .x = Centred(280), .y = Scaled(280), .layout = &kNpcSellLayout, .traits = kDeal},
    {.id = kItemSellWnd2, .make = MakeUI<UIItemSellWnd2>, .width = 280, .height = 152,
     .x = Centred(280), .y = Scaled(280), .layout = &kNpcSellLayout, .traits = kIsRecorded},

    // The trade with another player
    {.id = kExchangeWnd, .make = MakeUI<UIExchangeWnd>, .width = 560, .height = 377,
     .x = Centred(40), .y = Scaled(50), .traits = kDeal},

    // Shops of players: being set up, visited, open
    {.id = kMerchantShopMakeWnd, .make = MakeUI<UIMerchantShopMakeWnd, false>, .width = 280, .height = 220,
     .x = Centred(185), .y = Scaled(200), .layout = &kShopMakeLayout, .traits = kIsRecorded,
     .opened = OpenToo<kMerchantMirrorItemWnd>},
    {.id = kMerchantMirrorItemWnd, .make = MakeUI<Mirror, Mirror::kForShop>, .width = 280, .height = 120,
     .x = Centred(0), .y = Scaled(120), .layout = &kMirrorLayout, .owner = kMerchantShopMakeWnd},
    {.id = kMerchantItemShopWnd, .make = MakeUI<UIMerchantItemShopWnd, false>, .width = 280, .height = 120,
     .x = Centred(0), .y = Scaled(200), .layout = &kShopLayout, .traits = kDeal},
    {.id = kMerchantItemPurchaseWnd, .make = MakeUI<UIMerchantItemPurchaseWnd, false>, .width = 280, .height = 120,
     .x = Centred(300), .y = Scaled(200), .layout = &kPurchaseLayout, .traits = kDeal},
    {.id = kMerchantItemMyShopWnd, .make = MakeUI<UIMerchantItemMyShopWnd, false>, .width = 280, .height = 120,
     .x = Centred(0), .y = Scaled(200), .layout = &kMyShopLayout, .traits = kDeal | kIgnoresEscape},

    // Buying stores
    {.id = kBuyingStoreMakeWnd, .make = MakeUI<UIMerchantShopMakeWnd, true>, .width = 330, .height = 249,
     .x = Centred(185), .y = Scaled(200), .layout = &kStoreMakeLayout, .traits = kIsRecorded,
     .opened = OpenToo<kBuyingStoreMirrorWnd>},
    {.id = kBuyingStoreMirrorWnd, .make = MakeUI<Mirror, Mirror::kForBuyingStore>, .width = 280, .height = 120,
     .x = Centred(0), .y = Scaled(120), .layout = &kBuyingMirrorLayout, .owner = kBuyingStoreMakeWnd},
    {.id = kBuyingStoreMyShopWnd, .make = MakeUI<UIMerchantItemMyShopWnd, true>, .width = 280, .height = 120,
     .x = Centred(0), .y = Scaled(200), .layout = &kMyStoreLayout, .traits = kDeal | kIgnoresEscape},
    {.id = kBuyingStoreShopWnd, .make = MakeUI<UIMerchantItemShopWnd, true>, .width = 350, .height = 120,
     .x = Centred(0), .y = Scaled(200), .layout = &kStoreLayout, .traits = kDeal},
    {.id = kBuyingStoreSellWnd, .make = MakeUI<UIMerchantItemPurchaseWnd, true>, .width = 280, .height = 120,
     .x = Centred(300), .y = Scaled(200), .layout = &kSaleLayout, .traits = kDeal},
    {.id = kBuyingStoreSellMirrorWnd, .make = MakeUI<Mirror, Mirror::kForSale>, .width = 280, .height = 120,
     .x = Centred(300), .y = Scaled(0), .layout = &kSaleMirrorLayout, .traits = kIsRecorded},

    // The search through all of them
    {.id = kSearchStoreInfoWnd, .make = MakeUI<UISearchStoreInfoWnd>, .width = 450, .height = 380,
     .x = Centred(100), .y = Scaled(50), .closed = UISearchStoreInfoWnd::OnClosed, .isLuaPlaced = true},
};
// clang-format on

}  // namespace

void RegisterTradeWindows() { g_windowMgr.RegisterWindows(kRows); }

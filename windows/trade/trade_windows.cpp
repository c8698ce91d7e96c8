/*
 * Describes the trade windows as data: how each is made, where it is placed, how it behaves and
 * what happens when it opens or closes. `RegisterTradeWindows` hands the table to the window
 * manager, which creates windows from its rows. One class often serves several rows, with a
 * template argument that selects the shop or the buying store. The windows for preparing a shop or
 * a buying store bring up their item lists through the `opened` hook, and those lists name them as
 * their owner.
 */
#include "windows/trade/trade_windows.h"

#include "ui/window_mgr.h"
#include "ui/window_types.h"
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

// --- Windows that open together with another

template <WindowId other>
void OpenTogetherWith(UIWindow&, bool isNew) {
    // Runs only for a newly made window, so showing an existing one again doesn't make the other
    // window again. The other id is a template argument, so that each instance has the same
    // parameters as the other `opened` hooks.
    if (isNew) g_windowMgr.MakeWindow(other);
}
// Unlike the hook above, this ignores whether the window is new and asks for the comparison window
// each time it is called.
void OpenItemComparison(UIWindow&, bool) { g_windowMgr.MakeWindow(kItemParamChangeDisplayWnd); }

// --- Layouts

constexpr WndInfoRow MakeGoodsLayout(const char* name, int x, int y, int w, int h) {
    // Shared by the windows that list goods, so that they have the same `validW` and `validH`.
    // Callers pass plain offsets, and `Centred` and `Scaled` are applied here; applying them in a
    // call as well would do it twice.
    return {.name = name, .x = Centred(x), .y = Scaled(y), .w = w, .h = h, .validW = 248, .validH = 120};
}
// clang-format off
constexpr WndInfoRow kNpcShopLayout      = MakeGoodsLayout("ITEMSHOPWNDINFO", 0, 120, 280, 312);
// The offset of 280 equals the width of the shop window, which puts this one beside it. Before
// scaling, both end at the same height: 120 + 312 = 432 and 280 + 152 = 432.
constexpr WndInfoRow kNpcPurchaseLayout  = MakeGoodsLayout("ITEMPURCHASEWNDINFO", 280, 280, 280, 152);
constexpr WndInfoRow kNpcSellLayout      = MakeGoodsLayout("ITEMSELLWNDINFO", 280, 280, 280, 152);
constexpr WndInfoRow kMirrorLayout       = MakeGoodsLayout("MERCHANTMIRRORITEMWNDINFO", 0, 120, 280, 120);
// Has the same numbers as the layout above but its own name. The two lists belong to different
// windows, so a change to one layout needn't affect the other.
constexpr WndInfoRow kBuyingMirrorLayout = MakeGoodsLayout("BUYINGSTOREMIRRORITEMWNDINFO", 0, 120, 280, 120);
// Starts at 0 and is 120 high, so before scaling it ends where the buying store's window begins.
constexpr WndInfoRow kSaleMirrorLayout   = MakeGoodsLayout("BUYINGSTOREMIRRORSELLLISTWNDINFO", 0, 0, 280, 120);
constexpr WndInfoRow kShopLayout         = MakeGoodsLayout("MERCHANTITEMSHOPWNDINFO", 0, 120, 280, 312);
constexpr WndInfoRow kPurchaseLayout     = MakeGoodsLayout("MERCHANTITEMPURCHASEWNDINFO", 280, 280, 280, 152);
// The player's own shop has an offset of 200, as does the player's own buying store below, so
// these two need to be changed together to stay alike.
constexpr WndInfoRow kMyShopLayout       = MakeGoodsLayout("MERCHANTITEMMYSHOPWNDINFO", 200, 120, 280, 120);
constexpr WndInfoRow kStoreLayout        = MakeGoodsLayout("BUYINGSTOREITEMSHOPWNDINFO", 0, 120, 350, 312);
constexpr WndInfoRow kSaleLayout         = MakeGoodsLayout("BUYINGSTOREITEMSELLWNDINFO", 280, 280, 280, 152);
constexpr WndInfoRow kMyStoreLayout      = MakeGoodsLayout("BUYINGSTOREITEMMYSHOPWNDINFO", 200, 120, 280, 120);

// Before scaling, the item list above it ends at 120 + 120 = 240, where this window starts. It
// doesn't use `MakeGoodsLayout`, because it has the size rule `kExactly` and no `validW` or
// `validH`.
constexpr WndInfoRow kShopMakeLayout{.name = "MERCHANTSHOPMAKEWNDINFO", .x = Centred(0), .y = Scaled(240),
                                     .w = 280, .h = 220, .sizeRule = WndInfoRow::kExactly};
// Stands beside its item list, not below it: the list is 280 wide and both start at 120. It is
// wider than the window for a shop, 330 instead of 280, as its rows also have a text box for the
// number of pieces.
constexpr WndInfoRow kStoreMakeLayout{.name = "BUYINGSTOREMAKEWNDINFO", .x = Centred(280), .y = Scaled(120),
                                      .w = 330, .h = 249, .sizeRule = WndInfoRow::kExactly};

constexpr WndInfoRow kQuestionLayout{.name = "EXCHANGEACCEPTWNDINFO", .x = Centred(200), .y = Scaled(200),
                                     .w = 280, .h = 120, .sizeRule = WndInfoRow::kExactly};

// --- Windows

constexpr unsigned kDealTraits = kIsRecorded | kBlocksPlayer;

// The rows point to the layouts above, which therefore have to be constants at namespace scope and
// not temporaries. A row has either a layout or its own size and position. An item list and the
// window that opens it refer to each other by id, through `owner` and `opened`, so both rows must
// be changed together. The player's own shop and buying store also have `kIgnoresEscape`.
constexpr UIWindowRow kTradeWindows[] = {
    // Questions
    {.id = kChooseSellBuyWnd, .make = MakeUI<UIChooseSellBuyWnd>, .width = 280, .height = 120,
     .x = Centred(185), .y = Scaled(300), .traits = kDealTraits | kAwaitsAnswer},
    {.id = kExchangeAcceptWnd, .make = MakeUI<UIExchangeAcceptWnd>, .layout = &kQuestionLayout,
     .traits = kIsRecorded, .layer = UILayer::Questions},

    // Shops of NPCs
    {.id = kItemShopWnd, .make = MakeUI<UIItemShopWnd>, .layout = &kNpcShopLayout,
     .traits = kRecordsButtons | kBlocksPlayer},
    {.id = kItemShopWnd2, .make = MakeUI<UIItemShopWnd2>, .layout = &kNpcShopLayout, .traits = kRecordsButtons},
    {.id = kItemPurchaseWnd, .make = MakeUI<UIItemPurchaseWnd>, .layout = &kNpcPurchaseLayout, .traits = kDealTraits,
     .opened = OpenItemComparison},
    {.id = kItemSellWnd, .make = MakeUI<UIItemSellWnd>, .layout = &kNpcSellLayout, .traits = kDealTraits},
    {.id = kItemSellWnd2, .make = MakeUI<UIItemSellWnd2>, .layout = &kNpcSellLayout, .traits = kIsRecorded},

    // Trades with another player
    {.id = kExchangeWnd, .make = MakeUI<UIExchangeWnd>, .width = 560, .height = 377,
     .x = Centred(40), .y = Scaled(50), .traits = kDealTraits},

    // Shops of players: being prepared, visited, and the player's own
    {.id = kMerchantShopMakeWnd, .make = MakeUI<UIMerchantShopMakeWnd, false>, .layout = &kShopMakeLayout,
     .traits = kIsRecorded, .opened = OpenTogetherWith<kMerchantMirrorItemWnd>},
    {.id = kMerchantMirrorItemWnd, .make = MakeUI<Mirror, Mirror::kForShop>, .layout = &kMirrorLayout,
     .owner = kMerchantShopMakeWnd},
    {.id = kMerchantItemShopWnd, .make = MakeUI<UIMerchantItemShopWnd, false>, .layout = &kShopLayout, .traits = kDealTraits},
    {.id = kMerchantItemPurchaseWnd, .make = MakeUI<UIMerchantItemPurchaseWnd, false>, .layout = &kPurchaseLayout,
     .traits = kDealTraits},
    {.id = kMerchantItemMyShopWnd, .make = MakeUI<UIMerchantItemMyShopWnd, false>, .layout = &kMyShopLayout,
     .traits = kDealTraits | kIgnoresEscape},

    // Buying stores
    {.id = kBuyingStoreMakeWnd, .make = MakeUI<UIMerchantShopMakeWnd, true>, .layout = &kStoreMakeLayout,
     .traits = kIsRecorded, .opened = OpenTogetherWith<kBuyingStoreMirrorWnd>},
    {.id = kBuyingStoreMirrorWnd, .make = MakeUI<Mirror, Mirror::kForBuyingStore>, .layout = &kBuyingMirrorLayout,
     .owner = kBuyingStoreMakeWnd},
    {.id = kBuyingStoreMyShopWnd, .make = MakeUI<UIMerchantItemMyShopWnd, true>, .layout = &kMyStoreLayout,
     .traits = kDealTraits | kIgnoresEscape},
    {.id = kBuyingStoreShopWnd, .make = MakeUI<UIMerchantItemShopWnd, true>, .layout = &kStoreLayout, .traits = kDealTraits},
    {.id = kBuyingStoreSellWnd, .make = MakeUI<UIMerchantItemPurchaseWnd, true>, .layout = &kSaleLayout,
     .traits = kDealTraits},
    {.id = kBuyingStoreSellMirrorWnd, .make = MakeUI<Mirror, Mirror::kForSale>, .layout = &kSaleMirrorLayout,
     .traits = kIsRecorded},

    // Search in all shops and buying stores
    {.id = kSearchStoreInfoWnd, .make = MakeUI<UISearchStoreInfoWnd>, .width = 450, .height = 380,
     .x = Centred(100), .y = Scaled(50), .closed = UISearchStoreInfoWnd::OnClosed, .isLuaPlaced = true},
};
// clang-format on

}  // namespace

// The table has static storage, so its rows and the layouts they point to stay valid after this
// call.
void RegisterTradeWindows() { g_windowMgr.RegisterWindows(kTradeWindows); }

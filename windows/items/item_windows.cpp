#include "windows/items/item_windows.h"

#include "core/service.h"
#include "ui/window_mgr.h"
#include "ui/window_types.h"
#include "windows/items/equip_wnd.h"
#include "windows/items/item_collection_wnd.h"
#include "windows/items/item_drop_cnt_wnd.h"
#include "windows/items/item_notices.h"
#include "windows/items/item_store_wnd.h"
#include "windows/items/item_wnd.h"
#include "windows/items/merchant_item_wnd.h"

namespace {

constexpr bool kOwn = false, kOther = true;

constexpr int kServiceWithoutComparison = kVietnameseService;
bool MayCompare() { return g_serviceType != kServiceWithoutComparison; }

// Called when the equipment window is closed. The status window below it has no close button of its own, so
// it is closed, too.
void CloseStatus() { g_windowMgr.CloseWindow(kStatusWnd); }

// Called when the small window of a category is closed. Clears the check box of this category in the storage
// window, so that the small window doesn't open together with the storage next time.
//
// If the player closes the whole storage, its window is deleted before the small ones. This function then
// does nothing, so the small windows open again together with the storage.
template <int category>
void OnCategoryClosed() {
    if (auto* storage = g_windowMgr.GetWindow<UIItemStoreWnd>(kItemStoreWnd))
        storage->OnCategoryClosed(category);
}

// clang-format off
// The settings file also contains three numbers for this window that are called CURRADIO. They are read and
// saved, but have no effect.
constexpr WndInfoRow kItemLayout{
    .name = "ITEMWNDINFO", .x = {}, .y = Fixed(120), .w = 280, .h = 166, .validW = 232, .validH = 134,
    .extras = {".CURTAB", ".CURRADIO1", ".CURRADIO2", ".CURRADIO3", ".SHOW"}, .extraDefaults = {0, 3, 3, 4, 1}};
// The default position leaves enough room for the status window below.
constexpr WndInfoRow kEquipLayout{
    .name = "EQUIPWNDINFO", .x = Centred(185), .y = Scaled(120), .w = 280, .h = 187, .sizeRule = WndInfoRow::kExactly};
constexpr WndInfoRow kCollectionLayout{
    .name = "ITEMCOLLECTIONWNDINFO", .x = Centred(280), .y = Scaled(126), .w = 280, .h = 120, .sizeRule = WndInfoRow::kExactly};
constexpr WndInfoRow kCombinedLayout{
    .name = "COMBINEDCARDITEMCOLLECTIONWNDINFO", .x = Centred(280), .y = Scaled(278), .w = 280, .h = 120, .sizeRule = WndInfoRow::kExactly};
constexpr WndInfoRow kParamChangeLayout{
    .name = "ITEMPARAMCHANGEDISPLAYWNDINFO", .x = Centred(280), .y = Scaled(246), .w = 280, .h = 34, .sizeRule = WndInfoRow::kExactly};

constexpr WndInfoRow kCartLayout{
    .name = "MERCHANTITEMWNDINFO", .x = Centred(200), .y = Scaled(120), .w = 280, .h = 120, .validW = 248, .validH = 120,
    .extras = {".SHOW"}, .extraDefaults = {1}};
constexpr WndInfoRow kStorageLayout{.name = "ITEMSTOREWNDINFO", .x = Centred(320), .y = Scaled(60),
                                    .w = 280, .h = 330, .validW = 248, .validH = 330, .extras = {".subWnd"}};
constexpr WndInfoRow MakeCategoryLayout(const char* name, int category) {
    return {.name = name, .x = Centred(20 + 40 * category), .y = Scaled(60 + 20 * category), .w = 140, .h = 145};
}
constexpr WndInfoRow kCategoryLayouts[] = {
    MakeCategoryLayout("ITEMSTOREWNDINFO_0", 0), MakeCategoryLayout("ITEMSTOREWNDINFO_1", 1),
    MakeCategoryLayout("ITEMSTOREWNDINFO_2", 2), MakeCategoryLayout("ITEMSTOREWNDINFO_3", 3),
    MakeCategoryLayout("ITEMSTOREWNDINFO_4", 4), MakeCategoryLayout("ITEMSTOREWNDINFO_5", 5),
    MakeCategoryLayout("ITEMSTOREWNDINFO_6", 6),
};
constexpr WndInfoRow kFindLayout{.name = "ITEMSTOREFINDWNDINFO", .x = Centred(170), .y = Scaled(240),
                                 .w = 140, .h = 145};

template <int category>
constexpr UIWindowRow MakeCategoryRow() {
    return {.id = kItemStoreSubWnd + category, .make = MakeUI<UIItemStoreSubWnd, category>,
            .layout = &kCategoryLayouts[category], .owner = kItemStoreWnd, .closed = OnCategoryClosed<category>};
}

constexpr UIWindowRow kItemWindows[] = {
    {.id = kItemWnd, .make = MakeUI<UIItemWnd>, .layout = &kItemLayout},
    {.id = kEquipWnd, .make = MakeUI<UIEquipWnd, kOwn>, .layout = &kEquipLayout, .closed = CloseStatus},
    {.id = kOtherEquipWnd, .make = MakeUI<UIEquipWnd, kOther>, .width = 280, .height = 167,
     .x = Centred(185), .y = Scaled(300)},
    {.id = kItemDropCntWnd, .make = MakeUI<UIItemDropCntWnd>, .width = 182, .height = 46,
     .x = Centred(200), .y = Scaled(200), .traits = kRecordsButtons},
    {.id = kItemCollectionWnd, .make = MakeUI<UIItemCollectionWnd>, .layout = &kCollectionLayout},
    {.id = kCombinedCardItemCollectionWnd, .make = MakeUI<UIItemCollectionWnd>, .layout = &kCombinedLayout},
    {.id = kCardItemIllustWnd, .make = MakeUI<UICardItemIllustWnd>, .width = 300, .height = 417,
     .x = Centred(0), .y = Scaled(0)},
    {.id = kItemParamChangeDisplayWnd, .make = MakeUI<UIItemParamChangeDisplayWnd>, .layout = &kParamChangeLayout,
     .owner = kItemPurchaseWnd, .mayOpen = MayCompare},
    {.id = kNotifyItemObtainWnd, .make = MakeUI<UINotifyItemObtainWnd>, .width = 180, .height = 32,
     .x = Centred(220), .y = Fixed(51)},

    {.id = kItemStoreWnd, .make = MakeUI<UIItemStoreWnd>, .layout = &kStorageLayout,
     .traits = kIsRecorded | kBlocksPlayer},
    MakeCategoryRow<0>(), MakeCategoryRow<1>(), MakeCategoryRow<2>(), MakeCategoryRow<3>(), MakeCategoryRow<4>(), MakeCategoryRow<5>(),
    MakeCategoryRow<6>(),
    {.id = kItemStoreFindWnd, .make = MakeUI<UIItemStoreFindWnd>, .layout = &kFindLayout, .owner = kItemStoreWnd},
    {.id = kMerchantItemWnd, .make = MakeUI<UIMerchantItemWnd>, .layout = &kCartLayout,
     .mayOpen = UIMerchantItemWnd::MayOpen},
};
// clang-format on

}  // namespace

void RegisterItemWindows() { g_windowMgr.RegisterWindows(kItemWindows); }

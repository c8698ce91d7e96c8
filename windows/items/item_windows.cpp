#include "windows/items/item_windows.h"

#include "core/service.h"
#include "ui/window_mgr.h"
#include "windows/items/equip_wnd.h"
#include "windows/items/item_collection_wnd.h"
#include "windows/items/item_drop_cnt_wnd.h"
#include "windows/items/item_notices.h"
#include "windows/items/item_wnd.h"

namespace {

constexpr bool kOwn = false, kOther = true;

constexpr int kServiceWithoutComparison = 15;
bool MayCompare() { return g_serviceType != kServiceWithoutComparison; }

// The status window hangs below and has no way to close of its own.
void CloseStatus() { g_windowMgr.CloseWindow(kStatusWnd); }

// clang-format off
// The bag's three numbers after the tab are fixed: what each tab showed in former versions.
constexpr WndInfoRow kItemLayout{
    .name = "ITEMWNDINFO", .x = {}, .y = Fixed(120), .w = 280, .h = 166, .validW = 232, .validH = 134,
    .extras = {".CURTAB", ".CURRADIO1", ".CURRADIO2", ".CURRADIO3", ".SHOW"}, .extraDefaults = {0, 3, 3, 4, 1}};
// High enough that the status window has room below.
constexpr WndInfoRow kEquipLayout{
    .name = "EQUIPWNDINFO", .x = Centred(185), .y = Scaled(120), .w = 280, .h = 187, .sizeRule = WndInfoRow::kExactly};
constexpr WndInfoRow kCollectionLayout{
    .name = "ITEMCOLLECTIONWNDINFO", .x = Centred(280), .y = Scaled(126), .w = 280, .h = 120, .sizeRule = WndInfoRow::kExactly};
constexpr WndInfoRow kCombinedLayout{
    .name = "COMBINEDCARDITEMCOLLECTIONWNDINFO", .x = Centred(280), .y = Scaled(278), .w = 280, .h = 120, .sizeRule = WndInfoRow::kExactly};
constexpr WndInfoRow kParamChangeLayout{
    .name = "ITEMPARAMCHANGEDISPLAYWNDINFO", .x = Centred(280), .y = Scaled(246), .w = 280, .h = 34, .sizeRule = WndInfoRow::kExactly};

constexpr UIWindowRow kRows[] = {
    {.id = kItemWnd, .make = MakeUI<UIItemWnd>, .width = 280, .height = 166,
     .x = {}, .y = Fixed(120), .layout = &kItemLayout},
    {.id = kEquipWnd, .make = MakeUI<UIEquipWnd, kOwn>, .width = 280, .height = 167,
     .x = Centred(185), .y = Scaled(120), .layout = &kEquipLayout, .closed = CloseStatus},
    {.id = kOtherEquipWnd, .make = MakeUI<UIEquipWnd, kOther>, .width = 280, .height = 167,
     .x = Centred(185), .y = Scaled(300)},
    {.id = kItemDropCntWnd, .make = MakeUI<UIItemDropCntWnd>, .width = 182, .height = 46,
     .x = Centred(200), .y = Scaled(200)},
    {.id = kItemCollectionWnd, .make = MakeUI<UIItemCollectionWnd>, .width = 280, .height = 120,
     .x = Centred(185), .y = Scaled(300), .layout = &kCollectionLayout},
    {.id = kCombinedCardItemCollectionWnd, .make = MakeUI<UIItemCollectionWnd>, .width = 280, .height = 120,
     .x = Centred(185), .y = Scaled(300), .layout = &kCombinedLayout},
    {.id = kCardItemIllustWnd, .make = MakeUI<UICardItemIllustWnd>, .width = 300, .height = 417,
     .x = Centred(0), .y = Scaled(0)},
    {.id = kItemParamChangeDisplayWnd, .make = MakeUI<UIItemParamChangeDisplayWnd>, .width = 280, .height = 34,
     .x = Centred(185), .y = Scaled(266), .layout = &kParamChangeLayout, .owner = kItemPurchaseWnd, .mayOpen = MayCompare},
    {.id = kNotifyItemObtainWnd, .make = MakeUI<UINotifyItemObtainWnd>, .width = 180, .height = 32,
     .x = Centred(220), .y = Fixed(51)},
};
// clang-format on

}  // namespace

void RegisterItemWindows() { g_windowMgr.RegisterWindows(kRows); }

/*
 * Describes the windows for choosing and making items in one table and hands it to the window
 * manager. Each row joins a window id with the function that makes the window, its size and
 * position, and its traits.
 */
#include "windows/crafting/crafting_windows.h"

#include "ui/window_mgr.h"
#include "ui/window_types.h"
#include "windows/crafting/item_choosers.h"
#include "windows/crafting/make_target_wnd.h"
#include "windows/crafting/work_list_wnd.h"

namespace {

// clang-format off
constexpr WndInfoRow kIdentifyLayout{
    .name = "ITEMIDENTIFYWNDINFO", .x = Centred(200), .y = Scaled(200), .w = 200, .h = 200, .sizeRule = WndInfoRow::kExactly};
// A layout is referred to by its address in the table below, so it must be a constant at namespace
// scope.
constexpr WndInfoRow kCompositionLayout{
    .name = "ITEMCOMPOSITIONWNDINFO", .x = Centred(200), .y = Scaled(200), .w = 200, .h = 200, .sizeRule = WndInfoRow::kExactly};

// Moves a window 60 pixels up, for example from y = 300 to 240. It is the `arrange` function of
// the rows that are 280 pixels wide.
void MoveUp(UIWindowRect& rect) { rect.y -= 60; }

// In a new row, name the members in the order in which `UIWindowRow` declares them, as C++
// requires. Members left out get their default values: `kMakeTargetResultWnd` names no traits, for
// instance, and only `kMakeTargetListWnd` sets a `keyOrder`.
constexpr UIWindowRow kCraftingWindows[] = {
    {.id = kItemIdentifyWnd, .make = MakeUI<UIItemIdentifyWnd>, .layout = &kIdentifyLayout, .traits = kIsRecorded},
    {.id = kItemCompositionWnd, .make = MakeUI<UIItemCompositionWnd>, .layout = &kCompositionLayout,
     .traits = kIsRecorded},
    {.id = kPetEggListWnd, .make = MakeUI<UIPetEggListWnd>, .width = 200, .height = 200,
     .x = Centred(200), .y = Scaled(200), .traits = kRecordsButtons},
    {.id = kMakingArrowListWnd, .make = MakeUI<UIMakingArrowListWnd>, .width = 200, .height = 200,
     .x = Centred(200), .y = Scaled(200), .traits = kIsRecorded},
    {.id = kSpellListWnd, .make = MakeUI<UISpellListWnd>, .width = 200, .height = 200,
     .x = Centred(200), .y = Scaled(200), .traits = kRecordsButtons},

    {.id = kItemRepairWnd, .make = MakeUI<UIItemRepairWnd>, .width = 280, .height = 150,
     .x = Centred(185), .y = Scaled(300), .traits = kIsRecorded, .arrange = MoveUp},
    {.id = kWeaponRefineWnd, .make = MakeUI<UIWeaponRefineWnd>, .width = 280, .height = 150,
     .x = Centred(185), .y = Scaled(300), .traits = kIsRecorded, .arrange = MoveUp},
    {.id = kMakeTargetListWnd, .make = MakeUI<UIMakeTargetListWnd>, .width = 280, .height = 150,
     .x = Centred(185), .y = Scaled(300), .traits = kTakesEnter | kTakesArrows | kAwaitsAnswer | kIsRecorded,
     .keyOrder = 8, .arrange = MoveUp},
    {.id = kMakeTargetProcessWnd, .make = MakeUI<UIMakeTargetProcessWnd>, .width = 280, .height = 150,
     .x = Centred(185), .y = Scaled(300), .traits = kIsRecorded, .arrange = MoveUp},
    {.id = kMakeTargetResultWnd, .make = MakeUI<UIMakeTargetResultWnd>, .width = 280, .height = 120,
     .x = Centred(185), .y = Scaled(300), .arrange = MoveUp},
};
// clang-format on

}  // namespace

// The table exists for the whole run of the program, so it outlasts this call.
void RegisterCraftingWindows() { g_windowMgr.RegisterWindows(kCraftingWindows); }

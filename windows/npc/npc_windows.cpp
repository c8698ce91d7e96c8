/*
 * Describes the windows for dialogues, quests and books in one table, and hands it to the window
 * manager. A row ties a window's id to the function that makes it, and to its traits and place.
 * Size and position stand in the row itself or in a separate layout to which the row points.
 */
#include "windows/npc/npc_windows.h"

#include "ui/window_mgr.h"
#include "ui/window_types.h"
#include "windows/character/notify_level_up_wnd.h"
#include "windows/npc/book_wnd.h"
#include "windows/npc/choose_wnd.h"
#include "windows/npc/illust_wnd.h"
#include "windows/npc/npc_edit_dialog_wnd.h"
#include "windows/npc/quest_detail_wnd.h"
#include "windows/npc/quest_wnd.h"
#include "windows/npc/say_dialog_wnd.h"

namespace {

// Opening the quest window removes the notice about quests. The parameters are unused, but
// `opened` in the table passes them.
void CloseQuestNotice(UIWindow&, bool) { g_windowMgr.CloseWindow(kNotifyQuestWnd); }

// clang-format off
constexpr unsigned kDialogueTraits = kTakesEnter | kTakesArrows | kAwaitsAnswer | kIsRecorded;
// Unlike the dialogue traits, these leave out `kTakesArrows`, and include `kBlocksPlayer`, which
// the dialogue rows add one by one. The list of warps goes without it.
constexpr unsigned kInputTraits = kTakesEnter | kAwaitsAnswer | kRecordsTexts | kBlocksPlayer;

constexpr WndInfoRow kSayLayout{.name = "SAYDIALOGWNDINFO", .x = Centred(200), .y = Scaled(100), .w = 280, .h = 180,
                                .sizeRule = WndInfoRow::kExactly};
// Has the same x and width as the dialogue above it. In the numbers before scaling, the dialogue
// ends at 100 + 180 = 280, and this list starts at 300.
constexpr WndInfoRow kChooseLayout{.name = "CHOOSEWNDINFO", .x = Centred(200), .y = Scaled(300), .w = 280, .h = 120,
                                   .sizeRule = WndInfoRow::kExactly};
// `extras` and `extraDefaults` belong together by position: ".CURTAB" starts as 0 and ".SHOW" as
// 1. Keep both in the same order.
constexpr WndInfoRow kQuestLayout{.name = "QUESTWNDINFO", .x = Centred(185), .y = Scaled(120), .w = 280, .h = 206,
                                  .validW = 248, .validH = 166, .extras = {".CURTAB", ".SHOW"}, .extraDefaults = {0, 1}};

// The rows hold the addresses of the layouts, so the layouts must stay at namespace scope. The
// `keyOrder` values given here are all different; a new row should keep it so.
constexpr UIWindowRow kNpcWindows[] = {
    // Dialogues
    {.id = kSayDialogWnd, .make = MakeUI<UISayDialogWnd>, .layout = &kSayLayout, .traits = kDialogueTraits | kBlocksPlayer,
     .keyOrder = 5},
    {.id = kChooseWnd, .make = MakeUI<UIChooseWnd>, .layout = &kChooseLayout, .traits = kDialogueTraits | kBlocksPlayer,
     .keyOrder = 4, .owner = kSayDialogWnd},
    {.id = kChooseWarpWnd, .make = MakeUI<UIChooseWarpWnd>, .width = 280, .height = 120,
     .x = Centred(200), .y = Scaled(300), .traits = kDialogueTraits, .keyOrder = 7},
    {.id = kNpcEditDialogWnd, .make = MakeUI<UINpcEditDialogWnd>, .width = 176, .height = 46,
     .x = Centred(200), .y = Scaled(200), .traits = kInputTraits, .keyOrder = 2, .owner = kSayDialogWnd},
    {.id = kNpcTextEditDialogWnd, .make = MakeUI<UINpcTextEditDialogWnd>, .width = 346, .height = 46,
     .x = Centred(200), .y = Scaled(200), .traits = kInputTraits, .keyOrder = 3, .owner = kSayDialogWnd},
    {.id = kIllustWnd, .make = MakeUI<UIIllustWnd>, .width = 200, .height = 300, .x = Fixed(0), .y = Fixed(0)},

    // Quests and books
    {.id = kQuestWnd, .make = MakeUI<UIQuestWnd>, .layout = &kQuestLayout, .opened = CloseQuestNotice},
    {.id = kQuestDetailWnd, .make = MakeUI<UIQuestDetailWnd>, .width = 350, .height = 375,
     .x = Centred(10), .y = Scaled(50)},
    {.id = kNotifyQuestWnd, .make = MakeUI<UINotifyQuestWnd>, .width = 43, .height = 43,
     .x = FromEnd(43), .y = FromEnd(43), .traits = kIgnoresEscape, .arrange = MoveBesideNotice<kNotifyLevelUpWnd>},
    {.id = kBookWnd, .make = MakeUI<UIBookWnd>, .width = 600, .height = 420,
     .x = Centred(0), .y = Fixed(0), .traits = kTakesArrows, .keyOrder = 11},
};
// clang-format on

}  // namespace

void RegisterNpcWindows() { g_windowMgr.RegisterWindows(kNpcWindows); }

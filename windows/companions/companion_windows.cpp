/*
 * Describes the companion and monster windows in one constant table and hands it to the window
 * manager. Each row pairs a window id with a function that makes the window, so the table itself
 * holds no windows.
 */
#include "windows/companions/companion_windows.h"

#include "ui/window_mgr.h"
#include "ui/window_types.h"
#include "windows/companions/homun_info_wnd.h"
#include "windows/companions/mer_info_wnd.h"
#include "windows/companions/monster_info_wnd.h"
#include "windows/companions/pet_info_wnd.h"
#include "windows/companions/slot_machine_wnd.h"
#include "windows/skills/skill_list_wnd.h"

namespace {

// clang-format off
constexpr WndInfoRow kPetLayout{
    .name = "PETINFOWNDINFO", .x = Centred(185), .y = Scaled(400), .w = 280, .h = 160, .sizeRule = WndInfoRow::kExactly};
// Has the place and width of the pet window but is 20 pixels higher.
constexpr WndInfoRow kHomunLayout{
    .name = "HOMUNINFOWNDINFO", .x = Centred(185), .y = Scaled(400), .w = 280, .h = 180, .sizeRule = WndInfoRow::kExactly};
constexpr WndInfoRow kMerLayout{
    .name = "MERINFOWNDINFO", .x = Centred(185), .y = Scaled(400), .w = 280, .h = 180, .sizeRule = WndInfoRow::kExactly};
// Unlike the information windows, the two skill lists have no exact size rule but give validW and
// validH, the latter below the initial height of 216.
constexpr WndInfoRow kHomunSkillLayout{
    .name = "HOMUNSKILLLISTWNDINFO", .x = Centred(360), .y = Scaled(200), .w = 280, .h = 216, .validW = 280, .validH = 120};
constexpr WndInfoRow kMerSkillLayout{
    .name = "MERSKILLLISTWNDINFO", .x = Centred(360), .y = Scaled(200), .w = 280, .h = 216, .validW = 280, .validH = 120};

// A row either states its size and position itself or points to one of the layouts above, which
// need static storage for their addresses to be constant. The two skill lists share one class and
// differ only in the template argument. The two slot machines have the same size and position, so
// they would cover each other.
constexpr UIWindowRow kCompanionWindows[] = {
    {.id = kMonsterInfoWnd, .make = MakeUI<UIMonsterInfoWnd>, .width = 400, .height = 200, .x = {}, .y = {}},
    {.id = kPetInfoWnd, .make = MakeUI<UIPetInfoWnd>, .layout = &kPetLayout, .traits = kRecordsButtons},
    {.id = kHomunInfoWnd, .make = MakeUI<UIHomunInfoWnd>, .layout = &kHomunLayout, .traits = kRecordsButtons},
    {.id = kMerInfoWnd, .make = MakeUI<UIMerInfoWnd>, .layout = &kMerLayout, .traits = kRecordsButtons},
    {.id = kHomunSkillListWnd, .make = MakeUI<UISkillListWnd, UISkillListWnd::kHomunculus>,
     .layout = &kHomunSkillLayout},
    {.id = kMerSkillListWnd, .make = MakeUI<UISkillListWnd, UISkillListWnd::kMercenary>, .layout = &kMerSkillLayout},

    // Slot machines that show whether a monster is caught
    {.id = kPetTamingDeceiveWnd, .make = MakeUI<UIPetTamingDeceiveWnd>, .width = 196, .height = 256,
     .x = Centred(222), .y = Centred(112)},
    {.id = kCollectionSystemWnd, .make = MakeUI<CUICollectionSystemWnd>, .width = 196, .height = 256,
     .x = Centred(222), .y = Centred(112)},
};
// clang-format on

}  // namespace

void RegisterCompanionWindows() { g_windowMgr.RegisterWindows(kCompanionWindows); }

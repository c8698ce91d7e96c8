/*
 * Registers the windows for the player's companions and for what is known about a monster. The
 * table gives the window manager a maker, a size and a place for each id, and the companions' rows
 * also point to a named layout. The layouts stand before the table because the rows take their
 * addresses.
 */
#include "windows/character/companion_windows.h"

#include "ui/window_mgr.h"
#include "windows/character/homun_info_wnd.h"
#include "windows/character/mer_info_wnd.h"
#include "windows/character/monster_info_wnd.h"
#include "windows/character/pet_info_wnd.h"
#include "windows/character/skill_list_wnd.h"

namespace {

// clang-format off
constexpr WndInfoRow kPetLayout{
    .name = "PETINFOWNDINFO", .x = Centred(185), .y = Scaled(400), .w = 280, .h = 160, .sizeRule = WndInfoRow::kExactly};
constexpr WndInfoRow kHomunLayout{
    .name = "HOMUNINFOWNDINFO", .x = Centred(185), .y = Scaled(400), .w = 280, .h = 180, .sizeRule = WndInfoRow::kExactly};
constexpr WndInfoRow kMerLayout{
    .name = "MERINFOWNDINFO", .x = Centred(185), .y = Scaled(400), .w = 280, .h = 180, .sizeRule = WndInfoRow::kExactly};
// Unlike the three layouts above, this one and the next have no kExactly rule, and their validH of
// 120 differs from the height of 216.
constexpr WndInfoRow kHomunSkillLayout{
    .name = "HOMUNSKILLLISTWNDINFO", .x = Centred(360), .y = Scaled(200), .w = 280, .h = 216, .validW = 280, .validH = 120};
constexpr WndInfoRow kMerSkillLayout{
    .name = "MERSKILLLISTWNDINFO", .x = Centred(360), .y = Scaled(200), .w = 280, .h = 216, .validW = 280, .validH = 120};

// Size and place stand both here and in the window's layout, so change them together. The monster
// window has no layout. Both skill lists are made from one class and differ only in the template
// argument.
constexpr UIWindowRow kRows[] = {
    {.id = kMonsterInfoWnd, .make = MakeUI<UIMonsterInfoWnd>, .width = 400, .height = 200, .x = {}, .y = {}},
    {.id = kPetInfoWnd, .make = MakeUI<UIPetInfoWnd>, .width = 280, .height = 160,
     .x = Centred(185), .y = Scaled(400), .layout = &kPetLayout},
    {.id = kHomunInfoWnd, .make = MakeUI<UIHomunInfoWnd>, .width = 280, .height = 180,
     .x = Centred(185), .y = Scaled(400), .layout = &kHomunLayout},
    {.id = kMerInfoWnd, .make = MakeUI<UIMerInfoWnd>, .width = 280, .height = 180,
     .x = Centred(185), .y = Scaled(400), .layout = &kMerLayout},
    {.id = kHomunSkillListWnd, .make = MakeUI<UISkillListWnd, UISkillListWnd::kHomunculus>, .width = 280, .height = 216,
     .x = Centred(360), .y = Scaled(200), .layout = &kHomunSkillLayout},
    {.id = kMerSkillListWnd, .make = MakeUI<UISkillListWnd, UISkillListWnd::kMercenary>, .width = 280, .height = 216,
     .x = Centred(360), .y = Scaled(200), .layout = &kMerSkillLayout},
};
// clang-format on

}  // namespace

void RegisterCompanionWindows() { g_windowMgr.RegisterWindows(kRows); }

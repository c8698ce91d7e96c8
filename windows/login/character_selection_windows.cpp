/*
 * Describes the windows for choosing, creating and renaming characters and for the second password
 * in one table, and registers it with the window manager. Each row gives the size, position and
 * owner of a window. The optional functions `arrange` and `opened` adjust what a fixed row can't
 * express: the random place of the keypads, the width of the merged selection, and the keypad's
 * owner and layout.
 */
#include "windows/login/character_selection_windows.h"

#include <cstdlib>

#include "shell/character_list.h"
#include "ui/window_mgr.h"
#include "ui/window_types.h"
#include "windows/login/change_name_wnd.h"
#include "windows/login/make_char_wnd.h"
#include "windows/login/second_password_wnd.h"
#include "windows/login/sel_char_for_userver_wnd.h"
#include "windows/login/select_char_wnd.h"

namespace {

void BuildKeypad(UIWindow& window, bool) {
    // The rows name the normal character selection as the owner. If the merged selection is open,
    // the keypad belongs to that instead.
    if (UIWindow* const merged = g_windowMgr.GetWindow(kSelCharForUServerWnd)) window.SetOwner(merged);
    // The cast isn't checked at run time, so use this function only in rows whose window is a
    // `UISecondPasswordInputWnd` or derived from it.
    static_cast<UISecondPasswordInputWnd&>(window).Build(g_secondPwSeed);
}

// Returns a random coordinate in the second half of the available space. So the keypad opens in the lower
// right quarter of the screen, in a different position each time.
int GetRandomCoordinate(int room) {
    const int first = room / 2 + 1;
    // With a screen width of 1024 and a keypad width of 540, the room is 484, `first` is 243 and
    // the result lies between 243 and 483. With a room of 2 or less there is no range to choose
    // from, and the other branch avoids a remainder by zero. A keypad larger than the screen gets
    // 0.
    return room > first ? first + std::rand() % (room - first) : std::max(0, room / 2);
}
void PlaceKeypad(UIWindowRect& rect) {
    rect.x = GetRandomCoordinate(g_windowMgr.ScreenWidth() - rect.width);
    rect.y = GetRandomCoordinate(g_windowMgr.ScreenHeight() - rect.height);
}

void PlaceMergedSelection(UIWindowRect& rect) {
    // This replaces the width from the table and must come first, because the centred position
    // depends on it. A width of 700 on a screen of 1024 gives x = 162.
    rect.width = UISelCharForUServerWnd::GetNeededWidth();
    rect.x = (g_windowMgr.ScreenWidth() - rect.width) / 2;
}

// clang-format off
constexpr UIWindowRow kCharacterSelectionWindows[] = {
    {.id = kSelectCharWnd, .make = MakeUI<UISelectCharWnd>, .width = 576, .height = 358,
     .x = Centred(33), .y = Centred(65), .traits = kTakesArrows | kTakesDelete, .keyOrder = 12},
    {.id = kMakeCharWnd, .make = MakeUI<UIMakeCharWnd>, .width = 576, .height = 342,
     .x = Centred(33), .y = Centred(65)},
    {.id = kChangeNameWnd, .make = MakeUI<UIChangeNameWnd>, .width = 184, .height = 105,
     .x = Centred(260), .y = Centred(180), .owner = kSelectCharWnd},
    {.id = kSelCharForUServerWnd, .make = MakeUI<UISelCharForUServerWnd>, .width = 540, .height = 400,
     .x = {}, .y = Centred(40), .arrange = PlaceMergedSelection},
    {.id = kSecondPasswordInputWnd, .make = MakeUI<UISecondPasswordInputWnd>, .width = 540, .height = 365,
     .x = {}, .y = {}, .owner = kSelectCharWnd, .opened = BuildKeypad, .arrange = PlaceKeypad},
    {.id = kSecondPasswordEditWnd, .make = MakeUI<UISecondPasswordEditWnd>, .width = 540, .height = 365,
     .x = {}, .y = {}, .owner = kSelectCharWnd, .opened = BuildKeypad, .arrange = PlaceKeypad},
};
// clang-format on

}  // namespace

void RegisterCharacterSelectionWindows() { g_windowMgr.RegisterWindows(kCharacterSelectionWindows); }

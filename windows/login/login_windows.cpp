#include "windows/login/login_windows.h"

#include "ui/window_mgr.h"
#include "ui/window_types.h"
#include "windows/login/email_address_wnd.h"
#include "windows/login/loading_wnd.h"
#include "windows/login/login_wnd.h"
#include "windows/login/notice_confirm_wnd.h"
#include "windows/login/notice_wnd.h"
#include "windows/login/select_server_wnd.h"
#include "windows/login/wait_wnd.h"

namespace {

// The server list is 80 pixels taller than the login window. It is moved up by this distance, so that the
// lower edges of both windows are in the same position.
void MoveServerListUp(UIWindowRect& rect) { rect.y -= 80; }

// clang-format off
constexpr UIWindowRow kLoginWindows[] = {
    {.id = kSelectServerWnd,  .make = MakeUI<UISelectServerWnd>,  .width = 280, .height = 200, .x = Centred(185), .y = Scaled(300), .traits = kTakesArrows, .keyOrder = 9, .arrange = MoveServerListUp},
    {.id = kLoginWnd,         .make = MakeUI<UILoginWnd>,         .width = 280, .height = 120, .x = Centred(185), .y = Scaled(300)},
    {.id = kWaitWnd,          .make = MakeUI<UIWaitWnd>,          .width = 280, .height = 120, .x = Centred(185), .y = Scaled(300), .traits = kBlocksPlayer},
    {.id = kLoadingWnd,       .make = MakeUI<UILoadingWnd>,       .width = 240, .height = 15,  .x = Centred(220), .y = Centred(400), .traits = kIgnoresEscape},
    {.id = kNoticeWnd,        .make = MakeUI<UINoticeWnd>,        .width = 600, .height = 400, .x = Centred(33),  .y = Centred(40), .mayOpen = UINoticeWnd::HasNotices},
    {.id = kNoticeConfirmWnd, .make = MakeUI<UINoticeConfirmWnd>, .width = 280, .height = 120, .x = Centred(185), .y = Scaled(300)},
    {.id = kEmailAddressWnd,  .make = MakeUI<UIEmailAddressWnd>,  .width = 280, .height = 48,  .x = Centred(185), .y = Centred(180)},
};
// clang-format on

}  // namespace

void RegisterLoginWindows() { g_windowMgr.RegisterWindows(kLoginWindows); }

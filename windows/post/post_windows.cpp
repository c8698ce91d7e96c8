#include "windows/post/post_windows.h"

#include <algorithm>

#include "shell/mode_mgr.h"
#include "shell/packet_values.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_types.h"
#include "windows/post/auction_msg_wnd.h"
#include "windows/post/auction_wnd.h"
#include "windows/post/mail_list_wnd.h"
#include "windows/post/mail_view_wnd.h"

namespace {

// Asks the server to return the attachments of a mail that wasn't sent.
void OnMailListClosed() { Ask(kModeResetMailItems, kResetMail); }

// Moves these large windows onto the screen. On a small screen, their close buttons would be outside
// otherwise.
void KeepOnScreen(UIWindowRect& rect) {
    rect.x = std::clamp(rect.x, 0, std::max(0, g_windowMgr.ScreenWidth() - rect.width));
    rect.y = std::clamp(rect.y, 0, std::max(0, g_windowMgr.ScreenHeight() - rect.height));
}

// clang-format off
constexpr UIWindowRow kPostWindows[] = {
    {.id = kMailListWnd, .make = MakeUI<UIMailListWnd>, .width = 300, .height = 400,
     .x = Centred(100), .y = Scaled(100), .traits = kBlocksPlayer, .closed = OnMailListClosed,
     .mayOpen = UIMailListWnd::MayOpen, .arrange = KeepOnScreen},
    {.id = kMailViewWnd, .make = MakeUI<UIMailViewWnd>, .width = 300, .height = 400,
     .x = Centred(400), .y = Scaled(100), .traits = kBlocksPlayer,
     .mayOpen = UIMailListWnd::MayOpen, .arrange = KeepOnScreen},
    {.id = kAuctionWnd, .make = MakeUI<UIAuctionWnd>, .width = 550, .height = 300,
     .x = Centred(200), .y = Scaled(100), .traits = kBlocksPlayer, .closed = UIAuctionWnd::OnClosed, .arrange = KeepOnScreen},
    {.id = kAuctionMsgWnd, .make = MakeUI<UIAuctionMsgWnd>, .width = 236, .height = 161,
     .x = Centred(300), .y = Scaled(130), .owner = kAuctionWnd},
    {.id = kImgMenuWnd, .make = MakeUI<UIImgMenuWnd>, .width = 16, .height = 16,
     .x = Centred(200), .y = Scaled(300), .owner = kAuctionWnd},
};
// clang-format on

}  // namespace

void RegisterPostWindows() { g_windowMgr.RegisterWindows(kPostWindows); }

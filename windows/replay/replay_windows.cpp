/*
 * Describes the three replay windows in one table and hands it to the window manager. The playback
 * window passes its own width and height to `FromEnd`, so change these numbers together. The
 * recorder's height of 34 is that of its closed bar, `kBarHeight` in its own source.
 */
#include "windows/replay/replay_windows.h"

#include "ui/window_mgr.h"
#include "ui/window_types.h"
#include "windows/replay/replay_control_wnd.h"
#include "windows/replay/replay_rec_control_wnd.h"
#include "windows/replay/select_replay_data_wnd.h"

namespace {

// clang-format off
constexpr UIWindowRow kReplayWindows[] = {
    {.id = kSelectReplayDataWnd, .make = MakeUI<UISelectReplayDataWnd>, .width = 280, .height = 320,
     .x = Centred(180), .y = Centred(80), .traits = kTakesArrows, .keyOrder = 10},
    {.id = kReplayControlWnd, .make = MakeUI<UIReplayControlWnd>, .width = 197, .height = 138,
     .x = FromEnd(197), .y = FromEnd(138), .traits = kIgnoresEscape, .layer = UILayer::Lists},
    {.id = kReplayRECControlWnd, .make = MakeUI<UIReplayRECControlWnd>, .width = 194, .height = 34,
     .x = Centred(259), .y = Centred(230), .traits = kIgnoresEscape},
};
// clang-format on

}  // namespace

void RegisterReplayWindows() { g_windowMgr.RegisterWindows(kReplayWindows); }

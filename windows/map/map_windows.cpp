#include "windows/map/map_windows.h"

#include "session/map/memorial_dungeon.h"
#include "session/session.h"
#include "ui/window_mgr.h"
#include "windows/map/memorial_dun_wnd.h"
#include "windows/map/minimap_zoom_wnd.h"
#include "windows/map/vo_map_wnd.h"

namespace {

// Remembers whether the window of the dungeon was open, so that it is opened again on the next map. A change
// of the map closes all windows without calling `NoteDungeonClosed`, so `isShown` stays true then.
void NoteDungeonShown(UIWindow&, bool) { g_session.m_memorialDungeon.isShown = true; }
void NoteDungeonClosed() { g_session.m_memorialDungeon.isShown = false; }

// clang-format off
constexpr UIWindowRow kMapWindows[] = {
    {.id = kVoMapWnd, .make = MakeUI<UIVoMapWnd>, .width = 640, .height = 480,
     .x = Fixed(0), .y = Fixed(0), .arrange = UIVoMapWnd::Arrange},
    {.id = kMinimapZoomWnd, .make = MakeUI<UIMinimapZoomWnd>, .width = 12, .height = 24,
     .x = FromEnd(29), .y = Fixed(17), .traits = kIgnoresEscape},
    {.id = kMemorialDunWnd, .make = MakeUI<UIMemorialDunWnd>, .width = 200, .height = 150,
     .x = Fixed(0), .y = Fixed(310), .opened = NoteDungeonShown, .closed = NoteDungeonClosed,
     .mayOpen = UIMemorialDunWnd::HasDungeon, .arrange = UIMemorialDunWnd::Arrange},
};
// clang-format on

}  // namespace

void RegisterMapWindows() { g_windowMgr.RegisterWindows(kMapWindows); }

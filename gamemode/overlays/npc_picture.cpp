/*
 * Keeps one window in step with the picture stored in the game mode: a call of DrawNpcPicture
 * compares mode.m_illust with the picture shown last, then opens, fills, moves or closes the
 * window, or leaves it alone.
 */
#include "gamemode/overlays/npc_picture.h"

#include "gamemode/game_mode.h"
#include "gamemode/overlays/overlays.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "ui/window_types.h"

namespace {

void Place(UIWindow& window, PicturePlace place) {
    const int width = g_windowMgr.ScreenWidth(), height = g_windowMgr.ScreenHeight();
    // `left` shifts a window by half its width, which centres it on the x coordinate added to it.
    // On a screen 1024 wide, a window 400 wide at Right gets x = 1024 - 200 - 200 = 624.
    const int left = -window.Width() / 2, bottom = height - window.Height();
    switch (place) {
        case PicturePlace::Left: return window.Move(200 + left, bottom);
        case PicturePlace::Middle: return window.Move(width / 2 + left, bottom);
        case PicturePlace::Right: return window.Move(width - 200 + left, bottom);
        case PicturePlace::Titled:
        case PicturePlace::Framed: return window.Move(width / 2 + left, bottom / 2);
        default: window.Move(160 + left, 0);
    }
}

// A talk has begun before its picture comes: that must not hide what the player has to read and to press.
UIWindow* OpenBelowTalk() {
    UIWindow* const window = g_windowMgr.MakeWindow(kIllustWnd);
    for (UIWindow* other : g_windowMgr.GetWindows<UIWindow>()) {
        if (other->HasTrait(kHoldsPlayer)) g_windowMgr.MoveToTop(other);
    }
    return window;
}

}  // namespace

void DrawNpcPicture(CGameMode& mode) {
    static NpcPicture shown;  // stays in its window when the player comes to another map
    const NpcPicture& picture = mode.m_illust;
    if (picture.place == PicturePlace::None) {
        g_windowMgr.CloseWindow(kIllustWnd);
        return;
    }
    UIWindow* window = g_windowMgr.GetWindow(kIllustWnd);
    // An equal picture is skipped only while its window is open. If the window is gone, the same
    // picture opens it again.
    if (picture.name.empty() || (window != nullptr && picture == shown)) return;
    if (window == nullptr) window = OpenBelowTalk();
    if (window == nullptr) return;
    // Stored only once there is a window, so a failed attempt is repeated on the next call.
    shown = picture;
    const bool hasTitle = picture.place == PicturePlace::Titled;
    Ask(*window, kShowIllustration, picture.name, hasTitle,
        hasTitle || picture.place == PicturePlace::Framed);
    Place(*window, picture.place);
}

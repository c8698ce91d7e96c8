#include "gamemode/hud/npc_picture.h"

#include "gamemode/game_mode.h"
#include "gamemode/hud/hud.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "ui/window_types.h"

namespace {

void Place(UIWindow& window, PictureLayout place) {
    const int width = g_windowMgr.ScreenWidth(), height = g_windowMgr.ScreenHeight();
    const int left = -window.Width() / 2, bottom = height - window.Height();
    switch (place) {
        case PictureLayout::Left: return window.Move(200 + left, bottom);
        case PictureLayout::Middle: return window.Move(width / 2 + left, bottom);
        case PictureLayout::Right: return window.Move(width - 200 + left, bottom);
        case PictureLayout::Titled:
        case PictureLayout::Framed: return window.Move(width / 2 + left, bottom / 2);
        default: window.Move(160 + left, 0);
    }
}

// Opens the window below all dialogue windows. The conversation has begun before the picture arrives, and the
// picture must not cover what the player has to read and click.
UIWindow* OpenPictureBelowDialogue() {
    UIWindow* const window = g_windowMgr.MakeWindow(kIllustWnd);
    for (UIWindow* other : g_windowMgr.GetWindows<UIWindow>()) {
        if (other->HasTrait(kBlocksPlayer)) g_windowMgr.MoveToTop(other);
    }
    return window;
}

}  // namespace

void UpdateNpcPictureWindow(CGameMode& mode) {
    // Outlives the stay on a map, because the window stays open, too.
    static NpcPicture shown;
    const NpcPicture& picture = mode.m_illust;
    if (picture.place == PictureLayout::None) {
        g_windowMgr.CloseWindow(kIllustWnd);
        return;
    }
    UIWindow* window = g_windowMgr.GetWindow(kIllustWnd);
    if (picture.name.empty() || (window != nullptr && picture == shown)) return;
    if (window == nullptr) window = OpenPictureBelowDialogue();
    if (window == nullptr) return;
    shown = picture;
    const bool hasTitle = picture.place == PictureLayout::Titled;
    Ask(*window, kShowIllustration, picture.name, hasTitle,
        hasTitle || picture.place == PictureLayout::Framed);
    Place(*window, picture.place);
}

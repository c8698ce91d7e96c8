// Draws the dragged item or skill at the cursor.
#include "core/act_res.h"
#include "core/res_mgr.h"
#include "core/spr_res.h"
#include "gamemode/hud/hud.h"
#include "render/draw2d.h"
#include "render/mouse.h"
#include "ui/drag_record.h"
#include "ui/window_mgr.h"

void DrawDraggedIcon(CGameMode&) {
    if (g_drag.source == kDragNone) return;
    // While this window is open, the icon is hidden but the drag is left as it was, so the icon
    // returns if the window closes with the drag still set.
    const UIWindow* countWnd = g_windowMgr.GetWindow(kItemDropCntWnd);
    if (countWnd != nullptr && countWnd->IsShown()) return;
    // A drag without an icon name has no resources to load, so it is ended here.
    if (g_drag.iconName.empty()) {
        ClearDrag();
        return;
    }
    const auto* act = GetResMgr()->Get<CActRes>((g_drag.iconName + ".act").c_str());
    const auto* spr = GetResMgr()->Get<CSprRes>((g_drag.iconName + ".spr").c_str());
    DrawActFrame(static_cast<float>(g_mouse.X()), static_cast<float>(g_mouse.Y()), act, spr, 0, 0, 1, 0,
                 0xfaffffff);
}

// The player's statuses: a column of icons at the right edge of the screen, each with the time that is left.
#include "session/status_icons.h"

#include "effect/fx.h"
#include "effect/icons/icons.h"
#include "effect/screen_picture.h"
#include "ui/window_mgr.h"

namespace {

void PlaceIcon(CEffectPrim& icon, int column, int row) {
    constexpr int kRight = 32, kTop = 185, kColumnWidth = 45, kRowHeight = 35;
    icon.m_offset.x = static_cast<float>(g_windowMgr.ScreenWidth() - kRight - column * kColumnWidth);
    icon.m_offset.y = static_cast<float>(kTop + row * kRowHeight);
}

int CountRows() {
    constexpr int kTop = 150, kBottom = 50, kRowHeight = 35;
    const int room = g_windowMgr.ScreenHeight() - kBottom - kTop;
    return room > 0 ? (room + kRowHeight - 1) / kRowHeight : 1;
}

void ShowIcons(CVexEffect& fx) {
    constexpr float kHalfSize = 16;
    const int rows = CountRows();
    int place = 0;
    for (const ShownStatusIcon& status : ListStatusIcons()) {
        CEffectPrim& icon = Launch(fx, kStatusPicture);
        icon.m_flags = kScreenIsFixed;
        icon.m_duration = CVexEffect::kForever;
        icon.m_width = icon.m_height = kHalfSize;
        icon.m_mode = status.statusId;
        icon.SetTextures({status.image.c_str(), "effect\\white02.bmp"});
        PlaceIcon(icon, place / rows, place % rows);
        ++place;
    }
}

}  // namespace

// Its level asks for all icons anew.
void ProcessStatusIcons(CVexEffect& fx) {
    if (fx.GetFrame() != 0 && fx.m_level == 0) return;
    fx.m_level = 0;
    fx.ReleaseParts();
    ShowIcons(fx);
}

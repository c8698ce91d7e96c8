// The player's statuses: a column of icons at the right edge of the screen, each with the time that is left.
#include "session/skills/status_icons.h"

#include <algorithm>
#include <optional>

#include "effect/effect_helpers.h"
#include "effect/icons/icons.h"
#include "effect/screen_image.h"
#include "ui/window_mgr.h"

namespace {

struct StatusIcon {
    int status = 0;
};

// The corners go round from the top left, each with the matching corner of the texture.
void AddRectangle(float left, float top, float right, float bottom, std::uint32_t color, CTexture* texture) {
    AddScreenQuad({{left, top, 0, 0}, {right, top, 1, 0}, {right, bottom, 1, 1}, {left, bottom, 0, 1}}, color,
                  texture);
}

// Draws the icon, and beside it a strip that shows the time left. The strip is full at two minutes and more.
void DrawStatusIcon(CEffectPrim& prim, const Matrix&) {
    constexpr std::uint32_t kFrame = 0x993333ff, kFill = 0x99ffffff;
    constexpr int kFull = 120, kSecondsAPixel = 4, kLeast = 1, kMost = 31;
    constexpr float kHalfSize = 16;
    const float left = prim.m_offset.x - kHalfSize, right = prim.m_offset.x + kHalfSize;
    const float top = prim.m_offset.y - kHalfSize, bottom = prim.m_offset.y + kHalfSize;
    AddRectangle(left, top, right, bottom, prim.m_argb, prim.GetTexture(0));
    const std::optional<int> seconds = GetStatusSecondsLeft(prim.GetState<StatusIcon>().status);
    // A status without a known time keeps its icon but gets no strip.
    if (!seconds) return;
    // The number of pixels missing from the top of the strip. With 60 seconds left it is (120 -
    // 60) / 4 = 15; at 120 seconds or more it is held at 1, which leaves the frame's upper border
    // visible. At the limit of 31 the fill has no height left.
    const int gone = std::clamp((kFull - *seconds) / kSecondsAPixel, kLeast, kMost);
    AddRectangle(right + 3, top, right + 7, bottom, kFrame, prim.GetTexture(1));
    // Drawn after the frame and one pixel smaller on each side, so the frame shows as a border.
    AddRectangle(right + 4, top + static_cast<float>(gone), right + 6, bottom - 1, kFill, prim.GetTexture(1));
}
constexpr PrimType kStatusIcon{[](CEffectPrim& prim) { prim.UpdateAlpha(); }, DrawStatusIcon};

void PlaceIcon(CEffectPrim& icon, int column, int row) {
    constexpr int kRight = 32, kTop = 185, kColumnWidth = 45, kRowHeight = 35;
    // Column 0 is centred 32 pixels from the right edge, and further columns go to the left.
    icon.m_offset.x = static_cast<float>(g_windowMgr.ScreenWidth() - kRight - column * kColumnWidth);
    icon.m_offset.y = static_cast<float>(kTop + row * kRowHeight);
}

void LaunchStatusIcons(CVexEffect& fx) {
    const int rows = CountStatusIconRows(g_windowMgr.ScreenHeight());
    int place = 0;
    for (const ShownStatusIcon& status : ListStatusIcons()) {
        CEffectPrim& icon = LaunchPrim(fx, kStatusIcon);
        icon.m_duration = CVexEffect::kForever;
        icon.GetState<StatusIcon>().status = status.statusId;
        icon.SetTextures({status.image.c_str(), "effect\\white02.bmp"});
        // Fills a column from top to bottom before the next: with 5 rows, place 7 is column 1, row
        // 2. The number of rows has to be at least 1, as it is the divisor.
        PlaceIcon(icon, place / rows, place % rows);
        ++place;
    }
}

}  // namespace

void ProcessStatusIcons(CVexEffect& fx) {
    if (!IsAtFrame(fx, 0)) return;
    // The old icons have to go first, or the new column would be drawn over them.
    fx.ReleaseParts();
    LaunchStatusIcons(fx);
}

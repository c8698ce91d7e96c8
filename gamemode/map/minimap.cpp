/*
 * Draws a square cut-out of the map's image around the player, and the icons on top of it. An
 * icon's cell is first turned into a point in the image of the whole map, then into a screen
 * position, and is finally clamped to the square. The cut-out is worked out anew from the player's
 * position and the zoom option for the image and for each icon, so they only match while neither
 * changes during a frame. The image is drawn first, then the player's arrow, the boss and the
 * other marks.
 */
#include "gamemode/map/minimap.h"

#include <algorithm>
#include <cmath>

#include "core/attr_res.h"
#include "core/error_msg.h"
#include "core/text_utils.h"
#include "gamemode/game_mode.h"
#include "gamemode/map/map_marks.h"
#include "render/draw2d.h"
#include "render/texts/format_text.h"
#include "render/texture.h"
#include "session/options.h"
#include "session/session.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

constexpr float kSize = 128;  // The width and height, in pixels.
constexpr float kMargin = 16;
constexpr float kMapDepth = 0.0998f;  // Behind the icons.

struct MapPoint {
    float x, y;  // In pixels, in the image of the whole map or on the screen.
};

struct UvRect {
    float left, top, right, bottom;  // From 0 to 1.
    float Width() const { return right - left; }
};

// Asks for the width on each call, so the minimap follows a change of the screen size. With a
// width of 1024, the left edge is at 1024 - 16 - 128 = 880.
float GetLeft() { return static_cast<float>(g_renderer->GetWidth()) - kMargin - kSize; }

// Returns the position of a cell in the image of the map. A map that isn't square lies in the centre of the
// image, with margins at its shorter sides.
MapPoint CellToMapPicture(const Cell& cell) {
    const C3dAttr& grid = GetMapGrid();
    // At least 1, so that an empty grid doesn't lead to a division by zero.
    const float width = static_cast<float>(std::max(grid.GetWidth(), 1));
    const float height = static_cast<float>(std::max(grid.GetHeight(), 1));
    const float scale = kSize / std::max(width, height);
    // Cells count upwards but pixels downwards, so y is subtracted from the lower edge of the map.
    // With 200 x 100 cells, the scale is 0.64 and the map is 64 pixels high, with margins of 32.
    // Cell (0, 0) then lies at (0, 96), and cell (100, 50) at (64, 64).
    return {(kSize - width * scale) / 2 + static_cast<float>(cell.x) * scale,
            (kSize + height * scale) / 2 - static_cast<float>(cell.y) * scale};
}

// Returns the visible part of the map. The player is in its centre, except near the edges of the image.
UvRect GetVisiblePart() {
    const Vec3& player = GetWorld()->GetPlayer()->m_pos;
    const MapPoint middle = CellToMapPicture(ConvertToCell(player.x, player.z));
    // The share of the image that is visible, from the whole at zoom 1 to a quarter of each side
    // at zoom 4. The limit of 1 also keeps `1 - size` below from becoming negative, which
    // `std::clamp` couldn't take as an upper bound.
    const float size = 1 / std::clamp(g_session.m_options.minimapZoom, 1.0f, 4.0f);
    // At zoom 2, a player at x = 64 gets 0.5 - 0.25 = 0.25 as the left edge. At x = 16 the result
    // would be -0.125, so the part stops at 0 and the player is no longer in its centre.
    const float left = std::clamp(middle.x / kSize - size / 2, 0.0f, 1 - size);
    const float top = std::clamp(middle.y / kSize - size / 2, 0.0f, 1 - size);
    return {left, top, left + size, top + size};
}

// Dividing by the width enlarges the distance by the zoom, and suits both axes because the visible
// part is square. At zoom 2 with a left edge of 0.25, x = 64 becomes (64 - 32) / 0.5 = 64 pixels
// from the minimap's left edge. Cells outside the visible part give points outside the square.
MapPoint CellToScreen(const Cell& cell) {
    const UvRect shown = GetVisiblePart();
    const MapPoint point = CellToMapPicture(cell);
    return {GetLeft() + (point.x - shown.left * kSize) / shown.Width(),
            kMargin + (point.y - shown.top * kSize) / shown.Width()};
}

// The numbers are part of the arrows' file names, so they must not be changed on their own.
enum Side { kInside = 0, kLeftSide = 1, kRightSide = 2, kTopSide = 3, kBottomSide = 4 };

// Moves the point so that the icon lies on the minimap. Returns at which side the point was outside, or
// `kInside`.
Side ClampToMinimap(MapPoint& point, float halfSize) {
    // The limits are moved inwards by half the icon, so a point counts as outside as soon as its
    // icon would cross the edge.
    const float left = GetLeft() + halfSize, right = GetLeft() + kSize - halfSize;
    const float top = kMargin + halfSize, bottom = kMargin + kSize - halfSize;
    Side side = kInside;
    if (point.y < top) side = kTopSide;
    if (point.y > bottom) side = kBottomSide;
    // Checked after top and bottom, so that left or right wins if the point is beyond a corner.
    if (point.x < left) side = kLeftSide;
    if (point.x > right) side = kRightSide;
    point = {std::clamp(point.x, left, right), std::clamp(point.y, top, bottom)};
    return side;
}

ScreenRect BoxAround(const MapPoint& point, int halfWidth, int halfHeight) {
    // Cuts off fractions, so that the edges of the box lie on whole pixels.
    const float x = std::trunc(point.x), y = std::trunc(point.y);
    const float wide = static_cast<float>(halfWidth), high = static_cast<float>(halfHeight);
    return {x - wide, y - high, x + wide, y + high};
}

ScreenRect Grow(const ScreenRect& box, float left, float top, float right, float bottom) {
    return {box.left - left, box.top - top, box.right + right, box.bottom + bottom};
}

// Draws a triangle that points up. `at` is its centre.
void DrawTriangle(const MapPoint& at, int size, std::uint32_t color) {
    // These proportions give equal sides with `at` as the centre of gravity. For size 5, the tip
    // is 10 pixels above it, the base 5 below, and the base reaches about 8.7 to each side.
    const float high = static_cast<float>(size), wide = std::sqrt(3.0f) * high;
    // The record takes four vertices, so the second corner is repeated as the last.
    const MapPoint corners[4] = {{at.x, at.y - 2 * high},
                                 {at.x - wide, at.y + high},
                                 {at.x + wide, at.y + high},
                                 {at.x - wide, at.y + high}};
    RenderPrim* record = g_renderer->AllocRP();
    record->texture = nullptr;
    for (int i = 0; i < 4; ++i) {
        TLVertex& vertex = record->vertices[i];
        vertex = {};
        vertex.x = corners[i].x, vertex.y = corners[i].y;
        vertex.z = kScreenDepth, vertex.rhw = 1;
        vertex.diffuse = color;
    }
    g_renderer->AddRP(record, kRenderBlended | kRenderOverlay);
}

void DrawRotatedPicture(const ScreenRect& box, const MinimapIcon& icon, CTexture* texture) {
    const int angle = 180 - static_cast<int>(GetWorld()->GetPlayer()->m_rotation);
    // A dark, translucent copy, slightly larger and turned by the same angle, forms a border. It
    // has to be drawn before the picture that covers its middle.
    DrawQuad2D(Grow(box, 2, 2, 2, 4), angle, kScreenDepth, 0x77333333, texture);
    DrawQuad2D(box, angle, kScreenDepth, icon.color, texture);
}

}  // namespace

void DrawMinimap(CGameMode& mode) {
    if (g_windowMgr.GetWindow(kMinimapZoomWnd) == nullptr) return;
    const std::string picture = "유저인터페이스\\map\\" + WithoutExtension(mode.GetWorldFile()) + ".bmp";
    const UvRect shown = GetVisiblePart();
    const HideErrors hide;  // Not every map has an image.
    // The square on the screen keeps its size. Only the texture coordinates change with the zoom
    // and the player's position.
    DrawQuad2D({GetLeft(), kMargin, GetLeft() + kSize, kMargin + kSize}, 0, kMapDepth, 0xffffffff,
               g_texMgr.GetTexture(picture.c_str()), {shown.left, shown.top, shown.right, shown.bottom});

    const Vec3& player = GetWorld()->GetPlayer()->m_pos;
    DrawMinimapIcon({ConvertToCell(player.x, player.z), 5, "유저인터페이스\\map\\map_arrow.bmp",
                     MinimapIcon::kTurnedPicture, 0xffffffff});
    if (mode.m_mapSettings.bossCell) {
        // The colour can stay 0, because icons of this kind are drawn in white, which leaves their
        // picture unchanged.
        DrawMinimapIcon({*mode.m_mapSettings.bossCell, 6, "유저인터페이스\\map\\bossmonster.bmp",
                         MinimapIcon::kEdgePicture, 0, true});
    }
    DrawMinimapMarks(mode);
    DrawCompassMarks(mode);
}

void DrawMinimapIcon(const MinimapIcon& icon) {
    // Negative coordinates mean that there is no position to show.
    if (icon.cell.x < 0 || icon.cell.y < 0) return;
    MapPoint at = CellToScreen(icon.cell);
    const Side side = ClampToMinimap(at, static_cast<float>(icon.halfSize));
    if (side != kInside && !icon.staysAtEdge) return;

    const ScreenRect box = BoxAround(at, icon.halfSize, icon.halfSize);
    // `side` is from 1 to 4 here, which selects one of four arrow images. The arrow takes the
    // icon's size but not its colour.
    if (side != kInside && icon.kind != MinimapIcon::kEdgePicture) {
        const std::string arrow = FormatText("유저인터페이스\\basic_interface\\quest_arrow%d.bmp", int{side});
        DrawQuad2D(box, 0, kScreenDepth, 0xffffffff, g_texMgr.GetTexture(arrow.c_str()));
        return;
    }
    // Shapes need no picture. They are drawn without a texture, in their colour alone.
    CTexture* texture = icon.picture.empty() ? nullptr : g_texMgr.GetTexture(icon.picture.c_str());
    switch (icon.kind) {
        case MinimapIcon::kTriangle:
            // The larger white triangle comes first, so that its rim remains visible as a border.
            DrawTriangle(at, icon.halfSize + 1, 0xaaffffff);
            DrawTriangle(at, icon.halfSize, icon.color);
            break;
        case MinimapIcon::kSquare:
            DrawQuad2D(Grow(box, 1, 1, 1, 1), 0, kScreenDepth, 0x99ffffff, nullptr);
            DrawQuad2D(box, 0, kScreenDepth, icon.color, nullptr);
            break;
        case MinimapIcon::kCross:
            // Two crossing bars. With a half size of 2, they measure 16 x 4 and 4 x 16 pixels.
            DrawQuad2D(BoxAround(at, 4 * icon.halfSize, icon.halfSize), 0, kScreenDepth, icon.color, nullptr);
            DrawQuad2D(BoxAround(at, icon.halfSize, 4 * icon.halfSize), 0, kScreenDepth, icon.color, nullptr);
            break;
        case MinimapIcon::kTurnedPicture: DrawRotatedPicture(box, icon, texture); break;
        // Covers `kPicture` and `kEdgePicture`, for which `icon.color` has no effect.
        default: DrawQuad2D(box, 0, kScreenDepth, 0xffffffff, texture); break;
    }
}

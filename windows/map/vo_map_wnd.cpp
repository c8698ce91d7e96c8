/*
 * Shows the world map over the whole screen, with the places of the party members, the names of
 * all maps or the monsters. `OnProcess` rebuilds the marks when the party changes, and
 * `OnMouseHover` finds the map and the mark under the cursor. The picture has two layers: `OnDraw`
 * puts outlines and texts on the window's surface, and `DrawCustomBackground` draws images and
 * coloured areas behind it. `OnDraw` also calculates `m_preview` and `m_memberBox`, which the
 * background needs to fill the same places.
 */
#include "windows/map/vo_map_wnd.h"

#include <algorithm>

#include "core/file.h"
#include "core/lua_state.h"
#include "core/text_utils.h"
#include "render/draw2d.h"
#include "render/texture.h"
#include "session/chat/chat_state.h"
#include "session/map/map_tables.h"
#include "session/party/party.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "shell/mode_mgr.h"
#include "ui/controls/button.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/chat/typed_line.h"

namespace {

constexpr char kPictures[] = "유저인터페이스\\";
constexpr int kPreviewSize = 130;
constexpr TextColor kOwnColor = Rgb(0xf0, 0x80, 0x80);
// The highest byte is the opacity. 0x66 is 102 of 255, so 40 percent, and the map remains visible
// below the colour.
constexpr std::uint32_t kShade = 0x66000000;

// The colours of the marked maps. If there are more maps, the colours are repeated.
constexpr std::uint32_t kMarkColors[] = {0x66dc143c, 0x66ffa500, 0x66ffff00, 0x66adff2f,
                                         0x6600bfff, 0x66483d8b, 0x669400d3, 0x66ff1493,
                                         0x66fff5ee, 0x66f5fffa, 0x66f0f8ff, 0x66778899};

// The edges don't count as inside, so a point on the common edge of two neighbouring maps belongs
// to neither.
bool IsInside(const MapRect& rect, int x, int y) {
    return x > rect.x0 && x < rect.x1 && y > rect.y0 && y < rect.y1;
}

std::string GetCurrentMapName() { return WithoutExtension(Ask(kModeGetWorldFile)); }

// Takes the map's name without its extension, because the server and `mapPosTable` may use different
// extensions for the same map.
const MapRect* FindMapRect(const std::string& map) {
    const auto& places = g_session.m_tables.mapPosTable.all;
    // For the map "abc", the search begins at "abc." and finds "abc.gat" as well as "abc.rsw". If
    // the map isn't in the table, it ends at the entry of another map, which the comparison below
    // rejects.
    const auto place = places.lower_bound(map + '.');
    return place != places.end() && WithoutExtension(place->first) == map ? &place->second : nullptr;
}

void DrawPicture(const MapRect& rect, std::uint32_t argb, const std::string& name) {
    DrawQuad2D({static_cast<float>(rect.x0), static_cast<float>(rect.y0), static_cast<float>(rect.x1),
                static_cast<float>(rect.y1)},
               0, kScreenDepth, argb, g_texMgr.GetTexture((kPictures + name).c_str()));
}

void FillMapRect(const MapRect& rect, std::uint32_t argb) {
    DrawScreenRect(rect.x0, rect.y0, rect.x1 - rect.x0, rect.y1 - rect.y0, argb);
}

}  // namespace

void UIVoMapWnd::Arrange(UIWindowRect& rect) {
    rect = {0, 0, g_windowMgr.ScreenWidth(), g_windowMgr.ScreenHeight()};
}

void UIVoMapWnd::OnCreate(int width, int height) {
    struct Button {
        const char* name;
        int id, x, y;
        const char* key;
    };
    for (const auto& [name, id, x, y, key] : {Button{"view", kIdMapNames, width - 30, 0, "Alt"},
                                              {"close", kIdClose, width - 15, 0, "ctrl+`"},
                                              {"mob", kIdMapMonsters, width - 48, height - 50, "Tab"}}) {
        const std::string base = kPictures + ("basic_interface\\world_" + std::string(name));
        AddBitmapButton(this, id, x, y, base + "_off.bmp", base + "_on.bmp", base + "_on.bmp", key);
    }
    ScaleWorldMapMarks();
    OnProcess();
}

void UIVoMapWnd::OnProcess() {
    // The rest runs only when the revision of the member list has changed, because it discards
    // what the mouse has selected.
    if (!m_shown.UpdateIfChanged(g_session.m_party.members.Revision())) return;
    m_hoveredMap.clear();
    m_preview.reset();
    m_memberBox.reset();
    // A change in the party leads from the names back to the party's view, but the view of the
    // monsters stays.
    if (m_view == View::Names) m_view = View::Party;
    MarkMaps();
    Invalidate();
}

// Marks the maps on which members of the party are. Without a party, marks the player's own map.
void UIVoMapWnd::MarkMaps() {
    m_marked.clear();
    // The index refers to `m_marked`, so it is invalid once the list has been cleared.
    m_hoveredMark = -1;
    if (g_session.m_party.members.IsEmpty()) return MarkMap(GetCurrentMapName(), g_session.GetCharName());
    for (const PartyMemberInfo& member : g_session.m_party.members) {
        if (member.accountId != 0 && member.isOnline) MarkMap(WithoutExtension(member.mapName), member.name);
    }
}

// Keeps one entry for each map, so members on the same map share a mark and a colour. A map
// without a place in `mapPosTable` gets no mark.
void UIVoMapWnd::MarkMap(const std::string& map, const std::string& member) {
    const auto marked = std::ranges::find(m_marked, map, &MarkedMap::name);
    if (marked != m_marked.end()) {
        marked->members.push_back(member);
    } else if (const MapRect* place = FindMapRect(map)) {
        m_marked.push_back({map, ScaleWorldMapRect(*place), {member}});
    }
}

// Choosing the view that is already shown leads back to the party's view.
void UIVoMapWnd::ToggleView(View view) {
    m_view = m_view == view ? View::Party : view;
    Invalidate();
}

void UIVoMapWnd::OnCommand(const UICommand& command) {
    switch (command.id) {
        case kIdMapNames: ToggleView(View::Names); break;
        case kIdMapMonsters: ToggleView(View::Monsters); break;
        default: UIFrameWnd::OnCommand(command);
    }
}

// --- Mouse input

// This is called in every frame, so it also works if the window opens under a cursor that doesn't move.
void UIVoMapWnd::OnMouseHover(int x, int y) {
    const auto mark =
        std::ranges::find_if(m_marked, [x, y](const MarkedMap& map) { return IsInside(map.rect, x, y); });
    const int hovered = mark == m_marked.end() ? -1 : static_cast<int>(mark - m_marked.begin());
    // `std::exchange` stores the new index and returns the old one for the comparison.
    const bool isOtherMark = std::exchange(m_hoveredMark, hovered) != hovered;
    // `HoverMap` must be the first operand. Behind `isOtherMark` it would be skipped whenever the
    // mark changes, and `m_hoveredMap` would keep its old value.
    if (HoverMap(x, y) || isOtherMark) Invalidate();
}

// Searches in two steps, first for the region under the cursor, then for a map in this region.
// Returns whether the result differs from the previous one. Leaving a map for an empty place also
// counts as a change, since the name is cleared first.
bool UIVoMapWnd::HoverMap(int x, int y) {
    const std::string before = std::exchange(m_hoveredMap, {});
    const MapPosTable& table = g_session.m_tables.mapPosTable;
    const auto region = std::ranges::find_if(
        table.groupRects, [x, y](const auto& entry) { return IsInside(entry.second, x, y); });
    if (region != table.groupRects.end()) {
        for (const auto& [name, rect] : table.groups[region->first]) {
            if (!IsInside(rect, x, y)) continue;
            m_hoveredMap = name;
            m_hoveredRect = rect;
            break;
        }
    }
    return m_hoveredMap != before;
}

// Only game operators have the file xofyldas.lub. When they click a map, this sends a chat command, and the
// server takes them there. If the Lua variable `SaveToMacroLine` contains the number of a chat shortcut, the
// command also becomes the text of this shortcut.
void UIVoMapWnd::OnLBtnDown(int, int) {
    if (m_hoveredMap.empty() || !FileExists("xofyldas.lub")) return;
    // The table's names can have another extension, so it is replaced: "abc.rsw" gives "/mm
    // abc.gat".
    const std::string command = "/mm " + WithoutExtension(m_hoveredMap) + ".gat";
    SubmitCommandLine(command);
    const int line = g_session.m_lua->GetGlobalNumber("SaveToMacroLine");
    auto& shortcuts = g_session.m_chat.shortcutTexts;
    if (line >= 0 && line < static_cast<int>(shortcuts.size())) shortcuts[line] = command;
}

// --- Outlines and texts on the window's surface

void UIVoMapWnd::OnDraw() {
    ClearAll(kTransparentFill);
    // Only `DrawMembers` sets the box again, so its shade disappears as soon as no members are
    // listed.
    m_memberBox.reset();
    if (m_view == View::Names) DrawAllNames();
    if (m_view == View::Party) DrawMarkedMaps();
    // The preview has to be drawn before the members, because their box is placed beside
    // `m_preview`.
    if (!m_hoveredMap.empty()) DrawPreview();
    if (m_view == View::Party && m_hoveredMark >= 0 && m_preview) DrawMembers(m_marked[m_hoveredMark]);
}

void UIVoMapWnd::DrawAllNames() {
    for (const auto& region : g_session.m_tables.mapPosTable.groups) {
        // Names are written alternately at the upper and the lower edge, so that those of neighbouring maps
        // don't overlap.
        bool isAbove = true;
        for (const auto& [name, rect] : region) {
            DrawRoundBox(rect.x0, rect.y0, rect.x1 - rect.x0, rect.y1 - rect.y0, Rgb(0xbc, 0x8f, 0x8f));
            const std::string text = WithoutExtension(name);
            // Centres the name: between 100 and 160, a text 40 pixels wide starts at (100 + 160 -
            // 40) / 2 = 110.
            DrawString((rect.x0 + rect.x1 - GetTextWidth(text, 0, 10)) / 2,
                       isAbove ? rect.y0 + 2 : rect.y1 - 12, text, 0, 10, kWhite);
            isAbove = !isAbove;
        }
    }
}

void UIVoMapWnd::DrawMarkedMaps() {
    const std::string current = GetCurrentMapName();
    const auto draw = [this](const MapRect& rect, int y, const char* text, TextColor color,
                             TextColor outline) {
        DrawStringOutline((rect.x0 + rect.x1 - GetTextWidth(text, 0, 12, true)) / 2, y, text, color, outline,
                          0, 12, true);
    };
    for (const auto& [name, rect, members] : m_marked) {
        DrawRoundBox(rect.x0, rect.y0, rect.x1 - rect.x0, rect.y1 - rect.y0, kWhite);
        draw(rect, rect.y0 + 2, name.c_str(), kWhite, kBlack);
        if (name == current) DrawStar((rect.x0 + rect.x1) / 2, rect.y0 + 23);
    }
}

// Draws a star with five points. It consists of triangles, because most code pages contain no star. Each
// triangle reaches from the centre to two points that aren't neighbours.
void UIVoMapWnd::DrawStar(int x, int y) {
    // The points are listed clockwise for a size of 20. `draw` scales them and joins each point to
    // the next but one, so 0 to 2, 1 to 3, and 4 to 1.
    constexpr int kPoints[5][2] = {{0, -20}, {19, -6}, {12, 16}, {-12, 16}, {-19, -6}};
    const auto draw = [&](int size, TextColor color) {
        for (int i = 0; i < 5; ++i) {
            const auto& from = kPoints[i];
            const auto& to = kPoints[(i + 2) % 5];
            DrawTriangle(x, y, x + from[0] * size / 20, y + from[1] * size / 20, x + to[0] * size / 20,
                         y + to[1] * size / 20, color);
        }
    };
    // The larger white star comes first, so that its rim remains visible around the smaller one.
    draw(9, kWhite);
    draw(6, kOwnColor);
}

void UIVoMapWnd::DrawPreview() {
    const MapRect& map = m_hoveredRect;
    DrawRoundBox(map.x0, map.y0, map.x1 - map.x0, map.y1 - map.y0, kWhite);
    // 140 is the size of the preview plus a gap of 10. In a window 1024 pixels wide, a map that
    // ends at 800 has its preview at 810. For a map that ends at 900, 1040 would be too far right,
    // so the preview moves to the left of the map.
    const int x = map.x1 + 140 > m_width ? map.x0 - 140 : map.x1 + 10;
    const int y = map.y0 + 140 > m_height ? m_height - kPreviewSize : map.y0 + 10;
    m_preview = {x, y, x + kPreviewSize, y + kPreviewSize};
    // The surface lies in front of the images, so outlines and names drawn here earlier would
    // cover the preview's picture.
    ClearRect(kTransparentFill, x, y, x + kPreviewSize, y + kPreviewSize);
    DrawStringOutline(x + 3, y + 115, WithoutExtension(m_hoveredMap), kWhite, Rgb(0x5c, 0x5c, 0x5c), 0, 12,
                      true);
    DrawStringOutline(x + 3, y + 3, GetMapDisplayName(m_hoveredMap), Rgb(255, 0xd2, 0), kBlack, 0, 12, true);
}

// Lists the party members on the map, in a box beside the preview of the map.
void UIVoMapWnd::DrawMembers(const MarkedMap& map) {
    constexpr int kMargin = 5, kGap = 10;
    const int line = GetTextHeight(" ", 0, 12, true) + 3;
    int widest = 0;
    for (const std::string& member : map.members)
        widest = std::max(widest, GetTextWidth(member, 0, 12, true));
    // The texts start 5 pixels below the top, and each line includes 3 pixels of spacing. Adding 7
    // therefore leaves 5 pixels below the last text too.
    const int width = widest + 2 * kMargin, height = line * static_cast<int>(map.members.size()) + 7;
    // If the preview is on the left of the map, the box goes to the left of the preview, so that
    // it doesn't cover the map.
    const bool isLeft = m_preview->x1 < map.rect.x1;
    int x = isLeft ? m_preview->x0 - kGap - width : m_preview->x1 + kGap;
    int y = isLeft ? m_preview->y0 : m_preview->y0 + kTitleHeight;
    if (x + width > m_width) {
        // There is no room on the right, so the box moves to the left of the map. Its width is
        // `widest` + 10, which leaves a gap of 10 pixels.
        x = map.rect.x0 - widest - 20;
        y = m_preview->y0;
    }
    // A long list is moved up until it ends at the lower edge of the window.
    if (y + height > m_height) y = m_height - height;
    m_memberBox = {x, y, x + width, y + height};
    const std::string own = g_session.GetCharName();
    int textY = y + kMargin;
    for (const std::string& member : map.members) {
        DrawStringOutline(x + kMargin, textY, member, member == own ? kOwnColor : kWhite, kBlack, 0, 12,
                          true);
        textY += line;
    }
    DrawRoundBox(x, y, width, height, kWhite);
}

// --- Images and coloured areas behind the surface

void UIVoMapWnd::DrawCustomBackground() {
    constexpr std::uint32_t kAsItIs = 0xffffffff;
    DrawPicture({0, 0, m_width, kTitleHeight}, kAsItIs, "titlebarmap.bmp");
    DrawPicture({0, kTitleHeight, m_width, m_height}, kAsItIs,
                m_view == View::Monsters ? "worldmap_mob.bmp" : "worldmap.bmp");
    if (m_view == View::Party) {
        // The colour depends on the position in `m_marked`. There are 12 colours, so the
        // thirteenth map has the same one as the first.
        for (std::size_t i = 0; i < m_marked.size(); ++i)
            FillMapRect(m_marked[i].rect, kMarkColors[i % std::size(kMarkColors)]);
    }
    // `m_preview` keeps its last place when the cursor leaves a map, so the name has to be checked
    // as well.
    if (!m_hoveredMap.empty() && m_preview) {
        // The dark area is filled before the picture, so it lies behind it and doesn't dim it.
        FillMapRect(*m_preview, 0x88000000);
        DrawPicture(*m_preview, kAsItIs, "map\\" + WithoutExtension(m_hoveredMap) + ".bmp");
        if (m_view != View::Monsters) FillMapRect(m_hoveredRect, kShade);
    }
    if (m_memberBox) FillMapRect(*m_memberBox, kShade);
}

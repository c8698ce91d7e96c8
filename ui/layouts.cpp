/*
 * Keeps window geometry in two stores: full layouts, one for each registered row, and bare
 * positions by window id. Rows have to be registered before `Load`, which fills in existing
 * entries and creates none. `Load` takes the numbers as they are, and `MakeValid` later fits a
 * layout to the screen. `Load` and `Save` go through the same `ForEach` helpers, so the names they
 * read and write can't drift apart.
 */
#include "ui/layouts.h"

#include <algorithm>
#include <limits>

#include "platform/settings.h"
#include "shell/client_info.h"
#include "shell/mode_mgr.h"
#include "ui/chat.h"
#include "ui/frame_window.h"
#include "ui/window_mgr.h"

namespace {

std::string GetLayoutKey() { return g_clientInfo.registryKey + "\\UIRectInfo"; }

// Leaves `value` alone if the setting doesn't exist, so whatever the caller put there beforehand
// acts as the default.
void LoadNumber(const std::string& name, int& value) {
    if (const auto number = platform::UserSettings().GetNumber(GetLayoutKey(), name))
        value = static_cast<std::int32_t>(*number);
}

void SaveNumber(const std::string& name, int value) {
    platform::UserSettings().SetNumber(GetLayoutKey(), name, value);
}

// Calls `move` with the name and the value of each setting of a window. `move` either loads or saves the
// value.
template <typename Info, typename Move>
void ForEachValue(Info& info, Move move) {
    const std::string name = info.row->name;
    move(name + ".X", info.x);
    move(name + ".Y", info.y);
    move(name + ".W", info.w);
    move(name + ".H", info.h);
    move(name + ".ORGHEIGHT", info.expandedHeight);
    // The first null name ends the list, so a row must not leave gaps: a name after a null would
    // be neither loaded nor saved. The names are appended without a dot.
    for (std::size_t i = 0; i < info.extra.size() && info.row->extras[i] != nullptr; ++i)
        move(name + info.row->extras[i], info.extra[i]);
}

template <typename Move>
void ForEachCoordinate(int windowId, std::pair<int, int>& place, Move move) {
    const std::string name = "WINDOW" + std::to_string(windowId);
    move(name + ".X", place.first);
    move(name + ".Y", place.second);
}

}  // namespace

// The second condition keeps a window whose full height equals the title bar from counting as
// minimised.
bool WndInfo::IsMinimized() const { return h == UIFrameWnd::kTitleHeight && h != expandedHeight; }

// Judges `expandedHeight` rather than `h`, because a minimised window has only the height of its
// title bar. A row's own function overrides the other rules, and a `validW` or `validH` of 0
// stands for the default size.
bool WndInfo::HasValidSize() const {
    if (row->isSizeValid != nullptr) return row->isSizeValid(w, expandedHeight);
    const int validW = row->validW != 0 ? row->validW : row->w;
    const int validH = row->validH != 0 ? row->validH : row->h;
    return row->sizeRule == WndInfoRow::kExactly ? w == validW && expandedHeight == validH
                                                 : w >= validW && expandedHeight >= validH;
}

void WndInfo::MakeValid() {
    const int screenWidth = g_windowMgr.ScreenWidth(), screenHeight = g_windowMgr.ScreenHeight();
    // Read this first, because the lines below change the heights that `IsMinimized` compares.
    const bool wasMinimized = IsMinimized();
    if (!wasMinimized) expandedHeight = h;
    // Width and height are replaced together, even if only one of them is wrong.
    if (!HasValidSize() || w > screenWidth || expandedHeight > screenHeight) {
        w = row->w;
        expandedHeight = row->h;
    }
    h = wasMinimized ? UIFrameWnd::kTitleHeight : expandedHeight;
    if (x < 0 || y < 0 || x >= screenWidth || y >= screenHeight) {
        x = row->x.GetPositionOnScreen(screenWidth, 640);
        y = row->y.GetPositionOnScreen(screenHeight, 480);
    }
    // Taking the maximum last puts a window that is wider than the screen at 0 instead of a
    // negative position. Otherwise the window is pushed back inside: on a screen 1024 wide, a
    // window 280 wide at 900 moves to 744.
    x = std::max(0, std::min(x, screenWidth - w));
    y = std::max(0, std::min(y, screenHeight - h));
}

void WndInfo::SetDefault() {
    x = row->x.GetPositionOnScreen(g_windowMgr.ScreenWidth(), 640);
    y = row->y.GetPositionOnScreen(g_windowMgr.ScreenHeight(), 480);
    w = row->w;
    h = expandedHeight = row->h;
    extra = row->extraDefaults;
}

void UILayouts::Register(const WndInfoRow& row) {
    if (Find(row.name) != nullptr) return;
    // Only a pointer to the row is kept, so the row must live as long as the layouts. It has to be
    // set before `SetDefault`, which reads it.
    m_layouts.emplace_back().row = &row;
    m_layouts.back().SetDefault();
}

WndInfo* UILayouts::Find(std::string_view name) {
    const auto info = std::ranges::find_if(m_layouts, [&](const WndInfo& i) { return name == i.row->name; });
    return info == m_layouts.end() ? nullptr : &*info;
}

void UILayouts::SavePosition(const UIWindow& window) {
    // Windows of the login have fixed positions. The chat windows, which are the only ones with the trait
    // `kStaysOnMapChange`, save their positions in the settings of the chat.
    if (g_modeMgr.HasGameMode() && g_windowMgr.FindRow(window.Id()) != nullptr &&
        !window.HasTrait(kStaysOnMapChange))
        m_places[window.Id()] = {window.X(), window.Y()};
}

void UILayouts::RestorePosition(UIWindow& window) const {
    const auto place = m_places.find(window.Id());
    if (place == m_places.end()) return;
    const auto& [x, y] = place->second;
    // `std::clamp` needs an upper limit that isn't below the lower one, hence the inner maximum
    // for windows larger than the screen. The stored place isn't changed, so a larger screen later
    // gets the original position back.
    window.Move(std::clamp(x, 0, std::max(0, g_windowMgr.ScreenWidth() - window.Width())),
                std::clamp(y, 0, std::max(0, g_windowMgr.ScreenHeight() - window.Height())));
}

void UILayouts::Reset() {
    m_places.clear();
    for (WndInfo& info : m_layouts) info.SetDefault();
    GetChat().ResetLayout();
}

void UILayouts::Load() {
    for (WndInfo& info : m_layouts) {
        // Start from the defaults, so that settings that are missing don't keep values from before
        // this call.
        info.SetDefault();
        if (info.row->isSaved) ForEachValue(info, LoadNumber);
    }
    m_places.clear();
    for (const int id : g_windowMgr.WindowIds()) {
        // Marks a coordinate that wasn't found. 0 wouldn't do, because it is a valid position. A
        // place with only one of its two coordinates is dropped.
        constexpr int kNowhere = std::numeric_limits<int>::min();
        std::pair place(kNowhere, kNowhere);
        ForEachCoordinate(id, place, LoadNumber);
        if (place.first != kNowhere && place.second != kNowhere) m_places[id] = place;
    }
    GetChat().ForEachSetting(LoadNumber);
}

void UILayouts::Save() {
    for (WndInfo& info : m_layouts) {
        if (info.row->isSaved) ForEachValue(info, SaveNumber);
    }
    for (auto& [id, place] : m_places) ForEachCoordinate(id, place, SaveNumber);
    GetChat().ForEachSetting(SaveNumber);
}

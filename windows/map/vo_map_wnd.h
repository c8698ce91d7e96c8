// The world map. It covers the whole screen, and shows where the player and their party are and what each map
// looks like.
#pragma once

#include <optional>
#include <vector>

#include "session/map/map_tables.h"
#include "ui/change_detector.h"
#include "ui/frame_window.h"
#include "ui/window_types.h"

// The image of the world is drawn directly on the screen. The window's surface lies above it, and contains
// only the outlines and texts.
class UIVoMapWnd : public UIFrameWnd {
public:
    static void Arrange(UIWindowRect& rect);  // Makes the window as large as the screen.

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnMouseHover(int x, int y) override;
    void OnCommand(const UICommand& command) override;
    bool GetCustomBackground() const override { return true; }
    void DrawCustomBackground() override;

private:
    enum class View { Party, Names, Monsters };
    struct MarkedMap {
        std::string name;  // Without extension.
        MapRect rect;
        std::vector<std::string> members;
    };

    void MarkMaps();
    void MarkMap(const std::string& map, const std::string& member);
    void ToggleView(View view);
    bool HoverMap(int x, int y);  // Returns whether another map is under the cursor now.
    void DrawAllNames();
    void DrawMarkedMaps();
    void DrawMembers(const MarkedMap& map);
    void DrawStar(int x, int y);  // `x` and `y` are the centre of the star.
    void DrawPreview();

    View m_view = View::Party;
    std::vector<MarkedMap> m_marked;
    ChangeDetector<std::uint32_t> m_shown;  // The revision of the list of party members.
    int m_hoveredMark = -1;                 // The index in `m_marked` of the map under the cursor, or -1.
    // The name of the map under the cursor, as it is in the data file `mapPosTable.txt`. Empty if there is
    // none.
    std::string m_hoveredMap;
    MapRect m_hoveredRect;             // The position of that map on the world map.
    std::optional<MapRect> m_preview;  // Where the preview of that map is drawn, if any.
    std::optional<MapRect> m_memberBox;
};

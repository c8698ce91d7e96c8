// The map of the world, over the whole screen: where the player and his party are, and what every map looks
// like.
#pragma once

#include <optional>
#include <vector>

#include "session/map/map_tables.h"
#include "ui/change_detector.h"
#include "ui/frame_window.h"
#include "ui/window_types.h"

// The picture of the world lies on the screen itself, below the window's surface with its outlines and names.
class UIVoMapWnd : public UIFrameWnd {
public:
    static void Arrange(UIWindowRect& rect);  // all of the screen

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
        std::string name;  // without extension
        MapRect rect;
        std::vector<std::string> members;
    };

    void MarkMaps();
    void MarkMap(const std::string& map, const std::string& member);
    void ToggleView(View view);
    bool HoverMap(int x, int y);  // whether that changed
    void DrawAllNames();
    void DrawMarkedMaps();
    void DrawMembers(const MarkedMap& map);
    void DrawStar(int x, int y);  // its middle
    void DrawPreview();

    View m_view = View::Party;
    std::vector<MarkedMap> m_marked;
    ChangeDetector<std::uint32_t> m_shown;  // the party
    int m_hoveredMark = -1;                 // of them
    std::string m_hoveredMap;               // any map below the cursor, as the table has it; empty: none
    MapRect m_hoveredRect;                  // its place
    std::optional<MapRect> m_preview;       // its picture; stays until the next one
    std::optional<MapRect> m_memberBox;
};

// The saved positions and sizes of windows, in the client's settings under the key "UIRectInfo". Load them
// once, after all windows are registered.
#pragma once

#include <list>
#include <map>
#include <string_view>
#include <utility>

#include "ui/window_types.h"

class UILayouts {
public:
    void Register(const WndInfoRow& row);  // Does nothing if the row is already registered.
    WndInfo* Find(std::string_view name);  // Returns null if there is no row with this name.
    void Load();
    void Save();
    void Reset();  // Restores the default positions and sizes.

    // These save and restore the position of a window without a layout (`UIWindowRow::layout`).
    void SavePosition(const UIWindow& window);
    void RestorePosition(UIWindow& window) const;

private:
    std::list<WndInfo> m_layouts;                 // A list, because windows keep pointers to its elements.
    std::map<int, std::pair<int, int>> m_places;  // The positions of windows without a layout, by window id.
};

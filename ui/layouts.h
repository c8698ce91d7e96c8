// The saved places and sizes of windows, under the key "UIRectInfo" of the client's settings. They are loaded
// once, after all windows are registered.
#pragma once

#include <list>
#include <map>
#include <string_view>
#include <utility>

#include "ui/window_types.h"

class UILayouts {
public:
    void Register(const WndInfoRow& row);  // known ones stay as they are
    WndInfo* Find(std::string_view name);  // null: no such record
    void Load();
    void Save();
    void Reset();  // to what the rows say

    // Of a window without a record, which the player has moved.
    void SavePosition(const UIWindow& window);
    void RestorePosition(UIWindow& window) const;

private:
    std::list<WndInfo> m_layouts;                 // windows keep pointers into it
    std::map<int, std::pair<int, int>> m_places;  // of windows without a record, by id
};

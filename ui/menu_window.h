// The menu that a right click opens. One is open at a time. Its owner gets `kUIMenuChosen` with the ordinal
// of the entry, separators not counted.
#pragma once

#include <string>
#include <vector>

#include "ui/frame_window.h"
#include "ui/window_ids.h"

// What an opener keeps of an entry, in the order of the menu.
struct MenuItem {
    std::string label;
    int commandId = 0;
};

class UIMenuWnd : public UIFrameWnd {
public:
    void Move(int x, int y) override;  // beside the point where the menu would leave the screen
    void OnDraw() override;
    void OnLBtnDown(int, int) override {}  // a menu is not dragged
    void OnMouseMove(int x, int y) override { OnMouseHover(x, y); }
    void OnMouseHover(int x, int y) override;
    void OnMouseLeave() override { SetHoveredSlot(-1); }
    void OnLBtnUp(int x, int y) override;
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    void AddEntry(const std::string& label);
    int HitTestSlot(int x, int y) const;  // -1: none
    int CountSeparatorsBefore(int slot) const;
    bool IsSeparator(int slot) const;
    void SetHoveredSlot(int slot);
    void FitToContent();

    // A column of slots half a row high: an entry takes two, both with its label, a separator one.
    std::vector<std::string> m_slots;
    int m_hoveredSlot = -1;
    int m_ownerId = kCurrentMode;
};

// Opens it beside the cursor, in place of an open one. Without items none opens. The window `ownerId` gets
// the choice; `kCurrentMode`: the mode does.
void ShowMenu(int ownerId, const std::vector<MenuItem>& items);

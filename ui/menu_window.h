// The menu that a right click opens. One is open at a time:
//
//     UIWindow* menu = g_windowMgr.MakeWindow(kMenuWnd);       // after closing an open one
//     menu->SendMsg(this, kUISetOwner, Id());                  // without it the current mode gets the choice
//     menu->SendMsg(this, kUIAddEntry, PtrArg(text));          // in order; kUIAddSeparator between groups
//     menu->SendMsg(this, kUIFitMenu);
//     menu->Move(g_mouse.X() + 1, g_mouse.Y() + 1);
//
// The owner gets `kUIMenuChosen` with the ordinal of the entry, separators not counted.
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

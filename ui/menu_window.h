// The menu that a right click opens. One is open at a time.
#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "ui/frame_window.h"

// An entry of a menu, or a line of a drop-down list, and what it stands for.
struct MenuItem {
    std::string label;
    int command = 0;
};
inline constexpr char kMenuSeparator[] = "-";  // a label that is only a line

class UIMenuWnd : public UIFrameWnd {
public:
    // `choose` gets the command of the entry that the player chooses.
    void SetItems(std::vector<MenuItem> items, std::function<void(int command)> choose);

    void Move(int x, int y) override;  // beside the point where the menu would leave the screen
    void OnDraw() override;
    void OnLBtnDown(int, int) override {}  // a menu is not dragged
    void OnMouseMove(int x, int y) override { OnMouseHover(x, y); }
    void OnMouseHover(int x, int y) override { SetHovered(GetItemAt(x, y)); }
    void OnMouseLeave() override { SetHovered(-1); }
    void OnLBtnUp(int x, int y) override;

private:
    int GetItemAt(int x, int y) const;  // -1: none that can be chosen
    void SetHovered(int item);

    std::vector<MenuItem> m_items;
    std::function<void(int command)> m_choose;
    int m_hovered = -1;
};

// Opens it beside the cursor, in place of an open one. Without items none opens. It closes with the window
// that it belongs to; null: none.
void ShowMenu(std::vector<MenuItem> items, std::function<void(int command)> choose,
              UIWindow* owner = nullptr);

// The choice comes to `owner.OnMenu(command, subject...)`. The subject is whom or what the menu was opened
// for, by its id or name: the list that it stands in may change meanwhile.
template <typename Owner, typename... Subject>
void ShowMenu(Owner& owner, std::vector<MenuItem> items, Subject... subject) {
    const auto choose = [window = UIRef<Owner>(&owner), subject...](int command) {
        if (window != nullptr) window->OnMenu(command, subject...);
    };
    ShowMenu(std::move(items), choose, owner.TopWindow());
}

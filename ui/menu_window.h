// The context menu that a right click opens. Only one is open at a time.
#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "ui/frame_window.h"

// An entry of a menu or drop-down list, with the command that is reported when the player chooses it.
struct MenuItem {
    std::string label;
    int command = 0;
};
inline constexpr char kMenuSeparator[] = "-";  // As a label, this makes the entry a separator line.

class UIMenuWnd : public UIFrameWnd {
public:
    // `choose` is called with the command of the entry that the player chooses.
    void SetItems(std::vector<MenuItem> items, std::function<void(int command)> choose);

    // If there isn't enough space to the right of this position, the menu opens to the left of it. If there
    // isn't enough space below, the menu opens above.
    void Move(int x, int y) override;
    void OnDraw() override;
    void OnLBtnDown(int, int) override {}  // A menu can't be dragged.
    void OnMouseMove(int x, int y) override { OnMouseHover(x, y); }
    void OnMouseHover(int x, int y) override { SetHovered(GetItemAt(x, y)); }
    void OnMouseLeave() override { SetHovered(-1); }
    void OnLBtnUp(int x, int y) override;

private:
    int GetItemAt(int x, int y) const;  // Returns -1 if there is no entry, or only a separator.
    void SetHovered(int item);

    std::vector<MenuItem> m_items;
    std::function<void(int command)> m_choose;
    int m_hovered = -1;
};

// Opens a menu beside the cursor, and closes the one that was open before. Does nothing if there are no
// items. The menu closes together with `owner`, which may be null.
void ShowMenu(std::vector<MenuItem> items, std::function<void(int command)> choose,
              UIWindow* owner = nullptr);

// The choice is passed to `owner.OnMenu(command, subject...)`. Pass the id or name of what the menu is about
// as `subject`, not its index in a list, because the list may change while the menu is open.
template <typename Owner, typename... Subject>
void ShowMenu(Owner& owner, std::vector<MenuItem> items, Subject... subject) {
    const auto choose = [window = UIRef<Owner>(&owner), subject...](int command) {
        if (window != nullptr) window->OnMenu(command, subject...);
    };
    ShowMenu(std::move(items), choose, owner.GetTopLevelWindow());
}

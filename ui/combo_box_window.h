// The window with the opened list of a drop-down box. Only one is open at a time, and a click beside it
// closes it.
#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "ui/menu_window.h"

class UIComboBox;

// Passes keys to the list in it. Only Escape isn't passed on, because it closes the window.
class UIComboBoxWnd : public UIFrameWnd {
public:
    // `choose` is called with the command of the row that the player chooses.
    void SetItems(std::vector<MenuItem> items, std::function<void(int command)> choose);
    void SelectRow(int row);  // Selects this row. An index outside the list is clamped.

    void Resize(int width, int height) override;
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnListChoice(const UIWindow* list, int row) override;
    void OnKeyCommand(UIKey key) override;

private:
    void Choose(int row);  // Closes the window. -1 means a click beside the rows, which chooses nothing.

    UIComboBox* m_list = nullptr;
    std::vector<MenuItem> m_items;
    std::function<void(int command)> m_choose;
};

// The contents and size of a drop-down list. The list is as high as its rows need, but at most `maxHeight`.
struct DropDown {
    std::vector<MenuItem> items;
    int lit = 0;  // The command of the row that is highlighted when the list opens.
    int width, maxHeight;
};

// Opens a drop-down list and closes the one that was open before. The caller has to move the new window to
// its position. The window closes together with `owner`, which may be null. Returns null if there are no
// items.
UIWindow* ShowDropDown(DropDown list, std::function<void(int command)> choose, UIWindow* owner = nullptr);

// Does the same as the function above, but passes the choice to `owner.OnDropDownChosen(command,
// subject...)`. `subject` tells the owner what the choice is for, such as the id of a guild member. Don't
// pass an index in a list of the session, because that list may change while the drop-down list is open.
template <typename Owner, typename... Subject>
UIWindow* ShowDropDown(Owner& owner, DropDown list, Subject... subject) {
    const auto choose = [window = UIRef<Owner>(&owner), subject...](int command) {
        if (window != nullptr) window->OnDropDownChosen(command, subject...);
    };
    return ShowDropDown(std::move(list), choose, owner.GetTopLevelWindow());
}

// The opened list of a drop-down box. One is open at a time; a press beside it closes it.
#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "ui/menu_window.h"

class UIComboBox;

// Keys go to the list.
class UIComboBoxWnd : public UIFrameWnd {
public:
    // `choose` gets the command of the line that the player chooses.
    void SetItems(std::vector<MenuItem> items, std::function<void(int command)> choose);
    void Light(int row);

    void Resize(int width, int height) override;
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnListChoice(const UIWindow* list, int row) override;
    void OnKeyCommand(UIKey key) override;

private:
    void Choose(int row);  // -1: beside the rows

    UIComboBox* m_list = nullptr;
    std::vector<MenuItem> m_items;
    std::function<void(int command)> m_choose;
};

// How a drop-down list opens: with one line lit, and as high as its lines, but no higher than told.
struct DropDown {
    std::vector<MenuItem> items;
    int lit = 0;  // the command of that line
    int width, maxHeight;
};

// Opens it in place of an open one. Whoever asks moves it to its place. Without lines none opens: null. It
// closes with the window that it belongs to; null: none.
UIWindow* ShowDropDown(DropDown list, std::function<void(int command)> choose, UIWindow* owner = nullptr);

// The choice comes to `owner.OnDropDown(command, subject...)`, as with `ShowMenu`.
template <typename Owner, typename... Subject>
UIWindow* ShowDropDown(Owner& owner, DropDown list, Subject... subject) {
    const auto choose = [window = UIRef<Owner>(&owner), subject...](int command) {
        if (window != nullptr) window->OnDropDown(command, subject...);
    };
    return ShowDropDown(std::move(list), choose, owner.TopWindow());
}

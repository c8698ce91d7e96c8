#include "ui/combo_box_window.h"

#include <algorithm>

#include "ui/controls/combo_box.h"
#include "ui/window_mgr.h"

void UIComboBoxWnd::OnCreate(int width, int height) {
    auto list = std::make_unique<UIComboBox>();
    list->SetTransparent(true);
    list->Create(width, height);
    m_list = AddChild(std::move(list));
}

void UIComboBoxWnd::SetItems(std::vector<MenuItem> items, std::function<void(int command)> choose) {
    m_items = std::move(items);
    m_choose = std::move(choose);
    m_list->ClearItems();
    for (const MenuItem& item : m_items) m_list->AddItem(item.label);
}

void UIComboBoxWnd::SelectRow(int row) { m_list->SelectNearestRow(row); }

void UIComboBoxWnd::Resize(int width, int height) {
    UIWindow::Resize(width, height);
    m_list->Resize(width, height);
    m_list->UpdateScrollBar();
    m_list->Invalidate();
}

// The window itself is invisible; only its list is drawn.
void UIComboBoxWnd::OnDraw() { ClearAll(kTransparentFill); }

void UIComboBoxWnd::OnListChoice(const UIWindow*, int row) { Choose(row); }

void UIComboBoxWnd::OnKeyCommand(UIKey key) {
    // Escape isn't passed to the list, because the list would pass it back to this window, and so on without
    // end.
    if (key != UIKey::Escape) m_list->OnKeyCommand(key);
}

void UIComboBoxWnd::Choose(int row) {
    const auto choose = std::move(m_choose);
    const int command = row < 0 ? 0 : m_items[row].command;
    // Close the list before the call: `choose` may open a modal box, and the list would stay on the screen
    // until the player has answered.
    g_windowMgr.DeleteWindow(kComboBoxWnd);
    if (row >= 0) choose(command);
}

UIWindow* ShowDropDown(DropDown list, std::function<void(int command)> choose, UIWindow* owner) {
    constexpr int kLineHeight = 16;
    g_windowMgr.CloseWindow(kComboBoxWnd);
    if (list.items.empty()) return nullptr;
    auto* const window = g_windowMgr.MakeWindow<UIComboBoxWnd>(kComboBoxWnd);
    if (window == nullptr) return nullptr;
    const int height = std::min(static_cast<int>(list.items.size()) * kLineHeight, list.maxHeight);
    const auto lit = std::ranges::find(list.items, list.lit, &MenuItem::command) - list.items.begin();
    window->SetItems(std::move(list.items), std::move(choose));
    window->Resize(list.width, height);
    window->SelectRow(static_cast<int>(lit));
    window->SetOwner(owner);
    return window;
}

#include "ui/combo_box_window.h"

#include <algorithm>

#include "ui/combo_box.h"
#include "ui/window_mgr.h"

void UIComboBoxWnd::SetOwner(UIWindow* owner) {
    if (owner != nullptr) m_owner = owner;
}

void UIComboBoxWnd::OnCreate(int width, int height) {
    auto list = std::make_unique<UIComboBox>();
    list->SetTransparent(true);
    list->Create(width, height);
    m_list = AddChild(std::move(list));
}

void UIComboBoxWnd::Resize(int width, int height) {
    UIWindow::Resize(width, height);
    m_list->Resize(width, height);
    m_list->UpdateScrollBar();
    m_list->Invalidate();
}

void UIComboBoxWnd::OnDraw() { ClearAll(kTransparentFill); }  // only the list is seen

std::intptr_t UIComboBoxWnd::SendMsg(UIWindow* sender, int message, std::intptr_t a, std::intptr_t b,
                                     std::intptr_t c, std::intptr_t d) {
    if (message == kUIComboBoxSelected && m_owner != nullptr)
        return m_owner->SendMsg(this, message, a, b, c, d);
    // The list would hand it back.
    if (message == kUIEscape) return 0;
    return m_list->SendMsg(sender, message, a, b, c, d);
}

UIComboBoxWnd* ShowDropDown(const std::vector<std::string>& lines, int chosen, int width, int maxHeight,
                            int ownerId) {
    constexpr int kLineHeight = 16;
    g_windowMgr.CloseWindow(kComboBoxWnd);
    if (lines.empty()) return nullptr;
    auto* const list = dynamic_cast<UIComboBoxWnd*>(g_windowMgr.MakeWindow(kComboBoxWnd));
    if (list == nullptr) return nullptr;
    for (const std::string& line : lines) list->SendMsg(nullptr, kUIAddEntry, PtrArg(line));
    list->Resize(width, std::min(static_cast<int>(lines.size()) * kLineHeight, maxHeight));
    list->SendMsg(nullptr, kUISelect, chosen);
    list->SendMsg(nullptr, kUISetOwner, ownerId);
    return list;
}

#include "ui/menu_window.h"

#include <algorithm>

#include "core/bitmap_res.h"
#include "render/mouse.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kSlotHeight = 7;
constexpr int kMinTextWidth = 20;
constexpr char kSeparator[] = "-";

}  // namespace

// --- Its entries

std::intptr_t UIMenuWnd::SendMsg(UIWindow* sender, int message, std::intptr_t a, std::intptr_t b,
                                 std::intptr_t c, std::intptr_t d) {
    switch (message) {
        case kUIAddEntry:
            AddEntry(ArgPtr(a));
            AddEntry(ArgPtr(a));
            return 0;
        case kUIAddSeparator: AddEntry(kSeparator); return 0;
        case kUIFitMenu: FitToContent(); return 0;
        case kUISetOwner: m_ownerId = static_cast<int>(a); return 0;
        default: return UIWindow::SendMsg(sender, message, a, b, c, d);
    }
}

void UIMenuWnd::AddEntry(const std::string& label) {
    m_slots.push_back(label);
    Invalidate();
}

void UIMenuWnd::FitToContent() {
    int width = kMinTextWidth;
    for (const std::string& label : m_slots) width = std::max(width, GetTextWidth(label));
    Resize(width + 6, static_cast<int>(m_slots.size()) * kSlotHeight);
}

bool UIMenuWnd::IsSeparator(int slot) const { return m_slots[slot] == kSeparator; }

int UIMenuWnd::CountSeparatorsBefore(int slot) const {
    return static_cast<int>(std::count(m_slots.begin(), m_slots.begin() + slot, kSeparator));
}

// --- Place and choice

void UIMenuWnd::Move(int x, int y) {
    if (x > g_windowMgr.ScreenWidth() - m_width) x -= m_width + 2;
    if (y > g_windowMgr.ScreenHeight() - m_height) y -= m_height + 2;
    UIWindow::Move(x, y);
}

int UIMenuWnd::HitTestSlot(int x, int y) const {
    if (!Contains(x, y)) return -1;
    return std::min(y / kSlotHeight, static_cast<int>(m_slots.size()) - 1);
}

void UIMenuWnd::OnMouseHover(int x, int y) { SetHoveredSlot(HitTestSlot(x, y)); }

void UIMenuWnd::SetHoveredSlot(int slot) {
    if (slot == m_hoveredSlot) return;
    m_hoveredSlot = slot;
    Invalidate();
}

void UIMenuWnd::OnLBtnUp(int x, int y) {
    const int slot = HitTestSlot(x, y);
    if (slot < 0 || IsSeparator(slot)) return;
    const int ordinal = (slot - CountSeparatorsBefore(slot)) / 2;
    // The menu goes first: the choice may open the next one.
    g_windowMgr.DeleteWindow(kMenuWnd);
    if (UIWindow* owner = g_windowMgr.GetWindow(m_ownerId)) {
        owner->SendMsg(nullptr, kUIMenuChosen, ordinal);
    } else if (m_ownerId == kCurrentMode) {
        g_modeMgr.SendMsg(kModeMenuChosen, ordinal);
    }
}

// --- Its look

void UIMenuWnd::OnDraw() {
    ClearAll(GetColorChip(6, 6));
    FillBox(1, 1, m_width - 2, m_height - 2, GetColorChip(2, 2));
    constexpr struct {
        const char* name;
        bool isRight, isLower;
    } kCorners[] = {{"lu", false, false}, {"ld", false, true}, {"ru", true, false}, {"rd", true, true}};
    for (const auto& corner : kCorners) {
        const CBitmapRes* bitmap =
            GetUIBitmap(std::string("유저인터페이스\\basic_interface\\sysboxs_") + corner.name + ".bmp");
        if (bitmap == nullptr) continue;
        DrawBitmap(corner.isRight ? m_width - bitmap->GetWidth() : 0,
                   corner.isLower ? m_height - bitmap->GetHeight() : 0, bitmap);
    }
    const int count = static_cast<int>(m_slots.size());
    const int textTop = std::min(1, 2 * kSlotHeight - GetTextHeight("A"));  // some fonts are taller
    for (int slot = 0; slot < count;) {
        const int y = kSlotHeight * slot;
        if (IsSeparator(slot)) {
            FillBox(0, y + 2, m_width, 1, GetColorChip(14, 6));
            ++slot;
            continue;
        }
        const bool isHovered = m_hoveredSlot == slot || m_hoveredSlot == slot + 1;
        if (isHovered) FillBox(3, y + 1, m_width - 6, 12, GetColorChip(6, 2));
        DrawString(3, y + textTop, m_slots[slot]);
        slot += 2;
    }
}

void ShowMenu(int ownerId, const std::vector<MenuItem>& items) {
    g_windowMgr.DeleteWindow(kMenuWnd);
    UIWindow* const menu = items.empty() ? nullptr : g_windowMgr.MakeWindow(kMenuWnd);
    if (menu == nullptr) return;
    menu->SendMsg(nullptr, kUISetOwner, ownerId);
    for (const MenuItem& item : items) menu->SendMsg(nullptr, kUIAddEntry, PtrArg(item.label));
    menu->SendMsg(nullptr, kUIFitMenu);
    menu->Move(g_mouse.X() + 1, g_mouse.Y() + 1);
}

/*
 * Sizes, places and draws the menu, and reports the choice. `ShowMenu` calls `SetItems` before
 * `Move`, because `Move` needs the final size to decide on which side of the cursor the menu
 * opens. Sizing, hit testing and drawing all take their heights from `GetItemHeight`, so the entry
 * under the cursor is the one that is highlighted and chosen.
 */
#include "ui/menu_window.h"

#include <algorithm>

#include "core/bitmap_res.h"
#include "render/mouse.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kMinTextWidth = 20;

bool IsSeparator(const MenuItem& item) { return item.label == kMenuSeparator; }
int GetItemHeight(const MenuItem& item) { return IsSeparator(item) ? 7 : 14; }

}  // namespace

void UIMenuWnd::SetItems(std::vector<MenuItem> items, std::function<void(int command)> choose) {
    m_items = std::move(items);
    m_choose = std::move(choose);
    int width = kMinTextWidth, height = 0;
    for (const MenuItem& item : m_items) {
        width = std::max(width, GetTextWidth(item.label));
        height += GetItemHeight(item);
    }
    // The 6 extra pixels are a margin of 3 on each side of the text, which `OnDraw` begins at 3.
    Resize(width + 6, height);
}

// --- Position and selection

void UIMenuWnd::Move(int x, int y) {
    // The 2 makes up for the 1 that `ShowMenu` adds and leaves the cursor just outside. With the
    // cursor at 1000, a screen 1024 wide and a menu 100 wide, x goes from 1001 to 899, and the
    // menu ends at 998.
    if (x > g_windowMgr.ScreenWidth() - m_width) x -= m_width + 2;
    if (y > g_windowMgr.ScreenHeight() - m_height) y -= m_height + 2;
    UIWindow::Move(x, y);
}

int UIMenuWnd::GetItemAt(int x, int y) const {
    // Without this check, a negative `y` would hit the first entry.
    if (!Contains(x, y)) return -1;
    for (int item = 0; item < std::ssize(m_items); ++item) {
        // `y` becomes the distance from the end of the entry, and the first negative result is the
        // hit. For example, 16 becomes 2 after an entry and -5 after a separator, which gives -1.
        y -= GetItemHeight(m_items[item]);
        if (y < 0) return IsSeparator(m_items[item]) ? -1 : item;
    }
    return -1;
}

void UIMenuWnd::SetHovered(int item) {
    if (item == m_hovered) return;
    m_hovered = item;
    Invalidate();
}

void UIMenuWnd::OnLBtnUp(int x, int y) {
    const int item = GetItemAt(x, y);
    if (item < 0) return;
    const int command = m_items[item].command;
    // Take what is needed out of the members first, because the menu is deleted before the call.
    const auto choose = std::move(m_choose);
    // Close the menu before the call, because `choose` may open the next menu.
    g_windowMgr.DeleteWindow(kMenuWnd);
    choose(command);
}

// --- Drawing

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
    // A font 16 high gives a top of -2, and one 12 high gives 1.
    constexpr int kTextHeight = 14;
    // Text in a taller font begins higher, so that it ends within its entry.
    const int textTop = std::min(1, kTextHeight - GetTextHeight("A"));
    int y = 0;
    for (int i = 0; i < std::ssize(m_items); ++i) {
        const MenuItem& item = m_items[i];
        if (IsSeparator(item)) {
            FillBox(0, y + 2, m_width, 1, GetColorChip(14, 6));
        } else {
            if (i == m_hovered) FillBox(3, y + 1, m_width - 6, 12, GetColorChip(6, 2));
            DrawString(3, y + textTop, item.label);
        }
        y += GetItemHeight(item);
    }
}

void ShowMenu(std::vector<MenuItem> items, std::function<void(int command)> choose, UIWindow* owner) {
    // This comes before the check for items, so an empty list still closes the previous menu.
    g_windowMgr.DeleteWindow(kMenuWnd);
    if (items.empty()) return;
    auto* const menu = g_windowMgr.MakeWindow<UIMenuWnd>(kMenuWnd);
    if (menu == nullptr) return;
    menu->SetItems(std::move(items), std::move(choose));
    menu->Move(g_mouse.X() + 1, g_mouse.Y() + 1);
    menu->SetOwner(owner);
}

/*
 * Lets the player drag, resize and minimize a window, stores its position and size, and draws its
 * title bar, background and button bars. A press captures the mouse, each mouse movement then goes
 * through `Move`, where the window can snap, and the release stores the result. Windows with a
 * layout write into it through `StoreInfo`; for the others, the layout manager saves the position.
 * Buttons are placed by their distance from the right or lower edge, and `Resize` keeps that
 * distance.
 */
#include "ui/frame_window.h"

#include <algorithm>

#include "core/bitmap_res.h"
#include "ui/controls/button.h"
#include "ui/controls/list_box.h"
#include "ui/controls/resizer.h"
#include "ui/layouts.h"
#include "ui/mouse.h"
#include "ui/snap.h"
#include "ui/window_mgr.h"
#include "ui/window_types.h"

namespace {

constexpr int kDraggedAlpha = 128;
constexpr int kResizerSize = 15;
constexpr int kBarButtonTop = 24;  // Measured from the lower edge of the window, in pixels.

CBitmapRes* GetFrameBitmap(const std::string& name) {
    return GetUIBitmap("유저인터페이스\\basic_interface\\" + name + ".bmp");
}

}  // namespace

// --- Dragging

void UIFrameWnd::OnLBtnDown(int x, int y) {
    // A child window never starts a drag.
    if (Parent() != nullptr || (m_isDraggedByTitleOnly && y >= kTitleHeight)) return;
    m_isDragged = true;
    m_grabX = x;
    m_grabY = y;
    m_startX = m_x;
    m_startY = m_y;
    g_windowMgr.Mouse().SetCapture(this);
    g_snapMgr.OnDragStart(this);
}

// The flag alone isn't enough: if another window has taken the mouse capture, the drag is over
// although no release arrived here.
bool UIFrameWnd::IsDragged() const { return m_isDragged && g_windowMgr.Mouse().GetCapture() == this; }

void UIFrameWnd::Move(int x, int y) {
    if (IsDragged()) {
        g_snapMgr.Snap(this, x, y);
        // The distance is the total since the press, not since the last movement. A window pressed
        // at x = 100 that is now going to 130 passes 30.
        g_snapMgr.OnDragged(x - m_startX, y - m_startY);
    }
    UIWindow::Move(x, y);
}

void UIFrameWnd::OnMouseMove(int x, int y) {
    if (!IsDragged()) return;
    FadeTo(kDraggedAlpha);
    // The point at which the player holds the window stays on the screen, even if the cursor leaves it.
    const int grabX = std::clamp(m_x + x, 0, g_windowMgr.ScreenWidth() - 1);
    const int grabY = std::clamp(m_y + y, 0, g_windowMgr.ScreenHeight() - 1);
    // Goes from the held point back to the window's corner. On a screen 800 wide, a window at x =
    // 700 is held at 20 and the mouse is at 150 within it: 850 is clamped to 799, and the window
    // moves to 779.
    Move(grabX - m_grabX, grabY - m_grabY);
}

void UIFrameWnd::OnLBtnUp(int, int) {
    if (!IsDragged()) return;
    m_isDragged = false;
    FadeTo(255);
    g_windowMgr.Mouse().SetCapture(nullptr);
    g_snapMgr.OnDragEnd();
    const bool hasMoved = HasMovedSincePress();
    // Until the player really moves the window, a temporary position stays temporary, and
    // `StoreInfo` doesn't write it to the layout.
    if (hasMoved) m_isPositionTemporary = false;
    if (m_layout != nullptr || hasMoved) SavePosition();
    // Save now and not only at exit, so that a crash doesn't lose the position.
    g_windowMgr.Layouts().Save();
}

void UIFrameWnd::SavePosition() {
    // The qualified call runs this class's version even if a derived class has its own. It does
    // nothing without a layout.
    UIFrameWnd::StoreInfo();
    if (m_layout == nullptr) g_windowMgr.Layouts().SavePosition(*this);
}

void UIFrameWnd::OnLBtnDblClk(int, int y) {
    if (y < kTitleHeight && m_miniButton != nullptr) OnCommand({kIdMinimize});
}

// --- Size and position

void UIFrameWnd::Resize(int width, int height) {
    // Must be computed before the base class changes the width.
    const int dx = width - m_width;
    UIWindow::Resize(width, height);
    for (UIWindow* button : {m_miniButton.Get(), m_closeButton.Get()}) {
        if (button != nullptr) button->Move(button->X() + dx, button->Y());
    }
    // The remaining controls can be skipped here because they are placed from the full size, not
    // shifted, when the window expands. With a width of 280, a button 46 from the right goes to x
    // = 234.
    if (IsMinimized()) return;
    if (m_resizer != nullptr) m_resizer->Move(width - kResizerSize, height - kResizerSize);
    for (const auto& [button, fromRight] : m_barButtons) {
        if (button != nullptr) button->Move(width - fromRight, height - kBarButtonTop);
    }
    OnResize();
}

void UIFrameWnd::OnResizerDragged(int, int width, int height) {
    if (m_resizer == nullptr) return;
    width = m_widths.Fit(width);
    height = m_heights.Fit(height);
    // Small mouse movements often give the same fitted size, and then nothing is laid out again.
    if (width != m_width || height != m_height) Resize(width, height);
}

void UIFrameWnd::UseLayout(WndInfo& layout) {
    // The window keeps this pointer and writes to it later, so the layout must outlive its use
    // here.
    m_layout = &layout;
    layout.MakeValid();
    const int width = m_resizer == nullptr ? layout.w : m_widths.Fit(layout.w);
    m_expandedHeight = m_resizer == nullptr ? layout.expandedHeight : m_heights.Fit(layout.expandedHeight);
    // The full size is applied first even for a minimized window, so that the resizer and the bar
    // buttons get their places.
    if (width != m_width || m_expandedHeight != m_height) Resize(width, m_expandedHeight);
    if (layout.IsMinimized()) Resize(width, kTitleHeight);
    Move(layout.x, layout.y);
}

void UIFrameWnd::StoreInfo() {
    if (m_layout == nullptr) return;
    if (!m_isPositionTemporary) {
        m_layout->x = m_x;
        m_layout->y = m_y;
    }
    m_layout->w = m_width;
    m_layout->h = m_height;
    // While minimized, the current height is only that of the title bar, so the remembered height
    // is stored for expanding again.
    m_layout->expandedHeight = IsMinimized() ? m_expandedHeight : m_height;
}

void UIFrameWnd::OnCommand(const UICommand& command) {
    // The deletion is deferred, so the object still exists when this call returns.
    if (command.id == kIdClose) g_windowMgr.PostDelete(this);
    if (command.id == kIdMinimize) ToggleMinimized();
}

// Passes an arrow key to the list in the window, if there is one.
static void MoveListSelection(const UIWindow& window, UIKey key) {
    // Only direct children are searched, and the first list gets the key.
    for (const auto& child : window.Children()) {
        if (auto* const list = dynamic_cast<UIListBox*>(child.get())) return list->OnKeyCommand(key);
    }
}

void UIFrameWnd::OnKeyCommand(UIKey key) {
    if (key == UIKey::Up || key == UIKey::Down) return MoveListSelection(*this, key);
    if (key != UIKey::Enter && key != UIKey::Escape) return;
    // Enter and Escape take the same path as a click on the matching button. `kIdNone` means that
    // the key does nothing.
    const int id = key == UIKey::Enter ? m_okId : m_cancelId;
    if (id != kIdNone) OnCommand({id});
}

// --- Buttons

UIBitmapButton* UIFrameWnd::AddBaseButton() {
    const std::string base = "유저인터페이스\\basic_interface\\sys_base_";
    return AddBitmapButton(this, kIdNone, 3, 3, base + "off.bmp", base + "on.bmp", base + "on.bmp");
}

UIBitmapButton* UIFrameWnd::AddCloseButton(const std::string& toolTip) {
    const std::string base = "유저인터페이스\\basic_interface\\sys_close_";
    UIBitmapButton* const button = AddBitmapButton(this, kIdClose, m_width - 14, 3, base + "off.bmp",
                                                   base + "on.bmp", base + "on.bmp", toolTip);
    // Remembered so that `Resize` can shift it along with the right edge.
    m_closeButton = button;
    return button;
}

UIBitmapButton* UIFrameWnd::AddMiniButton(const std::string& toolTip) {
    const std::string base = "유저인터페이스\\basic_interface\\sys_mini_";
    UIBitmapButton* const button = AddBitmapButton(this, kIdMinimize, m_width - 28, 3, base + "off.bmp",
                                                   base + "on.bmp", base + "on.bmp", toolTip);
    m_miniButton = button;
    return button;
}

UIBitmapButton* UIFrameWnd::AddBarButton(int id, int fromRight, const std::string& name,
                                         const std::string& toolTip) {
    UIBitmapButton* const button = AddBitmapButton(this, id, m_width - fromRight, m_height - kBarButtonTop,
                                                   "유저인터페이스\\" + name, toolTip);
    m_barButtons.emplace_back(button, fromRight);
    return button;
}

void UIFrameWnd::AddOkAndCancel(int okFromRight) {
    AddBarButton(kIdOk, okFromRight, "btn_ok");
    AddBarButton(kIdCancel, 46, "btn_cancel");
    m_okId = kIdOk;
}

UIResizer* UIFrameWnd::AddResizer(UISizeSteps widths, UISizeSteps heights) {
    // `UseLayout` fits a stored size to these steps only if the resizer exists, so add the resizer
    // before applying a layout.
    m_widths = widths;
    m_heights = heights;
    auto* const resizer =
        NewChild<UIResizer>(m_width - kResizerSize, m_height - kResizerSize, kResizerSize, kResizerSize);
    resizer->SetBitmap("유저인터페이스\\btn_resize.bmp");
    m_resizer = resizer;
    return resizer;
}

void UIFrameWnd::ToggleMinimized() {
    const int oldHeight = m_height;
    if (!IsMinimized()) m_expandedHeight = m_height;
    Resize(m_width, IsMinimized() ? m_expandedHeight : kTitleHeight);
    g_windowMgr.MoveToTop(this);
    // The change in height is negative when minimizing. It is passed on for the lower edge,
    // because the upper edge stays in place.
    if (m_height != oldHeight) g_snapMgr.UpdateWindowSnap(this, 0, m_height - oldHeight, CSnapMgr::kBottom);
}

// --- Drawing

int UIFrameWnd::DrawBar(int y, const std::string& name, const std::string& suffix, int width) {
    if (width == 0) width = m_width;
    const CBitmapRes* left = GetFrameBitmap(name + "_left" + suffix);
    const CBitmapRes* right = GetFrameBitmap(name + "_right" + suffix);
    const CBitmapRes* middle = GetFrameBitmap(name + "_mid" + suffix);
    const int start = left == nullptr ? 0 : left->GetWidth();
    const int end = width - (right == nullptr ? 0 : right->GetWidth());
    // A width of zero would make the loop endless.
    if (middle != nullptr && middle->GetWidth() > 0) {
        for (int x = start; x < end; x += middle->GetWidth()) DrawBitmap(x, y, middle);
    }
    // The ends are drawn last because the final middle piece may reach under the right one. With a
    // width of 280, ends of 12 and a middle of 10, the last piece covers 262 to 272, and the right
    // end starts at 268.
    DrawBitmap(0, y, left);
    DrawBitmap(end, y, right);
    return left == nullptr ? 0 : left->GetHeight();
}

int UIFrameWnd::DrawTitleBar(bool withIcon, std::string_view title, int width) {
    int height = DrawBar(0, "titlebar", {}, width);
    if (height == 0) height = kTitleHeight;
    if (withIcon) DrawBitmap(3, 3, GetFrameBitmap("sys_base_off"));
    // Text in a taller font begins higher, so that it ends at the same distance from the lower edge of the
    // bar.
    const int y = std::min(height - 14, height - 2 - GetTextHeight(title));
    constexpr int kLeft = 18;
    // The title has to end before the leftmost visible button in the right half of the bar. With a
    // width of 280 and buttons at 266 and 252, `right` becomes 252, which leaves 252 - 18 - 2 =
    // 232 pixels for the text.
    int right = width == 0 ? m_width : width;
    for (const auto& button : Children()) {
        if (button->IsShown() && button->Y() < kTitleHeight / 2 && button->X() > right / 2)
            right = std::min(right, button->X());
    }
    const std::string shown = FitText(kLeft, y, right - kLeft - 2, title);
    // The white copy, one pixel lower and to the right, must come first so that the text lies on
    // top of it.
    DrawString(kLeft + 1, y + 1, shown, 0, 12, kWhite);
    DrawString(kLeft, y, shown);
    return height;
}

void UIFrameWnd::DrawBackground(int y, int width, const std::string& bitmapName) {
    if (width == 0) width = m_width;
    // Nothing is left to fill if the window ends at or above `y`, as when it is minimized to its
    // title bar.
    if (m_height <= y) return;
    if (!bitmapName.empty()) {
        DrawBitmap(0, y, bitmapName, false);
        return;
    }
    FillBox(0, y, width, m_height - y, GetColorChip(14, 6));
    // Inset by one pixel at the left, right and bottom, so the first box remains visible as a
    // border on those sides.
    FillBox(1, y, width - 2, m_height - y - 1, GetColorChip(2, 2));
}

int UIFrameWnd::DrawButtonBar(int style, int width, int rows) {
    const std::string suffix = style == 0 ? "" : std::to_string(style);
    // Rows are stacked up from the lower edge, the highest first. Style 2 selects names such as
    // `btnbar_left2`.
    for (int row = rows; row > 0; --row) DrawBar(m_height - row * kButtonBarHeight, "btnbar", suffix, width);
    return rows * kButtonBarHeight;
}

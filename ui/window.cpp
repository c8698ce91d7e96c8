/*
 * Implements the tree of windows and how it is drawn, hit and faded. A parent owns its children,
 * and positions are relative to it, so functions add or subtract offsets while they walk the tree.
 * `Invalidate` only marks a window; the next `Render` that finds it on the screen calls `Redraw`,
 * which fills the surface through `OnDraw`, and then draws that surface with the current tint.
 * Removed children are handed to the window manager, so that code still running in them can
 * finish.
 */
#include "ui/window.h"

#include <algorithm>
#include <iterator>

#include "core/spr_res.h"
#include "platform/clock.h"
#include "render/dc.h"
#include "render/draw2d.h"
#include "shell/mode_mgr.h"
#include "ui/actor_sprite.h"
#include "ui/drag_record.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_types.h"

UIWindow::UIWindow() : m_modalDepth(g_windowMgr.m_modalDepth) {}

// The parts of derived classes are already destroyed here, so virtual calls on this window reach
// only the versions of `UIWindow`. The children still exist until this body has ended.
UIWindow::~UIWindow() { g_windowMgr.OnWindowClosed(this); }

// The size is set before the hooks run, so that `OnCreate` can already use it to place children.
void UIWindow::Create(int width, int height) {
    m_width = width;
    m_height = height;
    m_surface.reset();
    Invalidate();
    OnCreate(width, height);
    OnPostCreate();
}

// --- Parents and children

UIWindow* UIWindow::GetTopLevelWindow() {
    UIWindow* window = this;
    while (window->m_parent != nullptr) window = window->m_parent;
    return window;
}

void UIWindow::GetGlobalCoor(int& x, int& y) const {
    for (const UIWindow* window = this; window != nullptr; window = window->m_parent) {
        x += window->m_x;
        y += window->m_y;
    }
}

platform::Rect UIWindow::ScreenRect() const {
    int x = 0, y = 0;
    GetGlobalCoor(x, y);
    return {x, y, x + m_width, y + m_height};
}

bool UIWindow::IsDescendantOf(const UIWindow* window) const {
    for (const UIWindow* w = this; w != nullptr; w = w->m_parent) {
        if (w == window) return true;
    }
    return false;
}

// Touching edges count as outside: in a parent 200 pixels wide, a child at x = 200 is outside, and
// so is one of width 20 at x = -20.
bool UIWindow::IsOutsideParent() const {
    return m_parent != nullptr && (m_x >= m_parent->m_width || m_y >= m_parent->m_height ||
                                   m_x + m_width <= 0 || m_y + m_height <= 0);
}

bool UIWindow::IsShown() const { return m_isShown && !IsOutsideParent(); }

bool UIWindow::IsDisplayed() const { return IsShown() && (m_parent == nullptr || m_parent->IsDisplayed()); }

bool UIWindow::HasTrait(UIWindowTrait trait) const {
    return m_row != nullptr && (m_row->traits & trait) != 0;
}

bool UIWindow::IsQuestion() const { return m_layer == UILayer::Questions; }

void UIWindow::SetOwner(UIWindow* owner) {
    m_owner = owner;
    if (owner != nullptr) g_windowMgr.MoveToTop(this);
}

void UIWindow::InsertChild(std::unique_ptr<UIWindow> child) {
    child->m_parent = this;
    m_children.push_back(std::move(child));
}

// Ignores windows that aren't direct children. The pointer is moved out before the erase, which
// would otherwise delete the child at once.
void UIWindow::DeleteChild(UIWindow* child) {
    const auto it = std::ranges::find(m_children, child, &std::unique_ptr<UIWindow>::get);
    if (it == m_children.end()) return;
    auto removed = std::move(*it);
    m_children.erase(it);
    removed->m_parent = nullptr;
    g_windowMgr.DeleteLater(std::move(removed));
}

void UIWindow::ClearChildren() {
    while (!m_children.empty()) DeleteChild(m_children.back().get());
}

// `m_life` is released last, so a `UIRef` to this window still works while `OnDestroy` runs here
// and in the descendants.
void UIWindow::NotifyDestroyed() {
    OnDestroy();
    for (std::size_t i = 0; i < m_children.size(); ++i) m_children[i]->NotifyDestroyed();
    m_life.reset();
}

// --- Default behaviour

void UIWindow::Resize(int width, int height) {
    // Compare before the new size is stored. The old surface has the wrong size, and `Surface`
    // creates another one when it is needed.
    if (width != m_width || height != m_height) m_surface.reset();
    m_width = width;
    m_height = height;
    Invalidate();
}

void UIWindow::Move(int x, int y) {
    m_x = x;
    m_y = y;
    OnMove(x, y);
}

void UIWindow::DragAndDrop(int x, int y, const DragRecord& drag) {
    if (m_parent != nullptr) {
        m_parent->DragAndDrop(x + m_x, y + m_y, drag);
    } else {
        Ask(kModeEndDrag);
    }
}

void UIWindow::SaveDragOrigin() {
    m_dragOriginX = m_x;
    m_dragOriginY = m_y;
}

// Clamps the window to the screen, even if the dragged window that it follows leaves the screen.
void UIWindow::MoveByDragDelta(int dx, int dy) {
    const int right = std::max(0, g_windowMgr.ScreenWidth() - m_width);
    const int bottom = std::max(0, g_windowMgr.ScreenHeight() - m_height);
    // The delta counts from the saved origin, not from the last step. With origin 700, dx 50,
    // width 80 and a screen width of 800, x becomes 720. The qualified call skips overrides of
    // `Move`, but `OnMove` is still called.
    UIWindow::Move(std::clamp(m_dragOriginX + dx, 0, right), std::clamp(m_dragOriginY + dy, 0, bottom));
}

void UIWindow::SetShow(bool show) {
    // `InvalidateAll` skips hidden children, so a window may have missed changes while it was
    // hidden.
    if (show && !m_isShown) InvalidateAll();
    m_isShown = show;
}

void UIWindow::OnMouseShape(int, int) {
    if (CMode* mode = g_modeMgr.GetCurrent()) mode->SetCursorAction(kCursorNormal);
}

void UIWindow::OnWheel(int delta) {
    if (m_parent != nullptr) m_parent->OnWheel(delta);
}

void UIWindow::SendCommandToParent(int id, int value) const {
    if (m_parent != nullptr) m_parent->OnCommand({id, value, this});
}

void UIWindow::OnKeyCommand(UIKey key) {
    const bool isForParent = key == UIKey::Enter || key == UIKey::Escape;
    if (isForParent && m_parent != nullptr) m_parent->OnKeyCommand(key);
}

void UIWindow::InvalidateAll() {
    OnInvalidateAll();
    for (const auto& child : m_children) {
        if (child->m_isShown) child->InvalidateAll();
    }
}

int UIWindow::GetAlpha() const {
    constexpr std::uint32_t kFadeTime = 200;  // In milliseconds.
    const std::uint32_t passed = std::min(timeGetTime() - m_fadeStart, kFadeTime);
    // Fading from 255 to 0 gives 255 - 63 = 192 after 50 ms. The casts to int matter: in unsigned
    // arithmetic, the negative difference would wrap around.
    return m_fadeFrom + (m_fadeTo - m_fadeFrom) * static_cast<int>(passed) / static_cast<int>(kFadeTime);
}

void UIWindow::FadeTo(int alpha) {
    if (alpha == m_fadeTo) return;
    // Read the current alpha before changing the target and start time, on which it depends. A
    // fade that is interrupted then continues without a jump.
    m_fadeFrom = GetAlpha();
    m_fadeTo = alpha;
    m_fadeStart = timeGetTime();
}

std::uint32_t UIWindow::GetFadeColor() const {
    const auto alpha = static_cast<std::uint32_t>(GetAlpha());
    if (m_blitColor == 0xffffffff && alpha == 255 && m_parent != nullptr) return m_parent->GetFadeColor();
    // Multiplies both transparencies: a blit alpha of 128 and a fade alpha of 127 give 63. The
    // parent's tint isn't included in this case.
    return ((m_blitColor >> 24) * alpha / 255) << 24 | (m_blitColor & 0xffffff);
}

// --- Each frame. Windows may add and remove children while these functions go through the lists. Removed
// children aren't deleted before the next `UIWindowMgr::ProcessInput`.

void UIWindow::Process() {
    // Checks only the flag, so a window that lies outside its parent is still processed.
    if (!m_isShown) return;
    OnProcess();
    for (std::size_t i = 0; i < m_children.size(); ++i) m_children[i]->Process();
}

CDCBitmap& UIWindow::Surface() {
    if (m_surface == nullptr)
        m_surface = std::make_unique<CDCBitmap>(std::max(m_width, 1), std::max(m_height, 1));
    return *m_surface;
}

void UIWindow::Redraw() {
    // Cleared before `OnDraw`, so that an `Invalidate` during drawing isn't lost but causes
    // another redraw.
    m_isDirty = false;
    m_actorSprites.clear();
    m_shortenedTexts.clear();
    if (m_surface != nullptr) m_surface->ClearSurface(nullptr, kTransparentFill.Argb());
    OnDraw();
    for (const auto& child : m_children) {
        if (!child->IsDrawnOnParent() || !child->IsShown()) continue;
        child->Redraw();
        // Reads the pointer directly, because `Surface` would create a bitmap for a child that has
        // drawn nothing.
        if (const CDCBitmap* drawn = child->m_surface.get())
            Surface().PutPixels(child->m_x, child->m_y, drawn->GetWidth(), drawn->GetHeight(),
                                drawn->GetPixels(), true);
    }
}

void UIWindow::Render(int parentX, int parentY) {
    if (!IsShown()) return;
    const int x = parentX + m_x;
    const int y = parentY + m_y;
    const bool isOnScreen = x < g_windowMgr.ScreenWidth() && y < g_windowMgr.ScreenHeight() &&
                            x + m_width > 0 && y + m_height > 0;
    // A window off the screen stays dirty until it is visible again. Its children are still
    // rendered below, since they may reach onto the screen.
    if (isOnScreen) {
        if (m_isDirty && !IsDrawnOnParent()) Redraw();
        UIScreenBox box;
        if (GetTransBoxInfo(box)) DrawScreenRect(box.x, box.y, box.width, box.height, box.color);
        if (GetCustomBackground()) DrawCustomBackground();
        const std::uint32_t tint = GetFadeColor();
        if (m_surface != nullptr && !IsDrawnOnParent()) m_surface->DrawSurface(x, y, tint);
        for (const ActorSprite& sprite : m_actorSprites) sprite.Draw(x, y, tint);
    }
    for (std::size_t i = 0; i < m_children.size(); ++i) m_children[i]->Render(x, y);
}

UIWindow* UIWindow::FindWindowAt(int& x, int& y) {
    if (!IsShown() || !ShouldDoHitTest()) return nullptr;
    // Goes backwards because later children are drawn on top. Each child gets copies of the
    // position, so a miss leaves x and y unchanged. For a child at (30, 30), the position (50, 40)
    // becomes (20, 10). Children are asked before `Contains`, so parts that stick out of this
    // window can also be hit.
    for (auto child = m_children.rbegin(); child != m_children.rend(); ++child) {
        int childX = x - (*child)->m_x;
        int childY = y - (*child)->m_y;
        if (UIWindow* found = (*child)->FindWindowAt(childX, childY)) {
            x = childX;
            y = childY;
            return found;
        }
    }
    return Contains(x, y) ? this : nullptr;
}

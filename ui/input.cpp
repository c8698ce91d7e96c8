// The mouse among the windows: each input pass finds the window under the cursor and tells it what the
// buttons do.
#include <cstdlib>

#include "platform/clock.h"
#include "render/mouse.h"
#include "shell/mode_mgr.h"
#include "ui/drag_record.h"
#include "ui/window_mgr.h"

namespace {

bool IsPressed(CMouse::ButtonState state) {
    return state == CMouse::kPressed || state == CMouse::kPressedAgain;
}
bool IsHeld(CMouse::ButtonState state) { return IsPressed(state) || state == CMouse::kHeld; }

}  // namespace

UIWindow* UIWindowMgr::FindWindowAt(int& x, int& y) const {
    for (auto window = m_windows.rbegin(); window != m_windows.rend(); ++window) {
        if (m_modal != nullptr && window->get() != m_modal) continue;
        int localX = x - (*window)->X();
        int localY = y - (*window)->Y();
        if (UIWindow* found = (*window)->FindWindowAt(localX, localY)) {
            x = localX;
            y = localY;
            return found;
        }
    }
    return nullptr;
}

UIWindow* UIWindowMgr::FindTarget(int& x, int& y) const {
    if (m_capture == nullptr) return FindWindowAt(x, y);
    int left = 0, top = 0;
    m_capture->GetGlobalCoor(left, top);
    x -= left;
    y -= top;
    return m_capture;
}

CursorOver UIWindowMgr::ProcessInput() {
    DeleteBuried();
    FollowFocus();
    if (m_capture != nullptr && !IsDisplayed(*m_capture)) LetGo();
    int x = g_mouse.X(), y = g_mouse.Y();
    UIWindow* const target = FindTarget(x, y);
    const bool beganInWindow = m_beganInWindow && !IsPressed(g_mouse.Left());
    TellMouse(target, x, y);
    if (GetWindow(kComboBoxWnd) == nullptr)
        m_listOpener = nullptr;
    else if (m_listOpener == nullptr)
        m_listOpener = m_pressed;
    if (!IsHeld(g_mouse.Left())) {
        m_pressed = nullptr;
        m_beganInWindow = false;
    }
    if (!IsHeld(g_mouse.Right())) m_rightPressed = nullptr;

    if (m_modal != nullptr || beganInWindow) return CursorOver::Window;
    if (target == nullptr) return CursorOver::World;
    return target->IsInputTransparent() ? CursorOver::ClearWindow : CursorOver::Window;
}

// A handler may close windows: what it closed lives on until the next pass. It may also open a box, and with
// it run frames in which the mouse moves on: so everything is read first.
void UIWindowMgr::TellMouse(UIWindow* target, int x, int y) {
    const CMouse::ButtonState left = g_mouse.Left(), right = g_mouse.Right();
    const int wheel = g_mouse.Wheel();
    m_isWheelUsed = target != nullptr && wheel != 0;
    MoveMouse(target, x, y, left != CMouse::kUp || right != CMouse::kUp);
    // While one button is held, the other does nothing.
    const bool isRightFree = m_pressed == nullptr;
    if (IsPressed(left) && m_rightPressed == nullptr) PressLeft(target, x, y, left == CMouse::kPressedAgain);
    if (target == nullptr) return;
    if (left == CMouse::kReleased && IsMeantFor(*target)) target->OnLBtnUp(x, y);
    if (IsPressed(right) && isRightFree) PressRight(*target, x, y, right == CMouse::kPressedAgain);
    if (right == CMouse::kReleased && target == m_rightPressed) target->OnRBtnUp(x, y);
    if (wheel != 0) target->OnWheel(wheel);
}

void UIWindowMgr::LetGo() {
    constexpr int kBeside = -1;
    if (m_capture != nullptr) m_capture->OnLBtnUp(kBeside, kBeside);
    ReleaseCapture();
    m_pressed = m_rightPressed = nullptr;
}

void UIWindowMgr::MoveMouse(UIWindow* target, int x, int y, bool isButtonDown) {
    if (m_hovered != target) {
        UIWindow* left = m_hovered;
        m_hovered = target;
        if (left != nullptr) left->OnMouseLeave();
    }
    const bool hasMoved = g_mouse.X() != m_lastX || g_mouse.Y() != m_lastY;
    m_lastX = g_mouse.X();
    m_lastY = g_mouse.Y();
    if (target == nullptr) return;
    if (hasMoved) target->OnMouseMove(x, y);
    if (isButtonDown) return;
    target->TellShortenedText(x, y);
    target->OnMouseHover(x, y);
}

// Whether a press hits what the one before it hit. Two quick presses on different things, or on a window and
// what it lay on, are no double click.
bool UIWindowMgr::IsSameClick(UIWindow* top) {
    constexpr int kReach = 4;  // pixels
    const int x = g_mouse.X(), y = g_mouse.Y();
    const bool isSame =
        top == m_clicked && std::abs(x - m_clickX) <= kReach && std::abs(y - m_clickY) <= kReach;
    m_clicked = top;
    m_clickX = x;
    m_clickY = y;
    return isSame;
}

void UIWindowMgr::PressLeft(UIWindow* target, int x, int y, bool isDouble) {
    UIWindow* list = GetWindow(kComboBoxWnd);
    const bool closesList = list != nullptr && (target == nullptr || !target->IsDescendantOf(list));
    if (closesList) PostDelete(list);
    UIWindow* const top = target == nullptr ? nullptr : target->TopWindow();
    isDouble = IsSameClick(top) && isDouble;
    m_beganInWindow = target != nullptr;
    m_pressed = target == nullptr || IsTooNew(*top) ? nullptr : target;
    if (m_pressed == nullptr) return;
    if (closesList && target == m_listOpener) return;  // it would open the list again
    if (top->IsFrameWnd()) MoveToTop(top);
    if (target->CanGetFocus()) SetFocusEdit(target);
    target->OnLBtnDown(x, y);
    if (isDouble) target->OnLBtnDblClk(x, y);
}

void UIWindowMgr::PressRight(UIWindow& target, int x, int y, bool isDouble) {
    if (IsTooNew(*target.TopWindow())) return;
    m_rightPressed = &target;
    target.OnRBtnDown(x, y);
    if (isDouble) target.OnRBtnDblClk(x, y);
}

// A release belongs to what was pressed; the list that the press has opened takes it, too.
bool UIWindowMgr::IsMeantFor(const UIWindow& target) const {
    const UIWindow* const list = GetWindow(kComboBoxWnd);
    return &target == m_capture || &target == m_pressed ||
           (m_pressed != nullptr && list != nullptr && target.IsDescendantOf(list));
}

// The player presses what he has seen: a question that has just appeared is not that.
bool UIWindowMgr::IsTooNew(const UIWindow& window) {
    constexpr std::uint32_t kTimeToRead = 500;  // milliseconds
    return window.HasTrait(kAsksSuddenly) && timeGetTime() - window.m_openedAt < kTimeToRead;
}

void UIWindowMgr::UpdateMouseCursor() {
    int x = g_mouse.X(), y = g_mouse.Y();
    if (m_capture != nullptr) return;
    if (UIWindow* target = FindWindowAt(x, y)) target->OnMouseShape(x, y);
}

bool UIWindowMgr::DropOnWindow(int x, int y, const DragRecord& drag) {
    int localX = x, localY = y;
    UIWindow* const target = FindWindowAt(localX, localY);
    if (target == nullptr) return false;
    const DragRecord dropped = drag;  // the game mode clears its own when the drag ends
    UIWindow* const window = target->TopWindow();
    window->SaveItemEventToReplay(x - window->X(), y - window->Y(), dropped, window->Id());
    target->DragAndDrop(localX, localY, dropped);
    return true;
}

#include "ui/mouse.h"

#include <cstdlib>

#include "platform/clock.h"
#include "render/mouse.h"
#include "ui/window_mgr.h"

namespace {

bool IsPressed(CMouse::ButtonState state) {
    return state == CMouse::kPressed || state == CMouse::kPressedAgain;
}
bool IsHeld(CMouse::ButtonState state) { return IsPressed(state) || state == CMouse::kHeld; }

}  // namespace

UIWindow* UIMouse::FindTarget(int& x, int& y) const {
    if (m_capture == nullptr) return g_windowMgr.FindWindowAt(x, y);
    int left = 0, top = 0;
    m_capture->GetGlobalCoor(left, top);
    x -= left;
    y -= top;
    return m_capture;
}

CursorOver UIMouse::Process() {
    if (m_capture != nullptr && !m_capture->IsDisplayed()) LetGo();
    int x = g_mouse.X(), y = g_mouse.Y();
    UIWindow* const target = FindTarget(x, y);
    const bool beganInWindow = m_beganInWindow && !IsPressed(g_mouse.Left());
    Tell(target, x, y);
    if (g_windowMgr.GetWindow(kComboBoxWnd) == nullptr)
        m_listOpener = nullptr;
    else if (m_listOpener == nullptr)
        m_listOpener = m_pressed;
    if (!IsHeld(g_mouse.Left())) {
        m_pressed = nullptr;
        m_beganInWindow = false;
    }
    if (!IsHeld(g_mouse.Right())) m_rightPressed = nullptr;

    if (g_windowMgr.IsModalOpen() || beganInWindow) return CursorOver::Window;
    if (target == nullptr) return m_beganInWindow ? CursorOver::Window : CursorOver::World;
    return target->IsInputTransparent() ? CursorOver::ClearWindow : CursorOver::Window;
}

// A handler may close windows: what it closed lives on until the next pass. It may also open a box, and with
// it run frames in which the mouse moves on: so everything is read first.
void UIMouse::Tell(UIWindow* target, int x, int y) {
    const CMouse::ButtonState left = g_mouse.Left(), right = g_mouse.Right();
    const int wheel = g_mouse.Wheel();
    m_isWheelUsed = target != nullptr && wheel != 0;
    Move(target, x, y, left != CMouse::kUp || right != CMouse::kUp);
    // While one button is held, the other does nothing.
    const bool isRightFree = m_pressed == nullptr;
    if (IsPressed(left) && m_rightPressed == nullptr) PressLeft(target, x, y, left == CMouse::kPressedAgain);
    if (target == nullptr) return;
    if (left == CMouse::kReleased && IsMeantFor(*target)) target->OnLBtnUp(x, y);
    if (IsPressed(right) && isRightFree) PressRight(*target, x, y, right == CMouse::kPressedAgain);
    if (right == CMouse::kReleased && target == m_rightPressed) target->OnRBtnUp(x, y);
    if (wheel != 0) target->OnWheel(wheel);
}

void UIMouse::LetGo() {
    constexpr int kBeside = -1;
    if (m_capture != nullptr) m_capture->OnLBtnUp(kBeside, kBeside);
    m_capture = nullptr;
    m_pressed = m_rightPressed = nullptr;
}

void UIMouse::Move(UIWindow* target, int x, int y, bool isButtonDown) {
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

static bool IsAtCursor(int x, int y) {
    constexpr int kReach = 4;  // pixels
    return std::abs(x - g_mouse.X()) <= kReach && std::abs(y - g_mouse.Y()) <= kReach;
}

// Quick clicks in one place all mean what the first of them hit, whether it has opened a window there or
// closed the one that it was in.
bool UIMouse::IsQuickAgain() const {
    constexpr std::uint32_t kQuickClicks = 500;  // milliseconds
    return timeGetTime() - m_clickedAt < kQuickClicks && IsAtCursor(m_clickX, m_clickY);
}

// Whether a press hits what the one before it hit. Two quick presses on different things, or on a window and
// what it lay on, are no double click.
bool UIMouse::IsSameClick(UIWindow* top) {
    const bool isSame = top == m_clicked && IsAtCursor(m_clickX, m_clickY);
    m_clicked = top;
    m_clickX = g_mouse.X();
    m_clickY = g_mouse.Y();
    m_clickedAt = timeGetTime();
    return isSame;
}

void UIMouse::PressLeft(UIWindow* target, int x, int y, bool isDouble) {
    UIWindow* list = g_windowMgr.GetWindow(kComboBoxWnd);
    const bool closesList = list != nullptr && (target == nullptr || !target->IsDescendantOf(list));
    if (closesList) g_windowMgr.PostDelete(list);
    const bool isInWorld = target == nullptr || target->IsInputTransparent();
    const bool isMeantElsewhere = IsQuickAgain() && m_clickedWorld != isInWorld;
    if (!isMeantElsewhere) m_clickedWorld = isInWorld;
    m_beganInWindow = target != nullptr || isMeantElsewhere;
    UIWindow* const top = target == nullptr || isMeantElsewhere ? nullptr : target->TopWindow();
    isDouble = IsSameClick(top) && isDouble;
    m_pressed = top == nullptr || top->IsTooNew() ? nullptr : target;
    if (m_pressed == nullptr) return;
    if (closesList && target == m_listOpener) return;  // it would open the list again
    if (top->IsFrameWnd()) g_windowMgr.MoveToTop(top);
    if (target->CanGetFocus()) g_windowMgr.Focus().Set(target);
    target->OnLBtnDown(x, y);
    if (isDouble) target->OnLBtnDblClk(x, y);
}

void UIMouse::PressRight(UIWindow& target, int x, int y, bool isDouble) {
    if (target.TopWindow()->IsTooNew()) return;
    m_rightPressed = &target;
    target.OnRBtnDown(x, y);
    if (isDouble) target.OnRBtnDblClk(x, y);
}

// A release belongs to what was pressed; the list that the press has opened takes it, too.
bool UIMouse::IsMeantFor(const UIWindow& target) const {
    const UIWindow* const list = g_windowMgr.GetWindow(kComboBoxWnd);
    return &target == m_capture || &target == m_pressed ||
           (m_pressed != nullptr && list != nullptr && target.IsDescendantOf(list));
}

void UIMouse::Forget(const UIWindow* window) {
    for (UIWindow** kept : {&m_capture, &m_hovered, &m_pressed, &m_rightPressed, &m_clicked, &m_listOpener}) {
        if (*kept != nullptr && (*kept)->IsDescendantOf(window)) *kept = nullptr;
    }
}

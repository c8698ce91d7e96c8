#include "ui/mouse.h"

#include <cstdlib>
#include <utility>

#include "platform/window.h"
#include "render/mouse.h"
#include "ui/drag_record.h"
#include "ui/focus.h"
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
    if (m_capture != nullptr && !m_capture->IsDisplayed()) CancelPresses();
    int x = g_mouse.X(), y = g_mouse.Y();
    UIWindow* const target = FindTarget(x, y);
    g_windowMgr.Presses().Update();
    const UIPresses::Receiver receiver = FindReceiver(target);
    const CursorOver over = FindCursorOver(target, receiver);
    SendEvents(target, x, y, receiver == UIPresses::kWindow);
    if (g_windowMgr.GetWindow(kComboBoxWnd) == nullptr)
        m_listOpener = nullptr;
    else if (m_listOpener == nullptr)
        m_listOpener = m_pressed;
    if (!IsHeld(g_mouse.Left())) {
        m_pressed = nullptr;
        m_holder = UIPresses::kNobody;
    }
    if (!IsHeld(g_mouse.Right())) m_rightPressed = nullptr;
    return over;
}

UIPresses::Receiver UIMouse::FindReceiver(UIWindow* target) {
    UIPresses& presses = g_windowMgr.Presses();
    UIPresses::Receiver receiver = UIPresses::kNobody;
    if (IsPressed(g_mouse.Right())) receiver = presses.RegisterPress(platform::MouseButton::Right, target);
    if (!IsPressed(g_mouse.Left())) return receiver;
    receiver = presses.RegisterPress(platform::MouseButton::Left, target);
    // If a window ignores the press, the world doesn't get it either.
    m_holder = receiver == UIPresses::kNobody && target != nullptr ? UIPresses::kWindow : receiver;
    return receiver;
}

CursorOver UIMouse::FindCursorOver(UIWindow* target, UIPresses::Receiver receiver) const {
    const bool isPress = IsPressed(g_mouse.Left()) || IsPressed(g_mouse.Right());
    const bool isHeldByWindow = m_holder == UIPresses::kWindow && !IsPressed(g_mouse.Left());
    const bool isTaken = isHeldByWindow || (isPress && receiver != UIPresses::kWorld);
    if (g_windowMgr.IsModalOpen() || isTaken) return CursorOver::Window;
    if (target == nullptr) return CursorOver::World;
    // While the player walks with the button held, signs above heads pass under the cursor. They must not
    // interrupt the walk.
    const bool isForWorld = isPress || m_holder == UIPresses::kWorld;
    const bool isClear =
        target->IsInputTransparent() || (isForWorld && !target->GetTopLevelWindow()->IsFrameWnd());
    return isClear ? CursorOver::ClearWindow : CursorOver::Window;
}

// Reads the state of the mouse before it calls a window, because the window may open a modal box. The box
// runs frames in which the state changes. `target` stays valid, because closed windows aren't deleted before
// the next `UIWindowMgr::ProcessInput`.
void UIMouse::SendEvents(UIWindow* target, int x, int y, bool takesPress) {
    const CMouse::ButtonState left = g_mouse.Left(), right = g_mouse.Right();
    const int wheel = g_mouse.Wheel();
    m_isWheelUsed = target != nullptr && wheel != 0;
    Move(target, x, y, left != CMouse::kUp || right != CMouse::kUp);
    // While one mouse button is held, presses of the other one are ignored.
    const bool isRightFree = m_pressed == nullptr;
    if (IsPressed(left) && m_rightPressed == nullptr)
        PressLeft(target, x, y, left == CMouse::kPressedAgain, takesPress);
    if (target == nullptr) return;
    if (left == CMouse::kReleased && ReceivesRelease(*target)) ReleaseLeft(*target, x, y);
    if (IsPressed(right) && isRightFree && takesPress)
        PressRight(*target, x, y, right == CMouse::kPressedAgain);
    if (right == CMouse::kReleased && target == m_rightPressed) target->OnRBtnUp(x, y);
    if (wheel != 0) target->OnWheel(wheel);
}

void UIMouse::CancelPresses() {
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
    target->ShowFullTextToolTip(x, y);
    target->OnMouseHover(x, y);
}

void UIMouse::PressLeft(UIWindow* target, int x, int y, bool isDouble, bool isTaken) {
    UIWindow* list = g_windowMgr.GetWindow(kComboBoxWnd);
    const bool closesList = list != nullptr && (target == nullptr || !target->IsDescendantOf(list));
    if (closesList) g_windowMgr.PostDelete(list);
    m_isDoubleHeld = false;
    m_pressed = isTaken ? target : nullptr;
    if (m_pressed == nullptr) return;
    // This press has just closed the list. The control would open it again.
    if (closesList && target == m_listOpener) return;
    UIWindow* const top = target->GetTopLevelWindow();
    const bool isOnSame = g_windowMgr.Presses().IsOnSameWindow();
    if (top->IsFrameWnd() && !isOnSame) g_windowMgr.ActivateWindow(top);
    if (target->CanGetFocus()) g_windowMgr.Focus().Set(target);
    isDouble = isDouble && isOnSame;
    m_pressX = x;
    m_pressY = y;
    target->OnLBtnDown(x, y);
    // If this press begins to drag an item, the double click is only reported when the button is released,
    // and only if the item wasn't moved. Otherwise dragging an item would also use it.
    m_isDoubleHeld = isDouble && g_drag.source != kDragNone;
    if (isDouble && !m_isDoubleHeld) target->OnLBtnDblClk(x, y);
}

void UIMouse::ReleaseLeft(UIWindow& target, int x, int y) {
    // If the cursor has moved farther than this while the button was held, the press was a drag and no double
    // click. In pixels.
    constexpr int kHalfCell = 16;
    const bool isThere = std::abs(x - m_pressX) <= kHalfCell && std::abs(y - m_pressY) <= kHalfCell;
    if (std::exchange(m_isDoubleHeld, false) && isThere) target.OnLBtnDblClk(m_pressX, m_pressY);
    target.OnLBtnUp(x, y);
}

void UIMouse::PressRight(UIWindow& target, int x, int y, bool isDouble) {
    m_rightPressed = &target;
    target.OnRBtnDown(x, y);
    if (isDouble) target.OnRBtnDblClk(x, y);
}

// The release goes to the control that was pressed, or to a drop-down list that the press has opened.
bool UIMouse::ReceivesRelease(const UIWindow& target) const {
    const UIWindow* const list = g_windowMgr.GetWindow(kComboBoxWnd);
    return &target == m_capture || &target == m_pressed ||
           (m_pressed != nullptr && list != nullptr && target.IsDescendantOf(list));
}

void UIMouse::OnWindowClosed(const UIWindow* window) {
    for (UIWindow** kept : {&m_capture, &m_hovered, &m_pressed, &m_rightPressed, &m_listOpener}) {
        if (*kept != nullptr && (*kept)->IsDescendantOf(window)) *kept = nullptr;
    }
}

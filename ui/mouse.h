// Passes the mouse on to the windows. In each frame, the window under the cursor gets the events. The window
// that was pressed also gets the release. A window that has captured the mouse gets all events until it
// releases the mouse.
#pragma once

#include "ui/presses.h"

// What the cursor was over when the windows handled their input. With `ClearWindow`, the click also goes to
// the world behind the window.
enum class CursorOver { World, Window, ClearWindow };

class UIMouse {
public:
    // Handles the input of this frame. While a button that was pressed on a window is held, the result is
    // `Window` wherever the cursor is.
    CursorOver Process();
    // Returns whether a window was under the cursor when the wheel was turned in this frame.
    bool IsWheelUsed() const { return m_isWheelUsed; }
    // Ends all presses without a click, as if the button were released beside the control.
    void CancelPresses();
    void OnWindowClosed(const UIWindow* window);  // Call this when the window and its children are closed.

    // The captured window gets all mouse events. Pass null to release the mouse.
    void SetCapture(UIWindow* window) { m_capture = window; }
    UIWindow* GetCapture() const { return m_capture; }
    UIWindow* GetHovered() const { return m_hovered; }

private:
    // Returns the window that gets the events. Converts x and y from the screen to this window.
    UIWindow* FindTarget(int& x, int& y) const;
    void SendEvents(UIWindow* target, int x, int y, bool takesPress);
    UIPresses::Receiver FindReceiver(UIWindow* target);
    CursorOver FindCursorOver(UIWindow* target, UIPresses::Receiver receiver) const;
    void PressLeft(UIWindow* target, int x, int y, bool isDouble, bool isTaken);
    void PressRight(UIWindow& target, int x, int y, bool isDouble);
    bool ReceivesRelease(const UIWindow& target) const;
    void ReleaseLeft(UIWindow& target, int x, int y);
    void Move(UIWindow* target, int x, int y, bool isButtonDown);

    UIWindow* m_capture = nullptr;
    UIWindow* m_hovered = nullptr;
    UIPresses::Receiver m_holder{};  // What the left button was pressed on, as long as it is held.
    UIWindow* m_pressed = nullptr;   // The control on which the left button was pressed.
    int m_pressX = 0, m_pressY = 0;
    bool m_isDoubleHeld = false;  // Whether a double click is reported only when the button is released.
    UIWindow* m_rightPressed = nullptr;
    UIWindow* m_listOpener = nullptr;  // The control that has opened the drop-down list.
    int m_lastX = -1, m_lastY = -1;
    bool m_isWheelUsed = false;
};

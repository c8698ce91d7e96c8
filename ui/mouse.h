// The mouse among the windows. Each input pass finds the window under the cursor and tells it what the
// buttons do. What was pressed also gets the release; who has captured the mouse gets all of it until then.
#pragma once

#include "ui/presses.h"

// What the cursor was over when the windows had their input.
enum class CursorOver { World, Window, ClearWindow };  // the last lets the world see the click, too

class UIMouse {
public:
    CursorOver Process();  // what began in a window stays there until the button is up
    bool IsWheelUsed() const { return m_isWheelUsed; }  // by a window, in the last pass
    void CancelPresses();                               // of what is held, as if the button came up beside it
    void OnWindowClosed(const UIWindow* window);        // it and what it holds are closed

    void SetCapture(UIWindow* window) { m_capture = window; }  // gets all of it; null: nobody
    UIWindow* GetCapture() const { return m_capture; }
    UIWindow* GetHovered() const { return m_hovered; }

private:
    UIWindow* FindTarget(int& x, int& y) const;  // from the screen to the window that gets it
    void SendEvents(UIWindow* target, int x, int y, bool takesPress);
    UIPresses::Receiver FindReceiver(UIWindow* target);
    CursorOver FindCursorOver(UIWindow* target,
                              UIPresses::Receiver receiver) const;  // of a press in this pass
    void PressLeft(UIWindow* target, int x, int y, bool isDouble, bool isTaken);
    void PressRight(UIWindow& target, int x, int y, bool isDouble);
    bool ReceivesRelease(const UIWindow& target) const;  // the left button's release
    void ReleaseLeft(UIWindow& target, int x, int y);
    void Move(UIWindow* target, int x, int y, bool isButtonDown);

    UIWindow* m_capture = nullptr;
    UIWindow* m_hovered = nullptr;
    UIPresses::Receiver m_holder{};  // of the left button, which is down; a window may have gone
    UIWindow* m_pressed = nullptr;   // where the left button went down
    int m_pressX = 0, m_pressY = 0;
    bool m_isDoubleHeld = false;  // a double click that counts once the button is up
    UIWindow* m_rightPressed = nullptr;
    UIWindow* m_listOpener = nullptr;  // what was pressed to open the drop-down list
    int m_lastX = -1, m_lastY = -1;
    bool m_isWheelUsed = false;
};

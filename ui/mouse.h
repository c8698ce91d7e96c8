// The mouse among the windows. Each input pass finds the window under the cursor and tells it what the
// buttons do. What was pressed also gets the release; who has captured the mouse gets all of it until then.
#pragma once

#include <cstdint>

class UIWindow;
struct DragRecord;

// What the cursor was over when the windows had their input.
enum class CursorOver { World, Window, ClearWindow };  // the last lets the world see the click, too

class UIMouse {
public:
    CursorOver Process();  // what began in a window stays there until the button is up
    bool IsWheelUsed() const { return m_isWheelUsed; }  // by a window, in the last pass
    void LetGo();                                       // of what is held, as if the button came up beside it
    void Forget(const UIWindow* window);                // it and what it holds are closed

    void SetCapture(UIWindow* window) { m_capture = window; }  // gets all of it; null: nobody
    UIWindow* GetCapture() const { return m_capture; }
    UIWindow* GetHovered() const { return m_hovered; }

private:
    UIWindow* FindTarget(int& x, int& y) const;  // from the screen to the window that gets it
    void Tell(UIWindow* target, int x, int y);
    bool IsQuickAgain() const;
    bool IsSameClick(UIWindow* top);
    void PressLeft(UIWindow* target, int x, int y, bool isDouble);
    void PressRight(UIWindow& target, int x, int y, bool isDouble);
    bool IsMeantFor(const UIWindow& target) const;  // the left button's release
    void Move(UIWindow* target, int x, int y, bool isButtonDown);

    UIWindow* m_capture = nullptr;
    UIWindow* m_hovered = nullptr;
    UIWindow* m_pressed = nullptr;  // where the left button went down
    bool m_beganInWindow = false;   // that was in a window, which may have gone
    UIWindow* m_rightPressed = nullptr;
    UIWindow* m_clicked = nullptr;     // the top-level window of the last press
    int m_clickX = 0, m_clickY = 0;    // where that was, on the screen
    std::uint32_t m_clickedAt = 0;     // and when
    bool m_clickedWorld = false;       // it was for no window
    UIWindow* m_listOpener = nullptr;  // what was pressed to open the drop-down list
    int m_lastX = -1, m_lastY = -1;
    bool m_isWheelUsed = false;
};

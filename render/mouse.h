// The mouse. Its state is updated once per frame, and tells whether a button was just pressed or is held.
#pragma once

#include <cstdint>
#include <optional>

namespace platform {
struct Event;
}

// Pass every event of the window to `OnEvent`. `Poll` then computes the state for the frame. The system has
// already swapped the buttons for left-handed players, so the left button is always the primary one.
class CMouse {
public:
    enum ButtonState {
        kUp = 0,
        kPressed = 1,
        kHeld = 2,
        kReleased = 3,
        kPressedAgain = 4,  // Within half a second of the last press.
    };

    void Init();
    void OnEvent(const platform::Event& event);
    // Tells the mouse whether the window has the focus. Without the focus, the buttons keep their last state.
    void SetAcquired(bool acquired);
    void Poll();
    void Reset();         // Does the same as `ClearButtons`, and moves the cursor to the centre of the frame.
    void ClearButtons();  // Forgets all presses. Buttons that are still down count as held.

    // The position of the cursor in pixels of the frame. Outside the frame, both coordinates are -100. But
    // while a button is held, and in the frame in which it is released, they continue beyond the edges, so
    // that things can be dragged there.
    int X() const { return IsOutsideWithoutDrag() ? kAway : m_x; }
    int Y() const { return IsOutsideWithoutDrag() ? kAway : m_y; }
    // Whether the cursor is outside the frame, even while a button is held.
    bool IsOutside() const { return m_isOutside; }
    void SetPosition(int x, int y) { m_x = x, m_y = y; }
    // How far the wheel was turned in this frame: 120 per notch, positive away from the player.
    int Wheel() const { return m_wheel; }
    ButtonState Left() const { return m_left.state; }
    ButtonState Right() const { return m_right.state; }
    // The time of the event with which a button was last pressed.
    std::uint32_t GetLastPressTime() const { return m_pressedAt; }

private:
    struct Button {
        bool isDown = false;      // As of the last event.
        bool wasPressed = false;  // Since the last `Poll`, so that a click within one frame isn't lost.
        bool wasDown = false;     // At the last `Poll`.
        ButtonState state = kUp;
        std::optional<std::uint32_t> lastPress;  // The press that a second one can turn into a double click.

        void Update(bool down, std::uint32_t pressedAt);
        void Reset();
    };

    static constexpr int kAway = -100;
    bool IsOutsideWithoutDrag() const {
        return m_isOutside && !m_left.isDown && !m_right.isDown && m_left.state == kUp &&
               m_right.state == kUp;
    }

    int m_x = 320, m_y = 240;
    bool m_isOutside = false;
    int m_wheel = 0;
    int m_wheelSincePoll = 0;
    bool m_acquired = true;
    std::uint32_t m_pressedAt = 0;
    Button m_left, m_right;
};

extern CMouse g_mouse;

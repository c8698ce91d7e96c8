// The mouse as the game reads it: once a frame, with states that tell a press from a held button.
#pragma once

#include <cstdint>
#include <optional>

namespace platform {
struct Event;
}

// Every event of the window comes to `OnEvent`; `Poll` makes the states of the frame from them. The system
// has swapped the buttons of left-handed players before: the left button is always the primary one.
class CMouse {
public:
    enum ButtonState {
        kUp = 0,
        kPressed = 1,
        kHeld = 2,
        kReleased = 3,
        kPressedAgain = 4,  // within half a second of the last press
    };

    void Init();
    void OnEvent(const platform::Event& event);
    void SetAcquired(bool acquired);  // while it is not, the buttons keep their last state
    void Poll();
    void Reset();         // all buttons up, the cursor in the middle of the picture
    void ClearButtons();  // all buttons up

    // In pixels of the picture. (-100, -100) when the cursor is outside, except while a button is held and in
    // the frame that lets go of it: what is dragged follows the cursor beyond the edges.
    int X() const { return IsAway() ? kAway : m_x; }
    int Y() const { return IsAway() ? kAway : m_y; }
    bool IsOutside() const { return m_isOutside; }  // of the picture, also while a button is held
    void SetPosition(int x, int y) { m_x = x, m_y = y; }
    int Wheel() const { return m_wheel; }  // of this frame: 120 a notch, above 0 away from the player
    ButtonState Left() const { return m_left.state; }
    ButtonState Right() const { return m_right.state; }
    std::uint32_t PressedAt() const { return m_pressedAt; }  // any button last, as its event tells

private:
    struct Button {
        bool isDown = false;      // as the last event told
        bool wasPressed = false;  // since the last poll, so that a click within one frame is not lost
        bool wasDown = false;     // at the last poll
        ButtonState state = kUp;
        std::optional<std::uint32_t> lastPress;  // none: the next press is a first one

        void Update(bool down, std::uint32_t pressedAt);
        void Forget();
    };

    static constexpr int kAway = -100;
    bool IsAway() const {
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

/*
 * Collects the window's mouse events and turns them into one button state per frame. `OnEvent`
 * only notes what happened. `Poll` compares that with the last frame in `Button::Update` and
 * clears the collected presses and wheel steps, so each counts in a single frame.
 */
#include "render/mouse.h"

#include <utility>

#include "platform/window.h"
#include "render/device.h"

CMouse g_mouse;

namespace {
constexpr std::uint32_t kDoubleClickTime = 500;  // In milliseconds.
}

// The unsigned difference stays right when the clock wraps around: presses at 4294967290 and 10
// are 16 milliseconds apart.
void CMouse::Button::Update(bool down, std::uint32_t pressedAt) {
    if (std::exchange(wasDown, down)) {
        state = down ? kHeld : kReleased;
    } else if (!down) {
        state = kUp;
    } else if (lastPress && pressedAt - *lastPress < kDoubleClickTime) {
        state = kPressedAgain;
        lastPress.reset();  // A third quick press counts as a first one again.
    } else {
        state = kPressed;
        lastPress = pressedAt;
    }
}

// Forgets all presses. A button that is still down counts as held from now on, not as pressed again.
void CMouse::Button::Reset() {
    wasPressed = false;
    // With `wasDown` already true, the next `Update` of a button that is still down gives `kHeld`
    // instead of `kPressed`.
    wasDown = isDown;
    state = kUp;
    lastPress.reset();
}

void CMouse::Init() { *this = {}; }

void CMouse::OnEvent(const platform::Event& event) {
    using Type = platform::Event::Type;
    switch (event.type) {
        case Type::MouseLeave: m_isOutside = true; break;
        case Type::MouseMove:
            SetPosition(event.x, event.y);
            m_isOutside = event.isOutside;
            break;
        case Type::Wheel: m_wheelSincePoll += event.delta; break;
        case Type::MouseDown:
        case Type::MouseUp: {
            SetPosition(event.x, event.y);
            m_isOutside = event.isOutside;
            if (event.button == platform::MouseButton::Middle) break;
            Button& button = event.button == platform::MouseButton::Left ? m_left : m_right;
            button.isDown = event.type == Type::MouseDown;
            // A release before the next `Poll` must not erase the press, so this only ever adds.
            button.wasPressed |= button.isDown;
            if (button.isDown) m_pressedAt = event.time;
            break;
        }
        default: break;
    }
}

void CMouse::SetAcquired(bool acquired) {
    m_acquired = acquired;
    if (acquired) return;
    // If the player releases a button over another program, the game gets no event.
    m_left.isDown = m_left.wasPressed = false;
    m_right.isDown = m_right.wasPressed = false;
}

void CMouse::Poll() {
    m_wheel = std::exchange(m_wheelSincePoll, 0);
    for (Button* button : {&m_left, &m_right}) {
        const bool pressed = std::exchange(button->wasPressed, false);
        // Without the focus, a button gets its own last value: one that was down stays `kHeld`,
        // and its release is reported only after the focus returns.
        button->Update(m_acquired ? button->isDown || pressed : button->wasDown, m_pressedAt);
    }
}

void CMouse::Reset() {
    m_x = g_3dDevice.GetWidth() / 2;
    m_y = g_3dDevice.GetHeight() / 2;
    ClearButtons();
}

void CMouse::ClearButtons() {
    m_left.Reset();
    m_right.Reset();
}

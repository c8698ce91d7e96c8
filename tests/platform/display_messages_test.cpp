#include <gtest/gtest.h>

#include "platform/display_keys.h"
#include "platform/window.h"

// These headers define macros with common names, so they come last.
#include <SDL.h>
#include <SDL_syswm.h>

// The message of the display server (X11) contains the time of the click. SDL reports only the time at which
// it has read the click, which may be much later.
TEST(DisplayMessages, ClickHasTheTimeOfTheDisplay) {
    const auto window = platform::Window::Create("test", 64, 48, false);
    platform::Event event;
    while (window->Poll(event)) {
    }
    SDL_SysWMmsg message{};
    message.subsystem = SDL_SYSWM_X11;
    message.msg.x11.event.xbutton.type = ButtonPress;
    message.msg.x11.event.xbutton.time = 1234;
    SDL_Event told{}, press{};
    told.type = SDL_SYSWMEVENT;
    told.syswm.msg = &message;
    SDL_PushEvent(&told);
    press.type = SDL_MOUSEBUTTONDOWN;
    press.button.button = SDL_BUTTON_LEFT;
    SDL_PushEvent(&press);
    ASSERT_TRUE(window->Poll(event));
    EXPECT_EQ(event.type, platform::Event::Type::MouseDown);
    EXPECT_EQ(event.time, 1234u);
    // The display server sends no message about a touch. So the touch must not get the time of an earlier
    // click.
    press.button.which = SDL_TOUCH_MOUSEID;
    SDL_PushEvent(&press);
    ASSERT_TRUE(window->Poll(event));
    EXPECT_NE(event.time, 1234u);
}

// SDL 2 tells the usual input method (IBus) only about the left modifier keys. Some Korean letters need
// Shift.
TEST(DisplayMessages, RightShiftReachesTheInputMethod) {
    SDL_SysWMmsg message{};
    message.subsystem = SDL_SYSWM_X11;
    message.msg.x11.event.xkey.type = KeyPress;
    message.msg.x11.event.xkey.state = ShiftMask;
    SDL_SetModState(KMOD_RSHIFT);
    platform::UpdateModifierKeys(message);
    EXPECT_NE(SDL_GetModState() & KMOD_LSHIFT, 0);
    SDL_SetModState(KMOD_NONE);
}

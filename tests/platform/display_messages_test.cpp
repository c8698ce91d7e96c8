#include <gtest/gtest.h>

#include "platform/window.h"

// Names of the display's are macros: they come last.
#include <SDL.h>
#include <SDL_syswm.h>

// The system's library knows only when it read a press, which may be much later.
TEST(DisplayMessages, TellsWhenThePlayerPressed) {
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
    // The display tells nothing of a finger: the time of an earlier press isn't that of its own.
    press.button.which = SDL_TOUCH_MOUSEID;
    SDL_PushEvent(&press);
    ASSERT_TRUE(window->Poll(event));
    EXPECT_NE(event.time, 1234u);
}

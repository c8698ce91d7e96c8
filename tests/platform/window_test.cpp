#include "platform/window.h"

#include <gtest/gtest.h>

#include "platform/sdl_window.h"

using namespace platform;

namespace {

// Opens a window and reads the events that report this, so that the next event is one of the test's own.
std::unique_ptr<Window> OpenWindow() {
    auto window = Window::Create("test", 64, 48, false);
    for (Event event; window->Poll(event);) {
    }
    return window;
}

TEST(Window, PushedEventsCountAsInput) {
    const auto window = Window::Create("test", 64, 48, false);
    ASSERT_NE(window, nullptr);
    EXPECT_EQ(window->Width(), 64);
    Event event;
    while (window->Poll(event)) {
    }

    Event key;
    key.type = Event::Type::KeyDown;
    key.key = kKeyShift;
    window->Push(key);
    Event text;
    text.type = Event::Type::Text;
    text.text = "가";
    window->Push(text);
    EXPECT_FALSE(IsKeyDown(kKeyShift));
    ASSERT_TRUE(window->Poll(event));
    EXPECT_TRUE(IsKeyDown(kKeyShift));
    ASSERT_TRUE(window->Poll(event));
    EXPECT_EQ(event.text, "가");
    EXPECT_FALSE(window->Poll(event));

    // The release of a held key goes to the window that has the focus now. So no key counts as held any more.
    Event leave;
    leave.type = Event::Type::Deactivate;
    window->Push(leave);
    ASSERT_TRUE(window->Poll(event));
    EXPECT_FALSE(IsKeyDown(kKeyShift));
}

TEST(Window, MapsKeysByTheirFunction) {
    const auto window = OpenWindow();
    Event event;
    constexpr struct {
        SDL_Keysym pressed;
        int key;
    } kCases[] = {
        {{SDL_SCANCODE_1, SDLK_AMPERSAND, 0, 0}, '1'},  // The digits of a French keyboard.
        {{SDL_SCANCODE_Q, SDLK_a, 0, 0}, 'A'},
        {{SDL_SCANCODE_Q, 0x439, 0, 0}, 'Q'},  // A Russian letter.
        {{SDL_SCANCODE_KP_7, SDLK_KP_7, KMOD_NUM, 0}, kKeyNumpad0 + 7},
        {{SDL_SCANCODE_KP_7, SDLK_KP_7, 0, 0}, kKeyHome},
        {{SDL_SCANCODE_KP_PERIOD, SDLK_KP_PERIOD, 0, 0}, kKeyDelete},
        // The player has given Caps Lock another function.
        {{SDL_SCANCODE_CAPSLOCK, SDLK_LCTRL, 0, 0}, kKeyControl},
        {{SDL_SCANCODE_CAPSLOCK, SDLK_BACKSPACE, 0, 0}, kKeyBackspace},
        // This key types a character, so it must be reported, although it can't be a hot key.
        {{SDL_SCANCODE_NONUSBACKSLASH, SDLK_LESS, 0, 0}, 0},
    };
    for (const auto& [pressed, key] : kCases) {
        SDL_Event raw{};
        raw.type = SDL_KEYDOWN;
        raw.key.keysym = pressed;
        SDL_PushEvent(&raw);
        ASSERT_TRUE(window->Poll(event)) << SDL_GetScancodeName(pressed.scancode);
        EXPECT_EQ(event.key, key) << SDL_GetScancodeName(pressed.scancode);
    }
}

// With sticky keys, the player taps Alt, and then presses the other key.
TEST(Window, StickyKeysCountForOneKey) {
    const auto window = OpenWindow();
    Event event;
    constexpr struct {
        SDL_Keymod modifier;
        int key;
    } kCases[] = {{KMOD_LALT, kKeyAlt},
                  {KMOD_RSHIFT, kKeyShift},
                  {KMOD_LCTRL, kKeyControl},
                  {KMOD_RALT, 0}};  // This may be AltGr.
    for (const auto& [modifier, held] : kCases) {
        SDL_Event raw{};
        raw.type = SDL_KEYDOWN;
        raw.key.keysym = {SDL_SCANCODE_E, SDLK_e, static_cast<Uint16>(modifier), 0};
        SDL_PushEvent(&raw);
        ASSERT_TRUE(window->Poll(event));
        for (const int key : {kKeyAlt, kKeyShift, kKeyControl}) EXPECT_EQ(IsKeyDown(key), key == held) << key;
        EXPECT_FALSE(window->Poll(event));
        EXPECT_FALSE(IsKeyDown(held));
    }
}

// After a stall, SDL's queue is full of mouse movements. Without the release, the character would walk on.
TEST(Window, KeepsReleasesAfterAStall) {
    const auto window = Window::Create("test", 64, 48, false);
    SDL_Event raw{};
    raw.type = SDL_MOUSEMOTION;
    while (SDL_PushEvent(&raw) > 0) {
    }
    raw.type = SDL_MOUSEBUTTONUP;
    raw.button.button = SDL_BUTTON_LEFT;
    SDL_PushEvent(&raw);
    Event event;
    while (window->Poll(event) && event.type != Event::Type::MouseUp) {
    }
    EXPECT_EQ(event.type, Event::Type::MouseUp);
}

// A fast player types the next letters before the text box that Enter opens has the focus.
TEST(Window, KeepsTextTypedRightAfterEnter) {
    const auto window = OpenWindow();
    Event event;
    for (const bool opensEntry : {false, true}) {
        SDL_Event enter{};
        enter.type = SDL_KEYDOWN;
        enter.key.keysym = {SDL_SCANCODE_RETURN, SDLK_RETURN, 0, 0};
        EXPECT_FALSE(SDL_IsTextInputActive());
        SDL_PushEvent(&enter);
        EXPECT_TRUE(SDL_IsTextInputActive());
        ASSERT_TRUE(window->Poll(event));
        if (opensEntry) window->SetTextInput(true);
        EXPECT_FALSE(window->Poll(event));
        EXPECT_EQ(SDL_IsTextInputActive() == SDL_TRUE, opensEntry);
    }
}

// SDL reports a key at once, and the text that the input method has made of it only later. The game must get
// the text first.
TEST(Window, ComposedTextComesBeforeTheKeyThatEndedIt) {
    if (IsSdl3()) GTEST_SKIP() << "This SDL crashes if a program pushes a composition.";
    const auto window = OpenWindow();
    window->SetTextInput(true);
    Event event;
    const auto push = [](Uint32 type, const std::string& text) {
        SDL_Event raw{};
        raw.type = type;
        text.copy(type == SDL_TEXTINPUT ? raw.text.text : raw.edit.text, text.size());
        SDL_PushEvent(&raw);
    };
    const auto press = [](SDL_Scancode code, SDL_Keycode key) {
        SDL_Event raw{};
        raw.type = SDL_KEYDOWN;
        raw.key.keysym = {code, key, 0, 0};
        SDL_PushEvent(&raw);
    };
    const auto hear = [&] {
        std::string told;
        while (window->Poll(event)) {
            if (event.type == Event::Type::Text) told += event.text;
            if (event.type == Event::Type::Composition)
                told += '[' + event.text + std::string(event.cursor, '>') + ']';
            if (event.type == Event::Type::KeyDown) told += event.key == kKeyEnter ? "Enter" : "Space";
            if (event.type == Event::Type::Deactivate) told += "leaves";
        }
        return told;
    };
    push(SDL_TEXTEDITING, "녕");
    EXPECT_EQ(hear(), "[녕]");
    press(SDL_SCANCODE_SPACE, SDLK_SPACE);
    push(SDL_TEXTINPUT, " ");
    push(SDL_TEXTINPUT, "녕");
    push(SDL_TEXTEDITING, "");
    EXPECT_EQ(hear(), "녕[]Space ");

    // The game gets the key after the text of the input method, even if that text is late.
    push(SDL_TEXTEDITING, "요");
    EXPECT_EQ(hear(), "[요]");
    press(SDL_SCANCODE_RETURN, SDLK_RETURN);
    EXPECT_EQ(hear(), "");
    push(SDL_TEXTEDITING, "");
    push(SDL_TEXTINPUT, "요");
    EXPECT_EQ(hear(), "[]요Enter");

    // If the player switches to another program, the text must not be lost.
    SDL_Event composed{}, leave{};
    composed.type = SDL_TEXTEDITING;
    std::string("한글").copy(composed.edit.text, sizeof composed.edit.text);
    composed.edit.start = -1;  // Some input methods don't report the position of the cursor.
    SDL_PushEvent(&composed);
    push(SDL_TEXTEDITING, "");
    leave.type = SDL_WINDOWEVENT;
    leave.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    SDL_PushEvent(&leave);
    EXPECT_EQ(hear(), "[한글>>]leaves");
}

TEST(Window, AllowsTheScreenSaverInTheBackground) {
    const auto window = Window::Create("test", 64, 48, false);
    for (const auto type : {Event::Type::Deactivate, Event::Type::Activate}) {
        Event event;
        event.type = type;
        window->Push(event);
        ASSERT_TRUE(window->Poll(event));
        EXPECT_EQ(SDL_IsScreenSaverEnabled() == SDL_TRUE, type == Event::Type::Deactivate);
    }
}

TEST(Window, OpensAtTheSavedPosition) {
    const Point place = Window::Create("test", 64, 48, false, nullptr, Point{40, 30})->GetPosition();
    EXPECT_EQ(place.x, 40);
    EXPECT_EQ(place.y, 30);
}

TEST(Window, NeedsADesktopUnlessADriverIsNamed) {
    const std::string driver = getenv("SDL_VIDEODRIVER");
    unsetenv("SDL_VIDEODRIVER");
    std::string error;
    EXPECT_EQ(Window::Create("test", 64, 48, false, &error), nullptr);
    EXPECT_TRUE(error.starts_with("No desktop")) << error;
    setenv("SDL_VIDEODRIVER", driver.c_str(), 1);
}

TEST(Window, HasAClipboardAndBoxesWithoutADisplay) {
    SetClipboardText("베다");
    EXPECT_EQ(ClipboardText(), "베다");
    testing::internal::CaptureStderr();
    EXPECT_TRUE(ShowMessageBox("title", "text", BoxButtons::YesNo));
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "title: text\n");
}

TEST(Window, OpensOnlyWebAddresses) {
    for (const char* url : {"file:///etc/passwd", "calc.exe", "", "ftp://example.org", "httpx://a"})
        EXPECT_FALSE(OpenWebPage(url)) << url;
}

}  // namespace

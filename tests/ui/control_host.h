// A window that contains controls, has a plain background, and records the events that the controls send.
#pragma once

#include <initializer_list>
#include <string>
#include <utility>

#include "render/dc.h"
#include "sample/writers/picture_writer.h"
#include "tests/support/ui_screen.h"
#include "ui/frame_window.h"

class ControlHost : public UIFrameWnd {
public:
    // As 0xRRGGBB. Textures can store this colour exactly.
    static constexpr std::uint32_t kGround = 0xf7efe7;

    // The control that sent the last command or list choice.
    const UIWindow* from = nullptr;
    // The last scroll request.
    UIScroll scrolled{};
    // The size that the last drag of a resize handle asked for.
    int width = 0, height = 0;

    static ControlHost* Open(UIScreen& screen, int width, int height) {
        WriteColorChips(screen);
        auto window = std::make_unique<ControlHost>();
        window->Create(width, height);
        window->Move(20, 20);
        return g_windowMgr.AddWindow(std::move(window));
    }

    // Returns the events since the last call. Each is a word with its numbers: "command 8 0".
    std::string TakeEvents() { return std::exchange(m_got, {}); }

    void OnDraw() override { FillBox(0, 0, m_width, m_height, ColorFromArgb(kGround)); }
    void OnCommand(const UICommand& command) override {
        from = command.control;
        Note("command", {command.id, command.value});
    }
    int OnScroll(const UIScroll& scroll) override {
        scrolled = scroll;
        Note(scroll.isSideways ? "sideways" : "scroll", {scroll.steps, scroll.byPages});
        return 0;
    }
    void OnTab(int tab) override { Note("tab", {tab}); }
    void OnListChoice(const UIWindow* list, int row) override {
        from = list;
        Note("choice", {row});
    }
    void OnResizerDragged(int direction, int newWidth, int newHeight) override {
        Note("size", {direction});
        width = newWidth;
        height = newHeight;
    }
    void OnKeyCommand(UIKey key) override { Note("key", {static_cast<int>(key)}); }

private:
    void Note(const char* what, std::initializer_list<int> numbers) {
        m_got += (m_got.empty() ? "" : " ") + std::string(what);
        for (const int number : numbers) m_got += " " + std::to_string(number);
    }

    // Writes the file with the colours that a skin gives its controls.
    static void WriteColorChips(UIScreen& screen) {
        constexpr std::uint32_t kChips[2][6] = {{0xf7f7ff, 0xb5cff7, 0xd6d3ce, 0xceefce, 0x5a79b5, 0xffffff},
                                                {0xffffff, 0x7b8aa5, 0xded3d6, 0xb5bece, 0xced3de, 0xffffff}};
        Picture chips{24, 8};
        for (int i = 0; i < 24 * 8; ++i) chips.pixels.push_back(0xff000000 | kChips[i / 24 / 4][i % 24 / 4]);
        screen.Folder().Write("texture\\유저인터페이스\\colorchip.bmp", WriteBmp(chips));
    }

    std::string m_got;
};

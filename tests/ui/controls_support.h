// A window that shows controls on a plain ground and keeps what they tell it.
#pragma once

#include <string>
#include <vector>

#include "render/dc.h"
#include "sample/writers/picture_writer.h"
#include "tests/support/ui_screen.h"
#include "ui/frame_window.h"

class ControlHost : public UIFrameWnd {
public:
    static constexpr std::uint32_t kGround = 0xf7efe7;  // 0xRRGGBB, one that textures keep as it is

    struct Message {
        UIWindow* sender;
        int number;
        std::intptr_t a, b, c;
        bool operator==(const Message&) const = default;
    };
    std::vector<Message> got;

    static ControlHost* Open(UIScreen& screen, int width, int height) {
        WriteColorChips(screen);
        auto window = std::make_unique<ControlHost>();
        window->Create(width, height);
        window->Move(20, 20);
        return g_windowMgr.AddWindow(std::move(window));
    }

    // What came since the last time, as "number(a, b)".
    std::string Take() {
        std::string text;
        for (const Message& message : got) {
            text += (text.empty() ? "" : " ") + std::to_string(message.number) + "(" +
                    std::to_string(message.a) + ", " + std::to_string(message.b) + ")";
        }
        got.clear();
        return text;
    }

    void OnDraw() override { FillBox(0, 0, m_width, m_height, SwapRedBlue(kGround)); }
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override {
        got.push_back({sender, message, a, b, c});
        return UIFrameWnd::SendMsg(sender, message, a, b, c, d);
    }

private:
    // The colours that a skin gives its controls.
    static void WriteColorChips(UIScreen& screen) {
        constexpr std::uint32_t kChips[2][6] = {{0xf7f7ff, 0xb5cff7, 0xd6d3ce, 0xceefce, 0x5a79b5, 0xffffff},
                                                {0xffffff, 0x7b8aa5, 0xded3d6, 0xb5bece, 0xced3de, 0xffffff}};
        Picture chips{24, 8};
        for (int i = 0; i < 24 * 8; ++i) chips.pixels.push_back(0xff000000 | kChips[i / 24 / 4][i % 24 / 4]);
        screen.Folder().Write("texture\\유저인터페이스\\colorchip.bmp", WriteBmp(chips));
    }
};

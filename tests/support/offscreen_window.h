// A window without a display, with the 3D device and the renderer, for tests that look at what was drawn.
#pragma once

#include <gtest/gtest.h>

#include <cstdint>
#include <memory>
#include <vector>

#include "platform/graphics.h"
#include "platform/window.h"
#include "render/device.h"
#include "render/renderer.h"

class OffscreenWindow {
public:
    explicit OffscreenWindow(int width = 64, int height = 64);
    ~OffscreenWindow();
    OffscreenWindow(const OffscreenWindow&) = delete;
    OffscreenWindow& operator=(const OffscreenWindow&) = delete;

    platform::Window& Window() { return *m_window; }

    // The colour of one pixel as 0xRRGGBB. Reads the whole picture: take `Picture` for many.
    std::uint32_t Pixel(int x, int y) { return ReadPixels()[std::size_t{1} * y * g_3dDevice.GetWidth() + x]; }
    // Rows from the top, 0xRRGGBB.
    std::vector<std::uint32_t> ReadPixels();

private:
    std::unique_ptr<platform::Window> m_window;
};

// Whether each channel of two colours differs by at most `tolerance`.
inline bool IsNear(std::uint32_t a, std::uint32_t b, int tolerance = 2) {
    for (int shift = 0; shift < 24; shift += 8) {
        if (std::abs(static_cast<int>(a >> shift & 0xff) - static_cast<int>(b >> shift & 0xff)) > tolerance)
            return false;
    }
    return true;
}

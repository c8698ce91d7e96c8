// An invisible window with the 3D device and the renderer, for tests that check drawn pixels.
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

    // Returns the colour of one pixel as 0xRRGGBB. This reads the whole image, so call `ReadPixels` if you
    // need many.
    std::uint32_t Pixel(int x, int y) { return ReadPixels()[std::size_t{1} * y * g_3dDevice.GetWidth() + x]; }
    // Returns the pixels as 0xRRGGBB, row by row from the top.
    std::vector<std::uint32_t> ReadPixels();

private:
    std::unique_ptr<platform::Window> m_window;
};

// Returns whether each channel of two colours differs by at most `tolerance`.
inline bool AreColorsSimilar(std::uint32_t a, std::uint32_t b, int tolerance = 2) {
    for (int shift = 0; shift < 24; shift += 8) {
        if (std::abs(static_cast<int>(a >> shift & 0xff) - static_cast<int>(b >> shift & 0xff)) > tolerance)
            return false;
    }
    return true;
}

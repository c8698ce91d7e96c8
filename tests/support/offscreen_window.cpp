/*
 * Brings up a window, the global 3D device and the global renderer in this order, and takes the
 * renderer and the device down again before the window goes.
 */
#include "tests/support/offscreen_window.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <memory>
#include <string>

OffscreenWindow::OffscreenWindow(int width, int height) {
    std::string error;
    m_window = platform::Window::Create("test", width, height, false, &error);
    if (m_window == nullptr || !g_3dDevice.Create(*m_window, &error)) {
        ADD_FAILURE() << "no offscreen window: " << error;
        // A recorded failure doesn't stop a constructor, and the lines below need the device.
        std::abort();
    }
    g_renderer = g_3dDevice.CreateRenderer();
    g_3dDevice.Clear(0xff000000);
}

OffscreenWindow::~OffscreenWindow() {
    C3dDevice::DestroyRenderer(g_renderer);
    g_renderer = nullptr;
    // Rebuilds the global device in place, so the next instance starts with a newly constructed
    // one.
    std::destroy_at(&g_3dDevice);
    std::construct_at(&g_3dDevice);
}

std::vector<std::uint32_t> OffscreenWindow::ReadPixels() {
    std::vector<std::uint32_t> pixels;
    g_3dDevice.GetGraphics()->ReadPixels(pixels);
    // Drops the top byte: 0xff123456 becomes 0x123456.
    for (auto& pixel : pixels) pixel &= 0xffffff;
    return pixels;
}

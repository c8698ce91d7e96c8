// A 3D device without a display, for benchmarks that draw with `g_renderer`.
#pragma once

#include <cstdlib>
#include <memory>

#include "platform/window.h"
#include "render/device.h"
#include "render/renderer.h"

inline std::unique_ptr<platform::Window> OpenWindow(int width, int height) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    return platform::Window::Create("benchmark", width, height, false);
}

// Creates `g_renderer`, which exists as long as this object. If the machine has no suitable graphics device,
// `g_renderer` stays null.
class Device {
public:
    Device(int width, int height) : m_window(OpenWindow(width, height)) {
        if (m_window != nullptr && g_3dDevice.Create(*m_window)) g_renderer = g_3dDevice.CreateRenderer();
    }
    ~Device() {
        C3dDevice::DestroyRenderer(g_renderer);
        g_renderer = nullptr;
        g_3dDevice.Release();
    }
    Device(const Device&) = delete;
    Device& operator=(const Device&) = delete;

private:
    std::unique_ptr<platform::Window> m_window;
};

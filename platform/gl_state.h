// Remembers the state of the device, so that it gets only what has changed. Only platform/ includes this
// file.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <utility>

namespace platform {

class GlState {
public:
    // Forgets the remembered state. Call this before each series of draws: since the last series, textures
    // may have been deleted and their names used again, and other code may have drawn with the same OpenGL
    // context.
    void Invalidate() { *this = {}; }

    void Enable(std::uint32_t what, bool on);  // `what` is `GL_BLEND`, `GL_DEPTH_TEST` or `GL_CULL_FACE`.
    void SetDepthWrite(bool on);
    void SetDepthTest(std::uint32_t comparison);
    void SetBlend(std::uint32_t source, std::uint32_t target);
    void BindTextures(std::uint32_t unit, std::uint32_t array);
    void BindSampler(std::uint32_t unit, std::uint32_t name);
    void BindVertexLayout(std::uint32_t name);

private:
    std::optional<bool> m_blend, m_depthTest, m_cull, m_depthWrite;
    std::optional<std::pair<std::uint32_t, std::uint32_t>> m_factors;
    std::optional<std::uint32_t> m_comparison, m_unit, m_layout;
    std::array<std::optional<std::uint32_t>, 2> m_textures, m_samplers;
};

}  // namespace platform

// What the device was last told, so that nothing is said to it twice. Only platform/ includes it.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <utility>

namespace platform {

class GlState {
public:
    // Before a row of draws: textures may have been made or deleted meanwhile, whose names come again, and
    // others may have drawn with the same context.
    void Forget() { *this = {}; }

    void Enable(std::uint32_t what, bool on);  // blending, the test of depths, or culling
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

// Fog gets denser with the depth of a vertex, between two depths that each map sets.
#include <algorithm>

#include "render/renderer.h"

std::uint32_t g_fogColor = 0;
float g_fogStart = 0;
float g_fogEnd = 0;

namespace {
constexpr float kDepth = kFarPlane - kNearPlane;
}

void CRenderer::SetFog(bool enable) { m_fogEnabled = enable; }

void CRenderer::SetupFog() {
    m_state.fog = m_fogEnabled;
    m_state.fogColor = g_fogColor;
}

// Sets the values from which the graphics card computes the same fog as `FogFactor`.
void CRenderer::SetupFog(platform::MeshUniforms& place) const {
    const bool isRange = g_fogEnd != g_fogStart;
    const float start = isRange ? g_fogStart : 0, length = isRange ? g_fogEnd - g_fogStart : 1;
    place.fog[0] = -1 / (kDepth * length);
    place.fog[1] = 1 + (kNearPlane / kDepth + start) / length;
}

std::uint32_t FogFactor(float rhw) {
    float depth = (1 / rhw - kNearPlane) / kDepth;
    if (g_fogEnd != g_fogStart) depth = (depth - g_fogStart) / (g_fogEnd - g_fogStart);
    return static_cast<std::uint32_t>((1 - std::clamp(depth, 0.0f, 1.0f)) * 255) << 24;
}

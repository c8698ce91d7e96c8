/*
 * Remembers the state that the device was last given and calls OpenGL only when a value differs.
 * This holds only while the same state isn't changed elsewhere without these methods.
 */
#include "platform/gl_state.h"

#include <epoxy/gl.h>

namespace platform {

namespace {

// Stores the value. Returns true if it has changed, so that the device has to get it.
template <typename T>
bool SetIfChanged(std::optional<T>& known, const T& value) {
    // An empty optional equals no value, so an unknown state is always sent.
    if (known == value) return false;
    known = value;
    return true;
}

}  // namespace

void GlState::Enable(std::uint32_t what, bool on) {
    // Whatever isn't blending or the depth test shares `m_cull`, so another capability would need
    // its own field.
    std::optional<bool>& known = what == GL_BLEND ? m_blend : what == GL_DEPTH_TEST ? m_depthTest : m_cull;
    if (!SetIfChanged(known, on)) return;
    if (on)
        glEnable(what);
    else
        glDisable(what);
}

void GlState::SetDepthWrite(bool on) {
    if (SetIfChanged(m_depthWrite, on)) glDepthMask(on ? GL_TRUE : GL_FALSE);
}

void GlState::SetDepthTest(std::uint32_t comparison) {
    if (SetIfChanged(m_comparison, comparison)) glDepthFunc(comparison);
}

void GlState::SetBlend(std::uint32_t source, std::uint32_t target) {
    if (SetIfChanged(m_factors, {source, target})) glBlendFunc(source, target);
}

void GlState::BindTextures(std::uint32_t unit, std::uint32_t array) {
    if (!SetIfChanged(m_textures[unit], array)) return;
    // glBindTexture acts on the active unit, so that has to be switched first. glBindSampler takes
    // the unit itself.
    if (SetIfChanged(m_unit, unit)) glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D_ARRAY, array);
}

void GlState::BindSampler(std::uint32_t unit, std::uint32_t name) {
    if (SetIfChanged(m_samplers[unit], name)) glBindSampler(unit, name);
}

void GlState::BindVertexLayout(std::uint32_t name) {
    if (SetIfChanged(m_layout, name)) glBindVertexArray(name);
}

}  // namespace platform

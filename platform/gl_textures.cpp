#include "platform/gl_textures.h"

#include <epoxy/gl.h>

#include <mutex>
#include <utility>
#include <vector>

namespace platform {

namespace {

struct Retired {
    std::mutex lock;
    std::vector<std::pair<std::uint32_t, GLuint>> names;  // with their devices
};

// Lives to the very end: textures may be static objects.
Retired& RetiredNames() {
    static auto* retired = new Retired;
    return *retired;
}

std::uint32_t g_lastDevice = 0;

struct Layout {
    GLenum format, type;
};

Layout LayoutOf(TexelFormat format) {
    switch (format) {
        case TexelFormat::A1R5G5B5: return {GL_BGRA, GL_UNSIGNED_SHORT_1_5_5_5_REV};
        case TexelFormat::A4R4G4B4: return {GL_BGRA, GL_UNSIGNED_SHORT_4_4_4_4_REV};
        case TexelFormat::R5G6B5: return {GL_RGB, GL_UNSIGNED_SHORT_5_6_5};
        case TexelFormat::A8R8G8B8: break;
    }
    return {GL_BGRA, GL_UNSIGNED_INT_8_8_8_8_REV};
}

}  // namespace

TextureUploads::TextureUploads() : m_device(++g_lastDevice) {}

std::uint32_t TextureUploads::Use(Texture& texture) {
    const Layout layout = LayoutOf(texture.m_format);
    const bool isNew = texture.m_device != m_device;
    if (!isNew && texture.m_levels[0].changed.IsEmpty()) return texture.m_name;
    if (isNew) {
        glGenTextures(1, &texture.m_name);
        texture.m_device = m_device;
    }
    ++m_count;
    glBindTexture(GL_TEXTURE_2D, texture.m_name);
    if (isNew)
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, static_cast<GLint>(texture.m_levels.size()) - 1);
    for (std::size_t i = 0; i < texture.m_levels.size(); ++i) {
        auto& level = texture.m_levels[i];
        const auto number = static_cast<GLint>(i);
        if (isNew) {
            glTexImage2D(GL_TEXTURE_2D, number, GL_RGBA8, level.width, level.height, 0, layout.format,
                         layout.type, level.texels.data());
        } else if (const Rect& part = level.changed; !part.IsEmpty()) {
            glPixelStorei(GL_UNPACK_ROW_LENGTH, level.width);
            glPixelStorei(GL_UNPACK_SKIP_PIXELS, part.left);
            glPixelStorei(GL_UNPACK_SKIP_ROWS, part.top);
            glTexSubImage2D(GL_TEXTURE_2D, number, part.left, part.top, part.Width(), part.Height(),
                            layout.format, layout.type, level.texels.data());
            glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
            glPixelStorei(GL_UNPACK_SKIP_PIXELS, 0);
            glPixelStorei(GL_UNPACK_SKIP_ROWS, 0);
        }
        level.changed = {};
    }
    return texture.m_name;
}

void TextureUploads::DeleteRetired() {
    Retired& retired = RetiredNames();
    const std::lock_guard guard(retired.lock);
    for (const auto& [device, name] : retired.names) {
        if (device == m_device) glDeleteTextures(1, &name);
    }
    retired.names.clear();
}

void TextureUploads::Retire(std::uint32_t device, std::uint32_t name) {
    if (name == 0) return;
    Retired& retired = RetiredNames();
    const std::lock_guard guard(retired.lock);
    retired.names.emplace_back(device, name);
}

}  // namespace platform

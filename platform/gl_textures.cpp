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

TextureUploads::TextureUploads() : m_device(++g_lastDevice) {
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);  // rows of texels lie closely
}

std::uint32_t TextureUploads::Use(Texture& texture) {
    if (texture.m_device != m_device)
        Create(texture);
    else if (texture.m_changed.empty())
        return texture.m_name;
    ++m_count;
    glBindTexture(GL_TEXTURE_2D, texture.m_name);
    for (const Rect& rect : texture.m_changed) Upload(texture, rect);
    texture.m_changed.clear();
    return texture.m_name;
}

void TextureUploads::Create(Texture& texture) {
    const Layout layout = LayoutOf(texture.m_format);
    if (texture.m_device != 0) texture.m_changed = {{0, 0, texture.Width(), texture.Height()}};
    texture.m_device = m_device;
    glGenTextures(1, &texture.m_name);
    glBindTexture(GL_TEXTURE_2D, texture.m_name);
    const auto levels = static_cast<GLint>(texture.m_levels.size());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, levels - 1);
    for (GLint i = 0; i < levels; ++i) {
        glTexImage2D(GL_TEXTURE_2D, i, GL_RGBA8, texture.m_levels[i].width, texture.m_levels[i].height, 0,
                     layout.format, layout.type, nullptr);
    }
}

void TextureUploads::Upload(const Texture& texture, Rect part) {
    const Layout layout = LayoutOf(texture.m_format);
    for (std::size_t i = 0; i < texture.m_levels.size(); ++i) {
        const auto& level = texture.m_levels[i];
        if (i > 0) part = Texture::Halved(part, level.width, level.height);
        if (part.IsEmpty()) return;
        glPixelStorei(GL_UNPACK_ROW_LENGTH, level.width);
        glPixelStorei(GL_UNPACK_SKIP_PIXELS, part.left);
        glPixelStorei(GL_UNPACK_SKIP_ROWS, part.top);
        glTexSubImage2D(GL_TEXTURE_2D, static_cast<GLint>(i), part.left, part.top, part.Width(),
                        part.Height(), layout.format, layout.type, level.texels.get());
    }
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
    glPixelStorei(GL_UNPACK_SKIP_PIXELS, 0);
    glPixelStorei(GL_UNPACK_SKIP_ROWS, 0);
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

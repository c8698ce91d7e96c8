/*
 * Gives textures a layer in a shared array texture and copies their changed parts there. `GetSlot`
 * reserves the layer while draws are still being collected, and `Update` uploads the changed
 * rectangles later. Deletion takes two steps: `Retire` only puts a name on a list under a lock,
 * and `DeleteRetired` gives the layers back where OpenGL may be called. A name packs the number of
 * the array and the layer into one integer, so an entry of `m_arrays` must not move while textures
 * use it.
 */
#include "platform/gl_textures.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <mutex>
#include <utility>
#include <vector>

namespace platform {

namespace {

struct Retired {
    std::mutex lock;
    // For each deleted texture whose copy must still be freed: the number of the device, and the name of the
    // copy there.
    std::vector<std::pair<std::uint32_t, std::uint32_t>> names;
};

// Never destroyed, because static textures may be deleted at the very end of the program.
Retired& RetiredNames() {
    static auto* retired = new Retired;
    return *retired;
}

// Counts up from 1, because 0 in `Texture::m_device` means that the texture has never had a copy.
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

// An array has as many layers as fit into this number of texels, but at least one.
constexpr int kTexelsPerArray = 1 << 18;
// Must not exceed `kLayers` (256), or the layer would spill into the number of the array in
// `Texture::m_name`.
constexpr int kMaxLayers = 64;

}  // namespace

TextureUploads::TextureUploads() : m_arrays(1), m_device(++g_lastDevice) {
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);  // The rows of texels have no padding.
}

TextureUploads::Slot TextureUploads::GetSlot(Texture& texture) {
    if (texture.m_device != m_device) Create(texture);
    return {m_arrays[texture.m_name / kLayers].name, texture.m_name % kLayers};
}

void TextureUploads::Update(Texture& texture) {
    if (texture.m_changed.empty()) return;
    ++m_count;
    glBindTexture(GL_TEXTURE_2D_ARRAY, GetSlot(texture).array);
    for (const Rect& rect : texture.m_changed) Upload(texture, rect);
    texture.m_changed.clear();
}

void TextureUploads::Create(Texture& texture) {
    // A first copy gets only the parts in `m_changed`, which `ForgetChanges` may have emptied. A
    // copy on an earlier device is lost, so the whole texture has to be uploaded again.
    if (texture.m_device != 0) texture.m_changed = {{0, 0, texture.Width(), texture.Height()}};
    texture.m_device = m_device;
    const std::uint32_t number = FindArray(texture);
    texture.m_name = number * kLayers + m_arrays[number].free.back();
    m_arrays[number].free.pop_back();
}

// Returns the number of an array that has a free layer for this texture. Creates one if there is none.
std::uint32_t TextureUploads::FindArray(const Texture& texture) {
    const int width = texture.Width(), height = texture.Height();
    const auto levels = static_cast<int>(texture.m_levels.size());
    std::size_t unused = 0;
    for (std::size_t i = 1; i < m_arrays.size(); ++i) {
        const Array& array = m_arrays[i];
        if (array.name == 0) unused = i;
        if (array.width == width && array.height == height && array.levels == levels && !array.free.empty())
            return static_cast<std::uint32_t>(i);
    }
    if (unused == 0) {
        unused = m_arrays.size();
        m_arrays.emplace_back();
    }
    Array& array = m_arrays[unused];
    // 256 x 256 texels give 262144 / 65536 = 4 layers. 32 x 32 would give 256 and gets 64, and
    // 1024 x 1024 would give 0 and gets 1.
    const int layers = std::clamp(kTexelsPerArray / (width * height), 1, kMaxLayers);
    array = {
        .width = width, .height = height, .levels = levels, .layers = static_cast<std::uint32_t>(layers)};
    // Pushes the highest layer first, so that `Create`, which takes from the back, starts with
    // layer 0.
    for (std::uint32_t layer = array.layers; layer > 0; --layer) array.free.push_back(layer - 1);
    glGenTextures(1, &array.name);
    glBindTexture(GL_TEXTURE_2D_ARRAY, array.name);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAX_LEVEL, levels - 1);
    for (GLint i = 0; i < levels; ++i) {
        const auto& level = texture.m_levels[i];
        glTexImage3D(GL_TEXTURE_2D_ARRAY, i, GL_RGBA8, level.width, level.height, layers, 0, GL_BGRA,
                     GL_UNSIGNED_INT_8_8_8_8_REV, nullptr);
    }
    return static_cast<std::uint32_t>(unused);
}

void TextureUploads::Upload(const Texture& texture, Rect part) const {
    const Layout layout = LayoutOf(texture.m_format);
    const auto layer = static_cast<GLint>(texture.m_name % kLayers);
    for (std::size_t i = 0; i < texture.m_levels.size(); ++i) {
        const auto& level = texture.m_levels[i];
        if (i > 0) part = Texture::Halved(part, level.width, level.height);
        if (part.IsEmpty()) return;
        // `texels` points to the whole level, so OpenGL has to find the part itself: with a width
        // of 64, left 8 and top 4, it starts at texel 4 * 64 + 8 = 264.
        glPixelStorei(GL_UNPACK_ROW_LENGTH, level.width);
        glPixelStorei(GL_UNPACK_SKIP_PIXELS, part.left);
        glPixelStorei(GL_UNPACK_SKIP_ROWS, part.top);
        glTexSubImage3D(GL_TEXTURE_2D_ARRAY, static_cast<GLint>(i), part.left, part.top, layer, part.Width(),
                        part.Height(), 1, layout.format, layout.type, level.texels.get());
    }
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
    glPixelStorei(GL_UNPACK_SKIP_PIXELS, 0);
    glPixelStorei(GL_UNPACK_SKIP_ROWS, 0);
}

void TextureUploads::DeleteRetired() {
    Retired& retired = RetiredNames();
    const std::lock_guard guard(retired.lock);
    for (const auto& [device, name] : retired.names) {
        if (device != m_device) continue;
        Array& array = m_arrays[name / kLayers];
        array.free.push_back(name % kLayers);
        // An array is deleted only when its last layer is free. Its emptied entry stays in place,
        // so the other arrays keep their numbers, and `FindArray` can use it again.
        if (array.free.size() < array.layers) continue;
        glDeleteTextures(1, &array.name);
        array = {};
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

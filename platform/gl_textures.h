// Keeps the device's copies of textures. Only platform/ includes this file.
//
// Copies of the same size are layers of one array texture, so that a single draw call can use many of them.
// Each one is still drawn as if it were a texture of its own.
#pragma once

#include <cstdint>
#include <vector>

#include "platform/graphics.h"

namespace platform {

class TextureUploads {
public:
    TextureUploads();

    struct Slot {
        std::uint32_t array = 0;  // OpenGL's name of the array texture.
        std::uint32_t layer = 0;  // Below 256.
        bool operator==(const Slot&) const = default;
    };
    // Returns where the device's copy is, and creates it if needed. Only `Update` uploads the texels.
    Slot GetSlot(Texture& texture);
    void Update(Texture& texture);
    void DeleteRetired();  // Frees the copies of deleted textures.
    int Count() const { return m_count; }

    // Call this when a texture is deleted, on any thread. Its copy is freed when the device next draws.
    static void Retire(std::uint32_t device, std::uint32_t name);

private:
    struct Array {
        std::uint32_t name = 0;  // 0 if the entry is unused.
        int width = 0, height = 0, levels = 0;
        std::uint32_t layers = 0;
        std::vector<std::uint32_t> free = {};
    };
    // `Texture::m_name` is the number of the array times this, plus the layer.
    static constexpr std::uint32_t kLayers = 256;
    void Create(Texture& texture);
    std::uint32_t FindArray(const Texture& texture);
    void Upload(const Texture& texture, Rect part) const;

    std::vector<Array> m_arrays;  // Entry 0 stays unused.
    int m_count = 0;
    // Each device of a run has its own number. This shows which copies belong to an earlier device and are
    // lost.
    std::uint32_t m_device;
};

}  // namespace platform

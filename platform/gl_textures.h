// The device's copies of textures. Only platform/ includes it.
//
// Those of one size are layers of one array, so that a single draw may show many of them; yet each is sampled
// as if it were alone.
#pragma once

#include <cstdint>
#include <vector>

#include "platform/graphics.h"

namespace platform {

class TextureUploads {
public:
    TextureUploads();

    struct Place {
        std::uint32_t array = 0;  // the device's name of it
        std::uint32_t layer = 0;  // below 256
        bool operator==(const Place&) const = default;
    };
    // Of the device's copy. What it shows is brought up to date by `Update` only.
    Place PlaceOf(Texture& texture);
    void Update(Texture& texture);
    void DeleteRetired();  // copies whose textures are gone
    int Count() const { return m_count; }

    // Any thread. The copy goes when the device next draws.
    static void Retire(std::uint32_t device, std::uint32_t name);

private:
    struct Array {
        std::uint32_t name = 0;  // 0 while there is none
        int width = 0, height = 0, levels = 0;
        std::uint32_t layers = 0;
        std::vector<std::uint32_t> free = {};
    };
    // A texture's name for its copy: array and layer.
    static constexpr std::uint32_t kLayers = 256;
    void Create(Texture& texture);
    std::uint32_t FindArray(const Texture& texture);
    void Upload(const Texture& texture, Rect part) const;

    std::vector<Array> m_arrays;  // number 0 is none
    int m_count = 0;
    std::uint32_t m_device;  // numbers the devices of this run: a copy of an older one is worth nothing
};

}  // namespace platform

// The device's copies of textures. Only platform/ includes it.
#pragma once

#include <cstdint>

#include "platform/graphics.h"

namespace platform {

class TextureUploads {
public:
    TextureUploads();

    // The name of the device's copy, made or brought up to date.
    std::uint32_t Use(Texture& texture);
    void DeleteRetired();  // copies whose textures are gone
    int Count() const { return m_count; }

    // Any thread. The copy goes when the device next draws.
    static void Retire(std::uint32_t device, std::uint32_t name);

private:
    void Create(Texture& texture);
    static void Upload(const Texture& texture, Rect part);

    int m_count = 0;
    std::uint32_t m_device;  // numbers the devices of this run: a copy of an older one is worth nothing
};

}  // namespace platform

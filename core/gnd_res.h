// Ground files (".gnd"): the textured ground of a map, with its light maps. The ground is a grid of cells,
// which are called cubes. A cube has a top and up to two walls.
#pragma once

#include <array>
#include <cstdint>
#include <cstring>
#include <span>
#include <string>
#include <vector>

#include "core/file.h"
#include "core/res.h"

class ByteReader;

struct GndSurface {
    // The texture coordinates of the four corners.
    float u[4];
    float v[4];
    std::int16_t texture;  // Index in the texture names.
    std::uint16_t lightmap;
    std::uint32_t color;  // ARGB
};
static_assert(sizeof(GndSurface) == 40);

struct GndCube {
    float height[4];  // The heights of the corners: low x low z, high x low z, low x high z, high x high z.
    // Indexes of surfaces. A negative index, or one past the last surface, means no surface.
    std::int32_t top;
    std::int32_t front;  // The wall towards the next row.
    std::int32_t side;   // The wall towards the next column.
};
static_assert(sizeof(GndCube) == 28);

struct GndLightmapRef {
    // A light map consists of four blocks: one for the brightness and one for each colour channel. These are
    // their indexes.
    std::int32_t block[4];
};

class CGndRes : public CRes {
public:
    // 8 x 8 brightness values, then 8 x 8 colours of three bytes.
    using Lightmap = std::array<std::uint8_t, 256>;

    CRes* Clone() const override { return new CGndRes; }
    bool Load(const char* path) override;
    void Reset() override;

    int GetWidth() const { return m_width; }  // In cubes.
    int GetHeight() const { return m_height; }
    float GetZoom() const { return m_zoom; }  // The edge length of a cube in world units.
    int GetTextureCount() const { return static_cast<int>(m_textureNames.size()); }
    // Accepts the texture index of any surface. If it is out of range, the name is empty.
    std::string GetTextureName(int index) const;
    int GetLightmapCount() const { return m_lightmapCount; }
    void GetLightmap(int index, Lightmap& out) const;  // Dark if the index is out of range.

    int GetSurfaceCount() const { return m_surfaceCount; }
    GndSurface GetSurface(int index) const { return Record<GndSurface>(m_surfaces, index); }
    GndCube GetCube(int x, int z) const { return Record<GndCube>(m_cubes, x + z * m_width); }

private:
    // Records are unaligned in the file, so they have to be copied.
    template <typename T>
    static T Record(std::span<const std::uint8_t> bytes, std::size_t index) {
        T record;
        std::memcpy(&record, bytes.subspan(index * sizeof(T), sizeof(T)).data(), sizeof(T));
        return record;
    }
    bool Read(ByteReader& in);
    bool ReadLightmaps(ByteReader& in, int minor);

    int m_width = 0;
    int m_height = 0;
    float m_zoom = 10;
    int m_lightmapCount = 0;
    int m_surfaceCount = 0;
    std::vector<std::string> m_textureNames;
    // These are parts of the bytes of `m_file`.
    std::span<const std::uint8_t> m_lightmaps;       // In version 1.7: the light maps.
    std::span<const std::uint8_t> m_lightmapRefs;    // From version 1.8: the blocks of each light map.
    std::span<const std::uint8_t> m_lightmapBlocks;  // From version 1.8: blocks of 64 values, 5 bits each.
    std::span<const std::uint8_t> m_surfaces;
    std::span<const std::uint8_t> m_cubes;
    CFile m_file;
};

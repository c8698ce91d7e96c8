// Ground files (".gnd"): the textured ground of a map as a grid of cubes, with its light maps.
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
    float u[4];  // of the four corners
    float v[4];
    std::int16_t texture;  // in the texture names
    std::uint16_t lightmap;
    std::uint32_t color;  // ARGB
};
static_assert(sizeof(GndSurface) == 40);

struct GndCube {
    float height[4];  // corners in the order of `AttrCell`
    // Surface numbers; negative or past the last one: no surface.
    std::int32_t top;
    std::int32_t front;  // the wall toward the next row
    std::int32_t side;   // the wall toward the next column
};
static_assert(sizeof(GndCube) == 28);

struct GndLightmapRef {
    std::int32_t block[4];  // brightness, then the three colour channels
};

class CGndRes : public CRes {
public:
    // 64 brightness bytes (8 x 8), then 64 colours of three bytes.
    using Lightmap = std::array<std::uint8_t, 256>;

    CRes* Clone() const override { return new CGndRes; }
    bool Load(const char* path) override;
    void Reset() override;

    int GetWidth() const { return m_width; }  // cubes
    int GetHeight() const { return m_height; }
    float GetZoom() const { return m_zoom; }  // edge of a cube in world units
    int GetTextureCount() const { return static_cast<int>(m_textureNames.size()); }
    // Takes what a surface holds: a number out of range gives an empty name.
    std::string GetTextureName(int index) const;
    int GetLightmapCount() const { return m_lightmapCount; }
    void GetLightmap(int index, Lightmap& out) const;  // dark when the index is out of range

    int GetSurfaceCount() const { return m_surfaceCount; }
    GndSurface GetSurface(int index) const { return Record<GndSurface>(m_surfaces, index); }
    GndCube GetCube(int x, int z) const { return Record<GndCube>(m_cubes, x + z * m_width); }

private:
    // Records lie unaligned in the file's bytes, so they are copied out.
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
    // Ranges of the file's bytes.
    std::span<const std::uint8_t> m_lightmaps;       // version 1.7: whole tiles
    std::span<const std::uint8_t> m_lightmapRefs;    // from 1.8: what makes up each tile
    std::span<const std::uint8_t> m_lightmapBlocks;  // channels of 64 values with 5 bits each
    std::span<const std::uint8_t> m_surfaces;
    std::span<const std::uint8_t> m_cubes;
    CFile m_file;
};

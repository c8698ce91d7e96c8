#include "world/map/ground_lightmaps.h"

#include <algorithm>

#include "core/argb.h"
#include "core/gnd_res.h"
#include "render/texture.h"

namespace {

constexpr int kTileSize = 8;      // The edge length of a light map, in texels.
constexpr int kMaxTiles = 65536;  // Surfaces refer to their light map by an index of 16 bits.
constexpr int kMinSide = 256;

// Returns a light map that changes nothing: full brightness, and no added colour. As in the file, the
// brightness values come first, then the colours.
CGndRes::Lightmap MakeNeutralLightmap() {
    CGndRes::Lightmap lightmap{};
    std::fill_n(lightmap.begin(), kTileSize * kTileSize, std::uint8_t{255});
    return lightmap;
}

LightTexel GetTexel(const CGndRes::Lightmap& lightmap, int column, int row) {
    const int texel = row * kTileSize + column;
    const std::uint8_t* color = &lightmap[kTileSize * kTileSize + 3 * texel];
    return {lightmap[texel], {color[0], color[1], color[2]}};
}

int GetTextureSize(int tiles) {
    int side = kMinSide;
    while ((side / kTileSize) * (side / kTileSize) < tiles) side *= 2;
    return side;
}

}  // namespace

GroundLightmaps::GroundLightmaps(const CGndRes& source) {
    const int tiles = std::min(source.GetLightmapCount() + 1, kMaxTiles);
    m_side = GetTextureSize(tiles);
    m_samples.reserve(tiles);
    std::vector<std::uint32_t> pixels(std::size_t{1} * m_side * m_side);
    CGndRes::Lightmap lightmap = MakeNeutralLightmap();
    const int columns = m_side / kTileSize;
    for (int i = 0; i < tiles; ++i) {
        if (i > 0) source.GetLightmap(i - 1, lightmap);
        m_samples.push_back({GetTexel(lightmap, 4, 4),
                             {GetTexel(lightmap, 1, 1), GetTexel(lightmap, 5, 1), GetTexel(lightmap, 1, 5),
                              GetTexel(lightmap, 5, 5)}});
        std::uint32_t* tile =
            &pixels[std::size_t{1} * (i / columns) * kTileSize * m_side + i % columns * kTileSize];
        for (int texel = 0; texel < kTileSize * kTileSize; ++texel) {
            const auto [brightness, color] = GetTexel(lightmap, texel % kTileSize, texel / kTileSize);
            tile[texel / kTileSize * m_side + texel % kTileSize] =
                Argb(brightness, color.red, color.green, color.blue);
        }
    }
    // The texture has no mip levels, because these would mix neighbouring light maps.
    m_texture = std::make_unique<CTexture>(m_side, m_side, CTexture::k8888, false);
    m_texture->Update(0, 0, m_side, m_side, pixels.data());
}

GroundLightmaps::~GroundLightmaps() = default;

const GroundLightmaps::Samples& GroundLightmaps::GetSamples(int lightmap) const {
    const std::size_t tile = static_cast<std::size_t>(lightmap) + 1;
    return m_samples[tile < m_samples.size() ? tile : 0];
}

LightTexel GroundLightmaps::GetCentreTexel(int lightmap) const { return GetSamples(lightmap).centre; }

LightTexel GroundLightmaps::GetQuarterTexel(int lightmap, int east, int north) const {
    return GetSamples(lightmap).quarters[north * 2 + east];
}

// Leaves out the outermost texels, so that smoothing never mixes in the neighbouring light maps.
CornerUvs GroundLightmaps::GetUvs(int lightmap) const {
    const int tile = static_cast<int>(&GetSamples(lightmap) - m_samples.data());
    const int columns = m_side / kTileSize;
    const auto part = [this](int texel) { return static_cast<float>(texel) / static_cast<float>(m_side); };
    const float left = part(tile % columns * kTileSize + 1),
                right = part(tile % columns * kTileSize + kTileSize - 1);
    const float low = part(tile / columns * kTileSize + 1),
                high = part(tile / columns * kTileSize + kTileSize - 1);
    return {{left, right, left, right}, {low, low, high, high}};
}

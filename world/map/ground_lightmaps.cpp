#include "world/map/ground_lightmaps.h"

#include <algorithm>

#include "core/argb.h"
#include "core/gnd_res.h"
#include "render/texture.h"

namespace {

constexpr int kTile = 8;          // texels each way
constexpr int kMaxTiles = 65536;  // surfaces name their light map with 16 bits
constexpr int kMinSide = 256;

// A light map as the file has it: brightness first, then colours.
CGndRes::Lightmap Neutral() {
    CGndRes::Lightmap lightmap{};
    std::fill_n(lightmap.begin(), kTile * kTile, std::uint8_t{255});
    return lightmap;
}

LightTexel TexelAt(const CGndRes::Lightmap& lightmap, int column, int row) {
    const int texel = row * kTile + column;
    const std::uint8_t* color = &lightmap[kTile * kTile + 3 * texel];
    return {lightmap[texel], {color[0], color[1], color[2]}};
}

int SideFor(int tiles) {
    int side = kMinSide;
    while ((side / kTile) * (side / kTile) < tiles) side *= 2;
    return side;
}

}  // namespace

GroundLightmaps::GroundLightmaps(const CGndRes& source) {
    const int tiles = std::min(source.GetLightmapCount() + 1, kMaxTiles);
    m_side = SideFor(tiles);
    m_samples.reserve(tiles);
    std::vector<std::uint32_t> pixels(std::size_t{1} * m_side * m_side);
    CGndRes::Lightmap lightmap = Neutral();
    const int columns = m_side / kTile;
    for (int i = 0; i < tiles; ++i) {
        if (i > 0) source.GetLightmap(i - 1, lightmap);
        m_samples.push_back({TexelAt(lightmap, 4, 4),
                             {TexelAt(lightmap, 1, 1), TexelAt(lightmap, 5, 1), TexelAt(lightmap, 1, 5),
                              TexelAt(lightmap, 5, 5)}});
        std::uint32_t* tile = &pixels[std::size_t{1} * (i / columns) * kTile * m_side + i % columns * kTile];
        for (int texel = 0; texel < kTile * kTile; ++texel) {
            const auto [brightness, color] = TexelAt(lightmap, texel % kTile, texel / kTile);
            tile[texel / kTile * m_side + texel % kTile] =
                Argb(brightness, color.red, color.green, color.blue);
        }
    }
    // Smaller levels would mix the tiles.
    m_texture = std::make_unique<CTexture>(m_side, m_side, CTexture::k8888, false);
    m_texture->Update(0, 0, m_side, m_side, pixels.data());
}

GroundLightmaps::~GroundLightmaps() = default;

const GroundLightmaps::Samples& GroundLightmaps::SamplesOf(int lightmap) const {
    const std::size_t tile = static_cast<std::size_t>(lightmap) + 1;
    return m_samples[tile < m_samples.size() ? tile : 0];
}

LightTexel GroundLightmaps::CentreOf(int lightmap) const { return SamplesOf(lightmap).centre; }

LightTexel GroundLightmaps::QuarterOf(int lightmap, int east, int north) const {
    return SamplesOf(lightmap).quarters[north * 2 + east];
}

// Smoothing never reaches the neighbours: the outermost texels are left out.
CornerTexels GroundLightmaps::TexelsOf(int lightmap) const {
    const int tile = static_cast<int>(&SamplesOf(lightmap) - m_samples.data());
    const int columns = m_side / kTile;
    const auto part = [this](int texel) { return static_cast<float>(texel) / static_cast<float>(m_side); };
    const float left = part(tile % columns * kTile + 1), right = part(tile % columns * kTile + kTile - 1);
    const float low = part(tile / columns * kTile + 1), high = part(tile / columns * kTile + kTile - 1);
    return {{left, right, left, right}, {low, low, high, high}};
}

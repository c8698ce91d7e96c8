#include "sample/game/meadow/ground.h"

#include <algorithm>

#include "sample/game/game_files.h"
#include "sample/game/meadow/land.h"
#include "sample/game/shading.h"

namespace meadow {

namespace {

// Indexes in the ground's list of textures. The soils come first, then the wall, then the pages, which are
// explained below.
constexpr int kWallTexture = kSoils, kFirstPage = kSoils + 1;
constexpr const char* kTextures[] = {"meadow\\grass.jpg", "meadow\\earth.jpg", "meadow\\bed.jpg",
                                     "meadow\\stone.jpg"};

// A page is a texture with 8 x 8 images, one for each cube (a square of the ground) on which several soils
// meet. Each image has a rim that continues it. Without the rim, the colours of the next image would show at
// the edges, because the graphics device mixes neighbouring pixels.
constexpr int kAcross = 8, kPlaceSize = 64, kRim = 4, kOwnSize = kPlaceSize - 2 * kRim;
constexpr int kPageSize = kAcross * kPlaceSize;

constexpr int kSunlit = 0;  // The index of the light map without a shadow.

std::string PageName(std::size_t page) { return "meadow\\ground" + std::to_string(page) + ".jpg"; }

// Returns the colour by which the ground is tinted: shades of green, and a dark one below the water.
Vec3 GetGroundTintAt(Vec2 place) {
    static const Noise noise(29);
    const float dry = noise.FractalAt(place.x / 60, place.y / 60, 3);
    const Vec3 tint = Blend({0.74f, 0.84f, 0.78f}, {1, 0.98f, 0.84f}, 2.6f * dry - 0.8f);
    return Blend(tint, {0.40f, 0.58f, 0.62f}, SmoothStep(kWaterHeight, kWaterHeight - 6, HeightAt(place)));
}

}  // namespace

Ground::Ground(const GroundPaint& paint, const Sunlight& sunlight) : m_paint(paint), m_sunlight(sunlight) {
    m_file.width = m_file.height = kCubes;
    m_file.zoom = kCubeSize;
    m_file.textures.assign(std::begin(kTextures), std::end(kTextures));
    GetLightmapIndex(Sunlight::MakeFullLightmap());
    for (int row = 0; row < kCubes; ++row) {
        for (int column = 0; column < kCubes; ++column) {
            GndCube cube;
            const auto heights = CubeHeights(column, row);
            for (int i = 0; i < 4; ++i) cube.height[i] = -heights[i];
            cube.top = AddTop(column, row);
            cube.front = AddWall(column, row, true);
            cube.side = AddWall(column, row, false);
            m_file.cubes.push_back(cube);
        }
    }
}

int Ground::GetLightmapIndex(const CGndRes::Lightmap& lightmap) {
    const auto [entry, isNew] = m_lightmaps.try_emplace(lightmap, static_cast<int>(m_lightmaps.size()));
    if (isNew) m_file.lightmaps.push_back(lightmap);
    return entry->second;
}

int Ground::AddTop(int column, int row) {
    const TexturePart part = GetTexturePart(column, row);
    m_file.surfaces.push_back(
        {{part.left, part.right, part.left, part.right},
         {part.low, part.low, part.high, part.high},
         static_cast<std::int16_t>(part.texture),
         static_cast<std::uint16_t>(GetLightmapIndex(m_sunlight.GetLightmap(column, row))),
         ToColor(GetGroundTintAt(CornerOf(column, row)))});
    return static_cast<int>(m_file.surfaces.size()) - 1;
}

Ground::TexturePart Ground::GetTexturePart(int column, int row) {
    constexpr int kTile = GroundPaint::kTileCubes;
    const Vec2 corner = CornerOf(column, row);
    constexpr float kHalf = kCubeSize / 2;
    const Soil soil = GroundPaint::SoilAround({corner.x + kHalf, corner.y + kHalf}, kHalf + 1);
    if (soil == kSoils) return PaintSoilMix(column, row);
    const auto left = static_cast<float>(column % kTile), low = static_cast<float>(row % kTile);
    return {soil, left / kTile, (left + 1) / kTile, 1 - low / kTile, 1 - (low + 1) / kTile};
}

Ground::TexturePart Ground::PaintSoilMix(int column, int row) {
    const int place = m_mixedCubes++ % (kAcross * kAcross);
    if (place == 0) {
        m_file.textures.push_back(PageName(m_pages.size()));
        m_pages.push_back({kPageSize, kPageSize, std::vector<Color>(kPageSize * kPageSize)});
    }
    const int left = place % kAcross * kPlaceSize, top = place / kAcross * kPlaceSize;
    const Vec2 northWest = CornerOf(column, row + 1);
    constexpr float kUnits = kCubeSize / kOwnSize;  // World units per pixel.
    for (int y = 0; y < kPlaceSize; ++y) {
        for (int x = 0; x < kPlaceSize; ++x) {
            const Vec2 to{(static_cast<float>(x - kRim) + 0.5f) * kUnits,
                          (static_cast<float>(y - kRim) + 0.5f) * kUnits};
            m_pages.back().pixels[static_cast<std::size_t>(top + y) * kPageSize + left + x] =
                m_paint.At({northWest.x + to.x, northWest.y - to.y});
        }
    }
    const auto share = [](int pixel) { return static_cast<float>(pixel) / kPageSize; };
    return {kFirstPage + static_cast<int>(m_pages.size()) - 1, share(left + kRim),
            share(left + kRim + kOwnSize), share(top + kRim + kOwnSize), share(top + kRim)};
}

// Adds a wall between the cube and its neighbour if their edges have different heights there. Returns the
// index of the wall's surface, or -1 if there is no wall.
int Ground::AddWall(int column, int row, bool isToNorth) {
    const int nextColumn = column + !isToNorth, nextRow = row + isToNorth;
    if (nextColumn == kCubes || nextRow == kCubes) return -1;
    const auto own = CubeHeights(column, row), next = CubeHeights(nextColumn, nextRow);
    const std::array<float, 4> heights = isToNorth ? std::array{own[2], own[3], next[0], next[1]}
                                                   : std::array{own[3], own[1], next[2], next[0]};
    if (heights[0] == heights[2] && heights[1] == heights[3]) return -1;
    const float top = *std::ranges::max_element(heights);
    GndSurface wall{{0, 1, 0, 1}, {}, kWallTexture, kSunlit, 0xffffffff};
    for (int i = 0; i < 4; ++i) wall.v[i] = (top - heights[i]) / kCubeSize;
    m_file.surfaces.push_back(wall);
    return static_cast<int>(m_file.surfaces.size()) - 1;
}

void Ground::AddTo(GameFiles& files) const {
    files.Add("meadow.gnd", WriteGround(m_file));
    for (int soil = 0; soil < kSoils; ++soil)
        files.Add(std::string("texture\\") + kTextures[soil],
                  WriteJpg(m_paint.GetPicture(static_cast<Soil>(soil))));
    for (std::size_t page = 0; page < m_pages.size(); ++page)
        files.Add("texture\\" + PageName(page), WriteJpg(m_pages[page]));
}

}  // namespace meadow

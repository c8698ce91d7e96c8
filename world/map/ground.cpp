/*
 * Turns the ground file into cubes, which answer questions about heights, and into patches of 8 by
 * 8 cubes, which are drawn. The constructor builds both. `SetWater` comes afterwards, because it
 * looks up the cubes and adds the water to their patches. In each frame, `RenderCellsAndWater`
 * draws the patches that a range of cubes touches.
 */
#include "world/map/ground.h"

#include <algorithm>
#include <cmath>

#include "core/gnd_res.h"
#include "core/world_res.h"
#include "render/renderer.h"
#include "world/map/boxes.h"
#include "world/map/ground_surfaces.h"
#include "world/space/cells.h"
#include "world/weather/weather.h"

namespace {

constexpr int kPatchSize = 8;  // The edge length of a patch, in cubes.

// Rounds up, so that a partly filled patch at the edge counts too: 20 cubes need (20 + 7) / 8 = 3
// patches, and 16 need 2.
int CountPatches(int cubes) { return (cubes + kPatchSize - 1) / kPatchSize; }

}  // namespace

bool C3dGround15::HasValidSize(const CGndRes& source) {
    constexpr float kSmallestCube = 1, kLargestCube = 1000;
    return source.GetWidth() > 0 && source.GetHeight() > 0 && source.GetZoom() >= kSmallestCube &&
           source.GetZoom() <= kLargestCube;
}

C3dGround15::C3dGround15(const CGndRes& source, const MapLight& light, const C3dAttr& attr)
    : m_width(source.GetWidth()),
      m_height(source.GetHeight()),
      m_cellSize(source.GetZoom()),
      m_attr(attr),
      m_light(light),
      m_lightmaps(source),
      m_markerTexture(LoadMapTexture("grid.tga")) {
    AddCubes(source);
    AddPatches(source, light);
    AddColorFactors();
}

C3dGround15::~C3dGround15() = default;

void C3dGround15::AddCubes(const CGndRes& source) {
    m_cubes.resize(std::size_t{1} * m_width * m_height);
    for (std::size_t i = 0; i < m_cubes.size(); ++i) {
        const GndCube from = source.GetCube(static_cast<int>(i % m_width), static_cast<int>(i / m_width));
        // A cube without a valid top surface keeps its default values, and `FindCube` returns null
        // for it.
        if (from.top < 0 || from.top >= source.GetSurfaceCount()) continue;
        Cube& cube = m_cubes[i];
        // Heights grow downwards, so the smallest value is the highest point. For -10, -5, 0 and
        // 5, `high` is -10 and `low` is 5.
        const auto [high, low] = std::ranges::minmax(from.height);
        cube.low = low;
        cube.high = high;
        cube.hasTop = true;
        cube.lightmap = source.GetSurface(from.top).lightmap;
        const auto doubled = [](std::uint8_t value) {
            // Capped before the cast, because twice 200 is 400, which would wrap to 144 in a byte.
            return static_cast<std::uint8_t>(std::min(2 * value, 255));
        };
        const LightColor centre = m_lightmaps.GetCentreTexel(cube.lightmap).color;
        cube.light = {doubled(centre.red), doubled(centre.green), doubled(centre.blue)};
    }
}

C3dGround15::Patch& C3dGround15::GetPatch(int column, int row) {
    // With 20 columns there are 3 patches side by side, so the cube in column 19 and row 9 is in
    // patch 1 * 3 + 2 = 5.
    return m_patches[std::size_t{1} * (row / kPatchSize) * CountPatches(m_width) + column / kPatchSize];
}

void C3dGround15::AddPatches(const CGndRes& source, const MapLight& light) {
    for (int i = 0; i < source.GetTextureCount(); ++i)
        m_textures.push_back(LoadMapTexture(source.GetTextureName(i).c_str()));
    m_patches.resize(std::size_t{1} * CountPatches(m_width) * CountPatches(m_height));

    for (const GroundSurface& surface : MakeGroundSurfaces(source, light, m_lightmaps)) {
        const bool isKnown = surface.texture >= 0 && surface.texture < source.GetTextureCount();
        CTexture* texture = isKnown ? m_textures[surface.texture].get() : &g_dummyTexture;
        MeshVertex corners[4];
        for (int i = 0; i < 4; ++i) {
            corners[i] = {surface.position[i], surface.color[i],         surface.texels.u[i],
                          surface.texels.v[i], surface.lightTexels.u[i], surface.lightTexels.v[i]};
            ScaleToFilledPart(texture, corners[i].u, corners[i].v);
        }
        StaticMesh& mesh = GetPatch(surface.column, surface.row).mesh;
        mesh.AddTriangle(texture, corners[0], corners[1], corners[2]);
        mesh.AddTriangle(texture, corners[1], corners[3], corners[2]);
    }
}

const C3dGround15::Cube* C3dGround15::FindCube(int column, int row) const {
    if (column < 0 || column >= m_width || row < 0 || row >= m_height) return nullptr;
    const Cube& cube = m_cubes[std::size_t{1} * row * m_width + column];
    return cube.hasTop ? &cube : nullptr;
}

void C3dGround15::WorldToCell(float x, float z, int& column, int& row) const {
    // The middle of the map is at 0: with 20 columns of size 10, x = 0 gives column 10. `floor`
    // matters beyond the edge: x = -101 gives -0.1 and thus column -1, while the cast alone would
    // give 0, a valid column.
    column = static_cast<int>(std::floor(x / m_cellSize + static_cast<float>(m_width) / 2));
    row = static_cast<int>(std::floor(z / m_cellSize + static_cast<float>(m_height) / 2));
}

bool C3dGround15::GetRectHeightRange(const CellRect& cubes, float& minY, float& maxY) const {
    minY = kBeyondMap;
    maxY = -kBeyondMap;
    for (int row = cubes.z0; row <= cubes.z1; ++row) {
        for (int column = cubes.x0; column <= cubes.x1; ++column) {
            const Cube* cube = FindCube(column, row);
            if (cube == nullptr) continue;
            // Water that reaches the cube may stand higher than its ground, so the crest counts as
            // well. Without water, `kBeyondMap` leaves the minimum unchanged.
            minY = std::min({minY, cube->high, m_water.Reaches(cube->low) ? m_water.GetCrest() : kBeyondMap});
            maxY = std::max(maxY, cube->low);
        }
    }
    return minY <= maxY;
}

void C3dGround15::SetWater(const RswWater& water) {
    m_water.Set(water);
    bool isUnderWater = false;
    for (int row = 0; row < m_height; ++row) {
        for (int column = 0; column < m_width; ++column) {
            const Cube* cube = FindCube(column, row);
            if (cube == nullptr || !m_water.Reaches(cube->low)) continue;
            // The corner of the cube with the smallest x and z, as the reverse of `WorldToCell`:
            // column 0 of 20 with size 10 starts at -100.
            const float x = (static_cast<float>(column) - static_cast<float>(m_width) / 2) * m_cellSize;
            const float z = (static_cast<float>(row) - static_cast<float>(m_height) / 2) * m_cellSize;
            GetPatch(column, row).water.push_back({column, row, x, z, cube->low});
            isUnderWater = true;
        }
    }
    if (isUnderWater) m_water.LoadTextures();
}

void C3dGround15::RenderCellsAndWater(const Matrix& view, const CellRect& cubes) {
    const unsigned frame = g_renderer->GetFrameCount();
    const Vec3 scene = g_weather.GetSceneColor(), gain = m_light.GetGroundBrightnessFactor();
    const Vec3 light{scene.x * gain.x, scene.y * gain.y, scene.z * gain.z};
    // Whole patches are drawn: rows 5 to 17 give the patch rows 0 to 2. The range must lie within
    // the map, because `GetPatch` doesn't check it.
    for (int row = cubes.z0 / kPatchSize; row <= cubes.z1 / kPatchSize; ++row) {
        for (int column = cubes.x0 / kPatchSize; column <= cubes.x1 / kPatchSize; ++column) {
            Patch& patch = GetPatch(column * kPatchSize, row * kPatchSize);
            // Several ranges in one frame may touch the same patch, which is drawn only for the
            // first of them.
            if (patch.drawStamp == frame) continue;
            patch.drawStamp = frame;
            m_water.Render(view, patch.water, m_cellSize);
            patch.mesh.RenderGround(view, light, m_lightmaps.GetTexture());
        }
    }
}

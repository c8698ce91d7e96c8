// The cells of the ground: drawing on them, and the light for sprites that stand there.
#include <algorithm>

#include "render/renderer.h"
#include "world/map/ground.h"
#include "world/map/screen_clip.h"
#include "world/space/cells.h"

bool C3dGround15::GetCellCorners(int cellX, int cellY, std::array<Vec3, 4>& corners) const {
    const AttrCell* cell = m_attr.GetCell(cellX, cellY);
    if (cell == nullptr || FindCube(cellX / 2, cellY / 2) == nullptr) return false;
    for (int i = 0; i < 4; ++i) {
        const GroundPoint point = ConvertToWorldSub({cellX + i % 2, cellY + i / 2, 0, 0}, m_attr);
        corners[i] = {point.x, cell->h[i], point.z};
    }
    return true;
}

void C3dGround15::RenderCellOverlay(const Matrix& view, int cellX, int cellY, std::uint32_t argb,
                                    CTexture* texture, const CornerUvs& texels) const {
    // A cell is half as wide as a cube. Where the top of a cube is bent, the flat quad of a cell lies
    // slightly below it. So the quad is drawn a bit nearer to the camera.
    constexpr float kNearer = 0.8f;
    std::array<Vec3, 4> corners;
    if (!GetCellCorners(cellX, cellY, corners)) return;
    RenderPrim* quad = g_renderer->AllocRP();
    for (int i = 0; i < 4; ++i) {
        TLVertex& vertex = quad->vertices[i];
        g_renderer->ProjectVertex(corners[i], view, vertex);
        vertex.z = DepthFromRhw(vertex.rhw * (1 + kNearer * vertex.rhw));
        vertex.diffuse = argb;
        vertex.u = texels.u[i];
        vertex.v = texels.v[i];
        ScaleToFilledPart(texture, vertex.u, vertex.v);
    }
    if (!IsOnScreen({quad->vertices, 4})) return;
    quad->texture = texture;
    g_renderer->AddRP(quad, kRenderBlended | kRenderGround);
}

void C3dGround15::RenderCellMarker(const Matrix& view, int cellX, int cellY, std::uint32_t argb) const {
    RenderCellOverlay(view, cellX, cellY, argb, m_markerTexture.get());
}

LightColor C3dGround15::GetLightmapColorAt(float x, float z) const {
    int column, row;
    WorldToCell(x, z, column, row);
    const Cube* cube = FindCube(column, row);
    return cube != nullptr ? cube->light : LightColor{};
}

void C3dGround15::AddColorFactors() {
    for (int y = 0; y < 2 * m_height; ++y) {
        for (int x = 0; x < 2 * m_width; ++x) m_cellColorFactors.push_back(MakeColorFactor(x, y));
    }
}

// Returns the average light of a cell and its four neighbours. A cell that is well above the ground belongs
// to a bridge or a roof, and has full light.
Vec3 C3dGround15::MakeColorFactor(int cellX, int cellY) const {
    constexpr float kAbove = 2.5f;
    constexpr Cell kAround[] = {{0, 0}, {0, -1}, {0, 1}, {1, 0}, {-1, 0}};
    const AttrCell* cell = m_attr.GetCell(cellX, cellY);
    const Cube* cube = FindCube(cellX / 2, cellY / 2);
    const float height = cell != nullptr ? (cell->h[0] + cell->h[1] + cell->h[2] + cell->h[3]) / 4 : 0;
    if ((cube != nullptr ? cube->high : 0) - kAbove > height) return {1, 1, 1};

    int brightness = 0, red = 0, green = 0, blue = 0;
    for (const Cell& offset : kAround) {
        const int x = cellX + offset.x, y = cellY + offset.y;
        const Cube* around = x >= 0 && y >= 0 ? FindCube(x / 2, y / 2) : nullptr;
        const LightTexel texel =
            around != nullptr ? m_lightmaps.GetQuarterTexel(around->lightmap, x % 2, y % 2) : LightTexel{};
        brightness += texel.brightness;
        red += texel.color.red;
        green += texel.color.green;
        blue += texel.color.blue;
    }
    const auto factor = [brightness](int sum) {
        return static_cast<float>(brightness) / 5 / 255 + static_cast<float>(sum) / 5 / 128;
    };
    const Vec3 factors{factor(red), factor(green), factor(blue)};
    const float largest = std::max({factors.x, factors.y, factors.z});
    return largest > 1 ? factors * (1 / largest) : factors;
}

Vec3 C3dGround15::GetCellColorFactor(int cellX, int cellY) const {
    const bool isInside = cellX >= 0 && cellX < 2 * m_width && cellY >= 0 && cellY < 2 * m_height;
    if (!isInside || !g_lightmapOption) return {1, 1, 1};
    return m_cellColorFactors[std::size_t{1} * cellY * 2 * m_width + cellX];
}

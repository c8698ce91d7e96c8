/*
 * Turns the cubes of a ground file into textured surfaces whose corners are lit by the sun. It
 * works in two passes, because the colour and normal at a corner also depend on the cubes around
 * it. The first pass stores the heights, colour and triangle normals of the tops. The second reads
 * them to build each cube's top, then its front wall, then its side wall.
 */
#include "world/map/ground_surfaces.h"

#include <algorithm>
#include <array>

#include "core/gnd_res.h"
#include "world/map/light.h"

namespace {

class Builder {
public:
    Builder(const CGndRes& source, const MapLight& light, const GroundLightmaps& lightmaps)
        : m_source(source), m_light(light), m_lightmaps(lightmaps) {
        for (int row = 0; row < source.GetHeight(); ++row) {
            // `FindTop` computes its index from this row by row order, so a cube without a top
            // needs an entry too.
            for (int column = 0; column < source.GetWidth(); ++column) m_tops.push_back(MakeTop(column, row));
        }
    }

    std::vector<GroundSurface> BuildSurfaces() {
        for (int row = 0; row < m_source.GetHeight(); ++row) {
            for (int column = 0; column < m_source.GetWidth(); ++column) AddCube(column, row);
        }
        return std::move(m_surfaces);
    }

private:
    // The top of a cube. It consists of two triangles: `southWest` without the north-eastern corner, and
    // `northEast` without the south-western one.
    struct Top {
        bool exists = false;
        std::array<float, 4> height{};
        std::uint32_t color = 0;
        Vec3 southWest, northEast;  // The normals of the triangles.
    };

    Top MakeTop(int column, int row) const {
        const GndCube cube = m_source.GetCube(column, row);
        Top top;
        std::ranges::copy(cube.height, top.height.begin());
        top.exists = HasSurface(cube.top);
        if (!top.exists) return top;
        top.color = m_source.GetSurface(cube.top).color;
        const float edge = m_source.GetZoom();
        const Vec3 corner[] = {{0, cube.height[0], 0},
                               {edge, cube.height[1], 0},
                               {0, cube.height[2], edge},
                               {edge, cube.height[3], edge}};
        // The order of the operands makes the normals point down, as `MapLight` expects. On level
        // ground with an edge of 10, the first product is (-10, 0, 10) x (0, 0, 10) = (0, 100, 0).
        top.southWest.Cross(corner[2] - corner[1], corner[2] - corner[0]);
        top.northEast.Cross(corner[3] - corner[1], corner[3] - corner[2]);
        top.southWest.Normalize();
        top.northEast.Normalize();
        return top;
    }

    bool HasSurface(int index) const { return index >= 0 && index < m_source.GetSurfaceCount(); }

    const Top* FindTop(int column, int row) const {
        if (column < 0 || column >= m_source.GetWidth() || row < 0 || row >= m_source.GetHeight())
            return nullptr;
        const Top& top = m_tops[static_cast<std::size_t>(row) * m_source.GetWidth() + column];
        return top.exists ? &top : nullptr;
    }

    // Returns the normal at a corner. Where tops meet at the same height, the ground looks smooth, because
    // the normals of all triangles at that point are averaged.
    Vec3 GetNormal(int column, int row, int corner, float height) const {
        // Corner 3 of cube (4, 7) is the grid point (5, 8). The loop then visits the cubes (5, 8),
        // (4, 8), (5, 7) and (4, 7), which touch it with their corners 0, 1, 2 and 3.
        const int x = column + corner % 2, y = row + corner / 2;
        Vec3 sum;
        // Visits the four cubes around the point. `i` is also the index of the corner that touches the point.
        for (int i = 0; i < 4; ++i) {
            const Top* top = FindTop(x - i % 2, y - i / 2);
            // The heights must be exactly equal. A top that passes the point higher or lower is
            // left out, which keeps cliffs sharp.
            if (top == nullptr || top->height[i] != height) continue;
            // A triangle counts only if it touches the point: `southWest` lacks corner 3, and
            // `northEast` lacks corner 0. Inside level ground this adds 1 + 2 + 2 + 1 = 6 normals.
            if (i != 3) sum += top->southWest;
            if (i != 0) sum += top->northEast;
        }
        sum.Normalize();
        return sum;
    }

    // Returns the colour at the south-western corner of a cube. It is black where there is no cube, so that
    // the ground fades out at its edge.
    std::uint32_t GetColor(int column, int row) const {
        const Top* top = FindTop(column, row);
        return top != nullptr ? top->color : 0;
    }

    std::uint32_t ApplyLight(std::uint32_t color, const Vec3& normal) const {
        const Vec3 light = m_light.GetLightForNormal(normal);
        const auto channel = [color](int shift, float share) {
            // The light is at most 1, so no channel spills into the next. Fractions are cut off:
            // 201 at a light of 0.5 becomes 100.
            return static_cast<std::uint32_t>(static_cast<float>(color >> shift & 0xff) * share) << shift;
        };
        return 0xff000000 | channel(16, light.x) | channel(8, light.y) | channel(0, light.z);
    }

    void AddCube(int column, int row) {
        const GndCube cube = m_source.GetCube(column, row);
        const float edge = m_source.GetZoom();
        // Centres the grid on the origin. With 100 columns and an edge of 10, column 0 begins at x
        // = -500 and column 50 at 0.
        const float x0 = (static_cast<float>(column) - static_cast<float>(m_source.GetWidth()) / 2) * edge;
        const float z0 = (static_cast<float>(row) - static_cast<float>(m_source.GetHeight()) / 2) * edge;
        const float x1 = x0 + edge, z1 = z0 + edge;
        const float* h = cube.height;

        if (HasSurface(cube.top)) {
            GroundSurface& top = Add(cube.top, column, row,
                                     {Vec3{x0, h[0], z0}, {x1, h[1], z0}, {x0, h[2], z1}, {x1, h[3], z1}});
            // Each corner takes the colour of the cube whose south-western corner it is, so
            // adjoining tops start from the same colour there.
            for (int i = 0; i < 4; ++i)
                top.color[i] =
                    ApplyLight(GetColor(column + i % 2, row + i / 2), GetNormal(column, row, i, h[i]));
        }
        if (row + 1 < m_source.GetHeight() && HasSurface(cube.front)) {
            const GndCube next = m_source.GetCube(column, row + 1);
            GroundSurface& wall =
                Add(cube.front, column, row,
                    {Vec3{x0, h[2], z1}, {x1, h[3], z1}, {x0, next.height[0], z1}, {x1, next.height[1], z1}});
            // The normal points into the wall, away from the side that is seen. If `h[2]` is 0 and
            // the next cube begins at -10, that cube is higher, the wall faces south, and the
            // normal is +z. Only the western ends of the two edges decide this.
            const Vec3 normal{0, 0, next.height[0] <= h[2] ? 1.0f : -1.0f};
            for (int i = 0; i < 4; ++i) wall.color[i] = ApplyLight(GetColor(column + i % 2, row + 1), normal);
        }
        if (column + 1 < m_source.GetWidth() && HasSurface(cube.side)) {
            const GndCube next = m_source.GetCube(column + 1, row);
            GroundSurface& wall =
                Add(cube.side, column, row,
                    {Vec3{x1, h[3], z1}, {x1, h[1], z0}, {x1, next.height[2], z1}, {x1, next.height[0], z0}});
            const Vec3 normal{next.height[0] <= h[1] ? 1.0f : -1.0f, 0, 0};
            for (int i = 0; i < 4; ++i)
                wall.color[i] = ApplyLight(GetColor(column + 1, row + 1 - i % 2), normal);
        }
    }

    // The returned reference is valid only until the next call, which may move the list. The
    // caller still has to set the colours.
    GroundSurface& Add(int index, int column, int row, const std::array<Vec3, 4>& position) {
        const GndSurface source = m_source.GetSurface(index);
        GroundSurface& surface = m_surfaces.emplace_back();
        surface.column = column;
        surface.row = row;
        surface.texture = source.texture;
        std::ranges::copy(position, surface.position);
        std::ranges::copy(source.u, surface.texels.u);
        std::ranges::copy(source.v, surface.texels.v);
        surface.lightTexels = m_lightmaps.GetUvs(source.lightmap);
        return surface;
    }

    const CGndRes& m_source;
    const MapLight& m_light;
    const GroundLightmaps& m_lightmaps;
    std::vector<Top> m_tops;
    std::vector<GroundSurface> m_surfaces;
};

}  // namespace

std::vector<GroundSurface> MakeGroundSurfaces(const CGndRes& source, const MapLight& light,
                                              const GroundLightmaps& lightmaps) {
    return Builder(source, light, lightmaps).BuildSurfaces();
}

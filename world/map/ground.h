// Draws the ground of a map with its water, and computes the light on it.
#pragma once

#include <array>
#include <vector>

#include "core/attr_res.h"
#include "core/vector.h"
#include "render/static_mesh.h"
#include "world/map/ground_lightmaps.h"
#include "world/map/light.h"
#include "world/map/map_texture.h"
#include "world/map/water.h"

class CGndRes;

inline constexpr CornerUvs kWholeTexture{{0, 1, 0, 1}, {0, 0, 1, 1}};

// The ground is a grid of cubes. Each has a top and, where the next cube is higher or lower, walls. A cube
// covers two by two cells of `C3dAttr`. The light on the ground is computed only once, by the constructor.
class C3dGround15 {
public:
    // Returns whether the file has any cubes, and their edge length is sensible.
    static bool HasValidSize(const CGndRes& source);
    // `attr` must outlive the ground.
    C3dGround15(const CGndRes& source, const MapLight& light, const C3dAttr& attr);
    ~C3dGround15();
    C3dGround15(const C3dGround15&) = delete;
    C3dGround15& operator=(const C3dGround15&) = delete;

    // The width and height of the grid, as numbers of cubes.
    int GetWidth() const { return m_width; }
    int GetHeight() const { return m_height; }
    // The edge length of a cube (not of a cell), in world units.
    float GetCubeSize() const { return m_cellSize; }

    // Gets the cube (not the cell) at a position. It may lie outside the grid.
    void WorldToCell(float x, float z, int& column, int& row) const;
    // Gets the smallest and the largest y of the cubes' tops and of the water above them. Because y grows
    // downward, `minY` belongs to the highest point. Returns false if there are no tops.
    bool GetRectHeightRange(const CellRect& cubes, float& minY, float& maxY) const;

    // --- Drawing
    // Draws each patch of cubes only once per frame, however often this is called.
    void RenderCellsAndWater(const Matrix& view, const CellRect& cubes);
    // Draws a texture on a cell. Does nothing where there is no ground.
    void RenderCellOverlay(const Matrix& view, int cellX, int cellY, std::uint32_t argb, CTexture* texture,
                           const CornerUvs& texels = kWholeTexture) const;
    void RenderCellMarker(const Matrix& view, int cellX, int cellY, std::uint32_t argb) const;

    void SetWater(const RswWater& water);
    void UpdateWater() { m_water.Update(); }  // Call this once per tick.

    // --- Light for objects on the ground
    // Returns factors for the red, green and blue of sprites on a cell. They are 1 outside the grid and if
    // light maps are switched off.
    Vec3 GetCellColorFactor(int cellX, int cellY) const;
    // Returns the colour of the light map below a position, for lighting models. Can be called on the loading
    // thread.
    LightColor GetLightmapColorAt(float x, float z) const;

    // Gets the corners of a cell in world coordinates. Returns false where there is no ground.
    bool GetCellCorners(int cellX, int cellY, std::array<Vec3, 4>& corners) const;

private:
    struct Cube {
        // Because y grows downward, `low` is the largest y of the top, and `high` the smallest.
        float low = 0, high = 0;
        bool hasTop = false;
        int lightmap = -1;
        LightColor light;
    };
    // Eight by eight cubes that are drawn together.
    struct Patch {
        StaticMesh mesh;
        std::vector<WaterCube> water;
        unsigned drawStamp = ~0u;  // The frame in which the patch was last drawn.
    };

    // Returns null outside the grid and where a cube has no top.
    const Cube* FindCube(int column, int row) const;
    void AddCubes(const CGndRes& source);
    void AddPatches(const CGndRes& source, const MapLight& light);
    void AddColorFactors();
    Vec3 MakeColorFactor(int cellX, int cellY) const;
    Patch& GetPatch(int column, int row);

    int m_width, m_height;
    float m_cellSize;
    const C3dAttr& m_attr;
    const MapLight m_light;
    GroundLightmaps m_lightmaps;
    std::vector<Cube> m_cubes;             // Row by row.
    std::vector<Vec3> m_cellColorFactors;  // For each cell, row by row.
    std::vector<Patch> m_patches;          // Row by row.
    std::vector<MapTexture> m_textures;
    MapTexture m_markerTexture;
    Water m_water;
};

// The ground of a map.
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "core/attr_res.h"
#include "core/vector.h"
#include "render/static_mesh.h"
#include "world/map/ground_lightmaps.h"
#include "world/map/light.h"
#include "world/map/map_texture.h"
#include "world/map/water.h"

class CGndRes;

inline constexpr CornerTexels kWholeTexture{{0, 1, 0, 1}, {0, 0, 1, 1}};

// A grid of cubes, each with a top and, where the next one is higher or lower, walls. A cube is as large as
// two by two cells of the altitudes ("cells" below). Lit once, when it is built.
class C3dGround15 {
public:
    static bool CanShow(const CGndRes& source);  // whether there is anything, of a sane size
    // `attr` must outlive it.
    C3dGround15(const CGndRes& source, const MapLight& light, const C3dAttr& attr);
    ~C3dGround15();
    C3dGround15(const C3dGround15&) = delete;
    C3dGround15& operator=(const C3dGround15&) = delete;

    int GetWidth() const { return m_width; }  // cubes
    int GetHeight() const { return m_height; }
    float GetCellSize() const { return m_cellSize; }  // edge of a cube in world units

    // The cube at a place; it may lie outside the grid.
    void WorldToCell(float x, float z, int& column, int& row) const;
    // Of the tops of the cubes in the rectangle, and of the water over them. False when there is none.
    bool GetRectHeightRange(const CellRect& cubes, float& lowest, float& highest) const;

    // --- Each frame
    void RenderCellsAndWater(const Matrix& view, const CellRect& cubes);  // once a frame, however often asked
    // A picture on a cell. Nothing where there is no ground.
    void RenderCellOverlay(const Matrix& view, int cellX, int cellY, std::uint32_t argb, CTexture* texture,
                           const CornerTexels& texels = kWholeTexture) const;
    void RenderCellMarker(const Matrix& view, int cellX, int cellY, std::uint32_t argb) const;

    void SetWater(const RswWater& water);
    void UpdateWater() { m_water.Update(); }  // once a logic tick

    // --- Light on what stands on it
    // Factors of red, green and blue for sprites on a cell; 1 outside the grid and without light maps.
    Vec3 GetCellColorFactor(int cellX, int cellY) const;
    // Of the light map below a place, for models. Safe on the loading thread.
    LightColor GetLightmapColorAt(float x, float z) const;

    // The corners of a cell in the world; false where there is no ground.
    bool GetCellCorners(int cellX, int cellY, std::array<Vec3, 4>& corners) const;

private:
    struct Cube {
        float low = 0, high = 0;  // of its top: y grows downward, so `low` is the larger one
        bool hasTop = false;
        int lightmap = -1;
        LightColor light;
    };
    // Eight by eight cubes, drawn as one.
    struct Patch {
        StaticMesh mesh;
        std::vector<WaterCube> water;
        unsigned drawStamp = ~0u;  // the frame that it was last drawn in
    };

    const Cube* FindCube(int column, int row) const;  // null outside the grid and where there is no top
    void AddCubes(const CGndRes& source);
    void AddPatches(const CGndRes& source, const MapLight& light);
    void AddColorFactors();
    Vec3 MakeColorFactor(int cellX, int cellY) const;
    Patch& PatchOf(int column, int row);

    int m_width, m_height;
    float m_cellSize;
    const C3dAttr& m_attr;
    const MapLight m_light;
    GroundLightmaps m_lightmaps;
    std::vector<Cube> m_cubes;             // row after row
    std::vector<Vec3> m_cellColorFactors;  // row after row of cells
    std::vector<Patch> m_patches;          // row after row
    std::vector<MapTexture> m_textures;
    MapTexture m_markerTexture;
    Water m_water;
};

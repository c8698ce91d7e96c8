// Altitude files (".gat"): the walkable surface of a map as a grid of cells with corner heights and a type.
#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "core/ray.h"
#include "core/res.h"

struct AttrCell {
    float h[4] = {};  // The heights of the corners: low x low z, high x low z, low x high z, high x high z.
    std::int32_t type = 0;  // Cells of type 1 and 5 can't be walked on.
};
static_assert(sizeof(AttrCell) == 20);

struct CellRect {
    int x0 = 0, z0 = 0, x1 = 0, z1 = 0;  // Cells from (x0, z0) to (x1, z1), including both of these.
};

// The centre of the grid is the origin of the world.
class C3dAttr : public CRes {
public:
    static constexpr float kNoHit = 999999.0f;

    CRes* Clone() const override { return new C3dAttr; }
    bool Load(const char* path) override;
    void Reset() override;

    void SetSize(int width, int height);
    int GetWidth() const { return m_width; }
    int GetHeight() const { return m_height; }
    const AttrCell* GetCell(int x, int z) const;  // Returns null outside the grid.
    AttrCell* GetCell(int x, int z) { return const_cast<AttrCell*>(std::as_const(*this).GetCell(x, z)); }

    void WorldToCell(float x, float z, int& cellX, int& cellZ) const;  // The cell may lie outside the grid.
    // Returns the height at a world position, or 0 outside the grid.
    float GetHeight(float x, float z) const;
    // Returns the type of the cell at a world position. Outside the grid, returns 1 and shows both
    // coordinates in error boxes.
    int GetCellType(float x, float z) const;

    // Returns the lowest and the highest corner of the cells in the rectangle. If none of these cells lies
    // inside the grid, `min` is `kNoHit` and `max` its negative.
    void GetHeightRange(const CellRect& rect, float& min, float& max) const;
    // Returns the distance along the ray to the cell, `kNoHit` if the ray misses it, or 0 if the cell lies
    // outside the grid.
    float IntersectCell(const Ray& ray, int x, int z) const;

    int m_zoom = 5;  // The edge length of a cell in world units.

private:
    struct CellPosition {
        const AttrCell* cell;
        float x, z;  // The distance from the cell's corner with the lowest coordinates, in world units.
    };
    CellPosition FindCellPosition(float x, float z) const;
    void FlattenInvalidHeights();

    int m_width = 0;
    int m_height = 0;
    std::vector<AttrCell> m_cells;  // Row by row.
};

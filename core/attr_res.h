// Altitude files (".gat"): the walkable surface of a map as a grid of cells with corner heights and a type.
#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "core/ray.h"
#include "core/res.h"

struct AttrCell {
    float h[4] = {};        // corners: low x low z, high x low z, low x high z, high x high z
    std::int32_t type = 0;  // 1 and 5 can't be walked on
};
static_assert(sizeof(AttrCell) == 20);

struct CellRect {
    int x0 = 0, z0 = 0, x1 = 0, z1 = 0;  // both ends belong to it
};

// The grid is centred on the world's origin.
class C3dAttr : public CRes {
public:
    static constexpr float kNoHit = 999999.0f;

    CRes* Clone() const override { return new C3dAttr; }
    bool Load(const char* path) override;
    void Reset() override;

    void SetSize(int width, int height);
    int GetWidth() const { return m_width; }
    int GetHeight() const { return m_height; }
    const AttrCell* GetCell(int x, int z) const;  // null outside the grid
    AttrCell* GetCell(int x, int z) { return const_cast<AttrCell*>(std::as_const(*this).GetCell(x, z)); }

    // These take world positions.
    void WorldToCell(float x, float z, int& cellX, int& cellZ) const;  // the cell may lie outside the grid
    float GetHeight(float x, float z) const;                           // 0 outside the grid
    int GetCellType(float x, float z) const;  // outside the grid an error box for each coordinate, and 1

    // The lowest and highest corner of the cells inside the grid; `kNoHit` and its negative when there is
    // none.
    void GetHeightRange(const CellRect& rect, float& min, float& max) const;
    // How far along the ray it meets the cell: `kNoHit` when it misses, 0 for a cell outside the grid.
    float IntersectCell(const Ray& ray, int x, int z) const;

    int m_zoom = 5;  // edge of a cell in world units

private:
    struct Place {
        const AttrCell* cell;
        float x, z;  // inside the cell, 0 to the zoom
    };
    Place Locate(float x, float z) const;
    void FlattenImpossible();

    int m_width = 0;
    int m_height = 0;
    std::vector<AttrCell> m_cells;  // row after row
};

// Places on a map: world positions, cells, and sixteenths of cells. Each conversion stands here once.
//
//   quantity     unit                              zero             grows
//   world x, z   5 a cell, 10 a ground cube        the map's middle east, north
//   world y      the same                          -                down: `C3dAttr::GetHeight`
//   cell         1                                 the south-west   east, north
//   sub-cell     1/16 of a cell, 8 is the middle   the south-west   east, north
//
// A map of odd width has its middle within a cell: halves are exact.
#pragma once

class C3dAttr;

struct Cell {
    int x = 0, y = 0;

    friend bool operator==(const Cell&, const Cell&) = default;
};

// A place within a cell, as packets of walks tell it.
struct SubCell {
    int x = 0, y = 0;
    int subX = 8, subY = 8;

    Cell GetCell() const { return {x, y}; }
    friend bool operator==(const SubCell&, const SubCell&) = default;
};

struct GroundPoint {
    float x = 0, z = 0;
};

// The altitudes of the current world. Without one it has no cells.
const C3dAttr& GetMapGrid();

Cell ConvertToCell(float x, float z, const C3dAttr& grid = GetMapGrid());
SubCell ConvertToCellSub(float x, float z, const C3dAttr& grid = GetMapGrid());
GroundPoint ConvertToWorld(const Cell& cell, const C3dAttr& grid = GetMapGrid());  // the cell's middle
GroundPoint ConvertToWorldSub(const SubCell& spot, const C3dAttr& grid = GetMapGrid());

int GetCellType(int x, int y, const C3dAttr& grid = GetMapGrid());     // 1 outside the map
bool IsCellBlocked(int x, int y, const C3dAttr& grid = GetMapGrid());  // can't be walked on

// One step from a cell toward another, round what blocks the way.
Cell StepCellToward(const Cell& target, const Cell& from, const C3dAttr& grid = GetMapGrid());
// The cell so many steps from a point toward another, or a free one beside it. Where there is none, as in a
// pond between the two, it is nearer to the point.
Cell GetCellAlongLine(const GroundPoint& target, const GroundPoint& from, int steps,
                      const C3dAttr& grid = GetMapGrid());

// Whether neither axis differs by more.
bool IsWithinRange(int x1, int y1, int x2, int y2, int range);

void NormalizeVector2(float& x, float& z);  // to length 1; no length stays

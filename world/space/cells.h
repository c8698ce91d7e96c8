// Positions on a map: world coordinates, cells, and sixteenths of cells. All conversions between them are
// here.
//
//   quantity     unit                              zero              grows
//   world x, z   5 per cell, 10 per ground cube    the map's centre  east, north
//   world y      the same                          -                 down: `C3dAttr::GetHeight`
//   cell         1                                 the south-west    east, north
//   sub-cell     1/16 of a cell, 8 is the centre   the south-west    east, north
//
// On a map with an odd width, the centre of the map is the centre of a cell. The conversions respect that.
#pragma once

class C3dAttr;

struct Cell {
    int x = 0, y = 0;

    friend bool operator==(const Cell&, const Cell&) = default;
};

// A position within a cell, as in packets about walks.
struct SubCell {
    int x = 0, y = 0;
    int subX = 8, subY = 8;

    Cell GetCell() const { return {x, y}; }
    friend bool operator==(const SubCell&, const SubCell&) = default;
};

struct GroundPoint {
    float x = 0, z = 0;
};

// Returns the altitudes of the current map, or an empty grid if no map is loaded.
const C3dAttr& GetMapGrid();

Cell ConvertToCell(float x, float z, const C3dAttr& grid = GetMapGrid());
SubCell ConvertToCellSub(float x, float z, const C3dAttr& grid = GetMapGrid());
// Returns the centre of the cell.
GroundPoint ConvertToWorld(const Cell& cell, const C3dAttr& grid = GetMapGrid());
GroundPoint ConvertToWorldSub(const SubCell& spot, const C3dAttr& grid = GetMapGrid());

// Returns 1 outside the map, which is the type of a blocked cell.
int GetCellType(int x, int y, const C3dAttr& grid = GetMapGrid());
// Returns whether nobody can walk on the cell.
bool IsCellBlocked(int x, int y, const C3dAttr& grid = GetMapGrid());

// Returns the next cell on the way from `from` to `target`. If it is blocked, returns a free cell beside
// `from`.
Cell StepCellToward(const Cell& target, const Cell& from, const C3dAttr& grid = GetMapGrid());
// Returns the cell that lies `steps` cells from `from` in the direction of `target`, or a free one beside it.
// If there is none, for example because a pond is between the two points, the cell is nearer to `from`.
Cell GetCellAlongLine(const GroundPoint& target, const GroundPoint& from, int steps,
                      const C3dAttr& grid = GetMapGrid());

// Returns whether the distance along each axis is at most `range`.
bool IsWithinRange(int x1, int y1, int x2, int y2, int range);

// Scales the vector to the length 1. (0, 0) isn't changed.
void NormalizeVector2(float& x, float& z);

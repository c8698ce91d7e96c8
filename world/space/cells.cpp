/*
 * Converts between world positions and cells, and looks for cells that can be walked on. Positions
 * pass through `GridPoint`, whose whole part is the cell and whose fraction is the place within
 * it. The searches rest on `IsCellBlocked`, which treats cells outside the map as blocked, so they
 * need no bounds checks of their own.
 */
#include "world/space/cells.h"

#include <cmath>
#include <cstdlib>
#include <optional>

#include "core/attr_res.h"
#include "world/map/world.h"

namespace {

// The offsets to the neighbours of a cell. If the cell is blocked, its neighbours are tried in this order.
constexpr Cell kNeighbours[] = {{1, 0}, {1, 1}, {1, -1}, {-1, 0}, {-1, 1}, {-1, -1}, {0, 1}, {0, -1}};

struct GridPoint {
    float x, y;  // In cells, from the corner of the map.
};

GridPoint ToGrid(float x, float z, const C3dAttr& grid) {
    // Half the grid's size moves the zero from the map's centre to its corner. With a width of 5,
    // world x 0 becomes 2.5, the middle of cell 2; with a width of 4, it becomes 2.0, a border.
    const float size = static_cast<float>(grid.m_zoom);
    return {x / size + static_cast<float>(grid.GetWidth()) * 0.5f,
            z / size + static_cast<float>(grid.GetHeight()) * 0.5f};
}

GroundPoint FromGrid(const GridPoint& point, const C3dAttr& grid) {
    const float size = static_cast<float>(grid.m_zoom);
    return {(point.x - static_cast<float>(grid.GetWidth()) * 0.5f) * size,
            (point.y - static_cast<float>(grid.GetHeight()) * 0.5f) * size};
}

int GetSixteenths(float coordinate) {
    // `floor` keeps the fraction positive below zero: -0.25 gives 0.75, thus 12. For a tiny
    // negative number the difference can round to 1, and the mask turns the resulting 16 into 0.
    return static_cast<int>(std::floor((coordinate - std::floor(coordinate)) * 16)) & 15;
}

std::optional<Cell> FindFreeNeighbour(const Cell& cell, const C3dAttr& grid) {
    for (const Cell& offset : kNeighbours) {
        const Cell found{cell.x + offset.x, cell.y + offset.y};
        if (!IsCellBlocked(found.x, found.y, grid)) return found;
    }
    return {};
}

int Sign(int value) { return (value > 0) - (value < 0); }

}  // namespace

const C3dAttr& GetMapGrid() {
    static const C3dAttr empty;
    const CWorld* world = GetWorld();
    return world && world->GetAttr() ? *world->GetAttr() : empty;
}

Cell ConvertToCell(float x, float z, const C3dAttr& grid) {
    Cell cell;
    grid.WorldToCell(x, z, cell.x, cell.y);
    return cell;
}

SubCell ConvertToCellSub(float x, float z, const C3dAttr& grid) {
    const GridPoint point = ToGrid(x, z, grid);
    const Cell cell = ConvertToCell(x, z, grid);
    return {cell.x, cell.y, GetSixteenths(point.x), GetSixteenths(point.y)};
}

GroundPoint ConvertToWorld(const Cell& cell, const C3dAttr& grid) {
    // `subX` and `subY` keep their default of 8, which is half a cell.
    return ConvertToWorldSub({cell.x, cell.y}, grid);
}

GroundPoint ConvertToWorldSub(const SubCell& spot, const C3dAttr& grid) {
    return FromGrid({static_cast<float>(spot.x) + static_cast<float>(spot.subX) / 16,
                     static_cast<float>(spot.y) + static_cast<float>(spot.subY) / 16},
                    grid);
}

int GetCellType(int x, int y, const C3dAttr& grid) {
    const AttrCell* cell = grid.GetCell(x, y);
    return cell ? cell->type : 1;
}

bool IsCellBlocked(int x, int y, const C3dAttr& grid) {
    const int type = GetCellType(x, y, grid);
    return type == 1 || type == 5;
}

Cell StepCellToward(const Cell& target, const Cell& from, const C3dAttr& grid) {
    // Each axis moves by at most 1, so from (5, 5) towards (9, 4) the step is diagonal, to (6, 4).
    const Cell next{from.x + Sign(target.x - from.x), from.y + Sign(target.y - from.y)};
    // If all neighbours are blocked too, the blocked cell itself is returned.
    return IsCellBlocked(next.x, next.y, grid) ? FindFreeNeighbour(from, grid).value_or(next) : next;
}

Cell GetCellAlongLine(const GroundPoint& target, const GroundPoint& from, int steps, const C3dAttr& grid) {
    GroundPoint way{target.x - from.x, target.z - from.z};
    NormalizeVector2(way.x, way.z);
    // Tries the farthest point first, then comes one cell length closer each time. Steps are
    // measured along the line: 3 steps on a diagonal advance about 2.1 cells on each axis.
    for (; steps >= 0; --steps) {
        const float length = static_cast<float>(grid.m_zoom * steps);
        const Cell cell = ConvertToCell(from.x + way.x * length, from.z + way.z * length, grid);
        if (!IsCellBlocked(cell.x, cell.y, grid)) return cell;
        if (const std::optional<Cell> beside = FindFreeNeighbour(cell, grid)) return *beside;
    }
    // Reached if nothing was free or `steps` was negative, so this cell may be blocked.
    return ConvertToCell(from.x, from.z, grid);
}

bool IsWithinRange(int x1, int y1, int x2, int y2, int range) {
    return std::abs(x1 - x2) <= range && std::abs(y1 - y2) <= range;
}

void NormalizeVector2(float& x, float& z) {
    const float length = std::sqrt(x * x + z * z);
    if (length == 0) return;
    x /= length;
    z /= length;
}

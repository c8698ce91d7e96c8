/*
 * Holds a walk grid and a path finder for each of the two maps, and finds them by name. FindMap
 * builds both on its first call and keeps them until the program ends, so callers may keep the
 * path finder they get. An unknown name gives a null path finder and no walkable cell.
 */
#include "sample/servers/zone/maps.h"

#include "core/attr_res.h"
#include "sample/game/meadow/parts.h"
#include "sample/game/room/plan.h"

namespace {

struct Map {
    Map(int width, int height, const std::vector<AttrCell>& cells) {
        grid.SetSize(width, height);
        for (int y = 0; y < height; ++y) {
            // The cells come row by row: with a width of 10, the cell at x 3, y 2 is number 23.
            for (int x = 0; x < width; ++x) *grid.GetCell(x, y) = cells[y * width + x];
        }
        pathFinder.SetAttr(&grid);
    }
    // The path finder keeps the address of this grid, so a copy would search the grid of the
    // original.
    Map(const Map&) = delete;

    C3dAttr grid;
    CPathFinder pathFinder;
};

Map* FindMap(const std::string& name) {
    static Map meadow(meadow::kCells, meadow::kCells, meadow::MakeCells());
    static Map room(2 * room::kColumns, 2 * room::kRows, room::MakeCells());
    return name == "meadow" ? &meadow : name == "room" ? &room : nullptr;
}

}  // namespace

CPathFinder* GetPathFinder(const std::string& map) {
    Map* found = FindMap(map);
    return found == nullptr ? nullptr : &found->pathFinder;
}

bool IsWalkable(const std::string& map, const Cell& cell) {
    const Map* found = FindMap(map);
    return found != nullptr && !IsCellBlocked(cell.x, cell.y, found->grid);
}

// The altitude file of the meadow: the height of each cell, and whether players can walk on it.
#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "sample/game/game_files.h"
#include "sample/game/meadow/land.h"
#include "sample/game/meadow/parts.h"
#include "sample/game/meadow/props.h"
#include "sample/writers/map_writer.h"

namespace meadow {

namespace {

constexpr int kOpen = 0, kBlocked = 1;
constexpr float kCellSize = kCubeSize / 2;
// The cells behind the door of the house. Players can walk on them, although the house stands there. A click
// on the door falls on one of these cells, because the camera looks down. So the player walks through the
// door.
constexpr Area kHallway{{kHouse.x - 5, kHouse.y - 16}, {kHouse.x + 5, kHouse.y + 9}};

Vec2 MiddleOf(int column, int row) {
    return {(static_cast<float>(column) + 0.5f) * kCellSize - kEdge,
            (static_cast<float>(row) + 0.5f) * kCellSize - kEdge};
}

// Returns the heights of the cell's corners. On the bridge, these are the heights of the bridge.
std::array<float, 4> CellHeights(int column, int row) {
    const Vec2 middle = MiddleOf(column, row);
    const auto cube = CubeHeights(column / 2, row / 2);
    std::array<float, 4> heights;
    for (int i = 0; i < 4; ++i) {
        const float east = static_cast<float>(column % 2 + i % 2) / 2;
        const float north = static_cast<float>(row % 2 + i / 2) / 2;
        heights[i] =
            kBridge.Has(middle)
                ? BridgeHeight(middle.x + (static_cast<float>(i % 2) - 0.5f) * kCellSize)
                : std::lerp(std::lerp(cube[0], cube[1], east), std::lerp(cube[2], cube[3], east), north);
    }
    return heights;
}

bool IsCoveredByProp(Vec2 place) {
    constexpr float kRoom = 1.5f;
    return std::ranges::any_of(GetPropVolumes(), [place](const PropVolume& volume) {
        return volume.low == 0 && volume.shape.distance(place) < kRoom;
    });
}

bool IsCellWalkable(Vec2 middle, const std::array<float, 4>& heights) {
    constexpr float kSteep = 2.4f, kFoothills = 0.1f;
    const auto [lowest, highest] = std::ranges::minmax(heights);
    const bool isBelowWall = kTerrace.Has(middle, kCellSize) && kTerraceHeight - lowest > kSteep;
    return lowest > kWaterHeight && highest - lowest < kSteep && !isBelowWall &&
           GetHillinessAt(middle) < kFoothills && (kHallway.Has(middle) || !IsCoveredByProp(middle));
}

}  // namespace

std::vector<AttrCell> MakeCells() {
    std::vector<AttrCell> cells;
    for (int row = 0; row < kCells; ++row) {
        for (int column = 0; column < kCells; ++column) {
            const auto heights = CellHeights(column, row);
            AttrCell cell;
            std::ranges::transform(heights, cell.h, std::negate());
            cell.type = IsCellWalkable(MiddleOf(column, row), heights) ? kOpen : kBlocked;
            cells.push_back(cell);
        }
    }
    return cells;
}

void AddAltitude(GameFiles& files) { files.Add("meadow.gat", WriteAltitude(kCells, kCells, MakeCells())); }

}  // namespace meadow

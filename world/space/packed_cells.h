// How packets hold cells: bits from the highest of the first byte on, 10 a coordinate, 4 a direction or a
// sixteenth.
#pragma once

#include <array>
#include <cstdint>
#include <span>

#include "world/space/cells.h"

// A cell and a direction (`AngleToDir8`).
struct CellDir {
    int x = 0, y = 0;
    int dir = 0;  // 0 to 7

    friend bool operator==(const CellDir&, const CellDir&) = default;
};

// Where a walk starts and where it leads.
struct CellPair {
    SubCell from;
    Cell to;

    friend bool operator==(const CellPair&, const CellPair&) = default;
};

using PackedCellDir = std::array<std::uint8_t, 3>;
using PackedCellPair = std::array<std::uint8_t, 6>;

PackedCellDir PackCellDir(int x, int y, int dir);
PackedCellPair PackCellPair(const SubCell& from, const Cell& to);
CellDir UnpackCellDir(std::span<const std::uint8_t, 3> packed);
CellPair UnpackCellPair(std::span<const std::uint8_t, 6> packed);

// Converts cells to the format of packets: numbers without gaps between them, from the highest bit of the
// first byte on. A coordinate has 10 bits, a direction or a sixteenth of a cell has 4.
#pragma once

#include <array>
#include <cstdint>
#include <span>

#include "world/space/cells.h"

// A cell, and the direction in which an actor there looks.
struct CellDir {
    int x = 0, y = 0;
    int dir = 0;  // From 0 to 7, counterclockwise: 0 is north, 2 west, 4 south, 6 east.

    friend bool operator==(const CellDir&, const CellDir&) = default;
};

// The start and the goal of a walk.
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

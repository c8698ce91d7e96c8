// The doors between the maps of the sample game. A player who steps on the cell `from` arrives at the cell
// `to`, beside the door on the other side.
#pragma once

struct GatePosition {
    const char* map;
    int x, y;  // In cells.
};

struct Gate {
    GatePosition from, to;
};

inline constexpr Gate kGates[] = {
    {{"meadow", 41, 53}, {"room", 12, 6}},  // The door of the house.
    {{"meadow", 42, 53}, {"room", 12, 6}},
    {{"room", 11, 4}, {"meadow", 45, 53}},  // The mat behind the door.
    {{"room", 12, 4}, {"meadow", 45, 53}},
};

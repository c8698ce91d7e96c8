// The doors between the maps of the sample game: whoever steps on a cell of one side arrives beside the
// other.
#pragma once

struct GatePosition {
    const char* map;
    int x, y;  // cells
};

struct Gate {
    GatePosition from, to;
};

inline constexpr Gate kGates[] = {
    {{"meadow", 41, 53}, {"room", 12, 6}},  // the door of the house...
    {{"meadow", 42, 53}, {"room", 12, 6}},
    {{"room", 11, 4}, {"meadow", 45, 53}},  // ...and the mat behind it
    {{"room", 12, 4}, {"meadow", 45, 53}},
};

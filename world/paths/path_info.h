// The path of a walking actor: the cells that it passes, and when.
#pragma once

#include <cstdint>
#include <vector>

struct PathCell {
    int x = 0, y = 0;
    // The direction of the step that leads here, as in packets: 0 is north, 2 is west, odd ones are diagonal.
    int dir = 0;
    std::uint32_t time = 0;  // The time of arrival, in milliseconds of the server's clock.
};

// The actor's position at some time. In cells, from the centre of cell (0, 0).
struct PathPosition {
    float x = 0, y = 0;
    int dir = 0;
    // The index of the last cell that the actor has passed, or -1 after the end of the path.
    int segment = 0;
};

// The server's clock wraps around, so the time at the end of a path can be smaller than at its start.
struct PathInfo {
    // Returns the position at a time. Call this only with increasing times, because it searches from the
    // segment that it found last.
    PathPosition GetPosition(std::uint32_t time);
    // Gets the cell that comes next on the path at `time`. Returns the same as `PathPosition::segment`. After
    // the end of the path, `next` is its last cell. If the path is empty, returns -1 and doesn't change
    // `next`.
    int GetNextCell(std::uint32_t time, PathCell& next) const;

    bool IsEmpty() const { return cells.empty(); }
    std::uint32_t GetEndTime() const { return cells.empty() ? 0 : cells.back().time; }
    std::uint32_t GetDuration() const { return cells.empty() ? 0 : GetEndTime() - cells.front().time; }

    std::vector<PathCell> cells;  // Either empty, or at least two cells.
    int lastSegment = 0;          // The segment that `GetPosition` found last.
    float startX = 0, startY = 0;
};

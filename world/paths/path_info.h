// A walk: the cells that an actor passes, and when.
#pragma once

#include <cstdint>
#include <vector>

struct PathCell {
    int x = 0, y = 0;
    int dir = 0;             // of the step that leads here, as in packets: 0 north, 2 west, odd ones diagonal
    std::uint32_t time = 0;  // of arrival, by the server's clock
};

// Positions count in cells, from the middle of cell (0, 0).
struct PathPosition {
    float x = 0, y = 0;
    int dir = 0;
    int segment = 0;  // -1: past the end
};

// The server's clock wraps: a walk may begin before and end after.
struct PathInfo {
    // Where the walker is. Segments are searched from the last one found on: time doesn't run back.
    PathPosition GetPosition(std::uint32_t time);
    // The cell that is being walked to. Gives the segment under way, or -1 past the end with the last cell;
    // an empty path leaves `next` as it is.
    int GetNextCell(std::uint32_t time, PathCell& next) const;

    bool IsEmpty() const { return cells.empty(); }
    std::uint32_t GetEndTime() const { return cells.empty() ? 0 : cells.back().time; }
    std::uint32_t GetDuration() const { return cells.empty() ? 0 : GetEndTime() - cells.front().time; }

    std::vector<PathCell> cells;  // none, or at least two
    int lastSegment = 0;          // that was found
    float startX = 0, startY = 0;
};

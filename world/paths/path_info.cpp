/*
 * Interpolates an actor's place between the timed cells of its path. The pair of cells whose times
 * enclose the given moment decides the result: the position is blended between them, and the next
 * cell is the later one. `GetPosition` resumes at the segment it stored last, whereas
 * `GetNextCell` is const and searches from the start, so it also accepts earlier times.
 */
#include "world/paths/path_info.h"

#include "core/wrapping_time.h"

namespace {

// Returns the index of the last cell that the actor has passed at `time`, or -1 after the end of the path.
// The search begins at the index `from`.
int FindSegment(const std::vector<PathCell>& cells, std::uint32_t time, int from) {
    const int last = static_cast<int>(cells.size()) - 1;
    for (int i = from; i < last; ++i) {
        // Two cells with the same time can't match here, so the length by which `GetPosition`
        // divides is never 0.
        if (IsTimeReached(cells[i].time, time) && !IsTimeReached(cells[i + 1].time, time)) return i;
    }
    return -1;
}

}  // namespace

PathPosition PathInfo::GetPosition(std::uint32_t time) {
    if (cells.empty()) return {startX, startY, 0, 0};
    const PathCell& first = cells.front();
    if (!IsTimeReached(first.time, time)) {
        return {static_cast<float>(first.x), static_cast<float>(first.y), cells[1].dir, 0};
    }
    const int segment = FindSegment(cells, time, lastSegment);
    if (segment < 0) {
        const PathCell& last = cells.back();
        return {static_cast<float>(last.x), static_cast<float>(last.y), last.dir, -1};
    }
    lastSegment = segment;
    const PathCell& from = cells[segment];
    const PathCell& to = cells[segment + 1];
    const float fromX = segment == 0 ? startX : static_cast<float>(from.x);
    const float fromY = segment == 0 ? startY : static_cast<float>(from.y);
    const std::uint32_t length = to.time - from.time;
    const std::uint32_t passed = time - from.time;
    const float part = static_cast<float>(passed) / static_cast<float>(length);
    // From time 1000 to 1150, a time of 1050 gives a third of the way. The direction changes after
    // 75 ms, so it is still the old one.
    return {fromX + part * (static_cast<float>(to.x) - fromX),
            fromY + part * (static_cast<float>(to.y) - fromY), passed < length / 2 ? from.dir : to.dir,
            segment};
}

int PathInfo::GetNextCell(std::uint32_t time, PathCell& next) const {
    if (cells.empty()) return -1;
    if (!IsTimeReached(cells.front().time, time)) {
        next = cells[1];
        return 0;
    }
    const int segment = FindSegment(cells, time, 0);
    next = segment < 0 ? cells.back() : cells[segment + 1];
    return segment;
}

#include "world/paths/path_info.h"

#include "world/space/moments.h"

int PathInfo::FindSegment(std::uint32_t time, int from) const {
    const int last = static_cast<int>(m_cells.size()) - 1;
    for (int i = from; i < last; ++i) {
        if (HasCome(m_cells[i].time, time) && !HasCome(m_cells[i + 1].time, time)) return i;
    }
    return -1;
}

PathPosition PathInfo::GetPosition(std::uint32_t time) {
    if (m_cells.empty()) return {m_startX, m_startY, 0, 0};
    const PathCell& first = m_cells.front();
    if (!HasCome(first.time, time)) {
        return {static_cast<float>(first.x), static_cast<float>(first.y), m_cells[1].dir, 0};
    }
    const int segment = FindSegment(time, m_segment);
    if (segment < 0) {
        const PathCell& last = m_cells.back();
        return {static_cast<float>(last.x), static_cast<float>(last.y), last.dir, -1};
    }
    m_segment = segment;
    const PathCell& from = m_cells[segment];
    const PathCell& to = m_cells[segment + 1];
    const float startX = segment == 0 ? m_startX : static_cast<float>(from.x);
    const float startY = segment == 0 ? m_startY : static_cast<float>(from.y);
    const std::uint32_t length = to.time - from.time;
    const std::uint32_t passed = time - from.time;
    const float part = static_cast<float>(passed) / static_cast<float>(length);
    return {startX + part * (static_cast<float>(to.x) - startX),
            startY + part * (static_cast<float>(to.y) - startY), passed < length / 2 ? from.dir : to.dir,
            segment};
}

int PathInfo::GetNextCell(std::uint32_t time, PathCell& next) const {
    if (m_cells.empty()) return -1;
    if (!HasCome(m_cells.front().time, time)) {
        next = m_cells[1];
        return 0;
    }
    const int segment = FindSegment(time, 0);
    next = segment < 0 ? m_cells.back() : m_cells[segment + 1];
    return segment;
}

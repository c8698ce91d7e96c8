#include "world/paths/path_finder.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

CPathFinder g_pathFinder;

namespace {

struct Step {
    int x, y;
};
// The offset to the next cell in each direction. The index is the direction, as in packets.
constexpr Step kSteps[8] = {{0, 1}, {-1, 1}, {-1, 0}, {-1, -1}, {0, -1}, {1, -1}, {1, 0}, {1, 1}};
constexpr int kSearchOrder[8] = {5, 6, 7, 0, 1, 2, 3, 4};

constexpr int kStraightCost = 10;
constexpr int kDiagonalCost = 14;

bool IsDiagonal(int dir) { return dir % 2 != 0; }

// Returns a coordinate in cells, as `PathPosition` uses it: a whole number is the centre of a cell. In the
// first row and column, the result is half a cell too large. Don't correct this, because it changes the time
// of the first step.
float SubCellToPos(int cell, int sub) {
    const float part = static_cast<float>(sub) / 16;
    return cell > 0 ? static_cast<float>(cell) - 0.5f + part : part;
}

// Returns the time from the exact starting position, which may be anywhere in the first cell, to the second
// cell.
std::uint32_t GetFirstStepTime(const PathInfo& path, int speed) {
    const float x = static_cast<float>(path.cells[1].x) - path.startX;
    const float y = static_cast<float>(path.cells[1].y) - path.startY;
    return static_cast<std::uint32_t>(std::sqrt(x * x + y * y) * static_cast<float>(speed));
}

}  // namespace

bool CPathFinder::FindPath(std::uint32_t startTime, const SubCell& from, const Cell& to, int speed,
                           PathInfo& path) {
    if (m_attr == nullptr || from.GetCell() == to || IsCellBlocked(to.x, to.y, *m_attr)) return false;
    path.lastSegment = 0;
    Reset(to);
    Node* start = GetNode(from.GetCell());
    *start = {from.GetCell(), nullptr, 0, Heuristic(from.GetCell()), true, false, 0};
    PushOpen(start);
    while (!m_open.empty()) {
        std::ranges::pop_heap(m_open, std::ranges::greater{}, &Node::estimate);
        Node* node = m_open.back();
        m_open.pop_back();
        if (node->cell == to) {
            path.startX = SubCellToPos(from.x, from.subX);
            path.startY = SubCellToPos(from.y, from.subY);
            MakePath(startTime, node, speed, path);
            return true;
        }
        for (const int dir : kSearchOrder) {
            if (!UpdateNeighbour(node, dir)) return false;
        }
        node->isOpen = false;
    }
    return false;
}

bool CPathFinder::IsWalkable(const Cell& from, const Cell& to) const {
    const auto isFree = [this](int x, int y) { return !IsCellBlocked(x, y, *m_attr); };
    if (!isFree(to.x, to.y)) return false;
    return from.x == to.x || from.y == to.y || (isFree(from.x, to.y) && isFree(to.x, from.y));
}

void CPathFinder::Reset(const Cell& goal) {
    m_goal = goal;
    m_nodeCount = 0;
    m_slots.fill(0);
    m_open.clear();
}

int CPathFinder::Heuristic(const Cell& cell) const {
    return kStraightCost * (std::abs(cell.x - m_goal.x) + std::abs(cell.y - m_goal.y));
}

CPathFinder::Node* CPathFinder::GetNode(const Cell& cell) {
    // The cells of one search lie close together. So the slots are chosen in such a way that an area of 32 x
    // 16 cells has no collisions.
    unsigned slot = (static_cast<unsigned>(cell.y) * 32 + static_cast<unsigned>(cell.x) % 32) % kSlots;
    for (; m_slots[slot] != 0; slot = (slot + 1) % kSlots) {
        Node& node = m_nodes[m_slots[slot] - 1];
        if (node.cell == cell) return &node;
    }
    if (m_nodeCount == kMaxNodes) return nullptr;
    Node& node = m_nodes[m_nodeCount++];
    m_slots[slot] = static_cast<std::uint8_t>(m_nodeCount);
    node.cell = cell;
    node.isNew = true;
    return &node;
}

void CPathFinder::PushOpen(Node* node) {
    m_open.push_back(node);
    std::ranges::push_heap(m_open, std::ranges::greater{}, &Node::estimate);
}

// Moves an open node in the heap after its estimate has become smaller. A node that was closed before isn't
// in the heap, and isn't added to it again.
void CPathFinder::SiftUp(const Node* node) {
    const auto found = std::ranges::find(m_open, node);
    if (found == m_open.end()) return;
    std::ranges::push_heap(m_open.begin(), found + 1, std::ranges::greater{}, &Node::estimate);
}

// Returns false if the search has looked at too many cells.
bool CPathFinder::UpdateNeighbour(Node* node, int dir) {
    const Cell cell{node->cell.x + kSteps[dir].x, node->cell.y + kSteps[dir].y};
    if (!IsWalkable(node->cell, cell)) return true;
    Node* next = GetNode(cell);
    if (next == nullptr) return false;
    const int cost = node->cost + (IsDiagonal(dir) ? kDiagonalCost : kStraightCost);
    const bool isNew = next->isNew;
    if (!isNew && cost >= next->cost) return true;
    const bool wasOpen = !isNew && next->isOpen;
    *next = {cell, node, cost, cost + Heuristic(cell), true, false, dir};
    if (isNew) PushOpen(next);
    if (wasOpen) SiftUp(next);
    return true;
}

void CPathFinder::MakePath(std::uint32_t startTime, const Node* goal, int speed, PathInfo& path) const {
    std::size_t count = 0;
    for (const Node* node = goal; node != nullptr; node = node->parent) ++count;
    path.cells.resize(count);
    for (const Node* node = goal; node != nullptr; node = node->parent) {
        path.cells[--count] = {node->cell.x, node->cell.y, node->dir, 0};
    }
    path.cells[0].dir = path.cells[1].dir;
    std::uint32_t time = startTime;
    path.cells[0].time = time;
    path.cells[1].time = time += GetFirstStepTime(path, speed);
    for (std::size_t i = 2; i < path.cells.size(); ++i) {
        time += static_cast<std::uint32_t>(IsDiagonal(path.cells[i].dir) ? speed * 1.414 : speed);
        path.cells[i].time = time;
    }
}

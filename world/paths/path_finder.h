// Finds the way from cell to cell, round what blocks it.
//
// The server searches in the same way, so that both see an actor on the same cells: the order of the
// neighbours, the costs, the estimate (which can exceed the true way) and the small number of cells that a
// search may look at decide which way is taken. None of them is free to change.
#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "world/paths/path_info.h"
#include "world/space/cells.h"

class CPathFinder {
public:
    void SetAttr(const C3dAttr* attr) { m_attr = attr; }  // at every map entry; null: no ways at all

    // `speed`: milliseconds a straight cell. False, with the path as it was, when the goal is the start,
    // can't be reached, or lies too far behind obstacles.
    bool FindPath(std::uint32_t startTime, const SubCell& from, const Cell& to, int speed, PathInfo& path);

    // From a cell to one beside it. Diagonal steps need both cells beside them free.
    bool IsWalkable(const Cell& from, const Cell& to) const;

private:
    static constexpr int kMaxNodes = 149;
    static constexpr int kSlots = 512;  // a power of two, well above the number of nodes

    struct Node {
        Cell cell;
        Node* parent;
        int cost;      // from the start
        int estimate;  // of the whole way through this cell
        bool isOpen;   // closed ones open again when a shorter way leads there
        bool isNew;
        int dir;  // of the step that leads here
    };

    void Reset(const Cell& goal);
    int Heuristic(const Cell& cell) const;
    Node* GetNode(const Cell& cell);  // null when all are in use
    void PushOpen(Node* node);
    void SiftUp(const Node* node);
    bool UpdateNeighbour(Node* node, int dir);
    void MakePath(std::uint32_t startTime, const Node* goal, int speed, PathInfo& path) const;

    const C3dAttr* m_attr = nullptr;
    Cell m_goal;
    int m_nodeCount = 0;
    std::array<Node, kMaxNodes> m_nodes;
    std::array<std::uint8_t, kSlots> m_slots{};  // by cell: the number of its node, counted from 1
    std::vector<Node*> m_open;                   // a heap, the smallest estimate on top
};

extern CPathFinder g_pathFinder;

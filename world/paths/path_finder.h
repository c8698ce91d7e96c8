// Finds the way from one cell to another, around obstacles.
//
// The server searches in exactly the same way, so that the server and the client see an actor on the same
// cells. So don't change the order in which neighbours are visited, the costs, the estimate (which can exceed
// the true cost), or the small number of cells that a search may look at.
#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "world/paths/path_info.h"
#include "world/space/cells.h"

class CPathFinder {
public:
    // Call this at every map entry. With null, no paths are found.
    void SetAttr(const C3dAttr* attr) { m_attr = attr; }

    // `speed` is in milliseconds per cell, for straight steps. Returns false and keeps the cells of `path` if
    // the goal is the starting cell, can't be reached, or lies too far behind obstacles.
    bool FindPath(std::uint32_t startTime, const SubCell& from, const Cell& to, int speed, PathInfo& path);

    // Returns whether an actor can step from a cell to one beside it. For a diagonal step, both cells beside
    // the way must be free, too.
    bool IsWalkable(const Cell& from, const Cell& to) const;

private:
    static constexpr int kMaxNodes = 149;
    // The size of the hash table `m_slots`. It is a power of two, and much larger than the number of nodes,
    // so that there are few collisions.
    static constexpr int kSlots = 512;

    struct Node {
        Cell cell;
        Node* parent;
        int cost;      // From the start to this cell.
        int estimate;  // Of the whole path through this cell.
        // Whether the search still has to visit the neighbours of this cell. If a shorter way to a finished
        // cell is found later, this becomes true again, although its neighbours aren't visited a second time.
        bool isOpen;
        bool isNew;
        int dir;  // The direction of the step that leads here.
    };

    void Reset(const Cell& goal);
    int Heuristic(const Cell& cell) const;
    // Returns null when all nodes are in use.
    Node* GetNode(const Cell& cell);
    void PushOpen(Node* node);
    void SiftUp(const Node* node);
    bool UpdateNeighbour(Node* node, int dir);
    void MakePath(std::uint32_t startTime, const Node* goal, int speed, PathInfo& path) const;

    const C3dAttr* m_attr = nullptr;
    Cell m_goal;
    int m_nodeCount = 0;
    std::array<Node, kMaxNodes> m_nodes;
    // A hash table of the cells. Each slot contains the index of a node plus 1, or 0 if it is empty.
    std::array<std::uint8_t, kSlots> m_slots{};
    // A heap, with the smallest estimate on top.
    std::vector<Node*> m_open;
};

extern CPathFinder g_pathFinder;

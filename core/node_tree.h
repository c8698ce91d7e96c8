// Links the nodes of a model by the names of their parents.
#pragma once

#include <cstddef>
#include <memory>
#include <string_view>
#include <unordered_map>
#include <vector>

// A node that lies deeper than this becomes a root. The world walks through the tree by recursion, and a very
// deep tree would overflow the stack.
inline constexpr int kMaxNodeDepth = 256;
// The size of a node's name in the model files, in bytes. Names of textures have the same size.
inline constexpr std::size_t kNodeNameSize = 40;

// Breaks cycles of parents: the first node of a cycle, in the order of the list, becomes a root.
template <typename Node>
void BreakCycles(const std::vector<std::unique_ptr<Node>>& nodes) {
    // For each visited node, the start of the walk that reached it first.
    std::unordered_map<const Node*, const Node*> walks;
    for (const auto& start : nodes) {
        Node* node = start.get();
        while (node != nullptr && walks.emplace(node, start.get()).second) node = node->parent;
        if (node != nullptr && walks[node] == start.get()) node->parent = nullptr;
    }
}

// Finds the parent of each node by its name. A node without such a parent becomes a root. If several nodes
// have the same name, the first one is used.
template <typename Node>
void LinkNodes(const std::vector<std::unique_ptr<Node>>& nodes) {
    std::unordered_map<std::string_view, Node*> byName;
    for (const auto& node : nodes) byName.emplace(node->name, node.get());
    for (const auto& node : nodes) {
        const auto parent = node->parentName.empty() ? byName.end() : byName.find(node->parentName);
        if (parent != byName.end()) node->parent = parent->second;
    }

    BreakCycles(nodes);

    // Calculate the depth of each node. Each walk towards the root stops at the first node whose depth is
    // known.
    std::unordered_map<const Node*, int> depths;
    for (const auto& start : nodes) {
        std::vector<Node*> way;
        Node* node = start.get();
        for (; node != nullptr && !depths.contains(node); node = node->parent) way.push_back(node);
        int depth = node != nullptr ? depths[node] + 1 : 0;
        for (auto it = way.rbegin(); it != way.rend(); ++it, ++depth) {
            if (depth > kMaxNodeDepth) {
                (*it)->parent = nullptr;
                depth = 0;
            }
            depths[*it] = depth;
        }
    }
    for (const auto& node : nodes) {
        if (node->parent != nullptr) node->parent->children.push_back(node.get());
    }
}

// Links the nodes of a model by the names of their parents.
#pragma once

#include <cstddef>
#include <memory>
#include <string_view>
#include <unordered_map>
#include <vector>

// The world walks the tree node by node, each within the last: deeper than this no model is built.
inline constexpr int kMaxNodeDepth = 256;
inline constexpr std::size_t kNodeNameSize = 40;  // bytes in the files, of textures, too

// Of parents that form a circle, the first that a walk from the start of the list meets becomes a root.
template <typename Node>
void CutCircles(const std::vector<std::unique_ptr<Node>>& nodes) {
    std::unordered_map<const Node*, const Node*> walks;  // where the walk began that met a node
    for (const auto& start : nodes) {
        Node* node = start.get();
        while (node != nullptr && walks.emplace(node, start.get()).second) node = node->parent;
        if (node != nullptr && walks[node] == start.get()) node->parent = nullptr;
    }
}

// A node whose parent is not there becomes a root. Of several nodes of one name the first is meant.
template <typename Node>
void LinkNodes(const std::vector<std::unique_ptr<Node>>& nodes) {
    std::unordered_map<std::string_view, Node*> byName;
    for (const auto& node : nodes) byName.emplace(node->name, node.get());
    for (const auto& node : nodes) {
        const auto parent = node->parentName.empty() ? byName.end() : byName.find(node->parentName);
        if (parent != byName.end()) node->parent = parent->second;
    }

    CutCircles(nodes);

    // Depths, with the way up from each node walked only as far as it is not known yet.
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

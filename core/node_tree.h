// Links the nodes of a model by the names of their parents.
#pragma once

#include <memory>
#include <string_view>
#include <unordered_map>
#include <vector>

// The world walks the tree node by node, each within the last: deeper than this no model is built.
inline constexpr int kMaxNodeDepth = 256;

// A node whose parent is not there, or that would be its own ancestor, becomes a root. Of several nodes of
// one name the first is meant.
template <typename Node>
void LinkNodes(const std::vector<std::unique_ptr<Node>>& nodes) {
    std::unordered_map<std::string_view, Node*> byName;
    for (const auto& node : nodes) byName.emplace(node->name, node.get());
    for (const auto& node : nodes) {
        const auto parent = node->parentName.empty() ? byName.end() : byName.find(node->parentName);
        if (parent != byName.end()) node->parent = parent->second;
    }

    // Depths, with the way up from each node walked only as far as it is not known yet. -1: on that way.
    std::unordered_map<const Node*, int> depths;
    for (const auto& start : nodes) {
        std::vector<Node*> way;
        Node* node = start.get();
        while (node != nullptr && depths.emplace(node, -1).second) {
            way.push_back(node);
            node = node->parent;
        }
        if (node != nullptr && depths[node] < 0) {
            way.back()->parent = nullptr;
            node = nullptr;
        }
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

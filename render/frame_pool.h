// Memory for objects that live for one frame. It grows until it fits the busiest frame, and is reused in
// every frame. The objects never move.
#pragma once

#include <algorithm>
#include <cstddef>
#include <memory>
#include <vector>

template <typename T>
class FramePool {
public:
    explicit FramePool(std::size_t firstBlock) { AddBlock(firstBlock); }

    // Returns `count` objects in a row. They still contain the values of their last use.
    T* Allocate(std::size_t count = 1) {
        while (m_used + count > m_blocks[m_block].size) {
            if (m_block + 1 == m_blocks.size()) AddBlock(std::max(count, m_blocks[m_block].size));
            ++m_block;
            m_used = 0;
        }
        m_used += count;
        return m_blocks[m_block].items.get() + m_used - count;
    }
    void Reset() { m_block = m_used = 0; }

private:
    struct Block {
        std::unique_ptr<T[]> items;
        std::size_t size;
    };
    void AddBlock(std::size_t size) { m_blocks.push_back({std::make_unique<T[]>(size), size}); }

    std::vector<Block> m_blocks;
    std::size_t m_block = 0;  // The block from which objects are taken now.
    std::size_t m_used = 0;   // How many objects of this block are taken.
};

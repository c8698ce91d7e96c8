#include "platform/batches.h"

#include <algorithm>
#include <limits>

namespace platform {

namespace {

std::size_t HashOf(const DrawState& state, const TextureSlots& textures) {
    std::size_t hash = textures[0].array * 31 + textures[1].array;
    for (const Blend blend : {state.source, state.target}) hash = hash * 31 + static_cast<std::size_t>(blend);
    return hash ^ hash >> 10;
}

// Returns the column or row of the grid that a pixel lies in. Pixels outside the grid count for its nearest
// cell.
int CellAt(float pixel, float cellsPerPixel, int cells) {
    return static_cast<int>(std::min(std::max(0.0f, pixel * cellsPerPixel), static_cast<float>(cells - 1)));
}

}  // namespace

Batches::Batches(int width, int height)
    : m_cellsPerX(static_cast<float>(kCells) / static_cast<float>(width)),
      m_cellsPerY(static_cast<float>(kCells) / static_cast<float>(height)) {
    m_newest.fill(-1);
}

void Batches::Add(const DrawState& state, const TextureSlots& textures, Primitive type,
                  const ScreenVertex* vertices, int count, const std::uint16_t* indices, int indexCount) {
    const auto first = static_cast<std::uint32_t>(m_vertices.size());
    const std::size_t begin = m_indices.size();
    const int corners = indices != nullptr ? indexCount : count;
    const auto corner = [&](int i) {
        return first + (indices != nullptr ? indices[i] : static_cast<std::uint32_t>(i));
    };
    const int step = type == Primitive::TriangleStrip ? 1 : 3;
    for (int i = 0; i + 2 < corners; i += step) {
        // The corners of every second triangle in a strip run in the opposite direction, so two of them are
        // swapped.
        const int turned = step == 1 ? i & 1 : 0;
        m_indices.insert(m_indices.end(), {corner(i + turned), corner(i + 1 - turned), corner(i + 2)});
    }
    const auto added = static_cast<std::uint32_t>(m_indices.size() - begin);
    if (added == 0) return;
    m_vertices.insert(m_vertices.end(), vertices, vertices + count);
    // The shader uses only the alpha of the second colour, for the fog. The other bytes tell it the textures'
    // layers.
    const std::uint32_t layers = textures[0].layer | textures[1].layer << 8;
    for (std::size_t i = first; i < m_vertices.size(); ++i)
        m_vertices[i].specular = (m_vertices[i].specular & 0xff000000) | layers;

    const Cells cells = GetTouchedCells(vertices, count);
    int oldest = m_firstAfterMesh;
    ForEachCell(cells, [&](int last) { oldest = std::max(oldest, last); });
    const int batch = FindOrAddBatch(state, {{{textures[0].array}, {textures[1].array}}}, oldest);
    ForEachCell(cells, [&](int& last) { last = batch; });
    m_batches[batch].count += added;
    if (!m_runs.empty() && m_runs.back().batch == batch)
        m_runs.back().count += added;
    else
        m_runs.push_back({batch, static_cast<std::uint32_t>(begin), added});
}

void Batches::AddMesh(const DrawState& state, const TextureSlots& textures, const MeshUniforms& uniforms,
                      int first, int count) {
    if (m_batches.empty() || m_batches.back().uniforms != &uniforms || m_batches.back().state != state ||
        m_batches.back().textures != textures)
        m_batches.push_back({.state = state,
                             .textures = textures,
                             .uniforms = &uniforms,
                             .first = static_cast<std::uint32_t>(m_meshFirsts.size())});
    m_meshFirsts.push_back(first);
    m_meshCounts.push_back(count);
    ++m_batches.back().count;
    m_firstAfterMesh = static_cast<int>(m_batches.size());
}

// Returns the cells that these vertices may draw into. There is a margin of one pixel, because edges fall
// between pixels.
Batches::Cells Batches::GetTouchedCells(const ScreenVertex* vertices, int count) const {
    constexpr float kFar = std::numeric_limits<float>::max();
    float left = kFar, top = kFar, right = -kFar, bottom = -kFar;
    for (int i = 0; i < count; ++i) {
        left = std::min(left, vertices[i].x);
        top = std::min(top, vertices[i].y);
        right = std::max(right, vertices[i].x);
        bottom = std::max(bottom, vertices[i].y);
    }
    return {CellAt(left - 1, m_cellsPerX, kCells), CellAt(top - 1, m_cellsPerY, kCells),
            CellAt(right + 1, m_cellsPerX, kCells), CellAt(bottom + 1, m_cellsPerY, kCells)};
}

template <typename Use>
void Batches::ForEachCell(const Cells& cells, const Use& use) {
    for (int y = cells.top; y <= cells.bottom; ++y) {
        for (int x = cells.left; x <= cells.right; ++x) use(m_last[y * kCells + x]);
    }
}

// Returns the newest batch with this state and these textures. Batches before the one with the index `oldest`
// don't count. If no batch is left, adds a new one.
int Batches::FindOrAddBatch(const DrawState& state, const TextureSlots& textures, int oldest) {
    int& newest = m_newest[HashOf(state, textures) % kBuckets];
    for (int i = newest; i >= oldest; i = m_batches[i].older) {
        if (m_batches[i].textures == textures && m_batches[i].state == state) return i;
    }
    m_batches.push_back({.state = state, .textures = textures, .older = newest});
    return newest = static_cast<int>(m_batches.size()) - 1;
}

const std::vector<std::uint32_t>& Batches::SortIndices() {
    std::uint32_t next = 0;
    for (Batch& batch : m_batches) {
        if (batch.uniforms != nullptr) continue;
        batch.first = next;
        next += batch.count;
        batch.count = 0;
    }
    m_sorted.resize(next);
    for (const Run& run : m_runs) {
        Batch& batch = m_batches[run.batch];
        std::copy_n(m_indices.begin() + run.first, run.count, m_sorted.begin() + batch.first + batch.count);
        batch.count += run.count;
    }
    return m_sorted;
}

void Batches::Clear() {
    m_vertices.clear();
    m_indices.clear();
    m_runs.clear();
    m_meshFirsts.clear();
    m_meshCounts.clear();
    m_batches.clear();
    m_last.fill(0);
    m_firstAfterMesh = 0;
    m_newest.fill(-1);
}

}  // namespace platform

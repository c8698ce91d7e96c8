// What is to be drawn, put together into as few draws as give the same picture. Only platform/ includes it.
#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "platform/gl_textures.h"
#include "platform/graphics.h"

namespace platform {

// Where the textures of both stages lie; nowhere for a stage that has none.
using TexturePlaces = std::array<TextureUploads::Place, 2>;

struct Batch {
    DrawState state;         // without its textures
    TexturePlaces textures;  // of triangles, which bring their layers with them, only the arrays
    bool isBlit = false;     // unsmoothed, and magenta may be left out
    bool colorKey = false;
    const MeshPlace* place = nullptr;  // null: triangles of this frame
    std::uint32_t first = 0;           // in `Batches::SortIndices`, or among the meshes
    std::uint32_t count = 0;
    int older = -1;  // the last one before it whose state has the same hash
};

// Triangles may join any earlier batch of their state if nothing that was drawn after it touches their place.
class Batches {
public:
    Batches(int width, int height);  // of the picture

    void Add(const DrawState& state, const TexturePlaces& textures, Primitive type,
             const ScreenVertex* vertices, int count, const std::uint16_t* indices, int indexCount);
    // Meshes join only the batch right before them: nobody knows what they touch.
    void AddMesh(const DrawState& state, const TexturePlaces& textures, const MeshPlace& place, int first,
                 int count);

    std::vector<Batch>& All() { return m_batches; }
    const std::vector<ScreenVertex>& Vertices() const { return m_vertices; }
    // The triangles of all batches, one batch after the other. Once, when nothing more is to come.
    const std::vector<std::uint32_t>& SortIndices();
    // Of each mesh to be drawn: its vertices on the device.
    const std::int32_t* MeshFirsts(const Batch& batch) const { return &m_meshFirsts[batch.first]; }
    const std::int32_t* MeshCounts(const Batch& batch) const { return &m_meshCounts[batch.first]; }
    void Clear();

private:
    static constexpr int kCells = 32;      // in a row of the grid, and in a column
    static constexpr int kBuckets = 1024;  // for the hashes of states

    struct Run {  // triangles of one batch that came one after the other
        int batch;
        std::uint32_t first, count;
    };
    struct Cells {
        int left, top, right, bottom;  // the last ones lie inside
    };
    Cells Touched(const ScreenVertex* vertices, int count) const;
    int BatchFor(const DrawState& state, const TexturePlaces& textures, int oldest);
    template <typename Use>
    void ForEachCell(const Cells& cells, const Use& use);

    float m_cellsPerX, m_cellsPerY;
    std::vector<ScreenVertex> m_vertices;
    std::vector<std::uint32_t> m_indices, m_sorted;
    std::vector<Run> m_runs;
    std::vector<std::int32_t> m_meshFirsts, m_meshCounts;
    std::vector<Batch> m_batches;
    std::array<int, kCells * kCells> m_last{};  // the last batch that touches each cell
    int m_afterMesh = 0;                        // the first batch that triangles may join since a mesh came
    std::array<int, kBuckets> m_newest;         // batches by the hash of their state
};

}  // namespace platform

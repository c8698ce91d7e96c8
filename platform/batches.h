// Groups the triangles and meshes of a frame into as few draw calls as possible, without changing the result.
// Only platform/ includes this file.
#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "platform/gl_textures.h"
#include "platform/graphics.h"

namespace platform {

// Where the device keeps the textures of the two texture stages. If a stage has no texture, the `array` of
// its slot is 0.
using TextureSlots = std::array<TextureUploads::Slot, 2>;

struct Batch {
    DrawState state;  // Without its texture pointers.
    // For triangles, only the array textures are set here. Each vertex contains the layers that it uses.
    TextureSlots textures;
    // Whether the batch copies a part of a texture to the screen, without smoothing. With `colorKey`, magenta
    // texels are left out.
    bool isBlit = false;
    bool colorKey = false;
    const MeshUniforms* uniforms = nullptr;  // Null for triangles, which are already in screen space.
    // For triangles, a range of indices in the result of `SortIndices`. For meshes, a range of
    // `m_meshFirsts`.
    std::uint32_t first = 0;
    std::uint32_t count = 0;
    int older = -1;  // The previous batch whose state has the same hash, or -1.
};

// A triangle joins an earlier batch with the same state only if nothing that was drawn after that batch
// touches the same part of the screen. So the result is the same as if everything were drawn in order. To
// find this out quickly, the screen is divided into a grid that remembers the last batch in each cell.
class Batches {
public:
    Batches(int width, int height);  // The size of the image that is drawn into, in pixels.

    void Add(const DrawState& state, const TextureSlots& textures, Primitive type,
             const ScreenVertex* vertices, int count, const std::uint16_t* indices, int indexCount);
    // A mesh can only join the batch right before it, because it is unknown which pixels a mesh covers.
    void AddMesh(const DrawState& state, const TextureSlots& textures, const MeshUniforms& uniforms,
                 int first, int count);

    std::vector<Batch>& GetBatches() { return m_batches; }
    const std::vector<ScreenVertex>& Vertices() const { return m_vertices; }
    // Returns the indices of all triangles, sorted by batch. Call this once, after everything was added.
    const std::vector<std::uint32_t>& SortIndices();
    // These return arrays with an entry for each mesh of a batch: its first vertex in the device's buffer,
    // and its number of vertices.
    const std::int32_t* MeshFirsts(const Batch& batch) const { return &m_meshFirsts[batch.first]; }
    const std::int32_t* MeshCounts(const Batch& batch) const { return &m_meshCounts[batch.first]; }
    void Clear();

private:
    static constexpr int kCells = 32;      // The grid has this many columns and rows.
    static constexpr int kBuckets = 1024;  // Size of the hash table for states.

    // Triangles that were added to the same batch one after the other.
    struct Run {
        int batch;
        std::uint32_t first, count;
    };
    struct Cells {
        int left, top, right, bottom;  // `right` and `bottom` are inclusive.
    };
    Cells GetTouchedCells(const ScreenVertex* vertices, int count) const;
    int FindOrAddBatch(const DrawState& state, const TextureSlots& textures, int oldest);
    template <typename Use>
    void ForEachCell(const Cells& cells, const Use& use);

    float m_cellsPerX, m_cellsPerY;
    std::vector<ScreenVertex> m_vertices;
    std::vector<std::uint32_t> m_indices, m_sorted;
    std::vector<Run> m_runs;
    std::vector<std::int32_t> m_meshFirsts, m_meshCounts;
    std::vector<Batch> m_batches;
    std::array<int, kCells * kCells> m_last{};  // The last batch that touches each cell.
    // Triangles can't join a batch before this one, because a mesh was added after it.
    int m_firstAfterMesh = 0;
    std::array<int, kBuckets> m_newest;  // The newest batch for each hash of a state, or -1.
};

}  // namespace platform

// The device's copies of meshes, all in one buffer. Only platform/ includes it.
#pragma once

#include <cstdint>

#include "platform/mesh.h"

namespace platform {

// When the buffer is full, a new one takes its place, and each mesh comes back when it is next drawn: so
// nothing has to be told of meshes that are gone.
class MeshUploads {
public:
    MeshUploads();
    bool HasRoom(const Mesh& mesh) const;
    void Renew(const Mesh& next);  // with room for `next`; all earlier places are void
    int Use(const Mesh& mesh);     // its first vertex in the buffer
    std::uint32_t Buffer() const { return m_buffer; }

private:
    std::uint32_t m_store = 0;
    std::uint32_t m_buffer = 0;
    int m_size = 0, m_used = 0;  // vertices
};

}  // namespace platform

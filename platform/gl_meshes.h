// Keeps the device's copies of all meshes in one buffer. Only platform/ includes this file.
#pragma once

#include <cstdint>

#include "platform/mesh.h"

namespace platform {

// When the buffer is full, it is replaced by an empty one, and each mesh is uploaded again when it is next
// drawn. So nothing has to be done when a mesh is deleted.
class MeshUploads {
public:
    MeshUploads();
    bool HasRoom(const Mesh& mesh) const;
    // Starts with an empty buffer that has space for `next`. All meshes have to be uploaded again.
    void ReplaceBuffer(const Mesh& next);
    // Uploads the mesh if the buffer doesn't have it yet. Returns the number of its first vertex in the
    // buffer.
    int Upload(const Mesh& mesh);
    std::uint32_t Buffer() const { return m_buffer; }

private:
    std::uint32_t m_store = 0;
    std::uint32_t m_buffer = 0;
    int m_size = 0, m_used = 0;  // In vertices.
};

}  // namespace platform

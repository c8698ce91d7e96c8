/*
 * Packs the vertices of many meshes into one buffer. Ask HasRoom first, call ReplaceBuffer if it
 * says no, then take the mesh's first vertex from Upload. A mesh remembers the number of the store
 * that holds it, so a new number makes all older copies invalid at once.
 */
#include "platform/gl_meshes.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <atomic>

namespace platform {

namespace {

constexpr int kMinVertices = 1 << 16;

std::atomic<int> g_vertices = 0;  // Vertices of all meshes that exist.
std::uint32_t g_lastStore = 0;    // Number of the newest buffer, counted over all devices of this run.

}  // namespace

Mesh::~Mesh() { g_vertices -= Size(); }

void Mesh::Add(const MeshVertex& vertex) {
    m_vertices.push_back(vertex);
    // Stores are numbered from 1, so 0 makes Upload send the changed mesh again.
    m_store = 0;
    ++g_vertices;
}

MeshUploads::MeshUploads() { glGenBuffers(1, &m_buffer); }

bool MeshUploads::HasRoom(const Mesh& mesh) const {
    return (m_store != 0 && mesh.m_store == m_store) || mesh.Size() <= m_size - m_used;
}

void MeshUploads::ReplaceBuffer(const Mesh& next) {
    m_store = ++g_lastStore;
    // Twice the existing vertices leaves space for changed meshes: 40,000 vertices get a buffer
    // for 80,000.
    m_size = std::max({kMinVertices, m_size, 2 * g_vertices, next.Size()});
    m_used = 0;
    glBindBuffer(GL_COPY_WRITE_BUFFER, m_buffer);
    glBufferData(GL_COPY_WRITE_BUFFER, static_cast<GLsizeiptr>(m_size * sizeof(MeshVertex)), nullptr,
                 GL_STATIC_DRAW);
}

int MeshUploads::Upload(const Mesh& mesh) {
    if (mesh.m_store == m_store) return mesh.m_first;
    mesh.m_store = m_store;
    mesh.m_first = m_used;
    m_used += mesh.Size();
    glBindBuffer(GL_COPY_WRITE_BUFFER, m_buffer);
    glBufferSubData(GL_COPY_WRITE_BUFFER, static_cast<GLintptr>(mesh.m_first * sizeof(MeshVertex)),
                    static_cast<GLsizeiptr>(mesh.Size() * sizeof(MeshVertex)), mesh.m_vertices.data());
    return mesh.m_first;
}

}  // namespace platform

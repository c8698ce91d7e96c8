/*
 * Prepares the faces of a mesh for use and derives their normals. DropBrokenFaces has to run
 * first, because ComputeSmoothNormals uses vertex indexes and smoothing groups as array indexes
 * without checking them. The normals are stored by face index, so the faces must not be reordered
 * afterwards.
 */
#include "core/mesh.h"

#include <algorithm>

namespace {

constexpr int kSmoothGroups = 32;

}  // namespace

void DropBrokenFaces(std::vector<RsmFace>& faces, std::size_t vertices, std::size_t texVertices,
                     std::size_t textures) {
    std::erase_if(faces, [=](const RsmFace& face) {
        return std::any_of(face.vertex, face.vertex + 3, [=](std::size_t i) { return i >= vertices; }) ||
               std::any_of(face.texVertex, face.texVertex + 3,
                           [=](std::size_t i) { return i >= texVertices; }) ||
               textures == 0;
    });
    for (RsmFace& face : faces) {
        // No face is left here if `textures` is 0, so this never divides by zero. With 3 textures,
        // index 5 becomes 2.
        face.texture = static_cast<std::uint16_t>(face.texture % textures);
        face.smoothGroup = std::clamp(face.smoothGroup, 0, kSmoothGroups - 1);
    }
}

void ComputeSmoothNormals(C3dMesh& mesh) {
    const std::vector<Vec3>& at = mesh.vertices;
    mesh.faceNormals.resize(mesh.faces.size());
    mesh.vertexNormals.resize(mesh.faces.size());
    std::vector<std::size_t> groups[kSmoothGroups];
    for (std::size_t i = 0; i < mesh.faces.size(); ++i) {
        const std::uint16_t* corner = mesh.faces[i].vertex;
        Vec3& normal = mesh.faceNormals[i];
        normal.Cross(at[corner[2]] - at[corner[1]], at[corner[2]] - at[corner[0]]);
        if (normal.Length() > 0) normal.Normalize();  // A face without area has no normal.
        groups[mesh.faces[i].smoothGroup].push_back(i);
    }

    std::vector<Vec3> sums(at.size());
    // One array of sums serves all groups in turn. If two faces of a group with normals (0,0,1)
    // and (0,1,0) share a vertex, its sum is (0,1,1) and both corners get about (0,0.71,0.71).
    for (const auto& group : groups) {
        for (const std::size_t i : group) {
            const std::uint16_t* corner = mesh.faces[i].vertex;
            for (int k = 0; k < 3; ++k) {
                // If a face uses a vertex twice, count it once.
                if (std::find(corner, corner + k, corner[k]) == corner + k)
                    sums[corner[k]] += mesh.faceNormals[i];
            }
        }
        for (const std::size_t i : group) {
            for (int k = 0; k < 3; ++k) {
                Vec3 normal = sums[mesh.faces[i].vertex[k]];
                if (normal.Length() > 0) normal.Normalize();
                mesh.vertexNormals[i][k] = normal;
            }
        }
        // Clear only the entries this group has touched, or its normals would leak into the next
        // group.
        for (const std::size_t i : group) {
            for (const std::uint16_t corner : mesh.faces[i].vertex) sums[corner] = {};
        }
    }
}

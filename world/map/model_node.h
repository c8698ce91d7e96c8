// The parts of a placed model that move on their own.
#pragma once

#include <memory>
#include <vector>

#include "core/vector.h"
#include "render/static_mesh.h"
#include "world/map/boxes.h"
#include "world/map/light.h"

class C3dGround15;
enum ModelShade : std::int32_t;  // core/mesh.h
struct RsmNode;

// How the triangles of a model are lit.
struct ModelShading {
    MapLight light;
    ModelShade shade{};
    const C3dGround15* ground = nullptr;  // its light maps brighten what stands on them; null: none
    Matrix matrix;                        // of the model, to the world
    bool isMirrored = false;
};

// A node with key frames, or the root, together with all below it that keeps still against it: one mesh. The
// nodes of the resource must outlive it.
class C3dNode {
public:
    // `place` leads from the node's parent to the part that it hangs on.
    explicit C3dNode(const RsmNode& node, const Matrix& place = {}, bool isRoot = true);

    bool IsAnimated() const;  // or anything that hangs on it
    void UpdateLocalMatrix(int time);
    void Include(AxisBox& box, const Matrix& parent) const;  // all corners

    // Builds the mesh anew, lit as it stands.
    void Light(const ModelShading& shading, const Matrix& parent);
    void Render(const Matrix& parent, const Matrix& view, const Vec3& tint) const;

private:
    struct Still {  // a node that is part of the mesh
        const RsmNode* node;
        Matrix toPart;
    };
    void Gather(const RsmNode& node, const Matrix& toPart);
    void AddFaces(const Still& still, const ModelShading& shading, const Matrix& toWorld);

    const RsmNode& m_node;
    const bool m_isStill;  // against the world: the mesh is in its coordinates
    Matrix m_place;
    Matrix m_localMatrix;  // to the part that it hangs on, at the time of the last update
    std::vector<Still> m_still;
    std::vector<std::unique_ptr<C3dNode>> m_children;
    StaticMesh m_mesh;
};

// The parts of a model on the map that move on their own.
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
    // Its light maps brighten the models that stand on them. May be null.
    const C3dGround15* ground = nullptr;
    Matrix matrix;  // From the model to the world.
    bool isMirrored = false;
};

// A part of a model that is drawn as one mesh. It consists of the root or a node with key frames, and of all
// nodes below that don't move relative to it. The nodes of the resource must outlive this object.
class C3dNode {
public:
    // `place` is only needed for a part below another one. It is the matrix from the parent of `node` to the
    // part above.
    explicit C3dNode(const RsmNode& node, const Matrix& place = {}, bool isRoot = true);

    // Also true if only a part below this one is animated.
    bool IsAnimated() const;
    void UpdateLocalMatrix(int time);
    // Grows `box` until it contains all vertices.
    void Include(AxisBox& box, const Matrix& parent) const;

    // Builds the mesh again, with the light at its current position.
    void Light(const ModelShading& shading, const Matrix& parent);
    void Render(const Matrix& parent, const Matrix& view, const Vec3& tint) const;

private:
    struct StillNode {  // A node that belongs to the mesh.
        const RsmNode* node;
        Matrix toPart;
    };
    void GatherStillNodes(const RsmNode& node, const Matrix& toPart);
    void AddFaces(const StillNode& still, const ModelShading& shading, const Matrix& toWorld);

    const RsmNode& m_node;
    // Whether the mesh never moves. Then its vertices are in world coordinates.
    const bool m_isStill;
    Matrix m_place;
    // From this part to the one above it, at the time of the last update.
    Matrix m_localMatrix;
    std::vector<StillNode> m_still;
    std::vector<std::unique_ptr<C3dNode>> m_children;
    StaticMesh m_mesh;
};

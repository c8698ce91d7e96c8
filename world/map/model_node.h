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
    // The ground below the model, or null. The light maps of the ground brighten the model.
    const C3dGround15* ground = nullptr;
    Matrix matrix;  // From the model to the world.
    bool isMirrored = false;
};

// A part of a model. The file of a model contains a tree of nodes, and the nodes with key frames move. All
// nodes that move together are one part, and are drawn as one mesh. So a part begins with the root of the
// tree or with a node that has key frames. The parts form a tree, too.
//
// The nodes of the file must outlive this object.
class C3dNode {
public:
    // `node` is the node with which the part begins. If it isn't the root, `place` is the matrix from its
    // parent node to the parent part.
    explicit C3dNode(const RsmNode& node, const Matrix& place = {}, bool isRoot = true);

    // Returns whether this part or a part below it is animated.
    bool IsAnimated() const;
    void UpdateLocalMatrix(int time);
    // Grows `box` until it contains all vertices.
    void ExtendBox(AxisBox& box, const Matrix& parent) const;

    // Builds the mesh again. The colours of its vertices contain the light that falls on the part at its
    // current position.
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
    // From this part to its parent part, at the time of the last update.
    Matrix m_localMatrix;
    std::vector<StillNode> m_still;
    std::vector<std::unique_ptr<C3dNode>> m_children;
    StaticMesh m_mesh;
};

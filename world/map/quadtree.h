// The quadtree of a map: through it the camera and the cursor find what is near them.
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "core/attr_res.h"
#include "world/map/boxes.h"

class C3dGround15;
class C3dModelObject;

// A square of the map. The root is split five times, into 32 x 32 leaves. A model is in every leaf that it
// touches, and vertical ranges hold all that stands there: what is outside a node's box isn't below it.
class CQuadTreeNode {
public:
    static constexpr int kLeafDepth = 5;

    // Over the whole ground, without models.
    CQuadTreeNode(const C3dGround15& ground, const C3dAttr& attr);

    void InsertModel(C3dModelObject* model);
    void RemoveModel(const C3dModelObject* model);  // from every leaf; the ranges stay as they are

    bool IsLeaf() const { return m_children[0] == nullptr; }
    // South-west, south-east, north-west, north-east. Null in leaves.
    const CQuadTreeNode& GetChild(int index) const { return *m_children[index]; }
    const AxisBox& GetBox() const { return m_box; }
    Vec3 GetCentre() const { return (m_box.min + m_box.max) * 0.5f; }
    Vec3 GetHalfSize() const { return (m_box.max - m_box.min) * 0.5f; }

    // --- Leaves only
    const std::vector<C3dModelObject*>& GetModels() const { return m_models; }
    const CellRect& GetGroundCells() const { return m_groundCells; }  // cubes: the cells of `C3dGround15`
    const CellRect& GetAttrCells() const { return m_attrCells; }

    // The leaf that holds a place, or the nearest one.
    const CQuadTreeNode& FindLeaf(float x, float z) const;

private:
    CQuadTreeNode(const AxisBox& box, int depth, const C3dGround15& ground, const C3dAttr& attr);
    void Split(int depth, const C3dGround15& ground, const C3dAttr& attr);

    AxisBox m_box;
    std::array<std::unique_ptr<CQuadTreeNode>, 4> m_children;
    std::vector<C3dModelObject*> m_models;
    CellRect m_groundCells, m_attrCells;
};

// Calls `visit` with each leaf that a ray crosses within its length: set that.
template <typename Visit>
void VisitLeaves(const Ray& ray, const CQuadTreeNode& node, const Visit& visit) {
    if (node.IsLeaf()) return visit(node);
    for (int i = 0; i < 4; ++i) {
        const CQuadTreeNode& child = node.GetChild(i);
        if (IntersectRayBox(ray, child.GetBox())) VisitLeaves(ray, child, visit);
    }
}

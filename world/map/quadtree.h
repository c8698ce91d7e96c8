// The quadtree of a map. It finds the models and cells that are in view or under the cursor.
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "core/attr_res.h"
#include "world/map/boxes.h"

class C3dGround15;
class C3dModelObject;

// A square of the map. The root is split five times, into 32 x 32 leaves. A model is in every leaf that it
// touches. The box of a node is high enough for everything in it, so if the box isn't visible, nothing in it
// is.
class CQuadTreeNode {
public:
    static constexpr int kLeafDepth = 5;

    // Covers the whole ground, without models.
    CQuadTreeNode(const C3dGround15& ground, const C3dAttr& attr);

    void InsertModel(C3dModelObject* model);
    // Removes the model from every leaf. The boxes don't shrink, so they may be higher than necessary.
    void RemoveModel(const C3dModelObject* model);

    bool IsLeaf() const { return m_children[0] == nullptr; }
    // The order is south-west, south-east, north-west, north-east. Leaves have no children.
    const CQuadTreeNode& GetChild(int index) const { return *m_children[index]; }
    const AxisBox& GetBox() const { return m_box; }
    Vec3 GetCentre() const { return (m_box.min + m_box.max) * 0.5f; }
    Vec3 GetHalfSize() const { return (m_box.max - m_box.min) * 0.5f; }

    // --- For leaves only
    const std::vector<C3dModelObject*>& GetModels() const { return m_models; }
    const CellRect& GetGroundCubes() const { return m_groundCubes; }  // Cubes of `C3dGround15`.
    const CellRect& GetAttrCells() const { return m_attrCells; }

    // Returns the leaf at a position, or the nearest one if the position is outside the map.
    const CQuadTreeNode& FindLeaf(float x, float z) const;

private:
    CQuadTreeNode(const AxisBox& box, int depth, const C3dGround15& ground, const C3dAttr& attr);
    void Split(int depth, const C3dGround15& ground, const C3dAttr& attr);

    AxisBox m_box;
    std::array<std::unique_ptr<CQuadTreeNode>, 4> m_children;
    std::vector<C3dModelObject*> m_models;
    CellRect m_groundCubes, m_attrCells;
};

// Calls `visit` for each leaf that the ray crosses. Set the length of the ray, because farther leaves are
// ignored.
template <typename Visit>
void VisitLeaves(const Ray& ray, const CQuadTreeNode& node, const Visit& visit) {
    if (node.IsLeaf()) return visit(node);
    for (int i = 0; i < 4; ++i) {
        const CQuadTreeNode& child = node.GetChild(i);
        if (IntersectRayBox(ray, child.GetBox())) VisitLeaves(ray, child, visit);
    }
}

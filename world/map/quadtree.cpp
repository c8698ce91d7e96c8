/*
 * Divides the ground into nested squares whose leaves know their models and cells. Construction
 * goes down to the leaves, which read their heights from the ground and the attributes, and merges
 * the heights on the way back up. Models are inserted later and go down every branch that they
 * touch. The tree holds plain pointers, so remove a model before deleting it.
 */
#include "world/map/quadtree.h"

#include <algorithm>

#include "world/map/ground.h"
#include "world/map/model_object.h"
#include "world/space/cells.h"

namespace {

// Returns whether the model touches the square, at any height.
bool TouchesSquare(const AxisBox& square, const C3dModelObject& model) {
    // The heights come from the model, since the box of a child may not reach the model until it
    // has been inserted.
    AxisBox column = square;
    column.min.y = model.GetBox().min.y;
    column.max.y = model.GetBox().max.y;
    return IntersectBoxBox(column, model.GetOrientedBox());
}

void IncludeHeights(AxisBox& box, float minY, float maxY) {
    box.min.y = std::min(box.min.y, minY);
    box.max.y = std::max(box.max.y, maxY);
}

// Returns the area of the ground, but leaves out one world unit at its eastern and northern edges. Positions
// exactly on these edges would belong to cells outside the grid.
AxisBox GetGroundSquare(const C3dGround15& ground) {
    const float halfWidth = static_cast<float>(ground.GetWidth()) * ground.GetCubeSize() / 2;
    const float halfHeight = static_cast<float>(ground.GetHeight()) * ground.GetCubeSize() / 2;
    // The height range starts reversed, so that the first heights included replace both ends. For
    // 100 cubes of size 10, x runs from -500 to 499.
    return {{-halfWidth, kBeyondMap, -halfHeight}, {halfWidth - 1, -kBeyondMap, halfHeight - 1}};
}

}  // namespace

CQuadTreeNode::CQuadTreeNode(const C3dGround15& ground, const C3dAttr& attr)
    : CQuadTreeNode(GetGroundSquare(ground), 0, ground, attr) {}

CQuadTreeNode::CQuadTreeNode(const AxisBox& box, int depth, const C3dGround15& ground, const C3dAttr& attr)
    : m_box(box) {
    if (depth < kLeafDepth) {
        Split(depth, ground, attr);
        return;
    }
    // Neighbouring leaves meet at the same position, so the cube at their common edge belongs to
    // both.
    ground.WorldToCell(box.min.x, box.min.z, m_groundCubes.x0, m_groundCubes.z0);
    ground.WorldToCell(box.max.x, box.max.z, m_groundCubes.x1, m_groundCubes.z1);
    // On huge maps, the positions are inexact, and a position in the last cube may be converted to a cube
    // outside the grid.
    for (int* column : {&m_groundCubes.x0, &m_groundCubes.x1})
        *column = std::clamp(*column, 0, ground.GetWidth() - 1);
    for (int* row : {&m_groundCubes.z0, &m_groundCubes.z1})
        *row = std::clamp(*row, 0, ground.GetHeight() - 1);
    const Cell first = ConvertToCell(box.min.x, box.min.z, attr);
    const Cell last = ConvertToCell(box.max.x, box.max.z, attr);
    m_attrCells = {first.x, first.y, last.x, last.y};

    float minY, maxY;
    if (ground.GetRectHeightRange(m_groundCubes, minY, maxY)) IncludeHeights(m_box, minY, maxY);
    attr.GetHeightRange(m_attrCells, minY, maxY);
    // A minimum above the maximum means an empty range, which must not change the box.
    if (minY <= maxY) IncludeHeights(m_box, minY, maxY);
}

void CQuadTreeNode::Split(int depth, const C3dGround15& ground, const C3dAttr& attr) {
    const Vec3 centre = GetCentre();
    for (int i = 0; i < 4; ++i) {
        AxisBox quarter = m_box;
        (i % 2 == 0 ? quarter.max : quarter.min).x = centre.x;
        (i / 2 == 0 ? quarter.max : quarter.min).z = centre.z;
        m_children[i].reset(new CQuadTreeNode(quarter, depth + 1, ground, attr));
    }
    // This has to wait until the children exist, because only the leaves read real heights.
    for (const auto& child : m_children) IncludeHeights(m_box, child->m_box.min.y, child->m_box.max.y);
}

void CQuadTreeNode::InsertModel(C3dModelObject* model) {
    IncludeHeights(m_box, model->GetBox().min.y, model->GetBox().max.y);
    if (IsLeaf()) {
        m_models.push_back(model);
        return;
    }
    for (const auto& child : m_children) {
        if (TouchesSquare(child->m_box, *model)) child->InsertModel(model);
    }
}

void CQuadTreeNode::RemoveModel(const C3dModelObject* model) {
    if (IsLeaf()) {
        std::erase(m_models, model);
        return;
    }
    for (const auto& child : m_children) {
        // The test ignores the heights of the boxes, so it finds the same leaves as InsertModel
        // did, even if the boxes have grown since.
        if (TouchesSquare(child->m_box, *model)) child->RemoveModel(model);
    }
}

const CQuadTreeNode& CQuadTreeNode::FindLeaf(float x, float z) const {
    const CQuadTreeNode* node = this;
    while (!node->IsLeaf()) {
        const Vec3 centre = node->GetCentre();
        // The index matches the order in Split. A position on a centre line goes east or north.
        // Only centres are compared, so a position outside the map ends in a leaf at the edge.
        node = node->m_children[(x < centre.x ? 0 : 1) + (z < centre.z ? 0 : 2)].get();
    }
    return *node;
}

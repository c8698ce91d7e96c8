// Draws what the camera sees, and finds what is under a point of the screen.
#include "core/attr_res.h"
#include "render/renderer.h"
#include "session/companions/companions.h"
#include "session/session.h"
#include "world/effects/effect_mgr.h"
#include "world/map/ground.h"
#include "world/map/model_object.h"
#include "world/map/quadtree.h"
#include "world/map/world.h"
#include "world/view/view.h"

namespace {

constexpr std::uint32_t kOrderColor = 0xfeff0000;

}  // namespace

// The order matters: LookFrom sets the matrix from which the frustum is built, and the nodes need
// that frustum. World objects and effects are rendered even without a quadtree.
void CView::Render() {
    m_isFrameDrawn = true;
    // Only the eye, the matrices and the sprite depths follow the interpolated pose. The members
    // that OnProcess eases stay as they are, so the frame rate doesn't affect the movement.
    LookFrom(m_drawnPlace.Interpolate(GetPose()));
    if (const CQuadTreeNode* root = m_world.GetQuadTree()) {
        m_frustum.Build(g_renderer->GetFarSlopeX(), g_renderer->GetFarSlopeY(), m_viewMatrix);
        // Crossing makes the root test itself. Inside would skip the tests for the whole tree.
        RenderNode(*root, InView::Crossing);
        RenderMarkers();
    }
    // Reset only after the nodes have used it. After two ticks without a frame, models advance by
    // 2 at once.
    m_steps = 0;
    m_world.RenderObjects(m_viewMatrix);
    g_effectMgr.Render();
}

// `parent` tells whether the parent node is in view. If the parent is completely in view, the node needn't be
// tested.
void CView::RenderNode(const CQuadTreeNode& node, InView parent) {
    const InView visibility =
        parent == InView::Inside ? parent : m_frustum.TestBox(node.GetCentre(), node.GetHalfSize());
    if (visibility == InView::Outside) return;
    if (!node.IsLeaf()) {
        for (int i = 0; i < 4; ++i) RenderNode(node.GetChild(i), visibility);
        return;
    }
    for (C3dModelObject* model : node.GetModels()) {
        // If a model is listed in several leaves, a second visit in the same frame must not
        // animate it again.
        if (!model->MarkDrawn(g_renderer->GetFrameCount())) continue;
        model->Animate(m_steps);
        // The model's own box is tested only if the leaf crosses the edge of the view. The
        // animation has already advanced by then, so it continues for models outside.
        if (visibility == InView::Inside ||
            m_frustum.TestOrientedBox(model->GetOrientedBox()) != InView::Outside) {
            model->Render(m_viewMatrix);
        }
    }
    m_world.GetGround()->RenderCellsAndWater(m_viewMatrix, node.GetGroundCubes());
}

void CView::RenderMarkers() {
    const C3dGround15& ground = *m_world.GetGround();
    if (m_cursorCell.isShown) {
        ground.RenderCellMarker(m_viewMatrix, m_cursorCell.cell.x, m_cursorCell.cell.y, m_cursorCell.color);
    }
    for (const CompanionOrder* order : {&g_session.m_homun.order, &g_session.m_mer.order}) {
        // An order with a 0 in either coordinate gets no marker.
        if (order->hasMove && order->x != 0 && order->y != 0) {
            ground.RenderCellMarker(m_viewMatrix, order->x, order->y, kOrderColor);
        }
    }
}

Ray CView::GetPickingRay(float screenX, float screenY) const {
    Ray ray;
    g_renderer->GetPickingRay(screenX, screenY, m_eye, m_invViewMatrix, ray);
    ray.length = C3dAttr::kNoHit;
    return ray;
}

// Tests the cells of the leaves that VisitLeaves passes on for the ray, and keeps the nearest hit.
// `cell` is unchanged if the result is false. A world with a quadtree must also have attributes,
// because they are used without a check.
bool CView::PickGroundCell(float screenX, float screenY, Cell& cell) const {
    if (m_world.GetQuadTree() == nullptr) return false;
    const C3dAttr& attr = *m_world.GetAttr();
    const Ray ray = GetPickingRay(screenX, screenY);
    float nearest = C3dAttr::kNoHit;
    const auto test = [&](int x, int y) {
        const float distance = attr.IntersectCell(ray, x, y);
        // Leaves needn't come in order of distance, so each hit is compared with the best one so
        // far. At equal distances the first one stays.
        if (distance < 0 || distance >= nearest) return;  // A negative distance is behind the camera.
        nearest = distance;
        cell = {x, y};
    };
    VisitLeaves(ray, *m_world.GetQuadTree(), [&](const CQuadTreeNode& leaf) {
        const CellRect& cells = leaf.GetAttrCells();
        // Both ends of the rectangle belong to the leaf.
        for (int y = cells.z0; y <= cells.z1; ++y) {
            for (int x = cells.x0; x <= cells.x1; ++x) {
                if (attr.GetCell(x, y)) test(x, y);
            }
        }
    });
    return nearest < C3dAttr::kNoHit;
}

/*
 * Turns the camera's slopes and view matrix into six planes in world coordinates, then compares
 * boxes with them. Build must run again whenever the view matrix changes, since the tests use only
 * the stored planes.
 */
#include "world/view/frustum.h"

#include <cmath>

#include "render/renderer.h"

void ViewFrustum::Build(float slopeX, float slopeY, const Matrix& view) {
    // In its own coordinates, the camera looks along z.
    const Plane inCamera[6] = {{{-slopeX, 0, 1}, 0}, {{slopeX, 0, 1}, 0},      {{0, -slopeY, 1}, 0},
                               {{0, slopeY, 1}, 0},  {{0, 0, 1}, -kNearPlane}, {{0, 0, -1}, kFarPlane}};
    const Vec3 rows[3] = {
        {view.m00, view.m01, view.m02}, {view.m10, view.m11, view.m12}, {view.m20, view.m21, view.m22}};
    const Vec3 position{view.tx, view.ty, view.tz};
    for (std::size_t i = 0; i < m_planes.size(); ++i) {
        const auto& [normal, distance] = inCamera[i];
        // A plane is moved to the world by dotting its normal with the matrix rows, so boxes
        // needn't be transformed. The normals aren't scaled to length 1. That is harmless, because
        // distance and radius grow by the same factor.
        m_planes[i] = {{rows[0].Dot(normal), rows[1].Dot(normal), rows[2].Dot(normal)},
                       position.Dot(normal) + distance};
    }
}

// `radiusAlong` returns how far the box reaches from its centre in the direction of a normal.
template <typename Radius>
InView ViewFrustum::Test(const Vec3& centre, const Radius& radiusAlong) const {
    InView result = InView::Inside;
    for (const Plane& plane : m_planes) {
        const float radius = radiusAlong(plane.normal);
        const float distance = plane.normal.Dot(centre) + plane.distance;
        // With a radius of 5, a distance of -5 is outside, 5 is crossing and 6 is inside. A
        // crossing plane doesn't end the loop, because a later one may still exclude the box.
        if (distance <= -radius) return InView::Outside;
        if (distance <= radius) result = InView::Crossing;
    }
    return result;
}

InView ViewFrustum::TestBox(const Vec3& centre, const Vec3& halfSize) const {
    return Test(centre, [&](const Vec3& n) {
        return std::fabs(n.x * halfSize.x) + std::fabs(n.y * halfSize.y) + std::fabs(n.z * halfSize.z);
    });
}

InView ViewFrustum::TestOrientedBox(const OrientedBox& box) const {
    return Test(box.centre, [&](const Vec3& n) {
        float radius = 0;
        for (int i = 0; i < 3; ++i) radius += std::fabs(n.Dot(box.axis[i])) * box.halfExtent[i];
        return radius;
    });
}

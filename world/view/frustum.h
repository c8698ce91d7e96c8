// What the camera sees: a pyramid of six planes, and the tests of boxes against it.
#pragma once

#include <array>

#include "core/vector.h"
#include "render/math3d.h"

enum class InView { Outside, Crossing, Inside };

class ViewFrustum {
public:
    // The slopes are those of `CRenderer::GetFarSlopeX` and its neighbour.
    void Build(float slopeX, float slopeY, const Matrix& view);

    InView TestBox(const Vec3& centre, const Vec3& halfSize) const;
    InView TestOrientedBox(const OrientedBox& box) const;

private:
    struct Plane {
        Vec3 normal;  // points inwards
        float distance = 0;
    };
    template <typename Radius>
    InView Test(const Vec3& centre, const Radius& radiusAlong) const;

    std::array<Plane, 6> m_planes;
};

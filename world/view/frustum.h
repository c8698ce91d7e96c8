// Finds out which boxes the camera sees. The visible space is a pyramid with six planes.
#pragma once

#include <array>

#include "core/vector.h"
#include "render/math3d.h"

enum class InView { Outside, Crossing, Inside };

class ViewFrustum {
public:
    // Pass the results of `CRenderer::GetFarSlopeX` and `GetFarSlopeY`.
    void Build(float slopeX, float slopeY, const Matrix& view);

    InView TestBox(const Vec3& centre, const Vec3& halfSize) const;
    InView TestOrientedBox(const OrientedBox& box) const;

private:
    struct Plane {
        Vec3 normal;  // Points inwards.
        float distance = 0;
    };
    template <typename Radius>
    InView Test(const Vec3& centre, const Radius& radiusAlong) const;

    std::array<Plane, 6> m_planes;
};

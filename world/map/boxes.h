// Boxes along the world's axes: the quadtree is made of them.
#pragma once

#include "core/ray.h"
#include "core/vector.h"
#include "render/math3d.h"

inline Vec3 Transformed(const Vec3& point, const Matrix& matrix) {
    Vec3 result;
    result.Transform(point, matrix);
    return result;
}

struct AxisBox {
    Vec3 min, max;

    // Grown to hold what it held and the point.
    void Include(const Vec3& point);
};
// What the first `Include` replaces.
inline constexpr float kNowhere = 999999;
inline constexpr AxisBox kEmptyBox{{kNowhere, kNowhere, kNowhere}, {-kNowhere, -kNowhere, -kNowhere}};

bool IntersectBoxBox(const AxisBox& a, const OrientedBox& b);

// Within the ray's length.
bool IntersectRayBox(const Ray& ray, const AxisBox& box);

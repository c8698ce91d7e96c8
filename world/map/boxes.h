// Axis-aligned boxes. The nodes of the quadtree are such boxes.
#pragma once

#include "core/ray.h"
#include "core/vector.h"
#include "render/math3d.h"

inline Vec3 TransformPoint(const Vec3& point, const Matrix& matrix) {
    Vec3 result;
    result.Transform(point, matrix);
    return result;
}

struct AxisBox {
    Vec3 min, max;

    // Grows the box until it contains the point.
    void Include(const Vec3& point);
};
// In an empty box, every minimum is larger than the maximum, so the first `Include` replaces them all.
inline constexpr float kBeyondMap = 999999;
inline constexpr AxisBox kEmptyBox{{kBeyondMap, kBeyondMap, kBeyondMap},
                                   {-kBeyondMap, -kBeyondMap, -kBeyondMap}};

bool IntersectBoxBox(const AxisBox& a, const OrientedBox& b);

// Ignores a box beyond the length of the ray.
bool IntersectRayBox(const Ray& ray, const AxisBox& box);

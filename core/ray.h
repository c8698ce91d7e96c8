// Finds where a ray hits a triangle, for example of a ground cell under the cursor.
#pragma once

#include <optional>

#include "core/vector.h"

struct Ray {
    Vec3 origin;
    Vec3 dir;  // Has length 1.
    // Only used by functions that ignore what lies farther away, such as `IntersectRayBox`.
    float length = 0;
};

struct RayHit {
    float distance = 0;  // Along the ray; negative behind its origin.
    // The position in the triangle: how far it is from the first corner towards the second (u) and the third
    // (v), from 0 to 1.
    float u = 0, v = 0;
};
std::optional<RayHit> IntersectRayTriangle(const Ray& ray, const Vec3& p0, const Vec3& p1, const Vec3& p2);

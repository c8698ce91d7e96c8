// Where a ray meets a triangle: picking of ground cells and models.
#pragma once

#include <optional>

#include "core/vector.h"

struct Ray {
    Vec3 origin;
    Vec3 dir;          // of length 1
    float length = 0;  // for the tests that are limited to it
};

struct RayHit {
    float distance = 0;  // along the ray: negative behind its origin
    float u = 0, v = 0;  // the place in the triangle: shares of the ways from its first corner to the others
};
std::optional<RayHit> IntersectRayTriangle(const Ray& ray, const Vec3& p0, const Vec3& p1, const Vec3& p2);

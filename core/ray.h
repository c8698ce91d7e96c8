// Where a ray meets a triangle: picking of ground cells and models.
#pragma once

#include "core/vector.h"

struct Ray {
    Vec3 origin;
    Vec3 dir;          // of length 1
    float length = 0;  // for the tests that are limited to it
};

// Writes the place inside the triangle (u, v) and the distance along the ray (t). A triangle behind the
// origin also hits, with a negative distance.
bool IntersectRayTriangle(const Ray& ray, const Vec3& p0, const Vec3& p1, const Vec3& p2, float& u, float& v,
                          float& t);

// The sine and cosine of whole degrees, and the intersection of a ray with a box.
#pragma once

#include "core/ray.h"
#include "core/vector.h"

// These convert whole degrees with the help of tables. Any angle is allowed.
float DegToRad(int degrees);
float SinDeg(int degrees);
float CosDeg(int degrees);

struct OrientedBox {
    float halfExtent[3] = {};
    Vec3 centre;
    Vec3 axis[3];  // Each has length 1 and belongs to the extent with the same index.
};

// Returns whether the ray hits the box within the ray's length.
bool IntersectRayBox(const Ray& ray, const OrientedBox& box);

// The 3D math above vectors and matrices: sines of whole degrees, and rays against boxes.
#pragma once

#include "core/ray.h"
#include "core/vector.h"

// Radians, sine and cosine of whole degrees, looked up in tables. Any angle is taken.
float DegToRad(int degrees);
float SinDeg(int degrees);
float CosDeg(int degrees);

struct OrientedBox {
    float halfExtent[3] = {};
    Vec3 centre;
    Vec3 axis[3];  // of length 1, in the order of the extents
};

// Whether the ray meets the box within its length.
bool IntersectRayBox(const Ray& ray, const OrientedBox& box);

/*
 * Solves for u, v and the distance with cross and dot products, stopping at the first value that
 * rules out a hit; the triangle can be hit from both sides.
 */
#include "core/ray.h"

std::optional<RayHit> IntersectRayTriangle(const Ray& ray, const Vec3& p0, const Vec3& p1, const Vec3& p2) {
    const Vec3 e1 = p1 - p0;
    const Vec3 e2 = p2 - p0;
    Vec3 p, q;
    p.Cross(ray.dir, e2);
    const float determinant = e1.Dot(p);
    // Near zero, the ray runs parallel to the triangle.
    if (determinant > -0.00001f && determinant < 0.00001f) return std::nullopt;

    const float k = 1.0f / determinant;
    const Vec3 toOrigin = ray.origin - p0;
    const float u = toOrigin.Dot(p) * k;
    if (u < 0 || u > 1) return std::nullopt;
    q.Cross(toOrigin, e1);
    const float v = ray.dir.Dot(q) * k;
    if (v < 0 || u + v > 1) return std::nullopt;
    return RayHit{e2.Dot(q) * k, u, v};
}

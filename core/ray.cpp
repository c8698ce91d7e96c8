#include "core/ray.h"

bool IntersectRayTriangle(const Ray& ray, const Vec3& p0, const Vec3& p1, const Vec3& p2, float& u, float& v,
                          float& t) {
    const Vec3 e1 = p1 - p0;
    const Vec3 e2 = p2 - p0;
    Vec3 p, q;
    p.Cross(ray.dir, e2);
    const float determinant = e1.Dot(p);
    if (determinant > -0.00001f && determinant < 0.00001f) return false;

    const float k = 1.0f / determinant;
    const Vec3 toOrigin = ray.origin - p0;
    u = toOrigin.Dot(p) * k;
    if (u < 0 || u > 1) return false;
    q.Cross(toOrigin, e1);
    v = ray.dir.Dot(q) * k;
    if (v < 0 || u + v > 1) return false;
    t = e2.Dot(q) * k;
    return true;
}

#include "world/map/boxes.h"

#include <algorithm>
#include <cmath>

void AxisBox::Include(const Vec3& point) {
    min = {std::min(min.x, point.x), std::min(min.y, point.y), std::min(min.z, point.z)};
    max = {std::max(max.x, point.x), std::max(max.y, point.y), std::max(max.z, point.z)};
}

namespace {

constexpr Vec3 kWorldAxes[] = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}};

}  // namespace

// Two boxes don't touch if there is a gap between them along an axis of either box, or along a line that is
// perpendicular to one axis of each.
bool IntersectBoxBox(const AxisBox& a, const OrientedBox& b) {
    const Vec3 half = (a.max - a.min) * 0.5f;
    const Vec3 way = b.centre - (a.min + a.max) * 0.5f;
    const auto isApart = [&](const Vec3& axis) {
        float reach = half.x * std::fabs(axis.x) + half.y * std::fabs(axis.y) + half.z * std::fabs(axis.z);
        for (int i = 0; i < 3; ++i) reach += b.halfExtent[i] * std::fabs(b.axis[i].Dot(axis));
        return std::fabs(way.Dot(axis)) - reach > 0.000001f;
    };
    if (std::ranges::any_of(b.axis, isApart) || std::ranges::any_of(kWorldAxes, isApart)) return false;
    for (const Vec3& worldAxis : kWorldAxes) {
        for (const Vec3& boxAxis : b.axis) {
            Vec3 axis;
            axis.Cross(worldAxis, boxAxis);
            if (isApart(axis)) return false;
        }
    }
    return true;
}

bool IntersectRayBox(const Ray& ray, const AxisBox& box) {
    const Vec3 centre = (box.min + box.max) * 0.5f, half = box.max - centre;
    return IntersectRayBox(ray,
                           {{half.x, half.y, half.z}, centre, {kWorldAxes[0], kWorldAxes[1], kWorldAxes[2]}});
}

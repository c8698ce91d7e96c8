/*
 * Keeps the obstacles of a model as rotated boxes and answers questions about points. Build must
 * run first, as it stores the matrices and the world corners of each box. IsInside and PushOut
 * carry the point into the coordinates of a box, where its sides are parallel to the axes, while
 * GetHeight works on the world corners.
 */
#include "world/map/model_volumes.h"

#include <algorithm>
#include <cmath>

#include "core/model_res.h"
#include "world/map/boxes.h"

namespace {

// The numbers are those of GetCorner. The order within a triangle gives upward faces a positive
// area in GetHeight and downward faces a negative one.
constexpr int kTriangles[][3] = {{0, 1, 2}, {2, 3, 0}, {5, 4, 7}, {7, 6, 5}, {1, 5, 6}, {6, 2, 1},
                                 {4, 0, 3}, {3, 7, 4}, {4, 5, 1}, {1, 0, 4}, {3, 2, 6}, {6, 7, 3}};

Vec3 GetCorner(const Vec3& half, int corner) {
    const bool isEast = corner % 4 == 1 || corner % 4 == 2;
    const bool isLow = corner % 4 >= 2;
    return {isEast ? half.x : -half.x, isLow ? half.y : -half.y, corner >= 4 ? half.z : -half.z};
}

// Returns a positive number if the point is to the right of the line from a to b, seen from above.
float GetSideOfLine(const Vec3& a, const Vec3& b, const Vec3& point) {
    return (point.x - a.x) * (b.z - a.z) - (b.x - a.x) * (point.z - a.z);
}

}  // namespace

void ModelVolumes::Build(const std::vector<RsmVolumeBox>& boxes, const Matrix& matrix, bool isMirrored) {
    constexpr float kToRadians = kPi / 180;
    m_isMirrored = isMirrored;
    for (const RsmVolumeBox& box : boxes) {
        Volume& volume = m_volumes.emplace_back();
        volume.half = box.size;
        volume.isTopOnly = box.flag != 0;
        Matrix& toWorld = volume.toWorld;
        toWorld.RotateX(box.rotation.x * kToRadians);
        toWorld.RotateY(box.rotation.y * kToRadians);
        toWorld.RotateZ(box.rotation.z * kToRadians);
        toWorld.Translate(box.position);
        toWorld.SetProduct(toWorld, matrix);
        volume.fromWorld.SetInverse(toWorld);
        for (int i = 0; i < 8; ++i) volume.corners[i] = TransformPoint(GetCorner(box.size, i), toWorld);
    }
}

const ModelVolumes::Volume* ModelVolumes::FindVolumeAt(const Vec3& point) const {
    const auto isAround = [&point](const Volume& volume) {
        const Vec3 place = TransformPoint(point, volume.fromWorld);
        return std::fabs(place.x) <= volume.half.x && std::fabs(place.y) <= volume.half.y &&
               std::fabs(place.z) <= volume.half.z;
    };
    const auto found = std::ranges::find_if(m_volumes, isAround);
    return found != m_volumes.end() ? &*found : nullptr;
}

bool ModelVolumes::IsInside(const Vec3& point) const { return FindVolumeAt(point) != nullptr; }

void ModelVolumes::PushOut(Vec3& point) const {
    // FindVolumeAt counts the border as inside, so a point must be moved a little past it.
    constexpr float kGap = 0.5f;
    const Volume* volume = FindVolumeAt(point);
    if (volume == nullptr) return;
    const Vec3& half = volume->half;
    Vec3 place = TransformPoint(point, volume->fromWorld);
    if (volume->isTopOnly) {
        place.y = -half.y - kGap;
        // Only y is taken over, so the point keeps its x and z even if the box is tilted.
        point.y = TransformPoint(place, volume->toWorld).y;
        return;
    }
    const auto depth = [](float size, float at) { return std::trunc(size - std::fabs(at)); };
    const auto outside = [](float size, float at) { return at < 0 ? -size - kGap : size + kGap; };
    // Takes the side with the smaller whole-number depth, or z if both are equal. With half sizes
    // of 10, x = -8 has depth 2 and z = 3 has depth 7, so x becomes -10.5.
    if (depth(half.x, place.x) < depth(half.z, place.z))
        place.x = outside(half.x, place.x);
    else
        place.z = outside(half.z, place.z);
    point = TransformPoint(place, volume->toWorld);
}

float ModelVolumes::GetHeight(const Vec3& point, float height) const {
    constexpr float kStep = 1;
    for (const Volume& volume : m_volumes) {
        for (const auto& [first, second, third] : kTriangles) {
            const Vec3& a = volume.corners[first];
            // Mirroring reverses the winding, so without the swap the undersides would count as
            // tops.
            const Vec3& b = volume.corners[m_isMirrored ? third : second];
            const Vec3& c = volume.corners[m_isMirrored ? second : third];
            const float onAb = GetSideOfLine(a, b, point), onBc = GetSideOfLine(b, c, point),
                        onCa = GetSideOfLine(c, a, point);
            const float area = onAb + onBc + onCa;
            // Vertical faces have no area from above. Skipping them also prevents a division by
            // zero in the next step, which weights the height of each corner by the area opposite
            // to it.
            if (!(onAb >= 0 && onBc >= 0 && onCa >= 0 && area > 0)) continue;
            const float surface = (c.y * onAb + a.y * onBc + b.y * onCa) / area;
            // A smaller y is higher. For a point at y = -5, a top at -5.5 counts, but one at -7 is
            // out of reach. The comparison with `height` keeps the highest surface.
            if (surface > point.y - kStep && surface < height) height = surface;
        }
    }
    return height;
}

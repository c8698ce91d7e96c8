/*
 * Turns angles on an ellipsoid into points in space, and builds a strand of hair as a row of 19
 * balls between two such points.
 */
#include "sample/game/head.h"

#include <cmath>

Vec3 HeadShape::At(float azimuth, float elevation, float lift) const {
    const float around = azimuth * kPi / 180, up = elevation * kPi / 180;
    const Vec3 way{std::sin(around) * std::cos(up), std::sin(up), std::cos(around) * std::cos(up)};
    return center + Vec3{way.x * (radii.x + lift), way.y * (radii.y + lift), way.z * (radii.z + lift)};
}

void HeadShape::AddStrand(Doll& doll, float azimuthA, float elevationA, float azimuthB, float elevationB,
                          float radiusA, float radiusB, float lift) const {
    constexpr int kSteps = 18;
    for (int i = 0; i <= kSteps; ++i) {
        // The angles and the radius change evenly with `share`. From azimuth 170 to -170, a strand
        // therefore passes the nose and not the back of the head.
        const float share = static_cast<float>(i) / kSteps;
        const float radius = radiusA + (radiusB - radiusA) * share;
        // The beginning of the strand lies inside the hair below it. From there, the strand rises up to
        // `lift`.
        const float height = lift * share - radius * 0.45f;
        doll.AddBall(At(azimuthA + (azimuthB - azimuthA) * share,
                        elevationA + (elevationB - elevationA) * share, height),
                     {radius, radius, radius}, Material::Hair);
    }
}

#include "render/math3d.h"

#include <algorithm>
#include <cmath>

namespace {

// The values for 0 to 360 degrees. They are computed before `main` begins.
struct AngleTables {
    AngleTables() {
        for (int i = 0; i <= 360; ++i) {
            radians[i] = static_cast<float>(i / 180.0 * kPi);
            sine[i] = static_cast<float>(std::sin(static_cast<double>(radians[i])));
            cosine[i] = static_cast<float>(std::cos(static_cast<double>(radians[i])));
        }
    }
    float radians[361], sine[361], cosine[361];
};
const AngleTables kAngles;

// Leaves angles from -360 to 360 as they are: 360 degrees are a full turn, not 0 degrees.
int LimitToOneTurn(int degrees) { return degrees > 360 || degrees < -360 ? degrees % 360 : degrees; }

float LookUpOddFunction(const float (&table)[361], int degrees) {
    const int d = LimitToOneTurn(degrees);
    return d < 0 ? -table[-d] : table[d];
}

}  // namespace

float DegToRad(int degrees) { return LookUpOddFunction(kAngles.radians, degrees); }
float SinDeg(int degrees) { return LookUpOddFunction(kAngles.sine, degrees); }
float CosDeg(int degrees) { return kAngles.cosine[std::abs(LimitToOneTurn(degrees))]; }

// The box has two planes for each axis. The ray hits the box if a part of the ray lies between the planes of
// all three axes.
bool IntersectRayBox(const Ray& ray, const OrientedBox& box) {
    float enter = -999999.0f;
    float leave = 999999.0f;
    const Vec3 toCentre = box.centre - ray.origin;
    for (int i = 0; i < 3; ++i) {
        const float half = box.halfExtent[i];
        const float speed = ray.dir.Dot(box.axis[i]);
        const float distance = toCentre.Dot(box.axis[i]);
        if (std::fabs(speed) > 0.00001f) {
            const auto [near, far] = std::minmax({(distance - half) / speed, (distance + half) / speed});
            enter = std::max(enter, near);
            leave = std::min(leave, far);
            if (enter > leave || leave < 0) return false;
        } else if (-distance - half > 0 || half - distance < 0) {
            return false;  // The ray runs parallel to these two planes, but not between them.
        }
    }
    return ray.length >= (enter > 0 ? enter : leave);
}

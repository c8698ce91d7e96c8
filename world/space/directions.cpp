#include "world/space/directions.h"

#include <cmath>

#include "core/vector.h"

float WrapAngle(float degrees) {
    const float within = std::fmod(degrees, 360.0f);
    const float wrapped = within < 0 ? within + 360 : within;
    return wrapped < 360 ? wrapped : 0;  // For a tiny negative angle, the sum is rounded up to 360.
}

float GetAngle(float x0, float z0, float x1, float z1) {
    return WrapAngle(std::atan2(x1 - x0, z0 - z1) * 180 / kPi);
}

float FacingToYaw(float facing) { return WrapAngle(180 - facing); }

int AngleToDir8(float facing) { return static_cast<int>(WrapAngle(facing + 180 + 22.5f) / 45); }

float Dir8ToAngle(int dir) { return WrapAngle(static_cast<float>(dir + 4) * 45); }

int GetSpriteDir(float facing, float longitude, bool nearest) {
    // The 1 is a tolerance. `GetAngle` returns 90.00002 for east, so without the tolerance, an actor that
    // walks east would flicker between two directions.
    const float rounding = nearest ? 22.5f : 1.0f;
    return static_cast<int>(WrapAngle(rounding - longitude - facing) / 45);
}

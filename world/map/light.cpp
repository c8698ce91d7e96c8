#include "world/map/light.h"

#include <algorithm>

bool g_playerBlind = false;

Vec3 MapLight::On(const Vec3& normal) const {
    const float share = std::max(0.0f, normal.Dot(direction));
    const auto limit = [](float light) { return std::max(0.0f, std::min(1.0f, light)); };
    const Vec3 light = diffuse * share + ambient;
    return {limit(light.x), limit(light.y), limit(light.z)};
}

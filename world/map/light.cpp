/*
 * Computes the sunlight on a surface from its normal, and the brighter ambient light that is used
 * while light maps are off.
 */
#include "world/map/light.h"

#include <algorithm>

#include "render/renderer.h"

bool g_playerBlind = false;

Vec3 MapLight::GetLightForNormal(const Vec3& normal) const {
    // A surface that is turned away from the light gets a share of 0, and so only ambient light.
    const float share = std::max(0.0f, normal.Dot(direction));
    const auto limit = [](float light) { return std::max(0.0f, std::min(1.0f, light)); };
    const Vec3 light = diffuse * share + ambient;
    return {limit(light.x), limit(light.y), limit(light.z)};
}

Vec3 AdjustAmbientForLightmapOption(const Vec3& ambient) {
    constexpr float kBrighter = 1.5f;
    const auto boost = [](float light) { return std::min(light * kBrighter, 1.0f); };
    return g_lightmapOption ? ambient : Vec3{boost(ambient.x), boost(ambient.y), boost(ambient.z)};
}

MapLight MapLight::AdjustForLightmapOption() const {
    return {direction, diffuse, AdjustAmbientForLightmapOption(ambient)};
}

Vec3 MapLight::GetGroundBrightnessFactor() const {
    constexpr Vec3 kDown{0, 1, 0};
    const Vec3 own = GetLightForNormal(kDown), now = AdjustForLightmapOption().GetLightForNormal(kDown);
    // Avoids dividing by zero where a channel is black. If the light rises from 0.5 to 0.65, the
    // factor is 1.3.
    const auto gain = [](float from, float to) { return from > 0 ? to / from : 1; };
    return {gain(own.x, now.x), gain(own.y, now.y), gain(own.z, now.z)};
}

// The weather of the map and the light of its sky.
#pragma once

#include <string_view>

#include "core/vector.h"

class CVexEffect;

enum SkyKind : int {
    kCloudsBelowTower,  // Only visible once the player has climbed high above the ground.
    kClouds,
    kCloudsAtFeet,
    kFog,
    kDrivenClouds,  // The wind drives them in one direction.
    kDarkRedClouds,
    kBlackClouds,
    kRoseClouds,
    kStars,
};

// There is only one object, `g_weather`. Each map sets its light, and some statuses of the player darken it.
// At most one weather effect plays at a time, on the player's character.
class CWeather {
public:
    // --- Light
    // Red, green and blue are from 0 to 1.
    void SetMapLight(const Vec3& ambient, const Vec3& diffuse);  // Call this when a map is loaded.
    // The ground and the models multiply their own light by this colour.
    const Vec3& GetSceneColor() const { return m_sceneColor; }
    // Returns the ambient light. While the player is blinded, there is no other light.
    Vec3 GetAmbient() const;
    // For animated 3D models.
    static Vec3 GetLightDir() { return {0, -1000, 0}; }

    void Process();  // Call this once per tick.

    // --- Weather
    // Nothing starts while the last effect is about to end.
    void StartSnow();
    void StartSakura();
    void StartSky(SkyKind kind);
    static void StartFireworks();
    void EndWeather();  // The weather ends after five seconds.
    // Call this when a map is entered. The effect has ended with the old map, so this only forgets it. Call
    // `EndWeather` to let the weather fade out.
    void ClearWeather();
    // Starts the weather that "etcinfo.txt" contains for the map. Pass the name of its world file, such as
    // "meadow.rsw".
    void ApplyMapWeather(std::string_view map);

private:
    void UpdateSceneColor();
    void Start(int effectId);
    bool IsEnding() const;

    Vec3 m_light{1, 1, 1}, m_targetLight{1, 1, 1};
    Vec3 m_ambient;
    Vec3 m_sceneColor{1, 1, 1};
    CVexEffect* m_effect = nullptr;  // Plays on the player's character.
};

extern CWeather g_weather;

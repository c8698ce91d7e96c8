// The weather of the map and the light of its sky.
#pragma once

#include <string_view>

#include "core/vector.h"

class CVexEffect;

// One for the whole run. A map brings its light; some statuses darken it for the player. One weather effect
// runs on the player at a time.
class CWeather {
public:
    // --- Light: red, green and blue, 0 to 1
    void SetMapLight(const Vec3& ambient, const Vec3& diffuse);  // when a map is loaded
    // By these the ground, the models and the water multiply their own light.
    const Vec3& GetSceneColor() const { return m_sceneColor; }
    Vec3 GetAmbient() const;                             // all that a blinded player sees by
    static Vec3 GetLightDir() { return {0, -1000, 0}; }  // on animated 3D models

    void Process();  // once a logic tick

    // --- Weather. Nothing starts while the last one is about to end.
    void StartSnow();
    void StartSakura();
    void StartSky(int kind);  // 0 to 9; an unknown one starts nothing
    static void StartFireworks();
    void EndWeather();    // in five seconds
    void ClearWeather();  // when a map is entered: the effect went with the old one
    // What "etcinfo.txt" tells of the map ("meadow.rsw").
    void ApplyMapWeather(std::string_view map);

private:
    void UpdateSceneColor();
    void Start(int effectId);
    bool IsEnding() const;

    Vec3 m_light{1, 1, 1}, m_targetLight{1, 1, 1};
    Vec3 m_ambient;
    Vec3 m_sceneColor{1, 1, 1};
    CVexEffect* m_effect = nullptr;  // the player's
};

extern CWeather g_weather;

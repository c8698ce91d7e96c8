/*
 * Points the sky-light hook at the weather, then calls ShowSkillsInWorld.
 */
#include "world/world_start.h"

#include "core/world_res.h"
#include "world/effects/skill_scene.h"
#include "world/weather/weather.h"

void StartWorld() {
    // RegisterWorldCallbacks assigns this same hook; whichever runs later replaces the other's
    // lambda.
    g_onSkyLight = [](const Vec3& ambient, const Vec3& diffuse) { g_weather.SetMapLight(ambient, diffuse); };
    ShowSkillsInWorld();
}

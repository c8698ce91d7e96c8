/*
 * Routes sky light to the weather, and deletion of pending effects to the effect manager, through
 * global hooks.
 */
#include "world/world_callbacks.h"

#include "core/world_res.h"
#include "render/renderer.h"
#include "world/effects/effect_mgr.h"
#include "world/weather/weather.h"

void RegisterWorldCallbacks() {
    g_onSkyLight = [](const Vec3& ambient, const Vec3& diffuse) { g_weather.SetMapLight(ambient, diffuse); };
    g_deletePendingEffects = [] { g_effectMgr.DeletePending(); };
}

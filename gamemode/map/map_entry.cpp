/*
 * Sets the camera, fog, background, weather and music of a map, looking up each of them by the
 * name of the world file. The camera's tilt and distance are carried over in four globals, two for
 * indoor and two for outdoor maps: `SaveCameraView` writes them and `SetupCameraForMap` reads
 * them. Saving must happen before the setup for the next map, because the setup overwrites the
 * settings that tell which pair the current view belongs to.
 */
#include "gamemode/map/map_entry.h"

#include <algorithm>
#include <cstdlib>

#include "core/service.h"
#include "gamemode/game_mode.h"
#include "gamemode/map/map_sky.h"
#include "render/renderer.h"
#include "render/sound_mgr.h"
#include "session/camera_settings.h"
#include "session/map/map_tables.h"
#include "session/options.h"
#include "session/session.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/view/view.h"
#include "world/weather/weather.h"

namespace {

constexpr float kIndoorLongitude = 45;

std::optional<ViewPoint> FindViewPoint(const std::string& map) {
    const std::vector<std::string>* texts = GetViewPoint(map);
    // A row with fewer than nine values counts as no view at all, so the indexes 0 to 8 below are
    // always valid.
    if (texts == nullptr || texts->size() < 9) return {};
    // Text that isn't a number becomes 0. Values have to fit into 16 bits: 40000 would turn into
    // -25536.
    const auto number = [texts](int i) { return static_cast<std::int16_t>(std::atoi((*texts)[i].c_str())); };
    return ViewPoint{number(0), number(1), number(2), number(3), number(4),
                     number(5), number(6), number(7), number(8)};
}

}  // namespace

// Some maps define their own view, and the camera starts there. On all others, it starts as the player left
// it on the last map of the same kind (indoors or outdoors).
void SetupCameraForMap(CGameMode& mode) {
    MapSettings& map = mode.m_mapSettings;
    CView& view = *GetView();
    map.viewPoint = FindViewPoint(mode.GetWorldFile());
    map.isOutdoor = !IsIndoorMap(mode.GetWorldFile());
    if (map.viewPoint) {
        view.m_targetDistance = static_cast<float>(map.viewPoint->distanceStart);
        view.m_targetLongitude = static_cast<float>(map.viewPoint->longitudeStart);
        view.m_targetLatitude = static_cast<float>(map.viewPoint->latitudeStart);
    } else {
        const float middle = MapSettings::kMiddleLatitude, range = map.LatitudeRange();
        const float latitude = map.isOutdoor ? g_outdoorViewLatitude : g_indoorViewLatitude;
        const float distance = map.isOutdoor ? g_outdoorViewDistance : g_indoorViewDistance;
        // Indoors, the camera starts at this fixed angle. Outdoors, the target angle isn't touched
        // here.
        if (!map.isOutdoor) view.m_targetLongitude = map.fixedLongitude = kIndoorLongitude;
        // The saved view may come from a map with other limits, so it is forced into the range of
        // this one.
        view.m_targetLatitude = std::clamp(latitude, middle - range, middle + range);
        view.m_targetDistance = std::clamp(distance, kMinViewDistance, map.MaxDistance());
    }
    view.m_targetAt = GetWorld()->GetPlayer()->m_pos;
    // Has to come last, because it applies all the targets set above. Without it, the camera would
    // still stand where it was on the last map.
    view.JumpToTargets();
}

void SaveCameraView(const CGameMode& mode) {
    // The map has chosen this view, not the player. So it isn't kept for the next map.
    if (mode.m_mapSettings.viewPoint) return;
    // Saves where the camera is now, not its target, so a zoom that is still under way is kept at
    // its present distance.
    const CView& view = *GetView();
    (mode.m_mapSettings.isOutdoor ? g_outdoorViewLatitude : g_indoorViewLatitude) = view.m_latitude;
    (mode.m_mapSettings.isOutdoor ? g_outdoorViewDistance : g_indoorViewDistance) = view.m_distance;
}

void SetFogAndBackgroundColor(const CGameMode& mode) {
    // With the fog switched off, the map is treated like one without a fog row and keeps its own
    // background colour.
    const std::vector<std::string>* row =
        g_session.m_options.isFogOn ? GetFogParameters(mode.GetWorldFile()) : nullptr;
    std::uint32_t background = GetBackgroundColor(mode.GetWorldFile());
    // A colour of "0x8090a0" gives the background 0xff8090a0, which is the same colour with full
    // opacity.
    if (row != nullptr && row->size() >= 3) {
        g_fogStart = std::strtof((*row)[0].c_str(), nullptr);
        g_fogEnd = std::strtof((*row)[1].c_str(), nullptr);
        // Written as "0xRRGGBB".
        g_fogColor = static_cast<std::uint32_t>(std::strtoul((*row)[2].c_str(), nullptr, 16));
        // Distant land fades into the fog, so the background has the same colour.
        background = 0xff000000 | g_fogColor;
    }
    g_renderer->SetBackgroundColor(background);
    g_renderer->SetFog(row != nullptr);
}

void StartSkyAndWeather(const CGameMode& mode) {
    const std::string& map = mode.GetWorldFile();
    // The weather of the last map has to go first, otherwise it would go on here.
    g_weather.ClearWeather();
    g_weather.ApplyMapWeather(map);
    if (!g_session.m_options.isEffectOn) {
        // With effects switched off, weather is ended only on snowy maps. Elsewhere, what
        // `ApplyMapWeather` has set remains, but no sky or fireworks are started.
        if (IsSnowyMap(map)) g_weather.EndWeather();
        return;
    }
    if (IsSnowyMap(map)) g_weather.StartSnow();
    if (const auto sky = GetSkyKind(map)) g_weather.StartSky(*sky);
    if ((g_serviceType == kService8 || g_serviceType == kService9) && map == "comodo.rsw")
        g_weather.StartFireworks();
}

void PlayMapMusic(const CGameMode& mode) {
    if (g_session.m_options.isBgmOn) g_soundMgr.PlayBgm(GetMapBgmName(mode.GetWorldFile()), 0);
    // Set even if the music is switched off.
    g_soundMgr.SetRoomType(0);
}

// What a map changes about the camera and the minimap.
#pragma once

#include <array>
#include <optional>

#include "session/camera_settings.h"
#include "world/space/cells.h"

// The camera of maps that have one of their own: nine numbers of the view-point table.
struct ViewPoint {
    int distanceMin = 0, distanceRange = 0, distanceStart = 0;
    int longitudeMin = 0, longitudeMax = 0, longitudeStart = 0;
    int latitudeMax = 0, latitudeMin = 0, latitudeStart = 0;
};

// Who may fight whom. Several packets tell it, and each takes back only what it told itself.
struct FightRules {
    bool isDuel = false, isOfParties = false, isOfGuilds = false, isOfTeams = false;
};
enum FightRulesSource { kFromMapProperty, kFromMapType, kFromMapRules, kFightRulesSourceCount };

struct MapSettings {
    bool isOutdoor = true;
    std::optional<ViewPoint> viewPoint;
    float fixedLongitude = 45;  // of indoor maps

    // How far the camera may tilt up and down, and go away, on maps without a view point.
    static constexpr float kMiddleLatitude = -45;
    float LatitudeRange() const { return isOutdoor ? 20 : 10; }
    float MaxDistance() const { return isOutdoor ? kMaxOutdoorViewDistance : kMaxIndoorViewDistance; }

    std::optional<Cell> bossCell;  // its mark on the minimap
    bool playsBgmAgain = false;    // once the current music has ended
    std::array<FightRules, kFightRulesSourceCount> fights;
};

// What a map changes about the camera, the music and the fights.
#pragma once

#include <array>
#include <optional>

#include "session/camera_settings.h"
#include "world/space/cells.h"

// The camera of maps that define their own view. The fields are in the order of the columns in the table of
// these maps.
struct ViewPoint {
    int distanceMin = 0, distanceRange = 0, distanceStart = 0;
    int longitudeMin = 0, longitudeMax = 0, longitudeStart = 0;
    int latitudeMax = 0, latitudeMin = 0, latitudeStart = 0;
};

// Who may fight whom. Several packets set these rules, and each packet only resets the rules that it has set
// itself.
struct FightRules {
    bool isDuel = false, isOfParties = false, isOfGuilds = false, isOfTeams = false;
};
enum FightRulesSource { kFromMapProperty, kFromMapType, kFromMapRules, kFightRulesSourceCount };

struct MapSettings {
    bool isOutdoor = true;
    std::optional<ViewPoint> viewPoint;
    // The direction of the camera on indoor maps, in degrees. The player can turn the camera by up to 20
    // degrees from it.
    float fixedLongitude = 45;

    // The limits for the tilt and the distance of the camera on maps without a view point.
    static constexpr float kMiddleLatitude = -45;
    float LatitudeRange() const { return isOutdoor ? 20 : 10; }
    float MaxDistance() const { return isOutdoor ? kMaxOutdoorViewDistance : kMaxIndoorViewDistance; }

    std::optional<Cell> bossCell;  // The boss's position on the minimap.
    // True while the server's piece of music plays instead of the map's music. When the piece ends, the map's
    // music starts again.
    bool playsBgmAgain = false;
    std::array<FightRules, kFightRulesSourceCount> fights;
};

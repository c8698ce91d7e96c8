/*
 * Answers from constant tables which background colour and which kind of sky a world file gets,
 * and whether it is snowy. The two table lookups work alike: they first ask `FindInstanceMap`,
 * which compares the beginnings of names, and then `Find`, which needs the whole name with its
 * extension. No state is kept, so the functions can be called in any order. A map with both a
 * colour and a sky needs a row in each table, while a row for copied maps holds both.
 */
#include "gamemode/map/map_sky.h"

#include <algorithm>
#include <span>

namespace {

// One row type serves both tables, so that `Find` can search either. `value` is a colour in
// `kBackgrounds` and a `SkyKind` in `kSkies`.
struct MapRow {
    std::string_view map;
    std::uint32_t value;
};

constexpr std::uint32_t kDaySky = 0xff99ccff;
constexpr std::uint32_t kDeepSky = 0xff6699cc;
constexpr std::uint32_t kMist = 0xff290086;
constexpr std::uint32_t kTowerTop = 0xff330033;

constexpr MapRow kBackgrounds[] = {
    {"yuno.rsw", kDaySky},          {"valkyrie.rsw", kDaySky},      {"vwc01.rsw", kDaySky},
    {"himinn.rsw", kDaySky},        {"airplane.rsw", kDaySky},      {"airplane_01.rsw", kDaySky},
    {"sch_gld.rsw", kDaySky},       {"bat_fild02.rsw", kDaySky},    {"que_qsch01.rsw", kDaySky},
    {"gld2_ald.rsw", kDaySky},      {"que_qsch02.rsw", kDaySky},    {"que_qsch03.rsw", kDaySky},
    {"que_qsch04.rsw", kDaySky},    {"que_qsch05.rsw", kDaySky},    {"que_qaru01.rsw", kDaySky},
    {"que_qaru02.rsw", kDaySky},    {"que_qaru03.rsw", kDaySky},    {"que_qaru04.rsw", kDaySky},
    {"que_qaru05.rsw", kDaySky},    {"bat_b01.rsw", kDaySky},       {"bat_b02.rsw", kDaySky},
    {"2009vwc_03.rsw", kDaySky},    {"2009vwc_07.rsw", kDaySky},    {"gonryun.rsw", kDeepSky},
    {"gon_dun02.rsw", kDeepSky},    {"ra_temsky.rsw", kDeepSky},    {"que_temsky.rsw", kDeepSky},
    {"sky1.rsw", kDeepSky},         {"thana_boss.rsw", 0xffe0d5c2}, {"bif_dun01.rsw", kMist},
    {"bif_fild01.rsw", 0xff0f3a93}, {"bif_fild02.rsw", 0xff13003b},
};

constexpr MapRow kSkies[] = {
    {"gef_fild07.rsw", kCloudsBelowTower},
    {"mjolnir_01.rsw", kCloudsBelowTower},
    {"yuno.rsw", kClouds},
    {"gonryun.rsw", kClouds},
    {"gon_dun02.rsw", kClouds},
    {"ra_temsky.rsw", kClouds},
    {"que_temsky.rsw", kClouds},
    {"sch_gld.rsw", kClouds},
    {"bat_fild02.rsw", kClouds},
    {"bat_b01.rsw", kClouds},
    {"bat_b02.rsw", kClouds},
    {"gld2_ald.rsw", kClouds},
    {"2009vwc_03.rsw", kClouds},
    {"2009vwc_07.rsw", kClouds},
    {"sky1.rsw", kClouds},
    {"valkyrie.rsw", kCloudsAtFeet},
    {"vwc01.rsw", kCloudsAtFeet},
    {"himinn.rsw", kCloudsAtFeet},
    {"que_qsch01.rsw", kCloudsAtFeet},
    {"que_qsch02.rsw", kCloudsAtFeet},
    {"que_qsch03.rsw", kCloudsAtFeet},
    {"que_qsch04.rsw", kCloudsAtFeet},
    {"que_qsch05.rsw", kCloudsAtFeet},
    {"que_qaru01.rsw", kCloudsAtFeet},
    {"que_qaru02.rsw", kCloudsAtFeet},
    {"que_qaru03.rsw", kCloudsAtFeet},
    {"que_qaru04.rsw", kCloudsAtFeet},
    {"que_qaru05.rsw", kCloudsAtFeet},
    {"einbroch.rsw", kFog},
    {"airplane.rsw", kDrivenClouds},
    {"airplane_01.rsw", kDrivenClouds},
    {"thana_boss.rsw", kDarkRedClouds},
    {"moc_fild22.rsw", kDarkRedClouds},
    {"moc_fild22b.rsw", kDarkRedClouds},
    {"bif_fild01.rsw", kStars},
    {"bif_fild02.rsw", kStars},
    {"bif_dun01.rsw", kStars},
};

// Maps of which each group of players gets its own copy. The name of a copy has a prefix of three characters.
struct InstanceMapRow {
    // Compared as a beginning, so it has no file extension.
    std::string_view start;
    std::uint32_t background;  // 0 if it is the same as on other maps.
    SkyKind sky;
};
constexpr InstanceMapRow kInstanceMaps[] = {
    {"5@tower", kTowerTop, kRoseClouds},
    {"6@tower", 0, kBlackClouds},
    {"1@mist", kMist, kStars},
};

const InstanceMapRow* FindInstanceMap(std::string_view map) {
    constexpr std::size_t kPrefix = 3;
    // The minimum keeps `substr` from throwing on names shorter than the prefix. They leave an
    // empty text, which fits no row.
    const std::string_view original = map.substr(std::min(kPrefix, map.size()));
    const auto* row = std::ranges::find_if(kInstanceMaps, [&](const InstanceMapRow& group) {
        return original.starts_with(group.start) || map.starts_with(group.start);
    });
    return row == std::end(kInstanceMaps) ? nullptr : row;
}

// The result points into the table behind the span, not into the span itself, so it stays valid
// after the call.
const MapRow* Find(std::span<const MapRow> rows, std::string_view map) {
    const auto row = std::ranges::find(rows, map, &MapRow::map);
    return row == rows.end() ? nullptr : &*row;
}

}  // namespace

std::uint32_t GetBackgroundColor(std::string_view map) {
    const InstanceMapRow* group = FindInstanceMap(map);
    if (group != nullptr && group->background != 0) return group->background;
    const MapRow* row = Find(kBackgrounds, map);
    return row == nullptr ? 0 : row->value;
}

// A row for copied maps decides alone here, because it always has a sky.
std::optional<SkyKind> GetSkyKind(std::string_view map) {
    if (const InstanceMapRow* group = FindInstanceMap(map)) return group->sky;
    const MapRow* row = Find(kSkies, map);
    if (row == nullptr) return std::nullopt;
    // The cast is valid because `kSkies` is filled with `SkyKind` values only.
    return static_cast<SkyKind>(row->value);
}

bool IsSnowyMap(std::string_view map) { return map == "xmas_fild01.rsw" || map == "xmas.rsw"; }

/*
 * Determines which status icons the player sees, in what order, and how long a status still lasts.
 * `ListStatusIcons` goes through the active statuses once per group and asks `GetStatusIconFile`
 * for each image. Statuses that look alike are merged under one shown id, and
 * `GetStatusSecondsLeft` expects that id.
 */
#include "session/skills/status_icons.h"

#include <algorithm>

#include "core/lua_state.h"
#include "session/character/job_kind.h"
#include "session/character/player_state.h"
#include "session/higher_layers.h"
#include "session/session.h"
#include "session/skills/status_ids.h"
#include "session/tables/status_icons.h"

std::string GetStatusIconFile(IdOf<StatusId> status, int group) {
    const int statusId = status;
    std::string image;
    g_session.m_lua->CallLuaFunc("GetEFSTImgFileName", "dd>s", statusId, group, &image);
    // An image from the script takes precedence over the table and over the special icon below.
    if (!image.empty()) return image;

    const auto icon = std::ranges::find_if(
        kStatusIcons, [&](const StatusIcon& row) { return row.statusId == statusId && row.group == group; });
    if (icon == std::end(kStatusIcons)) return {};

    // Some jobs have an icon of their own for this status.
    const int job = g_session.GetMountedJob();
    if (statusId == kFireWeaponStatus && IsTaekwonJob(job)) return "effect\\i_p_FIRE.tga";
    return icon->image;
}

// `kOtherAgilityUpStatus` and `kAgilityUpStatus` look the same to the player.
static int GetShownStatusId(const TimedStatus& status) {
    return status.statusId == kOtherAgilityUpStatus ? kAgilityUpStatus : status.statusId;
}

std::vector<ShownStatusIcon> ListStatusIcons() {
    constexpr int kGroups = 4, kMostIcons = 99;
    std::vector<ShownStatusIcon> icons;
    // The groups form the outer loop, so that all icons of group 0 come before those of group 1.
    for (int group = 0; group < kGroups; ++group) {
        for (const TimedStatus& status : g_session.m_statusEffects) {
            std::string image = GetStatusIconFile(status.statusId, group);
            const int id = GetShownStatusId(status);
            if (image.empty() || icons.size() == kMostIcons) continue;
            // A shown id is listed once, with the image found first, even if it has images in
            // several groups.
            if (std::ranges::find(icons, id, &ShownStatusIcon::statusId) == icons.end())
                icons.push_back({id, std::move(image)});
        }
    }
    return icons;
}

int CountStatusIconRows(int screenHeight) {
    constexpr int kTop = 150, kBottom = 50, kRowHeight = 35;
    const int room = screenHeight - kBottom - kTop;
    // Rounds up: a height of 600 leaves 400, which gives 12 rows, the last one only partly within
    // that room. Heights up to 200 give 1.
    return room > 0 ? (room + kRowHeight - 1) / kRowHeight : 1;
}

std::optional<int> GetStatusSecondsLeft(int shownStatusId) {
    const auto& statuses = g_session.m_statusEffects;
    const auto status = std::ranges::find(statuses, shownStatusId, GetShownStatusId);
    if (status == statuses.end() || !status->HasEnd()) return {};
    // As a signed number, a time that has already passed is negative and gives no result. 2500 ms
    // left give 2 seconds, and 999 ms give 0.
    const auto left = static_cast<std::int32_t>(status->endTime - GetSessionGame().GetGameTime());
    return left > 0 ? std::optional(left / 1000) : std::nullopt;
}

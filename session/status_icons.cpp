// The icons of status effects.
#include "session/tables/status_icons.h"

#include <algorithm>

#include "core/lua_state.h"
#include "session/session.h"

std::string CSession::GetEFSTImgFileName(int statusId, int group) {
    std::string image;
    m_lua->CallLuaFunc("GetEFSTImgFileName", "dd>s", statusId, group, &image);
    if (!image.empty()) return image;

    const auto icon = std::ranges::find_if(
        kStatusIcons, [&](const StatusIcon& row) { return row.statusId == statusId && row.group == group; });
    if (icon == std::end(kStatusIcons)) return {};

    // These jobs have an icon of their own for it.
    const int job = GetMountedJob();
    if (statusId == 90 && job >= 4046 && job <= 4049) return "effect\\i_p_FIRE.tga";
    return icon->image;
}

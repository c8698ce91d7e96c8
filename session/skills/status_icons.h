// The icons of the player's statuses. They are in the order in which they are shown: downwards from the upper
// right corner of the screen, then column by column to the left.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/id_of.h"

enum StatusId : int;  // session/skills/status_ids.h

struct ShownStatusIcon {
    int statusId;
    std::string image;
};

// Returns the file name of the icon that this status has in this group, or an empty one if it has none. The
// groups 0 to 3 determine the order on the screen: the icons of group 0 come first.
std::string GetStatusIconFile(IdOf<StatusId> statusId, int group);
std::vector<ShownStatusIcon> ListStatusIcons();
int CountStatusIconRows(int screenHeight);  // Returns how many icons a column has.

// Returns the remaining seconds, or nothing if the status has no end or isn't active.
std::optional<int> GetStatusSecondsLeft(int shownStatusId);

// The icons that tell the player's statuses, in their order: from the upper right of the screen downwards,
// then column by column to the left.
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

std::string GetStatusIcon(IdOf<StatusId> statusId, int group);  // its file; empty for none
std::vector<ShownStatusIcon> ListStatusIcons();

// How long it still lasts, in seconds; nothing when it has no end or isn't there.
std::optional<int> GetStatusSecondsLeft(int shownStatusId);

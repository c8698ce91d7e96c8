// The icons that tell the player's statuses, in their order: from the upper right of the screen downwards,
// then column by column to the left.
#pragma once

#include <string>
#include <vector>

struct ShownStatusIcon {
    int statusId;
    std::string image;
};

std::vector<ShownStatusIcon> ListStatusIcons();

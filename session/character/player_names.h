// Warns of strangers who imitate the name of somebody whom the player knows.
#pragma once

#include <string_view>

#include "render/texts/text_ids.h"

// Returns a warning if the name isn't that of a friend or guild member, but looks like one. Otherwise returns
// `kNoText`.
TextId GetLookalikeWarning(std::string_view name);

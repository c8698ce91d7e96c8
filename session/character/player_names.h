// Names of strangers, who may want to be taken for somebody else.
#pragma once

#include <string_view>

#include "render/texts/text_ids.h"

// The message that warns of a name which only looks like that of a friend or of a guild member, or none.
TextId GetLookalikeWarning(std::string_view name);

// How the two texture stages make a pixel of texture and colour, for records with a blend of their own.
#pragma once

#include "platform/graphics.h"

inline constexpr int kBlendModes = 16;

struct BlendStages {
    platform::StageState stage[2];
};
extern const BlendStages g_blendStages[kBlendModes];

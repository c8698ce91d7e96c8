// The 16 ways in which the two texture stages combine textures and vertex colours. Records with
// `kRenderOwnBlend` choose one by its number.
#pragma once

#include "platform/graphics.h"

inline constexpr int kBlendModeCount = 16;

struct BlendStages {
    platform::StageState stage[2];
};
extern const BlendStages g_blendStages[kBlendModeCount];

// The 16 ways in which the two texture stages combine textures and vertex colours. A `RenderPrim` that is
// drawn with `kRenderOwnBlend` chooses one by its number, `blendMode`.
#pragma once

#include "platform/graphics.h"

inline constexpr int kBlendModeCount = 16;

struct BlendStages {
    platform::StageState stage[2];
};
extern const BlendStages g_blendStages[kBlendModeCount];

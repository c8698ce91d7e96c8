// Writes clips (".str"), the animations of effects.
#pragma once

#include <string>
#include <vector>

#include "core/effect_res.h"

struct EffectLayer {
    std::vector<std::string> textures{};  // Relative to "texture\effect\".
    std::vector<StrKeyFrame> keys{};
};
std::string WriteEffect(const std::vector<EffectLayer>& layers, int version = 148);

#include "render/blend_modes.h"

#include "render/renderer.h"

namespace {

using enum platform::StageOp;
using enum platform::StageArg;

// The first stage mixes the texture with the vertex colour, the second one its own texture with the result.
constexpr BlendStages Stages(platform::StageOp color, platform::StageArg texture, platform::StageOp alpha,
                             platform::StageOp color2 = Disable, platform::StageArg texture2 = Texture) {
    return {{{color, texture, Diffuse, alpha, Texture, Diffuse, 0},
             {color2, texture2, Current, color2 == Disable ? Disable : First, Texture, Current, 1}}};
}

}  // namespace

// clang-format off
const BlendStages g_blendStages[kBlendModes] = {
    // colour of stage 1               its alpha  colour of stage 2
    Stages(Modulate,          Texture,        Modulate),
    Stages(Modulate,          Texture,        First),
    Stages(Modulate,          Texture,        First),
    Stages(Add,               Texture,        Second),
    Stages(BlendTextureAlpha, Texture,        Second),
    Stages(Modulate,          Texture,        Second, Modulate,          Texture),
    Stages(Modulate,          InverseTexture, Second, Modulate,          InverseTexture),
    Stages(First,             Texture,        First,  Modulate,          TextureAlpha),
    Stages(Modulate,          Texture,        First,  Add,               Texture),
    Stages(Modulate,          Texture,        Second, BlendTextureAlpha, Texture),
    Stages(Modulate,          Texture,        Second, BlendDiffuseAlpha, Texture),
    Stages(Modulate,          Texture,        Second, Add,               Texture),
    Stages(Modulate,          Texture,        Second, Add,               InverseTexture),
    Stages(Add,               Texture,        First,  Modulate,          Texture),
    Stages(Modulate,          Texture,        Second, Modulate2x,        Texture),
    Stages(Modulate,          Texture,        Second, AddSigned,         Texture),
};
// clang-format on

void CRenderer::SetBlendMode(int mode) {
    if (mode < 0 || mode >= kBlendModes) mode = 0;
    m_state.stage[0] = g_blendStages[mode].stage[0];
    m_state.stage[1] = g_blendStages[mode].stage[1];
}

#include "render/blend_modes.h"

#include "render/renderer.h"

namespace {

using enum platform::StageOp;
using enum platform::StageArg;

// The first stage combines its texture with the vertex colour. The second stage combines its own texture with
// the result of the first.
constexpr BlendStages MakeStages(platform::StageOp color, platform::StageArg texture, platform::StageOp alpha,
                                 platform::StageOp color2 = Disable, platform::StageArg texture2 = Texture) {
    return {{{color, texture, Diffuse, alpha, Texture, Diffuse, 0},
             {color2, texture2, Current, color2 == Disable ? Disable : First, Texture, Current, 1}}};
}

}  // namespace

// clang-format off
const BlendStages g_blendStages[kBlendModeCount] = {
    // colour of stage 1               its alpha  colour of stage 2
    MakeStages(Modulate,          Texture,        Modulate),
    MakeStages(Modulate,          Texture,        First),
    MakeStages(Modulate,          Texture,        First),
    MakeStages(Add,               Texture,        Second),
    MakeStages(BlendTextureAlpha, Texture,        Second),
    MakeStages(Modulate,          Texture,        Second, Modulate,          Texture),
    MakeStages(Modulate,          InverseTexture, Second, Modulate,          InverseTexture),
    MakeStages(First,             Texture,        First,  Modulate,          TextureAlpha),
    MakeStages(Modulate,          Texture,        First,  Add,               Texture),
    MakeStages(Modulate,          Texture,        Second, BlendTextureAlpha, Texture),
    MakeStages(Modulate,          Texture,        Second, BlendDiffuseAlpha, Texture),
    MakeStages(Modulate,          Texture,        Second, Add,               Texture),
    MakeStages(Modulate,          Texture,        Second, Add,               InverseTexture),
    MakeStages(Add,               Texture,        First,  Modulate,          Texture),
    MakeStages(Modulate,          Texture,        Second, Modulate2x,        Texture),
    MakeStages(Modulate,          Texture,        Second, AddSigned,         Texture),
};
// clang-format on

void CRenderer::SetBlendMode(int mode) {
    if (mode < 0 || mode >= kBlendModeCount) mode = 0;
    m_state.stage[0] = g_blendStages[mode].stage[0];
    m_state.stage[1] = g_blendStages[mode].stage[1];
}

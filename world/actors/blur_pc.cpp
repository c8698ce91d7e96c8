/*
 * Draws copies of a character that keep the look and pose it had when they were made. The
 * constructor takes everything from the source once, so later changes to the source don't reach
 * the copy. `SetTint` sets the colour and the speed of fading, and each `StepFade` then removes
 * some opacity until it returns false.
 */
#include "world/actors/blur_pc.h"

#include "core/act_res.h"
#include "core/service.h"
#include "core/spr_res.h"
#include "session/skills/effect_ids.h"
#include "shell/client_info.h"

CBlurPC::CBlurPC(const CPc& source) {
    // These two copy only the base parts. Any other field that a copy needs must be assigned
    // below.
    static_cast<PcAppearance&>(*this) = source;
    static_cast<PcSprites&>(*this) = source;
    m_shadowOn = false;
    m_collectPickBox = false;
    m_gid = source.m_gid;
    m_job = source.m_job;
    m_sex = source.m_sex;
    m_option = source.m_option;
    m_transformed = source.m_transformed;
    m_spriteJob = source.GetSpriteJob();
    m_guildId = source.GetGuildId();
    SetSprite(m_layers[kLayerBody].spr, m_layers[kLayerBody].act);

    m_pos = source.m_pos;
    m_rotation = source.m_rotation;
    m_state = source.m_state;
    m_baseAction = source.m_baseAction;
    m_curAction = source.m_curAction;
    m_curMotion = source.m_curMotion;
    m_zoom = source.m_zoom;
    m_screenScale = source.m_screenScale;
    m_xShift = source.m_xShift;
    m_angleAdd = source.m_angleAdd;
    m_flatDepth = source.m_flatDepth;
    m_depthLayerBias = source.m_depthLayerBias;
    m_altDepthSlope = source.m_altDepthSlope;
    m_useFixedColor = source.m_useFixedColor;
}

void CBlurPC::SetTint(int red, int green, int blue) {
    constexpr int kAlpha = 180;
    SetColor(kAlpha, red, green, blue);
    // One step takes 8 from the alpha in the top byte. From 180, 22 steps succeed and leave 4.
    m_alphaStep = 0x08000000;
}

bool CBlurPC::StepFade() {
    // Without this test, the subtraction would wrap around and make the copy opaque again.
    if (m_color < m_alphaStep) return false;
    m_color -= m_alphaStep;
    return true;
}

void CBlurPC::Render(const Matrix& view) {
    // In the Taiwanese edition of the game, administrators have no after-images.
    constexpr int kHidesAdministrators = kTaiwaneseService;
    if (!IsVisible()) return;
    const bool isHidden = g_serviceType == kHidesAdministrators && !IsPlayer() && IsAdminAid(m_gid);
    if (!isHidden) RenderCharacter(view);
}

bool CHalluPC::OnProcess() {
    constexpr int kStaysFor = 105, kFadesEvery = 4, kEndsWith = 110;  // In ticks.
    ++m_copyTicks;
    if (m_copyTicks == kEndsWith) LaunchEffect(kDimSparklesEffect);
    // `StepFade` runs only on every fourth tick after 105, so first at 108, then at 112.
    return m_copyTicks <= kStaysFor || m_copyTicks % kFadesEvery != 0 || StepFade();
}

void CHalluPC2::Render(const Matrix& view) {
    if (!IsVisible()) return;
    if (m_visible && m_bodyVisible)
        RenderLayers(view, true);
    else
        UpdateScreenPos(view);
}

/*
 * Shows textured panels that spread, rise, fly to a target or flash around the owner. All of them
 * keep their size in a LightPanel state. The launch helpers set up what related effects share and
 * return the prim, and the Show functions then adjust it. The order matters: assigning the state
 * replaces all of it, so single fields are set afterwards, and the duration must be known before a
 * speed is derived from it.
 */
#include "effect/light_panel.h"
#include "effect/panels/panels.h"
#include "render/math3d.h"
#include "render/renderer.h"
#include "world/space/directions.h"

// Width and height get the same animated value, so the panel stays square while its size changes.
// Duration and texture are left to the caller.
CEffectPrim& LaunchFlatPanel(CVexEffect& fx, const AnimatedValue& size) {
    CEffectPrim& panel = LaunchPrim(fx, kLightPanel);
    panel.m_spin = 90;
    panel.GetState<LightPanel>() = {.width = size, .height = size};
    return panel;
}

void ShowSpreadingCloud(CVexEffect& fx, const CloudSheet& sheet) {
    if (!IsAtFrame(fx, 0)) return;
    if (sheet.wave != nullptr) PlaySoundAtEffect(fx, 0, sheet.wave);
    CEffectPrim& panel =
        LaunchFlatPanel(fx, {0, 1.5f, 1.5f / 14, {sheet.isBrief ? 10 : 17, 0.1f, 0.1f / 30}});
    panel.m_duration = 57;
    // Both kinds live for 57 ticks. A brief cloud starts to fade at 30 and has 27 ticks for it,
    // the other kind has 17.
    panel.m_fadeStart = sheet.isBrief ? 30 : 40;
    panel.m_offset.y = -5;
    panel.SetColor(sheet.color);
    panel.SetTexture("effect\\fashasha.tga");
}

namespace {

void UpdateRisingPanel(CEffectPrim& prim) {
    constexpr float kWay = 25;  // The distance that the panel rises during its life.
    // The step depends on the duration, which must not be 0: with 50 ticks the panel rises by 0.5
    // per tick.
    prim.m_disp.y -= kWay / static_cast<float>(prim.m_duration);
    UpdatePanel(prim);
}
constexpr PrimType kRisingPanel{UpdateRisingPanel, DrawPanel};

}  // namespace

void ShowRisingPanel(CVexEffect& fx, const char* wave, std::initializer_list<const char*> textures) {
    if (!IsAtFrame(fx, 0)) return;
    PlaySoundAtEffect(fx, 0, wave);
    CEffectPrim& panel = LaunchPrim(fx, kRisingPanel);
    panel.m_duration = fx.GetDuration();
    panel.GetState<LightPanel>() = {.width = {3.5f}, .height = {3.5f}, .facesCamera = true};
    panel.m_renderFlags |= kRenderAdditive;
    panel.m_offset.y = -5;
    panel.m_texFrameTicks = 5;
    panel.SetTextures(textures);
}

// ---- Thunder

namespace {

CEffectPrim& LaunchThunder(CVexEffect& fx, int duration, const AnimatedValue& size,
                           std::initializer_list<const char*> textures) {
    CEffectPrim& thunder = LaunchPrim(fx, kLightPanel);
    thunder.m_duration = duration;
    thunder.GetState<LightPanel>() = {.width = size, .height = size, .facesCamera = true};
    // Added to the flags from the launch. ShowThunderBalls adds the overlay flag in the same way.
    thunder.m_renderFlags |= kRenderAdditive;
    thunder.m_offset.y = -5;
    thunder.m_texFrameTicks = 1;
    thunder.SetTextures(textures);
    return thunder;
}

// Makes the panel reach the target at the end of its life. A panel that is already there doesn't move.
void FlyToTarget(CEffectPrim& panel) {
    if (panel.HasReachedTarget()) return;
    const Vec3 target = panel.m_master->GetTarget();
    panel.SetRotationToward(target.x, target.z);
    // Uses the rotation that the line above has just set.
    panel.m_dirMatrix.MakeRotateY(DegToRad(FacingToYaw(panel.m_rotation)));
    // A distance of 60 and a duration of 20 give a speed of 3 per tick. The target is read only
    // here, so the panel doesn't follow one that moves.
    panel.m_speed = panel.GetDistance(target.x, target.z) / static_cast<float>(panel.m_duration);
    panel.GetState<LightPanel>().stopsAtTarget = true;
}

}  // namespace

void ShowFlyingThunder(CVexEffect& fx) {
    constexpr int kFlies = 20;
    if (!IsAtFrame(fx, 0)) return;
    PlaySoundAtEffect(fx, 0, "effect\\hunter_shockwavetrap.wav");
    CEffectPrim& core = LaunchThunder(fx, kFlies, {3.5f}, {"effect\\thunder_center.bmp"});
    core.m_alpha = 170;
    FlyToTarget(core);
    // The ball gets the same duration as the core, so the two fly at the same pace and stay
    // together.
    FlyToTarget(LaunchThunder(
        fx, kFlies, {4.5f},
        {"effect\\thunder_ball_a.bmp", "effect\\thunder_ball_b.bmp", "effect\\thunder_ball_c.bmp",
         "effect\\thunder_ball_d.bmp", "effect\\thunder_ball_e.bmp", "effect\\thunder_ball_f.bmp"}));
}

void ShowThunderBalls(CVexEffect& fx, const ThunderBall& thunder) {
    constexpr int kFlashes = 20;  // Ticks from one flash to the next.
    FollowOwner(fx);
    if (IsFrameMultipleOf(fx, kFlashes)) {
        // A flash lives for 10 ticks and the next one comes after 20, so there is a pause between
        // them.
        CEffectPrim& flash = LaunchThunder(fx, 10, {0, 2.5f}, {thunder.flash});
        flash.m_renderFlags |= kRenderOverlay;
        flash.m_fadeStart = 1;
    }
    if (IsAtFrame(fx, 10)) LaunchThunder(fx, 300, {7.5f}, thunder.ball).m_renderFlags |= kRenderOverlay;
}

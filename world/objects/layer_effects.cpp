// Draws the effects of `VisualFlags` on the layers of a body.
#include <algorithm>
#include <cmath>

#include "core/act_res.h"
#include "core/spr_res.h"
#include "render/math3d.h"
#include "world/actors/actor_states.h"
#include "world/objects/layer_passes.h"
#include "world/objects/render_object.h"

SpriteQuad SpriteQuad::Widened(float pixels) const {
    SpriteQuad quad = *this;
    const float sideways = left <= right ? pixels : -pixels;
    quad.left -= sideways;
    quad.right += sideways;
    quad.top -= pixels;
    quad.bottom += pixels;
    return quad;
}

// --- Interpolation between two ticks

VisualCounts Lerp(const VisualCounts& from, const VisualCounts& to, float way) {
    return {from.halo + (to.halo - from.halo) * way, from.flash + (to.flash - from.flash) * way,
            from.effect + (to.effect - from.effect) * way};
}

bool IsJump(const VisualCounts& from, const VisualCounts& to) {
    // A counter changes by less than this in one tick. A larger change means that a different effect uses the
    // counter now.
    constexpr float kMost = 10;
    return std::abs(to.halo - from.halo) > kMost || std::abs(to.flash - from.flash) > kMost ||
           std::abs(to.effect - from.effect) > kMost;
}

// The halo, outline, echo, flash, bounce and spin code reads `m_shownCounts`, so this must run
// before them in a frame.
void CRenderObject::InterpolateVisualCounts() {
    m_shownCounts =
        m_drawnCounts.Interpolate({static_cast<float>(m_haloAlpha), static_cast<float>(m_flashStep),
                                   static_cast<float>(m_effectCounter)});
}

// --- Before a layer is drawn

void CRenderObject::RenderLayerEffects(LayerDrawing& layer) const {
    // The order matters: additive drawing replaces blending, and `RenderLayerEcho2` reads the
    // resulting flags.
    if (layer.quad.color >> 24 != 0xff) layer.flags = kRenderBlended;
    if ((m_visualFlags & kVisualAdditive) != 0) layer.flags = kAdditive;
    if (m_visualFlags == 0) return;
    if ((m_visualFlags & kVisualAura) != 0) RenderAura(layer);
    if ((m_visualFlags & kVisualOutline) != 0) RenderOutline(layer);
    if ((m_visualFlags & (kVisualGreenHalo | kVisualBlueHalo)) != 0) RenderHalo(layer);
    if ((m_visualFlags & kVisualEcho) != 0) RenderLayerEcho(layer);
    if ((m_visualFlags & kVisualEchoRings) != 0) RenderLayerEcho2(layer);
    // The tilt comes after the copies, which therefore keep the untilted angle.
    if ((m_visualFlags & kVisualTilt) != 0) {
        layer.quad.angle = static_cast<float>(layer.clip->angle + m_angleAdd + 60);
        if (layer.quad.angle >= 360) layer.quad.angle -= 360;
    }
    // This comes last because it replaces the colour that the echo rings may have set.
    if ((m_visualFlags & kVisualBlueHalo) != 0) layer.quad.color = 0x643737ff;
}

void CRenderObject::RenderAura(const LayerDrawing& layer) const {
    // The phase stays below 180 degrees, so the sine isn't negative and the width pulses between 5
    // and 6.5 before `ToPixels`.
    SpriteQuad copy = layer.quad.Widened(ToPixels(SinDeg(m_auraPhase) * 1.5f + 5));
    MoveNearer(copy, -0.00005f);  // Behind the layer.
    RenderSprClip(copy, layer.palette, kAdditive);
}

void CRenderObject::RenderEnlargedCopy(const LayerDrawing& layer, float growth, std::uint32_t color) const {
    SpriteQuad copy = layer.quad.Widened(growth);
    MoveNearer(copy, GetGrowthDepth(growth));
    copy.color = color;
    RenderSprClip(copy, layer.palette, kAdditive);
}

void CRenderObject::RenderOutline(const LayerDrawing& layer) const {
    const float n = m_shownCounts.effect;
    for (int ring = 1; ring <= 10; ++ring) {
        const auto size = static_cast<float>(ring);
        // Inner rings appear first and fade last: ring 1 is visible from above 55 to 235, ring 10
        // from above 100 to 145. Outside these ranges the value is negative when it reaches
        // `WithAlpha`.
        const float alpha = n <= 130 ? n - 5 * size - 50 : 245 - 10 * size - n;
        RenderEnlargedCopy(layer, ToPixels(3 * size), WithAlpha(std::min(alpha, 200.0f), 0xffffff));
    }
}

void CRenderObject::RenderHalo(const LayerDrawing& layer) const {
    // Blue wins if both halo flags are set.
    const std::uint32_t color = (m_visualFlags & kVisualBlueHalo) != 0 ? 0x3737ff : 0x059b05;
    for (int ring = 1; ring <= 2; ++ring)
        RenderEnlargedCopy(layer, ToPixels(static_cast<float>(ring)), WithAlpha(m_shownCounts.halo, color));
}

void CRenderObject::RenderLayerEcho(const LayerDrawing& layer) const {
    constexpr struct {
        float x, y;
    } kWays[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};
    const float height = layer.quad.bottom - layer.quad.top;
    // At count 20 the copies are one layer height away, before `ToPixels`, with alpha 50. At 30
    // the alpha reaches 0.
    const float distance = ToPixels(m_shownCounts.effect * height * 0.05f);
    for (const auto& way : kWays) {
        SpriteQuad copy = layer.quad;
        MoveQuad(copy, way.x * distance, way.y * distance);
        copy.color = WithAlpha(150 - 5 * m_shownCounts.effect, 0xffffff);
        RenderSprClip(copy, layer.palette, kRenderBlended | kRenderOverlay);
    }
}

void CRenderObject::RenderLayerEcho2(LayerDrawing& layer) const {
    // An additive layer gets no rings, but its own colour still changes below.
    for (int ring = 5; ring <= 20 && layer.flags != kAdditive; ring += 5) {
        float growth = static_cast<float>(m_echoPhase) * 0.1f + static_cast<float>(ring);
        // Wrapping at 20 keeps the four rings 5 apart. At phase 50 they are at 10, 15, 0 and 5.
        // The outermost is almost transparent, so its return to the middle isn't noticeable.
        if (growth >= 20) growth -= 20;
        const float pixels = ToPixels(growth);
        SpriteQuad copy = layer.quad.Widened(pixels);
        MoveNearer(copy, -GetGrowthDepth(pixels));
        copy.color = WithAlpha(100 - 5 * growth, 0xffffff);
        RenderSprClip(copy, layer.palette, layer.flags, layer.sortKey);
    }
    layer.quad.color = 0x96ffffff;
}

// --- After a layer was drawn

void CRenderObject::RenderFlashPasses(const LayerDrawing& layer) const {
    if (m_visualFlags == 0) return;
    const auto flash = [&](std::uint32_t color, int passes) {
        SpriteQuad copy = layer.quad;
        copy.color = color;
        while (passes-- > 0) RenderSprClip(copy, layer.palette, kAdditive);
    };
    const float n = m_shownCounts.effect;
    if ((m_visualFlags & kVisualWhiteFlash) != 0 && n <= 11)
        flash(WithAlpha(n <= 5 ? 50 * n : n <= 8 ? 255 : 895 - 80 * n, 0xffffff), 1);
    const float step = m_shownCounts.flash;
    // The white flash uses the other counter, so it has to come before this return.
    if (step > 50) return;
    // Alpha climbs to 150 at step 10, holds 160 up to 20, and sinks to 5 at step 50.
    const float alpha = step <= 10 ? 15 * step : step <= 20 ? 0xa0 : (51 - step) * 5;
    if ((m_visualFlags & kVisualBlueFlash) != 0) flash(WithAlpha(alpha, 0x0505ff), 2);
    if ((m_visualFlags & kVisualRedFlash) != 0) flash(WithAlpha(alpha, 0xff0505), 2);
}

// --- Size and shape of the body

void CRenderObject::ApplyShrinkGrow(float& scale) {
    if ((m_visualFlags & (kVisualShrink | kVisualGrow)) == 0) return;
    float growth = 1;
    const auto sway = [](int step) {  // Returns a value that falls from 0.5 to 0 within 45 steps.
        const int angle = 4 * step + 90;
        return angle < 270 ? (1 + SinDeg(angle)) * 0.25f : 0;
    };
    // Shrinking goes from 1 to 0.5 and growing from 1 to 1.5. With both finished, the factors
    // multiply to 0.75.
    if ((m_visualFlags & kVisualShrink) != 0) growth *= sway(m_shrinkStep) + 0.5f;
    if ((m_visualFlags & kVisualGrow) != 0) growth *= 1.5f - sway(m_growStep);
    scale *= m_drawnGrowth.Interpolate({growth}).factor;
}

// Returns the height of the first layer, which is the body, in pixels.
float CRenderObject::GetFigureHeight(const BodyPlace& place) {
    const CSprRes* spr = GetSprRes();
    const CActRes* act = GetActRes();
    // Without a sprite the height is 0, so bounce and spin add no offset instead of failing.
    if (spr == nullptr || act == nullptr) return 0;
    const CSprClip& clip = GetMotionToDraw(*act).GetClip(0);
    const SprImage* image = spr->GetImage(clip.imageKind, clip.imageIndex);
    return image != nullptr ? static_cast<float>(image->DrawnHeight()) * clip.scaleY * m_zoom * place.scale
                            : 0;
}

void CRenderObject::ApplyBounceSquash(BodyPlace& place) {
    const float n = m_shownCounts.effect;
    if ((m_visualFlags & kVisualBounce) != 0) {
        // The pieces meet at 0.3, so the lift doesn't jump. A figure 100 pixels high rises 30,
        // stays there until count 20 and lands at 23.
        const float part = n <= 18   ? SinDeg(static_cast<int>(5 * n)) * 0.3f
                           : n <= 20 ? 0.3f
                           : n <= 23 ? (23 - n) * 0.1f
                                     : 0;
        place.shakeUp += GetFigureHeight(place) * part;
    }
    if ((m_visualFlags & kVisualSquash) != 0) {
        // Flattens to 0.4 within 3 steps, trembles between 0.35 and 0.4 until 33, then returns to
        // full height at once.
        place.squash = n <= 3    ? 1 - 0.2f * n
                       : n <= 33 ? 0.4f - static_cast<float>(m_random.RestartForFrame().Below(6)) * 0.01f
                                 : 1;
    }
}

void CRenderObject::ApplyShake(BodyPlace& place) {
    if ((m_visualFlags & kVisualShake) == 0) return;
    RandomPerTick& random = m_random.RestartForFrame();
    // `Below(21) - 10` gives -10 to 10, centred on no shift.
    const auto shakeX = [&] { return ToPixels(static_cast<float>(random.Below(21) - 10)); };
    place.shakeX += shakeX();
    place.shakeUp += shakeX();
}

// Spins the body around once within 36 steps, slowly at the beginning and at the end.
void CRenderObject::ApplySpin(BodyPlace& place) {
    const float step = m_shownCounts.effect;
    if ((m_visualFlags & kVisualSpin) == 0 || step > 36) return;
    // Step 0 gives 0 degrees, step 18 gives 180 and step 36 gives 360, so the body ends upright.
    place.spin = static_cast<int>(180 - CosDeg(static_cast<int>(5 * step)) * 180);
    place.middle = GetFigureHeight(place) / 2;
}

// Advances the pulsing of auras and the floating of bodies by one tick. So their speed doesn't depend on how
// many layers and frames are drawn.
void CRenderObject::StepVisualPhases() {
    // In degrees. In each tick, the phases of auras grow by `kPulse`, and `m_hoverPhase` grows by `kBob`.
    // `m_hoverLift` changes whenever `m_hoverPhase` is a multiple of `kLiftsEvery`.
    constexpr int kPulse = 2, kBob = 6, kLiftsEvery = 30;
    m_auraPhase = static_cast<std::uint8_t>((m_auraPhase + kPulse) % 180);
    // The wrap at 200 equals 20 units of ring growth, the distance at which `RenderLayerEcho2`
    // wraps, so the rings flow on without a jump.
    m_echoPhase = static_cast<std::uint8_t>((m_echoPhase + kPulse) % 200);
    m_hoverPhase = static_cast<std::int16_t>((m_hoverPhase + kBob) % 360);
    // A red flash selects the low height in any state, even when sitting.
    const bool floatsLow =
        m_state == kStateStand || m_state == kStateWalk || (m_visualFlags & kVisualRedFlash) != 0;
    if (floatsLow || m_state == kStateSit) {
        const int target = floatsLow ? 20 : 100;
        // The phase meets a multiple of 30 once in 5 ticks, so rising from 0 to 20 takes about 100
        // ticks. In other states the lift sinks by 1 per tick.
        if (m_hoverPhase % kLiftsEvery == 0)
            m_hoverLift += m_hoverLift < target ? 1 : m_hoverLift > target ? -1 : 0;
    } else if (m_hoverLift > 0) {
        --m_hoverLift;
    }
}

int CRenderObject::GetHoverOffset() const {
    // With lift 20 the body bobs between 16 and 24 before `ToPixels`. With lift 0 the sine would
    // reach -4, and the limit stops the body from sinking below its place.
    return std::max(0,
                    static_cast<int>(ToPixels(SinDeg(m_hoverPhase) * 4 + static_cast<float>(m_hoverLift))));
}

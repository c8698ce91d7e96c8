// Draws those effects of `VisualFlags` that look different on players' characters than on other actors.
#include "core/act_res.h"
#include "render/math3d.h"
#include "session/character/job_kind.h"
#include "world/actors/pc.h"
#include "world/objects/layer_passes.h"

namespace {

// Applies the bits of `m_visualFlags` to one sprite layer of a character, by changing the layer
// itself or by drawing additive copies of it. `RenderLayerClip` first draws the glow, aura, halo
// and echoes from the unmoved quad, and only then shifts and recolors the quad. So the aura and
// halo are given the hover height and raise their copies themselves. Their pulse, transparency and
// height come from counters of the character, which are only read here.
bool IsPartOfBody(int layer) { return layer < kLayerWeapon; }

// Returns the same image at another size. The feet stay where they are.
SpriteQuad EnlargeFromFeet(const SpriteQuad& quad, const BodyPlace& place, float scale) {
    // Each edge keeps its distance to `place`, multiplied by the scale. With `place.y` at 200 and
    // a scale of 1.02, a top edge at 100 moves to 98, while a bottom edge at 200 stays.
    SpriteQuad copy = quad;
    for (float* x : {&copy.left, &copy.right}) *x = place.x + (*x - place.x) * scale;
    for (float* y : {&copy.top, &copy.bottom}) *y = place.y + (*y - place.y) * scale;
    return copy;
}

}  // namespace

void CPc::RenderLayerClip(LayerDrawing& layer, int index, const BodyPlace& place) const {
    const std::uint32_t flags = m_visualFlags;
    const int lift = FloatsInTheAir(GetJob()) ? GetHoverOffset() : 0;
    // A hovering character has to go on even without flags, because its quad must still be raised
    // below.
    if (flags == 0 && lift == 0) return;
    if ((flags & kVisualAdditive) != 0 && IsPartOfBody(index)) layer.flags = kAdditive;
    if ((flags & kVisualBlueHalo) != 0 && index == kLayerWeapon) layer.flags = kAdditive;
    if ((flags & kVisualWeaponGlow) != 0 && index == kLayerWeapon) {
        // `m_auraPhase` grows by 2 in each tick, so the glow is drawn in every second tick.
        if (m_auraPhase % 4 == 0) RenderSprClip(layer.quad, layer.palette, kAdditive);
    }
    const bool isAscending = (flags & (kVisualRise | kVisualFall)) != 0;
    if ((flags & kVisualAura) != 0 && IsPartOfBody(index) && !isAscending) RenderCharacterAura(layer, lift);
    // Unlike the aura, the halo surrounds the weapon and other layers too, and it stays while the
    // character rises.
    if ((flags & (kVisualOutline | kVisualGreenHalo)) != 0 && (flags & kVisualFall) == 0)
        RenderCharacterHalo(layer, place, lift);
    if (!isAscending) {
        if ((flags & kVisualEcho) != 0) RenderLayerEcho(layer);
        if ((flags & kVisualEchoRings) != 0) RenderLayerEcho2(layer);
    }

    if ((flags & kVisualRise) != 0) {
        // At a count of 5 the layer is 100 units higher and its alpha is 155.
        MoveQuad(layer.quad, 0, -ToPixels(20 * m_shownCounts.effect));
        layer.quad.color = WithAlpha(255 - 20 * m_shownCounts.effect, 0xffffff);
    }
    if ((flags & kVisualFall) != 0) {
        const float n = m_shownCounts.flash;
        // The fall begins 500 units up and ends at count 25. The layer is invisible up to count
        // 10, at a height of 300, and then gains 17 of alpha per count, so it is opaque just when
        // it lands.
        MoveQuad(layer.quad, 0, -ToPixels(std::max(0.0f, 500 - 20 * n)));
        layer.quad.color = WithAlpha(n < 10 ? 0 : n <= 25 ? 17 * n - 170 : 255, 0xffffff);
    }
    MoveQuad(layer.quad, 0, static_cast<float>(-lift));
    if ((flags & kVisualTilt) != 0) {  // Characters sink, while other actors tilt.
        // Replaces a color that the rise or fall has set above, so this step has to come after
        // them.
        if (index == kLayerBody || index >= kLayerWeapon) {
            layer.quad.color = 0x1e373737;
            layer.flags = kAdditive;
        }
        MoveQuad(layer.quad, 0, ToPixels(60));
    }
}

void CPc::RenderCharacterAura(const LayerDrawing& layer, int lift) const {
    constexpr float kBehind = -0.00005f;  // A difference of 1 / w.
    // The sine swings between -1 and 1, so the inner ring is 2 to 4 units wide and the outer one 3
    // to 7.
    const float pulse = SinDeg(m_auraPhase);
    constexpr struct {
        float pulse, width;
        std::uint32_t color;
    } kRings[] = {{1, 3, 0x64ffffff}, {2, 5, 0x78ffffff}};
    for (const auto& ring : kRings) {
        SpriteQuad copy = layer.quad.Widened(ToPixels(pulse * ring.pulse + ring.width));
        MoveNearer(copy, kBehind);
        MoveQuad(copy, 0, static_cast<float>(-lift));
        copy.color = ring.color;
        RenderSprClip(copy, layer.palette, kAdditive);
    }
}

void CPc::RenderCharacterHalo(const LayerDrawing& layer, const BodyPlace& place, int lift) const {
    // If both flags are set, the color of the outline wins.
    const std::uint32_t color = (m_visualFlags & kVisualOutline) != 0 ? 0x3737ff : 0x056405;
    for (int ring = 1; ring <= 2; ++ring) {
        const auto size = static_cast<float>(ring);
        SpriteQuad copy = EnlargeFromFeet(layer.quad, place, 1 + 0.01f * size);
        MoveNearer(copy, GetGrowthDepth(3 * size));
        MoveQuad(copy, 0, static_cast<float>(-lift));
        copy.color = WithAlpha(m_shownCounts.halo, color);
        RenderSprClip(copy, layer.palette, kAdditive);
    }
}

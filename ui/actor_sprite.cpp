/*
 * Collects sprites in a window's list; each is drawn at its own offset plus the window position
 * given to Draw.
 */
#include "ui/actor_sprite.h"

#include "render/draw2d.h"

void UIWindow::ActorSprite::Draw(int windowX, int windowY, std::uint32_t argb) const {
    const Palette& colors = palette != nullptr ? palette->GetPalette() : sheet->GetPalette();
    DrawSprClip(static_cast<float>(windowX) + x, static_cast<float>(windowY) + y, clip, *sheet, colors.data(),
                scale, 0, argb);
}

void UIWindow::DrawActorSprite(float x, float y, CSprRes* sheet, const CSprClip& clip, float scale,
                               CPaletteRes* palette) {
    // Without an image for this clip nothing is queued, so queued sprites have a sheet that Draw
    // can dereference.
    if (sheet == nullptr || sheet->GetImage(clip.imageKind, clip.imageIndex) == nullptr) return;
    m_actorSprites.push_back({x, y, scale, clip, sheet, palette});
}

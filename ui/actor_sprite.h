// A sprite of an actor that a window draws on top of its own surface, for example the player's character in
// the equipment window.
#pragma once

#include "core/act_res.h"
#include "core/palette_res.h"
#include "core/spr_res.h"
#include "ui/window.h"

struct UIWindow::ActorSprite {
    float x, y, scale;
    CSprClip clip;
    ResRef<CSprRes> sheet;
    ResRef<CPaletteRes> palette;  // If null, the palette of `sheet` is used.

    void Draw(int windowX, int windowY, std::uint32_t argb) const;
};

// An actor's image that a window shows over its surface.
#pragma once

#include "core/act_res.h"
#include "core/palette_res.h"
#include "core/spr_res.h"
#include "ui/window.h"

struct UIWindow::ActorSprite {
    float x, y, scale;
    CSprClip clip;
    ResRef<CSprRes> sheet;
    ResRef<CPaletteRes> palette;  // null: the sheet's own

    void Draw(int windowX, int windowY, std::uint32_t argb) const;
};

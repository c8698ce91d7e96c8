// An actor's image that a window shows over its surface.
#pragma once

#include <memory>

#include "core/act_res.h"
#include "core/palette_res.h"
#include "core/spr_res.h"
#include "ui/window.h"

// Holds its files, so that they stay loaded while the window shows them.
struct UIWindow::ActorSprite {
    struct GiveBack {
        void operator()(CRes* resource) const { resource->Release(); }
    };

    float x, y, scale;
    CSprClip clip;
    std::unique_ptr<CSprRes, GiveBack> sheet;
    std::unique_ptr<CPaletteRes, GiveBack> palette;  // null: the sheet's own

    void Draw(int windowX, int windowY, std::uint32_t argb) const;
};

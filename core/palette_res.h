// A colour table (".pal") that replaces the one in a sprite sheet, to change the colour of hair and clothes.
#pragma once

#include "core/palette.h"
#include "core/res.h"

class CPaletteRes : public CRes {
public:
    ~CPaletteRes() override;
    CRes* Clone() const override { return new CPaletteRes; }
    bool Load(const char* path) override;

    const Palette& GetPalette() const { return m_palette; }

private:
    Palette m_palette{};
};

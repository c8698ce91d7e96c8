// The colours of the ground: grass, the earth of the path, and the bed of the water.
#pragma once

#include <array>

#include "sample/game/painter.h"

namespace meadow {

enum Soil { kGrass, kEarth, kBed, kSoils };

class GroundPaint {
public:
    GroundPaint();

    // The texture of a soil covers 4 x 4 cubes, which are the squares of the ground.
    static constexpr int kTileCubes = 4;
    const Picture& GetPicture(Soil soil) const { return m_soils[soil]; }

    // Returns the only soil around a position, or `kSoils` if several soils meet there.
    static Soil SoilAround(Vec2 middle, float reach);
    Color At(Vec2 place) const;

private:
    static std::array<float, kSoils> GetSoilSharesAt(Vec2 place);

    std::array<Picture, kSoils> m_soils;
};

}  // namespace meadow

// The mark on the ground under the place at which a skill is aimed, until it is cast.
#pragma once

#include "world/map/map_texture.h"
#include "world/objects/able_to_make_effect.h"
#include "world/space/cells.h"

class CGroundScope : public CAbleToMakeEffect {
public:
    // `endTime` in milliseconds of the clock.
    CGroundScope(const Cell& cell, int skillId, std::uint32_t endTime);

    bool OnProcess() override;
    void Render(const Matrix& view) override;

    static int GetAreaSize(int skillId);  // cells a side; 0 for skills without an area

private:
    Cell m_cell;
    int m_size;  // cells a side
    std::uint32_t m_endTime;
    float m_angle = 0;  // radians
    MapTexture m_texture;
};

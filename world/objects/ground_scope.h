// The mark on the ground under the place at which a skill is aimed, until it is cast.
#pragma once

#include "world/map/map_texture.h"
#include "world/objects/able_to_make_effect.h"
#include "world/space/cells.h"

class CGroundScope : public CAbleToMakeEffect {
public:
    // `endTime` in milliseconds of the clock. Owner 0: none.
    CGroundScope(const Cell& cell, int skillId, std::uint32_t endTime, int ownerId = 0);
    ~CGroundScope() override;

    static void EndAllOfOwner(int ownerId);  // he has broken off his casts

    bool OnProcess() override;
    void Render(const Matrix& view) override;

    static int GetAreaSize(int skillId);  // cells a side; 0 for skills without an area

private:
    float GetAngleStep() const {
        return 0.5f / static_cast<float>(m_size);
    }  // radians a tick: slower if large

    Cell m_cell;
    int m_size;  // cells a side
    std::uint32_t m_endTime;
    int m_scopeOwner;
    float m_angle = 0;  // radians
    MapTexture m_texture;
};

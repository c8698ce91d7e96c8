// The mark on the ground where a skill is aimed. It is visible while the skill is being cast.
#pragma once

#include "world/map/map_texture.h"
#include "world/objects/able_to_make_effect.h"
#include "world/space/cells.h"

class CGroundScope : public CAbleToMakeEffect {
public:
    // `endTime` is in milliseconds, as `timeGetTime` returns it. `ownerId` is the actor that casts the skill,
    // or 0.
    CGroundScope(const Cell& cell, int skillId, std::uint32_t endTime, int ownerId = 0);
    ~CGroundScope() override;

    // Call this when the casts of an actor are interrupted.
    static void EndAllOfOwner(int ownerId);

    bool OnProcess() override;
    void Render(const Matrix& view) override;

    // Returns the edge length in cells, or 0 for skills without an area.
    static int GetAreaSize(int skillId);

private:
    // Returns radians per tick. Large marks turn more slowly.
    float GetAngleStep() const { return 0.5f / static_cast<float>(m_size); }

    Cell m_cell;
    int m_size;  // The edge length, in cells.
    std::uint32_t m_endTime;
    int m_scopeOwner;
    float m_angle = 0;  // In radians.
    MapTexture m_texture;
};

// A sound that belongs to a map, such as birds in a tree or a waterfall.
#pragma once

#include <cstdint>
#include <string>

#include "core/vector.h"
#include "world/objects/game_object.h"

struct RswSound;

// Unseen; plays again and again while the player is near, from the place in its area that is nearest to him.
class CSoundMaker : public CGameObject {
public:
    explicit CSoundMaker(const RswSound& source);

    bool OnProcess() override;

private:
    Vec3 FindNearestPoint(const Vec3& listener) const;

    std::string m_waveName;
    Vec3 m_pos;
    float m_volume;
    float m_halfWidth, m_halfHeight;  // of its area, along x and z
    float m_range;
    std::uint32_t m_cycle;  // milliseconds
    std::uint32_t m_lastPlayTime;
};

// A sound that belongs to a map, such as birds in a tree or a waterfall.
#pragma once

#include <cstdint>
#include <string>

#include "core/vector.h"
#include "world/objects/game_object.h"

struct RswSound;

// Invisible. Plays its sound again and again while the player is near. The sound comes from the point of its
// area that is nearest to the player.
class CSoundMaker : public CGameObject {
public:
    explicit CSoundMaker(const RswSound& source);

    bool OnProcess() override;

private:
    Vec3 FindNearestPoint(const Vec3& listener) const;

    std::string m_waveName;
    Vec3 m_pos;
    float m_volume;
    float m_halfWidth, m_halfHeight;  // Half the size of the sound's area, along x and z.
    float m_range;
    std::uint32_t m_cycle;  // In milliseconds.
    std::uint32_t m_lastPlayTime;
};

// Projectiles, which fly from an attacker to its target. Some monsters have another attack instead: something
// breaks out of the ground at the target. All delays and times are in units of 24 ms.
#pragma once

#include "world/objects/render_object.h"

// Flies from a position to an actor or to another position.
class CArrowEffect : public CRenderObject {
public:
    CArrowEffect(const Vec3& from, int targetId, float delay, int job);
    CArrowEffect(const Vec3& from, const Vec3& to, float delay);

    bool OnProcess() override;

private:
    void StartFlight();

    Vec3 m_startPos, m_endPos;
    Vec3 m_velocity;
    float m_flightTime = 0;
    float m_startDelay;
    int m_targetActorId = 0;  // 0 if the projectile flies to a position.
    int m_tickCount = 0;
};

// Something that breaks out of the ground at the target. Plays its animation once.
class CMandraAttackEffect : public CRenderObject {
public:
    CMandraAttackEffect(int targetId, float delay, int job);

    bool OnProcess() override;

private:
    float m_startDelay;
};

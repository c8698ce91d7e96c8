#include "effect/flat_disc.h"

#include <algorithm>

#include "effect/quads.h"
#include "render/math3d.h"

namespace {

void UpdateFlatDisc(CEffectPrim& prim) {
    prim.FollowMaster();
    if (prim.m_frame == prim.m_altFrame) {
        prim.m_distAccel = prim.m_altAccel;
        prim.m_distSpeed = prim.m_altSpeed;
    }
    prim.m_speed += prim.m_accel;
    prim.m_yawSpeed += prim.m_yawAccel;
    prim.m_distSpeed += prim.m_distAccel;
    prim.m_baseRadiusSpeed += prim.m_baseRadiusAccel;
    prim.m_yaw += prim.m_yawSpeed;
    prim.m_dist += prim.m_distSpeed;
    prim.m_baseRadius += prim.m_baseRadiusSpeed;
    prim.TurnXY();
    prim.Advance(prim.m_speed);
    const bool isFull = (prim.m_flags & kDiscIsFull) != 0;
    prim.m_size = isFull ? prim.m_dist : std::min(prim.m_baseRadius, prim.m_dist);
    prim.UpdateAlpha();
    prim.StepTrail();
}

void DrawFlatDisc(CEffectPrim& prim, const Matrix& view) {
    float u = 0;
    for (const PrimParticle& particle : prim.m_particles) {
        const auto place = [&](float radius, float angle) {
            const int degrees = static_cast<int>(angle);
            Vec3 point;
            point.Transform({CosDeg(degrees) * radius, SinDeg(degrees) * radius, 0}, prim.m_dirMatrix);
            return point + particle.pos;
        };
        const float outer = particle.radius, inner = outer - prim.m_size;
        ForEachSegment(prim.m_segStep, u, [&](float from, float to, float uFrom, float uTo) {
            AddPlainQuad(prim,
                         {{place(inner, from), uFrom, 1},
                          {place(inner, to), uTo, 1},
                          {place(outer, to), uTo, 0},
                          {place(outer, from), uFrom, 0}},
                         particle.argb, prim.Texture(0), view);
        });
    }
}

}  // namespace

constinit const PrimType kFlatDisc{UpdateFlatDisc, DrawFlatDisc};

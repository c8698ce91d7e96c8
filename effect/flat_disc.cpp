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
    prim.m_velocity.Transform({0, 0, prim.m_speed}, prim.m_dirMatrix);
    prim.m_disp += prim.m_velocity;
    prim.m_pos = prim.m_origin + prim.m_disp;
    const bool isFull = (prim.m_flags & kDiscIsFull) != 0;
    prim.m_size = isFull ? prim.m_dist : std::min(prim.m_baseRadius, prim.m_dist);
    prim.UpdateAlpha();
    prim.StepTrail();
}

// The picture shows four segments, then begins again.
void DrawFlatDisc(CEffectPrim& prim, const Matrix& view) {
    constexpr float kFullTurn = 360, kStepU = 0.25f;
    const float step = std::max(prim.m_segStep, 1.0f);
    float u = 0;
    for (const PrimParticle& particle : prim.m_particles) {
        const auto place = [&](float radius, float angle) {
            const int degrees = static_cast<int>(angle);
            Vec3 point;
            point.Transform({CosDeg(degrees) * radius, SinDeg(degrees) * radius, 0}, prim.m_dirMatrix);
            return point + particle.pos;
        };
        const float outer = particle.radius, inner = outer - prim.m_size;
        for (float angle = 0; angle <= kFullTurn - step; angle += step) {
            AddPlainQuad(prim,
                         {{place(inner, angle), u, 1},
                          {place(inner, angle + step), u + kStepU, 1},
                          {place(outer, angle + step), u + kStepU, 0},
                          {place(outer, angle), u, 0}},
                         particle.argb, prim.Texture(0), view);
            u = u + kStepU < 1 ? u + kStepU : 0;
        }
    }
}

}  // namespace

constinit const PrimType kFlatDisc{UpdateFlatDisc, DrawFlatDisc};

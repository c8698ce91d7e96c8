#include "effect/solids/solid_types.h"

#include <algorithm>

#include "render/math3d.h"

namespace {

// ---- Cones

void UpdateConeBand(CEffectPrim& prim) {
    prim.FollowMaster();
    prim.m_speed += prim.m_accel;
    prim.m_heightSpeed += prim.m_heightAccel;
    prim.m_topRadiusSpeed += prim.m_topRadiusAccel;
    prim.m_baseRadiusSpeed += prim.m_baseRadiusAccel;
    prim.m_yawSpeed += prim.m_yawAccel;
    prim.m_pitchSpeed += prim.m_pitchAccel;
    prim.m_yaw += prim.m_yawSpeed;
    prim.m_pitch += prim.m_pitchSpeed;
    prim.TurnXY();
    prim.Advance(-prim.m_speed);
    prim.m_yaw += prim.m_yawSpeed;  // they turn twice as fast as other solids
    prim.m_topRadius += prim.m_topRadiusSpeed;
    prim.m_baseRadius += prim.m_baseRadiusSpeed;
    prim.m_height = std::min(prim.m_height + prim.m_heightSpeed, prim.m_heightMax);
    if ((prim.m_flags & kConeCloses) != 0 && prim.m_frame == prim.m_fadeStart)
        prim.m_topRadiusSpeed = -prim.m_topRadius / static_cast<float>(prim.m_duration - prim.m_frame + 1);
    prim.UpdateAlpha();
    prim.StepTexture();
}

void DrawConeBand(CEffectPrim& prim, const Matrix& view) {
    const auto place = [&](float radius, float height, float angle) {
        const int degrees = static_cast<int>(angle);
        Vec3 point;
        point.Transform({CosDeg(degrees) * radius, -height, SinDeg(degrees) * radius}, prim.m_dirMatrix);
        return point + prim.m_pos;
    };
    float u = 0;
    ForEachSegment(prim.m_segStep, u, [&](float from, float to, float uFrom, float uTo) {
        AddPlainQuad(prim,
                     {{place(prim.m_baseRadius, 0, from), uFrom, 1},
                      {place(prim.m_baseRadius, 0, to), uTo, 1},
                      {place(prim.m_topRadius, prim.m_height, to), uTo, 0},
                      {place(prim.m_topRadius, prim.m_height, from), uFrom, 0}},
                     prim.m_argb, prim.Texture(prim.m_curMotion), view);
    });
}

// ---- Domes

void UpdateDome(CEffectPrim& prim) {
    prim.FollowMaster();
    prim.m_pos = prim.m_origin;
    prim.m_distSpeed += prim.m_distAccel;
    prim.m_dist += prim.m_distSpeed;
    prim.m_yaw += prim.m_yawSpeed;
    prim.UpdateAlpha();
}

void DrawDome(CEffectPrim& prim, const Matrix& view) {
    constexpr int kFullTurn = 360;
    const int step = std::max(static_cast<int>(prim.m_segStep), 1);
    const int yaw = static_cast<int>(prim.m_yaw);
    const auto corner = [&](int latitude, int longitude) {
        const float flat = CosDeg(latitude) * prim.m_dist;
        const int angle = longitude + yaw;
        const Vec3 way{SinDeg(angle) * flat, -SinDeg(latitude) * prim.m_dist, CosDeg(angle) * flat};
        return QuadCorner{prim.m_pos + way, static_cast<float>(longitude) / kFullTurn,
                          static_cast<float>(latitude + 90) / 180};
    };
    for (int latitude = -90; latitude <= 90 - step; latitude += step)
        for (int longitude = 0; longitude <= kFullTurn - step; longitude += step)
            AddPlainQuad(prim,
                         {corner(latitude, longitude), corner(latitude + step, longitude),
                          corner(latitude + step, longitude + step), corner(latitude, longitude + step)},
                         prim.m_argb, prim.Texture(0), view);
}

}  // namespace

constinit const PrimType kConeBand{UpdateConeBand, DrawConeBand};
constinit const PrimType kDome{UpdateDome, DrawDome};

/*
 * Moves and draws two solids that other files launch: a band around an axis and a sphere, both
 * built from flat quads. A launcher starts a primitive with its `PrimType`, stores the duration,
 * the state and the texture in it, and returns it so that the caller can adjust it, for example
 * with a fade. From then on the update function changes position, angles and sizes, and the draw
 * function turns the current values into corners without changing them.
 */
#include "effect/solids/solid_types.h"

#include <algorithm>

#include "render/math3d.h"

namespace {

// ---- Cones

void UpdateCone(CEffectPrim& prim) {
    auto& cone = prim.GetState<Cone>();
    prim.FollowMaster();
    prim.StepSpeed();
    prim.m_yawSpeed += cone.yawAccel;
    prim.m_yaw += prim.m_yawSpeed;
    prim.UpdateDirectionPitchFirst();
    prim.MoveAhead(-prim.m_speed);
    // The yaw changes twice per tick, so cones turn twice as fast as other solids.
    prim.m_yaw += prim.m_yawSpeed;
    for (AnimatedValue* size : {&cone.base, &cone.top, &cone.height}) size->Step(prim.m_frame);
    // Caps only the current height; its speed is left as it is.
    cone.height.now = std::min(cone.height.now, cone.highest);
    // The sizes were already stepped, so the new speed counts from the next tick. With a top of
    // 11, a duration of 60 and a fade from frame 50, the speed is -1, and ten ticks leave a top of
    // 1. The added 1 also avoids dividing by zero if the fade starts in the last frame.
    if (cone.closes && prim.m_frame == prim.m_fadeStart)
        cone.top.speed = -cone.top.now / static_cast<float>(prim.m_duration - prim.m_frame + 1);
    prim.UpdateAlpha();
    prim.StepTexture();
}

void DrawCone(CEffectPrim& prim, const Matrix& view) {
    const auto& cone = prim.GetState<Cone>();
    const float base = cone.base.now, top = cone.top.now, height = cone.height.now;
    const auto place = [&](float radius, float height, float angle) {
        // Cut to whole degrees. Neighboring segments cut their shared edge alike, so no gap opens
        // between them.
        const int degrees = static_cast<int>(angle);
        Vec3 point;
        point.Transform({CosDeg(degrees) * radius, -height, SinDeg(degrees) * radius}, prim.m_dirMatrix);
        return point + prim.m_pos;
    };
    ForEachSegment(cone.segmentStep, [&](float from, float to, float uFrom, float uTo) {
        AddPlainQuad(prim,
                     {{place(base, 0, from), uFrom, 1},
                      {place(base, 0, to), uTo, 1},
                      {place(top, height, to), uTo, 0},
                      {place(top, height, from), uFrom, 0}},
                     prim.m_argb, prim.GetTexture(prim.m_curMotion), view);
    });
}

constexpr PrimType kCone{UpdateCone, DrawCone};

// ---- Domes

struct Dome {
    AnimatedValue radius;
};

void UpdateDome(CEffectPrim& prim) {
    prim.FollowMaster();
    prim.m_pos = prim.m_origin;
    prim.GetState<Dome>().radius.Step(prim.m_frame);
    prim.m_yaw += prim.m_yawSpeed;
    prim.UpdateAlpha();
}

// Five bands of ten quads. At the poles `flat` is 0, so the quads there shrink to triangles.
// `kStep` must divide both 180 and 360, or the sphere would stay open.
void DrawDome(CEffectPrim& prim, const Matrix& view) {
    constexpr int kFullTurn = 360, kStep = 36;
    const float radius = prim.GetState<Dome>().radius.now;
    const int yaw = static_cast<int>(prim.m_yaw);
    const auto corner = [&](int latitude, int longitude) {
        const float flat = CosDeg(latitude) * radius;
        // The yaw turns the corner but not its texture coordinate, so the texture turns with the
        // sphere.
        const int angle = longitude + yaw;
        const Vec3 way{SinDeg(angle) * flat, -SinDeg(latitude) * radius, CosDeg(angle) * flat};
        return QuadCorner{prim.m_pos + way, static_cast<float>(longitude) / kFullTurn,
                          static_cast<float>(latitude + 90) / 180};
    };
    for (int latitude = -90; latitude <= 90 - kStep; latitude += kStep)
        for (int longitude = 0; longitude <= kFullTurn - kStep; longitude += kStep)
            AddPlainQuad(prim,
                         {corner(latitude, longitude), corner(latitude + kStep, longitude),
                          corner(latitude + kStep, longitude + kStep), corner(latitude, longitude + kStep)},
                         prim.m_argb, prim.GetTexture(0), view);
}

constexpr PrimType kDome{UpdateDome, DrawDome};

}  // namespace

CEffectPrim& LaunchCone(CVexEffect& fx, const char* texture, int ticks, const Cone& cone) {
    CEffectPrim& prim = LaunchPrim(fx, kCone);
    // Set before returning, because `FadeOutOverLastFraction` computes the length of the fade from
    // it.
    prim.m_duration = ticks;
    prim.GetState<Cone>() = cone;
    prim.SetTexture(texture);
    return prim;
}

CEffectPrim& LaunchDome(CVexEffect& fx, const char* texture, int ticks, const AnimatedValue& radius) {
    CEffectPrim& prim = LaunchPrim(fx, kDome);
    prim.m_duration = ticks;
    prim.GetState<Dome>() = {radius};
    prim.SetTexture(texture);
    return prim;
}

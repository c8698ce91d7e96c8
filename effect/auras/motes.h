// Motes: small lights that always face the camera and drift about. Fireflies and spray are motes, too.
#pragma once

#include <array>
#include <ranges>

#include "effect/billboards.h"
#include "effect/effect_helpers.h"

inline constexpr int kMotesPerGroup = 4;  // Each mote of a group drifts in another direction.

struct Mote {
    Vec3 place;  // Relative to `CEffectPrim::m_pos`.
    Swing x, z;  // The sines of these two angles say how far the mote drifts along x and z.
};
inline Vec3 GetDrift(const Mote& mote, int number) {
    constexpr Vec3 kWays[kMotesPerGroup] = {{1, 0, 1}, {-1, 0, -1}, {1, 0, -1}, {-1, 0, 1}};
    return {kWays[number].x * mote.x.GetSine(), 0, kWays[number].z * mote.z.GetSine()};
}

// Up to four groups of motes. Types that need more fields for each mote derive from `Mote`.
template <typename AnyMote>
struct Swarm {
    int groupCount = 4;  // How many groups are used.
    float size = 0;      // Half of each mote's diagonal.
    std::array<std::array<AnyMote, kMotesPerGroup>, 4> motes;

    auto GetUsedGroups() { return motes | std::views::take(groupCount); }
    auto GetAllMotes() { return motes | std::views::join; }
};

template <typename AnyMote>
void SetRandomAngles(std::array<AnyMote, kMotesPerGroup>& four) {
    const auto angle = [] { return static_cast<float>(Random(360)); };
    for (AnyMote& mote : four) {
        mote.x = {angle(), angle()};
        mote.z = {angle(), angle()};
    }
}

// Calls `step` for each mote, with the direction in which it drifts (see `GetDrift`). Before that, changes
// the two angles of each mote that set this direction: they grow by `rise` or shrink by `fall` degrees per
// tick.
template <typename AnyMote, typename Step>
void MoveMotes(Swarm<AnyMote>& swarm, const Step& step, float rise = 3, float fall = 2) {
    for (auto& four : swarm.GetUsedGroups()) {
        for (AnyMote& mote : four) {
            UpdateSwing(mote.x, rise, fall);
            UpdateSwing(mote.z, rise, fall);
        }
        for (int i = 0; i < kMotesPerGroup; ++i) step(four[i], GetDrift(four[i], i));
    }
}

// Draws billboards of one size.
class MoteDrawer {
public:
    MoteDrawer(const CEffectPrim& prim, const Matrix& view, float halfDiagonal) : m_prim(prim), m_view(view) {
        constexpr int kUpright = 45;
        MakeSquare(m_corner, halfDiagonal, kUpright);
        const CameraAngles camera = GetCameraAngles();
        RotateVectors(m_corner, camera.yaw, camera.pitch);
    }
    void Add(const Vec3& place, int alpha, const RgbColor& color, int texture = 0,
             bool isMirrored = false) const {
        if (alpha <= 0) return;
        PrimQuad quad{.alpha = alpha, .color = color, .texture = texture};
        for (int i = 0; i < 4; ++i) quad.corner[i] = m_corner[isMirrored ? i ^ 1 : i] + place;
        AddQuad(m_prim, quad, m_view);
    }

    float GetLowerEdge() const { return m_corner[0].y; }  // Relative to the billboard's centre.

private:
    const CEffectPrim& m_prim;
    const Matrix& m_view;
    Vec3 m_corner[4];
};

// Draws the motes. `alpha` is called with each mote and the y of its lower edge, and returns the mote's
// alpha. Each mote is drawn `times` times: drawn twice, it is twice as bright.
template <typename AnyMote, typename Alpha>
void DrawMotes(const CEffectPrim& prim, Swarm<AnyMote>& swarm, const Matrix& view, const Alpha& alpha,
               int times = 1) {
    const MoteDrawer square(prim, view, swarm.size);
    for (const AnyMote& mote : swarm.GetUsedGroups() | std::views::join) {
        const int shown = static_cast<int>(alpha(mote, mote.place.y + square.GetLowerEdge()));
        for (int time = 0; time < times; ++time)
            square.Add(mote.place, shown, {prim.m_red, prim.m_green, prim.m_blue});
    }
}

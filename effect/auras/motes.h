// Small squares of light that face the camera and drift about: motes, fireflies, spray.
#pragma once

#include <array>
#include <ranges>

#include "effect/facing_squares.h"
#include "effect/fx.h"

inline constexpr int kMotes = 4;  // drift together, each another way

struct Mote {
    Vec3 place;  // from the element
    Swing x, z;  // along their sines it drifts
};
inline Vec3 GetDrift(const Mote& mote, int number) {
    constexpr Vec3 kWays[kMotes] = {{1, 0, 1}, {-1, 0, -1}, {1, 0, -1}, {-1, 0, 1}};
    return {kWays[number].x * mote.x.Sine(), 0, kWays[number].z * mote.z.Sine()};
}

// Up to sixteen motes, of a type that derives from `Mote` if it knows more of them.
template <typename AnyMote>
struct Swarm {
    int fours = 4;   // in use
    float size = 0;  // half the diagonal of each mote
    std::array<std::array<AnyMote, kMotes>, 4> motes;

    auto InUse() { return motes | std::views::take(fours); }
    auto All() { return motes | std::views::join; }
};

template <typename AnyMote>
void SetRandomAngles(std::array<AnyMote, kMotes>& four) {
    const auto angle = [] { return static_cast<float>(Random(360)); };
    for (AnyMote& mote : four) {
        mote.x = {angle(), angle()};
        mote.z = {angle(), angle()};
    }
}

// `step` gets each mote and its drift.
template <typename AnyMote, typename Step>
void MoveMotes(Swarm<AnyMote>& swarm, const Step& step, float rise = 3, float fall = 2) {
    for (auto& four : swarm.InUse()) {
        for (AnyMote& mote : four) {
            Wander(mote.x, rise, fall);
            Wander(mote.z, rise, fall);
        }
        for (int i = 0; i < kMotes; ++i) step(four[i], GetDrift(four[i], i));
    }
}

// Draws squares of one size.
class MoteSquare {
public:
    MoteSquare(const CEffectPrim& prim, const Matrix& view, float halfDiagonal) : m_prim(prim), m_view(view) {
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

    float LowerEdge() const { return m_corner[0].y; }  // from its middle

private:
    const CEffectPrim& m_prim;
    const Matrix& m_view;
    Vec3 m_corner[4];
};

// What `alpha` tells for each mote and the y of its lower edge; 0 hides it. Twice as bright is drawn twice.
template <typename AnyMote, typename Alpha>
void DrawMotes(const CEffectPrim& prim, Swarm<AnyMote>& swarm, const Matrix& view, const Alpha& alpha,
               int times = 1) {
    const MoteSquare square(prim, view, swarm.size);
    for (const AnyMote& mote : swarm.InUse() | std::views::join) {
        const int shown = static_cast<int>(alpha(mote, mote.place.y + square.LowerEdge()));
        for (int time = 0; time < times; ++time)
            square.Add(mote.place, shown, {prim.m_red, prim.m_green, prim.m_blue});
    }
}

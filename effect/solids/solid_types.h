// The solids that several files of this folder launch.
#pragma once

#include "effect/fx.h"

// A band around an axis, from `m_baseRadius` to `m_topRadius`, `m_height` above it: a cylinder, a cone, a
// ring. With `m_pitch` -90 it stands upright.
extern const PrimType kConeBand;
inline constexpr std::uint32_t kConeCloses = 0x1;  // its top narrows to nothing while it fades

// A ball of radius `m_dist` around its effect.
extern const PrimType kDome;

inline void FadeOverLast(CEffectPrim& prim, int part) { prim.FadeOut(prim.m_duration / part); }
inline void SetRadius(CEffectPrim& band, float radius) { band.m_baseRadius = band.m_topRadius = radius; }

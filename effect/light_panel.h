// A glowing rectangle that flies through the world along its direction: arrows, cards, pillars, streaks. It
// shows its textures one after the other.
#pragma once

#include "effect/effect_prim.h"

struct LightPanel {
    AnimatedValue width, height;  // From the centre to the edge.
    // `m_yaw` and `m_spin` turn a `kLightPanel`, unless `facesCamera` is set. `kCrossedPanels` uses none of
    // the following fields except `stopsAtTarget`.
    bool facesCamera = false;
    bool isUpperHalf = false;
    bool stopsAtTarget = false;
    float vTop = 0;  // The texture coordinate of the upper edge.
    Matrix turn{};   // The current rotation.
};
extern const PrimType kLightPanel;
// Two panels that cross at right angles, along the element's direction.
extern const PrimType kCrossedPanels;

// For types that build on these panels
void UpdatePanel(CEffectPrim& prim);
void DrawPanel(CEffectPrim& prim, const Matrix& view);
void DrawCrossedPanels(CEffectPrim& prim, const Matrix& view);

// Launches a pillar of light, made of two crossed panels, at a random position around the effect. The
// distance from the effect is `nearest` to `nearest` + `spread` - 1 units. The pillar moves straight up or
// down.
enum PillarDirection : int { kPillarRises = 90, kPillarSinks = -90 };
CEffectPrim& LaunchPillar(CVexEffect& fx, int ticks, int nearest, int spread,
                          PillarDirection way = kPillarRises);

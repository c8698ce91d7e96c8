// A lit rectangle that flies through the world along its direction: arrows, cards, pillars, streaks. It shows
// its pictures one after the other.
#pragma once

#include "effect/element.h"

struct LightPanel {
    Changing width, height;  // from its middle
    // These only of a plain one, which is turned by `m_yaw` and `m_spin`:
    bool facesCamera = false;
    bool isUpperHalf = false;
    bool stopsAtTarget = false;
    float vTop = 0;  // where its picture begins
    Matrix turn{};   // as it is turned now
};
extern const PrimType kLightPanel;
extern const PrimType kCrossedPanels;  // two at right angles, along its direction

// For types that do something more
void UpdatePanel(CEffectPrim& prim);
void DrawPanel(CEffectPrim& prim, const Matrix& view);
void DrawCrossedPanels(CEffectPrim& prim, const Matrix& view);

// An upright light of crossed panels somewhere around the effect, `nearest` to `nearest` + `spread` - 1 units
// away. It moves up or down along its own direction.
enum PillarWay : int { kPillarRises = 90, kPillarSinks = -90 };
CEffectPrim& LaunchPillar(CVexEffect& fx, int ticks, int nearest, int spread, PillarWay way = kPillarRises);

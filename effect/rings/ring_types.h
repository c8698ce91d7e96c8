// Kinds of rings that several files of this folder launch, and the steps that their bands share.
#pragma once

#include "effect/facing_squares.h"
#include "effect/ring_bands.h"

// --- Columns of bands that stand or lean. `RingBand::mode` tells how each moves.
enum BandMotion : int {
    kBandWaves = 0,
    kBandRises = 1,  // and turns, as all but the first one
    kBandFlashes = 2,
    kBandRisesSoftly = 3,
};
void LaunchColumn(CVexEffect& fx, const char* texture, RingPreset color,
                  std::initializer_list<RingBand> bands);

// --- Ripples on the ground, one after the other. `m_subCounter` tells which.
enum RippleKind : int {
    kRipplesLast = 0,
    kRipplesEndSoon = 1,
    kRipplesClose = 3,  // inwards
    kRipplesFaint = 4,
};
void LaunchRipples(CVexEffect& fx, const char* texture, RingPreset color, RippleKind kind);

// --- Bands that swell while they tip over, and begin again
struct Swelling {
    float grows;           // a tick
    float fullRadius;      // beyond it they fade
    float startRadius;     // of the next round
    int appears, fades;    // alpha a tick
    int mostAlpha = 1000;  // brighter than bright: they fade later
};
void SwellBand(PrimShapeBlock& block, const Swelling& way, int startTilt = 74, bool isLastRound = false);

void StepStandingBands(CEffectPrim& prim);
void DrawCoarseRings(CEffectPrim& prim, const Matrix& view);  // in ten segments; `vecA` turns with the camera

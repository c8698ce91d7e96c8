// Kinds of rings that several files of this folder launch, and the steps that their bands share.
#pragma once

#include "effect/billboards.h"
#include "effect/ring_bands.h"

// --- Columns of bands that stand or lean
enum BandMotion : int {
    kBandWaves = 0,
    kBandRises = 1,  // and turns, as all but the first one
    kBandFlashes = 2,
    kBandRisesSoftly = 3,
};
struct ColumnBand : AnimatedBand {
    BandMotion motion = kBandWaves;
};
void StepColumn(CEffectPrim& prim);
void LaunchColumn(CVexEffect& fx, const char* texture, RingPreset color,
                  std::initializer_list<RingBand> bands, BandMotion motion = kBandWaves);

// --- Ripples on the ground, one after the other
enum RippleKind : int {
    kRipplesLast = 0,
    kRipplesEndSoon = 1,
    kRipplesClose = 3,  // inwards
    kRipplesFaint = 4,
};
void LaunchRipples(CVexEffect& fx, const char* texture, RingPreset color, RippleKind kind);

// --- Bands that swell while they tip over, and begin again
struct SwellLook {
    float grows;           // a tick
    float fullRadius;      // beyond it they fade
    float startRadius;     // of the next round
    int appears, fades;    // alpha a tick
    int mostAlpha = 1000;  // brighter than bright: they fade later
};
void SwellBand(AnimatedBand& band, const SwellLook& way, int startTilt = 74, bool isLastRound = false);

// --- Bands of ten segments. `m_offset` turns with the camera.
void AddCoarseBand(const CEffectPrim& prim, const AnimatedBand& band, const Matrix& view);
template <typename Part>
void DrawCoarseBands(CEffectPrim& prim, const Matrix& view) {
    for (const AnimatedBand& band : prim.Parts<Part>()) AddCoarseBand(prim, band, view);
}

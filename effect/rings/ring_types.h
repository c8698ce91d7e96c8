// Types of rings that several files of this folder launch, and functions that update their bands.
#pragma once

#include "effect/billboards.h"
#include "effect/ring_bands.h"

// --- Columns of bands that stand or lean
enum BandMotion : int {
    kBandWaves = 0,
    kBandRises = 1,  // This motion and the following ones also turn the band.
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
    kRipplesClose = 3,  // The ripples move inwards.
    kRipplesFaint = 4,
};
void LaunchRipples(CVexEffect& fx, const char* texture, RingPreset color, RippleKind kind);

// --- Bands that grow while they tip over, then start again
struct SwellLook {
    float grows;         // Per tick.
    float fullRadius;    // Beyond this radius, the band fades out.
    float startRadius;   // The radius with which the band starts again.
    int appears, fades;  // The alpha gained and lost per tick.
    // The limit for the alpha. If it is above 255, the band stays bright for longer.
    int mostAlpha = 1000;
};
void SwellBand(AnimatedBand& band, const SwellLook& way, int startTilt = 74, bool isLastRound = false);

// --- Bands of ten segments. The element's `m_offset` turns with the camera.
void AddCoarseBand(const CEffectPrim& prim, const AnimatedBand& band, const Matrix& view);
template <typename Part>
void DrawCoarseBands(CEffectPrim& prim, const Matrix& view) {
    for (const AnimatedBand& band : prim.Parts<Part>()) AddCoarseBand(prim, band, view);
}

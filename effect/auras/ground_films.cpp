// Moving pictures at the owner's feet.
#include "effect/auras/auras.h"
#include "effect/facing_squares.h"
#include "render/math3d.h"

namespace {

constexpr int kFullAlpha = 255;

// Uses the prim's first shape block as its state: `startAngle` is the current direction, and
// `tilt` is the phase of the swelling in degrees. A radius of 18 varies between 14.4 and 18.
void AddGroundPicture(const CEffectPrim& prim, int texture, int alpha, QuadBlend blend, const Matrix& view) {
    const PrimShapeBlock& block = std::as_const(prim.m_shape)[0];
    PrimQuad quad{.alpha = alpha, .color = {}, .blend = blend, .texture = texture};
    MakeSquare(quad.corner, block.radius * (0.9f + 0.1f * SinDeg(block.tilt)), block.startAngle, -2);
    AddQuad(prim, quad, view);
}

// Replaces unusable parameters one by one: a radius of 3 becomes 20 while a valid angle of 90
// beside it is kept. An angle of exactly 360 counts as invalid and becomes 45.
void TakeSizeAndDirection(const CVexEffect& fx, PrimShapeBlock& block) {
    constexpr float kLeastRadius = 5, kUsualRadius = 20, kUsualAngle = 45;
    const float radius = fx.m_params[0], angle = fx.m_params[1];
    block.radius = radius >= kLeastRadius ? radius : kUsualRadius;
    block.startAngle = static_cast<int>(angle >= 0 && angle < 360 ? angle : kUsualAngle);
}

// ---- Films

void UpdateStillFilm(CEffectPrim& prim) { prim.StepTexture(); }
// The picture turns fully in 60 ticks and swells once in 120, so both motions line up again every
// 120 ticks.
void UpdateTurningFilm(CEffectPrim& prim) {
    Turn(prim.m_shape[0].startAngle, 6);
    Turn(prim.m_shape[0].tilt, 3);
    prim.StepTexture();
}
template <QuadBlend kBlend>
void DrawFilm(CEffectPrim& prim, const Matrix& view) {
    constexpr int kAlpha = 200;
    // `StepTexture` runs in the update functions, so drawing only reads the current picture's
    // index.
    AddGroundPicture(prim, prim.m_curMotion, kAlpha, kBlend, view);
}
constexpr PrimType kStillFilm{UpdateStillFilm, DrawFilm<kCover>, true};
constexpr PrimType kTurningFilm{UpdateTurningFilm, DrawFilm<kAddLight>, true};

// ---- Two pictures that trade places

void UpdateCompass(CEffectPrim& prim) { ++prim.m_shape[0].counter; }
void DrawCompass(CEffectPrim& prim, const Matrix& view) {
    constexpr int kChange = 128;  // ticks
    // The fade runs on the block's own counter, so it depends on `UpdateCompass` running in each
    // tick. A full cycle takes 256 ticks.
    const int phase = 2 * (std::as_const(prim.m_shape)[0].counter % (2 * kChange));
    // At counter 64 the first picture has alpha 128 and the second 127. At 192 the phase is 384,
    // which folds back to 127.
    const int alpha = phase > kFullAlpha ? 2 * kFullAlpha + 1 - phase : phase;
    AddGroundPicture(prim, 0, alpha, kCover, view);
    AddGroundPicture(prim, 1, kFullAlpha - alpha, kCover, view);
}
constexpr PrimType kCompass{UpdateCompass, DrawCompass, true};

}  // namespace

void PlayOnGround(CVexEffect& fx, const GroundFilm& film, int startAngle) {
    CEffectPrim* prim = LaunchGlow(fx, 0, film.isStill ? kStillFilm : kTurningFilm, {});
    if (prim == nullptr) return;
    prim->SetTextureSeries(film.pictures, film.first, film.last);
    PrimShapeBlock& block = prim->m_shape[0];
    // These values are starting points. For a still film, `TakeSizeAndDirection` overwrites radius
    // and angle below and must therefore stay last.
    block.radius = 18;
    block.startAngle = startAngle;
    block.tilt = Random(360);
    if (film.isStill) TakeSizeAndDirection(fx, block);
}

void CompassDisc(CVexEffect& fx, const char* texture, const char* otherTexture) {
    CEffectPrim* prim = LaunchGlow(fx, 0, kCompass, {texture, otherTexture});
    if (prim == nullptr) return;
    TakeSizeAndDirection(fx, prim->m_shape[0]);
    // The compass never advances `tilt`, so this picks a lasting size rather than a moving phase.
    prim->m_shape[0].tilt = Random(360);
}

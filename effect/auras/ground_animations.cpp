// Animated images at the owner's feet.
#include "effect/auras/auras.h"
#include "effect/billboards.h"
#include "render/math3d.h"

namespace {

constexpr int kFullAlpha = 255;

// `AddGroundImage` unpacks these fields by position, so a new or moved field must be matched
// there.
struct GroundImage {
    float radius = 18;  // Half of the diagonal.
    int turn = 0;       // In degrees.
    int breath = 0;     // The phase of the swelling and shrinking, in degrees.
};

// `texture` is an index into the prim's textures. The sine scales the radius between 0.8 and 1: a
// radius of 20 swings between 16 and 20.
void AddGroundImage(CEffectPrim& prim, int texture, int alpha, QuadBlend blend, const Matrix& view) {
    const auto& [radius, turn, breath] = prim.GetState<GroundImage>();
    PrimQuad quad{.alpha = alpha, .color = {}, .blend = blend, .texture = texture};
    MakeSquare(quad.corner, radius * (0.9f + 0.1f * SinDeg(breath)), turn, -2);
    AddQuad(prim, quad, view);
}

// Takes the radius and angle from the effect's parameters. A radius below 5 becomes 20, and an
// angle outside 0 to 359 becomes 45, so parameters of 0 and 0 give radius 20 and angle 0.
void ReadSizeAndDirection(const CVexEffect& fx, GroundImage& picture) {
    constexpr float kLeastRadius = 5, kUsualRadius = 20, kUsualAngle = 45;
    const float radius = fx.m_params[0], angle = fx.m_params[1];
    picture.radius = radius >= kLeastRadius ? radius : kUsualRadius;
    picture.turn = static_cast<int>(angle >= 0 && angle < 360 ? angle : kUsualAngle);
}

// ---- Animations

void UpdateStillAnimation(CEffectPrim& prim) { prim.StepTexture(); }
// One turn takes 60 ticks, and one swelling and shrinking 120.
void UpdateTurningAnimation(CEffectPrim& prim) {
    auto& film = prim.GetState<GroundImage>();
    Turn(film.turn, 6);
    Turn(film.breath, 3);
    prim.StepTexture();
}
template <QuadBlend kBlend>
void DrawGroundAnimation(CEffectPrim& prim, const Matrix& view) {
    constexpr int kAlpha = 200;
    AddGroundImage(prim, prim.m_curMotion, kAlpha, kBlend, view);
}
constexpr PrimType kStillAnimation{UpdateStillAnimation, DrawGroundAnimation<kCover>, true};
constexpr PrimType kTurningAnimation{UpdateTurningAnimation, DrawGroundAnimation<kAddLight>, true};

// ---- A compass: two images that fade into each other

void DrawCompass(CEffectPrim& prim, const Matrix& view) {
    constexpr int kChange = 128;  // Ticks until the first image has changed into the second one.
    const int phase = 2 * (prim.m_frame % (2 * kChange));
    // Folds the rising phase back down: tick 127 gives 254, tick 128 gives 511 - 256 = 255, and
    // tick 255 gives 1. The two alphas always add up to 255.
    const int alpha = phase > kFullAlpha ? 2 * kFullAlpha + 1 - phase : phase;
    AddGroundImage(prim, 0, alpha, kCover, view);
    AddGroundImage(prim, 1, kFullAlpha - alpha, kCover, view);
}
// Needs no update function, because the fade follows from `m_frame` alone.
constexpr PrimType kCompass{nullptr, DrawCompass, true};

}  // namespace

void ShowGroundAnimation(CVexEffect& fx, const GroundAnimation& film, int startAngle) {
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, film.isStill ? kStillAnimation : kTurningAnimation, {});
    if (prim == nullptr) return;
    prim->SetTextureSeries(film.pictures, film.first, film.last);
    auto& picture = prim->GetState<GroundImage>();
    picture.turn = startAngle;
    picture.breath = Random(360);
    // Must come after `turn` is set, as it replaces it: `startAngle` counts only for turning
    // animations. Still ones never change `breath`, so its random value just fixes their size.
    if (film.isStill) ReadSizeAndDirection(fx, picture);
}

void ShowCompassDisc(CVexEffect& fx, const char* texture, const char* otherTexture) {
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kCompass, {texture, otherTexture});
    if (prim == nullptr) return;
    auto& picture = prim->GetState<GroundImage>();
    ReadSizeAndDirection(fx, picture);
    // Nothing advances this phase later, so each compass keeps a random size between 80 and 100
    // percent of its radius.
    picture.breath = Random(360);
}

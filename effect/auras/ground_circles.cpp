// Marks and circles that lie flat at the owner's feet.
#include <cmath>

#include "effect/auras/auras.h"
#include "effect/billboards.h"
#include "effect/ground_squares.h"
#include "world/objects/ground_decal.h"

// ---- Magic circles

namespace {

// The direction is a template argument, so each `PrimType` gets its own plain function and the
// square need not store a speed. At one degree per tick, a round takes 360 ticks.
template <int kTurn>
void UpdateMagicCircle(CEffectPrim& prim) {
    Turn(prim.Parts<GroundSquare>()[0].turn, kTurn);
}
constexpr PrimType kCircle{UpdateMagicCircle<1>, DrawGroundSquares<GroundSquare>, true};
constexpr PrimType kBackwardCircle{UpdateMagicCircle<-1>, DrawGroundSquares<GroundSquare>, true};

}  // namespace

void ShowMagicCircle(CVexEffect& fx, const char* texture, const MagicCircleLook& look) {
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, look.turnsBack ? kBackwardCircle : kCircle, {texture});
    if (prim == nullptr) return;
    // The effect's first parameter replaces the radius only if the look allows it and the value is
    // above zero. The height is negated because negative y is up.
    prim->Parts<GroundSquare>()[0] = {
        .color = look.color,
        .alpha = look.alpha,
        .radius = look.isSized && fx.m_params[0] > 0 ? fx.m_params[0] : look.radius,
        .turn = look.startAngle,
        .y = -look.height};
}

// ---- Halos

namespace {

// Each square swells and shrinks once in 120 ticks. Near the end of the effect, 25 steps of 8 take
// up to 200 off the alpha, which stops at 0.
void UpdateHalo(CEffectPrim& prim) {
    constexpr int kFadeOutTicks = 25;
    for (GroundSquare& halo : prim.Parts<GroundSquare>()) {
        Turn(halo.breath, 3);
        if (prim.m_frame >= prim.m_duration - kFadeOutTicks) halo.alpha = std::max(halo.alpha - 8, 0);
    }
}
constexpr PrimType kHalo{UpdateHalo, DrawGroundSquares<GroundSquare>, true};

}  // namespace

void ShowHalo(CVexEffect& fx, const char* texture, const HaloLook& look) {
    RestartAtEnd(fx);
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kHalo, {texture});
    if (prim == nullptr) return;
    // Both squares share one texture. They are turned 23 degrees apart and breathe in opposite
    // phases, so one is largest when the other is smallest.
    for (int i = 0; i < 2; ++i)
        prim->Parts<GroundSquare>()[i] = {.color = look.color,
                                          .alpha = look.alpha,
                                          .radius = look.radius,
                                          .turn = 23 * i,
                                          .breath = 180 * i,
                                          .y = -1};
}

// ---- Marks

namespace {

// Keeps the speeds beside the square, since `UpdateFloorMark` has no access to the look that was
// passed at launch. `ShowFloorMark` fills the struct by position: first the base, then the turn
// speed, then the breath speed.
struct Mark : GroundSquare {
    // In degrees per tick. `breathSpeed` is the speed of the swelling and shrinking.
    int turnSpeed = 0, breathSpeed = 0;
};

void UpdateFloorMark(CEffectPrim& prim) {
    Mark& mark = prim.Parts<Mark>()[0];
    Turn(mark.turn, mark.turnSpeed);
    Turn(mark.breath, mark.breathSpeed);
}
constexpr PrimType kFloorMark{UpdateFloorMark, DrawGroundSquares<Mark>, true};

// Takes 1 off the alpha in every second tick, so the starting value of 150 lasts about 300 ticks.
void UpdateFootprint(CEffectPrim& prim) {
    int& alpha = prim.Parts<GroundSquare>()[0].alpha;
    if (prim.m_frame % 2 == 0) alpha = std::max(alpha - 1, 0);
}
constexpr PrimType kFootprint{UpdateFootprint, DrawGroundSquares<GroundSquare>, true};

}  // namespace

void ShowFloorMark(CVexEffect& fx, const char* texture, const FloorMarkLook& look) {
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kFloorMark, {texture});
    if (prim == nullptr) return;
    prim->Parts<Mark>()[0] = {{.color = look.color,
                               .alpha = look.alpha,
                               .radius = look.radius,
                               .turn = look.startAngle,
                               .breath = Random(360),
                               .y = -2},
                              look.turn,
                              look.breath};
}

void ShowFootprint(CVexEffect& fx, const char* texture, bool isGlowing) {
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kFootprint, {texture});
    if (prim == nullptr) return;
    // Replaces the flags that the prim got at launch, so it has to follow the null check.
    prim->m_renderFlags = kRenderBlended | kRenderGround;
    const GroundColor color = isGlowing ? GroundColor{.times = 2} : GroundColor{.blend = kCover};
    // The owner's rotation is read once. The print keeps that direction when the owner turns
    // later.
    prim->Parts<GroundSquare>()[0] = {.color = color,
                                      .alpha = 150,
                                      .radius = isGlowing ? 6.0f : 5.0f,
                                      .turn = static_cast<int>(fx.m_owner->m_rotation),
                                      .y = -0.2f};
}

// ---- A target mark on the ground

namespace {

void DrawMagicTarget(CEffectPrim& prim, const Matrix& view) {
    constexpr std::uint32_t kColor = 0xaa9999ff, kPale = 0x559999ff;
    constexpr float kSmaller = 0.1f;
    // The mark turns one degree per tick. Subtracting `behind` adjusts the angle to the moment of
    // drawing, as drawing does not coincide with ticks.
    const float degrees = static_cast<float>(prim.m_frame % 360) - GetFrameTiming().behind;
    const float angle = degrees * kPi / 180;
    // The same angle drives the turning and the size: `shrink` is 2 at 90 degrees and 1 at 270, so
    // the mark pulses once per turn.
    GroundDecal picture{.centre = ConvertToCell(prim.m_pos.x, prim.m_pos.z),
                        .size = 7,
                        .angle = angle,
                        .shrink = 1.5f + 0.5f * std::sin(angle),
                        .color = kColor};
    RenderGroundDecal(view, picture, prim.GetTexture(0));
    // Draws the decal a second time with a slightly higher `shrink` and half the top colour byte,
    // 0x55 instead of 0xaa. `picture` is reused, so the first drawing must be done before these
    // changes.
    picture.shrink += kSmaller;
    picture.color = kPale;
    RenderGroundDecal(view, picture, prim.GetTexture(0));
}
// Has no update function: `DrawMagicTarget` derives everything from the frame number and the
// timing.
constexpr PrimType kMagicTarget{nullptr, DrawMagicTarget};

}  // namespace

void ShowMagicTarget(CVexEffect& fx) {
    LaunchOnOwnerAtFrame(fx, 0, kMagicTarget, {"effect\\magic_target.tga"});
}

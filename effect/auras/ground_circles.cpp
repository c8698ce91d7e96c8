// Marks and circles that lie flat at the owner's feet.
#include "effect/auras/auras.h"
#include "effect/facing_squares.h"
#include "effect/ground_squares.h"
#include "render/math3d.h"
#include "world/objects/ground_picture.h"

// ---- Magic circles

namespace {

template <int kTurn>
void UpdateMagicCircle(CEffectPrim& prim) {
    Turn(prim.m_shape[0].startAngle, kTurn);
}
constexpr PrimType kCircle{UpdateMagicCircle<1>, DrawFlatSquares, true};
constexpr PrimType kBackwardCircle{UpdateMagicCircle<-1>, DrawFlatSquares, true};

}  // namespace

void MagicCircle(CVexEffect& fx, const char* texture, const MagicCircleLook& look) {
    CEffectPrim* prim = LaunchGlow(fx, 0, look.turnsBack ? kBackwardCircle : kCircle, {texture});
    if (prim == nullptr) return;
    prim->m_size = static_cast<float>(look.color);
    PrimShapeBlock& circle = prim->m_shape[0];
    circle.kind = 1;
    circle.radius = look.isSized && fx.m_params[0] > 0 ? fx.m_params[0] : look.radius;
    circle.startAngle = look.startAngle;
    circle.alpha = look.alpha;
    circle.point[0] = -look.height;
}

// ---- Halos

namespace {

void UpdateHalo(CEffectPrim& prim) {
    constexpr int kGoes = 25;
    for (int i = 0; i < 2; ++i) {
        PrimShapeBlock& halo = prim.m_shape[i];
        Turn(halo.tilt, 3);
        if (++halo.counter > prim.m_duration - kGoes) halo.alpha = std::max(halo.alpha - 8, 0);
    }
}
constexpr PrimType kHalo{UpdateHalo, DrawFlatSquares, true};

}  // namespace

void Halo(CVexEffect& fx, const char* texture, const HaloLook& look) {
    BeginAgainAtEnd(fx);
    CEffectPrim* prim = LaunchGlow(fx, 0, kHalo, {texture});
    if (prim == nullptr) return;
    prim->m_size = static_cast<float>(look.color);
    for (int i = 0; i < 2; ++i) {
        PrimShapeBlock& halo = prim->m_shape[i];
        halo.kind = 1;
        halo.radius = look.radius;
        halo.tilt = 180 * i;
        halo.alpha = look.alpha;
        halo.point[0] = -1;
    }
}

// ---- Marks

namespace {

// `arc` is its turn a tick, `mode` its breath.
void UpdateFloorMark(CEffectPrim& prim) {
    PrimShapeBlock& mark = prim.m_shape[0];
    Turn(mark.startAngle, mark.arc);
    Turn(mark.tilt, mark.mode);
}
constexpr PrimType kFloorMark{UpdateFloorMark, DrawFlatSquares, true};

void UpdateFootprint(CEffectPrim& prim) {
    PrimShapeBlock& print = prim.m_shape[0];
    if (++print.counter % 2 != 0) print.alpha = std::max(print.alpha - 1, 0);
}
constexpr PrimType kFootprint{UpdateFootprint, DrawFlatSquares, true};

}  // namespace

void FloorMark(CVexEffect& fx, const char* texture, const FloorMarkLook& look) {
    constexpr float kDrawnTurning = 4;
    CEffectPrim* prim = LaunchGlow(fx, 0, kFloorMark, {texture});
    if (prim == nullptr) return;
    prim->m_size = static_cast<float>(look.color);
    PrimShapeBlock& mark = prim->m_shape[0];
    mark.kind = 1;
    mark.radius = look.radius;
    mark.startAngle = look.startAngle;
    mark.alpha = look.alpha;
    mark.tilt = Random(360);
    mark.arc = look.turn;
    mark.mode = look.breath;
    mark.point[0] = -2;
    if (look.turn != 0) mark.point[4] = kDrawnTurning;
}

// Who leaves it tells its direction in place of a target.
void Footprint(CVexEffect& fx, const char* texture, bool isGlowing) {
    CEffectPrim* prim = LaunchGlow(fx, 0, kFootprint, {texture});
    if (prim == nullptr) return;
    prim->m_renderFlags = kRenderBlended;
    prim->m_size = isGlowing ? 100 : 0;
    PrimShapeBlock& print = prim->m_shape[0];
    print.kind = 1;
    print.radius = isGlowing ? 6 : 5;
    print.startAngle = static_cast<int>(fx.m_launchOffset.x);
    print.alpha = 150;
    print.point[0] = -0.2f;
}

// ---- A target over the cells

namespace {

void UpdateMagicTarget(CEffectPrim& prim) { Turn(prim.m_shape[0].startAngle, 1); }

void DrawMagicTarget(CEffectPrim& prim, const Matrix& view) {
    constexpr std::uint32_t kColor = 0xaa9999ff, kPale = 0x559999ff;
    constexpr float kSmaller = 0.1f;
    const int angle = std::as_const(prim.m_shape)[0].startAngle;
    GroundPicture picture{.centre = ConvertToCell(prim.m_pos.x, prim.m_pos.z),
                          .size = 7,
                          .angle = DegToRad(angle),
                          .shrink = 1.5f + 0.5f * SinDeg(angle),
                          .color = kColor};
    RenderGroundPicture(view, picture, prim.Texture(0));
    picture.shrink += kSmaller;
    picture.color = kPale;
    RenderGroundPicture(view, picture, prim.Texture(0));
}
constexpr PrimType kMagicTarget{UpdateMagicTarget, DrawMagicTarget};

}  // namespace

void MagicTarget(CVexEffect& fx) { LaunchGlow(fx, 0, kMagicTarget, {"effect\\magic_target.tga"}); }

// Fins of light that shoot away over the ground in all directions. What a block means here:
//   startAngle            where it heads
//   point[0], radius      its inner end, and how long it is
//   height                of its outer end
#include <utility>

#include "effect/quads.h"
#include "effect/rings/rings.h"
#include "render/math3d.h"

namespace {

template <bool kIsSlow>
void UpdateFins(CEffectPrim& prim) {
    constexpr float kFar = 10, kHighest = kIsSlow ? 2 : 4;
    constexpr int kComes = kIsSlow ? 5 : 7;
    for (PrimShapeBlock& block : prim.m_shape) {
        if (block.kind != 1) continue;
        if (++block.point[0] > kFar) block.alpha -= 2;
        if (block.alpha < 0) block.alpha = block.kind = 0;
        block.radius += kIsSlow ? 1 : 2;
        if (block.height < kHighest) block.height += kIsSlow ? 0.2f : 0.4f;
        if (++block.counter <= kComes) block.alpha += 5;
    }
}

void AddFin(const CEffectPrim& prim, const PrimShapeBlock& block, int side, const Matrix& view) {
    const int angle = block.startAngle + side;
    const float inner = block.point[0], outer = inner + block.radius;
    const float outerHeight = block.height * (side == 0 ? 1 : 0.4f);
    const float innerHeight = block.height * (side == 0 ? 0.2f : 0.1f);
    const Vec3 way{CosDeg(angle), 0, SinDeg(angle)};
    AddQuad(prim,
            {.corner = {way * inner, way * outer, way * outer - Vec3{0, outerHeight, 0},
                        way * inner - Vec3{0, innerHeight, 0}},
             .alpha = side == 0 ? block.alpha : block.alpha / 3,
             .color = {}},
            view);
}

void DrawFins(CEffectPrim& prim, const Matrix& view) {
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape))
        for (int side = -1; side <= 1 && block.kind == 1 && block.alpha > 0; ++side)
            AddFin(prim, block, side, view);
}

constexpr PrimType kFins{UpdateFins<false>, DrawFins, true};
constexpr PrimType kSlowFins{UpdateFins<true>, DrawFins, true};

void LaunchCross(CVexEffect& fx, const PrimType& type, const char* texture, float height, int turn) {
    CEffectPrim& fins = *LaunchGlow(fx, fx.GetFrame(), type, {texture});
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        PrimShapeBlock& block = fins.m_shape[i];
        block.kind = 1;
        block.startAngle = 90 * i + turn;
        block.height = height;
        block.radius = 2;
        block.point[0] = 1;
    }
}

void LaunchFins(CVexEffect& fx, const PrimType& type, const char* texture, float height) {
    for (const int turn : {0, 45}) LaunchCross(fx, type, texture, height, turn);
}

}  // namespace

void GreenFins(CVexEffect& fx) {
    FollowOwner(fx);
    if (IsAt(fx, 5)) LaunchFins(fx, kFins, "effect\\magic_green.tga", 2);
}

void BlueFins(CVexEffect& fx, int frame) {
    FollowOwner(fx);
    if (IsAt(fx, frame)) LaunchFins(fx, kFins, "effect\\magic_blue.tga", 1.5f);
}

void SlowBlueFins(CVexEffect& fx) {
    FollowOwner(fx);
    if (IsAt(fx, 0)) LaunchFins(fx, kSlowFins, "effect\\magic_blue.tga", 0);
}

void AngelFins(CVexEffect& fx) {
    constexpr int kFirst = 65;
    FollowOwner(fx);
    if (IsWithin(fx, kFirst, kFirst + 1))
        LaunchCross(fx, kFins, "effect\\ring_blue.tga", 2, IsAt(fx, kFirst) ? 0 : 45);
}

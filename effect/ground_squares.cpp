#include "effect/ground_squares.h"

#include <algorithm>
#include <iterator>

#include "effect/quads.h"
#include "render/math3d.h"

namespace {

struct GroundLook {
    float size;
    RgbColor color;
    QuadBlend blend = kAddLight;
    int times = 1;  // twice is twice as bright
    bool isOnTop = false;
};

// clang-format off
constexpr GroundLook kLooks[] = {
    {0,   {255, 255, 255}, kCover},
    {15,  {35, 255, 35}},
    {17,  {105, 105, 255}},
    {18,  {35, 35, 255}},
    {100, {255, 255, 255}, kAddLight, 2},
    {101, {255, 0, 0},     kAddLight, 2},
    {102, {255, 255, 0}},
    {110, {255, 255, 255}, kCover},
    {111, {55, 55, 255}},
    {112, {105, 225, 105}},
    {113, {5, 5, 255},     kAddLight, 1, true},
    {114, {155, 5, 5},     kAddLight, 1, true},
};
// clang-format on

// The others lie still, each turned a little further.
bool IsTurning(const CEffectPrim& prim, const PrimShapeBlock& block) {
    constexpr float kSome = 4;
    const float size = prim.m_size;
    return size == 100 || size == 0 || size >= 110 || (size == kSome && block.point[4] == kSome);
}

}  // namespace

void DrawFlatSquares(CEffectPrim& prim, const Matrix& view) {
    constexpr int kStillStep = 23;
    const auto* found = std::ranges::find(kLooks, prim.m_size, &GroundLook::size);
    const GroundLook look = found != std::end(kLooks) ? *found : GroundLook{};
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        const PrimShapeBlock& block = std::as_const(prim.m_shape)[i];
        if (block.kind != 1) continue;
        PrimQuad quad{
            .alpha = block.alpha, .color = look.color, .blend = look.blend, .isOnTop = look.isOnTop};
        MakeSquare(quad.corner, block.radius * (0.9f + 0.1f * SinDeg(block.tilt)),
                   IsTurning(prim, block) ? block.startAngle : kStillStep * i, block.point[0]);
        for (int time = 0; time < look.times; ++time) AddQuad(prim, quad, view);
    }
}

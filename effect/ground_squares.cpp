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
constexpr GroundLook kGroundLooks[] = {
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
bool IsTurning(const CEffectPrim& prim, const GroundSquare& square) {
    constexpr float kSome = 4;
    const float size = prim.m_size;
    return size == 100 || size == 0 || size >= 110 || (size == kSome && square.turns);
}

}  // namespace

void AddGroundSquare(const CEffectPrim& prim, const GroundSquare& square, int number, const Matrix& view) {
    constexpr int kStillStep = 23;
    if (!square.isOn) return;
    const auto* found = std::ranges::find(kGroundLooks, prim.m_size, &GroundLook::size);
    const GroundLook look = found != std::end(kGroundLooks) ? *found : GroundLook{};
    PrimQuad quad{.alpha = square.alpha, .color = look.color, .blend = look.blend, .isOnTop = look.isOnTop};
    MakeSquare(quad.corner, square.radius * (0.9f + 0.1f * SinDeg(square.breath)),
               IsTurning(prim, square) ? square.turn : kStillStep * number, square.y);
    for (int time = 0; time < look.times; ++time) AddQuad(prim, quad, view);
}

/*
 * Moves and draws the blocks of an element as squares that face the camera. Update functions
 * change the blocks once per tick with the steps below, and `DrawBlockQuads` turns each visible
 * block into a quad. The blocks share an element but not a state: each has its own position in
 * `vecA`, heading, size and alpha. The first one also leads, since its counter is the age of a
 * trail and its colours apply to all. `LaunchSparkles` fills the blocks that `UpdateBurst` then
 * moves.
 */
#include "effect/facing_squares.h"

#include <algorithm>
#include <iterator>

#include "effect/fx.h"
#include "render/math3d.h"

// ---- Steps

void MoveAlongHeading(PrimShapeBlock& block) {
    block.vecA.x += CosDeg(block.startAngle) * block.point[1];
    block.vecA.z += SinDeg(block.startAngle) * block.point[1];
}

void HeadFor(PrimShapeBlock& block, const Vec3& from, const Vec3& to) {
    block.startAngle = VectorToAngle(to.x - from.x, to.z - from.z);
}

// Compares the angles across the full circle: 350 and 10 are 20 degrees apart, not 340. The sign
// of `by` sets the direction, even if the other way is shorter, and a step wider than the range
// that `near` allows can jump over it.
bool TurnTowards(PrimShapeBlock& block, const Vec3& place, int by, int near) {
    const int wanted = VectorToAngle(place.x - block.vecA.x, place.z - block.vecA.z);
    const int off = std::abs(block.startAngle - wanted) % 360;
    if (std::min(off, 360 - off) <= near) return true;
    Turn(block.startAngle, by);
    return false;
}

// Uses `point[i]` as the angle and `point[i + 1]` as its target, so both must be free for this. An
// angle of 100 with target 102 and `rise` 3 becomes 103, passes the target and gets a new one from
// `Random(103)`; from the next tick on it falls. Below 1 there is no random part, so the next
// target is 359.
void Wander(PrimShapeBlock& block, int i, float rise, float fall) {
    constexpr float kMost = 359;
    float &angle = block.point[i], &target = block.point[i + 1];
    const auto random = [&] { return static_cast<float>(angle >= 1 ? Random(static_cast<int>(angle)) : 0); };
    if (angle < target) {
        angle = std::min(angle + rise, kMost);
        if (angle > target) target = random();
    } else {
        angle = std::max(angle - fall, 0.0f);
        if (angle <= target) target = kMost - random();
    }
}

void LeaveTrail(CEffectPrim& prim, int paler) {
    const int steps[] = {paler, 25, 25};
    const int age = prim.m_shape[0].counter;
    // Runs from the back, so that each block gets what the one before it had before this call.
    // With `paler` at 150, a steady alpha of 250 in the first block leads to 100, 75 and 50.
    for (int i = ShapeBlocks::kCount - 1; i > 0; --i) {
        // A block waits until the first one has a past to show: block 1 joins at counter 2, block
        // 3 at counter 4.
        if (age <= i) continue;
        PrimShapeBlock& block = prim.m_shape[i];
        const PrimShapeBlock& before = prim.m_shape[i - 1];
        block.radius = before.radius;
        block.point[8] = before.point[8];
        block.arc = before.arc;
        block.vecA = before.vecA;
        block.pointDone[0] = before.pointDone[0];
        block.alpha = std::max(before.alpha - steps[i - 1], 0);
    }
}

// ---- Drawing

namespace {

// `colors` is the key that `FindLook` searches for. Rows that leave out the last two values get
// `kAddLight` and are mirrored.
struct SquareLook {
    int colors;
    RgbColor color;
    QuadBlend blend = kAddLight;
    bool isMirrored = true;
};

// clang-format off
constexpr SquareLook kLooks[] = {
    {kSquareWhite,         {255, 255, 255}, kCover, false},
    {kSquarePaleBlueLight, {150, 150, 250}, kAddLight, false},
    {kSquareBlueLight,     {130, 130, 250}},
    {kSquareYellowLight,   {200, 200, 100}},
    {kSquareWhiteMirrored, {255, 255, 255}, kCover},
    {kSquareWhiteLight,    {255, 255, 255}},
    {kSquareGreen,         {135, 255, 135}, kCover},
    {kSquareGoldLight,     {250, 250, 150}},
    {kSquareMintLight,     {220, 250, 220}},
    {kSquareSkin,          {252, 171, 143}, kCover},
    {kSquareRedLight,      {250, 100, 100}},
    {kSquareDarkRed,       {94, 0, 0},      kCover},
    {kSquarePink,          {255, 200, 255}, kCover, false},
    {kSquareBlack,         {0, 0, 0},       kCover},
    {kSquareRose,          {255, 180, 180}, kCover},
    {kSquareDimLight,      {255, 255, 255}},
    {kSquareFlickering,    {255, 255, 255}},
};
constexpr SquareLook kRainbow[] = {
    {1, {255, 135, 135}, kCover},
    {2, {255, 205, 135}, kCover},
    {3, {255, 255, 135}, kCover},
    {4, {255, 255, 255}, kCover},
    {5, {135, 135, 255}, kCover},
    {6, {255, 255, 255}},
};
// clang-format on

const SquareLook* FindLook(const PrimShapeBlock& first) {
    const bool isRainbow = first.pointDone[2] == kSquareRainbow;
    // The table is taken by reference, because the result points into it. Null means that no row
    // has this number, and then nothing is drawn.
    const auto find = [](const auto& looks, int colors) {
        const auto* look = std::ranges::find(looks, colors, &SquareLook::colors);
        return look != std::end(looks) ? look : nullptr;
    };
    return isRainbow ? find(kRainbow, first.pointDone[3]) : find(kLooks, first.pointDone[2]);
}

}  // namespace

void DrawBlockQuads(CEffectPrim& prim, const Matrix& view) {
    constexpr float kShifted = 10, kShift = 4, kPulse = 0.05f;
    const SquareLook* look = FindLook(prim.m_shape[0]);
    if (look == nullptr) return;
    const CameraAngles camera = GetCameraAngles();
    for (const PrimShapeBlock& block : prim.m_shape) {
        if (block.kind != 1 || block.alpha <= 0) continue;
        PrimQuad quad{.alpha = look->colors == kSquareDimLight ? block.alpha / 2 : block.alpha,
                      .color = look->color,
                      .blend = look->blend,
                      .texture = block.pointDone[0],
                      .isAbsolute = true};
        // The size swings by 5 percent: a radius of 10 becomes 10.5 when `point[8]` is 90, and 9.5
        // at 270.
        MakeSquare(quad.corner, block.radius * (1 + kPulse * SinDeg(static_cast<int>(block.point[8]))),
                   block.arc);
        // The shift comes before the rotation, so it goes sideways as the camera sees it. The
        // position is added last, or the rotation would swing the block around the origin.
        if (block.point[9] == kShifted)
            for (Vec3& corner : quad.corner) corner.x += kShift;
        RotateVectors(quad.corner, camera.yaw, camera.pitch);
        for (Vec3& corner : quad.corner) corner += block.vecA;
        if (look->isMirrored) {
            // The square covers the same area, but its picture is reversed.
            std::swap(quad.corner[0], quad.corner[1]);
            std::swap(quad.corner[2], quad.corner[3]);
        }
        AddQuad(prim, quad, view);
    }
}

// ---- Bursts

namespace {

void UpdateBurst(CEffectPrim& prim) {
    constexpr int kFlashes = 1, kFadesIn = 10;
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        PrimShapeBlock& block = prim.m_shape[i];
        if (block.kind != 1 || !CountBlock(block)) continue;
        Turn(block.arc, -5);
        if (block.counter == 1) block.startAngle = Random(360);
        // From 0, alpha reaches 150 after ten ticks. Then it loses 3 per tick, is 0 at counter 60,
        // and the block is switched off at 61.
        if (block.counter <= kFadesIn) {
            block.alpha += 15;
        } else {
            // The blocks flash one after another, the last one first: block 3 at counters 14 and
            // 15, block 0 at 35 and 36. The flash shows texture 1, so a flashing burst needs two
            // textures.
            const int flash = 35 - 7 * i;
            if (block.pointDone[1] == kFlashes)
                block.pointDone[0] = block.counter == flash || block.counter == flash + 1 ? 1 : 0;
            block.alpha -= 3;
            if (block.alpha < 0) block.alpha = block.kind = 0;
        }
        block.vecA.y -= block.point[2];
        MoveAlongHeading(block);
    }
}

}  // namespace

// Elements refer to this object for as long as they live, so it must be static.
constinit const PrimType kBurstSquares{UpdateBurst, DrawBlockQuads, true};

CEffectPrim& LaunchSparkles(CVexEffect& fx, std::initializer_list<const char*> textures, const Vec3& place,
                            const SparkleLook& look) {
    CEffectPrim& sparkles = LaunchLight(fx, kBurstSquares);
    sparkles.SetTextures(textures);
    const auto aside = [&] { return RandomBetween(-look.spread, look.spread); };
    for (PrimShapeBlock& block : sparkles.m_shape) {
        block.kind = 1;
        block.radius = RandomBetween(look.size, look.mostSize);
        block.vecA = place + Vec3{aside(), 0, aside()};
        block.point[2] = RandomBetween(look.rise, look.mostRise);
        block.pointDone[1] = look.isFlashing ? 1 : 0;
        block.pointDone[2] = look.colors;
    }
    return sparkles;
}

// Upright walls of light: around the owner, across him, or as boxes.
#include <algorithm>
#include <array>
#include <utility>

#include "effect/light_panel.h"
#include "effect/panels/panels.h"
#include "effect/panels/wall_quads.h"
#include "render/math3d.h"

void StandingWalls(CVexEffect& fx, const WallsOfLight& walls) {
    if (!IsAt(fx, 0)) return;
    const float yaw = FacingToYaw(fx.m_owner->m_rotation);
    const auto launch = [&](const Vec3& way, float turn, float width) {
        CEffectPrim& wall = Launch(fx, kLightPanel);
        wall.m_duration = fx.GetDuration();
        wall.m_flags = kPanelPulses | kPanelUpperHalf;
        wall.m_flipEvery = 50;
        wall.m_dirMatrix.MakeRotateY(DegToRad(static_cast<int>(yaw)));
        wall.StartAlong(way);
        wall.m_yaw = yaw + turn;
        wall.m_width = width;
        wall.m_height = walls.height;
        wall.m_heightSpeed = 0.25f;
        wall.m_alpha = wall.m_alphaMax = 180;
        if (walls.fadesIn) wall.FadeIn(6);
        wall.FadeOut(walls.fadeOut);
        wall.SetTexture(walls.texture);
    };
    for (const float sign : {1, -1}) {
        launch({0, 0, walls.far * sign}, 90, walls.side);
        launch({walls.side * sign, 0, 0}, 0, walls.far);
    }
}

// ---- Boxes. What a block means here: `height` of the whole wall, `point[2]` as it is now.

namespace {

float& HeightNow(PrimShapeBlock& block) { return block.point[2]; }

// `half` of its sides, x and z.
void AddBox(const CEffectPrim& prim, const WallLook& look, float half, float height, const Matrix& view) {
    const Vec3 corners[] = {{half, 0, half}, {half, 0, -half}, {-half, 0, -half}, {-half, 0, half}};
    for (int i = 0; i < 4; ++i) AddWall(prim, look, corners[i], corners[(i + 1) % 4], height, view);
}

// ---- It breathes. `point[0]` is half of its sides, `arc` the phase, `mode` when it fades.

void UpdateBreathingBox(CEffectPrim& prim) {
    constexpr int kRises = 90;
    PrimShapeBlock& block = prim.m_shape[0];
    const int age = ++block.counter;
    block.arc = (block.arc + 1) % 360;
    if (age > block.mode) block.alpha = std::max(block.alpha - 2, 0);
    HeightNow(block) = block.height * (0.35f * SinDeg(block.arc) + 0.65f) * SinDeg(std::min(age, kRises));
}

void DrawBreathingBox(CEffectPrim& prim, const Matrix& view) {
    constexpr WallLook kLooks[] = {
        {.color = {}}, {.color = {235, 255, 235}, .blend = kCover}, {.color = {80, 80, 80}, .blend = kCover}};
    PrimShapeBlock& block = prim.m_shape[0];
    if (block.alpha <= 0) return;
    const float half = block.point[0], height = HeightNow(block);
    WallLook look = kLooks[prim.m_subCounter];
    look.alpha = block.alpha;
    AddBox(prim, look, half, height, view);
    if (prim.m_subCounter != kBoxDark) return;
    look.alpha = std::min(2 * block.alpha, 255);
    AddWall(prim, look, {half, 0, half}, {-half, 0, -half}, height, view);
    AddWall(prim, look, {half, 0, -half}, {-half, 0, half}, height, view);
}

constexpr PrimType kBreathingBox{UpdateBreathingBox, DrawBreathingBox};

}  // namespace

void BreathingBox(CVexEffect& fx, const char* texture, const BreathingWalls& walls) {
    CEffectPrim* box = LaunchGlow(fx, 0, kBreathingBox, {texture});
    if (box == nullptr) return;
    box->m_subCounter = walls.color;
    PrimShapeBlock& block = box->m_shape[0];
    block.arc = Random(360);
    block.height = walls.height;
    block.alpha = walls.alpha;
    block.mode = walls.end;
    block.point[0] = walls.half;
}

// ---- It holds somebody. Blocks 0 and 1 are walls, 2 and 3 the pieces that run along them: `point[0]` is
// half of the sides, `radius` where the piece is, `mode` when the walls begin to sink.

namespace {

constexpr std::uint32_t kPrisonEndsWithMove = 0x1, kPrisonIsBlue = 0x2;
constexpr int kNeverSinks = 30000;

bool IsRunner(int number) { return number >= 2; }

void UpdatePrison(CEffectPrim& prim) {
    constexpr int kOldest = kNeverSinks - 1, kMayMove = 200;
    const bool endsWithMove = (prim.m_flags & kPrisonEndsWithMove) != 0;
    const Vec3& place = prim.m_master->m_pos;
    const bool hasMoved = place.x != prim.m_pos.x || place.z != prim.m_pos.z;
    for (int number = 0; number < ShapeBlocks::kCount; ++number) {
        PrimShapeBlock& block = prim.m_shape[number];
        const int age = block.counter = std::min(block.counter + 1, kOldest);
        if (endsWithMove && hasMoved && age > kMayMove) block.mode = std::min(block.mode, age);
        const int sinks = (age - block.mode) * (endsWithMove ? 5 : 1);
        HeightNow(block) = block.height * SinDeg(std::clamp(std::min(age, 90 - sinks), 0, 90));
        const float rim = 8 * block.point[0];
        if (IsRunner(number) && (block.radius += 0.5f) > rim) block.radius -= rim;
    }
    prim.m_pos = place;
}

// The piece of the wall from `start` on, around corners where it must.
void AddRunner(const CEffectPrim& prim, const WallLook& look, float half, float start, float length,
               float height, const Matrix& view) {
    const Vec3 corners[] = {{half, 0, half}, {half, 0, -half}, {-half, 0, -half}, {-half, 0, half}};
    const float side = 2 * half, end = start + length;
    for (int number = static_cast<int>(start / side); static_cast<float>(number) * side < end; ++number) {
        const float begin = static_cast<float>(number) * side;
        const Vec3 &corner = corners[number % 4], &next = corners[(number + 1) % 4];
        const auto place = [&](float at) { return corner + (next - corner) * ((at - begin) / side); };
        AddWall(prim, look, place(std::max(start, begin)), place(std::min(end, begin + side)), height, view);
    }
}

void DrawPrison(CEffectPrim& prim, const Matrix& view) {
    const bool isBlue = (prim.m_flags & kPrisonIsBlue) != 0;
    for (int number = 0; number < ShapeBlocks::kCount; ++number) {
        PrimShapeBlock& block = prim.m_shape[number];
        const int pale = IsRunner(number) ? 50 : 100;
        const WallLook look{
            .alpha = block.alpha,
            .color = isBlue ? RgbColor{pale, pale, 250} : RgbColor{pale + 100, 250, pale + 100}};
        if (IsRunner(number))
            AddRunner(prim, look, block.point[0], block.radius, prim.m_width, HeightNow(block), view);
        else
            AddBox(prim, look, block.point[0], HeightNow(block), view);
    }
}

constexpr PrimType kPrison{UpdatePrison, DrawPrison};

}  // namespace

void Prison(CVexEffect& fx, const char* texture, const PrisonWalls& walls) {
    constexpr float kBetween = 1.5f;  // the inner box and the outer one
    for (const bool isOuter : {false, true}) {
        CEffectPrim* prison = LaunchGlow(fx, 0, kPrison, {texture});
        if (prison == nullptr) return;
        if (walls.endsWithMove) prison->m_flags |= kPrisonEndsWithMove;
        if (walls.isBlue) prison->m_flags |= kPrisonIsBlue;
        prison->m_width = walls.runner;
        const float half = walls.half + (isOuter ? kBetween : 0), runnerHalf = half + 0.8f;
        for (int i = 0; i < ShapeBlocks::kCount; ++i) {
            PrimShapeBlock& block = prison->m_shape[i];
            const auto second = static_cast<float>(i % 2);
            block.height = (isOuter ? 20 : 30) + second + (IsRunner(i) ? 2.0f : 0);
            block.alpha = IsRunner(i) ? 15 : isOuter ? 32 : 65;
            block.mode = isOuter && !IsRunner(i) ? walls.outerEnd : walls.end;
            block.point[0] = IsRunner(i) ? runnerHalf : half + 0.4f * second;
            block.radius = (second / 2 + (isOuter ? 0.25f : 0)) * 8 * runnerHalf;
        }
    }
}

// ---- Curtains. `vecC` and `vecA` are the ends of a wall on the ground, `arc` is its phase.

namespace {

void UpdateCurtains(CEffectPrim& prim) {
    for (PrimShapeBlock& block : prim.m_shape) {
        block.arc = (block.arc + prim.m_interval) % 360;
        block.height = 20 + 10 * SinDeg(block.arc);
    }
}

template <QuadBlend kBlend>
void DrawCurtains(CEffectPrim& prim, const Matrix& view) {
    const RgbColor color{prim.m_red, prim.m_green, prim.m_blue};
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape))
        if (block.alpha > 0)
            AddWall(prim, {block.alpha, color, kBlend}, block.vecA - kFoot, block.vecC - kFoot, block.height,
                    view);
}

constexpr PrimType kCurtains{UpdateCurtains, DrawCurtains<kAddLight>, true};
constexpr PrimType kCoveringCurtains{UpdateCurtains, DrawCurtains<kCover>, true};

Vec3 CurtainEnd(CurtainLayout layout, int number) {
    const auto random = [](int n) { return static_cast<float>(Random(n) - n / 2); };
    switch (layout) {
        case kCurtainsFromMiddle: return {random(40), 0, random(40)};
        case kCurtainsThrough: return number < 2 ? Vec3{random(7), 0, -3} : Vec3{-3, 0, random(7)};
        case kCurtainCross: break;
    }
    return number == 0 ? Vec3{6, 0, 0} : Vec3{0, 0, -6};
}

}  // namespace

void Curtains(CVexEffect& fx, const char* texture, const CurtainLook& look) {
    CEffectPrim* prim = LaunchGlow(fx, 0, look.blend == kCover ? kCoveringCurtains : kCurtains, {texture});
    if (prim == nullptr) return;
    prim->SetColor(look.color);
    prim->m_interval = look.phaseSpeed;
    for (int i = 0; i < (look.layout == kCurtainCross ? 2 : ShapeBlocks::kCount); ++i) {
        PrimShapeBlock& block = prim->m_shape[i];
        block.arc = Random(360);
        block.alpha = look.alpha;
        block.vecC = CurtainEnd(look.layout, i);
        if (look.layout != kCurtainsFromMiddle) block.vecA = Vec3{} - block.vecC;
    }
}

#include <algorithm>

#include "effect/panels/panels.h"
#include "effect/panels/wall_quads.h"
#include "effect/ring_bands.h"
#include "render/math3d.h"
#include "render/renderer.h"

namespace {

constexpr float kBodyHeight = 9;

Vec3 Way(int angle, float far) { return {CosDeg(angle) * far, 0, SinDeg(angle) * far}; }

// Comes in ten ticks, then fades slowly; it rises and sinks in 180.
void AgeCross(PrimShapeBlock& block, int appears) {
    const int age = ++block.counter;
    block.alpha = age < 10 ? block.alpha + appears : std::max(block.alpha - 1, 0);
}

// ---- Four curved walls between the arms of a cross. `vecA` is the middle of each. They end before they
// touch.

void UpdateCurvedWalls(CEffectPrim& prim) {
    for (PrimShapeBlock& block : prim.m_shape) {
        AgeCross(block, 10);
        block.radius -= 0.01f;
        block.point.fill(block.height * SinDeg(std::min(block.counter, 180)));
    }
}

void DrawCurvedWalls(CEffectPrim& prim, const Matrix& view) {
    constexpr int kSteps = 9;
    for (const PrimShapeBlock& block : prim.m_shape) {
        if (block.alpha <= 0) continue;
        WalkBand(block, kSteps, 0, [&](int segment, const Vec3(&corners)[4]) {
            if (segment == kSteps - 1) return;
            AddRingSegment(prim, segment, block.alpha,
                           {corners[0] + block.vecA, corners[1] + block.vecA, corners[2] + block.vecA,
                            corners[3] + block.vecA},
                           view);
        });
    }
}

constexpr PrimType kCurvedWalls{UpdateCurvedWalls, DrawCurvedWalls};

// ---- Its arms: two long boxes. `point[0]` is half the length, `[1]` half the width, `[2]` the height as it
// is.

void UpdateArms(CEffectPrim& prim) {
    for (int i = 0; i < 2; ++i) {
        PrimShapeBlock& block = prim.m_shape[i];
        AgeCross(block, 9);
        block.point[0] += 0.005f;
        block.point[1] += 0.005f;
        block.point[2] = block.height * SinDeg(std::min(block.counter, 180));
    }
}

void DrawArms(CEffectPrim& prim, const Matrix& view) {
    for (int i = 0; i < 2; ++i) {
        const PrimShapeBlock& block = prim.m_shape[i];
        if (block.alpha <= 0) continue;
        const Vec3 along = Way(block.startAngle, block.point[0]);
        const Vec3 across = Way(block.startAngle + 90, block.point[1]);
        const Vec3 corners[] = {along + across, along - across, Vec3{} - along - across, across - along};
        for (int side = 0; side < 4; ++side)
            AddWall(prim, {block.alpha, {}, kCover}, corners[side], corners[(side + 1) % 4], block.point[2],
                    view);
        PrimQuad floor{.alpha = block.alpha / 2, .color = {}};
        for (int corner = 0; corner < 4; ++corner) floor.corner[corner] = corners[corner] + kFoot;
        AddQuad(prim, floor, view);
        std::ranges::reverse(floor.corner);  // and the picture the other way round
        AddQuad(prim, floor, view);
    }
}

constexpr PrimType kCrossArms{UpdateArms, DrawArms};

}  // namespace

void GrandCross(CVexEffect& fx, bool isDark) {
    constexpr float kMiddle = 23;
    const char* white = isDark ? "effect\\ring_black.tga" : "effect\\ring_white.tga";
    CEffectPrim* walls = LaunchGlow(fx, 0, kCurvedWalls, {white});
    if (walls == nullptr) return;
    EffectSound(fx, 0, "effect\\cru_grand cross.wav");
    walls->m_size = isDark ? kRingDark : kRingRoseLight;
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        PrimShapeBlock& block = walls->m_shape[i];
        block.arc = 90;
        block.startAngle = 90 * i;
        block.height = 120;
        block.radius = 19.9f;
        block.tilt = 90;
        const bool isEast = i == 1 || i == 2, isNorth = i >= 2;
        block.vecA = {isEast ? kMiddle : -kMiddle, 0, isNorth ? kMiddle : -kMiddle};
    }
    CEffectPrim& arms =
        *LaunchGlow(fx, 0, kCrossArms, {isDark ? "effect\\ring_black.tga" : "effect\\ring_yellow.tga"});
    for (int i = 0; i < 2; ++i) {
        PrimShapeBlock& block = arms.m_shape[i];
        block.height = 60;
        block.startAngle = 90 * i;
        block.point[0] = 24;
        block.point[1] = 3.2f;
    }
}

// ---- Rays from the owner on the screen. `tilt` is the direction.

namespace {

void UpdateRays(CEffectPrim& prim) {
    for (PrimShapeBlock& block : prim.m_shape) {
        const int age = ++block.counter;
        if (age <= 10) block.alpha += 18;
        if (age > 20) block.alpha = std::max(block.alpha - 15, 0);
    }
}

void DrawRays(CEffectPrim& prim, const Matrix& view) {
    const CameraAngles camera = GetCameraAngles();
    for (const PrimShapeBlock& block : prim.m_shape) {
        const auto add = [&](int width, int alpha, const RgbColor& color) {
            PrimQuad quad{.corner = {{},
                                     Way(block.tilt - width, block.radius),
                                     Way(block.tilt + width, block.radius),
                                     {}},
                          .alpha = alpha,
                          .color = color,
                          .isOnTop = true};  // the ground would cut the lower ones
            RotateVectors(quad.corner, camera.yaw, camera.pitch);
            AddQuad(prim, quad, view);
        };
        if (block.alpha <= 0) continue;
        add(3, block.alpha / 2, {});
        add(5, block.alpha, {130, 130, 255});
    }
}

constexpr PrimType kRays{UpdateRays, DrawRays};

}  // namespace

void RayCross(CVexEffect& fx) {
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    for (const int turn : {30, 60}) {
        CEffectPrim& rays = *LaunchGlow(fx, 0, kRays, {"effect\\shockwave_c.bmp"});
        rays.m_pos.y -= kBodyHeight;
        for (int i = 0; i < ShapeBlocks::kCount; ++i) {
            rays.m_shape[i].tilt = turn + 90 * i;
            rays.m_shape[i].radius = 100;
        }
    }
}

// ---- Slashes: long stripes above the ground, beside the way to the target. `point[0]` is how far from it.

namespace {

void UpdateSlashes(CEffectPrim& prim) {
    prim.m_pos = prim.m_master->m_pos - Vec3{0, kBodyHeight, 0};
    for (PrimShapeBlock& block : prim.m_shape) {
        const int age = ++block.counter;
        if (age <= 20) block.alpha += 4;
        if (age > 50) block.alpha = std::max(block.alpha - 2, 0);
    }
}

void DrawSlashes(CEffectPrim& prim, const Matrix& view) {
    for (const PrimShapeBlock& block : prim.m_shape) {
        if (block.alpha <= 0) continue;
        const Vec3 middle = Way(block.tilt - 90, block.point[0]);
        const Vec3 along = Way(block.tilt, block.radius), across = Way(block.tilt + 90, block.height);
        AddQuad(prim,
                {.corner = {middle + across + along, middle + across - along, middle - across - along,
                            middle - across + along},
                 .alpha = block.alpha,
                 .color = {},
                 .blend = kCover},
                view);
    }
}

constexpr PrimType kSlashes{UpdateSlashes, DrawSlashes};

}  // namespace

void SlashFan(CVexEffect& fx) {
    constexpr int kFrame = 40;
    FollowOwner(fx);
    if (!IsAt(fx, kFrame)) return;
    for (const float side : {-1, 1}) {
        CEffectPrim& slashes = *LaunchGlow(fx, kFrame, kSlashes, {"effect\\slash01.tga"});
        slashes.m_renderFlags = kRenderBlended | kRenderOverlay;
        for (int i = 0; i < ShapeBlocks::kCount; ++i) {
            PrimShapeBlock& block = slashes.m_shape[i];
            block.radius = 100;
            block.height = 1;
            block.point[0] = side * (15 + 2.5f * static_cast<float>(i));
            block.tilt = AngleToTarget(fx);
        }
    }
}

// ---- Wedges. What a block means here: `tilt` is the direction in the wedge's plane, `startAngle` how that
// plane leans, `radius` the length.

namespace {

struct WedgeColor {
    RgbColor color;
    QuadBlend blend = kAddLight;
};
struct WedgeRow {
    WedgeColor inner, outer;
    int innerWidth = 2, outerWidth = 5;  // degrees, half of it
    int comes = 20, goes = 15;           // alpha a tick
    float growth = 0;                    // 0: it shoots out, ever faster
    int delay = 24;                      // ticks
    int turn = 22;                       // degrees from one to the next
    bool isOnTop = false;
};

// By `WedgeLook`.
constexpr WedgeRow kWedges[] = {
    {.inner = {{0, 250, 250}}, .outer = {{250, 0, 0}}},
    {.inner = {{0, 0, 250}},
     .outer = {{250, 250, 0}},
     .innerWidth = 1,
     .outerWidth = 2,
     .comes = 10,
     .goes = 3,
     .growth = 3,
     .delay = 0},
    {.inner = {{250, 250, 250}},
     .outer = {{250, 250, 250}, kCover},
     .comes = 6,
     .goes = 1,
     .growth = 3,
     .delay = 0,
     .turn = 7},
    {.inner = {{0, 0, 250}}, .outer = {{250, 250, 0}, kCover}},
    {.inner = {{50, 50, 50}}, .outer = {{250, 250, 250}, kCover}},
    {.inner = {{0, 0, 255}},
     .outer = {{50, 50, 255}},
     .comes = 10,
     .goes = 3,
     .growth = 3,
     .delay = 0,
     .isOnTop = true},
};

void UpdateWedges(CEffectPrim& prim) {
    const WedgeRow& row = kWedges[prim.m_subCounter];
    for (PrimShapeBlock& block : prim.m_shape) {
        const int age = ++block.counter;
        if (age <= 0 || (age > 12 && block.alpha <= 0)) continue;
        if (age <= 10) block.alpha += row.comes;
        if (age > (row.growth > 0 ? 11 : 12)) block.alpha = std::max(block.alpha - row.goes, 0);
        block.radius = row.growth > 0 ? block.radius + row.growth : block.radius * 1.15f;
    }
}

void DrawWedges(CEffectPrim& prim, const Matrix& view) {
    const WedgeRow& row = kWedges[prim.m_subCounter];
    const Vec3 apex{0, -12, 0};
    for (const PrimShapeBlock& block : prim.m_shape) {
        const auto place = [&](int angle) {
            const float level = block.radius * CosDeg(angle);
            return apex + Vec3{CosDeg(block.startAngle) * level, SinDeg(block.startAngle) * level,
                               block.radius * SinDeg(angle)};
        };
        const auto add = [&](const WedgeColor& color, int width) {
            AddQuad(prim,
                    {.corner = {place(block.tilt - width), place(block.tilt + width), apex, apex},
                     .alpha = block.alpha,
                     .color = color.color,
                     .blend = color.blend,
                     .isOnTop = row.isOnTop},
                    view);
        };
        if (block.alpha <= 0) continue;
        add(row.inner, row.innerWidth);
        add(row.outer, row.outerWidth);
    }
}

constexpr PrimType kWedgesOfLight{UpdateWedges, DrawWedges, true};

}  // namespace

void WedgesOfLight(CVexEffect& fx, WedgeLook look, int count) {
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    for (int number = 0; number < count; ++number) {
        CEffectPrim& wedges = *LaunchGlow(fx, 0, kWedgesOfLight, {"effect\\alpha_center.tga"});
        wedges.m_subCounter = look;
        for (int i = 0; i < ShapeBlocks::kCount; ++i) {
            PrimShapeBlock& block = wedges.m_shape[i];
            block.counter = -kWedges[look].delay;
            block.radius = 2;
            block.tilt = 90 * i + kWedges[look].turn * number;
            block.startAngle = Random(360);
        }
    }
}

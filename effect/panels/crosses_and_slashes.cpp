/*
 * Builds crosses, rays, slashes and wedges of light out of quads. Each Show function launches its
 * prims in a single frame of the effect and writes the starting values into their parts. After
 * that, the PrimType pairs do the work: the update function ages the parts and changes their alpha
 * and size, and the draw function turns these values into quads without changing them. Parts whose
 * alpha is 0 are kept but not drawn.
 */
#include <algorithm>
#include <array>

#include "effect/panels/panels.h"
#include "effect/panels/wall_quads.h"
#include "effect/ring_bands.h"
#include "render/math3d.h"
#include "render/renderer.h"

namespace {

constexpr float kBodyHeight = 9;

// The vector is level. Angle 0 points along x and angle 90 along z, so callers add or subtract 90
// to get a sideways vector.
Vec3 GetVectorAtAngle(int angle, float far) { return {CosDeg(angle) * far, 0, SinDeg(angle) * far}; }

// Fades in within ten ticks, then fades out slowly.
void UpdateCrossAlpha(int& age, int& alpha, int appears) {
    // The age goes up before the test, so `appears` is added in nine ticks, not ten. From 0, a
    // step of 9 gives 81 at age 9, and the loss of 1 per tick ends at age 90.
    alpha = ++age < 10 ? alpha + appears : std::max(alpha - 1, 0);
}
// Returns the height of the cross, from 0 (flat) to 1 (full height). The cross rises and sinks within 180
// ticks.
float GetCrossRise(int age) { return SinDeg(std::min(age, 180)); }

// ---- Grand cross: four separate curved walls, in the corners between the arms

struct CurvedWall : AnimatedBand {
    // Added to the band's corners when they are drawn, so that the walls of one prim can curve
    // around different centres.
    Vec3 middle;
};

void UpdateCurvedWalls(CEffectPrim& prim) {
    for (CurvedWall& wall : prim.Parts<CurvedWall>()) {
        UpdateCrossAlpha(wall.age, wall.alpha, 10);
        wall.radius -= 0.01f;
        // `wall.height` stays the full height, and the current height is worked out anew from the
        // age. GetCrossRise stops at age 180, where the sine is 0; beyond that it would turn
        // negative.
        wall.heights.fill(wall.height * GetCrossRise(wall.age));
    }
}

void DrawCurvedWalls(CEffectPrim& prim, const Matrix& view) {
    constexpr int kSteps = 9;
    for (const CurvedWall& wall : prim.Parts<CurvedWall>()) {
        if (wall.alpha <= 0) continue;
        ForEachBandSegment(wall, kSteps, 0, [&](int segment, const Vec3(&corners)[4]) {
            // Leaves out segment 8, so the wall stays open there. The return ends only this call
            // of the lambda, and the other segments are still drawn.
            if (segment == kSteps - 1) return;
            AddRingSegment(prim, segment, wall.alpha,
                           {corners[0] + wall.middle, corners[1] + wall.middle, corners[2] + wall.middle,
                            corners[3] + wall.middle},
                           view);
        });
    }
}

constexpr PrimType kCurvedWalls{UpdateCurvedWalls, DrawCurvedWalls};

// ---- Grand cross: the arms, which are two long boxes

struct CrossArm {
    int age = 0, alpha = 0;
    int heading = 0;
    // Half sizes, because the box reaches equally far to both sides of the middle: at first it is
    // 48 long and 6.4 wide.
    float halfLength = 24, halfWidth = 3.2f;
    float height = 0;
};

void UpdateArms(CEffectPrim& prim) {
    constexpr float kHighest = 60;
    // UpdateArms, DrawArms and ShowGrandCross must ask for the same type and the same count of
    // parts.
    for (CrossArm& arm : prim.Parts<CrossArm, 2>()) {
        UpdateCrossAlpha(arm.age, arm.alpha, 9);
        arm.halfLength += 0.005f;
        arm.halfWidth += 0.005f;
        // At age 30 the sine is 0.5 and the arm is 30 high. It reaches 60 at age 90.
        arm.height = kHighest * GetCrossRise(arm.age);
    }
}

void DrawArms(CEffectPrim& prim, const Matrix& view) {
    for (const CrossArm& arm : prim.Parts<CrossArm, 2>()) {
        if (arm.alpha <= 0) continue;
        const Vec3 along = GetVectorAtAngle(arm.heading, arm.halfLength);
        const Vec3 across = GetVectorAtAngle(arm.heading + 90, arm.halfWidth);
        // The corners go around the outline, so that each one and the next form a side. With
        // heading 0, they start at x 24, z 3.2, then x 24, z -3.2. The remainder in the loop joins
        // the last corner to the first.
        const Vec3 corners[] = {along + across, along - across, Vec3{} - along - across, across - along};
        for (int side = 0; side < 4; ++side)
            AddWall(prim, {arm.alpha, {}, kCover}, corners[side], corners[(side + 1) % 4], arm.height, view);
        // The floor is drawn in two layers, each with half of the arm's alpha, for example 40 when
        // the arm has 81.
        PrimQuad floor{.alpha = arm.alpha / 2, .color = {}};
        for (int corner = 0; corner < 4; ++corner) floor.corner[corner] = corners[corner] + kFoot;
        AddQuad(prim, floor, view);
        std::ranges::reverse(floor.corner);  // Draws the floor a second time, with a mirrored texture.
        AddQuad(prim, floor, view);
    }
}

constexpr PrimType kCrossArms{UpdateArms, DrawArms};

}  // namespace

void ShowGrandCross(CVexEffect& fx, bool isDark) {
    constexpr float kMiddle = 23;
    const char* white = isDark ? "effect\\ring_black.tga" : "effect\\ring_white.tga";
    CEffectPrim* walls = LaunchOnOwnerAtFrame(fx, 0, kCurvedWalls, {white});
    // Without new walls there is nothing to set up, so the sound and the arms also depend on this
    // launch.
    if (walls == nullptr) return;
    PlaySoundAtEffect(fx, 0, "effect\\cru_grand cross.wav");
    walls->m_ringColor = isDark ? kRingDark : kRingRoseLight;
    for (int i = 0; CurvedWall & wall : walls->Parts<CurvedWall>()) {
        SetBand(wall, {.height = 120, .startAngle = 90 * i, .radius = 19.9f, .arc = 90});
        const bool isEast = i == 1 || i == 2, isNorth = i >= 2;
        // Wall 0 is centred at x -23, z -23, and wall 2 at x 23, z 23. A radius of 19.9 leaves 23
        // - 19.9 = 3.1 to the axis, which is about the half width of an arm (3.2), so changing one
        // of these numbers opens a gap or makes them overlap.
        wall.middle = {isEast ? kMiddle : -kMiddle, 0, isNorth ? kMiddle : -kMiddle};
        ++i;
    }
    CEffectPrim& arms =
        LaunchGlowingPrim(fx, kCrossArms, {isDark ? "effect\\ring_black.tga" : "effect\\ring_yellow.tga"});
    // The first arm keeps heading 0, and the quarter turn of the second makes the cross.
    arms.Parts<CrossArm, 2>()[1].heading = 90;
}

// ---- Rays of light from the owner, which face the camera

namespace {

struct ScreenRay {
    int age = 0, alpha = 0;
    int direction = 0;
};

// The alpha climbs to 10 * 18 = 180, holds until age 20, then loses 15 per tick and is 0 at age
// 32.
void UpdateRays(CEffectPrim& prim) {
    for (ScreenRay& ray : prim.Parts<ScreenRay>()) {
        ++ray.age;
        if (ray.age <= 10) ray.alpha += 18;
        if (ray.age > 20) ray.alpha = std::max(ray.alpha - 15, 0);
    }
}

void DrawRays(CEffectPrim& prim, const Matrix& view) {
    constexpr float kLength = 100;
    const CameraAngles camera = GetCameraAngles();
    for (const ScreenRay& ray : prim.Parts<ScreenRay>()) {
        const auto add = [&](int width, int alpha, const RgbColor& color) {
            // The first and last corners are both the origin, so the quad is a triangle with its
            // tip in the middle. `width` is half of the angle: 3 gives a ray that spans 6 degrees.
            PrimQuad quad{.corner = {{},
                                     GetVectorAtAngle(ray.direction - width, kLength),
                                     GetVectorAtAngle(ray.direction + width, kLength),
                                     {}},
                          .alpha = alpha,
                          .color = color,
                          .isOnTop = true};  // Otherwise, the ground would hide the lower rays.
            // The ray is built in the ground plane and has to be turned by the camera's current
            // angles in each draw to keep facing the viewer.
            RotateVectors(quad.corner, camera.yaw, camera.pitch);
            AddQuad(prim, quad, view);
        };
        if (ray.alpha <= 0) continue;
        add(3, ray.alpha / 2, {});
        add(5, ray.alpha, {130, 130, 255});
    }
}

constexpr PrimType kRays{UpdateRays, DrawRays};

}  // namespace

void ShowRayCross(CVexEffect& fx) {
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    // The rays of the first prim point to 30, 120 and so on, those of the second to 60, 150 and so
    // on.
    for (const int turn : {30, 60}) {
        CEffectPrim& rays = LaunchGlowingPrim(fx, kRays, {"effect\\shockwave_c.bmp"});
        // A smaller y is higher, so this lifts the rays off the ground.
        rays.m_pos.y -= kBodyHeight;
        for (int direction = turn; ScreenRay & ray : rays.Parts<ScreenRay>()) {
            ray.direction = direction;
            direction += 90;
        }
    }
}

// ---- Slashes: long stripes above the ground, beside the way to the target

namespace {

struct Slash {
    int age = 0, alpha = 0;
    int heading = 0;
    float aside = 0;  // Distance from the line to the target.
};

void UpdateSlashes(CEffectPrim& prim) {
    // The position is taken from the master in every tick, so the slashes move along with it. The
    // prim needs a valid master for as long as it is updated.
    prim.m_pos = prim.m_master->m_pos - Vec3{0, kBodyHeight, 0};
    for (Slash& slash : prim.Parts<Slash>()) {
        ++slash.age;
        // The alpha climbs to 20 * 4 = 80, holds until age 50, then loses 2 per tick and is 0 at
        // age 90.
        if (slash.age <= 20) slash.alpha += 4;
        if (slash.age > 50) slash.alpha = std::max(slash.alpha - 2, 0);
    }
}

void DrawSlashes(CEffectPrim& prim, const Matrix& view) {
    constexpr float kHalfLength = 100, kHalfWidth = 1;
    for (const Slash& slash : prim.Parts<Slash>()) {
        if (slash.alpha <= 0) continue;
        // A negative `aside` puts the stripe on the other side of the line, which is how one
        // function draws both halves of the fan.
        const Vec3 middle = GetVectorAtAngle(slash.heading - 90, slash.aside);
        const Vec3 along = GetVectorAtAngle(slash.heading, kHalfLength),
                   across = GetVectorAtAngle(slash.heading + 90, kHalfWidth);
        AddQuad(prim,
                {.corner = {middle + across + along, middle + across - along, middle - across - along,
                            middle - across + along},
                 .alpha = slash.alpha,
                 .color = {},
                 .blend = kCover},
                view);
    }
}

constexpr PrimType kSlashes{UpdateSlashes, DrawSlashes};

}  // namespace

void ShowSlashFan(CVexEffect& fx) {
    constexpr int kFrame = 40;
    FollowOwner(fx);
    if (!IsAtFrame(fx, kFrame)) return;
    for (const float side : {-1, 1}) {
        CEffectPrim& slashes = LaunchGlowingPrim(fx, kSlashes, {"effect\\slash01.tga"});
        // Assigned, not added, so these flags replace those from the launch. They go with the
        // kCover blend in DrawSlashes.
        slashes.m_renderFlags = kRenderBlended | kRenderOverlay;
        for (float aside = 15; Slash & slash : slashes.Parts<Slash>()) {
            slash.aside = side * aside;
            // The heading is read once, at the launch. The slashes don't turn if the target moves
            // later.
            slash.heading = GetHeadingToTarget(fx);
            aside += 2.5f;
        }
    }
}

// ---- Wedges

namespace {

struct CrossWedge {
    int age = 0, alpha = 0;
    int lean = 0, direction = 0;  // The tilt of the wedge's plane, and the wedge's direction in that plane.
    float length = 2;
};
// Each prim holds its own copy of the look, which the update and draw functions read in every
// tick.
struct Wedges {
    WedgeLook look;
    std::array<CrossWedge, 4> wedges;
};

void UpdateWedges(CEffectPrim& prim) {
    auto& [look, wedges] = prim.GetState<Wedges>();
    for (CrossWedge& wedge : wedges) {
        const int age = ++wedge.age;
        // A negative age is the delay: the wedge neither grows nor shows until its age is 1. A
        // wedge that has faded out stops growing as well.
        if (age <= 0 || (age > 12 && wedge.alpha <= 0)) continue;
        if (age <= 10) wedge.alpha += look.fadeInStep;
        // With the default steps, the alpha reaches 10 * 20 = 200 and falls from age 13 on,
        // reaching 0 at age 26. Wedges with a fixed growth start to fade one tick earlier.
        if (age > (look.growth > 0 ? 11 : 12)) wedge.alpha = std::max(wedge.alpha - look.fadeOutStep, 0);
        // After ten ticks, a growth of 3 gives a length of 2 + 30 = 32, while the factor 1.15
        // gives about 8.
        wedge.length = look.growth > 0 ? wedge.length + look.growth : wedge.length * 1.15f;
    }
}

void DrawWedges(CEffectPrim& prim, const Matrix& view) {
    const auto& [look, wedges] = prim.GetState<Wedges>();
    const Vec3 apex{0, -12, 0};
    for (const CrossWedge& wedge : wedges) {
        // Finds a point at the wedge's length in a plane that is tilted around the z axis by
        // `lean`. At angle 90 the point lies straight along z from the apex, whatever the lean.
        const auto place = [&, &wedge = wedge](int angle) {
            const float level = wedge.length * CosDeg(angle);
            return apex +
                   Vec3{CosDeg(wedge.lean) * level, SinDeg(wedge.lean) * level, wedge.length * SinDeg(angle)};
        };
        const auto add = [&, &look = look](const WedgeColor& color, int width) {
            AddQuad(prim,
                    {.corner = {place(wedge.direction - width), place(wedge.direction + width), apex, apex},
                     .alpha = wedge.alpha,
                     .color = color.color,
                     .blend = color.blend,
                     .isOnTop = look.isOnTop},
                    view);
        };
        if (wedge.alpha <= 0) continue;
        add(look.inner, look.innerWidth);
        add(look.outer, look.outerWidth);
    }
}

constexpr PrimType kWedgesOfLight{UpdateWedges, DrawWedges, true};

}  // namespace

void ShowWedgesOfLight(CVexEffect& fx, const WedgeLook& look, int count) {
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    for (int number = 0; number < count; ++number) {
        auto& state = LaunchGlowingPrim(fx, kWedgesOfLight, {"effect\\alpha_center.tga"}).GetState<Wedges>();
        state.look = look;
        // The wedges of a group are 90 degrees apart, and `turn` shifts each group: with 22, the
        // second group starts at 22, 112 and so on. Each wedge has a random lean, so they seldom
        // share a plane.
        for (int direction = look.turn * number; CrossWedge & wedge : state.wedges) {
            wedge.age = -look.delay;
            wedge.direction = direction;
            wedge.lean = Random(360);
            direction += 90;
        }
    }
}

#include <algorithm>
#include <utility>

#include "effect/panels/panels.h"
#include "effect/screen_picture.h"
#include "render/math3d.h"

void LensBurst(CVexEffect& fx, int frame, bool isBlue) {
    constexpr int kRays = 8;
    ProjectOwner(fx);
    if (fx.GetFrame() != frame) return;
    EffectSound(fx, frame, "effect\\EF_hit2.wav");
    for (int i = 0; i < kRays; ++i) {
        const int angle = i * 360 / kRays;
        CEffectPrim& ray = Launch(fx, kScreenPicture);
        ray.m_flags = kScreenStands;
        ray.m_duration = Random(20) + 10;
        const auto life = static_cast<float>(ray.m_duration);
        ray.m_spin = ray.m_yaw = static_cast<float>(angle - 15 + Random(30));
        ray.m_speed = RandomTenths(5, 45);
        ray.m_accel = SlowToHalf(ray.m_speed, ray.m_duration);
        ray.m_width = static_cast<float>(Random(15) + 5);
        ray.m_height = static_cast<float>(Random(20) + 20);
        ray.m_widthSpeed = -ray.m_width / life;
        ray.m_heightSpeed = 1.5f;
        ray.m_heightAccel = 0.25f;
        const auto far = static_cast<float>(Random(5));
        ray.m_offset = {SinDeg(angle) * far, -CosDeg(angle) * far - 20, 0};
        if (isBlue) ray.SetColor({120, 120, 255});
        ray.FadeIn(8);
        ray.SetTexture(i % 2 == 0 ? "effect\\lens1.tga" : "effect\\lens2.tga");
    }
}

void CrossedStreaks(CVexEffect& fx, const char* wave, const Streaks& streaks) {
    ProjectOwner(fx);
    if (!IsAt(fx, 0)) return;
    EffectSound(fx, 0, wave);
    const int turn = Random(360);
    for (const int angle : {turn, turn + 90}) {
        CEffectPrim& streak = Launch(fx, kScreenPicture);
        streak.m_duration = 17;
        const auto life = static_cast<float>(streak.m_duration);
        streak.m_offset.y = -20;
        streak.m_spin = static_cast<float>(angle);
        streak.m_spinSpeed = -5;
        streak.m_spinAccel = streak.m_spinSpeed / life / -1.5f;
        streak.m_width = static_cast<float>(Random(5) + streaks.width);
        streak.m_height = static_cast<float>(Random(streaks.heightSpread) + streaks.height);
        streak.m_widthSpeed = -streak.m_width / life;
        streak.m_heightSpeed = streaks.growth;
        streak.m_heightAccel = 0.5f;
        streak.FadeOut(streak.m_duration / 2);
        streak.SetTexture("effect\\lens2.tga");
    }
}

// ---- Flecks. What a block means here:
//   tilt, arc           the upright plane that it flies in, and where it heads there
//   radius, point[0]    how far it is, and how fast it goes
//   point[1], height    half its width and half its length

namespace {

constexpr std::uint32_t kFleckOnTop = 0x1;

void UpdateFlecks(CEffectPrim& prim) {
    for (PrimShapeBlock& block : prim.m_shape) {
        const int age = ++block.counter;
        if (age > 0) block.radius += block.point[0];
        block.alpha = std::max(block.alpha + (age > 10 && age <= 20 ? 15 : -5), 0);
    }
}

void DrawFlecks(CEffectPrim& prim, const Matrix& view) {
    for (const PrimShapeBlock& block : std::as_const(prim.m_shape)) {
        if (block.alpha <= 0) continue;
        const auto place = [&block](float far, float side) {
            const float level = far * CosDeg(block.arc) - side * SinDeg(block.arc);
            return Vec3{level * CosDeg(block.tilt), far * SinDeg(block.arc) + side * CosDeg(block.arc),
                        level * SinDeg(block.tilt)};
        };
        const float tip = block.radius + block.height, end = block.radius - block.height;
        const float side = block.point[1];
        AddQuad(prim,
                {.corner = {place(tip, -side), place(tip, side), place(end, side), place(end, -side)},
                 .alpha = block.alpha,
                 .color = {prim.m_red, prim.m_green, prim.m_blue},
                 .isOnTop = (prim.m_flags & kFleckOnTop) != 0},
                view);
    }
}

constexpr PrimType kFlecks{UpdateFlecks, DrawFlecks};

}  // namespace

void BurstFlecks(CVexEffect& fx, const char* texture, const LensFlecks& flecks) {
    constexpr float kBodyHeight = 9;
    FollowOwner(fx);
    if (!IsAt(fx, 0)) return;
    for (int i = 0; i < flecks.count; ++i) {
        CEffectPrim& prim = *LaunchGlow(fx, 0, kFlecks, {texture});
        prim.m_pos.y -= kBodyHeight;
        prim.SetColor(flecks.color);
        if (flecks.isOnTop) prim.m_flags = kFleckOnTop;
        for (PrimShapeBlock& block : prim.m_shape) {
            block.counter = -Random(flecks.delaySpread) - flecks.delay;
            block.radius = -10;
            block.point[0] = flecks.speed;
            block.point[1] = flecks.width;
            block.height = flecks.length * flecks.width;
            block.tilt = Random(360);
            block.arc = Random(360);
        }
    }
}

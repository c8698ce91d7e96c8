/*
 * Throws out streaks of light in random sizes and directions. Bursts and crossed streaks are
 * screen images: their speeds and growth are set once at the launch, and the shared image type
 * moves them from there. Flecks have their own update and draw functions, which age each fleck and
 * place it in a tilted direction around the owner. The random values are drawn only at the launch,
 * so each streak keeps its course.
 */
#include <algorithm>

#include "effect/panels/panels.h"
#include "effect/screen_image.h"
#include "render/math3d.h"

void ShowLensBurst(CVexEffect& fx, int frame, bool isBlue) {
    constexpr int kRays = 8;
    if (fx.GetFrame() != frame) return;
    PlaySoundAtEffect(fx, frame, "effect\\EF_hit2.wav");
    for (int i = 0; i < kRays; ++i) {
        const int angle = i * 360 / kRays;
        CEffectPrim& ray = LaunchPrim(fx, kScreenImage);
        ray.m_duration = Random(20) + 10;
        const auto life = static_cast<float>(ray.m_duration);
        // The rays are 45 degrees apart, and each is shifted by up to 15 degrees to either side.
        // Spin and yaw get the same value, so that the image is tilted the way it flies.
        ray.m_spin = ray.m_yaw = static_cast<float>(angle - 15 + Random(30));
        ray.m_speed = RandomTenths(5, 45);
        // Needs the speed and the duration, so both must be set before this line.
        ray.m_accel = GetAccelToHalfSpeed(ray.m_speed, ray.m_duration);
        const auto width = static_cast<float>(Random(15) + 5), height = static_cast<float>(Random(20) + 20);
        // The width shrinks to 0 just as the ray ends: a width of 10 and a life of 20 ticks give
        // -0.5 per tick.
        ray.GetState<ScreenImage>() = {
            .width = {width, -width / life}, .height = {height, 1.5f, 0.25f}, .stands = true};
        const auto far = static_cast<float>(Random(5));
        // Angle 0 points up on the screen, where y is smaller, and angle 90 points to the right.
        // The centre of the burst is 20 above the effect.
        ray.m_offset = {SinDeg(angle) * far, -CosDeg(angle) * far - 20, 0};
        if (isBlue) ray.SetColor({120, 120, 255});
        ray.FadeIn(8);
        ray.SetTexture(i % 2 == 0 ? "effect\\lens1.tga" : "effect\\lens2.tga");
    }
}

void ShowCrossedStreaks(CVexEffect& fx, const char* wave, const Streaks& streaks) {
    if (!IsAtFrame(fx, 0)) return;
    PlaySoundAtEffect(fx, 0, wave);
    // Drawn once for both streaks. Together with the equal spin speed, this keeps them at a right
    // angle.
    const int turn = Random(360);
    for (const int angle : {turn, turn + 90}) {
        CEffectPrim& streak = LaunchPrim(fx, kScreenImage);
        streak.m_duration = 17;
        const auto life = static_cast<float>(streak.m_duration);
        streak.m_offset.y = -20;
        streak.m_spin = static_cast<float>(angle);
        streak.m_spinSpeed = -5;
        const auto width = static_cast<float>(Random(5) + streaks.width);
        const auto height = static_cast<float>(Random(streaks.heightSpread) + streaks.height);
        // The spin slows down but doesn't reverse: the acceleration is -5 / 17 / -1.5, about 0.2,
        // which takes the speed from -5 to about -1.7 in 17 ticks.
        streak.GetState<ScreenImage>() = {.width = {width, -width / life},
                                          .height = {height, streaks.growth, 0.5f},
                                          .spinAccel = streak.m_spinSpeed / life / -1.5f};
        streak.FadeOut(streak.m_duration / 2);
        streak.SetTexture("effect\\lens2.tga");
    }
}

// ---- Flecks

namespace {

struct Fleck {
    int age = 0, alpha = 0;
    // In degrees. The fleck flies in an upright plane. `plane` is the direction of this plane on the ground,
    // and `heading` is the direction of the fleck within the plane.
    int plane = 0, heading = 0;
    float far = 0, speed = 0;  // Distance from the owner, and speed per tick.
    float halfWidth = 0, halfLength = 0;
    bool isOnTop = false;
};

void UpdateFlecks(CEffectPrim& prim) {
    for (Fleck& fleck : prim.Parts<Fleck>()) {
        // A fleck with a negative age is still waiting and doesn't move.
        if (++fleck.age > 0) fleck.far += fleck.speed;
        // The alpha grows only at ages 11 to 20, up to 150, then loses 5 per tick and is 0 at age
        // 50. Before age 11 the loss has no effect, because the alpha is held at 0.
        fleck.alpha = std::max(fleck.alpha + (fleck.age > 10 && fleck.age <= 20 ? 15 : -5), 0);
    }
}

void DrawFlecks(CEffectPrim& prim, const Matrix& view) {
    for (const Fleck& fleck : prim.Parts<Fleck>()) {
        if (fleck.alpha <= 0) continue;
        // Turns a point of the fleck by `heading` within the upright plane, then spreads the level
        // part over x and z by `plane`. With heading 90, `far` goes wholly into y.
        const auto place = [&fleck](float far, float side) {
            const float level = far * CosDeg(fleck.heading) - side * SinDeg(fleck.heading);
            return Vec3{level * CosDeg(fleck.plane),
                        far * SinDeg(fleck.heading) + side * CosDeg(fleck.heading),
                        level * SinDeg(fleck.plane)};
        };
        const float tip = fleck.far + fleck.halfLength, end = fleck.far - fleck.halfLength;
        const float side = fleck.halfWidth;
        AddQuad(prim,
                {.corner = {place(tip, -side), place(tip, side), place(end, side), place(end, -side)},
                 .alpha = fleck.alpha,
                 .color = {prim.m_red, prim.m_green, prim.m_blue},
                 .isOnTop = fleck.isOnTop},
                view);
    }
}

constexpr PrimType kFlecks{UpdateFlecks, DrawFlecks};

}  // namespace

void ShowLensFlecks(CVexEffect& fx, const char* texture, const LensFlecks& flecks) {
    constexpr float kBodyHeight = 9;
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    // Each prim carries several flecks, so `count` is the number of prims and not of flecks.
    for (int i = 0; i < flecks.count; ++i) {
        CEffectPrim& prim = LaunchGlowingPrim(fx, kFlecks, {texture});
        prim.m_pos.y -= kBodyHeight;
        prim.SetColor(flecks.color);
        for (Fleck& fleck : prim.Parts<Fleck>()) {
            fleck.age = -Random(flecks.delaySpread) - flecks.delay;
            // The flecks start behind the middle and pass through it while still invisible. At
            // speed 3, a fleck is at -10 + 33 = 23 when it first shows at age 11.
            fleck.far = -10;
            fleck.speed = flecks.speed;
            fleck.isOnTop = flecks.isOnTop;
            fleck.halfWidth = flecks.width;
            // The length is a multiple of the width: 24 * 0.7 makes a half length of 16.8.
            fleck.halfLength = flecks.length * flecks.width;
            fleck.plane = Random(360);
            fleck.heading = Random(360);
        }
    }
}

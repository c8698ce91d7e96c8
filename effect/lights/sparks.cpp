// Sparks that glitter in the air, and thin rays.
#include <algorithm>

#include "effect/lights/glints.h"
#include "effect/lights/lights.h"
#include "render/math3d.h"

namespace {

constexpr const char *kSparkleTexture = "effect\\pok1.tga", *kFlash = "effect\\pok3.tga";
constexpr Vec3 kBody{0, -6, 0};  // From the owner's feet to the middle of the body.

}  // namespace

void ShowGroundThunder(CVexEffect& fx) {
    constexpr int kCount = 20;
    FollowOwner(fx);
    if (!IsAtFrame(fx, 0)) return;
    for (int i = 0; i < kCount; ++i) {
        for (Sparkle& spark : LaunchSparkles(fx, {"effect\\thunder_center.bmp"}, fx.m_pos,
                                             {.size = 0.1f,
                                              .mostSize = 0.55f,
                                              .rise = 0.2f,
                                              .mostRise = 0.6f,
                                              .spread = 4,
                                              .colors = kSquareGoldLight,
                                              .isFlashing = false})) {
            // Ages from -1 to -10 let the sparks flash up at different moments instead of all at
            // once.
            spark.age = -1 - Random(10);
            spark.speed = RandomBetween(0, 0.1f);
        }
    }
}

void ShowSparklingAir(CVexEffect& fx, int first, SquareColors colors) {
    constexpr int kTicks = 80;
    FollowOwner(fx);
    // `first` shifts the whole window: with 40, sparkles are launched on every fourth frame from
    // 40 to about 120. Each launch starts at the owner's position of that frame.
    if (IsWithinFrames(fx, first, first + kTicks) && IsFrameMultipleOf(fx, 4))
        LaunchSparkles(fx, {kSparkleTexture, kFlash}, fx.m_pos + kBody,
                       {.rise = 0.1f, .mostRise = 0.3f, .spread = 5, .colors = colors});
}

void ShowSparklesAtTarget(CVexEffect& fx) {
    // One launch at the target is enough here, and the owner isn't followed.
    if (!IsAtFrame(fx, 0)) return;
    LaunchSparkles(fx, {"effect\\thunder_ball_0002.bmp", "effect\\thunder_ball_0003.bmp"},
                   fx.GetTarget() + kBody,
                   {.size = 1.2f,
                    .mostSize = 1.92f,
                    .rise = 0.1f,
                    .mostRise = 0.3f,
                    .spread = 4,
                    .colors = kSquarePaleBlueLight});
}

void ShowRisingSparkles(CVexEffect& fx, SquareColors colors) {
    FollowOwner(fx);
    // Launches on frames 0, 4, 8 and so on up to about 20. The sparkles of each launch then live
    // on by themselves.
    if (IsWithinFrames(fx, 0, 20) && IsFrameMultipleOf(fx, 4))
        LaunchSparkles(
            fx, {kSparkleTexture, kFlash}, fx.m_pos + kBody,
            {.size = 1.5f, .mostSize = 2.4f, .rise = 0.2f, .mostRise = 0.4f, .spread = 3, .colors = colors});
}

void ShowRisingItems(CVexEffect& fx, const char* texture) {
    FollowOwner(fx);
    if (!IsWithinFrames(fx, 0, 20) || !IsFrameMultipleOf(fx, 4)) return;
    // Kept as a reference so that the change below reaches the launched parts and not a copy.
    auto& things =
        LaunchSparkles(fx, {texture}, fx.m_pos + kBody,
                       {.mostSize = 3, .rise = 0.2f, .mostRise = 0.4f, .spread = 9, .isFlashing = false});
    // Thins out each launch by switching off two of its parts. It needs at least four parts per
    // launch.
    things[2].isOn = things[3].isOn = false;
}

void ShowSnowSparkles(CVexEffect& fx) {
    constexpr float kFar = 40, kLowest = 6, kHighest = 36;
    FollowOwner(fx);
    // The last launch comes at frame 96, the 13th if the frames start at 0.
    if (fx.GetFrame() > 100 || !IsFrameMultipleOf(fx, 8)) return;
    // No `spread` is given, because the loop replaces each place anyway: up to 40 units from the
    // effect to the side and 6 to 36 above it.
    for (Sparkle& flake : LaunchSparkles(
             fx, {"effect\\E9_snow03.tga", "effect\\E9_snow02.tga"}, fx.m_pos,
             {.size = 1.5f, .mostSize = 2, .rise = 0.1f, .mostRise = 0.3f, .colors = kSquarePaleBlueLight}))
        flake.place = fx.m_pos + GetPointOnSphere(Random(360), 0, RandomBetween(0, kFar)) -
                      Vec3{0, RandomBetween(kLowest, kHighest), 0};
}

// ---- Thin rays from the owner in all directions

namespace {

struct Needle {
    int age = 0, alpha = 40;
    float length = 1;  // The needle's length changes between 0 and twice this value.
    int pace = 1;      // The speed of that change, in degrees per tick.
    int elevation = 0, heading = 0;
    int phase = 0;
};

void UpdateNeedles(CEffectPrim& prim) {
    constexpr float kLongest = 10, kGrows = 1.02f;
    constexpr int kLasts = 500;
    for (Needle& needle : prim.Parts<Needle>()) {
        // The length grows from 1 by 2 percent per tick and stops at the first value of 10 or
        // more, after about 117 ticks.
        if (needle.length < kLongest) needle.length *= kGrows;
        // Alpha is 40 until tick 500 and then drops by 1 per tick, so the needle is gone after 540
        // ticks.
        if (++needle.age > kLasts) needle.alpha = std::max(needle.alpha - 1, 0);
        Turn(needle.phase, needle.pace);
    }
}

void DrawNeedles(CEffectPrim& prim, const Matrix& view) {
    constexpr float kHeight = 10, kHalfWidth = 0.5f;
    constexpr RgbColor kBlue{55, 55, 225}, kPaleBlue{105, 105, 255};
    const Vec3 base{0, -kHeight, 0};
    for (int i = 0; const Needle& needle : prim.Parts<Needle>()) {
        // The index advances before invisible needles are skipped, so a needle keeps its colour
        // whatever happens to the others.
        const RgbColor& color = i++ % 2 == 0 ? kBlue : kPaleBlue;
        if (needle.alpha <= 0) continue;
        // At length 10, a phase of 0 gives a ray of 10, 90 degrees gives 20, and 270 degrees gives
        // 0, where the ray shrinks into its base.
        const Vec3 tip = base + GetPointOnSphere(needle.heading, needle.elevation,
                                                 needle.length * (1 + SinDeg(needle.phase)));
        // Two flat shapes that cross at right angles keep the ray visible when one of them is seen
        // edge-on. The tip is used for two corners, so each shape is a triangle that ends in a
        // point.
        for (const Vec3& side : {Vec3{kHalfWidth, 0, 0}, Vec3{0, 0, kHalfWidth}})
            AddQuad(prim,
                    {.corner = {base + side, tip, tip, base - side}, .alpha = needle.alpha, .color = color},
                    view);
    }
}

constexpr PrimType kNeedles{UpdateNeedles, DrawNeedles, true};

}  // namespace

void ShowNeedles(CVexEffect& fx, int count) {
    for (int i = 0; i < count; ++i) {
        // Gives null when nothing was launched, as on frames other than 0. The function can
        // therefore be called on each frame and leaves at the first null.
        CEffectPrim* needles = LaunchOnOwnerAtFrame(fx, 0, kNeedles, {"effect\\white02.bmp"});
        if (needles == nullptr) return;
        // Assigning a whole new needle sets the fields not named here to their defaults: age 0,
        // alpha 40 and length 1. The random phase keeps the rays from growing and shrinking
        // together.
        for (Needle& needle : needles->Parts<Needle>())
            needle = {.pace = 1 + Random(2),
                      .elevation = Random(360),
                      .heading = Random(360),
                      .phase = Random(360)};
    }
}

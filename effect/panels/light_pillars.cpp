// Light that rises or falls: slivers around the owner, shafts from the sky.
#include "effect/light_panel.h"
#include "effect/panels/panels.h"
#include "render/math3d.h"

// ---- Slivers

namespace {

// Sets up what slivers and sparks share. The size is left to the caller, and the fades at both
// ends take 20 ticks each.
CEffectPrim& LaunchSliver(CVexEffect& fx, PillarDirection way, int nearest, float brightest) {
    CEffectPrim& sliver = LaunchPillar(fx, 50, nearest, 7, way);
    sliver.m_alphaMax = brightest;
    sliver.FadeIn(20);
    sliver.FadeOut(20);
    sliver.SetTexture("effect\\ac_center2.tga");
    return sliver;
}

CEffectPrim& LaunchSpark(CVexEffect& fx, float accel, float height) {
    CEffectPrim& spark = LaunchSliver(fx, kPillarSinks, 3, 200);
    // A smaller y is higher, so the spark starts `height` above the place that the pillar launch
    // chose.
    spark.m_offset.y -= height;
    spark.m_accel = accel;
    spark.GetState<LightPanel>() = {.width = {RandomTenths(30, 60)}, .height = {0.18f}};
    return spark;
}

}  // namespace

void ShowRisingSlivers(CVexEffect& fx, const char* wave, SliverSize size) {
    FollowOwner(fx);
    PlaySoundAtEffect(fx, 0, wave);
    if (!IsFrameMultipleOf(fx, 2)) return;
    const bool isThin = size == kThinSlivers;
    // Serves two units: it is the least speed in hundredths and the least width in tenths. Thin
    // slivers thus start at 0.4 and 4, thick ones at 0.2 and 2.
    const int least = isThin ? 40 : 20;
    CEffectPrim& sliver = LaunchSliver(fx, kPillarRises, 2, 60);
    sliver.m_speed = RandomHundredths(least, 50);
    const float width = RandomTenths(least, 100);
    const float thickness =
        isThin ? 0.05f * static_cast<float>(Random(6)) : 0.1f * static_cast<float>(Random(4));
    // The 0.1 keeps a sliver visible when the random part is 0. Thin slivers get at most 0.35,
    // thick ones at most 0.4.
    sliver.GetState<LightPanel>() = {.width = {width}, .height = {0.1f + thickness}};
}

void ShowSinkingSparks(CVexEffect& fx) {
    FollowOwner(fx);
    if (!IsFrameMultipleOf(fx, 2)) return;
    // Called once for each colour channel. A channel is 140 in two of three cases and 255
    // otherwise, which gives eight possible colours, from grey to white.
    const auto random = [] { return Random(3) != 0 ? 140 : 255; };
    LaunchSpark(fx, 0.015f, 20).SetColor({random(), random(), random()});
}

void ShowTintedSparks(CVexEffect& fx, SparkTint tint) {
    FollowOwner(fx);
    if (!IsFrameMultipleOf(fx, 2)) return;
    // One value serves two channels, so the colour lies between the pure tint at 0 and white at
    // 255.
    const int pale = Random(256);
    LaunchSpark(fx, -0.015f, 5)
        .SetColor(tint == kBlueSparks ? RgbColor{pale, pale, 255} : RgbColor{255, pale, pale});
}

// ---- Shafts with five sides

namespace {

struct Shaft {
    bool fadesIn = false, fadesOut = false;
    int age = 0, alpha = 0;
    int turn = 0;
    // The radius of the shafts 1 and 3 swings around `meanRadius`. The shafts 0 and 2 keep their radius.
    float radius = 0, meanRadius = 0;
    // Positions in the world, not relative to the prim, which is why DrawShafts marks its quads as
    // absolute. They are set once, so the shafts stay where they appeared.
    Vec3 foot, top;
};

void UpdateShafts(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 40, kFadeOutStart = 140;
    for (int i = 0; Shaft & shaft : prim.Parts<Shaft>()) {
        const int age = ++shaft.age;
        // Adds 1 per tick to the alpha that the shaft started with, so a shaft that starts at age
        // 0 gains 40.
        if (shaft.fadesIn && age <= kFadeInEnd) ++shaft.alpha;
        if (shaft.fadesOut && age > kFadeOutStart && shaft.alpha > 0) --shaft.alpha;
        // The increment must run for every shaft, because it also counts them. A full swing takes
        // 720 ticks: the radius is 0.5 above the mean at age 180 and 0.5 below it at age 540.
        if (i++ % 2 == 1) shaft.radius = shaft.meanRadius + 0.5f * SinDeg(age % 720 / 2);
    }
}

void DrawShafts(CEffectPrim& prim, const Matrix& view) {
    constexpr int kSides = 5, kStep = 360 / kSides;
    for (const Shaft& shaft : prim.Parts<Shaft>()) {
        for (int side = 0; side < kSides && shaft.alpha > 0; ++side) {
            const int angle = shaft.turn + side * kStep;
            const Vec3 from{shaft.radius * CosDeg(angle), 0, shaft.radius * SinDeg(angle)};
            const Vec3 to{shaft.radius * CosDeg(angle + kStep), 0, shaft.radius * SinDeg(angle + kStep)};
            // Foot and top use the same two offsets, so the shaft is equally wide along its length
            // and only leans.
            AddQuad(prim,
                    {.corner = {shaft.foot + from, shaft.foot + to, shaft.top + to, shaft.top + from},
                     .alpha = shaft.alpha,
                     .color = {prim.m_red, prim.m_green, prim.m_blue},
                     .isAbsolute = true},
                    view);
        }
    }
}

constexpr PrimType kShafts{UpdateShafts, DrawShafts};

}  // namespace

void ShowShaftsOfLight(CVexEffect& fx, const SkyShafts& shafts) {
    // There are four shafts, with the numbers 0 to 3. Shaft 3 is as narrow as shaft 0. The shafts 1 and 3
    // grow and shrink all the time (see `UpdateShafts`). Shaft 3 starts a quarter of a cycle ahead of shaft
    // 1, so that the two don't grow and shrink in step.
    constexpr int kInnermost = 3;
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kShafts, {"effect\\cloud11.tga"});
    // The colour and the shafts are set up only in the call that launches the prim.
    if (prim == nullptr) return;
    prim->SetColor(shafts.isBlue ? RgbColor{80, 80, 255} : RgbColor{230, 255, 230});
    for (int i = 0; Shaft & shaft : prim->Parts<Shaft>()) {
        shaft.fadesIn = shafts.fadesIn;
        shaft.fadesOut = shafts.fadesOut;
        shaft.alpha = shafts.alpha;
        // Turns the five-sided shafts against each other, so that their edges don't line up.
        shaft.turn = 25 * i;
        shaft.age = i == kInnermost ? 180 : 0;
        // A radius of 10 gives the shafts 10, 15, 20 and 10.
        shaft.radius = shafts.radius * (i == kInnermost ? 1 : 1 + 0.5f * static_cast<float>(i));
        shaft.meanRadius = shaft.radius;
        shaft.foot = fx.m_pos;
        // The top is moved by `far` along both x and z. With the defaults, it is 300 above the
        // foot and about 99 to the side.
        shaft.top = fx.m_pos - Vec3{shafts.far, shafts.height, shafts.far};
        ++i;
    }
}

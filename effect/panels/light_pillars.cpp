// Light that rises or falls: slivers around the owner, shafts from the sky.
#include "effect/light_panel.h"
#include "effect/panels/panels.h"
#include "render/math3d.h"

// ---- Slivers

namespace {

CEffectPrim& LaunchSliver(CVexEffect& fx, PillarWay way, int nearest, float brightest) {
    CEffectPrim& sliver = LaunchPillar(fx, 50, nearest, 7, way);
    sliver.m_alphaMax = brightest;
    sliver.FadeIn(20);
    sliver.FadeOut(20);
    sliver.SetTexture("effect\\ac_center2.tga");
    return sliver;
}

CEffectPrim& LaunchSpark(CVexEffect& fx, float accel, float height) {
    CEffectPrim& spark = LaunchSliver(fx, kPillarSinks, 3, 200);
    spark.m_offset.y -= height;
    spark.m_accel = accel;
    spark.m_width = RandomTenths(30, 60);
    spark.m_height = 0.18f;
    return spark;
}

}  // namespace

void RisingSlivers(CVexEffect& fx, const char* wave, SliverSize size) {
    FollowOwner(fx);
    EffectSound(fx, 0, wave);
    if (!IsEvery(fx, 2)) return;
    const bool isThin = size == kThinSlivers;
    const int least = isThin ? 40 : 20;
    CEffectPrim& sliver = LaunchSliver(fx, kPillarRises, 2, 60);
    sliver.m_speed = RandomPercent(least, 50);
    sliver.m_width = RandomTenths(least, 100);
    sliver.m_height =
        0.1f + (isThin ? 0.05f * static_cast<float>(Random(6)) : 0.1f * static_cast<float>(Random(4)));
}

void SinkingSparks(CVexEffect& fx) {
    FollowOwner(fx);
    if (!IsEvery(fx, 2)) return;
    const auto random = [] { return Random(3) != 0 ? 140 : 255; };
    LaunchSpark(fx, 0.015f, 20).SetColor({random(), random(), random()});
}

void TintedSparks(CVexEffect& fx, SparkTint tint) {
    FollowOwner(fx);
    if (!IsEvery(fx, 2)) return;
    const int pale = Random(256);
    LaunchSpark(fx, -0.015f, 5)
        .SetColor(tint == kBlueSparks ? RgbColor{pale, pale, 255} : RgbColor{255, pale, pale});
}

// ---- Shafts with five sides. What a block means here: `height` is the radius, `point[0]` its mean, `vecB`
// the place on the ground, `vecD` that in the sky.

namespace {

constexpr std::uint32_t kShaftFadesIn = 0x1, kShaftFadesOut = 0x2;

void UpdateShafts(CEffectPrim& prim) {
    constexpr int kComes = 40, kGoes = 140;
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        PrimShapeBlock& block = prim.m_shape[i];
        const int age = ++block.counter;
        if ((prim.m_flags & kShaftFadesIn) != 0 && age <= kComes) ++block.alpha;
        if ((prim.m_flags & kShaftFadesOut) != 0 && age > kGoes && block.alpha > 0) --block.alpha;
        if (i % 2 == 1) block.height = block.point[0] + 0.5f * SinDeg(age % 720 / 2);
    }
}

void DrawShafts(CEffectPrim& prim, const Matrix& view) {
    constexpr int kSides = 5, kStep = 360 / kSides;
    for (const PrimShapeBlock& block : prim.m_shape) {
        for (int side = 0; side < kSides && block.alpha > 0; ++side) {
            const int angle = block.startAngle + side * kStep;
            const Vec3 from{block.height * CosDeg(angle), 0, block.height * SinDeg(angle)};
            const Vec3 to{block.height * CosDeg(angle + kStep), 0, block.height * SinDeg(angle + kStep)};
            AddQuad(prim,
                    {.corner = {block.vecB + from, block.vecB + to, block.vecD + to, block.vecD + from},
                     .alpha = block.alpha,
                     .color = {prim.m_red, prim.m_green, prim.m_blue},
                     .isAbsolute = true},
                    view);
        }
    }
}

constexpr PrimType kShafts{UpdateShafts, DrawShafts};

}  // namespace

void ShaftsOfLight(CVexEffect& fx, const SkyShafts& shafts) {
    constexpr int kInnermost = 3;  // it breathes with another phase than the second
    CEffectPrim* prim = LaunchGlow(fx, 0, kShafts, {"effect\\cloud11.tga"});
    if (prim == nullptr) return;
    prim->SetColor(shafts.isBlue ? RgbColor{80, 80, 255} : RgbColor{230, 255, 230});
    prim->m_flags = (shafts.fadesIn ? kShaftFadesIn : 0) | (shafts.fadesOut ? kShaftFadesOut : 0);
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        PrimShapeBlock& block = prim->m_shape[i];
        block.alpha = shafts.alpha;
        block.startAngle = 25 * i;
        block.counter = i == kInnermost ? 180 : 0;
        block.height = shafts.radius * (i == kInnermost ? 1 : 1 + 0.5f * static_cast<float>(i));
        block.point[0] = block.height;
        block.vecB = fx.m_pos;
        block.vecD = fx.m_pos - Vec3{shafts.far, shafts.height, shafts.far};
    }
}

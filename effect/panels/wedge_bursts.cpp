// Light on the screen around the owner: fans of thin, turning wedges, discs, rings and shards. Positions and
// sizes are in pixels. For the angles of wedges, 0 is right and 90 is up.
#include "effect/flat_disc.h"
#include "effect/light_panel.h"
#include "effect/panels/panels.h"
#include "effect/screen_image.h"
#include "effect/sprite_paths.h"
#include "render/math3d.h"
#include "render/renderer.h"
#include "session/options.h"
#include "session/session.h"
#include "world/actors/game_actor.h"

// ---- Wedges

namespace {

struct ScreenWedge {
    AnimatedValue angle, length;
    float halfWidth = 0;  // In degrees.
};

// When the length has fallen below zero, it is set to 0 and its speed is reversed before Step
// runs, so the wedge already grows in this tick. A negative length would put the wedge on the
// opposite side of its apex.
void UpdateWedge(CEffectPrim& prim) {
    auto& [angle, length, halfWidth] = prim.GetState<ScreenWedge>();
    prim.m_pos = prim.m_offset;
    // A wedge that has shrunk to nothing grows again.
    if (length.now < 0) {
        length.now = 0;
        length.speed = -length.speed;
    }
    angle.Step(prim.m_frame);
    length.Step(prim.m_frame);
    prim.UpdateAlpha();
}

// Finds a point on a circle around `middle`. Screen y grows downwards, so the sine is subtracted
// to make 90 point up. The angle is cut to whole degrees: radius 10 at 90.7 gives the point 10
// pixels straight above.
ScreenCorner GetCornerAround(const ScreenCorner& middle, float radius, float angle, float u, float v) {
    const int degrees = static_cast<int>(angle);
    return {middle.x + radius * CosDeg(degrees), middle.y - radius * SinDeg(degrees), u, v};
}

void DrawWedge(CEffectPrim& prim, const Matrix& view) {
    const auto& [angle, length, halfWidth] = prim.GetState<ScreenWedge>();
    ScreenCorner apex = GetCentreOnScreen(prim, view);
    apex.u = 0.5f;
    const float far = length.GetDrawnValue(), middle = angle.GetDrawnValue();
    // The apex is both the first and the last corner, which folds the quad into a triangle. Its u
    // of 0.5 keeps the texture symmetrical about the wedge's axis.
    AddScreenQuad({apex, GetCornerAround(apex, far, middle - halfWidth, 1, 1),
                   GetCornerAround(apex, far, middle + halfWidth, 0, 1), apex},
                  prim.GetDrawnColor(), prim.GetTexture(0));
}

constexpr PrimType kWedge{UpdateWedge, DrawWedge};

// A spread is the exclusive upper bound of a random number that is added: the defaults give a
// length of 20 to 59 pixels and a growth of 2.0 to 4.9 pixels per tick. With a negative growth the
// wedge shrinks.
struct ScreenWedgeLook {
    int duration = 40;
    int length = 20, lengthSpread = 40;
    int growth = 20, growthSpread = 30;  // In tenths of a pixel per tick.
    // In tenths of a degree. Half of a wedge's width is this value plus a random number from 0 to 24.
    int width = 5;
    bool fades = true;  // The wedge fades out in the last third of its life.
};

// Creates one wedge with a random direction, turning speed and size. It sets no alpha and no
// fading; callers add these to the returned prim.
CEffectPrim& LaunchWedge(CVexEffect& fx, const ScreenWedgeLook& look) {
    CEffectPrim& prim = LaunchPrim(fx, kWedge);
    prim.m_duration = look.duration;
    prim.m_offset.y = -40;
    auto& [angle, length, halfWidth] = prim.GetState<ScreenWedge>();
    angle.now = static_cast<float>(Random(360));
    angle.speed = RandomTenths(10, 60);
    // A wedge loses two thirds of its turning speed during its life: 3 degrees per tick and 40
    // ticks give -0.05 per tick, so it ends at 1.
    angle.accel = angle.speed / static_cast<float>(look.duration) / -1.5f;
    halfWidth = RandomTenths(look.width, 25);
    length.now = static_cast<float>(look.length + Random(look.lengthSpread));
    length.speed = RandomTenths(look.growth, look.growthSpread);
    prim.SetTexture("EFFECT\\alpha_center.tga");
    return prim;
}

void LaunchWedges(CVexEffect& fx, const ScreenWedgeLook& look) {
    constexpr int kWedges = 20;
    for (int i = 0; i < kWedges; ++i) {
        CEffectPrim& prim = LaunchWedge(fx, look);
        prim.m_alphaMax = 200;
        prim.FadeIn(10);
        if (look.fades) prim.FadeOut(prim.m_duration / 3);
    }
}

// ---- Rings

void UpdateScreenRing(CEffectPrim& prim) {
    prim.m_pos = prim.m_offset;
    prim.GetState<Disc>().radius.Step(prim.m_frame);
    prim.UpdateAlpha();
}

void DrawScreenRing(CEffectPrim& prim, const Matrix& view) {
    const auto& disc = prim.GetState<Disc>();
    const ScreenCorner middle = GetCentreOnScreen(prim, view);
    const float outer = disc.radius.GetDrawnValue(), inner = disc.InnerRadius(outer);
    // Each call draws one slice of the ring. The texture's u follows the circle, while v goes from
    // 1 at the inner edge to 0 at the outer one.
    ForEachSegment(disc.segmentStep, [&](float from, float to, float uFrom, float uTo) {
        AddScreenQuad(
            {GetCornerAround(middle, inner, from, uFrom, 1), GetCornerAround(middle, inner, to, uTo, 1),
             GetCornerAround(middle, outer, to, uTo, 0), GetCornerAround(middle, outer, from, uFrom, 0)},
            prim.GetDrawnColor(), prim.GetTexture(0));
    });
}

constexpr PrimType kScreenRing{UpdateScreenRing, DrawScreenRing};

CEffectPrim& LaunchDisc(CVexEffect& fx, int duration, const AnimatedValue& radius, float brightest) {
    CEffectPrim& disc = LaunchPrim(fx, kScreenRing);
    disc.m_duration = duration;
    disc.GetState<Disc>() = {.radius = radius, .isFull = true};
    disc.m_offset.y = -40;
    disc.m_alphaMax = brightest;
    disc.FadeIn(6);
    disc.FadeOut(10);
    disc.SetTexture("effect\\alpha_down.tga");
    return disc;
}

}  // namespace

void ShowScreenRing(CVexEffect& fx) {
    PlaySoundAtEffect(fx, 0, "effect\\EF_StoneCurse.wav");
    if (!IsAtFrame(fx, 0)) return;
    constexpr int kTicks = 40;
    constexpr float kSpreads = 7;
    CEffectPrim& ring = LaunchPrim(fx, kScreenRing);
    ring.m_duration = kTicks;
    // The speed falls by 2 * 7 / 80 = 0.175 per tick and reaches 0 after 40 ticks, when the ring
    // ends. By then the radius is about 7 * 40 / 2 = 140.
    ring.GetState<Disc>() = {
        .radius = {0, kSpreads, -2 * kSpreads / (2 * kTicks)}, .width = 10, .segmentStep = 10};
    ring.FadeOut(kTicks);
    ring.m_offset.y = -20;
    ring.SetTexture("effect\\alpha_center.tga");
}

// ---- Bursts

void ShowBashBurst(CVexEffect& fx) {
    // This test comes before the sound, so the option silences the burst as well as hiding it.
    if (g_session.m_options.isMinEffect) return;
    if (!IsAtFrame(fx, 0)) return;
    PlaySoundAtEffect(fx, 0, "effect\\EF_Bash.wav");
    LaunchDisc(fx, 40, {100}, 170);
    LaunchWedges(fx, {});
}

// Runs in stages: light closes in on the centre during the first 20 ticks, the sound follows at
// 37, and a flat ring opens at 50.
void ShowClosingBashBurst(CVexEffect& fx) {
    constexpr int kWedges = 5, kCloses = 20;
    constexpr float kFar = 370;
    FollowOwner(fx);
    PlaySoundAtEffect(fx, 37, "effect\\EF_Bash.wav");
    if (IsAtFrame(fx, 0)) {
        // 370 / 20 = 18.5 pixels per tick brings the radius to 0 just as the disc's life ends.
        LaunchDisc(fx, kCloses, {kFar, -kFar / kCloses}, 130);
        for (int i = 0; i < kWedges; ++i) {
            // Starts 350 to 379 pixels long and shrinks by 15.0 to 17.9 per tick, so it ends near
            // the centre. The fastest wedges can pass zero, where UpdateWedge turns them round.
            CEffectPrim& wedge = LaunchWedge(fx, {kCloses, 350, 30, -179, 30});
            wedge.m_alphaMax = 150;
            wedge.FadeIn(10);
            wedge.FadeOut(kCloses / 3);
        }
    } else if (IsAtFrame(fx, 50)) {
        // The size grows faster and faster for 15 ticks. It then goes on at 0.5 per tick, which
        // drops by 1 / 30 per tick and so reaches 0 at tick 30, the end of the ring's life.
        CEffectPrim& ring = LaunchFlatPanel(fx, {0, 1.5f, 0.15f, {15, 0.5f, -1 / 30.0f}});
        ring.m_duration = 30;
        ring.m_offset.y = -7;
        ring.m_alpha = 150;
        ring.FadeOut(10);
        ring.SetTexture("effect\\ring_liner.tga");
    }
}

void ShowSignumBurst(CVexEffect& fx) {
    constexpr int kFrame = 30;
    PlaySoundAtEffect(fx, kFrame, "effect\\EF_Signum.wav");
    PlaySoundAtEffect(fx, kFrame, "effect\\EF_Bash.wav");
    if (!IsAtFrame(fx, kFrame)) return;
    CEffectPrim& disc = LaunchDisc(fx, 40, {100}, 170);
    disc.FadeOut(disc.m_duration / 3);
    // In order: a life of 35 ticks, a length of 30 to 89, a growth of 9.5 to 12.9 per tick, half
    // widths of 1.5 to 3.9 degrees, and no fading out.
    LaunchWedges(fx, {35, 30, 60, 95, 35, 15, false});
}

void ShowAdrenalineRush(CVexEffect& fx) {
    constexpr int kWedges = 20;
    PlaySoundAtEffect(fx, 0, "effect\\black_adrenalinerush_a.wav");
    // Must stay above the return below, which would otherwise skip it at tick 30.
    PlaySoundAtEffect(fx, 30, "effect\\black_adrenalinerush_b.wav");
    if (!IsAtFrame(fx, 0)) return;
    for (int i = 0; i < kWedges; ++i) {
        constexpr int kGrown = 40;
        // With a spread of 1 the random number can only be 0, so these wedges start with no length
        // at all.
        CEffectPrim& prim = LaunchWedge(fx, {.duration = 80, .length = 0, .lengthSpread = 1});
        auto& wedge = prim.GetState<ScreenWedge>();
        // Overrides the growth from LaunchWedge with 3.8 to 5.3 pixels per tick. Growth stops at
        // tick 40, at roughly 154 to 212 pixels, and from then on the wedge turns at a steady 1.5
        // to 2.4 degrees per tick.
        wedge.length.speed = static_cast<float>(50 + Random(20)) / 13;
        wedge.length.later = {kGrown};
        wedge.angle.later = {kGrown, RandomTenths(15, 10)};
    }
    // The streams start a quarter turn apart. The speed and the acceleration of y are both
    // negative, so they climb faster and faster.
    for (const float yaw : {0, 90, 180, 270}) {
        CEffectPrim& stream =
            LaunchCirclingSprite(fx, "이팩트\\particle1", 100,
                                 {.radius = {7}, .yaw = {yaw, 0.3f, 0.2f}, .y = {0, -0.1f, -0.002f}});
        stream.m_offset = {};
        stream.FadeOut(10);
    }
}

void ShowSmokeBurst(CVexEffect& fx) {
    if (IsAtFrame(fx, 0)) LaunchWedges(fx, {});
    CGameActor* actor = IsAtFrame(fx, 35) ? GetOwnerActor(fx) : nullptr;
    if (actor != nullptr) actor->Marks().Show(OneShotMark::Smoke);
}

void ShowThunderFlash(CVexEffect& fx) {
    FollowOwner(fx);
    PlaySoundAtEffect(fx, 0, "effect\\hunter_flasher.wav");
    if (!IsAtFrame(fx, 0)) return;
    CEffectPrim& flash = LaunchPrim(fx, kLightPanel);
    flash.m_duration = 70;
    flash.GetState<LightPanel>() = {.width = {20}, .height = {20}, .facesCamera = true};
    flash.m_renderFlags |= kRenderAdditive;
    flash.m_offset.y = -10;
    flash.m_alphaMax = 200;
    flash.FadeIn(6);
    flash.FadeOut(10);
    flash.m_alphaKeys = {{40, 120, 200}};
    flash.SetTexture("effect\\thunder_center.bmp");
    LaunchWedges(fx, {.duration = 70, .growth = 50});
}

// ---- Shards of ice

namespace {

// Draws a kite-shaped image with a bright lower tip.
void DrawShard(CEffectPrim& prim, const Matrix& view) {
    constexpr int kLowerTip = 2;  // The index of the lower tip in the triangle strip.
    const auto& shard = prim.GetState<ScreenImage>();
    const float w = shard.width.GetDrawnValue() / 2, h = shard.height.GetDrawnValue() / 2, lean = h / 6;
    // The side corners are shifted up and down by a twelfth of the height, which skews the kite.
    // For a height of 48, h is 24 and lean is 4, so the left corner is at y -4 and the right one
    // at 4.
    ScreenCorner corners[] = {{-w, -lean, 0, 0.5f}, {0, -h, 0.5f, 0}, {w, lean, 1, 0.5f}, {0, h, 0.5f, 1}};
    TransformToScreen(prim, view, corners);
    // The lower tip has index 3 in `corners`, which follows the outline, but 2 in the strip.
    // Opaque white replaces the shard's own colour there, so this corner does not follow the fade.
    AddScreenQuad(corners, prim.GetDrawnColor(), prim.GetTexture(prim.m_curMotion))->quad[kLowerTip].diffuse =
        0xffffffff;
}

constexpr PrimType kShard{UpdateScreenImage, DrawShard};

void LaunchShard(CVexEffect& fx, int angle, bool isLong) {
    CEffectPrim& shard = LaunchPrim(fx, kShard);
    shard.m_duration = 15;
    shard.m_spin = shard.m_yaw = static_cast<float>(angle - 15 + Random(60));
    const int length = isLong ? Random(10) + 100 : Random(5) + 45;
    shard.GetState<ScreenImage>() = {.width = {isLong ? 10.0f : 4.0f},
                                     .height = {static_cast<float>(length)}};
    // This is a division of integers, so it adds a whole number from 0 to 4: long shards start at
    // 12.8 to 16.8, short ones at 4.8 to 8.8.
    shard.m_speed = static_cast<float>(Random(45) / 10) + (isLong ? 12.8f : 4.8f);
    shard.m_accel = shard.m_speed / static_cast<float>(shard.m_duration) / -1.5f;
    const auto far = static_cast<float>(Random(5));
    // Here 0 is up, unlike for the wedges: angle 90 and far 4 give (4, -20).
    shard.m_offset = {SinDeg(angle) * far, -CosDeg(angle) * far - 20, 0};
    shard.m_alpha = 200;
    shard.FadeOut(10);
    shard.SetTexture("effect\\ice.tga");
}

}  // namespace

void ShowIceFan(CVexEffect& fx) {
    constexpr int kShards = 9;
    // The frame test is part of the loop condition, so shards appear at tick 0 only. They are 40
    // degrees apart, and those at 0, 120 and 240 are long.
    for (int i = 0; i < kShards && IsAtFrame(fx, 0); ++i) LaunchShard(fx, i * 360 / kShards, i % 3 == 0);
    if (!IsAtFrame(fx, 0) && !IsAtFrame(fx, 7)) return;
    CEffectPrim& smoke = LaunchPrim(fx, kScreenImage);
    smoke.m_duration = 25;
    smoke.m_speed = 0.85f;
    smoke.m_yaw = static_cast<float>(Random(40) - 20);
    // Grows by 6 per tick until tick 10 and then by 0.5, which gives about 1 + 60 + 7.5 = 68.5
    // after 25 ticks.
    constexpr AnimatedValue kGrows{1, 6, 0, {10, 0.5f}};
    smoke.GetState<ScreenImage>() = {.width = kGrows, .height = kGrows};
    smoke.FadeOut(smoke.m_duration / 3);
    smoke.SetTexture("effect\\smoke.tga");
}

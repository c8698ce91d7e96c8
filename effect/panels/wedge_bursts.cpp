// Light on the screen around the owner: fans of thin wedges that turn, discs, rings and shards. Places and
// sizes are pixels; angles of wedges are 0 to the right and 90 up.
#include <algorithm>

#include "effect/light_panel.h"
#include "effect/moving_sprite.h"
#include "effect/panels/panels.h"
#include "effect/screen_picture.h"
#include "render/math3d.h"
#include "render/renderer.h"
#include "session/options.h"
#include "session/session.h"
#include "world/objects/game_actor.h"

// ---- Wedges

namespace {

void GoToOwner(CEffectPrim& prim) {
    prim.m_pos = Vec3{prim.m_master->m_strScreenX, prim.m_master->m_strScreenY, 0} + prim.m_offset;
}

// `m_height` is its length, `m_segStep` half its angle.
void UpdateWedge(CEffectPrim& prim) {
    GoToOwner(prim);
    if (prim.m_frame == prim.m_altFrame) {
        prim.m_heightSpeed = prim.m_altHeightSpeed;
        prim.m_yawSpeed = prim.m_altSpeed;
        prim.m_yawAccel = prim.m_altAccel;
    }
    if (prim.m_height < 0) {  // through the middle and out again
        prim.m_height = 0;
        prim.m_heightSpeed = -prim.m_heightSpeed;
    }
    prim.m_yawSpeed += prim.m_yawAccel;
    prim.m_heightSpeed += prim.m_heightAccel;
    prim.m_yaw += prim.m_yawSpeed;
    prim.m_height += prim.m_heightSpeed;
    prim.UpdateAlpha();
}

ScreenCorner PlaceAround(const CEffectPrim& prim, float radius, float angle, float u, float v) {
    const int degrees = static_cast<int>(angle);
    return {prim.m_pos.x + radius * CosDeg(degrees), prim.m_pos.y - radius * SinDeg(degrees), u, v};
}

void DrawWedge(CEffectPrim& prim, const Matrix&) {
    const ScreenCorner apex{prim.m_pos.x, prim.m_pos.y, 0.5f, 0};
    AddScreenQuad({apex, PlaceAround(prim, prim.m_height, prim.m_yaw - prim.m_segStep, 1, 1),
                   PlaceAround(prim, prim.m_height, prim.m_yaw + prim.m_segStep, 0, 1), apex},
                  prim.m_argb, prim.Texture(0));
}

constexpr PrimType kWedge{UpdateWedge, DrawWedge};

struct Wedge {
    int duration = 40;
    int length = 20, lengthSpread = 40;
    int growth = 20, growthSpread = 30;  // tenths of a pixel a tick
    int width = 5;                       // tenths of a degree, half of it, at the least
    bool fades = true;                   // in its last third
};

CEffectPrim& LaunchWedge(CVexEffect& fx, const Wedge& wedge) {
    CEffectPrim& prim = Launch(fx, kWedge);
    prim.m_duration = wedge.duration;
    prim.m_offset.y = -40;
    prim.m_yaw = static_cast<float>(Random(360));
    prim.m_yawSpeed = RandomTenths(10, 60);
    prim.m_yawAccel = prim.m_yawSpeed / static_cast<float>(wedge.duration) / -1.5f;
    prim.m_segStep = RandomTenths(wedge.width, 25);
    prim.m_height = static_cast<float>(wedge.length + Random(wedge.lengthSpread));
    prim.m_heightSpeed = RandomTenths(wedge.growth, wedge.growthSpread);
    prim.SetTexture("EFFECT\\alpha_center.tga");
    return prim;
}

void LaunchWedges(CVexEffect& fx, const Wedge& wedge) {
    constexpr int kWedges = 20;
    for (int i = 0; i < kWedges; ++i) {
        CEffectPrim& prim = LaunchWedge(fx, wedge);
        prim.m_alphaMax = 200;
        prim.FadeIn(10);
        if (wedge.fades) prim.FadeOut(prim.m_duration / 3);
    }
}

// ---- Rings: `m_dist` is the outer radius; `m_baseRadius` bounds the width, which is `m_size`.

constexpr std::uint32_t kRingIsFull = 0x1;

void UpdateScreenRing(CEffectPrim& prim) {
    GoToOwner(prim);
    prim.m_distSpeed += prim.m_distAccel;
    prim.m_dist += prim.m_distSpeed;
    const bool isFull = (prim.m_flags & kRingIsFull) != 0;
    prim.m_size = isFull ? prim.m_dist : std::min(prim.m_baseRadius, prim.m_dist);
    prim.UpdateAlpha();
}

void DrawScreenRing(CEffectPrim& prim, const Matrix&) {
    const float outer = prim.m_dist, inner = outer - prim.m_size;
    float u = 0;
    ForEachSegment(prim.m_segStep, u, [&](float from, float to, float uFrom, float uTo) {
        AddScreenQuad({PlaceAround(prim, inner, from, uFrom, 1), PlaceAround(prim, inner, to, uTo, 1),
                       PlaceAround(prim, outer, to, uTo, 0), PlaceAround(prim, outer, from, uFrom, 0)},
                      prim.m_argb, prim.Texture(0));
    });
}

constexpr PrimType kScreenRing{UpdateScreenRing, DrawScreenRing};

CEffectPrim& LaunchDisc(CVexEffect& fx, int duration, float radius, float brightest) {
    CEffectPrim& disc = Launch(fx, kScreenRing);
    disc.m_duration = duration;
    disc.m_flags = kRingIsFull;
    disc.m_offset.y = -40;
    disc.m_dist = radius;
    disc.m_alphaMax = brightest;
    disc.FadeIn(6);
    disc.FadeOut(10);
    disc.SetTexture("effect\\alpha_down.tga");
    return disc;
}

}  // namespace

void ScreenRing(CVexEffect& fx) {
    ProjectOwner(fx);
    EffectSound(fx, 0, "effect\\EF_StoneCurse.wav");
    if (!IsAt(fx, 0)) return;
    CEffectPrim& ring = Launch(fx, kScreenRing);
    ring.m_duration = 40;
    ring.FadeOut(ring.m_duration);
    ring.m_offset.y = -20;
    ring.m_segStep = 10;
    ring.m_baseRadius = 10;
    ring.m_distSpeed = 7;
    ring.m_distAccel = -2 * ring.m_distSpeed / static_cast<float>(ring.m_duration + 40);
    ring.SetTexture("effect\\alpha_center.tga");
}

// ---- Bursts

void BashBurst(CVexEffect& fx) {
    if (g_session.m_options.isMinEffect) return;
    ProjectOwner(fx);
    if (!IsAt(fx, 0)) return;
    EffectSound(fx, 0, "effect\\EF_Bash.wav");
    LaunchDisc(fx, 40, 100, 170);
    LaunchWedges(fx, {});
}

void ClosingBashBurst(CVexEffect& fx) {
    constexpr int kWedges = 5, kCloses = 20;
    constexpr float kFar = 370;
    FollowOwner(fx);
    ProjectOwner(fx);
    EffectSound(fx, 37, "effect\\EF_Bash.wav");
    if (IsAt(fx, 0)) {
        LaunchDisc(fx, kCloses, kFar, 130).m_distSpeed = -kFar / kCloses;
        for (int i = 0; i < kWedges; ++i) {
            CEffectPrim& wedge = LaunchWedge(fx, {kCloses, 350, 30, -179, 30});
            wedge.m_alphaMax = 150;
            wedge.FadeIn(10);
            wedge.FadeOut(kCloses / 3);
        }
    } else if (IsAt(fx, 50)) {
        CEffectPrim& ring = LaunchGrowingPanel(fx, {1.5f, 0.15f, 15, 0.5f, -1 / 30.0f});
        ring.m_duration = 30;
        ring.m_offset.y = -7;
        ring.m_alpha = 150;
        ring.FadeOut(10);
        ring.SetTexture("effect\\ring_liner.tga");
    }
}

void SignumBurst(CVexEffect& fx) {
    constexpr int kFrame = 30;
    ProjectOwner(fx);
    EffectSound(fx, kFrame, "effect\\EF_Signum.wav");
    EffectSound(fx, kFrame, "effect\\EF_Bash.wav");
    if (!IsAt(fx, kFrame)) return;
    CEffectPrim& disc = LaunchDisc(fx, 40, 100, 170);
    disc.FadeOut(disc.m_duration / 3);
    LaunchWedges(fx, {35, 30, 60, 95, 35, 15, false});
}

void AdrenalineRush(CVexEffect& fx) {
    constexpr int kWedges = 20;
    EffectSound(fx, 0, "effect\\black_adrenalinerush_a.wav");
    EffectSound(fx, 30, "effect\\black_adrenalinerush_b.wav");
    ProjectOwner(fx);
    if (!IsAt(fx, 0)) return;
    for (int i = 0; i < kWedges; ++i) {
        CEffectPrim& wedge = LaunchWedge(fx, {.duration = 80, .length = 0, .lengthSpread = 1});
        wedge.m_heightSpeed = static_cast<float>(50 + Random(20)) / 13;
        wedge.m_altFrame = 40;
        wedge.m_altSpeed = RandomTenths(15, 10);
        wedge.m_altAccel = wedge.m_altHeightSpeed = 0;
    }
    for (const float yaw : {0, 90, 180, 270}) {
        CEffectPrim& stream = Launch(fx, kCirclingSprite);
        stream.m_duration = 100;
        stream.m_dist = 7;
        stream.m_lift = -0.1f;
        stream.m_liftAccel = -0.002f;
        stream.m_yaw = yaw;
        stream.m_yawSpeed = 0.3f;
        stream.m_yawAccel = 0.2f;
        stream.m_size = 1.2f;
        stream.m_dirMatrix.MakeRotateY(DegToRad(yaw));
        stream.FadeOut(10);
        stream.SetSprite("이팩트\\particle1");
    }
}

void SmokeBurst(CVexEffect& fx) {
    ProjectOwner(fx);
    if (IsAt(fx, 0)) LaunchWedges(fx, {});
    CGameActor* actor = IsAt(fx, 35) ? ActorOf(fx) : nullptr;
    if (actor != nullptr) actor->Marks().Show(PassingMark::Smoke);
}

void ThunderFlash(CVexEffect& fx) {
    EffectSound(fx, 0, "effect\\hunter_flasher.wav");
    ProjectOwner(fx);
    if (!IsAt(fx, 0)) return;
    CEffectPrim& flash = Launch(fx, kLightPanel);
    flash.m_duration = 70;
    flash.m_flags = kPanelFacesCamera;
    flash.m_renderFlags |= kRenderAdditive;
    flash.m_offset.y = -10;
    flash.m_width = flash.m_height = 20;
    flash.m_alphaMax = 200;
    flash.FadeIn(6);
    flash.FadeOut(10);
    flash.m_useAlphaKeys = true;
    flash.m_keyFrames = {40};
    flash.m_keyValues = {120};
    flash.m_keyValues2 = {200};
    flash.SetTexture("effect\\thunder_center.bmp");
    LaunchWedges(fx, {.duration = 70, .growth = 50});
}

// ---- Shards of ice

namespace {

// A kite whose lower tip is bright.
void DrawShard(CEffectPrim& prim, const Matrix&) {
    constexpr int kLowerTip = 2;  // of the strip
    const float w = prim.m_width / 2, h = prim.m_height / 2, lean = h / 6;
    ScreenCorner corners[] = {{-w, -lean, 0, 0.5f}, {0, -h, 0.5f, 0}, {w, lean, 1, 0.5f}, {0, h, 0.5f, 1}};
    for (ScreenCorner& corner : corners) {
        TurnOnScreen(static_cast<int>(prim.m_spin), corner.x, corner.y);
        corner.x += prim.m_pos.x;
        corner.y += prim.m_pos.y;
    }
    AddScreenQuad(corners, prim.m_argb, prim.Texture(prim.m_curMotion))->quad[kLowerTip].diffuse = 0xffffffff;
}

constexpr PrimType kShard{UpdateScreenPicture, DrawShard};

void LaunchShard(CVexEffect& fx, int angle, bool isLong) {
    CEffectPrim& shard = Launch(fx, kShard);
    shard.m_duration = 15;
    shard.m_spin = shard.m_yaw = static_cast<float>(angle - 15 + Random(60));
    shard.m_height = static_cast<float>(isLong ? Random(10) + 100 : Random(5) + 45);
    shard.m_width = isLong ? 10 : 4;
    shard.m_speed = static_cast<float>(Random(45) / 10) + (isLong ? 12.8f : 4.8f);
    shard.m_accel = shard.m_speed / static_cast<float>(shard.m_duration) / -1.5f;
    const auto far = static_cast<float>(Random(5));
    shard.m_offset = {SinDeg(angle) * far, -CosDeg(angle) * far - 20, 0};
    shard.m_alpha = 200;
    shard.FadeOut(10);
    shard.SetTexture("effect\\ice.tga");
}

}  // namespace

void IceFan(CVexEffect& fx) {
    constexpr int kShards = 9;
    ProjectOwner(fx);
    for (int i = 0; i < kShards && IsAt(fx, 0); ++i) LaunchShard(fx, i * 360 / kShards, i % 3 == 0);
    if (!IsAt(fx, 0) && !IsAt(fx, 7)) return;
    CEffectPrim& smoke = Launch(fx, kScreenPicture);
    smoke.m_duration = 25;
    smoke.m_speed = 0.85f;
    smoke.m_yaw = static_cast<float>(Random(40) - 20);
    smoke.m_width = smoke.m_height = 1;
    smoke.m_widthSpeed = smoke.m_heightSpeed = 6;
    smoke.m_altFrame = 10;
    smoke.m_altWidthSpeed = smoke.m_altHeightSpeed = 0.5f;
    smoke.FadeOut(smoke.m_duration / 3);
    smoke.SetTexture("effect\\smoke.tga");
}

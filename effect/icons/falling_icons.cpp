// What falls on the owner or rains around the player, and the burst where it lands.
#include <algorithm>

#include "core/attr_res.h"
#include "effect/ground_squares.h"
#include "effect/icons/icons.h"
#include "render/math3d.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "world/map/world.h"
#include "world/objects/player.h"

// ---- Icons. `vecC` is where it is from the owner, `mode` 1: it shakes the camera, 2: it falls on its point.

namespace {

constexpr int kPaler = 100;  // their trails are bright

enum Landing : int { kSoft, kHeavy, kOnPoint };

void FallOnPoint(PrimShapeBlock& icon) {
    constexpr float kNearGround = -60;
    Turn(icon.arc, -15);
    icon.vecC.y += icon.point[1];
    if (icon.vecC.y < kNearGround || icon.arc < 250 || icon.arc > 280) return;
    icon.mode = kHeavy;
    g_modeMgr.SendMsg(kModeShakeCamera);
}

void UpdateFalling(CEffectPrim& prim) {
    constexpr int kComes = 10, kSoftLands = 24, kLands = 32;
    PrimShapeBlock& icon = prim.m_shape[0];
    ++icon.counter;
    LeaveTrail(prim, kPaler);
    if (icon.counter <= kComes) icon.alpha += 20;
    if (icon.mode == kOnPoint) {
        FallOnPoint(icon);
    } else if (icon.counter > kLands) {
        if (icon.mode == kHeavy && icon.counter == kLands + 1) g_modeMgr.SendMsg(kModeShakeCamera);
        icon.alpha = std::max(icon.alpha - 5, 0);
    } else if (icon.mode == kHeavy || icon.counter <= kSoftLands) {
        Turn(icon.arc, -15);
        icon.vecC.y += icon.point[1];
    }
    icon.vecA = prim.m_pos + icon.vecC;
}
constexpr PrimType kFalling{UpdateFalling, DrawBlockQuads, true};

}  // namespace

void FallingIcon(CVexEffect& fx, const char* texture, const FallingLook& look) {
    CEffectPrim* prim = LaunchGlow(fx, 0, kFalling, {texture});
    if (prim == nullptr) return;
    for (PrimShapeBlock& block : prim->m_shape) block.kind = 1;
    PrimShapeBlock& icon = prim->m_shape[0];
    icon.radius = look.radius;
    icon.vecC.y = static_cast<float>(-look.height - (look.spread > 0 ? Random(look.spread) : 0));
    icon.point[1] = 3;
    icon.arc = Random(360);
    icon.mode = look.landsOnPoint ? kOnPoint : look.isHeavy ? kHeavy : kSoft;
    icon.pointDone[2] = look.rainbow != 0 ? kSquareRainbow : kSquareWhiteLight;
    icon.pointDone[3] = look.rainbow;
}

// ---- Bursts on the ground

namespace {

void UpdateImpact(CEffectPrim& prim) {
    constexpr int kComes = 10;
    constexpr float kBlueFlash = 113;
    PrimShapeBlock& burst = prim.m_shape[0];
    if (!CountBlock(burst)) return;
    burst.radius *= 1.07f;
    if (burst.counter <= kComes)
        burst.alpha += prim.m_size == kBlueFlash ? 6 : 2;
    else
        burst.alpha = std::max(burst.alpha - 1, 0);
}
constexpr PrimType kImpact{UpdateImpact, DrawFlatSquares, true};

PrimShapeBlock* BeginImpact(CVexEffect& fx, const char* texture, int color, int delay) {
    CEffectPrim* prim = LaunchGlow(fx, 0, kImpact, {texture});
    if (prim == nullptr) return nullptr;
    prim->m_size = static_cast<float>(color);
    PrimShapeBlock& burst = prim->m_shape[0];
    burst.kind = 1;
    burst.counter = -delay;
    burst.radius = 15;
    burst.point[0] = -5;
    return &burst;
}

}  // namespace

void ImpactBurst(CVexEffect& fx, const char* texture, int color, int delay) {
    BeginImpact(fx, texture, color, delay);
}

void ThunderBalls(CVexEffect& fx, const char* texture, int delay) {
    constexpr int kBlue = 111;
    PrimShapeBlock* burst = BeginImpact(fx, texture, kBlue, delay);
    if (burst == nullptr) return;
    burst->radius = 13;
    burst->point[0] = static_cast<float>(-5 - Random(6));
}

// ---- A spark that comes down on the owner. `mode` is when it stops.

namespace {

void UpdateThunder(CEffectPrim& prim) {
    constexpr int kComes = 10;
    PrimShapeBlock& spark = prim.m_shape[0];
    ++spark.counter;
    LeaveTrail(prim, kPaler);
    if (spark.counter <= kComes) spark.alpha += 20;
    if (spark.counter >= spark.mode) {
        spark.alpha = std::max(spark.alpha - 10, 0);
        return;
    }
    Turn(spark.arc, -15);
    spark.vecC.y += spark.point[1];
    spark.vecA = prim.m_pos + spark.vecC;
}
constexpr PrimType kThunder{UpdateThunder, DrawBlockQuads, true};

}  // namespace

void ThunderColumn(CVexEffect& fx) {
    constexpr float kHeight = 50;
    CEffectPrim* prim = LaunchGlow(fx, 0, kThunder, {"effect\\썬더스톰파티클.tga"});
    if (prim == nullptr) return;
    const float height = fx.m_params[0] > 1 ? fx.m_params[0] : kHeight;
    for (PrimShapeBlock& block : prim->m_shape) block.kind = 1;
    PrimShapeBlock& spark = prim->m_shape[0];
    spark.radius = 1;
    spark.vecC.y = -height;
    spark.point[1] = 1;
    spark.arc = Random(360);
    spark.mode = static_cast<int>(height);
    spark.pointDone[2] = kSquareBlueLight;
}

// ---- Showers

namespace {

void UpdateShower(CEffectPrim& prim) {
    constexpr int kComes = 50, kGoes = 50;
    constexpr float kSway = 0.1f;
    for (PrimShapeBlock& icon : prim.m_shape) {
        ++icon.counter;
        if (icon.counter < kComes) icon.alpha += 5;
        if (icon.counter > prim.m_duration - kGoes) icon.alpha -= 5;
        Wander(icon, 0);
        Wander(icon, 2);
        icon.vecA.x += kSway * SinDeg(static_cast<int>(icon.point[0]));
        icon.vecA.z += kSway * SinDeg(static_cast<int>(icon.point[2]));
        Turn(icon.point[8], 1.0f);
        Turn(icon.arc, 1);
    }
}
constexpr PrimType kShower{UpdateShower, DrawBlockQuads};

void PlaceShowered(PrimShapeBlock& icon, const Vec3& middle) {
    constexpr int kFar = 80;
    icon.kind = 1;
    icon.vecA = middle + Vec3{static_cast<float>(Random(2 * kFar) - kFar), 0,
                              static_cast<float>(Random(2 * kFar) - kFar)};
    if (const C3dAttr* ground = GetWorld()->GetAttr(); ground != nullptr)
        icon.vecA.y = ground->GetHeight(icon.vecA.x, icon.vecA.z);
    icon.vecA.y -= static_cast<float>(5 + Random(66));
    for (int i = 0; i < 4; ++i) icon.point[i] = static_cast<float>(Random(360));
    icon.point[8] = static_cast<float>(Random(360));
    icon.radius = 3 + 0.1f * static_cast<float>(Random(11));
    icon.arc = Random(360);
    icon.pointDone[2] = kSquareWhiteLight;
}

}  // namespace

void IconShower(CVexEffect& fx, std::initializer_list<const char*> textures) {
    constexpr int kSwarms = 80;
    const CPlayer* player = GetWorld()->GetPlayer();
    fx.m_pos = player != nullptr ? player->m_pos : fx.m_owner->m_pos;
    if (!IsAt(fx, 0)) return;
    for (int i = 0; i < kSwarms; ++i) {
        CEffectPrim& swarm = LaunchLight(fx, kShower);
        swarm.SetTexture(textures.begin()[Random(static_cast<int>(textures.size()))]);
        for (PrimShapeBlock& icon : swarm.m_shape) PlaceShowered(icon, fx.m_pos);
    }
}

// Pictures over the owner's head, each ten times over itself: the larger copies make a soft halo. Of a block:
// `point[1]` to `[10]` are the copies' alphas, the last one is the innermost; `mode` is an `IconStyle`.
#include <algorithm>

#include "core/res_mgr.h"
#include "effect/icons/icons.h"
#include "render/math3d.h"
#include "session/session.h"
#include "session/skill_info.h"

namespace {

constexpr int kLayers = 10;

enum IconStyle : int {
    kWideIcon = 1,
    kSmallIcon = 4,
    // 5 to 7: a `CounterStyle`
};

void MakeLayer(Vec3 (&corners)[4], float radius, bool isFlat, float aside) {
    constexpr int kSquare[] = {45, 135, 225, 315}, kFlat[] = {35, 145, 215, 325};
    const CameraAngles camera = GetCameraAngles();
    for (int i = 0; i < 4; ++i) {
        const int angle = isFlat ? kFlat[i] : kSquare[i];
        corners[i] = {radius * CosDeg(angle) + aside, 0, radius * SinDeg(angle)};
    }
    RotateVectors(corners, camera.yaw, camera.pitch);
}

void AddLayer(const CEffectPrim& prim, const PrimShapeBlock& icon, float radius, const PrimQuad& look,
              const Matrix& view) {
    const bool isFlat = icon.mode == kBlueCounter || icon.mode == kRedCounter;
    const float height = icon.mode == kSmallIcon || isFlat ? 40 : 30;
    PrimQuad quad = look;
    MakeLayer(quad.corner, radius, isFlat, icon.point[0]);
    std::swap(quad.corner[0], quad.corner[1]);
    std::swap(quad.corner[2], quad.corner[3]);
    for (Vec3& corner : quad.corner) corner.y -= height;
    AddQuad(prim, quad, view);
}

void DrawIcon(CEffectPrim& prim, const Matrix& view) {
    constexpr float kGlow = 1.1f;
    const PrimShapeBlock& icon = std::as_const(prim.m_shape)[0];
    const bool isCounter = icon.mode >= kBlueEdgedCounter;
    const float step = icon.mode == kSmallIcon || icon.mode == kBlueEdgedCounter ? 1 : 3;
    const RgbColor edge = icon.mode == kRedCounter ? RgbColor{255, 5, 5} : RgbColor{5, 5, 255};
    for (int layer = kLayers; layer > 0; --layer) {
        const int alpha = static_cast<int>(icon.point[layer]);
        if (alpha <= 0) continue;
        const float radius = icon.radius + step * static_cast<float>(kLayers - layer);
        const QuadBlend blend = icon.mode > kBlueEdgedCounter ? kAddLight : kCover;
        AddLayer(prim, icon, radius, PrimQuad{.alpha = alpha, .color = {}, .blend = blend}, view);
        if (isCounter) AddLayer(prim, icon, radius * kGlow, PrimQuad{.alpha = alpha, .color = edge}, view);
    }
}

void ShowLayers(PrimShapeBlock& icon, float by) {
    for (int layer = 1; layer <= kLayers; ++layer)
        icon.point[layer] = std::min(icon.point[layer] + by, 50 + 20 * static_cast<float>(layer));
}
void HideHalo(PrimShapeBlock& icon, float by) {
    for (int layer = 1; layer < kLayers; ++layer) icon.point[layer] = std::max(icon.point[layer] - by, 0.0f);
}
void HidePicture(PrimShapeBlock& icon) {
    icon.point[kLayers] = std::max(icon.point[kLayers] - 5, 0.0f);
    if (icon.point[kLayers] > 0) icon.radius *= 1.01f;
}

constexpr int kIsThere = 20, kHasShrunk = 50;

void UpdateIcon(CEffectPrim& prim) {
    PrimShapeBlock& icon = prim.m_shape[0];
    const int age = ++icon.counter;
    if (age < kIsThere) {
        ShowLayers(icon, 13);
    } else {
        HideHalo(icon, 5);
        if (age > (icon.mode == kSmallIcon ? 25 : 140)) HidePicture(icon);
    }
    if (age < kHasShrunk && icon.mode != kSmallIcon) icon.radius -= 0.1f;
}
constexpr PrimType kIcon{UpdateIcon, DrawIcon, true};

void UpdateCounter(CEffectPrim& prim) {
    PrimShapeBlock& icon = prim.m_shape[0];
    const int age = ++icon.counter;
    if (age < kIsThere) {
        ShowLayers(icon, 10);
    } else {
        HideHalo(icon, 4);
        if (age > 90 && icon.mode != kBlueEdgedCounter) HidePicture(icon);
    }
    if (age < kHasShrunk) icon.radius -= 0.2f;
}
constexpr PrimType kCounter{UpdateCounter, DrawIcon, true};

void BeginIcon(CVexEffect& fx, int frame, const PrimType& type, const char* texture, float radius,
               int style) {
    CEffectPrim* prim = LaunchGlow(fx, frame, type, {texture});
    if (prim == nullptr) return;
    PrimShapeBlock& icon = prim->m_shape[0];
    icon.kind = 1;
    icon.radius = radius;
    icon.mode = style;
    if (style == kSmallIcon) icon.point[0] = 1;
}

}  // namespace

void BigIcon(CVexEffect& fx, const char* texture) { BeginIcon(fx, 0, kIcon, texture, 18, kWideIcon); }

void SkillIcon(CVexEffect& fx, int frame, int skillId) {
    FollowOwner(fx);
    if (!IsAt(fx, frame)) return;
    const std::string texture = CSession::GetItemBmpName(GetSkillIdName(skillId));
    if (!GetResMgr()->IsExist(texture.c_str())) return;  // the game may lack that skill
    BeginIcon(fx, frame, kIcon, texture.c_str(), 5, kSmallIcon);
}

void SpinCounter(CVexEffect& fx, const char* texture, CounterStyle style) {
    BeginIcon(fx, 0, kCounter, texture, style == kBlueEdgedCounter ? 13 : 21, style);
}

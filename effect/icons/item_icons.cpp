// Icons over the owner's head. Each is drawn ten times over itself; the larger copies form a soft halo.
#include <algorithm>

#include "core/res_mgr.h"
#include "effect/icons/icons.h"
#include "render/math3d.h"
#include "session/items/item_pictures.h"
#include "session/skills/skill_info.h"

namespace {

// This is both the number of copies drawn and the length of the alphas array. UpdateIcon's cap of
// 250 - 20 * layer stays above 0 only up to 13 layers.
constexpr int kLayers = 10;
constexpr LayeredIcon kBigIcon{18, 3, 30, 0.1f, 13, 5, 140};
constexpr LayeredIcon kSkillIcon{5, 1, 40, 0, 13, 5, 25, {0, 0, 0}, kCover, 1};

struct ItemIcon {
    LayeredIcon look{};
    int age = 0;
    float radius = 0;
    std::array<float, kLayers> alphas{};  // From the icon itself to the outermost copy.
};

// Builds one square in the x-z plane and turns it by the camera's yaw and pitch so that it faces
// the viewer. The radius runs from the centre to a corner, so a radius of 18 gives sides of about
// 25.
void AddLayer(const CEffectPrim& prim, const LayeredIcon& look, float radius, PrimQuad quad,
              const Matrix& view) {
    constexpr int kSquare[] = {135, 45, 315, 225}, kFlat[] = {145, 35, 325, 215};
    for (int i = 0; i < 4; ++i) {
        const int angle = look.isFlat ? kFlat[i] : kSquare[i];
        quad.corner[i] = {radius * CosDeg(angle) + look.aside, 0, radius * SinDeg(angle)};
    }
    const CameraAngles camera = GetCameraAngles();
    RotateVectors(quad.corner, camera.yaw, camera.pitch);
    // Up is negative y. Lifting after the rotation keeps the icon straight above the owner at any
    // camera angle.
    for (Vec3& corner : quad.corner) corner.y -= look.height;
    AddQuad(prim, quad, view);
}

void DrawIcon(CEffectPrim& prim, const Matrix& view) {
    constexpr float kGlow = 1.1f;
    const auto& icon = prim.GetState<ItemIcon>();
    const LayeredIcon& look = icon.look;
    for (int layer = 0; layer < kLayers; ++layer) {
        const int alpha = static_cast<int>(icon.alphas[layer]);
        if (alpha <= 0) continue;
        const float radius = icon.radius + look.step * static_cast<float>(layer);
        AddLayer(prim, look, radius, PrimQuad{.alpha = alpha, .color = {}, .blend = look.blend}, view);
        // A red of 0 marks a look without an edge, so an edge colour needs some red to be drawn.
        if (look.edge.red != 0)
            AddLayer(prim, look, radius * kGlow, PrimQuad{.alpha = alpha, .color = look.edge}, view);
    }
}

void UpdateIcon(CEffectPrim& prim) {
    constexpr int kIsThere = 20, kHasShrunk = 50;
    constexpr float kFadeOutStep = 5;
    auto& icon = prim.GetState<ItemIcon>();
    const LayeredIcon& look = icon.look;
    ++icon.age;
    for (int layer = 0; layer < kLayers; ++layer) {
        float& alpha = icon.alphas[layer];
        // For 19 ticks each copy brightens towards its own cap, from 250 for the icon down to 70
        // for the outermost copy. After that the halo fades at once, while the icon itself waits
        // for fadeOutStart.
        if (icon.age < kIsThere)
            alpha = std::min(alpha + look.fadeInStep, 250 - 20 * static_cast<float>(layer));
        else if (layer > 0 || icon.age > look.fadeOutStart)
            alpha = std::max(alpha - (layer > 0 ? look.haloFadeOutStep : kFadeOutStep), 0.0f);
    }
    // The icon swells by 1% a tick while it fades. From an alpha of 250 that is 49 steps, or about
    // 1.6 times the radius.
    if (icon.age > look.fadeOutStart && icon.alphas[0] > 0) icon.radius *= 1.01f;
    if (icon.age < kHasShrunk) icon.radius -= look.shrinks;
}
constexpr PrimType kIcon{UpdateIcon, DrawIcon, true};

void LaunchLayeredIcon(CVexEffect& fx, int frame, const char* texture, const LayeredIcon& look) {
    if (CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, frame, kIcon, {texture}))
        prim->GetState<ItemIcon>() = {.look = look, .radius = look.radius};
}

}  // namespace

void ShowBigIcon(CVexEffect& fx, const char* texture) { LaunchLayeredIcon(fx, 0, texture, kBigIcon); }

void LaunchSkillIcon(CVexEffect& fx, int skillId) {
    const std::string texture = GetItemBmpName(GetSkillIdName(skillId));
    if (!GetResMgr()->IsExist(texture.c_str())) return;  // The game's data may have no icon for the skill.
    // Passing the current frame as the launch frame makes the icon appear now, whenever the caller
    // asks for it.
    LaunchLayeredIcon(fx, fx.GetFrame(), texture.c_str(), kSkillIcon);
}

void ShowSpinCounter(CVexEffect& fx, const char* texture, const LayeredIcon& look) {
    LaunchLayeredIcon(fx, 0, texture, look);
}

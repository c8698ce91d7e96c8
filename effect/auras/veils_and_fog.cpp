// Darkness and fog that cover the player's view.
#include <algorithm>

#include "effect/auras/auras.h"

namespace {

// Covers the view with quads that are turned to the camera anew in each draw. A Show function
// launches one primitive with alpha 0 and then sets its colour or texture where needed. The update
// step raises the alpha over the following frames, and the draw step lays the quads out in a flat
// plane around the owner before they are turned.
constexpr int kOverlay = kRenderBlended | kRenderOverlay;

// Adds a quad that faces the camera. The corners are relative to the owner's centre.
void AddFacingQuad(const CEffectPrim& prim, const Vec3 (&corners)[4], int texture, const RgbColor& color,
                   const Matrix& view) {
    PrimQuad quad{
        .alpha = static_cast<int>(prim.m_alpha), .color = color, .blend = kCover, .texture = texture};
    std::ranges::copy(corners, quad.corner);
    const CameraAngles camera = GetCameraAngles();
    RotateVectors(quad.corner, camera.yaw, camera.pitch);
    AddQuad(prim, quad, view);
}

CEffectPrim* LaunchOverlayPrim(CVexEffect& fx, const PrimType& type) {
    constexpr float kMiddle = 9;
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, type, {});
    // Runs in every call, also in one that launches nothing, and therefore stands before the null
    // test.
    fx.m_pos.y -= kMiddle;
    if (prim == nullptr) return nullptr;
    prim->m_renderFlags = kOverlay;
    prim->m_alpha = 0;
    return prim;
}

// ---- Darkness with a clearing around the owner

struct Clearing {
    float halfWidth = 0;
};

void UpdateVeil(CEffectPrim& prim) { prim.m_alpha = std::min(prim.m_alpha + 1, 255.0f); }

void DrawVeil(CEffectPrim& prim, const Matrix& view) {
    // How far the darkness extends beyond the clearing. This is more than the screen shows.
    constexpr float kBeyond = 400;
    const float side = prim.GetState<Clearing>().halfWidth, far = side + kBeyond;
    const RgbColor color{prim.m_red, prim.m_green, prim.m_blue};
    // All four quads begin at the centre, so one picture is mirrored into the four quarters of the
    // clearing.
    for (const float x : {side, -side})
        for (const float z : {side, -side})
            AddFacingQuad(prim, {{0, 0, 0}, {0, 0, z}, {x, 0, z}, {x, 0, 0}}, 0, color, view);
    const auto add = [&](float left, float lower, float right, float upper) {
        AddFacingQuad(prim, {{left, 0, lower}, {right, 0, lower}, {right, 0, upper}, {left, 0, upper}}, 1,
                      color, view);
    };
    // The four rectangles go round the clearing like a pinwheel and touch without overlapping,
    // since an overlap would show as a darker patch. With a `side` of 50, the first covers x from
    // 50 to 450 and z from -50 to 450.
    add(side, -side, far, far);
    add(-far, side, side, far);
    add(-far, -far, -side, side);
    add(-side, -far, far, -side);
}
constexpr PrimType kVeil{UpdateVeil, DrawVeil, true};

// ---- Fog

void UpdateFog(CEffectPrim& prim) {
    constexpr float kPale = 50;
    prim.m_alpha = std::min(prim.m_alpha + 5, kPale);
}
void UpdateFlash(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 10, kFadeOutStart = 65;
    constexpr float kPale = 50;
    // Five updates reach 50; the alpha then holds until frame 65 and is gone after five more.
    if (prim.m_frame + 1 < kFadeInEnd) prim.m_alpha = std::min(prim.m_alpha + 10, kPale);
    if (prim.m_frame >= kFadeOutStart) prim.m_alpha = std::max(prim.m_alpha - 10, 0.0f);
}

void DrawFog(CEffectPrim& prim, const Matrix& view) {
    constexpr float kTile = 30, kNearer = -10, kFar = 240;
    const RgbColor color{prim.m_red, prim.m_green, prim.m_blue};
    const auto add = [&](float x, float z, float size) {
        AddFacingQuad(
            prim,
            {{x, kNearer, z}, {x + size, kNearer, z}, {x + size, kNearer, z + size}, {x, kNearer, z + size}},
            0, color, view);
    };
    if (prim.m_alpha <= 0) return;
    // Without a texture, one quad of 480 by 480 is enough. With one, 64 tiles of 30 repeat the
    // picture over the middle 240 by 240.
    if (prim.GetTextureCount() == 0) return add(-kFar, -kFar, 2 * kFar);
    for (float x = -kFar / 2; x < kFar / 2; x += kTile)
        for (float z = -kFar / 2; z < kFar / 2; z += kTile) add(x, z, kTile);
}
constexpr PrimType kFog{UpdateFog, DrawFog, true};
constexpr PrimType kFlash{UpdateFlash, DrawFog, true};

}  // namespace

void ShowDarkVeil(CVexEffect& fx, int level) {
    CEffectPrim* prim = LaunchOverlayPrim(fx, kVeil);
    if (prim == nullptr) return;
    prim->SetTexture("effect\\fullb.tga");
    // Level 1 gives 130 and level 5 gives 90. The clearing would shrink to nothing at level 14, so
    // levels have to stay below that. Level 0 has fixed values of its own.
    prim->GetState<Clearing>().halfWidth = level != 0 ? static_cast<float>(140 - 10 * level) : 50;
    const int grey = level != 0 ? 30 : 10;
    prim->SetColor({grey, grey, grey});
}

void ShowFog(CVexEffect& fx, FogColor color) {
    RestartAtEnd(fx);
    // Only the flash fades out again; the other fogs stay at alpha 50.
    CEffectPrim* prim = LaunchOverlayPrim(fx, color == kRedFlash ? kFlash : kFog);
    if (prim == nullptr) return;
    if (color == kPoisonFog) prim->SetTexture("effect\\poison_f.bmp");
    if (color == kRedFlash) prim->SetColor({255, 0, 0});
    if (color == kBlueFog) prim->SetColor({0, 0, 255});
}

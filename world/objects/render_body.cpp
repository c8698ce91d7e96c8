// Draws an object's shadow and body: converts the current frame of its sprite to quads on the screen.
#include <algorithm>

#include "core/act_res.h"
#include "core/argb.h"
#include "core/attr_res.h"
#include "core/palette_res.h"
#include "core/spr_res.h"
#include "platform/clock.h"
#include "render/math3d.h"
#include "render/texture.h"
#include "session/character/job_names.h"
#include "session/session.h"
#include "session/skills/status_ids.h"
#include "world/map/ground.h"
#include "world/map/world.h"
#include "world/objects/layer_passes.h"
#include "world/objects/render_object.h"
#include "world/view/sprite_depth.h"

namespace {

constexpr int kNpcWithoutShadow = 565;
// How much farther back an NPC without a shadow is drawn, as a difference in 1 / w.
constexpr float kNpcDepthOffset = 0.0000003f;

// Returns whether the rectangle is completely outside the screen, so that it needn't be drawn.
bool IsOffScreen(float x1, float x2, float top, float bottom) {
    return top >= static_cast<float>(g_renderer->GetHeight()) || bottom <= 0 ||
           std::min(x1, x2) >= static_cast<float>(g_renderer->GetWidth()) || std::max(x1, x2) <= 0;
}

std::uint32_t GetClipColor(const CSprClip& clip) { return Argb(clip.alpha, clip.red, clip.green, clip.blue); }

// Moves a layer on a circle around the centre of the body.
void MoveAroundCentre(SpriteQuad& quad, const BodyPlace& place) {
    const float sine = SinDeg(place.spin), cosine = CosDeg(place.spin);
    const float x = (quad.left + quad.right) / 2 - place.x;
    const float y = (quad.top + quad.bottom) / 2 - place.y + place.middle;
    MoveQuad(quad, x * cosine - y * sine - x, x * sine + y * cosine - y);
}

Vec3 GetGroundLight(const Vec3& position) {
    const CWorld* world = GetWorld();
    const C3dGround15* ground = world != nullptr ? world->GetGround() : nullptr;
    if (!g_lightmapOption || ground == nullptr) return {1, 1, 1};
    const Cell cell = ConvertToCell(position.x, position.z);
    return ground->GetCellColorFactor(cell.x, cell.y);
}

}  // namespace

void CRenderObject::Render(const Matrix& view) {
    if (!m_visible) return;
    RenderShadow(view, m_zoom);
    RenderBody(view, false);
}

BodyPlace CRenderObject::ProjectBody(const Matrix& view) {
    BodyPlace place;
    const Vec3 position = GetInterpolatedPos();
    place.viewPos.Transform(position, view);
    g_renderer->ProjectPoint(position, view, place.x, place.y, place.rhw);
    place.scale = g_renderer->ScaleToScreen(place.rhw);
    m_screenScale = place.scale / g_spriteScaleBase;
    place.xShift = g_renderer->GetXScale() * static_cast<float>(m_xShift) * m_zoom * m_screenScale;
    place.light = GetGroundLight(position);
    if (m_visualFlags != 0) InterpolateVisualCounts();
    ApplyBounceSquash(place);
    ApplyShake(place);
    ApplySpin(place);
    return place;
}

const CMotion& CRenderObject::GetMotionToDraw(const CActRes& act) const {
    const bool isThere = !act.GetAction(m_curAction).motions.empty();
    return isThere ? act.GetMotion(m_curAction, m_curMotion) : act.GetMotion(m_curAction % 8, 0);
}

// --- Shadow

void CRenderObject::RenderShadow(const Matrix& view, float zoom) {
    const float size = zoom * m_shadowZoom;
    if (m_npcJob == kNpcWithoutShadow || !m_shadowOn || size == 0) return;
    m_shadow.Load("shadow");
    if (!m_shadow.spr || !m_shadow.act) return;
    const CSprClip& clip = m_shadow.act->GetMotion(0, 0).GetClip(0);
    const SprImage* image = m_shadow.spr->GetImage(clip.imageKind, 0);
    if (image == nullptr) return;

    const auto [placeX, height, placeZ] = GetInterpolatedPos();
    const Vec3 ground{placeX, GetMapGrid().GetHeight(placeX, placeZ), placeZ};
    Vec3 viewPos;
    viewPos.Transform(ground, view);
    float x, y, rhw;
    g_renderer->ProjectPoint(ground, view, x, y, rhw);
    const float scaleX = size * g_renderer->ScaleToScreen(rhw) * clip.scaleX;
    const float scaleY = size * g_renderer->ScaleToScreen(rhw) * clip.scaleY;

    SpriteQuad quad;
    quad.top = y + scaleY * static_cast<float>(clip.y);
    quad.bottom = y + scaleY * static_cast<float>(clip.y + image->DrawnHeight()) + 1;
    quad.left = x + scaleX * static_cast<float>(clip.x);
    quad.right = x + scaleX * static_cast<float>(clip.x + image->DrawnWidth()) + 1;
    if (IsOffScreen(quad.left, quad.right, quad.top, quad.bottom)) return;
    quad.left += static_cast<float>(m_xShift);
    quad.right += static_cast<float>(m_xShift);
    // The shadow is drawn slightly nearer to the camera than the ground. Otherwise a slope would cover a part
    // of it. It is nearer by `kNearer` world units, but at least by `kLeast`, which is a difference in 1 / w.
    constexpr float kLeast = 0.00001f, kNearer = 1.5f;
    const float above = std::max(kLeast, kNearer * rhw * rhw);
    quad.rhwTop = CalcLyingSpriteRhw(quad.top, y, viewPos.z) + above;
    quad.rhwBottom = CalcLyingSpriteRhw(quad.bottom, y, viewPos.z) + above;
    quad.angle = static_cast<float>(clip.angle);
    quad.color = GetClipColor(clip);
    quad.image = image;
    RenderSprClip(quad, m_shadow.spr->GetPalette().data(), kRenderBlended | kRenderGround);
}

// --- Body

void CRenderObject::LoadDisguise() {
    constexpr int kJobs[] = {1312, 1389, 1272};
    if (!m_disguise.isLoaded) m_disguise.Load("몬스터\\" + GetClassName(kJobs[platform::Now().day % 3]));
}

const std::uint32_t* CRenderObject::GetBodyPalette(const CSprRes& spr) const {
    const bool ownPalette = m_useOwnPalette != 0 && m_paletteRes;
    return (ownPalette ? m_paletteRes->GetPalette() : spr.GetPalette()).data();
}

void CRenderObject::ExtendPickRect(ScreenRect& rect, const SpriteQuad& quad) {
    rect.left = std::min({rect.left, quad.left, quad.right});
    rect.right = std::max({rect.right, quad.left, quad.right});
    rect.top = std::min(rect.top, quad.top);
    rect.bottom = std::max(rect.bottom, quad.bottom);
}

void CRenderObject::RenderBody(const Matrix& view, bool isMonster) {
    const CSprRes* spr = GetSprRes();
    const CActRes* act = GetActRes();
    if (isMonster && g_session.HasStatusEffect(kSeesDisguisesStatus)) {
        LoadDisguise();
        spr = m_disguise.spr;
        act = m_disguise.act;
    }
    BodyPlace place = ProjectBody(view);
    ApplyShrinkGrow(place.scale);
    m_drawn = true;

    ScreenRect drawn{static_cast<float>(g_renderer->GetWidth()), static_cast<float>(g_renderer->GetHeight()),
                     0, 0};
    LayerDrawing layer;
    bool isDrawn = false;
    if (spr != nullptr && act != nullptr) {
        layer.palette = GetBodyPalette(*spr);
        const CMotion& motion = GetMotionToDraw(*act);
        for (int i = 0; i < static_cast<int>(motion.clips.size()); ++i) {
            layer.clip = &motion.clips[i];
            if (!RenderClip(place, *spr, i, layer)) continue;
            isDrawn = true;
            if (m_collectPickBox) ExtendPickRect(drawn, layer.quad);
        }
    }
    if (isDrawn)
        UpdateBoundingBox(drawn, place);
    else
        SetScreenPos(place.x, place.y);
}

bool CRenderObject::RenderClip(const BodyPlace& place, const CSprRes& spr, int index, LayerDrawing& layer) {
    const SprImage* image = spr.GetImage(layer.clip->imageKind, layer.clip->imageIndex);
    if (image == nullptr) return false;
    if (!RenderLayer(place, {.clip = layer.clip, .image = image, .flatIndex = index, .depthIndex = index},
                     layer.quad))
        return false;
    const SpriteQuad laidOut = layer.quad;
    layer.flags = kRenderBlended | kRenderWriteDepth;
    // All layers have the same sort key, so that they keep their order.
    if (layer.sortKey == 0) layer.sortKey = layer.quad.rhwTop;
    RenderLayerEffects(layer);
    if (m_npcJob == kNpcWithoutShadow) MoveNearer(layer.quad, -kNpcDepthOffset);
    RenderSprClip(layer.quad, layer.palette, layer.flags, layer.sortKey);
    RenderFlashPasses(layer);
    // Visual effects don't change the area that can be clicked.
    layer.quad = laidOut;
    return true;
}

std::uint32_t CRenderObject::GetLayerColor(const CSprClip& clip, const Vec3& light) const {
    if (m_useFixedColor && m_fixedColor != kNoFixedColor) return m_fixedColor;
    const auto mix = [this](int part, int shift, float factor) {
        const auto own = static_cast<int>(m_color >> shift & 0xff);
        const int mixed = static_cast<int>(static_cast<float>(part * own / 255) * factor);
        return static_cast<std::uint32_t>(std::min(mixed, 255)) << shift;
    };
    return mix(clip.alpha, 24, 1) | mix(clip.red, 16, light.x) | mix(clip.green, 8, light.y) |
           mix(clip.blue, 0, light.z);
}

bool CRenderObject::RenderLayer(const BodyPlace& place, const SpriteLayer& layer, SpriteQuad& quad) const {
    const CSprClip& clip = *layer.clip;
    const SprImage& image = *layer.image;
    const float scaleX = place.scale * clip.scaleX * m_zoom;
    const float scaleY = place.scale * clip.scaleY * m_zoom;
    const float x = static_cast<float>(clip.x) + layer.xOffset;
    const float y = static_cast<float>(clip.y) + layer.yOffset;

    quad.top = place.y + scaleY * y;
    quad.bottom = place.y + scaleY * (y + static_cast<float>(image.DrawnHeight())) + 1;
    quad.left = place.x + scaleX * x;
    quad.right = place.x + scaleX * (x + static_cast<float>(image.DrawnWidth())) + 1;
    if (IsOffScreen(quad.left, quad.right, quad.top, quad.bottom)) return false;
    if (clip.IsMirrored()) std::swap(quad.left, quad.right);
    quad.top = place.y + (quad.top - place.y) * place.squash;
    quad.bottom = place.y + (quad.bottom - place.y) * place.squash;

    SetLayerDepth(place, layer, quad);
    if (place.spin != 0) MoveAroundCentre(quad, place);
    MoveQuad(quad, place.xShift + place.shakeX, -place.shakeUp);
    quad.angle = static_cast<float>(clip.angle + m_angleAdd + place.spin);
    quad.color = GetLayerColor(clip, place.light);
    quad.image = &image;
    return true;
}

void CRenderObject::SetLayerDepth(const BodyPlace& place, const SpriteLayer& layer, SpriteQuad& quad) const {
    if (m_flatDepth) {
        const int index = layer.flatIndex - 20 + m_depthLayerBias;
        quad.rhwTop = quad.rhwBottom = quad.rhwMiddle = 0.1f + g_layerDepthStep * static_cast<float>(index);
        return;
    }
    const auto depthOf = m_altDepthSlope ? CalcLyingSpriteRhw
                         : layer.isSteep ? CalcSteepSpriteRhw
                                         : CalcSpriteRhw;
    const float bias = static_cast<float>(m_depthLayerBias + layer.depthIndex + 3) * g_layerDepthStep +
                       m_screenScale * g_spriteDepthBias;
    const auto depthAt = [&](float row) { return depthOf(row, place.y, place.viewPos.z); };
    quad.rhwBottom = depthAt(quad.bottom) + bias;
    quad.rhwTop = depthAt(quad.top) + bias;
    // The renderer sorts bodies by `rhwMiddle`. Bodies that lie on the ground have a tiny value, so that all
    // others are drawn in front of them.
    //
    // For all other bodies, the value is the depth that the sprite would have on the middle row of the
    // screen, plus `straight`. `straight` is larger for taller quads, so the taller of two bodies at the same
    // position appears in front. It is the error of the depth that the renderer draws in the middle of the
    // quad: the renderer interpolates between the upper and the lower edge, which gives more than the exact
    // depth.
    const float straight = (quad.rhwTop + quad.rhwBottom) / 2 - depthAt((quad.top + quad.bottom) / 2);
    const float middle = static_cast<float>(g_renderer->GetHeight()) / 2;
    quad.rhwMiddle = m_altDepthSlope ? bias : depthAt(middle) + straight;
}

void CRenderObject::RenderSprClip(const SpriteQuad& quad, const std::uint32_t* palette, int flags,
                                  float sortKey) {
    TextureRect part;
    CTexture* texture = GetSpriteTexture(*quad.image, palette, part);
    if (texture == nullptr) return;
    // The image has a texture of its own, and may fill only a part of it.
    if (quad.image->texture != nullptr) {
        const FilledPart filled = texture->GetFilledPart();
        part.right = filled.u;
        part.bottom = filled.v;
    }
    const int angle = static_cast<int>(quad.angle);
    const float sine = angle == 0 ? 0 : SinDeg(angle), cosine = angle == 0 ? 1 : CosDeg(angle);
    const float halfWidth = (quad.right - quad.left) / 2, halfHeight = (quad.bottom - quad.top) / 2;
    const float centerX = quad.left + halfWidth, centerY = quad.top + halfHeight;

    RenderPrim* record = g_renderer->AllocRP();
    for (int i = 0; i < 4; ++i) {
        const bool isRight = (i & 1) != 0, isBottom = (i & 2) != 0;
        const float dx = isRight ? halfWidth : -halfWidth, dy = isBottom ? halfHeight : -halfHeight;
        TLVertex& vertex = record->quad[i];
        vertex.x = centerX + dx * cosine - dy * sine + 0.5f;
        vertex.y = centerY + dx * sine + dy * cosine + 0.5f;
        vertex.rhw = isBottom ? quad.rhwBottom : quad.rhwTop;
        vertex.z = DepthFromRhw(vertex.rhw);
        vertex.diffuse = quad.color;
        vertex.specular = 0xff000000;  // No fog. On maps with fog, `AddRP` replaces this value.
        vertex.u = isRight ? part.right : part.left;
        vertex.v = isBottom ? part.bottom : part.top;
    }
    record->texture = texture;
    record->sourceBlend = platform::Blend::SourceAlpha;
    record->targetBlend = flags == (kRenderBlended | kRenderOwnBlend) ? platform::Blend::One
                                                                      : platform::Blend::InverseSourceAlpha;
    record->blendMode = 0;
    record->rhwMiddle = quad.rhwMiddle;
    g_renderer->AddRP(record, flags, sortKey);
}

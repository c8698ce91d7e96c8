// Draws the queued lists: in which order, and with which settings.
#include <algorithm>
#include <functional>

#include "render/device.h"
#include "render/renderer.h"
#include "render/texture.h"

using platform::Blend;
using platform::StageArg;
using platform::StageOp;

namespace {

// While only solid parts are drawn, texels with a lower alpha are left out.
constexpr int kSolidAlpha = 207;

platform::Texture* SurfaceOf(const CTexture* texture) {
    return texture != nullptr ? texture->GetSurface() : nullptr;
}

}  // namespace

void CRenderer::SetDefaultStages() {
    m_state.stage[0] = {StageOp::Modulate, StageArg::Texture, StageArg::Diffuse,
                        StageOp::Modulate, StageArg::Texture, StageArg::Diffuse};
    m_state.stage[1].coordinates = 1;
}

void CRenderer::SetStageTexture(int stage, CTexture* texture) { m_state.texture[stage] = SurfaceOf(texture); }

void CRenderer::SetBlend(Blend source, Blend target) {
    m_state.source = source;
    m_state.target = target;
}

void CRenderer::SetStageOps(StageOp color, StageOp alpha) {
    m_state.stage[0].colorOp = color;
    m_state.stage[0].alphaOp = alpha;
}

void CRenderer::Draw(const RenderPrim& record) {
    SetStageTexture(0, record.texture);
    if (record.mesh != nullptr) {
        m_state.cullClockwise = true;
        g_3dDevice.GetGraphics()->Draw(m_state, *record.mesh, *record.meshUniforms);
        m_state.cullClockwise = false;
        return;
    }
    g_3dDevice.GetGraphics()->Draw(m_state, record.type, record.vertices, record.vertexCount, record.indices,
                                   record.indexCount);
}

void CRenderer::SortByTexture(Records& list) {
    std::sort(list.begin(), list.end(), [](const RenderPrim* a, const RenderPrim* b) {
        const std::less<> less;
        return a->texture != b->texture ? less(a->texture, b->texture)
                                        : less(a->meshUniforms, b->meshUniforms);
    });
}

void CRenderer::SortBackToFront(KeyedRecords& list) {
    std::sort(list.begin(), list.end(), [](const Keyed& a, const Keyed& b) {
        return a.key != b.key ? a.key < b.key : a.order < b.order;
    });
}

void CRenderer::DrawBackToFront(KeyedRecords& list) {
    SortBackToFront(list);
    DrawInOrder(list);
}

void CRenderer::DrawInOrder(const KeyedRecords& list) {
    for (const Keyed& entry : list) Draw(*entry.record);
}

void CRenderer::DrawWithOwnBlendModes() {
    for (const RenderPrim* record : m_ownBlend) {
        SetBlendMode(record->blendMode);
        SetBlend(record->sourceBlend, record->targetBlend);
        Draw(*record);
    }
}

// Each pixel is the light map's colour, plus the light map's alpha times the colour of the ground.
void CRenderer::DrawGround() {
    SortByTexture(m_ground);
    m_state.stage[1].colorOp = StageOp::ModulateAlphaAddColor;
    for (const RenderPrim* record : m_ground) {
        SetStageTexture(1, g_lightmapOption ? record->lightmap : nullptr);
        Draw(*record);
    }
    m_state.stage[1].colorOp = StageOp::Disable;
    SetStageTexture(1, nullptr);
}

// Draws the characters and items (the bodies). This usually takes two passes: first their solid parts, which
// write depths, then their translucent edges, which don't. So the edges don't hide lights and other things
// that are drawn later. The water is drawn between the two passes, so it can be seen through the edges, too.
// If there is no water, no translucent body and nothing to draw later, a single pass is enough. With software
// rendering, that saves a fifth of the time in a crowd.
void CRenderer::DrawWaterAndBodies() {
    m_state.blend = true;
    SetBlend(Blend::SourceAlpha, Blend::InverseSourceAlpha);
    const bool hasWater = !m_water.empty();
    const auto isSolid = [](const Keyed& body) { return body.record->vertices[0].diffuse >> 24 == 0xff; };
    const bool isOnePass = !hasWater && m_additiveDepth.empty() && m_blended.empty() && m_additive.empty() &&
                           m_ownBlend.empty() && std::ranges::all_of(m_blendedDepth, isSolid);
    // In a single pass, the translucent edges of the bodies write depths, too, and hide what is drawn after
    // them. So the bodies must be sorted exactly.
    if (isOnePass) {
        for (Keyed& body : m_blendedDepth)
            if (body.record->rhwMiddle != 0) body.key = body.record->rhwMiddle;
    }
    SortBackToFront(m_blendedDepth);
    if (hasWater) DrawSolidParts();
    m_state.alphaReference = 1;
    m_state.depthWrite = false;
    for (const Records* list : {&m_water, &m_onGround})
        for (const RenderPrim* record : *list) Draw(*record);
    m_state.depthWrite = true;
    if (isOnePass) return DrawInOrder(m_blendedDepth);
    if (!hasWater) DrawSolidParts();
    DrawTranslucentParts();
}

void CRenderer::DrawSolidParts() {
    m_state.alphaReference = kSolidAlpha;
    DrawInOrder(m_blendedDepth);
    m_state.alphaReference = 1;
}

// Translucent parts usually write no depths. But in a body that is translucent as a whole, no part would
// write any, and a tree behind the body would be drawn over it. So the depths of such a body are written
// here.
void CRenderer::DrawTranslucentParts() {
    const auto drawDepth = [this](const RenderPrim& record, int alpha) {
        SetBlend(Blend::Zero, Blend::One);
        m_state.alphaReference = std::max(kSolidAlpha * alpha / 255, 1);
        m_state.depthWrite = true;
        Draw(record);
        SetBlend(Blend::SourceAlpha, Blend::InverseSourceAlpha);
        m_state.alphaReference = 1;
        m_state.depthWrite = false;
    };
    m_state.depthWrite = false;
    for (const Keyed& entry : m_blendedDepth) {
        const auto alpha = static_cast<int>(entry.record->vertices[0].diffuse >> 24);
        if (alpha < kSolidAlpha) drawDepth(*entry.record, alpha);
        m_state.onlyNearer = alpha >= kSolidAlpha;
        Draw(*entry.record);
    }
    m_state.depthWrite = true;
    m_state.onlyNearer = false;
}

void CRenderer::DrawLists() {
    SetupFog();
    m_state.mipFilter = true;
    SetStageOps(StageOp::Modulate, StageOp::Modulate);
    m_state.stage[1].colorOp = m_state.stage[1].alphaOp = StageOp::Disable;
    m_state.alphaTest = true;
    m_state.alphaReference = kSolidAlpha;
    m_state.blend = false;
    m_state.depthTest = m_state.depthWrite = true;
    SortByTexture(m_opaque);
    for (const RenderPrim* record : m_opaque) Draw(*record);

    DrawGround();

    DrawWaterAndBodies();
    SetBlend(Blend::SourceAlpha, Blend::One);
    DrawBackToFront(m_additiveDepth);

    m_state.depthWrite = false;
    SetBlend(Blend::SourceAlpha, Blend::InverseSourceAlpha);
    DrawBackToFront(m_blended);
    m_state.fog = false;
    SetBlend(Blend::SourceAlpha, Blend::One);
    DrawBackToFront(m_additive);
    DrawWithOwnBlendModes();
    SetBlendMode(0);

    m_state.depthTest = false;
    SetBlend(Blend::SourceAlpha, Blend::One);
    DrawBackToFront(m_additiveOverlay);
    SetBlend(Blend::SourceAlpha, Blend::InverseSourceAlpha);
    DrawInOrder(m_overlay);
}

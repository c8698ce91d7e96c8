/*
 * Collects the records of a frame in lists, and hashes, draws and discards them. Callers take a
 * record from a pool, fill it in and pass it to `AddRP`, which stores only the pointer, in the
 * list that the flags select. With fog, it also writes the `specular` of the vertices, so their
 * `rhw` must be final by then. `DrawScene` draws the lists and then calls `ResetLists`, which
 * empties lists and pools together.
 */
#include "render/renderer.h"

#include <algorithm>
#include <functional>
#include <string_view>

#include "render/device.h"

CRenderer* g_renderer = nullptr;
bool g_lightmapOption = true;
void (*g_deletePendingEffects)() = nullptr;

namespace {

constexpr std::size_t kListReserve = 1000;

void ApplyFog(RenderPrim& record) {
    for (int i = 0; i < record.vertexCount; ++i)
        record.vertices[i].specular = FogFactor(record.vertices[i].rhw);
}

}  // namespace

CRenderer::CRenderer() {
    for (auto* list : {&m_opaque, &m_ground, &m_water, &m_onGround, &m_ownBlend}) list->reserve(kListReserve);
    for (auto* list :
         {&m_blendedDepth, &m_blended, &m_overlay, &m_additiveDepth, &m_additive, &m_additiveOverlay})
        list->reserve(kListReserve);
    SetDefaultStages();
}

RenderPrim* CRenderer::AllocRP() {
    RenderPrim* record = m_quadPool.Allocate();
    record->vertices = record->quad;
    record->vertexCount = 4;
    record->texture = nullptr;
    record->indices = nullptr;
    record->indexCount = 0;
    record->rhwMiddle = 0;
    record->blendMode = 0;
    record->type = platform::Primitive::TriangleStrip;
    return record;
}

// The pool hands out used records again, so the whole record is overwritten. Otherwise, a mesh or
// light map from an earlier frame could remain in it.
RenderPrim* CRenderer::AllocMeshRP() { return &(*m_meshPool.Allocate() = RenderPrim()); }

TLVertex* CRenderer::AllocVertices(int count) {
    TLVertex* vertices = m_vertexPool.Allocate(count);
    std::fill_n(vertices, count, TLVertex());
    return vertices;
}

void CRenderer::AddRP(RenderPrim* record, int flags, float sortKey) {
    // A mesh record has a vertex count of 0, so a record is only dropped as empty if it has no
    // mesh, either.
    if (record->vertexCount <= 0 && record->mesh == nullptr) return;
    if (m_fogEnabled) ApplyFog(*record);
    if ((flags & kRenderBlended) == 0) {
        Records& list = (flags & kRenderGround) != 0  ? m_ground
                        : (flags & kRenderWater) != 0 ? m_water
                                                      : m_opaque;
        list.push_back(record);
        return;
    }
    if ((flags & kRenderOwnBlend) != 0) {
        m_ownBlend.push_back(record);
        return;
    }
    // Only this exact combination ends up here. With a further flag, such as `kRenderAdditive`,
    // the record goes to one of the lists with keys below.
    if (flags == (kRenderBlended | kRenderGround)) {
        m_onGround.push_back(record);
        return;
    }
    const bool isAdditive = (flags & kRenderAdditive) != 0;
    KeyedRecords* list = isAdditive ? &m_additive : &m_blended;
    if ((flags & kRenderWriteDepth) != 0)
        list = isAdditive ? &m_additiveDepth : &m_blendedDepth;
    else if ((flags & kRenderOverlay) != 0)
        list = isAdditive ? &m_additiveOverlay : &m_overlay;
    // Without a key, the record is sorted by its own depth. In `m_blended`, this is the depth of the first
    // vertex, in the other lists the average depth of the first two vertices.
    if (sortKey == 0) {
        // If the first two vertices have a 1 / w of 0.002 and 0.004, the key is 0.002 in
        // `m_blended` and 0.003 in the other lists.
        sortKey = record->vertices[0].rhw;
        if (list != &m_blended && record->vertexCount > 1)
            sortKey += (record->vertices[1].rhw - sortKey) * 0.5f;
    }
    // The size before the insertion numbers the records. It decides between equal keys, because
    // `std::sort` doesn't keep their order by itself.
    list->push_back({sortKey, static_cast<unsigned>(list->size()), record});
}

// The record points to the vertices of the triangle instead of copying them, so fog is written
// into the effect's own triangle. Without a key, it is sorted by its own depth.
void CRenderer::AddRP3(TrianglePrim* triangle, int flags) {
    RenderPrim* record = AllocMeshRP();
    record->vertices = triangle->vertices;
    record->vertexCount = 3;
    record->texture = triangle->texture;
    record->sourceBlend = triangle->sourceBlend;
    record->targetBlend = triangle->targetBlend;
    AddRP(record, flags);
}

void CRenderer::ResetLists() {
    if (g_deletePendingEffects != nullptr) g_deletePendingEffects();
    for (auto* list : {&m_opaque, &m_ground, &m_water, &m_onGround, &m_ownBlend}) list->clear();
    for (auto* list :
         {&m_blendedDepth, &m_blended, &m_overlay, &m_additiveDepth, &m_additive, &m_additiveOverlay})
        list->clear();
    m_vertexPool.Reset();
    m_quadPool.Reset();
    m_meshPool.Reset();
    m_meshUniformsPool.Reset();
    // This points into the pool that was just reset. If it were kept, it would refer to an object
    // that the next frame can overwrite.
    m_lastMeshUniforms = nullptr;
}

std::size_t CRenderer::GetSceneHash() const {
    std::size_t hash = platform::Texture::GetChangeCount();
    const auto addBytes = [&hash](const void* bytes, std::size_t size) {
        const std::string_view view(static_cast<const char*>(bytes), size);
        hash = hash * 31 + std::hash<std::string_view>()(view);
    };
    const auto add = [&](const RenderPrim& record) {
        if (record.mesh != nullptr) {
            // The mesh counts by its address, but its uniforms by their contents: they come from a
            // pool that is reused in each frame, so their address says nothing about their values.
            addBytes(&record.mesh, sizeof record.mesh);
            addBytes(record.meshUniforms, sizeof *record.meshUniforms);
        } else {
            addBytes(record.vertices, static_cast<std::size_t>(record.vertexCount) * sizeof(TLVertex));
        }
        hash = hash * 31 + std::hash<const void*>()(record.texture);
    };
    for (const auto* list : {&m_opaque, &m_ground, &m_water, &m_onGround, &m_ownBlend}) {
        for (const RenderPrim* record : *list) add(*record);
    }
    for (const auto* list :
         {&m_blendedDepth, &m_blended, &m_overlay, &m_additiveDepth, &m_additive, &m_additiveOverlay}) {
        for (const Keyed& keyed : *list) add(*keyed.record);
    }
    return hash;
}

bool CRenderer::DrawScene() {
    auto* graphics = g_3dDevice.GetGraphics();
    if (graphics != nullptr) {
        DrawLists();
        // Everything must be drawn before `ResetLists`, because the records point to effects that it deletes.
        graphics->Flush();
    }
    // This is also needed without a device. Otherwise, the lists and pools would keep growing.
    ResetLists();
    return graphics != nullptr;
}

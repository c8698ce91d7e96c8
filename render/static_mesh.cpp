/*
 * Collects triangles in one mesh per texture, and queues these meshes for drawing in each frame.
 * `AddTriangle` fills the parts and extends the boxes around them. `Render` and `RenderGround`
 * leave the parts unchanged and pass the renderer one record per part, which only points to the
 * part's mesh.
 */
#include "render/static_mesh.h"

#include <algorithm>

#include "render/renderer.h"
#include "render/texture.h"

void StaticMesh::AddTriangle(CTexture* texture, const MeshVertex& a, const MeshVertex& b,
                             const MeshVertex& c) {
    auto part = std::ranges::find(m_parts, texture, &Part::texture);
    if (part == m_parts.end())
        part = m_parts.insert(part, {texture, std::make_unique<platform::Mesh>(), a.position, a.position});
    for (const MeshVertex* corner : {&a, &b, &c}) {
        const Vec3& p = corner->position;
        part->mesh->Add({p.x, p.y, p.z, corner->color, corner->u, corner->v, corner->lightU, corner->lightV});
        part->low = {std::min(part->low.x, p.x), std::min(part->low.y, p.y), std::min(part->low.z, p.z)};
        part->high = {std::max(part->high.x, p.x), std::max(part->high.y, p.y), std::max(part->high.z, p.z)};
    }
}

void StaticMesh::Render(const Matrix& toCamera, const Vec3& tint) const {
    const platform::MeshUniforms* meshUniforms = g_renderer->GetMeshUniforms(toCamera, tint);
    for (const Part& part : m_parts) {
        RenderPrim* record = g_renderer->AllocMeshRP();
        record->mesh = part.mesh.get();
        record->meshUniforms = meshUniforms;
        record->texture = part.texture;
        // Only textures in this format count as translucent, and only their parts need a depth for
        // sorting.
        if (part.texture->GetPixelFormat() != CTexture::k4444) {
            g_renderer->AddRP(record, kRenderOpaque);
            continue;
        }
        Vec3 middle;
        middle.Transform((part.low + part.high) * 0.5f, toCamera);
        // Nearer parts get higher values: a depth of 500 gives 0.002, and 1000 gives 0.001. The
        // lower limit prevents a division by zero and negative values if the centre is beside or
        // behind the camera.
        g_renderer->AddRP(record, kRenderBlended, 1 / std::max(middle.z, kNearPlane));
    }
}

void StaticMesh::RenderGround(const Matrix& toCamera, const Vec3& tint, CTexture* lightmap) const {
    const platform::MeshUniforms* meshUniforms = g_renderer->GetMeshUniforms(toCamera, tint);
    for (const Part& part : m_parts) {
        RenderPrim* record = g_renderer->AllocMeshRP();
        record->mesh = part.mesh.get();
        record->meshUniforms = meshUniforms;
        record->texture = part.texture;
        record->lightmap = lightmap;
        g_renderer->AddRP(record, kRenderGround);
    }
}

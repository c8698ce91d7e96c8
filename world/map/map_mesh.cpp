/*
 * Collects triangles in one vertex list, divided into parts of one texture, and draws them.
 * Rendering projects each triangle, drops it if it is off the screen or seen from behind, and
 * otherwise passes it to the renderer as a record of its own, with a second texture if light maps
 * are given.
 */
#include "world/map/map_mesh.h"

#include "render/renderer.h"
#include "world/map/screen_clip.h"

void MapMesh::AddTriangle(CTexture* texture, const MapVertex& a, const MapVertex& b, const MapVertex& c) {
    // Only the last part is compared, so the textures A, A, B, A make three parts, with 6, 3 and 3
    // vertices.
    if (m_parts.empty() || m_parts.back().texture != texture)
        m_parts.push_back({texture, static_cast<int>(m_vertices.size()), 0});
    m_vertices.insert(m_vertices.end(), {a, b, c});
    m_parts.back().count += 3;
}

void MapMesh::Render(const Matrix& toCamera, const Vec3& tint, CTexture* lightmaps) const {
    const auto tinted = [&](std::uint32_t color) {
        const auto channel = [color](int shift, float factor) {
            return static_cast<std::uint32_t>(static_cast<float>(color >> shift & 0xff) * factor) << shift;
        };
        // A channel times its factor must stay below 256, because a larger result would change the
        // bits of the channel beside it.
        return (color & 0xff000000) | channel(16, tint.x) | channel(8, tint.y) | channel(0, tint.z);
    };
    for (const Part& part : m_parts) {
        for (int first = part.first; first < part.first + part.count; first += 3) {
            TLVertex corners[3];
            for (int i = 0; i < 3; ++i) {
                const MapVertex& from = m_vertices[first + i];
                g_renderer->ProjectVertex(from.position, toCamera, corners[i]);
                corners[i].diffuse = tinted(from.color);
                corners[i].u = from.u;
                corners[i].v = from.v;
            }
            if (!IsOnScreen(corners)) continue;
            const TLVertex &a = corners[0], &b = corners[1], &c = corners[2];
            // With a = (0, 0), b = (0, 10) and c = (10, 0), this tests 100 <= 0, and the triangle
            // is drawn. With b and c swapped it is skipped, as is a triangle without area.
            if ((b.y - a.y) * (c.x - a.x) <= (c.y - a.y) * (b.x - a.x)) continue;
            if (lightmaps != nullptr) {
                RenderPrim2* record = g_renderer->AllocRP2();
                record->vertexCount = 3;
                record->texture = part.texture;
                record->secondTexture = lightmaps;
                for (int i = 0; i < 3; ++i) {
                    // This copies only the part that both vertex types share, so the light map
                    // coordinates are set separately.
                    static_cast<TLVertex&>(record->vertices[i]) = corners[i];
                    record->vertices[i].u2 = m_vertices[first + i].lightU;
                    record->vertices[i].v2 = m_vertices[first + i].lightV;
                }
                g_renderer->AddRP2(record);
            } else {
                RenderPrim* record = g_renderer->AllocMeshRP();
                record->vertices = g_renderer->AllocVertices(3);
                record->vertexCount = 3;
                record->texture = part.texture;
                std::copy(corners, corners + 3, record->vertices);
                const bool isSeeThrough = false;
                g_renderer->AddRP(record, isSeeThrough ? kRenderBlended : kRenderOpaque);
            }
        }
    }
}

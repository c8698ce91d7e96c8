/*
 * Draws each particle as one textured quad that is blended additively, so its alpha scales how
 * much light it adds. Render lets the derived class's Draw fill m_quads through DrawParticle, and
 * only then queues the collected quads at the effect's position. The order matters, because a quad
 * added after Draw has returned misses that call.
 */
#include "effect/particles/particle.h"

#include <cstdlib>

#include "core/argb.h"
#include "render/renderer.h"
#include "world/view/view.h"

void CParticleEffect::Render() {
    Draw();
    m_quads.QueueInterpolated(GetPos());
}

void CParticleEffect::DrawParticle(const ParticleQuad& quad, const Matrix& turn, const ParticleLook& look,
                                   const Vec3& way) {
    const CView* view = GetView();
    if (view == nullptr) return;
    if (look.alpha <= 0) return m_quads.AddHiddenQuad();
    Matrix place = turn;
    place.RotateY(view->m_longitude * kPi / 180);
    place.Translate(way);
    const auto part = [](int value) { return value & 0xff; };
    const std::uint32_t argb =
        Argb(part(look.alpha), part(look.color.red), part(look.color.green), part(look.color.blue));
    RenderPrim* record = g_renderer->AllocRP();
    std::array<Vec3, 4> corners;
    for (int i = 0; i < 4; ++i) {
        corners[i].Transform(quad.corner[i], place);
        TLVertex& vertex = record->quad[i];
        vertex.diffuse = argb;
        vertex.specular = 0xff000000;
        vertex.u = i % 2 == 0 ? quad.uLeft : quad.uRight;
        // Corner 2 gets uLeft from its even index and v = 1, the lower left of the texture.
        vertex.v = i < 2 ? 0 : 1;
        ScaleToFilledPart(look.texture, vertex.u, vertex.v);
    }
    record->texture = look.texture;
    record->sourceBlend = platform::Blend::SourceAlpha;
    record->targetBlend = platform::Blend::One;
    record->blendMode = 0;
    m_quads.Add(record, corners, view->m_viewMatrix, kRenderBlended | kRenderOwnBlend);
}

float RandomRange(float from, float to) {
    if (from == to) return from;
    // The limits are cut to whole tenths, so 0.25 counts as 0.2.
    const int first = static_cast<int>(10 * from), last = static_cast<int>(10 * to);
    return static_cast<float>(first + std::rand() % (std::abs(last - first) + 1)) / 10;
}

#include "effect/particles/particle.h"

#include <cstdlib>

#include "render/renderer.h"
#include "world/view/view.h"

void DrawParticle(const ParticleQuad& quad, const Matrix& turn, const Vec3& place, const ParticleLook& look) {
    const CView* view = GetView();
    if (view == nullptr || look.alpha <= 0) return;
    Matrix toWorld = turn;
    toWorld.RotateY(view->m_longitude * kPi / 180);
    toWorld.Translate(place);
    const auto part = [](int value) { return static_cast<std::uint32_t>(value) & 0xff; };
    const std::uint32_t argb = part(look.alpha) << 24 | part(look.color.red) << 16 |
                               part(look.color.green) << 8 | part(look.color.blue);
    RenderPrim* record = g_renderer->AllocRP();
    for (int i = 0; i < 4; ++i) {
        TLVertex& vertex = record->quad[i];
        Vec3 corner;
        corner.Transform(quad.corner[i], toWorld);
        g_renderer->ProjectVertex(corner, view->m_viewMatrix, vertex);
        vertex.diffuse = argb;
        vertex.specular = 0xff000000;
        vertex.u = i % 2 == 0 ? quad.uLeft : quad.uRight;
        vertex.v = i < 2 ? 0 : 1;
        FitToPicture(look.texture, vertex.u, vertex.v);
    }
    record->texture = look.texture;
    record->sourceBlend = platform::Blend::SourceAlpha;
    record->targetBlend = platform::Blend::One;
    record->blendMode = 0;
    g_renderer->AddRP(record, kRenderBlended | kRenderOwnBlend);
}

float RandomRange(float from, float to) {
    if (from == to) return from;
    const int first = static_cast<int>(10 * from), last = static_cast<int>(10 * to);
    return static_cast<float>(first + std::rand() % (std::abs(last - first) + 1)) / 10;
}

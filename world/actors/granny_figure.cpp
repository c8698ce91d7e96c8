/*
 * Plays an animation on a jointed model and turns the posed meshes into lit, projected triangles
 * for the renderer. `Play` chooses the animation, `Advance` moves its clock by real time, and
 * `Render` samples the pose at that clock and queues each textured mesh. `FindVertexPosition`
 * doesn't sample, so it depends on the pose left by the last `Render`.
 */
#include "world/actors/granny_figure.h"

#include <algorithm>

#include "core/argb.h"
#include "core/res_mgr.h"
#include "platform/clock.h"
#include "world/map/map_texture.h"

GrannyFigure::GrannyFigure(const std::string& file)
    : m_model(GetResMgr()->Get<C3dGrannyModelRes>(file.c_str())), m_lastTime(timeGetTime()) {
    // An instance exists only if the model was loaded, so the other methods test just `m_instance`
    // before they use either.
    if (m_model != nullptr) m_instance = m_model->Instantiate();
}

void GrannyFigure::Play(int motion, int loopCount, float speed) {
    ReleaseGrannyControl(m_control);
    m_time = 0;
    m_speed = speed;
    if (m_instance != nullptr) m_control = m_model->PlayAnimation(motion, *m_instance, nullptr, loopCount);
}

// A missing control counts as ended, so that code waiting for the end of a motion doesn't wait
// forever when the model is missing.
bool GrannyFigure::HasEnded() const { return m_control == nullptr || m_control->GetDurationLeft() <= 0; }

void GrannyFigure::Advance() {
    // Seconds per millisecond, times 2, because the animation files run at half the intended speed.
    constexpr float kPace = 2.0f / 1000;
    const std::uint32_t now = timeGetTime();
    // The unsigned difference stays right when the millisecond counter wraps around. At speed 1,
    // 500 ms advance the animation by one second.
    m_time += kPace * m_speed * static_cast<float>(now - m_lastTime);
    m_lastTime = now;
    if (m_instance != nullptr) m_instance->SetClock(m_time);
}

namespace {

int CountVertices(const GrannyMeshView& mesh) {
    if (mesh.triangleCount == 0) return 0;
    // The vertex count is derived from the highest index used: indices 0, 2 and 5 give 6. The
    // check above is needed because an empty range has no maximum to read.
    return *std::max_element(mesh.indices, mesh.indices + mesh.triangleCount * 3) + 1;
}

// Returns the direction of the light in the coordinates of the mesh.
Vec3 RotateIntoMeshSpace(const Matrix& toWorld, const Vec3& light) {
    Matrix turn = toWorld;
    // A direction must not be shifted, so only the rotation and scale of the matrix are inverted.
    // Normalizing afterwards removes the effect of the scale on the length.
    turn.tx = turn.ty = turn.tz = 0;
    Matrix back;
    back.SetInverse(turn);
    Vec3 turned;
    turned.Transform(light, back);
    turned.Normalize();
    return turned;
}

void RenderMesh(const GrannyMeshView& mesh, const Matrix& view, const GrannyLook& look, CTexture* texture) {
    Matrix toWorld, toView;
    toWorld.SetProduct(mesh.matrix, look.model);
    toView.SetProduct(toWorld, view);
    const Vec3 light = RotateIntoMeshSpace(toWorld, look.light);
    const int vertexCount = CountVertices(mesh);
    TLVertex* vertices = g_renderer->AllocVertices(vertexCount);
    for (int i = 0; i < vertexCount; ++i) {
        const GrannyVertex& source = mesh.vertices[i];
        TLVertex& vertex = vertices[i];
        g_renderer->ProjectVertex(source.position, toView, vertex);
        const float lit = std::clamp(source.normal.Dot(light), 0.0f, 1.0f);
        // Brightness runs from `shade` to 255. With shade 127 and `lit` 0.5, the grey is 127 + 64
        // = 191.
        const int grey = look.shade + static_cast<int>(static_cast<float>(255 - look.shade) * lit);
        vertex.diffuse = Argb(look.alpha, grey, grey, grey);
        vertex.u = source.u;
        vertex.v = source.v;
        ScaleToFilledPart(texture, vertex.u, vertex.v);
    }
    RenderPrim* record = g_renderer->AllocMeshRP();
    record->vertices = vertices;
    record->vertexCount = vertexCount;
    record->indices = mesh.indices;
    record->indexCount = mesh.triangleCount * 3;
    record->texture = texture;
    g_renderer->AddRP(record, look.alpha == 255 ? kRenderOpaque : kRenderBlended | kRenderWriteDepth);
}

}  // namespace

void GrannyFigure::Render(const Matrix& view, const GrannyLook& look) {
    if (m_instance == nullptr) return;
    m_model->SamplePose(m_time, *m_instance);
    for (int i = 0; i < m_model->GetMeshCount(); ++i) {
        GrannyMeshView mesh;
        if (!m_model->GetMeshForRender(i, mesh) || mesh.vertices == nullptr || mesh.triangleCount == 0)
            continue;
        // The index starts at 0, so an `ownMesh` of -1 never matches. A mesh left without a
        // texture is skipped.
        CTexture* texture = i == look.ownMesh ? look.ownTexture : mesh.texture;
        if (texture != nullptr) RenderMesh(mesh, view, look, texture);
    }
}

bool GrannyFigure::FindVertexPosition(int mesh, int vertex, const Matrix& model, Vec3& point) const {
    GrannyMeshView view;
    // The order matters: the instance is tested before the model is used, and the mesh is fetched
    // before its vertices are counted.
    if (m_instance == nullptr || mesh >= m_model->GetMeshCount() || !m_model->GetMeshForRender(mesh, view) ||
        view.vertices == nullptr || vertex >= CountVertices(view))
        return false;
    Matrix toWorld;
    toWorld.SetProduct(view.matrix, model);
    point.Transform(view.vertices[vertex].position, toWorld);
    return true;
}

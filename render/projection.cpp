// The perspective of the game. Everything that is drawn in 3D uses it to turn positions in the world into
// positions on the screen.
#include <cmath>

#include "core/ray.h"
#include "render/renderer.h"

float g_spriteScaleBase = 1;
float g_spriteDepthSlope = 0.16f;
float g_shadowDepthSlope = 0.16f;

namespace {

// Scales depth so that the near plane gets 0 and the far plane 1.
constexpr float kDepthFactor = kFarPlane / (kFarPlane - kNearPlane);

// The tangents of 7.5 and 82.5 degrees. The angles in radians are slightly too small, because they are
// computed with the game's `kPi`, which is rounded down.
const float kTanHalfView = static_cast<float>(std::tan(0.13089966773986816));
const float kTanFarSide = static_cast<float>(std::tan(1.4398963451385498));

}  // namespace

// Both sizes must be above 0. Call this again when the frame's size changes, because all
// projections here use the values that it stores.
void CRenderer::SetViewport(int width, int height) {
    m_width = width;
    m_height = height;
    m_centerX = width / 2;
    m_centerY = height / 2;
    const float aspect = static_cast<float>(height) / static_cast<float>(width);
    m_projectionY = static_cast<float>(m_centerY) / kTanHalfView;
    // The width cancels out, so both factors are equal except for the rounding of the centre: 1024
    // x 768 gives 384 / `kTanHalfView` twice. A wider frame therefore shows more at the sides
    // instead of stretching the picture.
    m_projectionX = aspect * (static_cast<float>(m_centerX) / kTanHalfView);
    m_farSlopeX = aspect * kTanFarSide;
    m_farSlopeY = kTanFarSide;
    m_xScale = static_cast<float>(width) / 640;
    m_yScale = static_cast<float>(height) / 480;
    g_spriteScaleBase = static_cast<float>(height) * 1.34f / 768;
    // Twice the height halves the slopes: 0.16 at 480 lines, 0.08 at 960.
    g_spriteDepthSlope = g_shadowDepthSlope = 0.16f / m_yScale;
}

ScreenProjection CRenderer::GetProjection() const {
    return {m_projectionX, m_projectionY, static_cast<float>(m_centerX), static_cast<float>(m_centerY),
            m_width,       m_height};
}

// Points behind the camera aren't filtered out: their `rhw` is negative and they land mirrored
// about the centre. A point with a depth of 0 has no finite result.
void CRenderer::ProjectPoint(const Vec3& point, const Matrix& view, float& x, float& y, float& rhw) const {
    Vec3 p;
    p.Transform(point, view);
    rhw = 1 / p.z;
    x = rhw * p.x * m_projectionX + static_cast<float>(m_centerX);
    y = rhw * p.y * m_projectionY + static_cast<float>(m_centerY);
}

void CRenderer::ProjectVertex(const Vec3& point, const Matrix& view, TLVertex& vertex) const {
    ProjectPoint(point, view, vertex.x, vertex.y, vertex.rhw);
    vertex.z = DepthFromRhw(vertex.rhw);
}

const platform::MeshUniforms* CRenderer::GetMeshUniforms(const Matrix& toCamera, const Vec3& tint) {
    const float rows[4][3] = {{toCamera.m00, toCamera.m01, toCamera.m02},
                              {toCamera.m10, toCamera.m11, toCamera.m12},
                              {toCamera.m20, toCamera.m21, toCamera.m22},
                              {toCamera.tx, toCamera.ty, toCamera.tz}};
    platform::MeshUniforms place{.toScreen = {}, .tint = {tint.x, tint.y, tint.z}};
    for (int i = 0; i < 4; ++i) {
        const float w = rows[i][2];
        // The GPU divides by `w` later, which turns `w` times the centre into a plain shift by the
        // centre, as in `ProjectPoint`.
        place.toScreen[i][0] = rows[i][0] * m_projectionX + w * static_cast<float>(m_centerX);
        place.toScreen[i][1] = rows[i][1] * m_projectionY + w * static_cast<float>(m_centerY);
        // The near plane is subtracted once, in the row of the translation, because the other rows
        // are multiplied by the vertex's coordinates. After the division, this gives the same
        // depth as `DepthFromRhw`.
        place.toScreen[i][2] = (i < 3 ? w : w - kNearPlane) * kDepthFactor;
        place.toScreen[i][3] = w;
    }
    SetupFog(place);
    // Equal values in succession share one object, and `SetupFog` runs before so that its values
    // are compared, too. The pointer must be forgotten when the pool is reset, or its memory could
    // be handed out again while still in use.
    if (m_lastMeshUniforms == nullptr || *m_lastMeshUniforms != place)
        m_lastMeshUniforms = &(*m_meshUniformsPool.Allocate() = place);
    return m_lastMeshUniforms;
}

// Reverses `ProjectPoint`: `a` and `b` are the offsets at a depth of 1, and the rows of `rotation`
// are the camera's axes in the world. The centre of the frame gives the third row itself.
// `ray.length` is left for the caller to set.
void CRenderer::GetPickingRay(float x, float y, const Vec3& position, const Matrix& rotation,
                              Ray& ray) const {
    const float a = (x - static_cast<float>(m_centerX)) / m_projectionX;
    const float b = (y - static_cast<float>(m_centerY)) / m_projectionY;
    const Matrix& r = rotation;
    ray.origin = position;
    ray.dir = Vec3{r.m00, r.m01, r.m02} * a + Vec3{r.m10, r.m11, r.m12} * b + Vec3{r.m20, r.m21, r.m22};
    ray.dir.Normalize();
}

// `1 / rhw` is the distance again. At twice the near plane, the result is already half of
// `kDepthFactor`, so precision is greatest close to the camera.
float DepthFromRhw(float rhw) { return rhw * ((1 / rhw - kNearPlane) * kDepthFactor); }

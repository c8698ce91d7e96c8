#include "effect/interpolated_quads.h"

#include <algorithm>

#include "render/renderer.h"

namespace {

struct QueuedRecord {
    RenderPrim* record = nullptr;  // Null if the quad is hidden.
    const Matrix* view = nullptr;
    int flags = 0;
    bool isOnTop = false;
};
// The quads of the object that is being drawn. `g_records` has what the renderer needs for each quad, and
// `g_quads` has the quad's corners and colour at the same index.
std::vector<QueuedRecord> g_records;
std::vector<InterpolatedQuad> g_quads;

Vec3 GetQuadCentre(const InterpolatedQuad& quad) {
    return (quad.corners[0] + quad.corners[1] + quad.corners[2] + quad.corners[3]) * 0.25f;
}

// Returns whether the quad can be interpolated corner by corner. If it has turned or grown too much in one
// tick, only its position is interpolated.
bool KeepsItsShape(const InterpolatedQuad& before, const InterpolatedQuad& now, const Vec3& way) {
    constexpr float kMost = 0.5f;  // The largest change of shape, as a multiple of the quad's size.
    const Vec3 middle = GetQuadCentre(now);
    float size = 0, change = 0;
    for (int i = 0; i < 4; ++i) {
        const Vec3 changed = now.corners[i] - before.corners[i] - way, side = now.corners[i] - middle;
        size = std::max(size, side.Dot(side));
        change = std::max(change, changed.Dot(changed));
    }
    return change <= kMost * kMost * size;
}

InterpolatedQuad GetMovedQuad(InterpolatedQuad quad, const Vec3& way) {
    for (Vec3& corner : quad.corners) corner += way;
    return quad;
}

InterpolatedQuad Lerp(const InterpolatedQuad& before, const InterpolatedQuad& now, const Vec3& objectShift,
                      float part) {
    const Vec3 way = GetQuadCentre(now) - GetQuadCentre(before);
    if (IsJump({}, way)) return GetMovedQuad(now, objectShift);
    if (!KeepsItsShape(before, now, way)) return GetMovedQuad(now, way * (part - 1));
    InterpolatedQuad shown = now;
    for (int i = 0; i < 4; ++i) shown.corners[i] = Lerp(before.corners[i], now.corners[i], part);
    shown.color = Lerp(before.color, now.color, part);
    return shown;
}

}  // namespace

void InterpolatedQuads::Add(RenderPrim* record, const std::array<Vec3, 4>& corners, const Matrix& view,
                            int flags, bool isOnTop) {
    g_records.push_back({record, &view, flags, isOnTop});
    g_quads.push_back({corners, {record->quad[0].diffuse}});
}

void InterpolatedQuads::AddHiddenQuad() {
    // Puts the hidden quad very far away. When a quad appears or disappears, this looks like a jump, and
    // jumps aren't interpolated.
    constexpr float kFar = 1e9f;
    g_records.emplace_back();
    g_quads.emplace_back().corners.fill({kFar, kFar, kFar});
}

void InterpolatedQuads::QueueInterpolated(const Vec3& from, const Vec3& objectShift) {
    constexpr float kNearest = 1e-9f;
    const FrameTiming& time = GetFrameTiming();
    if (time.steps != m_steps) {
        m_before.clear();
        if (time.steps == m_steps + 1) std::swap(m_before, m_now);
        m_steps = time.steps;
    }
    m_now = g_quads;
    // If the number of quads has changed, nothing is interpolated, because it isn't known which of the old
    // quads belongs to which of the new ones.
    const bool areTheSame = m_before.size() == m_now.size();
    for (std::size_t i = 0; i < g_records.size(); ++i) {
        const auto [record, view, flags, isOnTop] = g_records[i];
        if (record == nullptr) continue;
        const bool isOnItsWay = time.progress < 1 && areTheSame;
        const InterpolatedQuad shown = isOnItsWay ? Lerp(m_before[i], m_now[i], objectShift, time.progress)
                                                  : GetMovedQuad(m_now[i], objectShift);
        for (int k = 0; k < 4; ++k) {
            TLVertex& vertex = record->quad[k];
            g_renderer->ProjectVertex(shown.corners[k] + from, *view, vertex);
            vertex.diffuse = shown.color.argb;
            if (isOnTop) vertex.z = kNearest;
        }
        g_renderer->AddRP(record, flags);
    }
    g_records.clear();
    g_quads.clear();
}

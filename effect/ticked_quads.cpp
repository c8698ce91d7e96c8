/*
 * Draws quads on their way between the places where the last two ticks left them. `Add` and
 * `AddUnseen` fill two lists shared by the whole program, with four corners for each record, and
 * `Show` projects, queues and empties them. It pairs each quad with that of the tick before by its
 * turn alone, so a caller must add its parts in the same order each time and call `Show` before
 * another object adds its own.
 */
#include "effect/ticked_quads.h"

#include <algorithm>
#include <span>

#include "render/renderer.h"
#include "world/view/ticked.h"

namespace {

struct QueuedQuad {
    RenderPrim* record = nullptr;  // null: it isn't drawn
    const Matrix* view = nullptr;
    int flags = 0;
    bool isOnTop = false;
};
std::vector<QueuedQuad> g_queued;  // of the one that is being drawn
std::vector<Vec3> g_corners;

using Corners = std::span<const Vec3, 4>;

Vec3 MiddleOf(Corners corners) { return (corners[0] + corners[1] + corners[2] + corners[3]) * 0.25f; }

// What turns or grows by much within a tick is another picture: only its place is on its way.
bool KeepsItsShape(Corners before, Corners now, const Vec3& way) {
    constexpr float kMost = 0.5f;  // of its size
    const Vec3 middle = MiddleOf(now);
    float size = 0, change = 0;
    for (int i = 0; i < 4; ++i) {
        const Vec3 changed = now[i] - before[i] - way, side = now[i] - middle;
        size = std::max(size, side.Dot(side));
        change = std::max(change, changed.Dot(changed));
    }
    // Both sides are squares, which saves the roots. If the farthest corner is 10 from the middle,
    // a corner may stray by 5: 25 <= 0.25 * 100.
    return change <= kMost * kMost * size;
}

std::array<Vec3, 4> GetCornersBetween(Corners before, Corners now, const Vec3& whole, float part) {
    const Vec3 way = MiddleOf(now) - MiddleOf(before);
    // This is counted back from the newest place: at a part of 0.25 the quad is still three
    // quarters of the way behind.
    const Vec3 behind = IsJump({}, way) ? whole : way * (part - 1);
    const bool isSame = !IsJump({}, way) && KeepsItsShape(before, now, way);
    std::array<Vec3, 4> corners;
    for (int i = 0; i < 4; ++i) corners[i] = isSame ? Between(before[i], now[i], part) : now[i] + behind;
    return corners;
}

}  // namespace

void TickedQuads::Add(RenderPrim* record, const std::array<Vec3, 4>& corners, const Matrix& view, int flags,
                      bool isOnTop) {
    g_queued.push_back({record, &view, flags, isOnTop});
    g_corners.insert(g_corners.end(), corners.begin(), corners.end());
}

void TickedQuads::AddUnseen() {
    constexpr float kFar = 1e9f;  // whoever comes from there is where he is at once
    g_queued.emplace_back();
    g_corners.insert(g_corners.end(), 4, {kFar, kFar, kFar});
}

void TickedQuads::Show(const Vec3& from, const Vec3& whole) {
    constexpr float kNearest = 1e-9f;
    const PictureTime& time = GetPictureTime();
    // Several pictures may fall into one tick, and the older places must survive them, so they
    // change only with the step count. After a gap of more than one tick they stay empty, and the
    // quads appear at their new places.
    if (time.steps != m_steps) {
        m_before.clear();
        if (time.steps == m_steps + 1) std::swap(m_before, m_now);
        m_steps = time.steps;
    }
    m_now = g_corners;
    const bool areTheSame = m_before.size() == m_now.size();  // else parts came or went
    for (std::size_t i = 0; i < g_queued.size(); ++i) {
        const auto [record, view, flags, isOnTop] = g_queued[i];
        if (record == nullptr) continue;
        const Corners now(&m_now[4 * i], 4);
        std::array<Vec3, 4> corners;
        if (time.way < 1 && areTheSame)
            corners = GetCornersBetween(Corners(&m_before[4 * i], 4), now, whole, time.way);
        else
            for (int k = 0; k < 4; ++k) corners[k] = now[k] + whole;
        for (int k = 0; k < 4; ++k) {
            g_renderer->ProjectVertex(corners[k] + from, *view, record->quad[k]);
            if (isOnTop) record->quad[k].z = kNearest;
        }
        g_renderer->AddRP(record, flags);
    }
    g_queued.clear();
    g_corners.clear();
}

// The quads of an object that changes only with logic ticks, interpolated for the frames between two ticks.
// Draw the object as the last tick left it: `Add` collects its quads, then `QueueInterpolated` interpolates
// and queues them.
#pragma once

#include <array>
#include <vector>

#include "core/vector.h"
#include "world/view/interpolated.h"

struct RenderPrim;

struct InterpolatedQuad {
    std::array<Vec3, 4> corners;  // In the order of a triangle strip, as in `RenderPrim::quad`.
    ArgbColor color;
};

class InterpolatedQuads {
public:
    // Adds a quad. `record` must be complete except for the positions, which are computed from `corners`
    // later. All its vertices must have the same colour. `view` must live until `QueueInterpolated`.
    void Add(RenderPrim* record, const std::array<Vec3, 4>& corners, const Matrix& view, int flags,
             bool isOnTop = false);
    // Call this for a part that isn't drawn, so that the quads of the other parts keep their index.
    void AddHiddenQuad();
    // Queues the quads that were added since the last call. Their corners are relative to `from`.
    // If the object moves, pass the vector from its position after the tick to its interpolated position as
    // `objectShift`. Quads that can't be interpolated, for example because they have just appeared, are moved
    // by this vector.
    void QueueInterpolated(const Vec3& from, const Vec3& objectShift = {});

private:
    std::vector<InterpolatedQuad> m_before, m_now;
    unsigned m_steps = 0;
};

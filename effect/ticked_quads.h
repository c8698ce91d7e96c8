// The quads of what changes by ticks, as the pictures between two of them show it. They are gathered while it
// is drawn as the last tick left it, then queued on their way there.
#pragma once

#include <array>
#include <vector>

#include "core/vector.h"
#include "world/view/ticked.h"

struct RenderPrim;

struct TickedQuad {
    std::array<Vec3, 4> corners;  // in the order of the record's vertices
    ArgbColor color;
};

class TickedQuads {
public:
    // All of the record, which has one colour, is set but for its places: those are the corners.
    // `view` must live until `Show`.
    void Add(RenderPrim* record, const std::array<Vec3, 4>& corners, const Matrix& view, int flags,
             bool isOnTop = false);
    void AddUnseen();  // keeps the turn of a part that isn't drawn, so that the others are known again
    // Queues what was added since the last call. `from`: the corners are ways from there. `whole`: how far
    // the whole is drawn from where the tick left it; what has just come goes with it.
    void Show(const Vec3& from, const Vec3& whole = {});

private:
    std::vector<TickedQuad> m_before, m_now;
    unsigned m_steps = 0;
};

// Aligns the layers of a character, such as head and body. Their sprite files hold a point for each frame,
// and the layers are drawn so that these points meet.
#pragma once

#include "core/act_res.h"

struct LayerShift {
    float x = 0, y = 0;  // In pixels of the sprite.
};

// Calculates how far the upper layer must be moved to meet the lower one. Returns false if they have no
// points of the same kind.
inline bool FindAttachShift(const CMotion& lower, const CMotion& upper, LayerShift& shift) {
    if (lower.attachPoints.empty() || upper.attachPoints.empty()) return false;
    const CAttachPoint& on = lower.attachPoints.front();
    const CAttachPoint& own = upper.attachPoints.front();
    if (on.attribute != own.attribute) return false;
    shift = {static_cast<float>(on.x - own.x), static_cast<float>(on.y - own.y)};
    return true;
}

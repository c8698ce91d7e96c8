// Where the layers of a body meet: points that its motions carry.
#pragma once

#include "core/act_res.h"

struct LayerShift {
    float x = 0, y = 0;  // pixels of the sprite
};

// How far the upper layer moves to meet the lower one. Points of different kinds don't meet.
inline bool FindAttachShift(const CMotion& lower, const CMotion& upper, LayerShift& shift) {
    if (lower.attachPoints.empty() || upper.attachPoints.empty()) return false;
    const CAttachPoint& on = lower.attachPoints.front();
    const CAttachPoint& own = upper.attachPoints.front();
    if (on.attribute != own.attribute) return false;
    shift = {static_cast<float>(on.x - own.x), static_cast<float>(on.y - own.y)};
    return true;
}

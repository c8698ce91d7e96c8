// The space that a placed model takes, as boxes: nobody walks into it, and one stands on its top.
#pragma once

#include <array>
#include <vector>

#include "core/vector.h"

struct RsmVolumeBox;

class ModelVolumes {
public:
    // `matrix` leads from the model to the world.
    void Place(const std::vector<RsmVolumeBox>& boxes, const Matrix& matrix, bool isMirrored);

    bool IsInside(const Vec3& point) const;
    // To the nearest side, or on top of what one can only stand on.
    void PushOut(Vec3& point) const;
    // `height`, or what is higher at that place, but at most one unit above the point.
    float GetHeight(const Vec3& point, float height) const;

private:
    struct Volume {
        Vec3 half;  // sizes
        Matrix toWorld, fromWorld;
        bool isTopOnly;
        std::array<Vec3, 8> corners;  // in the world
    };
    const Volume* FindAround(const Vec3& point) const;

    std::vector<Volume> m_volumes;
    bool m_isMirrored = false;
};

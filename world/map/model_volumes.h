// The space that a model on the map occupies, as boxes. Points can be pushed out of the boxes or put on top
// of them.
#pragma once

#include <array>
#include <vector>

#include "core/vector.h"

struct RsmVolumeBox;

class ModelVolumes {
public:
    // `matrix` transforms the model's coordinates to the world.
    void Build(const std::vector<RsmVolumeBox>& boxes, const Matrix& matrix, bool isMirrored);

    bool IsInside(const Vec3& point) const;
    // Moves a point that is inside a box to its nearest side. If a box only has a top, moves the point onto
    // it.
    void PushOut(Vec3& point) const;
    // Returns the y of the surface on which an object at `point` can stand. This may be the top of a box, if
    // it is above the ground and not more than one unit above `point`. Otherwise it is the ground, whose y is
    // `height`.
    float GetHeight(const Vec3& point, float height) const;

private:
    struct Volume {
        Vec3 half;  // Half of the edge lengths.
        Matrix toWorld, fromWorld;
        bool isTopOnly;
        std::array<Vec3, 8> corners;  // In world coordinates.
    };
    const Volume* FindVolumeAt(const Vec3& point) const;

    std::vector<Volume> m_volumes;
    bool m_isMirrored = false;
};

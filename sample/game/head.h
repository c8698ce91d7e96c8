// The shape of all heads: hair lies on it, and so does what heads wear.
#pragma once

#include "sample/game/figure.h"

struct HeadShape {
    explicit HeadShape(const Joints& joints) : center(joints.neck + Vec3{0, 14, 0.5f}) {}

    // A point on its surface, or so far above. Degrees: azimuth 0 is the nose, 90 the left ear; elevation 90
    // is the crown.
    Vec3 At(float azimuth, float elevation, float lift = 0) const;
    // Hair that lies on it from one point to another, and ends a little above.
    void AddStrand(Doll& doll, float azimuthA, float elevationA, float azimuthB, float elevationB,
                   float radiusA, float radiusB, float lift) const;

    Vec3 center;
    Vec3 radii{15.2f, 14.2f, 14.4f};
};
